#pragma once

#include "localdb/Row.h"

/// Where a building slot lies on the city map.
class BaseBuildLoc final : public Row {
public:
    static constexpr const char* kTable = "base_build_loc";
    using Row::Row;

    const Column<int> getType = next();
    /// Counts the slots of one type.
    const Column<int> getIdx = next();
    const Column<float> getX = next();
    const Column<float> getY = next();
};
