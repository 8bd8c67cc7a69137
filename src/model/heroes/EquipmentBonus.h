#pragma once

#include <cstdint>
#include <vector>

#include "model/heroes/Weapon.h"

/// What equipment adds to the values of the hero who wears it.
struct EquipmentBonus {
    int64_t attack = 0;
    int64_t defence = 0;
    int64_t command = 0;
};
/// Of all that he wears. In pairs, the pieces of a suit add more: the first pair attack, the second one defence, and
/// the third one command.
EquipmentBonus calcEquipmentBonus(const std::vector<Ref<Weapon>>& worn);
