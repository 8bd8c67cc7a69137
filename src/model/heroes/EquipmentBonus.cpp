#include "model/heroes/EquipmentBonus.h"

#include <array>

#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"

namespace {

/// By their slot, which starts at 1. Of several pieces for one slot the last one counts.
using Pieces = std::array<const BaseWeapon*, kEquipmentSlots + 1>;

bool isPair(const BaseWeapon* first, const BaseWeapon* second) {
    return first != nullptr && second != nullptr && first->getSuitType() != 0 &&
           first->getSuitType() == second->getSuitType();
}

void addPiece(EquipmentBonus& bonus, const BaseWeapon& kind, int level) {
    for (const auto& [attribute, value] : getAttributes(kind, level)) {
        if (attribute == Attribute::Attack) bonus.attack += static_cast<int64_t>(value);
        if (attribute == Attribute::Defence) bonus.defence += static_cast<int64_t>(value);
        if (attribute == Attribute::Command) bonus.command += static_cast<int64_t>(value);
    }
}

void addSuit(EquipmentBonus& bonus, const Pieces& pieces) {
    if (!isPair(pieces[1], pieces[2])) return;
    const auto suits = getSuitRows(pieces[1]->getSuitType());
    if (!suits.empty()) bonus.attack += suits[0]->getAttck();
    if (!isPair(pieces[3], pieces[4])) return;
    if (suits.size() > 1) bonus.defence += suits[1]->getDefense();
    if (isPair(pieces[5], pieces[6]) && suits.size() > 2) bonus.command += suits[2]->getCMD();
}

}  // namespace

EquipmentBonus calcEquipmentBonus(const std::vector<Ref<Weapon>>& worn) {
    EquipmentBonus bonus;
    Pieces pieces{};
    for (const Ref<Weapon>& weapon : worn) {
        const BaseWeapon* kind = weapon->getBaseWeapon();
        if (kind == nullptr || kind->getType() < 1 || kind->getType() > kEquipmentSlots) continue;
        addPiece(bonus, *kind, weapon->getLevel());
        pieces[static_cast<size_t>(kind->getType())] = kind;
    }
    addSuit(bonus, pieces);
    return bonus;
}
