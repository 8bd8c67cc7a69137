#pragma once

#include "engine/core/Callback.h"

class Troop;

/// All soldiers at home join this troop, as far as its hero can lead them. The function hears of it like that of
/// reformTroop.
void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered);
