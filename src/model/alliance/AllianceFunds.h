#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "localdb/rows/BaseAllianceShopGoods.h"

// What the player gives to his alliance, and what it spends on technologies and goods.

/// What a donation counts.
int64_t getContribution(int64_t coins, int64_t diamonds);
void donate(int64_t coins, int64_t diamonds, const Callback<int>& answered);

/// What the alliance pays: its coins, or diamonds when it has too few of them.
struct AlliancePrice {
    int coins = 0;
    int diamonds = 0;

    bool isInCoins() const;
    /// Whether it has enough of either.
    bool isPayable() const;
};

/// For raising a technology from this level; 0 coins when it can't be raised any more.
AlliancePrice getTechPrice(int level);
void raiseTech(int techId, const AlliancePrice& price, const Callback<int>& answered);

AlliancePrice getPriceForAll(const BaseAllianceShopGoods& goods);
/// Members find the goods in the market.
void buyForAll(const BaseAllianceShopGoods& goods, bool isInCoins, const Callback<int>& answered);
/// The player takes them from the market, for what he has contributed.
void buyForMyself(const BaseAllianceShopGoods& goods, const Callback<int>& answered);
