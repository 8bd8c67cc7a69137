#pragma once

#include <cstdint>

#include "model/battle/TeamList.h"

class battleEnd_WallDefendInfo;

enum class BattleSide : int { Attack = 1, Defence = 2 };

// How much population a side of a report had, and how much it lost. Troops that scouts saw on their way had soldiers,
// but they lost none.

int64_t getSoldierCountFromTroopXArr(const TroopList& troops, BattleSide side);
int64_t getSoldierLostCountFromTroopXArr(const TroopList& troops, BattleSide side);

/// Half of the traps that went off can be laid again.
int getTrapsLeft(const battleEnd_WallDefendInfo& walls);

/// The population of the spies on a side of a scout report.
int64_t getScoutSoldierByTroopType(const TroopList& troops, BattleSide side);
/// How many of the attacking scouts are lost against so many others.
int64_t getScoutLost(int64_t attackers, int64_t defenders);
