#pragma once

#include "localdb/Row.h"

/// Something that the alliance shop sells.
class BaseAllianceShopGoods final : public Row {
public:
    static constexpr const char* kTable = "base_allianceshop";
    using Row::Row;

    /// By the prop; null when the shop doesn't sell it.
    static BaseAllianceShopGoods* findByProp(int propId);

    const Column<int> getId = column("id");
    static constexpr auto kKey = &BaseAllianceShopGoods::getId;
    /// The prop that is sold.
    const Column<int> getGoodsid = column("goodsid");
    const Column<std::string> getName = column("name");
    const Column<int> getGold = column("gold");
    const Column<int> getContribution = column("contribution");
};
