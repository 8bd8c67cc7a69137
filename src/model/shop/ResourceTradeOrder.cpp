/*
 * Works out coin amounts for a trade from an amount and a unit price, and deletes own orders from
 * the local database.
 */
#include "model/shop/ResourceTradeOrder.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"

namespace {

/// Whole coins.
int64_t toCoins(float price) {
    // The cap comes before the cast, because a float beyond the range of int64_t has no defined
    // result there.
    constexpr float kHighest = 1e15f;
    return price > 0 ? static_cast<int64_t>(std::min(price, kHighest)) : 0;
}

float getExactPrice(int amount, float unitPrice) {
    return static_cast<float>(amount) * unitPrice;
}

}  // namespace

// For 3 at 0.5 the exact price is 1.5: this gives 1, and getCoinsNeeded gives 2.
int64_t getTradePrice(int amount, float unitPrice) {
    return toCoins(std::floor(getExactPrice(amount, unitPrice)));
}

int64_t getCoinsNeeded(int amount, float unitPrice) {
    return toCoins(std::ceil(getExactPrice(amount, unitPrice)));
}

int eraseTradeOrder(int64_t orderId) {
    LOG_DEBUG("Delete the trade order %lld", orderId);
    return database().execute("DELETE FROM tradeOrder WHERE ID=? AND roleId=? AND serverId=?;",
                              {orderId, getMyRoleId(), Settings::sharedInstance().getIntForKey("lastServerIndex")});
}
