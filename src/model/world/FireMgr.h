#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

inline constexpr int kFirePot = 15004;
inline constexpr int kExtinguisher = 15005;

/// What the player lacks of so many, in diamonds.
int64_t getFirePrice(int pots, int extinguishers);

/// Lets the player light, feed and fight the fires of cities.
class FireMgr : public Object, public SessionSingleton<FireMgr> {
public:
    /// Diamonds pay for what he lacks. The function hears the status of the reply.
    void reqBurnCity(int nodeId, int pots, int extinguishers, const Callback<int>& answered);
};
