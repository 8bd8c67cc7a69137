#pragma once

#include "uikit/maps/Sides.h"

/// A short battle before a city's wall, which "SkirmishLayer" plays: the player's own soldiers win it. It closes by
/// itself.
struct Skirmish {
    struct Troop {
        FlagType side;
        /// The last three digits of a soldier's type.
        int kind;
        int before;
        int after;
    };
    Troop attacker;
    Troop defender;
    /// Whose wall stands behind them.
    FlagType owner;
};
