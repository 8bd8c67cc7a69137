#include "activities/ActivityScreens.h"

void registerActivityScreens() {}
