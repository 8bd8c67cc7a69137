#pragma once

#include "engine/core/Callback.h"

class Troop;

/// How many of those at home would join this troop, as far as its hero can lead them.
int countRecruits(const Troop& troop);
/// They all join it. The function hears of it like that of reformTroop.
void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered);
