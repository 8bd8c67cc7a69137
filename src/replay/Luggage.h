#pragma once

#include "uikit/maps/BattleSides.h"

class battleEnd;

/// Who and what goes into battle with the troops of a side, as far as one sees or hears it.
struct Luggage {
    bool hasBanner = false;
    bool hasHorn = false;
    /// A kind of riders among them; 0 for none.
    int riders = 0;
    /// The same of those who shoot, and of siege engines.
    int archers = 0;
    int engines = 0;
};
Luggage getLuggage(const battleEnd& battle, BattleSide side);
