/*
 * Ties each hero screen's class to the string it is looked up by, and hands showNewHero to the
 * shared interface code as the hero entrance. Each string equals its class name letter for letter,
 * odd capitals and underscores included.
 */
#include "heroes/HeroScreens.h"

#include "heroes/HeroInfo_Layer.h"
#include "heroes/HeroMainLayer.h"
#include "heroes/HeroMoment.h"
#include "heroes/HeroSKillLayer.h"
#include "heroes/HeroTrainingLayer.h"
#include "heroes/HeroUpgradelayer.h"
#include "heroes/ShowHeroInfoLayer.h"
#include "heroes/TavernMainLayer.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"

void registerHeroScreens() {
    registerScreen<HeroMainLayer>("HeroMainLayer");
    registerScreen<HeroInfo_Layer>("HeroInfo_Layer");
    registerScreen<HeroSKillLayer>("HeroSKillLayer");
    registerScreen<HeroTrainingLayer>("HeroTrainingLayer");
    registerScreen<HeroUpgradelayer>("HeroUpgradelayer");
    registerScreen<ShowHeroInfoLayer>("ShowHeroInfoLayer");
    registerScreen<TavernMainLayer>("TavernMainLayer");
    setHeroEntrance(showNewHero);
}
