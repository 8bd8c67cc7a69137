#include "replay/ReplayScreens.h"

#include "replay/BattleRepLayer.h"
#include "uikit/Screens.h"

void registerReplayScreens() {
    registerScreen<BattleRepLayer>("BattleRepLayer");
}
