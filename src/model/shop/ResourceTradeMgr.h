#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/shop/OrderList.h"

class Building;
class args;

/// Trades grain and iron with other players: asks for the orders of a list, buys one, or takes one back. When the
/// orders of other lists have changed by that, it posts "event_refresh_orders" with their trade type.
class ResourceTradeMgr : public Object, public SessionSingleton<ResourceTradeMgr> {
public:
    // What was traded today: put up for sale to players, and on the black market.
    FIELD(int, RightDayPlayerTradeSum)
    FIELD(int, RightDayBlackTradeSum)

    /// Hears the reply's status when the list is up to date, or 0 when no answer came.
    using Target = Callback<int>;

    void reqGetMarketOrdersInfo(const Ref<OrderList>& list, const Target& target);
    void reqGetMyOrdersInfo(const Ref<OrderList>& list, const Target& target);
    /// The market is the player's building.
    void reqBuyResource(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order, const Building& market,
                        const Target& target);
    void reqCancelMyOrder(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order, const Building& market,
                          const Target& target);
    /// Somebody has bought an order of the player's.
    static void parseResourceBuyArgs(const args& push);

private:
    void cancelled(OrderList& list, const ResourceTradeOrder& order);
};
