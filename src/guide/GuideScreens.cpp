/*
 * Makes the mission screen known under the name that opens it.
 */
#include "guide/GuideScreens.h"

#include "guide/NoviceMissionMainLayer.h"
#include "uikit/Screens.h"

void registerGuideScreens() {
    registerScreen<NoviceMissionMainLayer>("NoviceMissionMainLayer");
}
