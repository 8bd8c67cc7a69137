/*
 * Sends the market's requests and, once a reply is accepted, brings the player's resources, the
 * day's sums and the order lists in line with it. Goods leave the player's stock when they are
 * offered, come back when the offer is withdrawn, and turn into coins when a push tells of the
 * sale. The replies' functions hold references to the lists and orders they change, so these
 * outlive the wait.
 */
#include "model/shop/ResourceTradeMgr.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "model/Change.h"
#include "model/Records.h"
#include "model/city/Building.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/social/Email.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Takes over the orders that a reply lists. The player's own ones tell their time, too.
template <class Orders>
void readOrders(OrderList& list, const Orders& orders) {
    // The reply replaces the list; orders of an earlier page do not stay.
    list.getResOrderArr().clear();
    for (const auto& info : orders) {
        auto order = ResourceTradeOrder::create();
        order->setID(info.tradeid());
        order->setUnitPrice(info.unitprice());
        // A negative count is taken as 0, so that takeGoods cannot take resources away from the
        // player.
        order->setTradeSum(std::max(info.count(), 0));
        order->setResourceType(static_cast<RsType>(info.resourcetype()));
        // Decided at compile time by the message's type: where it has no endtime, the order's time
        // is left as it was created.
        if constexpr (requires { info.endtime(); }) order->setTradetime(info.endtime());
        list.getResOrderArr().push_back(order);
    }
}

/// The order's grain or iron is the player's.
void takeGoods(const ResourceTradeOrder& order) {
    // Orders of another resource type change nothing.
    const RsType type = order.getResourceType();
    if (type == RsType::Grain || type == RsType::Iron) changeResoure(type, order.getTradeSum());
}

void removeOrder(OrderList& list, const ResourceTradeOrder& order) {
    // Compares ids rather than pointers, because the list may have been filled anew since the
    // request and then holds other objects for the same orders. The caller must keep its own
    // reference to the order, as the list may give up the last one here.
    std::erase_if(list.getResOrderArr(),
                  [&order](const Ref<ResourceTradeOrder>& other) { return other->getID() == order.getID(); });
}

/// Other lists have changed, too.
void postChange(RsType type) {
    if (type == RsType::Grain) post("event_refresh_orders", OrderList::kGrainMarket);
    if (type == RsType::Iron) post("event_refresh_orders", OrderList::kIronMarket);
}

void bought(OrderList& list, const ResourceTradeOrder& order) {
    LOG_DEBUG("Resources were bought");
    takeGoods(order);
    // The price is worked out from the order as the player saw it, not from the reply.
    changeResoure(RsType::Coin, -getTradePrice(order.getTradeSum(), order.getUnitPrice()));
    removeOrder(list, order);
}

int64_t getPrice(const ResourceTrade& trade) {
    return getTradePrice(trade.amount, trade.unitPrice);
}

/// Missions count grain and iron from another number on for each reply.
void testMission(MessageName reply, int first, RsType type) {
    // The mission's value is the start number plus the resource's enum number: offers start at 1
    // and black market purchases at 2. Without a mission manager nothing is counted.
    MissionManager* missions = MissionManager::sharedInstance();
    if (missions != nullptr) missions->testFinish(reply, {.value = first + static_cast<int>(type), .kind = 1});
}

/// What the player is told of a sale; "" for an unknown kind.
std::string getSaleText(int sellType) {
    // Sales number grain 1 and iron 2, whereas the request for the market's orders sends 0 and 1.
    if (sellType == 1) return TranslateUI(Text::GrainSoldTo);
    if (sellType == 2) return TranslateUI(Text::IronSoldTo);
    LOG_DEBUG("Unexpected resource type:[%d]", sellType);
    return "";
}

}  // namespace

void ResourceTradeMgr::reqGetMarketOrdersInfo(const Ref<OrderList>& list, const Target& target) {
    // The operands go by position: role, kind of market, then page.
    std::vector<std::string> operands{num2str(getMyRoleId())};
    if (list->getTradeType() == OrderList::kGrainMarket) operands.emplace_back("0");
    if (list->getTradeType() == OrderList::kIronMarket) operands.emplace_back("1");
    operands.push_back(num2str(list->getReqTimes()));
    requestChange("getOrdersInfo", operands, target, [self = Ref(this), list](const getOrdersInfo& info) {
        // Both sums are checked before anything is stored, so an incomplete reply leaves the sums
        // and the list as they were, and the target hears kUnanswered.
        if (!info.has_playtradedsum() || !info.has_blacktradesum()) {
            LOG_DEBUG("The day's trade is missing");
            return kUnanswered;
        }
        self->setRightDayPlayerTradeSum(info.playtradedsum());
        self->setRightDayBlackTradeSum(info.blacktradesum());
        readOrders(*list, info.ordersinfo());
        return iSUCCESS;
    });
}

void ResourceTradeMgr::reqGetMyOrdersInfo(const Ref<OrderList>& list, const Target& target) {
    requestChange("getMyOrders", {getMyRoleId()}, target,
                  [list](const getMyOrders& reply) { readOrders(*list, reply.myordersinfo()); });
}

void ResourceTradeMgr::reqBuyResource(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order,
                                      const Building& market, const Target& target) {
    // The building's id is read now, and the building itself is not kept for the reply.
    requestChange("resourceBuy", {getMyRoleId(), order->getID(), market.getId()}, target,
                  [list, order] { bought(*list, *order); });
}

