#pragma once

#include "localdb/Row.h"

/// What a VIP level grants. Level 0 has no row.
class BaseVip final : public Row {
public:
    static constexpr const char* kTable = "base_vip";
    using Row::Row;

    const Column<int> getVipLevel = next();
    static constexpr auto kKey = &BaseVip::getVipLevel;
    /// Recharged in all to reach the level.
    const Column<int> getDiamond = next();
    const Column<bool> getAutoChallengeCopy = next();
    const Column<bool> getAutoDailyMission = next();
    const Column<bool> getWorship = next();
    const Column<bool> getNotify = next();
    /// In 1/10000, like the next one.
    const Column<int> getIronIncrease = next();
    const Column<int> getGrainIncrease = next();
    const Column<int> getCountCopy = next();
    const Column<int> getCountLevy = next();
    const Column<int> getCountLottery = next();
    const Column<int> getCountLotteryKing = next();
    const Column<int> getCountFriend = next();
    const Column<int> getCountEnemy = next();
    const Column<int> getCountHero = next();
    /// In 1/10000, like the next one.
    const Column<int> getAdditionLevy = next();
    const Column<int> getAdditionExploit = next();
    const Column<int> getCountQueueBuild = next();
    const Column<int> getCountQueueTech = next();
};
