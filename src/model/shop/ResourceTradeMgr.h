#pragma once

#include "base/SessionSingleton.h"
#include "model/shop/OrderList.h"

class args;

/// Trades grain and iron with other players: asks for the orders that a list shows, buys one, or takes one back.
class ResourceTradeMgr : public Object, public SessionSingleton<ResourceTradeMgr> {
public:
    // What was traded today: put up for sale to players, and on the black market.

    FIELD(int, RightDayPlayerTradeSum)
    FIELD(int, RightDayBlackTradeSum)

    // Requests for a list. It lives until the reply was applied.

    void reqGetMarketOrdersInfo(const Ref<OrderList>& list);
    void reqGetMyOrdersInfo(const Ref<OrderList>& list);
    /// The list hears no touches until the reply.
    void reqBuyResource(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order);
    void reqCancelMyOrder(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order);

    /// Somebody has bought an order of the player's.
    static void parseResourceBuyArgs(const args& push);

private:
    void respMarketOrders(const args& reply, OrderList& list);
    void respCancelSell(const args& reply, OrderList& list, const ResourceTradeOrder& order);
};
