/*
 * Lists the running activities with a mark on those that have a reward waiting, and pays out some
 * of them: the first recharge, two daily cards and gift codes. What a lord has claimed is recorded
 * in his own state, in the messages that belong to each reward, and both the claims and the marks
 * of the list are decided from it. A timed work compares the list once a second and sends it to
 * the player when it has changed.
 */
#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/guide/MissionIds.h"
#include "sandbox/world/Targets.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// Those that run. 14 and 17 have not begun.
constexpr int kOpenActivities[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 16, 18};
/// Rare treasures, the beast, the horde and the contest of the lords: nobody can take part who has just come.
constexpr int kForGrownLords[] = {1, 6, 7, 8};

// The first recharge wins a hero, and coins.

constexpr int kFirstHero = 1101942;
constexpr float kFirstHeroGrowth = 1.6f;
constexpr int kFirstCoins = 50'000;

// The hero's id, stored when he is claimed, is the record of the claim.
bool hasFirstHero(const Lord& lord) {
    return lord.state.getheroaward().has_heroid();
}
bool canClaimFirstHero(const Lord& lord) {
    return lord.getRole().rechargedmoney() > 0 && !hasFirstHero(lord);
}

int showFirstRecharge(const Ask& ask, getFirstRechargeInfo& reply) {
    constexpr int kClaimed = 1;
    constexpr int kReady = 2;
    reply.set_moneytimes(2);
    reply.set_awardcoin(kFirstCoins);
    reply.set_baseheroid(kFirstHero);
    reply.set_heroinitgrowth(kFirstHeroGrowth);
    // Claimed is asked first; 0 means that he has not recharged yet.
    reply.set_status(hasFirstHero(ask.lord()) ? kClaimed : canClaimFirstHero(ask.lord()) ? kReady : 0);
    return kDone;
}

/// The coins come as a gift.
int claimFirstHero(const Ask& ask, getHeroAward& reply) {
    constexpr int kCoins = 15012;
    Lord& lord = ask.lord();
    // Two refusals are told apart: kUnknown when the hero was claimed before, kNotYet when nothing
    // has been recharged.
    if (!canClaimFirstHero(lord)) return hasFirstHero(lord) ? kUnknown : kNotYet;
    const int64_t id = addHero(ask.world, lord, *rowsOf<BaseHeroEx>().find(kFirstHero), kFirstHeroGrowth);
    // Nothing is recorded and no coins are given at this point, so the lord can claim again once
    // he has room.
    if (id == 0) return kTooManyHeroes;
    reply.set_heroid(id);
    reply.set_initgrowth(kFirstHeroGrowth);
    // From here on hasFirstHero() holds, and a second claim is refused.
    lord.state.mutable_getheroaward()->set_heroid(id);
    give(ask.world, lord, kCoins, kFirstCoins);
    return kDone;
}

// Cards bring diamonds once a day. The month card ends with the last day that it pays for.

constexpr int kMonthDiamonds = 100;
constexpr int kSupremeDiamonds = 80;

bool isPaid(int64_t lastTime, int64_t now) {
    // Goes by the game day, not by 24 hours: a card paid one minute before the day begins can be
    // paid again one minute after.
    return lastTime >= getStartOfGameDay(now);
}
bool runsMonthCard(const Lord& lord, int64_t now) {
    // A lord who never had the card has no end time stored, and so no running card.
    return lord.state.getmooncardinfo().pastduetime() > now;
}

int showMonthCard(const Ask& ask, getMoonCardInfo& reply) {
    reply = ask.lord().state.getmooncardinfo();
    reply.set_awarddiamond(kMonthDiamonds);
    return kDone;
}

int showSupremeCard(const Ask& ask, getPreciousCardInfo& reply) {
    constexpr int kNoCard = -1;
    const Lord& lord = ask.lord();
    // A time of -1 tells that he has no card at all; with a card the stored time is sent, even if
    // nothing was paid yet.
    reply.set_lastgettime(lord.getRole().haspreciouscard() ? lord.state.getpreciouscardinfo().lastgettime() : kNoCard);
    reply.set_awarddiamond(kSupremeDiamonds);
    return kDone;
}

/// The day's diamonds, of either card's message.
template <class Card>
int payCard(const Ask& ask, Card& card, int diamonds) {
    // The card must be the message in the lord's own state, not a copy, or the time set below
    // would be lost and the card would pay again. A second try on the same game day gets kUnknown.
    if (isPaid(card.lastgettime(), ask.world.now())) return kUnknown;
    card.set_lastgettime(ask.world.now());
    ask.lord().earn({.diamonds = diamonds});
    return kDone;
}

int payMonthCard(const Ask& ask, getMoonCardAward& /*reply*/) {
    // Checked here because payCard() knows only the last payment, not whether the card still runs.
    if (!runsMonthCard(ask.lord(), ask.world.now())) return kRefused;
    return payCard(ask, *ask.lord().state.mutable_getmooncardinfo(), kMonthDiamonds);
}

