#include "uikit/people/Livery.h"

#include <algorithm>

#include "model/DataModel.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "uikit/people/EquipmentLook.h"

int getLivery(std::string_view lord, RaceType house, Colours colours) {
    const RaceType banner = lord.empty() ? kWolves : getBanner(std::clamp(house, RaceType::Ambrel, kWolves), colours);
    return 10 * (static_cast<int>(banner) + 1) + static_cast<int>(colours);
}

int getOwnLivery() {
    const Role* lord = getMyRole();
    return lord != nullptr ? getLivery(lord->getName(), lord->getRaceType(), Colours::Own) : 0;
}

namespace {

/// Before the number that tells his livery and his stars: the suit of his helmet, and of his weapon.
constexpr int kInHelmet = 100'000'000;
constexpr int kWithWeapon = 5 * kInHelmet;
/// The wolf's weapon is a sword, as the dragon's is.
constexpr int kDifferentWeapons = 3;

int getSuitIn(const Hero& hero, int slot) {
    const Weapon* piece = findWorn(hero.getId(), slot);
    return piece != nullptr && piece->getBaseWeapon() != nullptr ? getSuit(*piece->getBaseWeapon()) : 0;
}

}  // namespace

HeroLook inArms(HeroLook look, int heroId) {
    constexpr int kWeapon = 1;
    constexpr int kHelmet = 2;
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto hero = std::ranges::find(heroes, heroId, [](const Ref<Hero>& one) { return one->getNewId(); });
    if (hero == heroes.end()) return look;
    const int weapon = getSuitIn(**hero, kWeapon);
    look.inLivery += kInHelmet * getSuitIn(**hero, kHelmet) +
                     kWithWeapon * (weapon > kDifferentWeapons ? weapon - kDifferentWeapons : weapon);
    return look;
}

HeroLook getOwnLook(int heroId) {
    return inArms(HeroLook(heroId, getOwnLivery()), heroId);
}
