/*
 * Connects an owned piece with its configuration rows, which are looked up by the piece's kind at
 * each call instead of being kept.
 */
#include "model/heroes/Weapon.h"

#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"

BaseWeapon* Weapon::getBaseWeapon() const {
    return rowsOf<BaseWeapon>().find(getBaseId());
}

// The row is found by the quality it leads to: a piece of quality 2 gets the row for level 3.
BaseWeaponQualityImprove* Weapon::getBaseWeaponQualityImprove() const {
    const BaseWeapon* weapon = getBaseWeapon();
    if (weapon == nullptr) return nullptr;
    return findFirst(rowsOf<BaseWeaponQualityImprove>().getRows(),
                     [next = weapon->getQuality() + 1](const auto& row) { return row.getQualityLevel() == next; });
}
