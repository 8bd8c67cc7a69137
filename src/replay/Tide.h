#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"
#include "uikit/maps/BattleSides.h"

/// An order turns a clash: of a side more men fall in this round, and as many fewer in the next one, or the other way
/// round. At the end it has lost as many as it was to lose. Gives back how many more fall now.
int shiftLosses(std::vector<BattlePiece>& battle, size_t round, BattleSide side, bool areMore);

/// So many of the player's injured get up at the right order, or at a beat in time: most, but not all.
constexpr int countRising(int injured) {
    return injured - injured / 4;
}
