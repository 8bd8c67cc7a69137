#include "model/heroes/Weapon.h"

#include "model/Search.h"
#include "model/config/CfgObjCache.h"

BaseWeapon* Weapon::getBaseWeapon() const {
    return CfgObjCache::sharedInstance().getBaseWeaponByID(getBaseId());
}

BaseWeaponUpgrade* Weapon::getBaseWeaponUpgrade() const {
    return CfgObjCache::sharedInstance().getBaseWeaponUpgradeByID(getBaseId());
}

BaseWeaponQualityImprove* Weapon::getBaseWeaponQualityImprove() const {
    const BaseWeapon* weapon = getBaseWeapon();
    if (weapon == nullptr) return nullptr;
    return findFirst(CfgObjCache::sharedInstance().getBaseWeaponQualityImprove(),
                     [next = weapon->getQuality() + 1](const auto& row) { return row.getQualityLevel() == next; });
}
