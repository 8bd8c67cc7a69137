/*
 * Answers how much of a resource can be traded, and at what price others offer it. getMostToTrade
 * joins the day's limit, what was traded today and the stock, while findOthersPrice has to ask the
 * server and answers through a callback. Whatever isn't grain is taken for iron.
 */
#include "market/MarketTrade.h"

#include <algorithm>
#include <limits>

#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/shop/ResourceTradeMgr.h"
#include "net/Request.h"

const char* getGoodsPicture(RsType type) {
    return type == RsType::Grain ? "market/grain.png" : "market/iron.png";
}

int getDailyLimit(MarketTrade trade, int marketLevel) {
    // getTradedToday gives 0 for this trade, so subtracting it from the largest int can't
    // overflow.
    if (trade == MarketTrade::SellOnBlackMarket) return std::numeric_limits<int>::max();
    const auto* level = dynamic_cast<const TownMarket*>(getBuildings(iTYPE_TOWN_MARKET, marketLevel));
    // Without data for the level, nothing can be traded.
    if (level == nullptr) return 0;
    return trade == MarketTrade::SellToPlayers ? level->getSaleMax() : level->getBlackBuyMax();
}

int getTradedToday(MarketTrade trade) {
    const ResourceTradeMgr* trades = ResourceTradeMgr::sharedInstance();
    if (trades == nullptr || trade == MarketTrade::SellOnBlackMarket) return 0;
    return trade == MarketTrade::SellToPlayers ? trades->getRightDayPlayerTradeSum()
                                               : trades->getRightDayBlackTradeSum();
}

int getStock(RsType type) {
    const City* city = getMyCity();
    if (city == nullptr) return 0;
    return type == RsType::Grain ? city->getTotalGrain() : city->getTotalIron();
}

int getMostToTrade(MarketTrade trade, RsType type, const Building& market) {
    // With a limit of 5000, 2000 traded and 1200 in stock, 1200 can be sold but 3000 bought. Coins
    // and room in storage don't count here.
    const int left = std::max(getDailyLimit(trade, market.getLevel()) - getTradedToday(trade), 0);
    return trade == MarketTrade::BuyOnBlackMarket ? left : std::min(left, getStock(type));
}

void findOthersPrice(RsType type, const Callback<float>& found) {
    const auto others = OrderList::create(type == RsType::Grain ? OrderList::kGrainMarket : OrderList::kIronMarket);
    // The copy of others in the lambda keeps the list alive until the answer. On failure, or
    // without orders, found isn't called.
    const auto tell = [=](int status) {
        const auto& orders = others->getResOrderArr();
        if (status == iSUCCESS && !orders.empty())
            found((*std::ranges::min_element(orders, {}, &ResourceTradeOrder::getUnitPrice))->getUnitPrice());
    };
    ResourceTradeMgr::sharedInstance()->reqGetMarketOrdersInfo(others, {ResourceTradeMgr::sharedInstance(), tell});
}
