#pragma once

#include "localdb/Row.h"

/// What an alliance of a level may have, and what reaching the level costs it.
class AllianceCfg final : public Row {
public:
    static constexpr const char* kTable = "base_Alliance";
    using Row::Row;

    const Column<int> getAllianceLevel = next();
    static constexpr auto kKey = &AllianceCfg::getAllianceLevel;
    static constexpr bool kLastCounts = true;
    const Column<int> getMemberMax = next();
    const Column<int> getSecondLeaderMax = next();
    const Column<int> getThirdLeaderMax = next();
    const Column<int> getFourthLeaderMax = next();
    const Column<int> getDiamondNeed = next();
    const Column<int> getCoinNeed = next();
    const Column<int> getTechMaxLevel = next();
};
