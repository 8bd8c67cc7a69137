#pragma once

#include "localdb/Row.h"

/// Where a wonder stands: on the world map (Forth) and on its region map (Third).
class BaseWonderLoc final : public Row {
public:
    static constexpr const char* kTable = "base_wonder_loc";
    using Row::Row;

    const Column<int> getWonderId = next();
    const Column<std::string> getWonderName = next();
    const Column<int> getLand = next();
    const Column<int> getForthX = next();
    const Column<int> getForthY = next();
    const Column<int> getThirdX = next();
    const Column<int> getThirdY = next();
    const Column<int> getNodeType = next();
};
