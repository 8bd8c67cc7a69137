#pragma once

#include "engine/core/Callback.h"

/// The battle for the Dawn Tower in the story before the game, which "SiegeLayer" plays. It closes by itself.
struct Siege {
    /// The player's men have stopped the riders, and so many of them are left.
    Callback<int> stopped = {};
};
