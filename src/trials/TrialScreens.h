#pragma once

/// Makes the screens of the trial tower known by their names.
void registerTrialScreens();
