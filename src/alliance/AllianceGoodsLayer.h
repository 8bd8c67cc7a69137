#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseAllianceShopGoods.h"

class GoodsList;
class TableCell;
class getAllianceMarketInfo;

/// The stock of the alliance. Members take from it what they have earned with their donations.
class AllianceGoodsLayer final : public Layer {
public:
    static Ref<AllianceGoodsLayer> create(Size size) { return make<AllianceGoodsLayer>(size); }
    bool init(Size size);

    void reqGetGoodsList();

private:
    struct Stock {
        int propId;
        int count;
    };

    void respGetGoodsList(const getAllianceMarketInfo& info);
    void fillGoods(TableCell* row, int index);
    void callBuy(const Ref<BaseAllianceShopGoods>& goods);
    void callSure(const Ref<BaseAllianceShopGoods>& goods);
    void respBuy(int propId, int status);
    void reload();

    std::vector<Stock> m_vecStock;
    /// The prop that he has bought last.
    int m_iBought = 0;
    GoodsList* m_pList = nullptr;
};
