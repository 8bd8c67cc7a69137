#pragma once

#include "engine/core/Callback.h"

class Building;

struct UpgradeChoice {
    /// Diamonds pay, in place of grain and iron.
    bool byDiamonds = false;
    /// Events that halve building times count.
    bool heedsEvents = false;
};
/// Raises one of the main city's buildings by a level.
void raiseBuilding(const Ref<Building>& building, const UpgradeChoice& choice, const Callback<int>& answered);
