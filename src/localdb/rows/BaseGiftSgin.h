#pragma once

#include "localdb/Row.h"

/// What signing in on a day of the cycle brings.
class BaseGiftSgin final : public Row {
public:
    static constexpr const char* kTable = "base_gift_sgin";
    using Row::Row;

    const Column<int> getDate = column("Date");
    static constexpr auto kKey = &BaseGiftSgin::getDate;
    const Column<int> getCoin = column("Coin");
    const Column<int> getMoney = column("Money");
    const Column<int> getExploit = column("Exploit");
    const Column<int> getSoul = column("Soul");
};
