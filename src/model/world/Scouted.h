#pragma once

#include "model/social/Email.h"

/// The report of whoever has looked around there for the player within the last hour. Null when nobody has, or when
/// there was a battle since.
Ref<Email> findScoutReport(int nodeId);
/// A report has come.
void forgetScoutReports();
