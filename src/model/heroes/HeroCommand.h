#pragma once

#include <cstdint>

class Hero;

/// A troop may have so much population for each point of command that is read on its hero's card.
inline constexpr int kPopulationForCommand = 5;
/// How much population the troop of this hero of the player's can have, with what he wears.
int64_t getPopulationLed(const Hero& hero);
