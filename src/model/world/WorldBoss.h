#pragma once

#include "base/Lifetime.h"
#include "model/shop/Reward.h"

/// When he comes, and who defends him. He grows stronger with each day since the server has opened.
struct WorldBoss {
    // What the server has announced, in its milliseconds.

    inline static bool& sm_bIsBossTime = ofSession(false);
    inline static int64_t& sm_llBossTime = ofSession<int64_t>(0);
    inline static int64_t& sm_llBossDuration = ofSession<int64_t>(0);

    /// From the server's announcement until he leaves.
    static bool isAnnounced();
    static bool isThere();

    static constexpr int kHero = 1150651;
    /// Prizes for the best fight, from whoever has fought to whoever has beaten the whole army. The greater the
    /// hunter's town hall, the more.
    static Rewards getPrizes(int townHall);

    static constexpr int kSoldiers[] = {124120, 124141, 124152};

    /// Days count from 1.
    static int getHeroLevel(int day);
    /// By that from 0 to 1.
    static float getGrowth(int day);
    /// Of each kind.
    static int getSoldierCount(int day);
};
