#pragma once

#include "localdb/Row.h"

/// What names of lords are drawn from: lists, with a comma between two pieces. Only the first row counts.
class BaseRoleName final : public Row {
public:
    static constexpr const char* kTable = "base_role_name";
    using Row::Row;

    const Column<std::string> getSurname = column("surnName");
    const Column<std::string> getBoy = column("boy");
    const Column<std::string> getGirl = column("girl");
};
