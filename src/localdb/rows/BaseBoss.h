#pragma once

#include "localdb/Row.h"

/// The boss of a copy stage, built on a hero variant.
class BaseBoss final : public Row {
public:
    static constexpr const char* kTable = "base_boss";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseBoss::getId;
    const Column<int> getHeroId = next();
    const Column<int> getGrade = next();
    const Column<int> getStar = next();
    const Column<int> getLevel = next();
    const Column<int> getSkillLv1 = next();
    const Column<int> getSkillLv2 = next();
    const Column<int> getSkillLv3 = next();
};
