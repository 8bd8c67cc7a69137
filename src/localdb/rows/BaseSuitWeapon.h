#pragma once

#include "localdb/Row.h"

/// One of the three rows of an equipment set: its pieces, and the bonus for a pair of them.
class BaseSuitWeapon final : public Row {
public:
    static constexpr const char* kTable = "base_suitWeapon";
    using Row::Row;

    const Column<int> getId = next();
    /// Also names the set.
    const Column<int> getWeapon1Id = next();
    const Column<int> getWeapon2Id = next();
    const Column<int> getWeapon3Id = next();
    const Column<int> getWeapon4Id = next();
    const Column<int> getWeapon5Id = next();
    const Column<int> getWeapon6Id = next();
    const Column<int> getAttck = next();
    const Column<int> getDefense = next();
    const Column<int> getCMD = next();
};
