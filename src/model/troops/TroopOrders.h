#pragma once

#include "engine/core/Callback.h"

class Hero;
class Troop;

/// Whether the troop stands somewhere, and can be told to do something else.
bool isAtRest(const Troop& troop);
/// Whether it stands away from the player's cities, with no other troop of his: nobody guards the place without it.
bool isLastThere(const Troop& troop);
/// Whether this hero marches or fights with his troop now: he can't do anything else.
bool isUnderWay(const Hero& hero);
/// It leaves where it stands. What it has taken there stays the player's.
void depart(Troop& troop);

// What the player tells a formed troop to do in its city.

/// Its hero is free, and its soldiers join the others of its city.
void dissolveTroop(const Troop& troop, const Callback<int>& answered);
/// One that stands in front of the wall goes behind it, and the other way round.
void passWall(const Troop& troop, const Callback<int>& answered);
