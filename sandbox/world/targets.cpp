/*
 * Runs activities in which a lord reaches targets, by diamonds or by his heroes, and claims a
 * reward for each. The targets stand in a fixed table; whether one is locked, ready or claimed is
 * worked out by getStatus when asked, from the lord's counters, his heroes and his list of claims.
 * The show functions and isTargetReady only read this, while claimTargetOf gives the reward and
 * then records the claim. getSpan cuts time into spans, and claims carry theirs, so old ones
 * needn't be cleared when a new span begins.
 */
#include "sandbox/world/Targets.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/activities/TargetActivities.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Activities that reward a lord for what he recharges and spends, and for what becomes of his heroes.

namespace {

// The numbers go into the replies as they are and are compared with the stored status of the daily
// offer, so they must keep their values.
enum TargetStatus { kLocked = 0, kClaimed = 1, kReady = 2 };

using enum TargetActivity;

// One target of an activity. Its id must be unique there, since claimTargetOf searches by it and
// nameClaim builds the claim from it; with a changed id a claimed target would be open again.
struct Offered {
    /// Where diamonds count, how many of them.
    int id;
    Rewards rewards;
    /// So many at least, or better ones.
    HeroesWanted heroes = {.count = 0};
};

// The reference stays good as long as the program runs. An activity without targets gets an empty
// list, which isTargetReady relies on, as it casts whatever number it is given.
const std::vector<Offered>& getTargets(TargetActivity activity) {
    static const std::map<TargetActivity, std::vector<Offered>> kTargets = {
        {Recharge,
         {{60, {{15012, 40000}, {15017, 2}}},
          {300, {{15015, 1}, {15027, 3}, {15010, 50}}},
          {980, {{EquipmentReward{109}}, {15010, 100}, {15012, 200000}}},
          {1980, {{15016, 1}, {15031, 1}, {15010, 300}, {15028, 5}}},
          {3280, {{15016, 3}, {EquipmentReward{416}}, {15010, 500}, {15018, 10}, {15028, 10}}},
          {6480, {{HeroReward{1102131, 1.55f}}}}}},
        {WeeklyRecharge,
         {{120, {{15013, 50}}},
          {300, {{15015, 1}, {15017, 2}}},
          {680, {{15010, 80}, {15015, 2}, {15027, 2}}},
          {1280, {{15016, 1}, {15010, 150}, {15012, 100000}, {15030, 1}}},
          {3280, {{HeroReward{1101531, 1.3f}}}}}},
        {Spending,
         {{100, {{15012, 20000}, {15026, 2}}},
          {500, {{15012, 100000}, {15010, 50}, {15045, 2}}},
          {1500, {{EquipmentReward{9}}, {15010, 150}}},
          {3000, {{15013, 200}, {15016, 1}, {15028, 4}, {15010, 300}}},
          {6000, {{EquipmentReward{23}}}}}},
        {RisingStars,
         {{1, {{15012, 20000}, {15010, 20}}, {1, 1, 3}},
          {2, {{15012, 100000}, {15010, 50}, {15027, 1}}, {1, 2, 3}},
          {3, {{EquipmentReward{210}}, {15010, 100}}, {1, 3, 3}},
          {4, {{15016, 1}, {15010, 300}, {15012, 300000}, {15031, 1}}, {1, 4, 3}},
          {5, {{HeroReward{1102241, 1.6f}}}, {1, 5, 3}}}},
        {HeroQuality,
         {{1, {{15015, 1}}, {3, 1, 2}},
          {2, {{15012, 100000}, {15015, 1}, {15010, 60}}, {3, 2, 3}},
          {3, {{EquipmentReward{315}}, {15010, 120}, {15012, 100000}}, {3, 3, 3}},
          {4, {{15016, 2}, {15010, 300}, {15013, 200}, {15028, 3}}, {2, 4, 3}},
          {5, {{HeroReward{1110641, 1.5f}}}, {2, 5, 2}}}},
    };
    static const std::vector<Offered> kNone;
    const auto found = kTargets.find(activity);
    return found != kTargets.end() ? found->second : kNone;
}

// Each runs for some weeks, and then begins anew. Weeks begin on Monday; the first day of all was a Thursday.

struct Span {
    int64_t begin = 0;
    int64_t end = 0;
};

// Adding 3 makes the count start on the Monday before day 0. On day 20, a Wednesday, 23 % 7 = 2
// leads back to Monday, day 18, and 23 % 14 = 9 to Monday, day 11, for those that run two weeks.
Span getSpan(TargetActivity activity, int64_t now) {
    // Recharge never begins anew: its span is 0 to 0, so each of its targets can be claimed once
    // for good.
    if (activity == Recharge) return {};
    const int days = activity == WeeklyRecharge ? 7 : 14;
    const int64_t today = getStartOfGameDay(now);
    const int64_t begin = today - (getGameDay(now) + 3) % days * kMillisOfDay;
    return {begin, begin + days * kMillisOfDay};
}

/// What was counted in an earlier span counts no more.
int countDiamonds(const Lord& lord, TargetActivity activity, int64_t now) {
    // The weekly and the spending counter are stored with the end of their span. If that isn't the
    // present end, they are worth 0 at once, whether or not anybody has reset them.
    const int64_t end = getSpan(activity, now).end;
    const getWeeklyRechargeActivity& week = lord.state.getweeklyrechargeactivity();
    const getMoneyConsumeActivity& spent = lord.state.getmoneyconsumeactivity();
    switch (activity) {
        case Recharge:
            return lord.getRole().rechargedmoney();
        case WeeklyRecharge:
            return week.endtime() == end ? week.weeklyrecharged() : 0;
        case Spending:
            return spent.endtime() == end ? spent.consumemoney() : 0;
        default:
            return 0;
    }
}

// The last two digits of a hero's variant are compared, and quality weighs more than stars: for
// quality 2 and 3 stars least is 23, so a variant that ends in 31 is enough and one that ends in
// 22 is not.
bool hasHeroes(const Lord& lord, const HeroesWanted& wanted) {
    const int least = wanted.quality * 10 + wanted.stars;
    return std::ranges::count_if(lord.state.getheroesinfo().heroinfo(),
                                 [least](const auto& hero) { return hero.newid() % 100 >= least; }) >= wanted.count;
}

/// All claims are kept in one message.
std::string nameClaim(TargetActivity activity, const Offered& target, int64_t now) {
    // With the beginning of the span in the name, the same target is free again in the next span.
    // The activity's number is in it too and must not change while claims are kept.
    return fmt::format("{}-{}-{}", static_cast<int>(activity), target.id, getSpan(activity, now).begin);
}

TargetStatus getStatus(const Lord& lord, TargetActivity activity, const Offered& target, int64_t now) {
    const auto& claims = lord.state.getrechargeaward().inputmeta();
    // Looked up first, so what was claimed stays claimed even if the lord no longer has the heroes
    // for it.
    if (std::ranges::find(claims, nameClaim(activity, target, now)) != claims.end()) return kClaimed;
    const bool isReached =
        target.heroes.count > 0 ? hasHeroes(lord, target.heroes) : countDiamonds(lord, activity, now) >= target.id;
    return isReached ? kReady : kLocked;
}

// What a message says of a reward. One that is given has a number.

template <class Message>
struct RewardWriter {
    Message& message;
    int amount;

