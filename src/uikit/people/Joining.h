#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

class Troop;

/// How many of those at home would join this troop, as far as its hero can lead them.
int countRecruits(const Troop& troop);
/// The troop that it would be with them, for forecasts.
Ref<Troop> imagineWithRecruits(const Troop& troop);
/// They all join it. The function hears of it like that of reformTroop.
void takeRecruitsAlong(const Ref<Troop>& troop, const Callback<int>& answered);

// Whoever has been won waits in the bag until he is called.

/// How many of them would join this troop now.
int countHired(const Troop& troop);
Ref<Troop> imagineWithHired(const Troop& troop);
/// They come and join it.
void takeHiredAlong(const Ref<Troop>& troop, const Callback<int>& answered);
/// Tells of them as soon as there are more than before: a tap, and they come.
void offerHired();
