#include "heroes/HeroScreens.h"

#include "heroes/TavernMainLayer.h"
#include "uikit/Screens.h"

void registerHeroScreens() {
    registerScreen<TavernMainLayer>("TavernMainLayer");
}
