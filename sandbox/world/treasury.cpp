/*
 * Runs an alliance's two purses, one of coins and one of diamonds, and the stock of goods bought
 * from them. Donations fill the purses and earn the donor contribution. Leaders spend the purses
 * on technologies or on goods for the stock, and members pay contribution to take goods out of it.
 * The handlers change the league's state in place and undo nothing, so their checks come before a
 * payment is taken.
 */
#include <cmath>
#include <limits>

#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/AllianceCfg.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "localdb/rows/BaseAllianceTechUpgrade.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// What an alliance's purses hold at most.
constexpr int64_t kFullPurse = std::numeric_limits<int32_t>::max();
/// How much more a diamond is worth to it.
constexpr int64_t kCoinsPerDiamond = 1000;

/// The vice leaders may spend what belongs to all.
League* findSpender(const Ask& ask) {
    League* league = findLeague(ask.world, ask.lord());
    // A smaller grade is a higher office, so grades beyond ViceLeader are turned away. Having no
    // league gives the same null, hence the callers' single answer kNotAllowed. The member is used
    // unchecked: findLeague has to return a league that lists this lord.
    if (league == nullptr || league->findMember(ask.lord().getId())->alliancegrade() > Office::ViceLeader)
        return nullptr;
    return league;
}

/// The operands: the lord, the coins, and the diamonds.
int donate(const Ask& ask, donateToAlliance&) {
    League* league = findLeague(ask.world, ask.lord());
    const int64_t coins = ask.number(1);
    const int64_t diamonds = ask.number(2);
    if (league == nullptr) return kNoAlliance;
    // One of the two may be zero, but not both. A negative amount would draw from the purse
    // instead of filling it.
    if (std::min(coins, diamonds) < 0 || std::max(coins, diamonds) == 0) return kRefused;
    League::Info& info = league->getInfo();
    // Measures the room that is left, which also keeps the casts below within int. With 2147483000
    // coins in the purse, 647 more fit and 648 are refused.
    if (coins > kFullPurse - info.alliancecoin() || diamonds > kFullPurse - info.alliancemoney()) return kNoRoom;
    if (!ask.lord().pay({.coin = coins, .diamonds = diamonds})) return kTooPoor;
    info.set_alliancecoin(static_cast<int>(info.alliancecoin() + coins));
    info.set_alliancemoney(static_cast<int>(info.alliancemoney() + diamonds));
    // 500 coins and 2 diamonds count as 500 + 1000 * 2 = 2500.
    const int64_t contribution = coins + kCoinsPerDiamond * diamonds;
    League::Member& member = *league->findMember(ask.lord().getId());
    member.set_contributiontotal(member.contributiontotal() + contribution);
    note(ask.world, *league, League::Deed::Donated, {ask.lord().getRole().name(), contribution});
    return kDone;
}

int tellLeagueTechs(const Ask& ask, getAllianceTechInfo& reply) {
    // Without an alliance the reply stays as it came and the answer is still kDone, unlike in
    // tellStock.
    if (const League* league = findLeague(ask.world, ask.lord())) reply = league->state.getalliancetechinfo();
    return kDone;
}

/// The operands: the lord, and the technology. Where the coins don't suffice, diamonds pay.
int raiseTech(const Ask& ask, upgradeAllianceTech&) {
    League* league = findSpender(ask);
    if (league == nullptr) return kNotAllowed;
    auto* tech = findIn(league->state.mutable_getalliancetechinfo()->mutable_alliancetechinfo(),
                        [&](const auto& one) { return one.techid() == ask.number(1); });
    const Ref<AllianceCfg> level = league->getLevel();
    const auto& prices = rowsOf<BaseAllianceTechUpgrade>().getRows();
    if (tech == nullptr || level == nullptr) return kRefused;
    // The level reached is also the index of the price for the next one: a technology at level 0
    // pays prices[0].
    const auto reached = static_cast<size_t>(tech->techlevel());
    if (tech->techlevel() >= level->getTechMaxLevel() || reached >= prices.size()) return kTooLow;
    League::Info& info = league->getInfo();
    const int coins = prices[reached]->getCoinCosts();
    const auto diamonds = static_cast<int>(std::ceil(exchangeCoinToDiamond(coins)));
    // One purse pays the whole price. With 900 coins and a price of 1000 the coins stay untouched
    // and diamonds pay for everything.
    if (info.alliancecoin() >= coins) {
        info.set_alliancecoin(info.alliancecoin() - coins);
    } else if (info.alliancemoney() >= diamonds) {
        info.set_alliancemoney(info.alliancemoney() - diamonds);
    } else {
        return kTooPoor;
    }
    // Has to come before the lines below, which tell the members the new level.
    tech->set_techlevel(tech->techlevel() + 1);
    shareTechs(ask.world, *league);
    note(ask.world, *league, League::Deed::RaisedTech,
         {ask.lord().getRole().name(), tech->techid(), tech->techlevel()});
    upgradeAllianceTech news;
    news.set_alliancetechid(tech->techid());
    news.set_techlevel(tech->techlevel());
    tellMembers(ask.world, *league, World::wrap(news));
    return kDone;
}

