#pragma once

#include "model/social/Email.h"

/// The player sees his first battle as soon as it is decided, and then what it has brought. Where something else is in
/// front, it waits a moment, and then leaves him to his mission, which leads him to the report.
void showFirstBattle(const Ref<Email>& report);
