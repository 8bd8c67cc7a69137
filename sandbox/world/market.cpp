#include "base/TimeText.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "model/shop/Bounty.h"
#include "model/shop/ResourceTradeOrder.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using Offer = getMyOrders::MyOrdersInfo;

constexpr int kSoldAlready = 29020;
constexpr int kDayIsOver = 29021;

constexpr int kPageSize = 20;
constexpr int kLeastAmount = 10;
constexpr float kLowestPrice = 0.5f;
constexpr float kHighestPrice = 5;
/// How long an order stands.
constexpr int64_t kDuration = 86'400'000;
/// How many orders of a resource a lord who isn't played has at once.
constexpr int kOrdersAtOnce = 8;
/// Nobody pays more, and what is dear is sold late.
constexpr float kDearest = 3;
constexpr float kMillisForEachCoin = 120'000;

auto& ordersOf(Lord& lord) {
    return *lord.state.mutable_getmyorders()->mutable_myordersinfo();
}

/// What a lord has traded today. The day stands with it.
getOrdersInfo& getToday(Lord& lord, int64_t now) {
    getOrdersInfo& today = *lord.state.mutable_getordersinfo();
    const std::string day = std::to_string(getGameDay(now));
    if (today.inputmeta_size() > 0 && today.inputmeta(0) == day) return today;
    today.Clear();
    today.add_inputmeta(day);
    today.set_playtradedsum(0);
    today.set_blacktradesum(0);
    return today;
}

/// So much of a resource.
Price toPrice(int type, int64_t amount) {
    return type == static_cast<int>(RsType::Iron) ? Price{.iron = amount} : Price{.grain = amount};
}
Price toPrice(const Offer& order) {
    return toPrice(order.resourcetype(), order.count());
}

const TownMarket* getMarket(const Lord& lord) {
    return dynamic_cast<const TownMarket*>(getBuildings(iTYPE_TOWN_MARKET, lord.getLevel(iTYPE_TOWN_MARKET)));
}

Offer& addOrder(World& world, Lord& lord, int type, int amount, float unitPrice) {
    Offer& order = *ordersOf(lord).Add();
    order.set_tradeid(world.makeId());
    order.set_resourcetype(type);
    order.set_count(amount);
    order.set_unitprice(unitPrice);
    order.set_endtime(world.now() + kDuration);
    return order;
}

/// Who has sold all of a resource comes back with more: as much as is worth a great lord's while.
void restock(World& world, Lord& lord, int type, int standing) {
    if (findIn(&ordersOf(lord), [type](const Offer& order) { return order.resourcetype() == type; }) != nullptr) return;
    for (int i = 0; i < kOrdersAtOnce; ++i) {
        // Nobody sells for little: a great lord's coins would buy all that he lacks.
        const int tenths = 15 + world.random(36);
        addOrder(world, lord, type, 100 * standing * standing * (1 + world.random(40)),
                 static_cast<float>(tenths) / 10);
    }
}

/// The cheapest first.
std::vector<const Offer*> listOffers(World& world, const Lord& buyer, int type) {
    std::vector<const Offer*> offers;
    for (const auto& lord : world.getLords()) {
        if (lord.get() == &buyer) continue;
        if (lord->getAccount().empty()) restock(world, *lord, type, getStanding(buyer.getLevel(iTYPE_TOWN_HALL)));
        for (const Offer& order : ordersOf(*lord)) {
            if (order.resourcetype() == type && order.endtime() > world.now()) offers.push_back(&order);
        }
    }
    std::ranges::stable_sort(offers, {}, [](const Offer* order) { return order->unitprice(); });
    return offers;
}

/// The operands: the lord, the resource, and the page from 1 on.
int tellOffers(const Ask& ask, getOrdersInfo& reply) {
    reply = getToday(ask.lord(), ask.world.now());
    reply.clear_inputmeta();
    const auto offers = listOffers(ask.world, ask.lord(), static_cast<int>(ask.number(1)));
    const size_t first = static_cast<size_t>(std::max<int64_t>(ask.number(2), 1) - 1) * kPageSize;
    for (size_t i = first; i < std::min(first + kPageSize, offers.size()); ++i) {
        auto& info = *reply.add_ordersinfo();
        info.set_tradeid(offers[i]->tradeid());
        info.set_unitprice(offers[i]->unitprice());
        info.set_count(offers[i]->count());
        info.set_resourcetype(offers[i]->resourcetype());
    }
    return kDone;
}

int tellMine(const Ask& ask, getMyOrders& reply) {
    *reply.mutable_myordersinfo() = ordersOf(ask.lord());
    return kDone;
}

