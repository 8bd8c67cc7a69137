/*
 * Runs two wheels of prizes, one for the folk and one for the kingdom. A lord is first told the
 * prizes, scaled to his town hall, and that list is kept in his state to settle later what he
 * wins. A draw is paid for before anything is given: with diamonds, with a draw earned by earlier
 * spending, or with a free one. Diamonds spent on a wheel add up in his role until they are turned
 * into earned draws.
 */
#include <numeric>
#include <span>

#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "model/ModelTypes.h"
#include "model/shop/Bounty.h"
#include "model/shop/TreasureDraw.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

struct DrawPrize {
    // The number of a prop, or of a base equipment when isEquipment is set.
    int item;
    int count;
    /// Of all the chances of its wheel.
    int chance;
    bool isEquipment = false;
};
/// As they are for beginners, who draw many times on their first day: what would fill a small storage is rare.
constexpr DrawPrize kFolkPrizes[kPrizesOfPool] = {{15012, 300, 12}, {15000, 1, 2},  {15010, 5, 14},  {15026, 1, 12},
                                                  {15012, 5000, 1}, {15002, 1, 2},  {15013, 2, 10},  {15010, 10, 10},
                                                  {15023, 10, 1},   {15017, 1, 9},  {15012, 800, 8}, {15044, 1, 10},
                                                  {15010, 20, 3},   {15014, 1, 10}, {15013, 30, 1},  {15000, 3, 1}};
// The chances are weights and need not add up to 100: here they make 99, on the folk wheel 106.
// The order matters too, since the position of a prize decides its number and its place in the
// list he is told.
constexpr DrawPrize kKingdomPrizes[kPrizesOfPool] = {
    {15012, 4000, 12}, {15001, 2, 10}, {15010, 20, 10},   {15018, 1, 8}, {16, 1, 1, true},  {15003, 2, 10},
    {15013, 10, 8},    {15027, 2, 8},  {15012, 40000, 1}, {15024, 1, 5}, {15012, 10000, 8}, {15079, 5, 6},
    {9, 1, 3, true},   {15010, 60, 4}, {15013, 150, 1},   {15025, 13, 4}};

/// What the world knows of a wheel.
struct Wheel {
    std::span<const DrawPrize, kPrizesOfPool> prizes;
    /// The number of its first prize.
    int firstId;
    /// How the login counts its paid draws.
    int counter;
    /// The diamonds that earn a draw.
    int unit;
};
// The kingdom's numbers start right after the folk's, so a prize number also tells the wheel.
Wheel getWheel(Pool pool) {
    if (pool == Pool::Folk) return {kFolkPrizes, 1, 8, 500};
    return {kKingdomPrizes, 1 + kPrizesOfPool, 9, 3000};
}

constexpr int kFreeDraws = 5;
constexpr int kNewDrawsEachDay = 5;
constexpr int kMostFree = 15;
/// From this day of the realm on the kingdom gives double.
constexpr int64_t kDayOfPlenty = 14;

// Writes the prizes in the order of the table, which countWon relies on when it looks one up by
// index. Only props grow with the town hall; pieces of equipment keep their plain count.
template <class List>
void listPrizes(const Wheel& wheel, int townHall, List& list) {
    int id = 1;
    for (const DrawPrize& prize : wheel.prizes) {
        auto& entry = *list.Add();
        entry.set_configid(id++);
        entry.set_itemid(prize.item);
        entry.set_itemcount(prize.isEquipment ? prize.count : getBounty(prize.item, prize.count, townHall));
        entry.set_itemtype(prize.isEquipment ? 1 : 0);
    }
}

/// The state keeps what he was told: that is what he wins, though his town hall may have grown meanwhile.
int tellPrizes(const Ask& ask, getLotteryConfigInfo& reply) {
    const int townHall = ask.lord().getLevel(iTYPE_TOWN_HALL);
    listPrizes(getWheel(Pool::Folk), townHall, *reply.mutable_folklotteryprop());
    listPrizes(getWheel(Pool::Kingdom), townHall, *reply.mutable_kindomlotteryprop());
    reply.set_folkrewardcosts(getWheel(Pool::Folk).unit);
    reply.set_kindomrewardcosts(getWheel(Pool::Kingdom).unit);
    *ask.lord().state.mutable_getlotteryconfiginfo() = reply;
    return kDone;
}

// If he was never told a list, the plain count of the table applies, without the town hall.
// Looking at the folk list is enough for both wheels, because tellPrizes fills them together.
int countWon(const Lord& lord, Pool pool, int index) {
    const getLotteryConfigInfo& told = lord.state.getlotteryconfiginfo();
    if (told.folklotteryprop().empty()) return getWheel(pool).prizes[static_cast<size_t>(index)].count;
    return pool == Pool::Folk ? told.folklotteryprop(index).itemcount() : told.kindomlotteryprop(index).itemcount();
}

// Works out the free draws without storing them. With 3 left and two game days gone there are 13;
// after three days it would be 18, which is cut to 15. Within the same game day the stored count
// stands.
int countFreeDraws(Lord& lord, int64_t now) {
    const auto& free = lord.getCounter(kFreeDraws);
    const int64_t days = getGameDay(now) - getGameDay(free.lasttime());
    if (days <= 0) return free.remaincount();
    return static_cast<int>(std::min<int64_t>(free.remaincount() + kNewDrawsEachDay * days, kMostFree));
}

