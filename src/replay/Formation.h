#pragma once

#include <span>

#include "engine/core/Geometry.h"
#include "uikit/maps/WildLook.h"

// Where people stand on a battlefield, in the pixels of the widest screen: how far they are beyond its middle, as they
// see it who look at their foe, and how far up from whoever stands nearest.

/// Farther away all is smaller.
constexpr float getSizeAt(float up) {
    constexpr float kHorizon = 640;
    return 1 - up / kHorizon;
}

bool isOnHorse(int soldierType);
bool fightsHandToHand(int soldierType);

/// Where a kind of soldiers waits, the first one in front. On other grounds those on foot stand otherwise.
std::span<const Point> getFormation(int soldierType, FieldLook ground);

/// How two armies fight hand to hand.
struct Fight {
    /// Where pairs of foes meet, the most important one first: their middle, as the attackers see it.
    std::span<const Point> pairs;
    /// All others look on.
    bool isDuel = false;
};
/// They take turns. Nobody shoots in a duel.
const Fight& getFight(int number, bool areArchersThere);

/// And where one of the winners cheers, on both sides of their leader.
Point getPlaceOfTriumph(size_t place);
