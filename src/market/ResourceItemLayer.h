#pragma once

#include "engine/scene/Node.h"
#include "model/shop/ResourceTradeOrder.h"

class Label;
class MenuItem;

/// What a row of an order list says of its order, and the button to buy it or, if it is the player's own, to take it
/// back.
class ResourceItemLayer final : public Node {
public:
    /// The function runs when the player can, and wants to.
    static Ref<ResourceItemLayer> create(const Ref<ResourceTradeOrder>& order, bool isMine, Size size,
                                         const Callback<>& trade) {
        return make<ResourceItemLayer>(order, isMine, size, trade);
    }
    bool init(const Ref<ResourceTradeOrder>& order, bool isMine, Size size, const Callback<>& trade);

private:
    void addPrice(bool isMine);
    /// The player's coins change while he looks at it.
    void tellMissing();
    void addTimeLeft();
    void changeOrderStatus();
    void takeGoods();

    Ref<ResourceTradeOrder> m_pOrder;
    Callback<> m_oTrade;
    MenuItem* m_pBuy = nullptr;
    Label* m_pStatus = nullptr;
    Node* m_pTimeLeft = nullptr;
};