int paySupremeCard(const Ask& ask, getPreciousCardAward& reply) {
    if (!ask.lord().getRole().haspreciouscard()) return kRefused;
    // Set before payCard() decides, so the amount is also there when the day was paid already.
    reply.set_awarddiamond(kSupremeDiamonds);
    return payCard(ask, *ask.lord().state.mutable_getpreciouscardinfo(), kSupremeDiamonds);
}

// Gift codes. Each lord can use each of them once.

struct GiftProp {
    // A count of 0 marks an unused place in the array of a code.
    int id = 0;
    int count = 0;
};
struct GiftCode {
    std::string_view code;
    std::array<GiftProp, 5> props;
};
// Codes with fewer than five props leave the other places zeroed: WELCOME has two props and three
// empty places.
constexpr GiftCode kGiftCodes[] = {
    {"WELCOME", {{{15001, 2}, {15003, 2}}}},
    {"HARVEST", {{{15001, 5}, {15003, 5}, {15017, 2}, {15026, 2}, {15010, 50}}}},
    {"MAMMOTH", {{{15016, 1}}}},
};

/// The operands: the lord, and the code as he has typed it.
int takeGift(const Ask& ask, useActivationCode& reply) {
    const std::string typed = ask.text(1);
    // The text must match exactly, capitals included.
    const auto* gift = std::ranges::find(kGiftCodes, typed, &GiftCode::code);
    if (gift == std::end(kGiftCodes)) return kNoSuchCode;
    // The lord's copy of this message serves as his list of used codes: each code he redeems is
    // added to its inputMeta. It is saved with his state, so a code stays used after a restart.
    auto* used = ask.lord().state.mutable_useactivationcode()->mutable_inputmeta();
    if (findIn(used, [&typed](const std::string& one) { return one == typed; }) != nullptr) return kUsedCode;
    *used->Add() = typed;
    // The reply names just what is added to the lord's props, so the two must stay in step.
    for (const GiftProp& prop : gift->props) {
        if (prop.count == 0) continue;
        auto& gained = *reply.add_props();
        gained.set_propid(prop.id);
        gained.set_quantity(prop.count);
        ask.lord().addProps(prop.id, prop.count);
    }
    return kDone;
}

// The list.

bool hasReward(const Ask& ask, int activity) {
    const Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    // The cases for the cards and the first hero ask the same conditions as the claims above, so a
    // mark goes out once its reward is taken. Ids without a case of their own are left to
    // isTargetReady().
    switch (activity) {
        case 3:
            return runsMonthCard(lord, now) && !isPaid(lord.state.getmooncardinfo().lastgettime(), now);
        case 5:
            return canClaimFirstHero(lord);
        case 11:
            return lord.getRole().haspreciouscard() && !isPaid(lord.state.getpreciouscardinfo().lastgettime(), now);
        case 12:
            return canClaimWeek(ask.world, lord);
        default:
            return isTargetReady(ask.world, lord, activity);
    }
}

int listActivities(const Ask& ask, getActivity& reply) {
    // Up to and including that level, four of the fifteen activities are left out, and eleven
    // remain.
    const bool isNew = ask.lord().getRole().level() <= kLastPointedLevel;
    for (const int id : kOpenActivities) {
        if (isNew && std::ranges::count(kForGrownLords, id) > 0) continue;
        auto& activity = *reply.add_activity();
        activity.set_activityid(id);
        activity.set_status(hasReward(ask, id) ? 1 : 0);
    }
    return kDone;
}

}  // namespace

void prolongMonthCard(Lord& lord, int64_t now) {
    constexpr int64_t kMonth = 30 * kMillisOfDay;
    getMoonCardInfo& card = *lord.state.mutable_getmooncardinfo();
    // A running card gets 30 days on top of its end. Otherwise the count starts one millisecond
    // before today's game day, so a card bought on day 1 ends just before day 31 begins and covers
    // days 1 to 30.
    const int64_t from = runsMonthCard(lord, now) ? card.pastduetime() : getStartOfGameDay(now) - 1;
    card.set_pastduetime(from + kMonth);
}

void addActivities(World& world) {
    // Whoever plays hears when there is another reward, or one less.
    constexpr int64_t kBetweenLooks = 1000;
    // The last list is remembered in the function itself, one for the world and not one for each
    // lord.
    world.every(kBetweenLooks, [told = std::string()](World& world, Lord& player) mutable {
        getActivity list;
        // The status is set before the list is turned into text, and wrap() keeps it. No operands
        // are needed, since listActivities reads none.
        list.set_operatestatus(listActivities({world, &player, {}}, list));
        // The guid is part of the text, so another player counts as a change even if his list is
        // the same.
        const std::string news = player.getLogin().guid() + list.SerializeAsString();
        const std::string before = std::exchange(told, news);
        // The first look only remembers, as there is nothing to compare with yet.
        if (!before.empty() && before != news) world.tell(player, list);
    });
    world.on(listActivities);
    world.on(showFirstRecharge);
    world.on(claimFirstHero);
    world.on(showMonthCard);
    world.on(payMonthCard);
    world.on(showSupremeCard);
    world.on(paySupremeCard);
    world.on(takeGift);
}
