#pragma once

#include <cstdint>
#include <vector>

#include "model/heroes/Weapon.h"

class Hero;

/// What equipment adds to the values of the hero who wears it.
struct EquipmentBonus {
    int64_t attack = 0;
    int64_t defence = 0;
    int64_t command = 0;
};
/// Of all that he wears.
EquipmentBonus calcEquipmentBonus(const std::vector<Ref<Weapon>>& worn);
/// In pairs, the pieces of a suit add more: the first pair attack, the second one defence, and the third one command. A
/// pair counts only together with those before it, so there are as many as count.
std::vector<int> getPairBonuses(const std::vector<Ref<Weapon>>& worn);

/// Whether a piece that nobody wears beats in everything what the hero has in its slot, and tears no pair apart that is
/// worth more.
bool isBetterFor(const Hero& hero, const Ref<Weapon>& piece);
/// The best of those for a slot, if he can put it on now; null without any.
Ref<Weapon> findBetter(const Hero& hero, int slot);
inline bool canImprove(const Hero& hero, int slot) {
    return findBetter(hero, slot) != nullptr;
}
/// For so many slots something better lies in the bag.
int countImprovable(const Hero& hero);
