/*
 * Works out the livery number for a lord's people and joins it with a hero's variant and outfit
 * into the look that his pictures are chosen by.
 */
#include "uikit/people/Livery.h"

#include <algorithm>

#include "model/DataModel.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "uikit/people/EquipmentLook.h"

int getLivery(std::string_view lord, RaceType house, Colours colours) {
    // Whoever has no lord, or Varn himself, gets the wolves, whatever house is given.
    const bool servesWolves = lord.empty() || lord == kVarnsName;
    const RaceType banner = servesWolves ? kWolves : getBanner(std::clamp(house, RaceType::Ambrel, kWolves), colours);
    // The tens tell the banner and the units the colours: the wolves, 7, give 80 plus the number
    // of the colours.
    return 10 * (static_cast<int>(banner) + 1) + static_cast<int>(colours);
}

int getOwnLivery() {
    const Role* lord = getMyRole();
    return lord != nullptr ? getLivery(lord->getName(), lord->getRaceType(), Colours::Own) : 0;
}

HeroLook getOwnLook(const Hero& hero) {
    return HeroLook(hero.getNewId(), getOwnLivery(), getOutfit(getWorn(hero.getId())));
}

HeroLook getOwnLook(int heroId) {
    // He wears the same, however many stars he has won since.
    const auto isHe = [heroId](const Ref<Hero>& one) { return HeroLook(one->getNewId()).picture == heroId / 100; };
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto hero = std::ranges::find_if(heroes, isHe);
    return HeroLook(heroId, getOwnLivery(), hero != heroes.end() ? getOutfit(getWorn((*hero)->getId())) : Outfit());
}

HeroLook getLeaderLook(std::string_view lord, RaceType house, int heroId, Colours colours) {
    // Both must hold. In other colours even the player's own hero is shown without his outfit.
    const bool isOwn = colours == Colours::Own && isPlayer(lord);
    return isOwn ? getOwnLook(heroId) : HeroLook(heroId, getLivery(lord, house, colours));
}