/// Who sells is paid, less the market's tenth, and hears of it if somebody plays him.
void sell(World& world, Lord& seller, const Offer& order, const std::string& buyer) {
    const int64_t price = getTradePrice(order.count(), order.unitprice());
    const int64_t coins = price - getMarketTax(price);
    seller.earn({.coin = coins});
    resourceBuy news;
    news.set_buyername(buyer);
    news.set_income(static_cast<int>(coins));
    news.set_selltime(world.now());
    news.set_selltype(order.resourcetype() + 1);
    if (!seller.getAccount().empty()) world.tell(seller, news);
    eraseFrom(&ordersOf(seller), [id = order.tradeid()](const Offer& other) { return other.tradeid() == id; });
}

/// The operands: the lord, the order, and his market.
int buy(const Ask& ask, resourceBuy&) {
    const auto isMeant = [id = ask.number(1)](const Offer& order) { return order.tradeid() == id; };
    Lord* seller = ask.world.findLord([&](const Lord& lord) {
        return &lord != &ask.lord() && findIn(&lord.state.getmyorders().myordersinfo(), isMeant) != nullptr;
    });
    if (seller == nullptr) return kSoldAlready;
    const Offer order = *findIn(&ordersOf(*seller), isMeant);
    if (!ask.lord().pay({.coin = getTradePrice(order.count(), order.unitprice())})) return kTooPoor;
    ask.lord().earn(toPrice(order));
    sell(ask.world, *seller, order, ask.lord().getRole().name());
    return kDone;
}

/// The operands: the lord, his market, the resource, the coins for one, and the amount.
int offer(const Ask& ask, resourceSell& reply) {
    Lord& lord = ask.lord();
    const auto type = static_cast<int>(ask.number(2));
    const float unitPrice = std::strtof(ask.text(3).c_str(), nullptr);
    const auto amount = static_cast<int>(ask.number(4));
    if (amount < kLeastAmount || unitPrice < kLowestPrice || unitPrice > kHighestPrice) return kRefused;
    const TownMarket* market = getMarket(lord);
    getOrdersInfo& today = getToday(lord, ask.world.now());
    if (market == nullptr || amount > market->getSaleMax() - today.playtradedsum()) return kDayIsOver;
    if (!lord.pay(toPrice(type, amount))) return kTooPoor;
    today.set_playtradedsum(today.playtradedsum() + amount);
    reply.set_tradeid(addOrder(ask.world, lord, type, amount, unitPrice).tradeid());
    return kDone;
}

/// The operands: the lord, the order, and his market.
int cancel(const Ask& ask, cancelSell&) {
    Lord& lord = ask.lord();
    const auto isMeant = [id = ask.number(1)](const Offer& order) { return order.tradeid() == id; };
    const Offer* found = findIn(&ordersOf(lord), isMeant);
    if (found == nullptr) return kSoldAlready;
    getOrdersInfo& today = getToday(lord, ask.world.now());
    if (found->endtime() >= getStartOfGameDay(ask.world.now())) {
        today.set_playtradedsum(std::max(today.playtradedsum() - found->count(), 0));
    }
    lord.earn(toPrice(*found));
    eraseFrom(&ordersOf(lord), isMeant);
    return kDone;
}

/// The operands: the lord, his market, the amount, and the resource; the same for the next one.
int buyBlack(const Ask& ask, blackMarketBuy&) {
    Lord& lord = ask.lord();
    const auto amount = static_cast<int>(ask.number(2));
    const TownMarket* market = getMarket(lord);
    getOrdersInfo& today = getToday(lord, ask.world.now());
    if (amount < kLeastAmount) return kRefused;
    if (market == nullptr || amount > market->getBlackBuyMax() - today.blacktradesum()) return kDayIsOver;
    if (!lord.pay({.coin = getTradePrice(amount, kHighestPrice)})) return kTooPoor;
    lord.earn(toPrice(static_cast<int>(ask.number(3)), amount));
    today.set_blacktradesum(today.blacktradesum() + amount);
    return kDone;
}

int sellBlack(const Ask& ask, blackMarketSell&) {
    const auto amount = static_cast<int>(ask.number(2));
    if (amount < kLeastAmount) return kRefused;
    if (!ask.lord().pay(toPrice(static_cast<int>(ask.number(3)), amount))) return kTooPoor;
    ask.lord().earn({.coin = getTradePrice(amount, kLowestPrice)});
    return kDone;
}

/// Other lords buy what the player sells.
void visitMarket(World& world, Lord& player) {
    const Offer* order = findIn(&ordersOf(player), [&world](const Offer& one) {
        const auto wait = static_cast<int64_t>(one.unitprice() * kMillisForEachCoin);
        return one.unitprice() <= kDearest && one.endtime() - kDuration + wait <= world.now();
    });
    if (order == nullptr) return;
    const Lord& buyer = *world.findLord([](const Lord& lord) { return lord.getAccount().empty(); });
    sell(world, player, Offer(*order), buyer.getRole().name());
}

}  // namespace

void addMarket(World& world) {
    world.on(tellOffers);
    world.on(tellMine);
    world.on(buy);
    world.on(offer);
    world.on(cancel);
    world.on(buyBlack);
    world.on(sellBlack);
    world.often(visitMarket);
}
