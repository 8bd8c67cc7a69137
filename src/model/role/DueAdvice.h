#pragma once

#include "base/Lifetime.h"

/// What the player is asked to do next: 1 to register, 2 to rate the game, 3 to join the fan club.
struct DueAdvice {
    inline static int& sm_iSysActStatus = ofSession(0);
    /// 1 where the game can be rated.
    inline static int& sm_iVersionMode = ofSession(0);
};
