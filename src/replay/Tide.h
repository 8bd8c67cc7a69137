#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"
#include "uikit/maps/BattleSides.h"

/// The right order turns a clash: half of those of a side who were to fall in the next round fall in this one. At the
/// end it has lost as many as it was to lose. Gives back how many more fall now.
int hastenLosses(std::vector<BattlePiece>& battle, size_t round, BattleSide side);

/// So many of the player's injured get up at the right order, or at a beat in time: most, but not all.
constexpr int countRising(int injured) {
    return injured - injured / 4;
}
