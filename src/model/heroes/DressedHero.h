#pragma once

#include <vector>

#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"

/// A hero of another player, and all that he wears.
struct DressedHero {
    Ref<Hero> hero;
    std::vector<Ref<Weapon>> worn;
};
