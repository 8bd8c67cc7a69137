/*
 * Finds a shop entry by the prop it sells; the key is getId, so this compares the rows' getGoodsid
 * instead.
 */
#include "localdb/rows/BaseAllianceShopGoods.h"

#include "base/Search.h"
#include "localdb/RowTable.h"

BaseAllianceShopGoods* BaseAllianceShopGoods::findByProp(int propId) {
    return findFirst(rowsOf<BaseAllianceShopGoods>().getRows(),
                     [propId](const BaseAllianceShopGoods& goods) { return goods.getGoodsid() == propId; });
}
