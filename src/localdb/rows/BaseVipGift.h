/*
 * Maps the rewards of VIP levels to fields that name no columns, so the order of their declaration
 * must stay as it is.
 */
#pragma once

#include "localdb/Row.h"

/// The resources that a VIP level rewards.
class BaseVipGift final : public Row {
public:
    static constexpr const char* kTable = "base_gift_vip";
    using Row::Row;

    const Column<int> getVipLevel = next();
    const Column<int> getRewardCoin = next();
    const Column<int> getRewardGrain = next();
    const Column<int> getRewardIron = next();
    const Column<int> getRewardSoul = next();
};
