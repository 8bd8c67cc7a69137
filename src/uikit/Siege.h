#pragma once

#include "engine/core/Callback.h"

/// The battle for the Dawn Tower in the story before the game, which "SiegeLayer" plays. It closes by itself.
struct Siege {
    /// What the player has his men do first.
    enum class Order : int { Shoot, Charge };
    Callback<Order> ordered = {};
};
