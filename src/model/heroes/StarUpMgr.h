#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"

/// Tries to raise the player's heroes by a star. Soul fragments or diamonds pay for each attempt, failed ones too.
class StarUpMgr : public Object, public SessionSingleton<StarUpMgr> {
public:
    /// The answer's status when the attempt has failed.
    static constexpr int kFailed = 16003;
    /// After so many failures for diamonds the next attempt for diamonds succeeds.
    static constexpr int kMostFailures = 30;

    /// The function hears the answer's status.
    void reqUpgradeHero(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered);
};