int getSpending(const Lord& lord, Pool pool) {
    return pool == Pool::Folk ? lord.getRole().currfolklotcosts() : lord.getRole().currkindomlotcosts();
}
// A negative amount takes spending away, which is how an earned draw is paid.
void addSpending(Lord& lord, Pool pool, int diamonds) {
    const int spending = getSpending(lord, pool) + diamonds;
    pool == Pool::Folk ? lord.getRole().set_currfolklotcosts(spending)
                       : lord.getRole().set_currkindomlotcosts(spending);
}

int payDraws(const Ask& ask, Pool pool, int draws, int diamonds) {
    Lord& lord = ask.lord();
    const int counter = getWheel(pool).counter;
    const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel());
    const int most = vip == nullptr ? 0 : pool == Pool::Folk ? vip->getCountLottery() : vip->getCountLotteryKing();
    // All the draws have to fit into today's limit: with 12 allowed and 5 made, a set of ten is
    // refused as a whole. A VIP level without a row allows none.
    if (countToday(lord, counter, ask.world.now()) + draws > most) return kNoneLeft;
    if (!lord.pay({.diamonds = diamonds})) return kTooPoor;
    // Each draw counts by itself, so a set of ten uses up ten of the day's limit.
    for (int i = 0; i < draws; ++i) countOneMore(lord, counter, ask.world.now());
    addSpending(lord, pool, diamonds);
    return kDone;
}

// Payment 1 takes diamonds, 2 uses an earned draw, and any other value asks for a free one. Only
// the first counts towards the daily limit.
int payDraw(const Ask& ask, Pool pool, int64_t payment) {
    Lord& lord = ask.lord();
    if (payment == 1) return payDraws(ask, pool, 1, getDrawPrice(pool).one);
    if (payment == 2) {
        const int unit = getWheel(pool).unit;
        if (getSpending(lord, pool) < unit) return kNoneLeft;
        // What exceeds the unit is kept: 1200 spent on the folk wheel leave 700, enough for one
        // more draw.
        addSpending(lord, pool, -unit);
        return kDone;
    }
    const int left = countFreeDraws(lord, ask.world.now());
    // Only the folk wheel has free draws.
    if (pool != Pool::Folk || left <= 0) return kNoneLeft;
    auto& free = lord.getCounter(kFreeDraws);
    // The count already includes the days since the last draw, so it must be stored together with
    // the new time; otherwise the same days would be added again.
    free.set_remaincount(left - 1);
    free.set_lasttime(ask.world.now());
    return kDone;
}

/// Gives a prize, and its number.
template <class Reply>
int draw(const Ask& ask, Pool pool, Reply& reply) {
    // The first prize of a wheel gets its highest number: on the folk wheel index 0 returns
    // kPrizesOfPool, and the last index returns 1.
    const Wheel wheel = getWheel(pool);
    Lord& lord = ask.lord();
    int luck = ask.world.random(std::accumulate(wheel.prizes.begin(), wheel.prizes.end(), 0,
                                                [](int sum, const DrawPrize& one) { return sum + one.chance; }));
    int index = 0;
    // Walks along the weights until the luck falls within one. On the folk wheel a luck of 13
    // loses the first 12, and the remaining 1 is below 2, so the second prize wins. The luck stays
    // below the sum of all chances, which keeps the index inside the table.
    while (luck >= wheel.prizes[static_cast<size_t>(index)].chance) {
        luck -= wheel.prizes[static_cast<size_t>(index++)].chance;
    }
    const DrawPrize& prize = wheel.prizes[static_cast<size_t>(index)];
    const bool isDoubled = pool == Pool::Kingdom && getServiceDay(lord, ask.world.now()) >= kDayOfPlenty;
    // Set before the prize is given, since both branches read the times back from the reply.
    reply.set_times(isDoubled ? 2 : 1);
    if (prize.isEquipment) {
        for (int i = 0; i < reply.times(); ++i) {
            auto& piece = *lord.getEquipment()->Add();
            // Each piece needs an id of its own, even when a doubled prize gives two of the same
            // kind.
            piece.set_id(ask.world.makeId());
            piece.set_baseequipmentid(prize.item);
            auto& told = *reply.add_equipments();
            told.set_equipmentid(piece.id());
            told.set_baseequipmentid(prize.item);
        }
    } else {
        lord.addProps(prize.item, countWon(lord, pool, index) * reply.times());
    }
    // They are numbered from the end of the list.
    return wheel.firstId + kPrizesOfPool - 1 - index;
}

/// The operands of both begin with the lord and the wheel. A single draw can be free, paid for, or earned.
int drawTreasure(const Ask& ask, lottery& reply) {
    const Pool pool = ask.flag(1) ? Pool::Kingdom : Pool::Folk;
    const int status = payDraw(ask, pool, ask.number(2));
    // The draw changes his belongings, so it happens only once the payment has gone through.
    if (status == kDone) reply.set_lotteryid(draw(ask, pool, reply));
    return status;
}
int drawTenTreasures(const Ask& ask, tensLottery& reply) {
    const Pool pool = ask.flag(1) ? Pool::Kingdom : Pool::Folk;
    // Ten at once can only be bought with diamonds. They are paid for together, then drawn
    // independently, so a prize may come up more than once.
    const int status = payDraws(ask, pool, 10, getDrawPrice(pool).ten);
    for (int i = 0; i < 10 && status == kDone; ++i) reply.add_lotteryids(draw(ask, pool, reply));
    return status;
}

}  // namespace

void addDraws(World& world) {
    world.on(tellPrizes);
    world.on(drawTreasure);
    world.on(drawTenTreasures);
}
