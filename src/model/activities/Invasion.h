#pragma once

#include "base/Lifetime.h"

/// Morvek's horde, as the server last told of it. While it is in the realm all rebels' camps are his.
struct Invasion {
    static constexpr int kActivity = 7;
    /// Himself, as the table of heroes knows him.
    static constexpr int kLeader = 11506;

    bool isOn = false;

    static Invasion& get() {
        static Invasion& invasion = ofSession<Invasion>();
        return invasion;
    }
};
