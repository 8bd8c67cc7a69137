/*
 * Sells packs of diamonds and cards and runs the daily offer that goes with recharging. The
 * handler order only issues a number that spells out the purchase; settle reads it back, delivers
 * the goods and passes the amount on to the VIP level, the week's count and the day's offer. What
 * a lord has settled, bought and claimed is kept in his own state. The offer is renewed on demand
 * by getOffer, through which the handlers and tellOfOffer reach it.
 */
#include <optional>

#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/ModelTypes.h"
#include "model/shop/Bounty.h"
#include "model/shop/CardCounts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kSettled = 24006;
constexpr int kHasSupremeCard = 10066;

// Goods are known by their number of diamonds, in orders as well as in the lists of what was
// bought. Two rows with the same count could not be told apart, and the first would win.
Ref<GoodsCfg> findGoods(int64_t count) {
    for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
        if (goods->getCount() == count) return goods;
    }
    return nullptr;
}

// An order's number ends with what was ordered, and by whom: 7012-300-1001.

struct Order {
    int64_t diamonds = 0;
    /// 0 in orders of long ago.
    int64_t lord = 0;
};

Order readOrder(const std::string& number) {
    const std::vector<std::string> parts = splitStr(number, "-");
    // A part that isn't there reads as 0: 7012-300-1001 gives 300 diamonds for lord 1001, and
    // 7012-300 gives 300 with lord 0.
    const auto read = [&parts](size_t index) { return index < parts.size() ? string2int64(parts[index]) : 0; };
    return {read(1), read(2)};
}

/// The operands: the lord, how many diamonds, and the way to pay.
int order(const Ask& ask, createOrderForm& reply) {
    const Ref<GoodsCfg> goods = findGoods(ask.number(1));
    if (goods == nullptr) return kRefused;
    if (getCardCounts().isSupreme(goods->getCount()) && ask.lord().getRole().haspreciouscard()) return kHasSupremeCard;
    // The order is not stored anywhere here. The number alone tells settle what was ordered and by
    // whom, so its layout must match readOrder.
    reply.set_trade_no(std::to_string(ask.world.makeId()) + "-" + std::to_string(goods->getCount()) + "-" +
                       std::to_string(ask.lord().getId()));
    reply.set_price(goods->getPrice());
    return kDone;
}

// The first purchase of each pack brings twice its diamonds. What a lord has bought is kept with the packs that are
// left.

auto* getBoughtPacks(Lord& lord) {
    return lord.state.mutable_getfirstrechargeamount()->mutable_inputmeta();
}

bool isFirstPurchase(Lord& lord, const GoodsCfg& goods) {
    const std::string pack = std::to_string(goods.getCount());
    // Cards never count as a first purchase, so they are neither doubled nor listed.
    return !getCardCounts().isCard(goods.getCount()) &&
           findIn(getBoughtPacks(lord), [&pack](const std::string& one) { return one == pack; }) == nullptr;
}

int listFirstPurchases(const Ask& ask, getFirstRechargeAmount& reply) {
    for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
        if (isFirstPurchase(ask.lord(), *goods))
            reply.add_firstrechargeamount()->set_basebuydiamondid(goods->getCount());
    }
    return kDone;
}

/// Gives what the goods bring at once. The rest of a card comes day by day.
int deliver(Lord& lord, const GoodsCfg& goods, int64_t now) {
    const CardCounts cards = getCardCounts();
    int diamonds = goods.getCount();
    if (!cards.isCard(diamonds)) diamonds += goods.getAddition();
    // The check has to come before the pack is recorded. A pack of 300 with an addition of 30
    // brings 630 the first time and 330 later, while a card brings just its count.
    if (isFirstPurchase(lord, goods)) {
        diamonds += goods.getCount();
        *getBoughtPacks(lord)->Add() = std::to_string(goods.getCount());
    }
    if (cards.isSupreme(goods.getCount())) lord.getRole().set_haspreciouscard(true);
    if (cards.isMonth(goods.getCount())) prolongMonthCard(lord, now);
    lord.earn({.diamonds = diamonds});
    return diamonds;
}

void countRecharge(Lord& lord, const GoodsCfg& goods) {
    loginToCp::RoleInfo& role = lord.getRole();
    // Counts the bare size of the goods, without addition or doubling.
    role.set_rechargedmoney(role.rechargedmoney() + goods.getCount());
    // One large recharge may climb several levels. The loop ends at the first threshold not
    // reached, or where no row for a next level exists.
    while (const BaseVip* next = rowsOf<BaseVip>().find(role.viplevel() + 1)) {
        if (role.rechargedmoney() < next->getDiamond()) break;
        role.set_viplevel(role.viplevel() + 1);
    }
}

// The day's offer: who recharges enough may claim its props once.

enum OfferStatus { kLocked = 0, kClaimed = 1, kReady = 2 };

