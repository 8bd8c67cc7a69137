#pragma once

#include <cstdint>

#include "model/ModelTypes.h"

/// How much the player has of it; 0 while there is no player.
int64_t getHeld(RsType type);
/// Changes one of the player's resources: a gain, or a cost below 0. Grain and iron stop at the storage's maximum, and
/// nothing falls below 0. Who shows the amount refreshes it.
void changeResoure(RsType type, int64_t amount);
/// Whether so much more grain or iron would not fit into the storage.
bool checkStorageOverbrim(RsType type, int64_t amount);
