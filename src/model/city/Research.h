#pragma once

#include <vector>

#include "engine/core/Callback.h"

class Building;

/// The ids of the technologies of kind 1, the city's, or 2, the army's.
std::vector<int> getRoleTechIDArray(int kind);
/// Gives the player, at level 0, the technologies that his seminary has unlocked.
void checkRoleTechByBuilding(const Building& seminary);
/// Raises one of the player's technologies by a level. Diamonds can pay in place of coins or exploit.
void raiseTech(int techId, const Building& seminary, bool byDiamonds, const Callback<int>& answered);
