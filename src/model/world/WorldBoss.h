#pragma once

#include "base/Lifetime.h"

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
    /// Prizes for the best fight, from whoever has fought to whoever has beaten the whole army: props, and how many.
    struct Prize {
        int prop;
        int count;
    };
    static constexpr Prize kPrizes[] = {{15012, 5000}, {15013, 20}, {15014, 3}, {15015, 1}, {15016, 1}};

    static constexpr int kSoldiers[] = {124120, 124141, 124152};

    /// Days count from 1.
    static int getHeroLevel(int day);
    /// By that from 0 to 1.
    static float getGrowth(int day);
    /// Of each kind.
    static int getSoldierCount(int day);
};
