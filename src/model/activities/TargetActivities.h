#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "model/shop/Target.h"

class args;

/// The activities that reward whoever reaches their targets, by the server's numbers.
enum class TargetActivity : uint8_t {
    Recharge = 4,
    WeeklyRecharge = 9,
    DailyRecharge = 10,
    Spending = 13,
    RisingStars = 16,
    HeroQuality = 18
};

/// So many heroes of a quality with so many stars.
struct HeroesWanted {
    int count = 1;
    int quality = 0;
    int stars = 0;
};

/// What one asks for: diamonds, by which the server calls the target, or heroes.
struct ActivityTarget {
    Target target;
    std::vector<HeroesWanted> heroes = {};
};

/// How an activity stands.
struct TargetOffer {
    /// Recharged or spent so far.
    int64_t diamonds = 0;
    /// 0 where the server names none.
    int64_t startTime = 0;
    int64_t endTime = 0;
    std::vector<ActivityTarget> targets;
};
/// From the answer about any of them.
TargetOffer readTargetOffer(const args& reply);

/// Claims what a target brings. It is the player's then, and the function hears what he has got.
void claimTarget(TargetActivity activity, int64_t target, const Callback<int, Rewards>& answered);
