#pragma once

#include "model/heroes/Hero.h"

/// One of the places for a hero's skills, 1 to 3.
struct HeroSlot {
    Ref<Hero> hero;
    int slot = 1;
};
