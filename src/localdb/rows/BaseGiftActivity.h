#pragma once

#include "localdb/Row.h"

/// What a box of the daily liveness gives, and the liveness that opens it.
class BaseGiftActivity final : public Row {
public:
    static constexpr const char* kTable = "base_gift_activity";
    using Row::Row;

    const Column<int> getId = column("Id");
    const Column<int> getDemand = column("Demand");
    const Column<int> getCoin = column("Coin");
    const Column<int> getMoney = column("Money");
    const Column<int> getGrain = column("Grain");
    const Column<int> getIron = column("Iron");
};
