#pragma once

#include "engine/scene/Node.h"
#include "market/MarketTrade.h"
#include "model/city/Building.h"

class Label;
class RowList;
class TableCell;

/// How much grain and iron the player can sell to others, or trade on the black market, and the way to do it.
class ResourceTradeLayer final : public Node {
public:
    /// The function shows what the player has offered to others.
    static Ref<ResourceTradeLayer> create(const Ref<Building>& market, MarketTrade trade, Size size,
                                          const Callback<>& offered) {
        return make<ResourceTradeLayer>(market, trade, size, offered);
    }
    bool init(const Ref<Building>& market, MarketTrade trade, Size size, const Callback<>& offered);

private:
    /// Tells what the market's level allows. Gives back how much room that takes.
    float addLimits();
    /// Both goods, side by side.
    void fillRow(TableCell* row, int index);
    void fillCard(Node* card, RsType type);
    void refreshEntityCfg();
    void openForm(RsType type);

    Ref<Building> m_pMarket;
    MarketTrade m_eTrade{};
    Callback<> m_oOffered;
    RowList* m_pRows = nullptr;
    // Null where there is no limit.
    Label* m_pLimit = nullptr;
    Label* m_pNextLimit = nullptr;
    Label* m_pToday = nullptr;
};
