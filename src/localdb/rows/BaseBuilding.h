#pragma once

#include "localdb/Row.h"

/// What all levels of a building kind share.
class BaseBuilding final : public Row {
public:
    static constexpr const char* kTable = "base_building";
    using Row::Row;

    const Column<int> getId = next();
    static constexpr auto kKey = &BaseBuilding::getId;
    const Column<std::string> getBuildingName = next();
    /// The frame that shows the building in the city.
    const Column<std::string> getModelName = next();
    const Column<std::string> getIconName = next();
    const Column<std::string> getBuildingDesc = next();
};
