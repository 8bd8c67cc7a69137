/*
 * Ties a row of the invitation gifts to typed fields, each bound by its column's name, so their
 * order here is free.
 */
#pragma once

#include "localdb/Row.h"

/// What so many invited players earn.
class BaseGiftInvite final : public Row {
public:
    static constexpr const char* kTable = "base_gift_invite";
    using Row::Row;

    const Column<int> getCount = column("count");
    const Column<int> getCoin = column("coin");
    const Column<int> getMoney = column("money");
    const Column<int> getSoul = column("soul");
};
