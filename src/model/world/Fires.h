#pragma once

#include "engine/core/Callback.h"

inline constexpr int kFirePot = 15004;
inline constexpr int kExtinguisher = 15005;

/// What the player lacks of so many, in diamonds.
int64_t getFirePrice(int pots, int extinguishers);

/// Lights, feeds or fights the fire of a city. Diamonds pay for what the player lacks.
void tendFire(int nodeId, int pots, int extinguishers, const Callback<int>& answered);
