/*
 * Ties each name that openScreen() can be given, such as "TroopGroupLayer", to the class of its
 * screen.
 */
#include "troops/TroopScreens.h"

#include "troops/TroopGroupLayer.h"
#include "troops/TroopInfoLayer.h"
#include "troops/TroopMainLayer.h"
#include "uikit/Screens.h"

void registerTroopScreens() {
    registerScreen<TroopGroupLayer>("TroopGroupLayer");
    registerScreen<TroopInfoLayer>("TroopInfoLayer");
    registerScreen<TroopMainLayer>("TroopMainLayer");
}
