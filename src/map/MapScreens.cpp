#include "map/MapScreens.h"

void registerMapScreens() {}
