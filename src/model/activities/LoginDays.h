#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

class getLoginMsg;

/// What a day of the month brings to whoever logs in on it.
struct NodeMsg {
    enum Status { kAhead = 0, kClaimable = 1, kMissed = 2, kClaimed = 3 };

    /// The day's number, from 1 on.
    int awardId;
    int awardStatus;
    /// Lords of this VIP level get twice as much; 0 when nobody does.
    int doubleNeedVip;
    Reward reward;
};

struct LoginDays {
    /// How many of them the player has been there, or has made up for.
    int loginDayCount = 0;
    /// Of the next missed day, in diamonds.
    int nextBuyAwardMoney = 0;
    std::vector<NodeMsg> days;
};
LoginDays readLoginDays(const getLoginMsg& told);

/// Claims what a day brings; for diamonds when the player has missed it. The function hears what the next missed one
/// costs.
void claimLoginDay(int awardId, bool makesUp, const Callback<int, int>& answered);