int tellStock(const Ask& ask, getAllianceMarketInfo& reply) {
    const League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    reply = league->state.getalliancemarketinfo();
    return kDone;
}

void changeStock(League& league, int propId, int count) {
    auto* stock = league.state.mutable_getalliancemarketinfo()->mutable_allianceprop();
    auto* goods = findIn(stock, [propId](const auto& one) { return one.propid() == propId; });
    if (goods == nullptr) {
        goods = stock->Add();
        goods->set_propid(propId);
    }
    goods->set_propcount(goods->propcount() + count);
    // Goods that have run out lose their entry, so buyForHimself can take an entry as proof that a
    // piece is there. The pointer above must not be used after this.
    eraseFrom(stock, [](const auto& one) { return one.propcount() <= 0; });
}

/// For the stock, from the alliance's purses.
int buyForAll(const Ask& ask, const BaseAllianceShopGoods& goods, bool byDiamonds) {
    League* league = findSpender(ask);
    if (league == nullptr) return kNotAllowed;
    constexpr int kGoldPerDiamond = 4000;
    League::Info& info = league->getInfo();
    // Rounds up to whole diamonds: 4000 gold cost (4000 + 3999) / 4000 = 1, and 4001 cost 2.
    const int diamonds = (goods.getGold() + kGoldPerDiamond - 1) / kGoldPerDiamond;
    // The chosen purse has to suffice; unlike in raiseTech the other one doesn't step in.
    if (byDiamonds ? info.alliancemoney() < diamonds : info.alliancecoin() < goods.getGold()) return kTooPoor;
    if (byDiamonds) {
        info.set_alliancemoney(info.alliancemoney() - diamonds);
    } else {
        info.set_alliancecoin(info.alliancecoin() - goods.getGold());
    }
    changeStock(*league, goods.getGoodsid(), 1);
    note(ask.world, *league, League::Deed::Stocked, {ask.lord().getRole().name(), 1, goods.getGoodsid()});
    return kDone;
}

/// From the stock, for what the member has contributed.
int buyForHimself(const Ask& ask, const BaseAllianceShopGoods& goods) {
    League* league = findLeague(ask.world, ask.lord());
    if (league == nullptr) return kNoAlliance;
    const auto isIt = [&goods](const auto& one) { return one.propid() == goods.getGoodsid(); };
    if (findIn(&league->state.getalliancemarketinfo().allianceprop(), isIt) == nullptr) return kSoldOut;
    League::Member& member = *league->findMember(ask.lord().getId());
    if (member.contributiontotal() < goods.getContribution()) return kTooPoor;
    // Contribution is spent like money, from the same number that donate raises.
    member.set_contributiontotal(member.contributiontotal() - goods.getContribution());
    changeStock(*league, goods.getGoodsid(), -1);
    ask.lord().addProps(goods.getGoodsid(), 1);
    note(ask.world, *league, League::Deed::Took, {ask.lord().getRole().name(), 1, goods.getGoodsid()});
    return kDone;
}

/// The operands: the lord, the goods, whether they come from the stock, how many, and whether the alliance's diamonds
/// pay.
int buyGoods(const Ask& ask, allianceMarketBuy&) {
    const BaseAllianceShopGoods* goods = BaseAllianceShopGoods::findByProp(static_cast<int>(ask.number(1)));
    if (goods == nullptr || ask.number(3) != 1) return kRefused;
    return ask.flag(2) ? buyForHimself(ask, *goods) : buyForAll(ask, *goods, ask.flag(4));
}

}  // namespace

void addTreasury(World& world) {
    world.on(donate);
    world.on(tellLeagueTechs);
    world.on(raiseTech);
    world.on(tellStock);
    world.on(buyGoods);
}
