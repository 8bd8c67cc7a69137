#include "troops/TroopScreens.h"

#include "troops/TroopGroupLayer.h"
#include "uikit/Screens.h"

void registerTroopScreens() {
    // Opens without a troop too.
    registerScreen("TroopGroupLayer", [](const Ref<Object>& troop) {
        return Ref<Layer>(TroopGroupLayer::create(Ref<Troop>(dynamic_cast<Troop*>(troop.get()))));
    });
}
