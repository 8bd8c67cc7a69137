#pragma once

#include <cstdint>

#include "model/battle/TroopX.h"

/// Where a soldier is met. It decides what strengthens him.
enum class SoldierItemType : int { MiliCamp = 0, Troop = 1, Boss = 2, Copy = 3, Wild = 4 };

/// What the card of a soldier kind is about: openScreen("ItemInfoLayer", SoldierCard{...}).
struct SoldierCard {
    int soldierType = 0;
    /// Rebels and robbers serve nobody.
    bool isRebel = false;
    SoldierItemType type = SoldierItemType::Wild;
    /// The number of his pictures, where a report tells his side; else the card does.
    int looks = 0;
    /// The part of production's time that is left. Without it the card tells no costs.
    float rate = 0;
    /// The hero who leads him; 0 for none. One who isn't the player's own has no id.
    int heroNewId = 0;
    int heroLevel = 0;
    int64_t heroId = 0;
    int64_t troopId = 0;
    /// The troop of a battle report that he fought in; null where he is met elsewhere.
    Ref<TroopX> reported = nullptr;
};
