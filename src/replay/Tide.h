#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"
#include "uikit/maps/BattleSides.h"

/// The right order turns a clash: half of those of a side who were to fall in the next round fall in this one. At the
/// end it has lost as many as it was to lose. Gives back how many more fall now.
int hastenLosses(std::vector<BattlePiece>& battle, size_t round, BattleSide side);

/// From this round on so many of a side don't fall who were to: the first ones, as far as there are enough.
void spareMen(std::vector<BattlePiece>& battle, size_t round, BattleSide side, int men);

/// So many of those who were to be injured right orders save, and beats in time: most, but not all.
constexpr int countSavable(int injured) {
    return injured - injured / 4;
}
