/*
 * Works out what a hero's suit pieces add. The worn weapons are first sorted into slots by type,
 * then the pairs 1 and 2, 3 and 4, 5 and 6 are checked in that order, and the first pair that is
 * missing ends the search.
 */
#include "model/heroes/SuitBonus.h"

#include <array>

#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/config/CfgObjCache.h"

namespace {

/// By their type, which starts at 1. Of several the last one counts.
using Pieces = std::array<const BaseWeapon*, 7>;

// Types run from 1 to 6, so slot 0 stays empty; a type outside that range would index past the
// array and is skipped.
Pieces getPieces(const std::vector<Ref<Weapon>>& worn) {
    Pieces pieces{};
    for (const Ref<Weapon>& weapon : worn) {
        const BaseWeapon* kind = weapon->getBaseWeapon();
        if (kind == nullptr || kind->getType() < 1 || kind->getType() >= static_cast<int>(pieces.size())) continue;
        pieces[static_cast<size_t>(kind->getType())] = kind;
    }
    return pieces;
}

// Suit type 0 means no suit, so two such pieces make no pair although their types are equal.
bool isPair(const BaseWeapon* first, const BaseWeapon* second) {
    return first != nullptr && second != nullptr && first->getSuitType() != 0 &&
           first->getSuitType() == second->getSuitType();
}

}  // namespace

SuitBonus getSuitBonus(const std::vector<Ref<Weapon>>& worn) {
    const Pieces pieces = getPieces(worn);
    SuitBonus bonus;
    // A later pair counts only after the earlier ones: somebody with types 1, 2, 5 and 6 of one
    // suit gets attack but no command.
    if (!isPair(pieces[1], pieces[2])) return bonus;
    const auto suits = CfgObjCache::sharedInstance().getBaseSuitWeaponBySuitType(pieces[1]->getSuitType());
    // The rows are used by position, one for each pair. Where a row is missing, that bonus stays
    // 0.
    if (!suits.empty()) bonus.attack = suits[0]->getAttck();
    if (!isPair(pieces[3], pieces[4])) return bonus;
    if (suits.size() > 1) bonus.defence = suits[1]->getDefense();
    if (isPair(pieces[5], pieces[6]) && suits.size() > 2) bonus.command = suits[2]->getCMD();
    return bonus;
}
