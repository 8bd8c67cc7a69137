#pragma once

#include "localdb/Row.h"

/// What waits for a lord who was away. The rows stand in the order of the days, from one on.
class BaseRegress final : public Row {
public:
    static constexpr const char* kTable = "regress";
    using Row::Row;

    const Column<int> getGrain = column("grain");
    const Column<int> getIron = column("iron");
    const Column<int> getCoin = column("coin");
    const Column<int> getExploit = column("exploit");
    const Column<int> getSoul = column("soul");
    const Column<std::string> getMoney = column("money");
    const Column<int> getExperience = column("experience");
    const Column<int> getPropsId = column("propsId");
    const Column<std::string> getPropsCount = column("propsCount");
};
