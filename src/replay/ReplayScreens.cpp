/*
 * Registers the three battle screens, each under the name of its own class, in one call.
 */
#include "replay/ReplayScreens.h"

#include "replay/BattleRepLayer.h"
#include "replay/SiegeLayer.h"
#include "replay/SkirmishLayer.h"
#include "uikit/Screens.h"

void registerReplayScreens() {
    registerScreen<BattleRepLayer>("BattleRepLayer");
    registerScreen<SiegeLayer>("SiegeLayer");
    registerScreen<SkirmishLayer>("SkirmishLayer");
}
