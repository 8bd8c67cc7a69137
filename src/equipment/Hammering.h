#pragma once

#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"
#include "model/heroes/Weapon.h"

/// What became of a piece of equipment, and of the purse, while the smith worked as long as the money lasted.
struct ForgeRun {
    Ref<Weapon> piece;
    int levelBefore;
    RsType type;
    int64_t heldBefore;
    int64_t held;
};

/// The smith hammers while the level rises and the purse empties. The first touch ends that, and all stands there at
/// once; with the next one the player goes on.
void showHammering(const ForgeRun& run);
