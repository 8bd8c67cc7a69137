#include "uikit/people/Livery.h"

#include "model/DataModel.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "uikit/people/EquipmentLook.h"

int getOwnLivery() {
    const Role* lord = getMyRole();
    return lord != nullptr ? getLivery(lord->getName(), lord->getRaceType(), Colours::Own) : 0;
}

HeroLook inHelmet(HeroLook look, int heroId) {
    constexpr int kHelmet = 2;
    /// Before the number that tells his livery and his stars.
    constexpr int kInHelmet = 100'000'000;
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto hero = std::ranges::find(heroes, heroId, [](const Ref<Hero>& one) { return one->getNewId(); });
    const Weapon* helmet = hero != heroes.end() ? findWorn((*hero)->getId(), kHelmet) : nullptr;
    if (helmet != nullptr && helmet->getBaseWeapon() != nullptr)
        look.inLivery += kInHelmet * getSuit(*helmet->getBaseWeapon());
    return look;
}

HeroLook getOwnLook(int heroId) {
    return inHelmet(HeroLook(heroId, getOwnLivery()), heroId);
}
