#pragma once

#include "engine/core/Callback.h"

inline constexpr int kFirePot = 15004;
inline constexpr int kExtinguisher = 15005;

/// What a city loses in an hour by each pot. No fire lasts longer than half an hour, so a pot for each level of the
/// town hall burns it down.
inline constexpr int kPowerOfPot = 20;
/// How many more pots burn a city down where a fire has this power already.
int countPotsNeeded(int hallLevel, float firePower);

/// What the player lacks of so many, in diamonds.
int64_t getFirePrice(int pots, int extinguishers);

/// Lights, feeds or fights the fire of a city. Diamonds pay for what the player lacks.
void tendFire(int nodeId, int pots, int extinguishers, const Callback<int>& answered);