void ResourceTradeMgr::reqCancelMyOrder(const Ref<OrderList>& list, const Ref<ResourceTradeOrder>& order,
                                        const Building& market, const Target& target) {
    requestChange("cancelSell", {getMyRoleId(), order->getID(), market.getId()}, target,
                  [self = Ref(this), list, order] { self->cancelled(*list, *order); });
}

void ResourceTradeMgr::cancelled(OrderList& list, const ResourceTradeOrder& order) {
    LOG_DEBUG("An offer was withdrawn");
    // Just an order whose time lies in the current game day is taken off today's sum. The sum
    // stops at 0: with 300 counted today, withdrawing an order of 500 gives 0, not -200.
    if (order.getTradetime() >= getStartOfGameDay(getMillisServer())) {
        // An order of an earlier day may end today.
        setRightDayPlayerTradeSum(std::max(getRightDayPlayerTradeSum() - order.getTradeSum(), 0));
    }
    // A failure in the local database is logged and no more, as the server has already withdrawn
    // the order and the goods must still come back.
    if (const int result = eraseTradeOrder(order.getID()); result != 0) {
        LOG_DEBUG("after cancel sell success,update database failed,status code =[%d]", result);
    }
    takeGoods(order);
    removeOrder(list, order);
    // The order has left the list by now, but the reply's function still holds it, so its type can
    // be read.
    postChange(order.getResourceType());
}

void ResourceTradeMgr::reqPlayerSell(const ResourceTrade& trade, const Building& market, const Target& target) {
    // Here type, unit price and amount follow the market's id; the black market's requests send
    // the amount before the type and no price.
    requestChange("resourceSell", {getMyRoleId(), market.getId(), trade.type, trade.unitPrice, trade.amount}, target,
                  [self = Ref(this), trade](const resourceSell& reply) {
                      // Without a trade id the offer does not count as made: the goods stay with
                      // the player and the target hears kUnanswered.
                      if (!reply.has_tradeid()) {
                          LOG_ERROR("respond player sell resource, 'tradeid' losed!");
                          return kUnanswered;
                      }
                      self->offered(trade);
                      return iSUCCESS;
                  });
}

void ResourceTradeMgr::offered(const ResourceTrade& trade) {
    // The sum is formed in 64 bits, so that the addition cannot overflow before toInt narrows it.
    setRightDayPlayerTradeSum(toInt(int64_t{getRightDayPlayerTradeSum()} + trade.amount));
    changeResoure(trade.type, -int64_t{trade.amount});
    postChange(trade.type);
    // The player's own list is refreshed as well as the market's, since the new order belongs in
    // both.
    post("event_refresh_orders", OrderList::kMyOrders);
    testMission("resourceSell", 1, trade.type);
}

void ResourceTradeMgr::reqBlackMarketBuy(const ResourceTrade& trade, const Building& market, const Target& target) {
    requestChange("blackMarketBuy", {getMyRoleId(), market.getId(), trade.amount, trade.type}, target,
                  [self = Ref(this), trade] { self->boughtOnBlackMarket(trade); });
}

void ResourceTradeMgr::boughtOnBlackMarket(const ResourceTrade& trade) {
    setRightDayBlackTradeSum(toInt(int64_t{getRightDayBlackTradeSum()} + trade.amount));
    changeResoure(trade.type, trade.amount);
    // The coins follow from the amount and unit price of the request; the reply brings no figures
    // of its own.
    changeResoure(RsType::Coin, -getPrice(trade));
    testMission("blackMarketBuy", 2, trade.type);
}

void ResourceTradeMgr::reqBlackMarketSell(const ResourceTrade& trade, const Building& market, const Target& target) {
    // Changes just the goods and the coins, so the function needs the trade but no reference to
    // the manager.
    requestChange("blackMarketSell", {getMyRoleId(), market.getId(), trade.amount, trade.type}, target, [trade] {
        changeResoure(trade.type, -int64_t{trade.amount});
        changeResoure(RsType::Coin, getPrice(trade));
    });
}

void ResourceTradeMgr::parseResourceBuyArgs(const args& push) {
    const resourceBuy& sale = push.resourcebuy();
    // An incomplete push is dropped whole: neither coins nor a notice come of it.
    if (!sale.has_income() || !sale.has_buyername() || !sale.has_selltime() || !sale.has_selltype()) {
        LOG_DEBUG("The purchase is incomplete");
        return;
    }
    // An offline sale adds no coins and refreshes no list here; it goes straight on to the notice.
    // For the others just the coins are added, because the goods were taken off in offered.
    if (!push.isoffline()) {
        changeResoure(RsType::Coin, sale.income());
        for (const auto type : {OrderList::kMyOrders, OrderList::kIronMarket, OrderList::kGrainMarket}) {
            post("event_refresh_orders", type);
        }
    }
    const Role* role = getMyRole();
    // A buyer with the player's own name brings no notice, though the coins have been added by
    // then.
    if (role != nullptr && role->getName() == sale.buyername()) return;
    const std::string text = getSaleText(sale.selltype());
    // An unknown kind of sale ends here, before an empty text is formatted and stored.
    if (text.empty()) return;
    Email::storeNotice(TranslateUI(Text::GoodsSoldTitle),
                       formatStr(text, describeDate(sale.selltime()), sale.buyername(), sale.income()));
}
