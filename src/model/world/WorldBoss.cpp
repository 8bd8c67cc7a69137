#include "model/world/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/ToInt.h"
#include "model/DataModel.h"

bool WorldBoss::isAnnounced() {
    return sm_bIsBossTime && getMillisServer() < sm_llBossTime + sm_llBossDuration;
}

bool WorldBoss::isThere() {
    return isAnnounced() && sm_llBossTime <= getMillisServer();
}

int WorldBoss::getHeroLevel(int day) {
    constexpr int kHighest = 120;
    return std::min(kHighest, toInt(std::pow(static_cast<float>(day), 0.4f) * 20) + 2);
}

int WorldBoss::getSoldierCount(int day) {
    return toInt(std::pow(static_cast<float>(day), 0.85f) * 40'000) + 50'000;
}
