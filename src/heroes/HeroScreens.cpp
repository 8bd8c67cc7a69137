#include "heroes/HeroScreens.h"

#include "heroes/HeroSKillLayer.h"
#include "heroes/HeroTrainingLayer.h"
#include "heroes/HeroUpgradelayer.h"
#include "heroes/TavernMainLayer.h"
#include "uikit/Screens.h"

void registerHeroScreens() {
    registerScreen<HeroSKillLayer>("HeroSKillLayer");
    registerScreen<HeroTrainingLayer>("HeroTrainingLayer");
    registerScreen<HeroUpgradelayer>("HeroUpgradelayer");
    registerScreen<TavernMainLayer>("TavernMainLayer");
}
