/*
 * Brings the server's answers about target activities into one TargetOffer, and claims what the
 * targets bring. readTargetOffer looks at which payload the reply carries and passes its list
 * through readTargets to readTarget. claimTarget pairs the activity with a message name and the
 * accessor of its payload; claim then reads the rewards from the answer, grants them and returns
 * them for the callback. The daily recharge takes its own path both ways, through readDay and
 * claimRechargeEvent.
 */
#include "model/activities/TargetActivities.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/shop/Awards.h"
#include "model/shop/RechargeEvent.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// The award messages differ in their fields, so what a message has is tested at compile time. One
// with neither diamondcount() nor awardid() doesn't compile.
template <class Told>
ActivityTarget readTarget(const Told& told) {
    ActivityTarget read{{.state = toTargetState(told.status()), .rewards = readAwards(told)}};
    if constexpr (requires { told.diamondcount(); }) {
        read.target.id = told.diamondcount();
    } else {
        read.target.id = told.awardid();
    }
    if constexpr (requires { told.herostarnum(); }) {
        // Such a message names no number of heroes, so count keeps its default of 1.
        read.heroes.push_back({.quality = told.heroqualitynum(), .stars = told.herostarnum()});
    }
    if constexpr (requires { told.heroqualitys(); }) {
        for (const auto& one : told.heroqualitys()) {
            // Filled by position: count, quality, stars. All three are ints, so a swap would
            // compile unnoticed.
            read.heroes.push_back({one.aboutheronum(), one.heroqualitynum(), one.herostarnum()});
        }
    }
    return read;
}

template <class List>
std::vector<ActivityTarget> readTargets(const List& told) {
    std::vector<ActivityTarget> targets;
    for (const auto& one : told) targets.push_back(readTarget(one));
    return targets;
}

/// The day's offer is a single target.
TargetOffer readDay(const getDailyRechargeActivity& told) {
    // The purchase count takes the place of the id here.
    const Target target{told.buycount(), toTargetState(told.status()), readAwards(told)};
    return {.diamonds = told.dayrecharge(), .endTime = told.limittime(), .targets = {{target}}};
}

// Reply is deduced from the accessor, so one template serves messages of different types. The
// accessor is captured by value, as the answer may come after this call has returned.
template <class Reply>
void claim(MessageName message, const Reply& (args::*payload)() const, int64_t target,
           const Callback<int, Rewards>& answered) {
    requestChange(message, {getMyRoleId(), target}, answered, [payload](const args& reply) {
        Rewards given = readAwards((reply.*payload)());
        grant(given, Gain::Quiet);
        return given;
    });
}

}  // namespace

// The last payload is taken without a test: a reply with none of the six reads as hero quality,
// and protobuf's default message then gives zeros and no targets.
TargetOffer readTargetOffer(const args& reply) {
    if (reply.has_getdailyrechargeactivity()) return readDay(reply.getdailyrechargeactivity());
    if (reply.has_getrechargeawardsinfo()) {
        const auto& told = reply.getrechargeawardsinfo();
        return {.diamonds = told.totalrecharged(), .targets = readTargets(told.rechargeaward())};
    }
    if (reply.has_getweeklyrechargeactivity()) {
        const auto& told = reply.getweeklyrechargeactivity();
        return {.diamonds = told.weeklyrecharged(),
                .endTime = told.endtime(),
                .targets = readTargets(told.rechargeaward())};
    }
    if (reply.has_getmoneyconsumeactivity()) {
        const auto& told = reply.getmoneyconsumeactivity();
        return {told.consumemoney(), told.starttime(), told.endtime(), readTargets(told.consumeaward())};
    }
    if (reply.has_getheroupstar()) {
        const auto& told = reply.getheroupstar();
        return {0, told.starttime(), told.endtime(), readTargets(told.heroupstaraward())};
    }
    const auto& told = reply.getheroquality();
    return {0, told.starttime(), told.endtime(), readTargets(told.heroqualityaward())};
}

// The daily recharge has a single target, so the target's id isn't passed on for it.
void claimTarget(TargetActivity activity, int64_t target, const Callback<int, Rewards>& answered) {
    switch (activity) {
        case TargetActivity::Recharge:
            return claim("getRechargeAward", &args::getrechargeaward, target, answered);
        case TargetActivity::WeeklyRecharge:
            return claim("getWeeklyRechargeAward", &args::getweeklyrechargeaward, target, answered);
        case TargetActivity::DailyRecharge:
            return claimRechargeEvent(answered);
        case TargetActivity::Spending:
            return claim("getMoneyConsumeAward", &args::getmoneyconsumeaward, target, answered);
        case TargetActivity::RisingStars:
            return claim("getHeroUpStarAward", &args::getheroupstaraward, target, answered);
        case TargetActivity::HeroQuality:
            return claim("getHeroQualityAward", &args::getheroqualityaward, target, answered);
    }
}
