#pragma once

#include <vector>

#include "model/heroes/Weapon.h"

/// What the pieces of a suit add when they are worn in pairs.
struct SuitBonus {
    int attack = 0;
    int defence = 0;
    int command = 0;
};
/// The first pair brings attack, the second one defence, and the third one command.
SuitBonus getSuitBonus(const std::vector<Ref<Weapon>>& worn);
