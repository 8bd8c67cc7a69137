#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "model/PropUse.h"
#include "model/heroes/Hero.h"

// Soldiers who have been won wait in the bag until they are called.

/// Those for whom there is room, if each kind comes alone. Most come first.
std::vector<PropUse> listHired(int64_t room);
/// Who could be the first soldiers of a hero.
std::optional<PropUse> findHiredFor(const Hero& hero);
/// They come, and join those whom he leads; the player may have been told so before.
void callFor(const Ref<Hero>& hero, const PropUse& men, bool isTold = false);
