/*
 * Shows one list of orders and keeps it in step with the server. sendRequest asks for a page,
 * respOrders takes it over, and reloadOrdersData rebuilds the rows, with a stall from the bag in
 * front where there is one. m_bOutdated says that a new request is due: events and failures set
 * it, refresh acts on it and sendRequest clears it. The button in an order's row leads through
 * reqTrade to respTrade.
 */
#include "market/OrderScrollLayer.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "market/BagStall.h"
#include "market/ResourceItemLayer.h"
#include "model/Front.h"
#include "model/shop/ResourceTradeMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/TabPages.h"

namespace {

/// Less than that is the last page.
constexpr size_t kFullPage = 20;
/// Each order has a stall, in the pixels of pictures.
constexpr float kStallHeight = 173;

}  // namespace

bool OrderScrollLayer::init(const Ref<Building>& market, OrderList::TradeType type, Size size) {
    setContentSize(size);
    m_pMarket = market;
    // isMine reads this list, so it has to be there before the rows are set up.
    m_pOrders = OrderList::create(type);
    m_pRows =
        RowList::addTo(this, {.hasBar = false,
                              .fill = {this, &OrderScrollLayer::fillRow},
                              .height = [](int) { return BMLayout::toUnits(kStallHeight); },
                              .nothing = {.text = TranslateUI(Text::NoOrders),
                                          .hint = TranslateUI(isMine() ? Text::AboutMyOrders : Text::WhatOrdersAre),
                                          .vista = "coin"},
                              .pulled = {this, &OrderScrollLayer::turnPage}});
    observe(this, "event_refresh_orders", &OrderScrollLayer::eventOrdersChanged);
    observe(this, "event_refresh_property", &OrderScrollLayer::reloadOrdersData);
    keepLoaded(this, &OrderScrollLayer::begin);
    return true;
}

void OrderScrollLayer::begin() {
    m_bOutdated = true;
    // If another tab is chosen, the mark waits for the next refresh.
    if (TabPages::isChosen(*this)) refresh();
}

void OrderScrollLayer::turnPage(ListEnd end) {
    if (isMine()) return;
    if (end == ListEnd::First) return sendRequest(m_iPage - 1);
    // With 20 orders on page 2, a pull at the end asks for page 3; with 7 it asks for page 2
    // again.
    const bool isFull = m_pOrders->getResOrderArr().size() == kFullPage;
    sendRequest(isFull ? m_iPage + 1 : m_iPage);
}

void OrderScrollLayer::eventOrdersChanged(OrderList::TradeType type) {
    if (type != m_pOrders->getTradeType()) return;
    // A list of other players' orders only takes the mark here and keeps its rows.
    m_bOutdated = true;
    // What was sold can't be taken back any more.
    if (isMine()) begin();
}

void OrderScrollLayer::refresh() {
    if (m_bOutdated) sendRequest(1);
}

void OrderScrollLayer::sendRequest(int page) {
    page = std::max(page, 1);
    // Cleared on asking, so that refresh doesn't ask twice while the answer is on its way.
    // respOrders sets it again on failure.
    m_bOutdated = false;
    m_pOrders->setReqTimes(page);
    const ResourceTradeMgr::Target target{this, [this, page](int status) { respOrders(page, status); }};
    ResourceTradeMgr* trades = ResourceTradeMgr::sharedInstance();
    if (isMine()) {
        trades->reqGetMyOrdersInfo(m_pOrders, target);
    } else {
        trades->reqGetMarketOrdersInfo(m_pOrders, target);
    }
}

void OrderScrollLayer::respOrders(int page, int status) {
    if (status != iSUCCESS) {
        m_bOutdated = true;
        return alertRespInfo(status);
    }
    // Only a successful answer moves the page, so after a failed turn the number still fits the
    // rows that are shown.
    m_iPage = page;
    reloadOrdersData();
    m_pRows->scrollToTop();
}

void OrderScrollLayer::reloadOrdersData() {
    // isMine is tested first because getGoods would take the player's own orders for iron. fillRow
    // reads m_oInBag, so it is set before the reload.
    m_oInBag = isMine() || m_iPage > 1 ? std::nullopt : findInBag(getGoods());
    m_pRows->reload(static_cast<int>(m_pOrders->getResOrderArr().size()) + (m_oInBag ? 1 : 0));
}

RsType OrderScrollLayer::getGoods() const {
    return m_pOrders->getTradeType() == OrderList::kGrainMarket ? RsType::Grain : RsType::Iron;
}

void OrderScrollLayer::fillRow(TableCell* row, int index) {
    if (m_oInBag && index == 0) return void(row->add(BagStall::create(getGoods(), *m_oInBag, row->getContentSize())));
    // With the bag's stall in row 0, row 1 shows order 0.
    const Ref<ResourceTradeOrder> order = m_pOrders->getResOrderArr()[static_cast<size_t>(index - (m_oInBag ? 1 : 0))];
    const Callback<> trade{this, [this, order] { reqTrade(order); }};
    row->add(ResourceItemLayer::create(order, isMine(), row->getContentSize(), trade));
}

void OrderScrollLayer::reqTrade(const Ref<ResourceTradeOrder>& order) {
    // Copied into the answer's callback, which then doesn't depend on the order still being in the
    // list.
    const Reward goods{order->getResourceType(), order->getTradeSum()};
    const ResourceTradeMgr::Target target{this, [this, goods](int status) { respTrade(goods, status); }};
    ResourceTradeMgr* trades = ResourceTradeMgr::sharedInstance();
    if (isMine()) {
        trades->reqCancelMyOrder(m_pOrders, order, *m_pMarket, target);
    } else {
        trades->reqBuyResource(m_pOrders, order, *m_pMarket, target);
    }
}

void OrderScrollLayer::respTrade(const Reward& goods, int status) {
    if (status != iSUCCESS) {
        m_bOutdated = true;
        return alertRespInfo(status);
    }
    showToast(TranslateUI(isMine() ? Text::OrderCancelled : Text::Bought));
    showFlight({goods}, {.isBrief = true});
    reloadOrdersData();
    // When page 3 is left empty, page 2 is asked for; on page 1, sendRequest turns the 0 into 1.
    if (!isMine() && m_pOrders->getResOrderArr().empty()) sendRequest(m_iPage - 1);
}
