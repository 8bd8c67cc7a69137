/*
 * Maps alliance technologies to typed fields; next() is given no column name, so the fields rest
 * on the order of their declaration.
 */
#pragma once

#include "localdb/Row.h"

/// A technology of alliances.
class BaseTechAlliance final : public Row {
public:
    static constexpr const char* kTable = "base_AllianceTech";
    using Row::Row;

    const Column<int> getId = next();
    // The key by which create finds a row.
    static constexpr auto kKey = &BaseTechAlliance::getId;
    const Column<std::string> getName = next();
    const Column<int> getEffectId = next();
    const Column<int> getIconId = next();
    /// In 1/10000 for each level.
    const Column<int> getLevelEffect = next();
    const Column<std::string> getDesc = next();
};
