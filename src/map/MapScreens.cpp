#include "map/MapScreens.h"

#include "map/BattleMapLayer.h"
#include "map/LocateLayer.h"
#include "uikit/Screens.h"

void registerMapScreens() {
    registerScreen<BattleMapLayer>("BattleMapLayer");
    registerScreen<LocateLayer>("LocateLayer");
}
