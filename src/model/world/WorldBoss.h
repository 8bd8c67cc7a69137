#pragma once

/// When he comes, and who defends him. He grows stronger with each day since the server has opened.
struct WorldBoss {
    /// From the server's announcement until he leaves.
    static bool isAnnounced();
    static bool isThere();

    static constexpr int kHero = 1150651;
    static constexpr int kSoldiers[] = {124120, 124141, 124152};

    /// Days count from 1.
    static int getHeroLevel(int day);
    /// Of each kind.
    static int getSoldierCount(int day);
};
