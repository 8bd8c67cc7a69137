#pragma once

#include "localdb/Row.h"

/// A technology that the player researches.
class BaseTech final : public Row {
public:
    static constexpr const char* kTable = "base_tech";
    using Row::Row;

    /// The first technology that a seminary level unlocks; null when it unlocks none.
    static Ref<BaseTech> create(int seminaryLevel);

    const Column<int> getTechId = next();
    static constexpr auto kKey = &BaseTech::getTechId;
    const Column<std::string> getTechName = next();
    const Column<int> getInitLevel = next();
    /// 1 and 2 are unlocked by the seminary.
    const Column<int> getTechType = next();
    const Column<int> getUnlockLevel = next();
    const Column<int> getTechEffect = next();
    /// In 1/10000 for each level.
    const Column<int> getLevelEffect = next();
    const Column<int> getIconId = next();
    const Column<std::string> getTechDesc = next();
};
