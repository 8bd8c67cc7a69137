#pragma once

#include "localdb/Row.h"

/// A skill of heroes. Effects are in 1/10000 for each level of the hero.
class BaseSkill final : public Row {
public:
    static constexpr const char* kTable = "base_skill";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseSkill::getId;
    static constexpr bool kLastCounts = true;
    const Column<int> getGrade = next();
    const Column<std::string> getName = next();
    const Column<int> getInitLevel = next();
    const Column<int> getMaxLevel = next();
    const Column<int> getInitEffect = next();
    /// Added for each skill level above 1.
    const Column<int> getLevelEffect = next();
    const Column<int> getCoin = next();
    const Column<int> getIconId = next();
    /// Its last digit tells which attribute the skill raises.
    const Column<int> getEffectType = next();
    const Column<std::string> getDesc = next();
};
