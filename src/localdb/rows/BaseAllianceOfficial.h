/*
 * Describes a row of base_AllianceOfficial, which pairs a grade's number with its name.
 */
#pragma once

#include "localdb/Row.h"

/// A grade in an alliance.
class BaseAllianceOfficial final : public Row {
public:
    static constexpr const char* kTable = "base_AllianceOfficial";
    using Row::Row;

    const Column<int> getOfficialID = column("OfficialID");
    // The column by which a grade is looked up.
    static constexpr auto kKey = &BaseAllianceOfficial::getOfficialID;
    static constexpr bool kLastCounts = true;
    const Column<std::string> getOfficialName = column("OfficialName");
};
