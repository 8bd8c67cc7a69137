#pragma once

#include "localdb/Row.h"

/// A line of the prologue. The scenes find their lines by their place in the table.
class BaseProlusion final : public Row {
public:
    static constexpr const char* kTable = "base_prolusion";
    using Row::Row;

    const Column<int> getId = column("id");
    const Column<std::string> getIcon = column("icon");
    const Column<std::string> getMusic = column("music");
    const Column<std::string> getRoleName = column("role");
    const Column<std::string> getDesc = column("desc");
};
