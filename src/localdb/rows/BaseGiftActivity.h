#pragma once

#include "localdb/Row.h"

/// What a box of the daily liveness gives, and the liveness that opens it.
class BaseGiftActivity final : public Row {
public:
    static constexpr const char* kTable = "base_gift_activity";
    using Row::Row;

    const Column<int> getId = next();
    const Column<int> getDemand = next();
    const Column<int> getCoin = next();
    const Column<int> getMoney = next();
    const Column<int> getGrain = next();
    const Column<int> getIron = next();
};
