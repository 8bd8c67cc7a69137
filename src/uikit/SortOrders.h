#pragma once

#include "model/heroes/Hero.h"
#include "model/troops/Troop.h"

// The orders of lists, for std::sort and its kin: whether the first comes before the second.

/// The stronger attack first.
bool attLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// By quality and stars, then level, growth, and the later recruit first.
bool heroLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// By attack and defence together, and then the same.
bool strongerLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// Of all that the player has, where there is somebody to compare with.
bool isStrongest(const Hero& hero);
/// By character, then the larger troop first.
bool attTroopLess(const Ref<Troop>& first, const Ref<Troop>& second);
