#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"

/// For those who only look on: once one side is down to half of its men, all who are left on both meet in a single
/// round, in place of many small ones. A leader who comes later fights with his own men, and where many meet they fall
/// in waves. Once a handful stands against an army, all that is left is one storm, also behind a wall. What it costs
/// them stays as it was.
void gatherLastStand(std::vector<BattlePiece>& battle);
/// After others, a round in which a handful is beaten by an army: nobody doubts how it ends.
bool isStorm(const std::vector<BattlePiece>& battle, size_t round);
