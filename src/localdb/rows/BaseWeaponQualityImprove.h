#pragma once

#include "localdb/Row.h"

/// What raising a piece to a quality costs, and how likely it succeeds.
class BaseWeaponQualityImprove final : public Row {
public:
    static constexpr const char* kTable = "base_weaponQualityImprove";
    using Row::Row;

    const Column<int> getId = next();
    /// The quality to be reached.
    const Column<int> getQualityLevel = next();
    const Column<int> getExploitCost = next();
    const Column<int> getExploitProbability = next();
    const Column<int> getDiamondCost = next();
    const Column<int> getDiamondProbability = next();
    const Column<int> getImproveLevel = next();
};
