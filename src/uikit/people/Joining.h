#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

class Troop;

// Whoever has been won waits in the bag until he is called.

/// How many of them would join this troop now.
int countHired(const Troop& troop);
Ref<Troop> imagineWithHired(const Troop& troop);
/// They come and join it.
void takeHiredAlong(const Ref<Troop>& troop, const Callback<int>& answered);
/// Tells of them as soon as there are more than before: a tap, and they come.
void offerHired();
