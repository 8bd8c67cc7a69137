/*
 * Sells the alliance's goods for the player's contribution. A reply fills m_vecStock, reload tells
 * the list how many entries there are, and fillGoods looks one up by its row. A purchase goes from
 * callBuy, with or without a question, to callSure and then to respBuy, which corrects the stock
 * held here without requesting it again.
 */
#include "alliance/AllianceGoodsLayer.h"

#include <algorithm>

#include "alliance/GoodsList.h"
#include "alliance/Membership.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/alliance/MyAlliance.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr int kAllGone = 17036;

}  // namespace

bool AllianceGoodsLayer::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    m_pList = GoodsList::addShelves(this,
                                    {{"vista/contribution.png", TranslateUI(Text::YourContribution),
                                      [](const Alliance& one) { return one.getContribute(); }}},
                                    {this, &AllianceGoodsLayer::fillGoods},
                                    {TranslateUI(Text::AllianceMarketEmpty), TranslateUI(Text::AboutEmptyMarket)});
    keepLoaded(this, &AllianceGoodsLayer::reqGetGoodsList);
    return m_pList != nullptr;
}

void AllianceGoodsLayer::reqGetGoodsList() {
    request(this, "getAllianceMarketInfo", {getMyRoleId()}, &AllianceGoodsLayer::respGetGoodsList);
}

void AllianceGoodsLayer::respGetGoodsList(const getAllianceMarketInfo& info) {
    if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
    m_vecStock.clear();
    for (const auto& prop : info.allianceprop()) m_vecStock.push_back({prop.propid(), prop.propcount()});
    reload();
}

void AllianceGoodsLayer::reload() {
    // Sold-out entries go before the list learns the new size, because its row numbers are indices
    // into this vector.
    std::erase_if(m_vecStock, [](const Stock& stock) { return stock.count <= 0; });
    m_pList->reload(static_cast<int>(m_vecStock.size()));
}

void AllianceGoodsLayer::fillGoods(TableCell* row, int index) {
    const Stock& stock = m_vecStock[static_cast<size_t>(index)];
    // The buy callback captures this Ref, so the goods stay alive after the row has been filled.
    const Ref<BaseAllianceShopGoods> goods(BaseAllianceShopGoods::findByProp(stock.propId));
    if (goods == nullptr) return;
    // Without an alliance nothing is marked as too dear, and callSure stops the purchase instead.
    const bool isTooDear = getMyAlliance() != nullptr && getMyAlliance()->getContribute() < goods->getContribution();
    addGoods(row, *goods,
             {.left = stock.count,
              .icon = "vista/contribution.png",
              .price = goods->getContribution(),
              .missing = isTooDear ? missFunds(this, Text::ContributionTooSmall) : Missing{},
              .buy = {this, [this, goods] { callBuy(goods); }}});
}

void AllianceGoodsLayer::callBuy(const Ref<BaseAllianceShopGoods>& goods) {
    // Whoever buys the same again has read what it costs.
    if (m_iBought == goods->getGoodsid()) return callSure(goods);
    askToBuy(this, *goods,
             formatStr(TranslateUI(Text::AskSpendContribution), goods->getContribution(), getNameOf(*goods)),
             {this, [this, goods] { callSure(goods); }});
}

void AllianceGoodsLayer::callSure(const Ref<BaseAllianceShopGoods>& goods) {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    // Checked again here, because the contribution may have changed since the row was filled or
    // the question was put.
    if (alliance->getContribute() < goods->getContribution()) {
        return showWarning(TranslateUI(Text::ContributionTooSmall));
    }
    // The goods' id goes along because respBuy finds the stock entry by it.
    buyForMyself(*goods, {this, [this, prop = goods->getGoodsid()](int status) { respBuy(prop, status); }});
}

void AllianceGoodsLayer::respBuy(int propId, int status) {
    // The entry may be gone by now, if a new stock list came in while the purchase was under way.
    const auto stock = std::ranges::find(m_vecStock, propId, &Stock::propId);
    if (status == iSUCCESS) {
        // One purchase is remembered: after A, another A goes through without a question, but
        // after B in between A is asked about again.
        m_iBought = propId;
        showToast(TranslateUI(Text::GoodsInYourBag));
        if (stock != m_vecStock.end()) --stock->count;
    } else {
        alertRespInfo(status);
        // Other failures say nothing about the stock, so it stays as it is.
        if (status != kAllGone) return;
        showWarning(TranslateUI(Text::GoodsSoldOut));
        if (stock != m_vecStock.end()) stock->count = 0;
    }
    // A count that fell from 1 to 0 loses its row here.
    reload();
}
