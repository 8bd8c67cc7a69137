#pragma once

#include <cstdint>
#include <vector>

#include "model/PropUse.h"
#include "model/heroes/Hero.h"

// Soldiers who have been won wait in the bag until they are called.

/// Those for whom there is room, if each kind comes alone. Most come first.
std::vector<PropUse> listHired(int64_t room);
/// They come, and join those whom he leads, as the player has been told.
void callFor(const Ref<Hero>& hero, const PropUse& men);
