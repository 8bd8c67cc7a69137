#pragma once

/// Who defends the world boss. He grows stronger with each day since the server has opened.
struct WorldBoss {
    static constexpr int kHero = 1150651;
    static constexpr int kSoldiers[] = {124120, 124141, 124152};

    /// Days count from 1.
    static int getHeroLevel(int day);
    /// Of each kind.
    static int getSoldierCount(int day);
};