    void operator()(int prop) const {
        auto& told = *message.add_awardprop();
        told.set_propid(prop);
        told.set_propcount(amount);
    }
    void operator()(const EquipmentReward& piece) const {
        auto& told = *message.add_awardequipment();
        told.set_baseequipmentid(piece.kind);
        // Decided when compiled, by the fields the message has: if there is one for an id, it gets
        // that of the piece, which give fills in; otherwise it gets the amount.
        if constexpr (requires { told.set_equipmentid(0); }) {
            told.set_equipmentid(piece.id);
        } else {
            told.set_equipmentcount(amount);
        }
    }
    void operator()(const HeroReward& hero) const {
        auto& told = *message.add_awardhero();
        told.set_baseheroid(hero.variant);
        told.set_initgrowth(hero.growth);
        if constexpr (requires { told.set_heroid(0); }) told.set_heroid(hero.id);
    }
    // std::visit wants an overload for every kind of reward. Resources are neither told nor given
    // here, and the table names none.
    void operator()(RsType /*resource*/) const {}
};

template <class Message>
void tellRewards(const Rewards& rewards, Message& message) {
    for (const Reward& reward : rewards) {
        std::visit(RewardWriter<Message>{message, static_cast<int>(reward.amount)}, reward.what);
    }
}

/// False, and he gets nothing, when he can't lead the hero.
bool give(World& world, Lord& lord, Rewards& rewards) {
    // Heroes come first because only they can fail, when addHero returns 0. That he then gets
    // nothing at all holds as long as a target has one hero at most, as in the table.
    for (Reward& reward : rewards) {
        if (auto* hero = std::get_if<HeroReward>(&reward.what)) {
            hero->id = addHero(world, lord, *rowsOf<BaseHeroEx>().find(hero->variant), hero->growth);
            if (hero->id == 0) return false;
        }
    }
    for (Reward& reward : rewards) {
        if (const int* prop = std::get_if<int>(&reward.what)) lord.addProps(*prop, static_cast<int>(reward.amount));
        if (auto* piece = std::get_if<EquipmentReward>(&reward.what)) {
            // The new id is written into the rewards as well, from where tellRewards takes it for
            // the reply.
            piece->id = world.makeId();
            auto& worn = *lord.getEquipment()->Add();
            worn.set_id(piece->id);
            worn.set_baseequipmentid(piece->kind);
        }
    }
    return true;
}

/// The operands: the lord, and the target.
template <TargetActivity kActivity, class Reply>
int claimTargetOf(const Ask& ask, Reply& reply) {
    Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    const auto& targets = getTargets(kActivity);
    const auto target = std::ranges::find(targets, ask.number(1), &Offered::id);
    if (target == targets.end()) return kUnknown;
    const TargetStatus status = getStatus(lord, kActivity, *target, now);
    if (status != kReady) return status == kClaimed ? kNoneLeft : kNotYet;
    // A copy, since give writes ids into it and the table is shared by all lords.
    Rewards rewards = target->rewards;
    if (!give(ask.world, lord, rewards)) return kTooManyHeroes;
    // Only after everything was given: a lord who has too many heroes can make room and claim
    // again.
    lord.state.mutable_getrechargeaward()->add_inputmeta(nameClaim(kActivity, *target, now));
    tellRewards(rewards, reply);
    return kDone;
}

/// Each target with its status and its rewards; the function adds it to the answer.
template <class Add>
void tellTargets(const Ask& ask, TargetActivity activity, const Add& add) {
    for (const Offered& target : getTargets(activity)) {
        auto& told = *add();
        told.set_status(getStatus(ask.lord(), activity, target, ask.world.now()));
        tellRewards(target.rewards, told);
        // A message has a field either for diamonds or for the target's number; the id serves as
        // both.
        if constexpr (requires { told.set_diamondcount(0); }) {
            told.set_diamondcount(target.id);
        } else {
            told.set_awardid(target.id);
        }
        if constexpr (requires { told.set_herostarnum(0); }) {
            told.set_heroqualitynum(target.heroes.quality);
            told.set_herostarnum(target.heroes.stars);
        }
        // Another shape for the same wish: a list, here with a single entry, that also tells how
        // many heroes are wanted.
        if constexpr (requires { told.add_heroqualitys(); }) {
            auto& heroes = *told.add_heroqualitys();
            heroes.set_heroqualitynum(target.heroes.quality);
            heroes.set_herostarnum(target.heroes.stars);
            heroes.set_aboutheronum(target.heroes.count);
        }
    }
}

template <class Reply>
void tellSpan(const Ask& ask, TargetActivity activity, Reply& reply) {
    const Span span = getSpan(activity, ask.world.now());
    if constexpr (requires { reply.set_starttime(0); }) reply.set_starttime(span.begin);
    reply.set_endtime(span.end);
}

// No span is told, as Recharge has none.
int showRecharge(const Ask& ask, getRechargeAwardsInfo& reply) {
    reply.set_totalrecharged(countDiamonds(ask.lord(), Recharge, ask.world.now()));
    tellTargets(ask, Recharge, [&reply] { return reply.add_rechargeaward(); });
    return kDone;
}

int showWeek(const Ask& ask, getWeeklyRechargeActivity& reply) {
    tellSpan(ask, WeeklyRecharge, reply);
    reply.set_weeklyrecharged(countDiamonds(ask.lord(), WeeklyRecharge, ask.world.now()));
    tellTargets(ask, WeeklyRecharge, [&reply] { return reply.add_rechargeaward(); });
    return kDone;
}

int showSpending(const Ask& ask, getMoneyConsumeActivity& reply) {
    tellSpan(ask, Spending, reply);
    reply.set_consumemoney(countDiamonds(ask.lord(), Spending, ask.world.now()));
    tellTargets(ask, Spending, [&reply] { return reply.add_consumeaward(); });
    return kDone;
}

int showRisingStars(const Ask& ask, getHeroUpStar& reply) {
    tellSpan(ask, RisingStars, reply);
    tellTargets(ask, RisingStars, [&reply] { return reply.add_heroupstaraward(); });
    return kDone;
}

int showHeroQuality(const Ask& ask, getHeroQuality& reply) {
    tellSpan(ask, HeroQuality, reply);
    tellTargets(ask, HeroQuality, [&reply] { return reply.add_heroqualityaward(); });
    return kDone;
}

}  // namespace

