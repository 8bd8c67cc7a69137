#pragma once

#include <span>

#include "engine/core/Geometry.h"
#include "uikit/maps/WildLook.h"

// Where people stand on a battlefield, in the pixels of the widest screen: how far they are beyond its middle, as they
// see it who look at their foe, and how far up from whoever stands nearest.

/// Farther away all is smaller.
constexpr float getSizeAt(float up) {
    constexpr float kHorizon = 900;
    return 1 - up / kHorizon;
}

bool isOnHorse(int soldierType);
bool fightsHandToHand(int soldierType);

/// Where a kind of soldiers waits, the first one in front. On other grounds those on foot stand otherwise.
std::span<const Point> getFormation(int soldierType, FieldLook ground);

/// Where pairs of foes meet hand to hand: their middle, as the attackers see it. Each has ground of its own, and the
/// last one is the leaders', behind all others.
using Fight = std::span<const Point>;
/// They take turns.
Fight getFight(int number, bool areRiders, bool isOnePair);

/// And where one of the winners cheers, on both sides of their leader.
Point getPlaceOfTriumph(size_t place);
