#pragma once

#include <functional>

#include "model/shop/Reward.h"
#include "net/Request.h"

/// What the model asks of the screens: functions that the toolkit sets at launch. Until then they do nothing.
struct Front {
    /// Shows the player why a reply was refused.
    std::function<void(int status)> alertRespInfo = [](int) {};
    /// The banner of a new lord level.
    std::function<void(int level)> showLevelUp = [](int) {};
    /// Something that the player has gained flies to where it is kept.
    std::function<void(const Reward& gain)> showGain = [](const Reward&) {};
    /// Injured soldiers are up again, and at home.
    std::function<void(int soldierType, int count)> soldiersAreUp = [](int, int) {};
};

Front& front();

/// Tells why a reply was refused. iSUCCESS and kUnanswered show nothing.
inline void alertRespInfo(int status) {
    if (status != iSUCCESS && status != kUnanswered) front().alertRespInfo(status);
}
