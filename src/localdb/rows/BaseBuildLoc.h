#pragma once

#include "engine/core/Geometry.h"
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

/// Where a building slot lies on the city map; (0, 0) when it is not listed.
Point getCoordByType(int buildingType, int index);
