/*
 * Registers the tower's layer under the name that screens are looked up by.
 */
#include "trials/TrialScreens.h"

#include "trials/TempleInfoLayer.h"
#include "uikit/Screens.h"

void registerTrialScreens() {
    registerScreen<TempleInfoLayer>("TempleInfoLayer");
}
