#pragma once

#include "engine/core/Callback.h"

class Building;

/// Raises one of the player's technologies by a level. Diamonds can pay in place of coins or exploit.
void raiseTech(int techId, const Building& seminary, bool byDiamonds, const Callback<int>& answered);
