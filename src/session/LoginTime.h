#pragma once

#include "base/Lifetime.h"

/// When the session has begun, by the server's clock.
struct LoginTime {
    inline static int64_t& sm_lMillisLogin = ofSession<int64_t>(0);
    /// The day that the daily counts are of, as 20140315.
    inline static int& sm_iTimeToken = ofSession(0);
};

/// What happened while the player was away he reads in his mailbox.
inline bool isBeforeLogin(int64_t date) {
    return date < LoginTime::sm_lMillisLogin;
}
