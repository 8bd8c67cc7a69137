#pragma once

#include "engine/core/Callback.h"

/// The battle for the Dawn Tower in the story before the game, which "SiegeLayer" plays. It closes by itself.
struct Siege {
    /// The player's men have stopped the riders: those who are left get away.
    Callback<> stopped = {};
};
