/*
 * Grants a lord one wish per message, either free or paid for in diamonds, and books the yield as
 * grain, iron, soul or exploit. grantWish first settles the cost, through payWish or the free
 * counter, and only then works out the amount, tells it in the reply and lets the lord earn it. A
 * payment that fails therefore ends the wish before anything is gained.
 */
#include "model/shop/Wishes.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// How the login counts wishes: what is left of the free ones, and those that were paid for, a byte for each kind.

constexpr int kFreeWishes = 16;
constexpr int kPaidWishes = 17;
constexpr int kNewWishesEachDay = 5;

// A counter last used on an earlier game day is taken as full: 2 left over from yesterday read as
// 5 today. Nothing is stored here; grantWish writes the rest together with the time.
int countFreeWishes(Lord& lord, int64_t now) {
    const auto& free = lord.getCounter(kFreeWishes);
    return getGameDay(free.lasttime()) < getGameDay(now) ? kNewWishesEachDay : free.remaincount();
}

int getAmount(const Lord& lord, Wish wish) {
    const auto& role = lord.getRole();
    const BaseVip* vip = rowsOf<BaseVip>().find(role.viplevel());
    return getWishAmount(
        wish, {role.level(), vip != nullptr ? vip->getAdditionExploit() : 0, lord.hasTitle(kTitleOfExploit)});
}

int payWish(Lord& lord, int wish, int64_t now) {
    const int made = countToday(lord, kPaidWishes, now);
    const int shift = 8 * wish;
    // With made at 0x00030100, kind 1 was paid for once and kind 2 three times.
    const int ofThisKind = static_cast<int>(static_cast<unsigned>(made) >> shift & 0xff);
    // One more would carry into the byte of the next kind.
    if (ofThisKind == 0xff) return kNoneLeft;
    if (!lord.pay({.diamonds = getWishPrice(ofThisKind)})) return kTooPoor;
    auto& paid = lord.getCounter(kPaidWishes);
    paid.set_remaincount(static_cast<int>(static_cast<unsigned>(made) + (1U << shift)));
    paid.set_lasttime(now);
    return kDone;
}

/// The operands: the lord, what he wishes for, and whether he pays.
int grantWish(const Ask& ask, makeAWish& reply) {
    Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    const auto option = static_cast<int>(ask.number(1));
    // payWish turns the option into a shift, so its range must be checked first.
    if (option < 0 || option >= kWishes) return kRefused;
    if (ask.flag(2)) {
        if (const int status = payWish(lord, option, now); status != kDone) return status;
    } else {
        const int left = countFreeWishes(lord, now);
        if (left <= 0) return kNoneLeft;
        lord.getCounter(kFreeWishes).set_remaincount(left - 1);
        lord.getCounter(kFreeWishes).set_lasttime(now);
    }
    reply.set_restype(option);
    // As much as its card says.
    reply.set_times(1);
    reply.set_rescount(getAmount(lord, static_cast<Wish>(option)));
    const int64_t gained = reply.rescount();
    switch (static_cast<Wish>(option)) {
        case Wish::Grain:
            lord.earn({.grain = gained});
            break;
        case Wish::Iron:
            lord.earn({.iron = gained});
            break;
        case Wish::Soul:
            lord.earn({.soul = gained});
            break;
        case Wish::Exploit:
            lord.earn({.exploit = gained});
            break;
    }
    return kDone;
}

}  // namespace

void addWishes(World& world) {
    world.on(grantWish);
}
