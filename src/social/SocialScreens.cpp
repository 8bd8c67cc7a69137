#include "social/SocialScreens.h"

#include "social/RankMainLayer.h"
#include "uikit/Screens.h"

void registerSocialScreens() {
    registerScreen<RankMainLayer>("RankMainLayer");
}
