#pragma once

#include "localdb/Row.h"

/// Who guards a kind of wild land at a level step, and what it can drop.
class BaseWildEx final : public Row {
public:
    static constexpr const char* kTable = "base_wild_ex";
    using Row::Row;

    /// Wild kind × 1000 + level step.
    const Column<int> getNewId = next();
    static constexpr auto kKey = &BaseWildEx::getNewId;
    const Column<int> getSoldierId1 = next();
    const Column<int> getSoldierId2 = next();
    /// 0 for none, like those below.
    const Column<int> getPropId1 = next();
    const Column<int> getPropId2 = next();
    const Column<int> getPropId3 = next();
    const Column<int> getPropId4 = next();
    const Column<int> getPropId5 = next();
    const Column<int> getWeaponId = next();
    const Column<int> getWeaponNum = next();
};
