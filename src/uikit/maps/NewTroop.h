#pragma once

#include "engine/core/Ref.h"

class Troop;

// What the player's men at home would be worth, if a hero who has none led them.

/// The best troop that he could form now; null where he can't.
Ref<Troop> findNewTroop();
/// Whether it would be stronger than this one.
bool areStrongerAtHome(const Troop& troop);
