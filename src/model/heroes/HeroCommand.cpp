#include "model/heroes/HeroCommand.h"

#include "base/Search.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Records.h"
#include "model/heroes/SuitBonus.h"

namespace {

constexpr int kPopulationForCommand = 5;

/// Helmets, armour and cloaks.
bool addsCommand(const BaseWeapon& kind) {
    return kind.getType() >= 2 && kind.getType() <= 4;
}

}  // namespace

int64_t getPopulationLed(const Hero& hero) {
    const auto worn = collect(all<Weapon>(&DataModel::getWeaponArray),
                              [&hero](const Weapon& weapon) { return weapon.getHeroId() == hero.getId(); });
    int64_t command = int64_t{hero.getCommand()} + getSuitBonus(worn).command;
    for (const Ref<Weapon>& weapon : worn) {
        const BaseWeapon* kind = weapon->getBaseWeapon();
        if (kind != nullptr && addsCommand(*kind)) command += kind->getCMDNext(weapon->getLevel());
    }
    return command * kPopulationForCommand;
}
