#pragma once

#include "localdb/Row.h"

/// The opponent and the prize of one stair of the temple's trial.
class BaseTrial final : public Row {
public:
    static constexpr const char* kTable = "base_trial";
    using Row::Row;

    /// Null when the table lacks the stair. The mode is the type below.
    static BaseTrial* find(int stair, int mode);

    const Column<int> getId = next();
    const Column<int> getLevel = next();
    /// 0 defence, 1 attack.
    const Column<int> getType = next();
    const Column<int> getHeroId = next();
    const Column<int> getHeroLv = next();
    const Column<int> getSoldierId = next();
    const Column<int> getSoldierCt = next();
    const Column<int> getPropId = next();
    const Column<int> getPropCt = next();
};
