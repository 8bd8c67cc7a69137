#pragma once

#include <functional>
#include <vector>

#include "model/battle/BattlePiece.h"
#include "uikit/maps/BattleSides.h"

/// For those who only look on: once one side is down to half of its men, all who are left on both meet in a single
/// round, in place of many small ones. A leader who comes later fights with his own men, and where many meet they fall
/// in waves. Nobody waits for the last few, and an easy victory takes two rounds at most. What it costs them stays as
/// it was. Of the teams that fight as one the largest is seen in front, or the largest of those who stand out, unless
/// they are few.
using StandsOut = std::function<bool(BattleSide side, int soldierType)>;
void gatherLastStand(std::vector<BattlePiece>& battle, bool isEasy = false, const StandsOut& standsOut = {},
                     size_t mostRounds = 3);

/// Of a battle whose rounds are still as they were reported: all who are there from the start meet in the same clash,
/// and fight on in a second one. How many fall in which one follows from what the player's foes do. Gives back the
/// first of both.
size_t meetAtOnce(std::vector<BattlePiece>& battle, BattleSide own, const StandsOut& standsOut);

/// Where the player's foes come one kind after the other, both meet him in a clash of their own, and in a third one
/// whoever joins them later. False where they don't.
bool meetInTurn(std::vector<BattlePiece>& battle, BattleSide own, const StandsOut& standsOut);
