#include "reports/ReportScreens.h"

#include "reports/ReportMainLayer.h"
#include "uikit/Screens.h"

void registerReportScreens() {
    registerScreen<ReportMainLayer>("ReportMainLayer");
}