// The daily offer has no targets in the table and is judged by its own status and time limit. For
// a number that is no activity the answer is false.
bool isTargetReady(const World& world, const Lord& lord, int activityId) {
    const auto activity = static_cast<TargetActivity>(activityId);
    if (activity == TargetActivity::DailyRecharge) {
        const getDailyRechargeActivity& offer = lord.state.getdailyrechargeactivity();
        return offer.status() == kReady && offer.limittime() > world.now();
    }
    return std::ranges::any_of(getTargets(activity), [&](const Offered& target) {
        return getStatus(lord, activity, target, world.now()) == kReady;
    });
}

void countForWeek(World& world, Lord& lord, int diamonds) {
    // Read before the new end is set, or the diamonds of an old week would count on. After 300
    // last week, 60 now are stored as 60, and 120 more make 180.
    const int before = countDiamonds(lord, WeeklyRecharge, world.now());
    getWeeklyRechargeActivity& week = *lord.state.mutable_getweeklyrechargeactivity();
    week.set_weeklyrecharged(before + diamonds);
    week.set_endtime(getSpan(WeeklyRecharge, world.now()).end);
}

void addTargets(World& world) {
    world.on(showRecharge);
    world.on(showWeek);
    world.on(showSpending);
    world.on(showRisingStars);
    world.on(showHeroQuality);
    world.on(claimTargetOf<Recharge, getRechargeAward>);
    world.on(claimTargetOf<WeeklyRecharge, getWeeklyRechargeAward>);
    world.on(claimTargetOf<Spending, getMoneyConsumeAward>);
    world.on(claimTargetOf<RisingStars, getHeroUpStarAward>);
    world.on(claimTargetOf<HeroQuality, getHeroQualityAward>);
    // Whatever a lord pays is added to what he has spent.
    world.often([](World& world, Lord& player) {
        getMoneyConsumeActivity& spent = *player.state.mutable_getmoneyconsumeactivity();
        const int64_t end = getSpan(Spending, world.now()).end;
        // While the span lasts the sum must stay as it is. When the span changes, or the lord has
        // no record yet, the end moves and the counter starts at 0.
        if (spent.endtime() == end) return;
        spent.set_endtime(end);
        spent.set_consumemoney(0);
    });
}
