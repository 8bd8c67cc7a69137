#include "model/shop/ResourceTradeMgr.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/config/DataServiceMgr.h"
#include "model/faces/Faces.h"
#include "model/social/Email.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The building of the open market. Null, and a log line, without it or without an order.
const Building* getMarketOf(const ResourceTradeOrder* order) {
    const Node* market = findScreen<Node>(MarketFace::kTag);
    const auto* building = market != nullptr ? dynamic_cast<const Building*>(market->getUserData()) : nullptr;
    if (order != nullptr && building != nullptr) return building;
    LOG_DEBUG("!m_pCurrTradeOrder || !t_pBuilding");
    return nullptr;
}

template <class Info>
Ref<ResourceTradeOrder> makeOrder(const Info& info) {
    auto order = ResourceTradeOrder::create();
    order->setID(info.tradeid());
    order->setUnitPrice(info.unitprice());
    order->setTradeSum(std::max(info.count(), 0));
    order->setResourceType(static_cast<RsType>(info.resourcetype()));
    return order;
}

/// The order's grain or iron is the player's.
void takeGoods(const ResourceTradeOrder& order) {
    const RsType type = order.getResourceType();
    if (type == RsType::Grain || type == RsType::Iron) changeResoure(type, order.getTradeSum());
}

void removeOrder(OrderList& list, const ResourceTradeOrder& order) {
    std::erase_if(list.getResOrderArr(),
                  [&order](const Ref<ResourceTradeOrder>& other) { return other->getID() == order.getID(); });
}

void respMyOrders(const args& reply, OrderList& list) {
    const getMyOrders& info = reply.getmyorders();
    if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
    list.getResOrderArr().clear();
    for (const auto& one : info.myordersinfo()) {
        const auto order = makeOrder(one);
        order->setTradetime(one.endtime());
        list.getResOrderArr().push_back(order);
    }
    list.reloadOrdersData();
}

void respResourceBuy(const args& reply, OrderList& list, const ResourceTradeOrder& order) {
    list.setTouchEnabled(true);
    const int status = reply.resourcebuy().operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    LOG_DEBUG(" buy resouce success!!!!");
    takeGoods(order);
    changeResoure(RsType::Coin, -getTradePrice(order.getTradeSum(), order.getUnitPrice()));
    removeOrder(list, order);
    if (list.getResOrderArr().empty()) {
        list.setReqTimes(list.getReqTimes() - 1);
        list.sendRequest();
    } else {
        list.refreshScrollviewOffsetRate();
        list.refreshScrollView();
    }
    list.showTradeResult(TranslateUI(234));
}

void tellMarket(RsType changed) {
    auto* market = findScreen<MarketFace>(MarketFace::kTag);
    if (market == nullptr) return;
    if (changed == RsType::Grain) market->setGrainRequest(true);
    if (changed == RsType::Iron) market->setIronRequest(true);
}

/// What the player is told of a sale; "" for an unknown kind.
std::string getSaleText(int sellType) {
    if (sellType == 1) return TranslateUI(123001);
    if (sellType == 2) return TextConfig::getText(TextFile::CfgConsts, 13);
    LOG_DEBUG("Unexpected resource type:[%d]", sellType);
    return "";
}

}  // namespace

void ResourceTradeMgr::reqGetMarketOrdersInfo(const Ref<OrderList>& list) {
    std::vector<std::string> operands{num2str(getMyRoleId())};
    if (list->getTradeType() == OrderList::kGrainMarket) operands.emplace_back("0");
    if (list->getTradeType() == OrderList::kIronMarket) operands.emplace_back("1");
    operands.push_back(num2str(list->getReqTimes()));
    request(this, "getOrdersInfo", operands, [this, list](const args& reply) { respMarketOrders(reply, *list); });
}

void ResourceTradeMgr::respMarketOrders(const args& reply, OrderList& list) {
    const getOrdersInfo& info = reply.getordersinfo();
    if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
    if (!info.has_playtradedsum() || !info.has_blacktradesum()) {
        LOG_DEBUG("!t_pGetOrdersInfo.has_playtradedsum() || !t_pGetOrdersInfo.has_blacktradesum()");
        return;
    }
    setRightDayPlayerTradeSum(info.playtradedsum());
    setRightDayBlackTradeSum(info.blacktradesum());
    list.getResOrderArr().clear();
    for (const auto& one : info.ordersinfo()) list.getResOrderArr().push_back(makeOrder(one));
    LOG_DEBUG("Get %d player orders on the market when getMarketOrderInfo resource type[%d]!", info.ordersinfo_size(),
              list.getTradeType());
    list.reloadOrdersData();
}

void ResourceTradeMgr::reqGetMyOrdersInfo(const Ref<OrderList>& list) {
    request(this, "getMyOrders", {getMyRoleId()}, [list](const args& reply) { respMyOrders(reply, *list); });
}

void ResourceTradeMgr::reqBuyResource(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order) {
    const Building* building = getMarketOf(order);
    if (building == nullptr) return;
    const bool isSent = request(this, "resourceBuy", {getMyRoleId(), order->getID(), building->getId()},
                                [list, order](const args& reply) { respResourceBuy(reply, *list, *order); },
                                {.unanswered = [list] { list->setTouchEnabled(true); }});
    if (isSent) list->setTouchEnabled(false);
}

void ResourceTradeMgr::reqCancelMyOrder(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order) {
    const Building* building = getMarketOf(order);
    if (building == nullptr) return;
    request(this, "cancelSell", {getMyRoleId(), order->getID(), building->getId()},
            [this, list, order](const args& reply) { respCancelSell(reply, *list, *order); });
}

void ResourceTradeMgr::respCancelSell(const args& reply, OrderList& list, const ResourceTradeOrder& order) {
    const int status = reply.cancelsell().operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    LOG_DEBUG(" cancel sell success!!!!");
    if (order.getTradetime() >= getStartOfGameDay(getMillisServer())) {
        setRightDayPlayerTradeSum(toInt(int64_t{getRightDayPlayerTradeSum()} - order.getTradeSum()));
    }
    if (const int result = DataServiceMgr::sharedInstance().deletePlayerTradeByID(order.getID()); result != 0) {
        LOG_DEBUG("after cancel sell success,update database failed,status code =[%d]", result);
    }
    takeGoods(order);
    removeOrder(list, order);
    list.reloadOrdersData();
    tellMarket(order.getResourceType());
    list.showTradeResult(TranslateUI(122012));
}

void ResourceTradeMgr::parseResourceBuyArgs(const args& push) {
    const resourceBuy& sale = push.resourcebuy();
    if (!sale.has_income() || !sale.has_buyername() || !sale.has_selltime() || !sale.has_selltype()) {
        LOG_DEBUG("Some member of t_oResourceBuy missing!");
        return;
    }
    if (!push.isoffline()) {
        changeResoure(RsType::Coin, sale.income());
        if (auto* market = findScreen<MarketFace>(MarketFace::kTag)) {
            market->setMyGoodsRequest(true);
            market->setIronRequest(true);
            market->setGrainRequest(true);
        }
    }
    const Role* role = getMyRole();
    if (role != nullptr && role->getName() == sale.buyername()) return;
    const std::string text = getSaleText(sale.selltype());
    if (text.empty()) return;
    Email::storeNotice(TranslateUI(122013),
                       formatStr(text, getDateFormat(sale.selltime(), false), sale.buyername(), sale.income()));
}
