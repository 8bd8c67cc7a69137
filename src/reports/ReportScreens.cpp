#include "reports/ReportScreens.h"

#include "reports/AftermathLayer.h"
#include "reports/ReportMainLayer.h"
#include "uikit/Screens.h"

void registerReportScreens() {
    registerScreen<AftermathLayer>("AftermathLayer");
    registerScreen<ReportMainLayer>("ReportMainLayer");
}
