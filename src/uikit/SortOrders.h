#pragma once

#include "model/heroes/Hero.h"
#include "model/troops/Troop.h"

// The orders of lists, for std::sort and its kin: whether the first comes before the second.

/// The stronger attack first.
bool attLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// By quality and stars, then level, growth, and the later recruit first.
bool heroLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// The same, after those who lead a troop.
bool leaderLess(const Ref<Hero>& first, const Ref<Hero>& second);
/// By character, then the larger troop first.
bool attTroopLess(const Ref<Troop>& first, const Ref<Troop>& second);
