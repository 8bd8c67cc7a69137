#include "reports/ReportScreens.h"

void registerReportScreens() {}
