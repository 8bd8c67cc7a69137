#pragma once

#include <string>

#include "uikit/maps/Sides.h"

/// A short battle before a place, which "SkirmishLayer" plays: the player's own soldiers win it. It closes by itself.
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
    /// What stands behind them: the picture of a castle, and whose it is.
    std::string castle;
    FlagType owner;
};
