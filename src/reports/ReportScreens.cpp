/*
 * Registers three layers of reports under strings equal to their class names, by which they are
 * then known.
 */
#include "reports/ReportScreens.h"

#include "reports/AftermathLayer.h"
#include "reports/BattleCallLayer.h"
#include "reports/ReportMainLayer.h"
#include "uikit/Screens.h"

void registerReportScreens() {
    registerScreen<AftermathLayer>("AftermathLayer");
    registerScreen<BattleCallLayer>("BattleCallLayer");
    registerScreen<ReportMainLayer>("ReportMainLayer");
}