getDailyRechargeActivity& getOffer(Lord& lord, int64_t now) {
    constexpr int kDiamonds = 210;
    constexpr std::pair<int, int> kProps[] = {{15015, 1}, {15017, 2}, {15029, 1}};
    getDailyRechargeActivity& offer = *lord.state.mutable_getdailyrechargeactivity();
    // An offer is kept until its time is up. One that was never filled has a limit of 0, so the
    // first call falls through and creates it.
    if (offer.limittime() > now) return offer;
    // Also drops yesterday's props, which would otherwise pile up, as those below are added to the
    // list.
    offer.Clear();
    offer.set_buycount(kDiamonds);
    offer.set_limittime(getStartOfGameDay(now) + kMillisOfDay);
    offer.set_dayrecharge(0);
    offer.set_status(kLocked);
    for (const auto& [id, count] : kProps) {
        auto& prop = *offer.add_awardprop();
        prop.set_propid(id);
        // The counts are fixed when the offer is made, so a town hall raised later in the day
        // changes only the next one.
        prop.set_count(getBounty(id, count, lord.getLevel(iTYPE_TOWN_HALL)));
    }
    return offer;
}

void countForOffer(Lord& lord, int diamonds, int64_t now) {
    getDailyRechargeActivity& offer = getOffer(lord, now);
    offer.set_dayrecharge(offer.dayrecharge() + diamonds);
    // Only a locked offer can become ready, so further recharges don't reopen a claimed one. With
    // 210 needed, 150 and then 60 unlock it.
    if (offer.status() == kLocked && offer.dayrecharge() >= offer.buycount()) offer.set_status(kReady);
}

int showOffer(const Ask& ask, getDailyRechargeActivity& reply) {
    reply = getOffer(ask.lord(), ask.world.now());
    return kDone;
}

int claimOffer(const Ask& ask, getRechargeActivitiesAward& reply) {
    getDailyRechargeActivity& offer = getOffer(ask.lord(), ask.world.now());
    // A claimed offer and one not yet earned get different answers.
    if (offer.status() != kReady) return offer.status() == kClaimed ? kNoneLeft : kNotYet;
    offer.set_status(kClaimed);
    for (const auto& prop : offer.awardprop()) {
        auto& gained = *reply.add_awardprop();
        gained.set_propid(prop.propid());
        gained.set_propcount(prop.count());
        ask.lord().addProps(prop.propid(), prop.count());
    }
    return kDone;
}

/// The operands: the lord, the order, the way to pay, and the receipt. Each order counts once, for who has made it.
int settle(const Ask& ask, paymentInfo& reply) {
    Lord& lord = ask.lord();
    const std::string number = ask.text(1);
    reply.set_trade_no(number);
    auto* settled = lord.state.mutable_paymentinfo()->mutable_inputmeta();
    // A number settled before ends here, ahead of any gift, so sending it again changes nothing.
    // The reply still names the order.
    if (findIn(settled, [&number](const std::string& one) { return one == number; }) != nullptr) return kSettled;
    const Order order = readOrder(number);
    const Ref<GoodsCfg> goods = findGoods(order.diamonds);
    // Refused orders are not recorded as settled. An order that names a lord counts only for him.
    if (goods == nullptr || (order.lord != 0 && order.lord != lord.getId())) return kRefused;
    *settled->Add() = number;
    reply.set_addmoney(deliver(lord, *goods, ask.world.now()));
    countRecharge(lord, *goods);
    countForWeek(ask.world, lord, goods->getCount());
    // The offer counts all diamonds delivered, with addition and doubling, whereas the recharges
    // and the week count the bare size.
    countForOffer(lord, reply.addmoney(), ask.world.now());
    return kDone;
}

}  // namespace

void tellOfOffer(World& world, Lord& lord) {
    constexpr int kFirstLevel = 10;
    if (lord.getRole().level() < kFirstLevel) return;
    const getDailyRechargeActivity& offer = getOffer(lord, world.now());
    updateRechargeActivities news;
    // Type 0 tells the client that nothing is left to claim today, and then the details are left
    // out.
    news.set_updatetype(offer.status() == kClaimed ? 0 : 1);
    if (news.updatetype() != 0) {
        news.set_buycount(offer.buycount());
        news.set_limittime(offer.limittime());
        for (const auto& prop : offer.awardprop()) {
            auto& award = *news.add_awardprop();
            award.set_propid(prop.propid());
            award.set_count(prop.count());
        }
    }
    world.tell(lord, news);
}

void addShop(World& world) {
    world.on(order);
    world.on(settle);
    world.on(listFirstPurchases);
    world.on(showOffer);
    world.on(claimOffer);
    // A new day brings a new offer.
    world.often([](World& world, Lord& player) {
        const auto& offer = player.state.getdailyrechargeactivity();
        // Telling him renews the offer through getOffer, which moves the limit into the future, so
        // this holds once per day for a lord who has reached the level. A lord for whom no offer
        // was ever made is passed over.
        if (offer.has_limittime() && offer.limittime() <= world.now()) tellOfOffer(world, player);
    });
}
