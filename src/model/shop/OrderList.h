#pragma once

#include "base/Names.h"
#include "model/shop/ResourceTradeOrder.h"

/// The orders that a list of the market shows.
class OrderList final : public Object {
public:
    enum TradeType { kMyOrders = 3, kGrainMarket = 101, kIronMarket = 102 };

    static Ref<OrderList> create(TradeType type) {
        auto list = Ref<OrderList>::adopt(new OrderList);
        list->setTradeType(type);
        return list;
    }

    FIELD(::OrderList::TradeType, TradeType)
    /// The page of the market's orders.
    FIELD(int, ReqTimes, 1)
    RECORDS(ResourceTradeOrder, ResOrderArr)
};
template <>
inline constexpr std::string_view kNoticesWith<OrderList::TradeType>[] = {"event_refresh_orders"};
