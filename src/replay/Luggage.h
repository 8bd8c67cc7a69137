#pragma once

#include <vector>

#include "model/battle/LineUp.h"
#include "uikit/maps/BattleSides.h"

class battleEnd;

/// Who and what goes into battle with the troops of a side, as far as one sees or hears it.
struct Luggage {
    /// How many of each kind.
    std::vector<ItemSimple> men = {};
    /// The kinds of whom nobody is left.
    std::vector<int> beaten = {};
    bool hasBanner = false;
    bool hasHorn = false;
    /// A kind of riders among them; 0 for none.
    int riders = 0;
    /// The same of siege engines.
    int engines = 0;

    /// A kind of men who shoot; 0 for none.
    int findArchers() const;
};
Luggage getLuggage(const battleEnd& battle, BattleSide side);
