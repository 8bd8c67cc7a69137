/*
 * Finds a weapon's configuration rows in CfgObjCache, by its base id or, for the improvement, by
 * the quality of its base weapon.
 */
#include "model/records/Weapon.h"

#include <algorithm>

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
    const auto& rows = CfgObjCache::sharedInstance().getBaseWeaponQualityImprove();
    // A weapon of quality 3 gets the row of level 4. When no row has the next level, the result is
    // null.
    const auto found = std::find_if(rows.begin(), rows.end(), [weapon](const auto& row) {
        return row->getQualityLevel() == weapon->getQuality() + 1;
    });
    return found != rows.end() ? found->get() : nullptr;
}
