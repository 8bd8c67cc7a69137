#include "model/world/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/ToInt.h"
#include "model/DataModel.h"

bool WorldBoss::isAnnounced() {
    return DataModel::sm_bIsBossTime && getMillisServer() < DataModel::sm_llBossTime + DataModel::sm_llBossDuration;
}

bool WorldBoss::isThere() {
    return isAnnounced() && DataModel::sm_llBossTime <= getMillisServer();
}

int WorldBoss::getHeroLevel(int day) {
    constexpr int kHighest = 120;
    return std::min(kHighest, toInt(std::pow(static_cast<float>(day), 0.4f) * 20) + 2);
}

int WorldBoss::getSoldierCount(int day) {
    return toInt(std::pow(static_cast<float>(day), 0.85f) * 40'000) + 50'000;
}
