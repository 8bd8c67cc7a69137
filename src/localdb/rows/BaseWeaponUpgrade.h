#pragma once

#include "localdb/Row.h"

/// What reinforcing a piece to a level costs, and how likely it succeeds.
class BaseWeaponUpgrade final : public Row {
public:
    static constexpr const char* kTable = "base_upgradeWeapon";
    using Row::Row;

    /// The level to be reached.
    const Column<int> getId = next();
    static constexpr auto kKey = &BaseWeaponUpgrade::getId;
    static constexpr bool kLastCounts = true;
    const Column<int> getUpgradeLevel = next();
    const Column<int> getCoinCost = next();
    const Column<int> getCoinProbability = next();
    const Column<int> getDiamondCost = next();
    const Column<int> getDiamondProbability = next();
};
