#pragma once

#include "engine/core/Callback.h"

class Troop;

/// Whether the troop stands somewhere, and can be told to do something else.
bool isAtRest(const Troop& troop);

// What the player tells a formed troop to do in its city.

/// Its hero is free, and its soldiers join the others of its city.
void dissolveTroop(const Troop& troop, const Callback<int>& answered);
/// One that stands in front of the wall goes behind it, and the other way round.
void passWall(const Troop& troop, const Callback<int>& answered);
