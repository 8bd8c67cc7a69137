/*
 * Declares the shop page, which is made with its size given and so can't be created without one,
 * as the screens opened by name are.
 */
#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseAllianceShopGoods.h"

class TableCell;
struct Missing;

/// What the leaders of the alliance can buy for its stock.
class AllianceShopLayer final : public Layer {
public:
    static Ref<AllianceShopLayer> create(Size size) { return make<AllianceShopLayer>(size); }
    bool init(Size size);

private:
    void fillOffer(TableCell* row, int index);
    Missing findMissingFor(const BaseAllianceShopGoods& goods);
    void callBuy(const Ref<BaseAllianceShopGoods>& goods);
    void callSure(const Ref<BaseAllianceShopGoods>& goods, bool isInCoins);
    void respBuy(int status);

    // Filled once in init; a row's index in the list is its index here.
    std::vector<Ref<BaseAllianceShopGoods>> m_vecGoods;
};
