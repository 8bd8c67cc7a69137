#include "alliance/AllianceShopLayer.h"

#include "alliance/GoodsList.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/TextConfig.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/boxes/Toast.h"

namespace {

/// The shop sells these rows of its table, from 1 on.
constexpr int kLastGoods = 19;

std::string getShopText(int id) {
    return TextConfig::getText(TextFile::AllianceShop, id);
}

}  // namespace

bool AllianceShopLayer::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    for (int id = 1; id <= kLastGoods; ++id) {
        if (BaseAllianceShopGoods* goods = rowsOf<BaseAllianceShopGoods>().find(id)) {
            m_vecGoods.emplace_back(goods);
        }
    }
    GoodsList* list =
        GoodsList::addTo(this,
                         {{getShopText(4), [](const Alliance& one) -> int64_t { return one.getCoin(); }},
                          {getShopText(5), [](const Alliance& one) -> int64_t { return one.getDiamond(); }}},
                         {.hasBar = false, .fill = {this, &AllianceShopLayer::fillOffer}, .picture = "di003.png"});
    if (list == nullptr) return false;
    list->reload(static_cast<int>(m_vecGoods.size()));
    return true;
}

void AllianceShopLayer::fillOffer(TableCell* row, int index) {
    const Ref<BaseAllianceShopGoods>& goods = m_vecGoods[static_cast<size_t>(index)];
    addGoods(row, *goods,
             {.caption = getShopText(11), .price = goods->getGold(), .buy = {this, [this, goods] { callBuy(goods); }}});
}

void AllianceShopLayer::callBuy(const Ref<BaseAllianceShopGoods>& goods) {
    if (getMyOffice() == Office::Unknown || getMyOffice() > Office::ViceLeader) return showToast(getShopText(6));
    const AlliancePrice price = getPriceForAll(*goods);
    const bool isInCoins = price.isInCoins();
    const std::string name = getNameOf(*goods);
    askToBuy(
        this, *goods,
        isInCoins ? formatStr(getShopText(9), price.coins, name) : formatStr(getShopText(10), price.diamonds, name),
        {this, [this, goods, isInCoins] { callSure(goods, isInCoins); }});
}

void AllianceShopLayer::callSure(const Ref<BaseAllianceShopGoods>& goods, bool isInCoins) {
    if (!isInCoins && !getPriceForAll(*goods).isPayable()) return showToast(getShopText(7));
    buyForAll(*goods, isInCoins, {this, &AllianceShopLayer::respBuy});
}

void AllianceShopLayer::respBuy(int status) {
    status == iSUCCESS ? showToast(getShopText(8)) : alertRespInfo(status);
}
