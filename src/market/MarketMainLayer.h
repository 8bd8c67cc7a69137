#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "market/MarketTrade.h"
#include "model/city/Building.h"
#include "model/shop/OrderList.h"
#include "uikit/lists/TabPages.h"
#include "uikit/lists/TabbedScreen.h"

/// The market: the offers of other players, the black market, and the player's own orders.
class MarketMainLayer final : public Layer, public TabbedScreen {
public:
    void showTab(int tab) override { m_pPages->choose(tab); }
    /// Null for another building.
    static Ref<MarketMainLayer> create(const Ref<Building>& market) { return make<MarketMainLayer>(market); }
    bool init(const Ref<Building>& market);

private:
    void fillPlayerTrade(Node* page);
    void fillBlackMarket(Node* page);
    TabPages::Tab makeOrders(Text caption, OrderList::TradeType type);
    TabPages::Tab makeTrade(Text caption, MarketTrade trade);

    Ref<Building> m_pMarket;
    TabPages* m_pPages = nullptr;
    TabPages* m_pPlayerTrade = nullptr;
};
