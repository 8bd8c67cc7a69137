#pragma once

/// Makes the screens of reports and of the empire known by their names.
void registerReportScreens();
