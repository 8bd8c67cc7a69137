#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class BaseHeroEx;

/// What a hero of the tavern costs: coins, or diamonds in their place. No coins when he only takes diamonds.
struct RecruitPrice {
    int coins;
    int diamonds;
};
RecruitPrice getRecruitPrice(const BaseHeroEx& hero);

/// Recruits the heroes that the tavern offers, and has others come. The functions hear the answer's status.
class TavernMgr : public Object, public SessionSingleton<TavernMgr> {
public:
    /// In diamonds, when no free refresh is left.
    static constexpr int kRefreshPrice = 5;

    void reqRefreshHero(bool byDiamonds, const Callback<int>& answered);
    /// The offers count from 0.
    void reqRecruitHero(int offer, bool byDiamonds, const Callback<int>& answered);
};
