#pragma once

#include "localdb/Row.h"

/// What raising a hero from its grade and star takes, and what dismissing it gives.
class BaseHeroLevel final : public Row {
public:
    static constexpr const char* kTable = "base_heroLevel";
    using Row::Row;

    const Column<int> getGrade = next();
    const Column<int> getStarLevel = next();
    /// The end of the variants' numbers.
    int getStep() const { return 10 * getGrade() + getStarLevel(); }
    static constexpr auto kKey = &BaseHeroLevel::getStep;
    static constexpr bool kLastCounts = true;
    const Column<int> getSoulCost = next();
    const Column<float> getSoulRate = next();
    const Column<int> getDismissSoul = next();
    const Column<int> getDismissHeroSoul = next();
    const Column<int> getDiamondCost = next();
    const Column<float> getDiamondRate = next();
};
