#include "missions/MissionScreens.h"

#include "missions/MissionHintLayer.h"
#include "missions/MissionMainLayer.h"
#include "missions/NewPlayerHelpLayer.h"
#include "missions/PageBannerLayer.h"
#include "uikit/Screens.h"

void registerMissionScreens() {
    registerScreen<MissionHintLayer>("MissionHintLayer");
    registerScreen<MissionMainLayer>("MissionMainLayer");
    registerScreen<NewPlayerHelpLayer>("NewPlayerHelpLayer");
    registerScreen<PageBannerLayer>("PageBannerLayer");
}
