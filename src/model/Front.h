#pragma once

#include <functional>

#include "net/Request.h"

/// What the model asks of the screens: functions that the toolkit sets at launch. Until then they do nothing.
struct Front {
    /// Shows the player why a reply was refused.
    std::function<void(int status)> alertRespInfo = [](int) {};
    /// The banner of a new lord level.
    std::function<void(int level)> showLevelUp = [](int) {};
    /// A reward that flies to the backpack.
    std::function<void(int propId, int count, int quality)> showRewardFlyIn = [](int, int, int) {};
};

Front& front();

/// Tells why a reply was refused. iSUCCESS and kUnanswered show nothing.
inline void alertRespInfo(int status) {
    if (status != iSUCCESS && status != kUnanswered) front().alertRespInfo(status);
}
