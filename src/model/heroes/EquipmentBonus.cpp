/*
 * Adds up the attack, defence and command of a set of equipment and compares sets by the result.
 * calcEquipmentBonus takes each piece's own attributes and then the pair bonuses; calcBonusWith
 * runs it on a hero's equipment with one piece exchanged, and isBetterFor holds that against what
 * he wears now.
 */
#include "model/heroes/EquipmentBonus.h"

#include <algorithm>
#include <array>

#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"

namespace {

/// By their slot, which starts at 1. Of several pieces for one slot the last one counts.
using Pieces = std::array<const BaseWeapon*, kEquipmentSlots + 1>;

// Suit type 0 stands for no suit, so two such pieces never make a pair.
bool isPair(const BaseWeapon* first, const BaseWeapon* second) {
    return first != nullptr && second != nullptr && first->getSuitType() != 0 &&
           first->getSuitType() == second->getSuitType();
}

void addPiece(EquipmentBonus& bonus, const BaseWeapon& kind, int level) {
    // Each value loses its fraction before it is added. Speed has no branch here and stays out of
    // the bonus.
    for (const auto& [attribute, value] : getAttributes(kind, level)) {
        if (attribute == Attribute::Attack) bonus.attack += static_cast<int64_t>(value);
        if (attribute == Attribute::Defence) bonus.defence += static_cast<int64_t>(value);
        if (attribute == Attribute::Command) bonus.command += static_cast<int64_t>(value);
    }
}

Pieces getPieces(const std::vector<Ref<Weapon>>& worn) {
    Pieces pieces{};
    for (const Ref<Weapon>& weapon : worn) {
        const BaseWeapon* kind = weapon->getBaseWeapon();
        if (kind != nullptr && kind->getType() >= 1 && kind->getType() <= kEquipmentSlots)
            pieces[static_cast<size_t>(kind->getType())] = kind;
    }
    return pieces;
}

}  // namespace

// The kind must be known and its slot between 1 and 6, otherwise there is no first attribute to
// take.
double getLeadingValue(const Weapon& piece) {
    return getAttributes(*piece.getBaseWeapon(), piece.getLevel()).front().value;
}

// A suit row that is missing yields 0 instead of a shorter list, because the position tells which
// attribute a bonus is for. Later pairs may be of another suit than the weapon, but their bonus
// still comes from the weapon's rows.
std::vector<int> getPairBonuses(const std::vector<Ref<Weapon>>& worn) {
    const Pieces pieces = getPieces(worn);
    std::vector<int> bonuses;
    if (!isPair(pieces[1], pieces[2])) return bonuses;
    // The weapon's suit tells what all pairs add.
    const auto suits = getSuitRows(pieces[1]->getSuitType());
    bonuses.push_back(!suits.empty() ? suits[0]->getAttck() : 0);
    if (!isPair(pieces[3], pieces[4])) return bonuses;
    bonuses.push_back(suits.size() > 1 ? suits[1]->getDefense() : 0);
    if (isPair(pieces[5], pieces[6])) bonuses.push_back(suits.size() > 2 ? suits[2]->getCMD() : 0);
    return bonuses;
}

EquipmentBonus calcEquipmentBonus(const std::vector<Ref<Weapon>>& worn) {
    EquipmentBonus bonus;
    for (const Ref<Weapon>& weapon : worn) {
        if (const BaseWeapon* kind = weapon->getBaseWeapon()) addPiece(bonus, *kind, weapon->getLevel());
    }
    const auto pairs = getPairBonuses(worn);
    if (!pairs.empty()) bonus.attack += pairs[0];
    if (pairs.size() > 1) bonus.defence += pairs[1];
    if (pairs.size() > 2) bonus.command += pairs[2];
    return bonus;
}

EquipmentBonus calcBonusWith(const Hero& hero, const Ref<Weapon>& piece) {
    auto pieces = getWorn(hero.getId());
    const Ref<Weapon> former(findWorn(hero.getId(), piece->getBaseWeapon()->getType()));
    // Without this both pieces of the slot would count. With an empty slot former is null and
    // nothing is erased.
    std::erase(pieces, former);
    pieces.push_back(piece);
    return calcEquipmentBonus(pieces);
}

bool isBetterFor(const Hero& hero, const Ref<Weapon>& piece) {
    const Weapon* worn = findWorn(hero.getId(), piece->getBaseWeapon()->getType());
    if (worn == nullptr) return true;
    const EquipmentBonus before = calcEquipmentBonus(getWorn(hero.getId()));
    const EquipmentBonus after = calcBonusWith(hero, piece);
    // A gain can't make up for a loss: 50 more attack with 1 less command is refused.
    if (after.attack < before.attack || after.defence < before.defence || after.command < before.command) return false;
    // The leading value lets a faster mount win, as speed isn't part of the sum.
    return after.getSum() > before.getSum() || getLeadingValue(*piece) > getLeadingValue(*worn);
}
