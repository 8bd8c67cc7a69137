#pragma once

#include "localdb/rows/Soldier.h"

// What the tables say of kinds of soldiers.

/// The kinds that a building of a house produces.
std::vector<Ref<Soldier>> getSoldierArray(int house, int buildingType);
/// "" for unknown kinds.
std::string getSoldierNameByType(int type);
/// The kind of the player's house that a building unlocks at a level; null for none.
const Soldier* findUnlocked(int buildingType, int buildingLevel);
/// The kind of this class that the player's house has first; null for none.
const Soldier* findFirstOfClass(int soldierClass);
/// How much population one wall defence kills; 0 for other soldiers.
int getWallDefendKills(int type);
