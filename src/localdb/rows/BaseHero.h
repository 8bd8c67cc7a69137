#pragma once

#include "localdb/Row.h"

/// A kind of hero: its values at the start, and what each level adds before the growth factor.
class BaseHero final : public Row {
public:
    static constexpr const char* kTable = "base_hero";
    using Row::Row;

    const Column<int> getHeroId = next();
    static constexpr auto kKey = &BaseHero::getHeroId;
    const Column<std::string> getName = next();
    const Column<std::string> getType = next();
    const Column<int> getInitLevel = next();
    const Column<int> getAtkInit = next();
    const Column<int> getAtkIncrease = next();
    const Column<int> getDfdInit = next();
    const Column<int> getDfdIncrease = next();
    const Column<int> getCmdInit = next();
    const Column<int64_t> getCmdIncrease = next();
    /// The soul item that a dismissed hero leaves.
    const Column<int> getHeroSoulId = next();
    const Column<std::string> getDesc = next();
};
