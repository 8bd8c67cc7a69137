#pragma once

#include "localdb/Row.h"

/// What a hero needs for the next level.
class BaseHeroExp final : public Row {
public:
    static constexpr const char* kTable = "base_heroExp";
    using Row::Row;

    const Column<int> getLevel = next();
    static constexpr auto kKey = &BaseHeroExp::getLevel;
    static constexpr bool kLastCounts = true;
    const Column<int> getExperience = next();
};
