#pragma once

/// Makes the screens of reports known by their names.
void registerReportScreens();
