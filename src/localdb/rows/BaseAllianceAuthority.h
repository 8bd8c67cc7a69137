#pragma once

#include "localdb/Row.h"

/// The lowest grade in an alliance that may do something.
class BaseAllianceAuthority final : public Row {
public:
    static constexpr const char* kTable = "base_AllianceAuthority";
    using Row::Row;

    const Column<int> getFuncID = column("FuncID");
    const Column<int> getOfficialID = column("OfficialID");
};
