#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/shop/ResourceTradeOrder.h"

/// What a list of market orders can do for the one who fills it.
class OrderList : public Layer {
public:
    enum TradeType { kMyOrders = 3, kGrainMarket = 101, kIronMarket = 102 };

    virtual int getTradeType() const = 0;
    /// The page of the market's orders, from 1 on.
    virtual int getReqTimes() const = 0;
    virtual void setReqTimes(int page) = 0;
    virtual std::vector<Ref<ResourceTradeOrder>>& getResOrderArr() = 0;

    /// Shows the orders anew, from the top.
    virtual void reloadOrdersData() = 0;
    /// Remembers how far the list is scrolled; the next one shows the orders anew and scrolls there.
    virtual void refreshScrollviewOffsetRate() = 0;
    virtual void refreshScrollView() = 0;
    /// Asks for the orders of its page.
    virtual void sendRequest() = 0;
    virtual void showTradeResult(const std::string& text) = 0;
};
