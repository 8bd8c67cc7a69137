/*
 * Works out from the server's announced times whether the boss is due or present, and from the day
 * number how strong he and his army are.
 */
#include "model/world/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/ToInt.h"
#include "model/shop/Bounty.h"

bool WorldBoss::isAnnounced() {
    return sm_bIsBossTime && getMillisServer() < sm_llBossTime + sm_llBossDuration;
}

bool WorldBoss::isThere() {
    // The start belongs to his stay, the end doesn't.
    return isAnnounced() && sm_llBossTime <= getMillisServer();
}

namespace {

constexpr int kHighest = 120;

}  // namespace

Rewards WorldBoss::getPrizes(int townHall) {
    Rewards prizes;
    for (const auto& [prop, count] :
         {std::pair{15012, 5000}, std::pair{15013, 20}, std::pair{15014, 3}, std::pair{15015, 1}, std::pair{15016, 1}})
        prizes.push_back({prop, getBounty(prop, count, townHall)});
    return prizes;
}

int WorldBoss::getHeroLevel(int day) {
    return std::min(kHighest, toInt(std::pow(static_cast<float>(day), 0.4f) * 20) + 2);
}

float WorldBoss::getGrowth(int day) {
    const int first = getHeroLevel(1);
    // Day 1 has level 20 + 2 = 22 and so a growth of 0; at the cap it is (120 - 22) / 98 = 1.
    return static_cast<float>(getHeroLevel(day) - first) / static_cast<float>(kHighest - first);
}

int WorldBoss::getSoldierCount(int day) {
    return toInt(std::pow(static_cast<float>(day), 0.85f) * 40'000) + 50'000;
}
