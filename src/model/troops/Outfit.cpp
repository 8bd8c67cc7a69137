/*
 * Finds better equipment for a hero and puts it on or takes it off. findBetter decides for a
 * single slot, and countImprovable and putOnBetter build on it. Taking off, replacing and putting
 * on the best go through Relief, so that a troop at home has no leader while the equipment changes
 * and gets its hero back afterwards.
 */
#include "model/troops/Outfit.h"

#include <algorithm>
#include <utility>

#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/WeaponOrders.h"
#include "model/troops/Relief.h"
#include "net/Request.h"

namespace {

// Wears one piece per call and starts again at slot 1 after each success. It ends with a pass that
// finds nothing better, or with the first failure.
void putOnBetter(const Ref<Hero>& hero, const Callback<int>& answered) {
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
        const Ref<Weapon> better = findBetter(*hero, slot);
        if (better == nullptr) continue;
        // With each piece of a suit others may be worth more.
        const auto goOn = [=](int status) {
            status == iSUCCESS ? putOnBetter(hero, answered) : void(answered(status));
        };
        return wearWeapon(better, hero->getId(), {DataModel::sharedInstance(), goOn});
    }
    answered(iSUCCESS);
}

}  // namespace

bool canChangeOutfit(const Hero& hero) {
    return !hero.getIsGroup() || Relief::findTroopAtHome(hero) != nullptr;
}

Ref<Weapon> findBetter(const Hero& hero, int slot) {
    // An empty slot asks only for the hero's level. To replace a worn piece he must also be able
    // to part with his troop.
    if (hero.getLevel() < getSlotLevel(slot) || (findWorn(hero.getId(), slot) != nullptr && !canChangeOutfit(hero)))
        return nullptr;
    auto pieces = getSpare(slot);
    std::erase_if(pieces, [&hero](const Ref<Weapon>& one) { return !isBetterFor(hero, one); });
    // The largest sum of bonuses wins, and the leading value settles ties: of two pieces with a
    // sum of 50, the one with the higher value is taken.
    const auto best = std::ranges::max_element(pieces, {}, [&hero](const Ref<Weapon>& one) {
        return std::pair(calcBonusWith(hero, one).getSum(), getLeadingValue(*one));
    });
    return best != pieces.end() ? *best : nullptr;
}

int countImprovable(const Hero& hero) {
    int count = 0;
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) count += canImprove(hero, slot) ? 1 : 0;
    return count;
}

void putOn(const Ref<Hero>& hero, const Ref<Weapon>& piece, const Callback<int>& answered) {
    // Nothing has to come off here, so the troop can keep its hero.
    if (findWorn(hero->getId(), piece->getBaseWeapon()->getType()) == nullptr)
        return wearWeapon(piece, hero->getId(), answered);
    Relief::createInstance()->during(
        hero, [=](const Callback<int>& done) { wearWeapon(piece, hero->getId(), done); }, answered);
}

void takeOff(const Ref<Hero>& hero, const Ref<Weapon>& piece, const Callback<int>& answered) {
    Relief::createInstance()->during(
        hero, [=](const Callback<int>& done) { takeOffWeapon(piece, done); }, answered);
}

void putOnBest(const Ref<Hero>& hero, const Callback<int>& answered) {
    Relief::createInstance()->during(
        hero, [=](const Callback<int>& done) { putOnBetter(hero, done); }, answered);
}
