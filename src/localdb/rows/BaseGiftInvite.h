#pragma once

#include "localdb/Row.h"

/// What so many invited players earn.
class BaseGiftInvite final : public Row {
public:
    static constexpr const char* kTable = "base_gift_invite";
    using Row::Row;

    const Column<int> getCount = next();
    const Column<int> getCoin = next();
    const Column<int> getMoney = next();
    const Column<int> getSoul = next();
};
