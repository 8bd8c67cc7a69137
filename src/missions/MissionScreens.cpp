/*
 * Registers the mission screens, each under the name of its class, and hands over runErrand as the
 * runner of detours, so it has to run before either is asked for.
 */
#include "missions/MissionScreens.h"

#include "missions/MissionHintLayer.h"
#include "missions/MissionLinks.h"
#include "missions/MissionMainLayer.h"
#include "missions/NewPlayerHelpLayer.h"
#include "missions/PageBannerLayer.h"
#include "missions/RoadLayer.h"
#include "uikit/Detour.h"
#include "uikit/Screens.h"

void registerMissionScreens() {
    setRunner(runErrand);
    registerScreen<MissionHintLayer>("MissionHintLayer");
    registerScreen<MissionMainLayer>("MissionMainLayer");
    registerScreen<NewPlayerHelpLayer>("NewPlayerHelpLayer");
    registerScreen<PageBannerLayer>("PageBannerLayer");
    registerScreen<RoadLayer>("RoadLayer");
}
