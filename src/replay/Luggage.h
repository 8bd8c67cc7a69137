#pragma once

#include "uikit/maps/BattleSides.h"

class battleEnd;

/// Who and what goes into battle with the troops of a side, as far as one sees or hears it.
struct Luggage {
    bool hasBanner = false;
    bool hasHorn = false;
    /// A kind of riders among them; 0 for none.
    int riders = 0;
    /// The same of siege engines, and how many they are.
    int engines = 0;
    int engineCount = 0;
};
Luggage getLuggage(const battleEnd& battle, BattleSide side);
