#include "trials/TrialScreens.h"

void registerTrialScreens() {}
