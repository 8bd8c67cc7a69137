#pragma once

#include "uikit/outcomes/Victory.h"

class ReportTroops;
class battleEnd;
struct ReportResult;

/// What the reader's own troops have done; nobody's where he only owns the place.
Outcome getOutcome(const battleEnd& report, const ReportResult& result, const ReportTroops& troops);
/// Its music.
void hearOutcome(const Outcome& outcome);
