#pragma once

#include "localdb/Row.h"

/// What researching a technology to a level costs.
class BaseTechEx final : public Row {
public:
    static constexpr const char* kTable = "base_tech_ex";
    using Row::Row;

    /// Null behind the last level.
    static Ref<BaseTechEx> create(int techId, int techLevel);

    const Column<int> getId = next();
    const Column<int> getTechId = next();
    /// The level to be reached.
    const Column<int> getTechLevel = next();
    const Column<int> getCoinCosts = next();
    const Column<int> getExploitCosts = next();
    /// Seconds.
    const Column<int> getTimeCosts = next();
};
