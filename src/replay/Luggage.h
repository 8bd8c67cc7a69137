#pragma once

#include "uikit/panels/BattleSides.h"

class battleEnd;

/// What the troops of a side have taken along into battle, as far as one sees or hears it.
struct Luggage {
    bool hasBanner = false;
    bool hasHorn = false;
};
Luggage getLuggage(const battleEnd& battle, BattleSide side);
