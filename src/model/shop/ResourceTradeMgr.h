#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/city/DailyCount.h"
#include "model/shop/OrderList.h"

class Building;
class args;

/// So much grain or iron, and the coins for one.
struct ResourceTrade {
    RsType type;
    int amount;
    float unitPrice;
};

/// Trades grain and iron with other players and the black market: asks for the orders of a list, buys one, takes one
/// back, or puts up a new one. When the orders of other lists have changed by that, it posts "event_refresh_orders"
/// with their trade type.
class ResourceTradeMgr : public Object, public SessionSingleton<ResourceTradeMgr> {
public:
    // What was traded today: put up for sale to players, and on the black market.

    int getRightDayPlayerTradeSum() const { return m_oPlayerTrades.get(); }
    void setRightDayPlayerTradeSum(int sum) { m_oPlayerTrades.set(sum); }
    int getRightDayBlackTradeSum() const { return m_oBlackTrades.get(); }
    void setRightDayBlackTradeSum(int sum) { m_oBlackTrades.set(sum); }

    /// Hears the status when all is up to date.
    using Target = Callback<int>;

    void reqGetMarketOrdersInfo(const Ref<OrderList>& list, const Target& target);
    void reqGetMyOrdersInfo(const Ref<OrderList>& list, const Target& target);
    /// The market is the player's building.
    void reqBuyResource(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order, const Building& market,
                        const Target& target);
    void reqCancelMyOrder(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order, const Building& market,
                          const Target& target);
    /// Puts it up for sale to other players.
    void reqPlayerSell(const ResourceTrade& trade, const Building& market, const Target& target);
    void reqBlackMarketBuy(const ResourceTrade& trade, const Building& market, const Target& target);
    void reqBlackMarketSell(const ResourceTrade& trade, const Building& market, const Target& target);
    /// Somebody has bought an order of the player's.
    static void parseResourceBuyArgs(const args& push);

private:
    void cancelled(OrderList& list, const ResourceTradeOrder& order);
    void offered(const ResourceTrade& trade);
    void boughtOnBlackMarket(const ResourceTrade& trade);

    DailyCount m_oPlayerTrades;
    DailyCount m_oBlackTrades;
};
