/*
 * Maps what a wonder gives to fields without column names, so a new field must keep the order of
 * those around it.
 */
#pragma once

#include "localdb/Row.h"

/// What a wonder gives to the alliance that holds it.
class BaseWonderDat final : public Row {
public:
    static constexpr const char* kTable = "base_wonder_dat";
    using Row::Row;

    const Column<int> getWonderId = next();
    // Rows are keyed by wonder; finding one by its technology or land takes a scan.
    static constexpr auto kKey = &BaseWonderDat::getWonderId;
    const Column<int> getTechId = next();
    const Column<std::string> getTechName = next();
    const Column<std::string> getWonderName = next();
    const Column<int> getNodeType = next();
    const Column<int> getLand = next();
    const Column<int> getSoldierId = next();
    const Column<int> getCount = next();
    const Column<int> getEquipId = next();
    const Column<int> getEquipCount = next();
};
