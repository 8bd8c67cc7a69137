#include "activities/ActivityScreens.h"

#include "activities/ActivityChouJiang.h"
#include "activities/ActivityMainUILayer.h"
#include "uikit/Screens.h"

void registerActivityScreens() {
    registerScreen<ActivityMainUILayer>("ActivityMainUILayer");
    registerScreen<ActivityChouJiang>("ActivityChouJiang");
}
