#pragma once

#include "engine/core/Callback.h"

/// The battle for the Dawn Tower in the story before the game, which "SiegeLayer" plays. It closes by itself.
struct Siege {
    /// The player's order was right, and saved his men.
    Callback<> saved = {};
};
