#pragma once

#include "localdb/Row.h"

/// A daily mission.
class MissionDailyCfg final : public Row {
public:
    static constexpr const char* kTable = "base_mission_daily";
    using Row::Row;

    const Column<int> getId = column("Id");
    static constexpr auto kKey = &MissionDailyCfg::getId;
    const Column<std::string> getDesc = column("Desc");
    /// A number for the text of its line.
    const Column<int> getType = column("Type");
};
