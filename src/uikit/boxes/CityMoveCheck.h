#pragma once

#include "engine/core/Callback.h"
#include "localdb/TextConfig.h"

/// Wherever fate chooses.
inline constexpr int kAnywhere = 0;

/// What keeps the main city from moving to a node; none when it can go.
Text findMoveObstacle(int nodeId);
/// Whether the main city may move to a node now. The player is told why not.
bool checkCityMove(int nodeId);
/// Runs the function at once when all troops are at home, or else when the player agrees to leave them where they are.
void leaveTroops(const Callback<>& move);
