#pragma once

#include <cstdint>

class Hero;

/// How much population the troop of this hero of the player's can have, with what he wears.
int64_t getPopulationLed(const Hero& hero);
