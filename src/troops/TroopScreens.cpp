#include "troops/TroopScreens.h"

#include "troops/TroopGroupLayer.h"
#include "troops/TroopInfoLayer.h"
#include "troops/TroopMainLayer.h"
#include "uikit/Screens.h"

void registerTroopScreens() {
    // Opens without a troop too.
    registerScreen("TroopGroupLayer", [](const Ref<Object>& troop) {
        return Ref<Layer>(TroopGroupLayer::create(Ref<Troop>(dynamic_cast<Troop*>(troop.get()))));
    });
    registerScreen<TroopInfoLayer>("TroopInfoLayer");
    registerScreen<TroopMainLayer>("TroopMainLayer");
}
