#pragma once

#include "localdb/Row.h"

class BaseHero;

/// The kind of a hero of this id at whatever grade and star; null when it is missing.
BaseHero* findHeroKind(int newId);
/// Nothing where his row is missing.
std::string getHeroName(int newId);

/// A hero kind at one grade and star: its id is hero id × 100 + grade × 10 + star.
class BaseHeroEx final : public Row {
public:
    static constexpr const char* kTable = "base_hero_ex";
    using Row::Row;

    /// Null when its kind is missing.
    BaseHero* getBaseHero() const;

    const Column<int> getNewId = next();
    static constexpr auto kKey = &BaseHeroEx::getNewId;
    const Column<float> getGrowth = next();
    const Column<int> getCoinCosts = next();
    const Column<int> getMoneyCosts = next();
    /// 0 for none, like the two below.
    const Column<int> getInitSkill1 = next();
    const Column<int> getInitSkill2 = next();
    const Column<int> getInitSkill3 = next();
};
