/*
 * Registers the layers of the maps, each under a string equal to its class name. This has to run
 * before a screen is sought by such a name, and the string must match what callers use.
 */
#include "map/MapScreens.h"

#include "map/BattleMapLayer.h"
#include "map/BossInfoLayer.h"
#include "map/BurnCityLayer.h"
#include "map/LocateLayer.h"
#include "map/NodeInfoLayer.h"
#include "map/WildInfoLayer.h"
#include "map/WonderInfoLayer.h"
#include "map/WorldMapLayer.h"
#include "uikit/Screens.h"

void registerMapScreens() {
    registerScreen<BattleMapLayer>("BattleMapLayer");
    registerScreen<BossInfoLayer>("BossInfoLayer");
    registerScreen<BurnCityLayer>("BurnCityLayer");
    registerScreen<LocateLayer>("LocateLayer");
    registerScreen<NodeInfoLayer>("NodeInfoLayer");
    registerScreen<WorldMapLayer>("WorldMapLayer");
    registerScreen<WildInfoLayer>("WildInfoLayer");
    registerScreen<WonderInfoLayer>("WonderInfoLayer");
}
