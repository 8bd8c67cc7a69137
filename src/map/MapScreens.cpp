#include "map/MapScreens.h"

#include "map/BattleMapLayer.h"
#include "map/LocateLayer.h"
#include "map/NodeInfoLayer.h"
#include "map/WildInfoLayer.h"
#include "map/WorldMapLayer.h"
#include "uikit/Screens.h"

void registerMapScreens() {
    registerScreen<BattleMapLayer>("BattleMapLayer");
    registerScreen<LocateLayer>("LocateLayer");
    registerScreen<NodeInfoLayer>("NodeInfoLayer");
    registerScreen<WorldMapLayer>("WorldMapLayer");
    registerScreen<WildInfoLayer>("WildInfoLayer");
}
