#pragma once

#include <optional>

#include "engine/scene/Node.h"
#include "model/PropUse.h"
#include "model/city/Building.h"
#include "model/shop/OrderList.h"
#include "model/shop/Reward.h"

class RowList;
enum class ListEnd : uint8_t;
class TableCell;

/// Orders of the market: what other players offer of one resource, page by page, or all that the player offers himself.
/// A long pull beyond an end of the list turns the page.
class OrderScrollLayer final : public Node {
public:
    static Ref<OrderScrollLayer> create(const Ref<Building>& market, OrderList::TradeType type, Size size) {
        return make<OrderScrollLayer>(market, type, size);
    }
    bool init(const Ref<Building>& market, OrderList::TradeType type, Size size);

    /// Asks anew, from the first page on, when the orders have changed since they were shown.
    void refresh();

private:
    bool isMine() const { return m_pOrders->getTradeType() == OrderList::kMyOrders; }
    void begin();
    void eventOrdersChanged(OrderList::TradeType type);
    void turnPage(ListEnd end);
    void sendRequest(int page);
    void respOrders(int page, int status);
    void fillRow(TableCell* row, int index);
    void reqTrade(const Ref<ResourceTradeOrder>& order);
    /// It went from one to the other.
    void respTrade(const Reward& goods, int status);
    void reloadOrdersData();
    RsType getGoods() const;

    Ref<Building> m_pMarket;
    Ref<OrderList> m_pOrders;
    RowList* m_pRows = nullptr;
    /// The one that is shown; there may be an answer to come with another one.
    int m_iPage = 1;
    /// Nobody pays for what he has in his bag: that is the first row.
    std::optional<PropUse> m_oInBag;
    /// What is shown may be wrong by now.
    bool m_bOutdated = false;
};
