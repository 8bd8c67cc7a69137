#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// What so much of a resource costs, in coins.
int64_t getTradePrice(int amount, float unitPrice);
/// What the market keeps of it when a player sells: a tenth, and none of a few coins.
constexpr int64_t getMarketTax(int64_t price) {
    return price / 10;
}
/// What a player must have to buy it from another one: that price, but rounded up.
int64_t getCoinsNeeded(int amount, float unitPrice);

/// Deletes an own order that the database keeps; 0, or the database's code for the failure.
int eraseTradeOrder(int64_t orderId);

/// Grain or iron that a player sells on the market.
class ResourceTradeOrder final : public Object {
public:
    static Ref<ResourceTradeOrder> create() { return Ref<ResourceTradeOrder>::adopt(new ResourceTradeOrder); }

    FIELD(int64_t, ID)
    FIELD(int, TradeType)
    /// Grain or iron.
    FIELD(RsType, ResourceType)
    /// The amount of it.
    FIELD(int, TradeSum)
    /// Coins for one.
    FIELD(float, UnitPrice)
    /// Server milliseconds.
    FIELD(int64_t, Tradetime)
};
