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

    int64_t getSum() const { return attack + defence + command; }
};
/// Of all that he wears.
EquipmentBonus calcEquipmentBonus(const std::vector<Ref<Weapon>>& worn);
/// In pairs, the pieces of a suit add more: the first pair attack, the second one defence, and the third one command. A
/// pair counts only together with those before it, so there are as many as count.
std::vector<int> getPairBonuses(const std::vector<Ref<Weapon>>& worn);

/// Of all that the hero would wear with this piece in its slot.
EquipmentBonus calcBonusWith(const Hero& hero, const Ref<Weapon>& piece);
/// What a piece is worn for first. All pieces for a slot are good for the same.
double getLeadingValue(const Weapon& piece);

/// Whether the hero gains by a piece that nobody wears and loses nothing, pairs of a suit counted.
bool isBetterFor(const Hero& hero, const Ref<Weapon>& piece);
