/*
 * Lets a lord fight his way through zones of gates. He either enters a zone and attacks it gate by
 * gate, or sweeps it in one request; both ways take the attempt and the price in one place and
 * fight through the same function. The state lives in the first copy entry of his login, which
 * holds the progress of each zone and the run he is in, while the code of his hired troops is kept
 * in his own state. A run has to be begun before a gate can be attacked, and no second one, nor a
 * sweep, starts while it lasts.
 */
#include <algorithm>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseLansquenet.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/CopyDataCfg.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/activities/CopyRules.h"
#include "model/battle/GateBattle.h"
#include "model/shop/Wishes.h"
#include "sandbox/world/Battle.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using CopyBook = loginToCp::CopyInfo;
using Run = CopyBook::Profile;

// Also the answer when there is no offer for the zone and difficulty he names.
constexpr int kNotOpen = 10022;
// Answers two cases: he enters a zone while a run is still going on, or he attacks a gate that
// isn't the next one of his run.
constexpr int kOtherGate = 10024;
constexpr int kNoMoreToBuy = 10033;

// How the login counts attempts. How many were bought today, only the world has to know.
constexpr FreeAction kCopyAttempts{.counter = 6, .most = kMostCopyAttempts, .period = kHour};
constexpr int kCopiesBought = 18;

constexpr int kZones = 10;

/// What a lord may enter: for each zone the hardest difficulty that is open to him, and one more when he has won that
/// as well. Everybody begins with the first zone.
CopyBook& copiesOf(Lord& lord) {
    // Entry and slots are made on first use, so callers may index every zone from 0 to kZones - 1.
    // The reference points into the login, and changes made through it are kept there.
    auto* login = &lord.getLogin();
    CopyBook& copies = login->copyinfo_size() > 0 ? *login->mutable_copyinfo(0) : *login->add_copyinfo();
    while (copies.copyzoneprogress_size() < kZones) copies.add_copyzoneprogress(0);
    copies.set_copyzoneprogress(0, std::max(copies.copyzoneprogress(0), 1));
    return copies;
}

// A zone outside 1 to kZones gives 0, which no difficulty from 1 on can pass in payForCopy.
int getCopyProgress(Lord& lord, int zone) {
    return zone >= 1 && zone <= kZones ? copiesOf(lord).copyzoneprogress(zone - 1) : 0;
}

// Stores one more than the difficulty won. Winning zone 3 at difficulty 2 puts 3 into slot 2 and
// lifts slot 3, which is zone 4, to at least 1. The maximum keeps a later win at an easier
// difficulty from lowering what is open. The zone must lie within 1 to kZones, because it serves
// as an index unchecked.
void conquer(Lord& lord, int zone, int difficulty) {
    CopyBook& copies = copiesOf(lord);
    copies.set_copyzoneprogress(zone - 1, std::max(copies.copyzoneprogress(zone - 1), difficulty + 1));
    if (zone < kZones) copies.set_copyzoneprogress(zone, std::max(copies.copyzoneprogress(zone), 1));
}

// The index of a run is the last gate he has won, 0 at the start, so the next gate is one higher.
// Null means that he has won the last one.
Ref<CopyDataCfg> findNextGate(const Run& run) {
    return CopyDataCfg::create(static_cast<int>(run.copyid()), run.grade(), run.index() + 1);
}

/// Null when he has none. One whose gates are gone is over.
Run* findCopyRun(Lord& lord) {
    // The pointer leads into the login, so it must not be used once the profile list has been
    // cleared.
    auto* runs = copiesOf(lord).mutable_profile();
    if (!runs->empty() && findNextGate(runs->Get(0)) == nullptr) runs->Clear();
    return runs->empty() ? nullptr : runs->Mutable(0);
}

// Gathers what a battle needs to know of him. An unknown hero leaves the leader at its default and
// is not reported, so payForCopy looks for the hero itself. Without a hired kind the teams stay
// empty.
Challenger describeChallenger(const Lord& lord, int64_t heroId, const BaseLansquenet& offer, const Hiring& hiring) {
    Challenger challenger{.house = lord.getRole().racetype()};
    for (const auto& tech : lord.getLogin().techinfo()) {
        // A tech without a status counts as in force; only a status that is set to 0 shuts it out.
        const bool isInForce = !tech.has_techstatus() || tech.techstatus() != 0;
        if (isInForce) challenger.techs.emplace_back(tech.techid(), tech.techlevel());
    }
    const auto* hero =
        findIn(&lord.state.getheroesinfo().heroinfo(), [=](const auto& one) { return one.id() == heroId; });
    if (hero != nullptr) {
        challenger.leader = {hero->newid(),
                             hero->level(),
                             hero->initgrowth(),
                             {{{hero->skillid1(), hero->skilllv1()},
                               {hero->skillid2(), hero->skilllv2()},
                               {hero->skillid3(), hero->skilllv3()}}}};
    }
    const auto kinds = getMercenaries(offer);
    // The position in the list of mercenaries is also the kind that the hiring is asked about, so
    // both must keep the same order.
    for (size_t kind = 0; kind < kinds.size(); ++kind) {
        if (hiring.has(kind)) challenger.teams.emplace_back(kinds[kind].soldierType, kinds[kind].count);
    }
    return challenger;
}

/// The fewer have fallen, the more stars.
int countStars(const battleEnd& battle) {
    // One star is certain, and each full fifth that survives adds one, up to five. With 100 led
    // and 30 fallen it is 1 + 350 / 100, which is 4; without losses it would be 6 and is cut to 5.
    // An empty troop gets 1 and avoids the division by zero.
    int64_t led = 0;
    int64_t fallen = 0;
    for (const auto& team : battle.roleinfo(0).troopinfo(0).teaminfo()) {
        led += team.count();
        fallen += team.countex();
    }
    return led > 0 ? toInt(std::min<int64_t>(1 + 5 * (led - fallen) / led, 5)) : 1;
}

struct GateResult {
    bool hasWon = false;
    /// Only the last gate of a zone gives some.
    int stars = 0;
    // What chance gave at this gate, plus the treasure of the zone if this win brought it.
    int souls = 0;
    GateGain gain;
};

// Pays only while difficulty 1 of the zone has not been won: progress above 1 means that it has.
// The amount follows the lord's level.
int findTreasure(Lord& lord, const CopyDataCfg& gate) {
    if (getCopyProgress(lord, gate.getId()) > 1) return 0;
    return kWishesOfTreasure * getWishAmount(Wish::Soul, {lord.getRole().level(), 0, false});
}

/// The mercenaries meet each gate with full ranks.
GateResult fightForGate(const Ask& ask, const Challenger& challenger, const CopyDataCfg& gate) {
    battleEnd battle = makeGateBattle(challenger, gate);
    GateResult result{.hasWon = decideBattle(battle)};
    // A gate is the last when there is no row with the next gate number for the same zone and
    // difficulty.
    const bool isLast = CopyDataCfg::create(gate.getId(), gate.getType(), gate.getGate() + 1) == nullptr;
    if (result.hasWon) {
        noteFeat(ask.lord(), FeatKind::Stage);
        noteDeed(ask.world, ask.lord(), "startCopy", {.stage = &gate});
        // The probability counts in ten-thousandths, so 2500 would give souls for about one win in
        // four.
        if (ask.world.random(10000) < gate.getSoulProbability()) result.souls = gate.getSoul();
        if (isLast) {
            result.stars = countStars(battle);
            // This has to come before conquer, which raises the progress above 1 and would make
            // findTreasure return 0 even for the first win.
            result.souls += findTreasure(ask.lord(), gate);
            conquer(ask.lord(), gate.getId(), gate.getType());
        }
    }
    // A lost gate passes through here as well: the gain is worked out from the defeat with 0
    // stars, and no souls are added.
    result.gain = getGateGain(gate, result.hasWon, result.stars);
    ask.lord().earn({.coin = result.gain.coins, .soul = result.souls, .experience = result.gain.experience});
    return result;
}

/// What a lord wants to do in a zone. The operands: the lord, his hero, the zone, the difficulty, whom he hires, and
/// whether he pays diamonds for what he lacks in coins.
struct Expedition {
    // Operand 0 is the lord, so his wishes start at 1. beginCopy and sweepCopy read the same
    // order.
    explicit Expedition(const Ask& ask)
        : heroId(ask.number(1)),
          zone(static_cast<int>(ask.number(2))),
          difficulty(static_cast<int>(ask.number(3))),
          hiring(static_cast<int>(ask.number(4))),
          paysDiamonds(ask.flag(5)) {}

    int64_t heroId;
    int zone;
    int difficulty;
    Hiring hiring;
    bool paysDiamonds;
};

/// Takes an attempt and the price, or tells why not, and takes nothing.
int payForCopy(const Ask& ask, const Expedition& plan, const BaseLansquenet* offer) {
    Lord& lord = ask.lord();
    const auto& heroes = lord.state.getheroesinfo().heroinfo();
    // Every check stands before the payment, and the payment before the use of the attempt, so a
    // refusal at any step costs him nothing.
    if (findCopyRun(lord) != nullptr) return kOtherGate;
    if (offer == nullptr || plan.difficulty > getCopyProgress(lord, plan.zone)) return kNotOpen;
    const bool hasHero = findIn(&heroes, [&](const auto& one) { return one.id() == plan.heroId; }) != nullptr;
    const Challenger challenger = describeChallenger(lord, plan.heroId, *offer, plan.hiring);
    // Empty teams mean that he hired none of the kinds on offer.
    if (!hasHero || challenger.teams.empty()) return kUnknown;
    if (countFree(lord, kCopyAttempts, ask.world.now()) <= 0) return kNoneLeft;
    const HiringPrice asked = getHiringPrice(*offer, plan.hiring);
    // Both forms are a pair of coins and diamonds; his flag only decides whether the price is
    // converted before he pays.
    const auto [coins, diamonds] = plan.paysDiamonds ? asked.inDiamonds() : asked;
    if (!lord.pay({.coin = coins, .diamonds = diamonds})) return kTooPoor;
    useFree(lord, kCopyAttempts, ask.world.now());
    return kDone;
}

int beginCopy(const Ask& ask, readyCopy&) {
    Lord& lord = ask.lord();
    const Expedition plan(ask);
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(plan.zone, plan.difficulty);
    const int status = payForCopy(ask, plan, offer.get());
    if (status != kDone) return status;
    // payForCopy has made sure that no run is left, so this one becomes the first entry, the one
    // that findCopyRun reads.
    Run& run = *copiesOf(lord).add_profile();
    run.set_copyid(plan.zone);
    run.set_grade(plan.difficulty);
    run.set_index(0);
    run.set_heroid(plan.heroId);
    run.set_dimensions(getTroopSize(*offer));
    // Whom he has hired is kept with his state.
    auto& hired = *lord.state.mutable_readycopy();
    // The old code has to go first, since attackGate reads only the first entry.
    hired.clear_inputmeta();
    hired.add_inputmeta(std::to_string(plan.hiring.getCode()));
    return kDone;
}

/// The operands: the lord, and the gate.
int attackGate(const Ask& ask, startCopy& reply) {
    Lord& lord = ask.lord();
    Run* run = findCopyRun(lord);
    // After gate 2 only 3 is accepted, so a request repeated after a win is refused instead of
    // fought twice.
    if (run == nullptr || ask.number(1) != run->index() + 1) return kOtherGate;
    // Cannot be null here, because findCopyRun drops a run that has no next gate.
    const Ref<CopyDataCfg> gate = findNextGate(*run);
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(gate->getId(), gate->getType());
    const auto& hired = lord.state.readycopy().inputmeta();
    // Without a stored code he fights with the first kind.
    const Hiring hiring(hired.empty() ? Hiring::kFirstKind : std::atoi(hired[0].c_str()));
    const Challenger challenger = describeChallenger(lord, run->heroid(), *offer, hiring);
    const GateResult result = fightForGate(ask, challenger, *gate);

    if (result.hasWon) run->set_index(gate->getGate());
    // After a win this is the gate that follows, after a defeat the one he has just lost.
    reply.set_index(run->index() + 1);
    reply.set_soulpiecenum(result.souls);
    if (result.stars > 0) reply.set_starlevel(result.stars);
    // These are the ranks he went in with, not the survivors.
    for (const auto& [soldierType, count] : challenger.teams) {
        auto& team = *reply.add_teaminfo();
        team.set_soldiertype(soldierType);
        team.set_count(count);
    }
    // A defeat ends the run just as the last gate does. Clearing comes last, because run points
    // into this list.
    if (!result.hasWon || findNextGate(*run) == nullptr) copiesOf(lord).clear_profile();
    return kDone;
}

/// Gate after gate, until one holds.
int sweepCopy(const Ask& ask, autoChallengeCopy& reply) {
    const Expedition plan(ask);
    const BaseVip* vip = rowsOf<BaseVip>().find(ask.lord().getRole().viplevel());
    // The level is checked before payForCopy, so a lord without the privilege loses neither
    // attempt nor price.
    if (vip == nullptr || !vip->getAutoChallengeCopy()) return kTooLow;
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(plan.zone, plan.difficulty);
    const int status = payForCopy(ask, plan, offer.get());
    if (status != kDone) return status;
    const Challenger challenger = describeChallenger(ask.lord(), plan.heroId, *offer, plan.hiring);
    int64_t coins = 0;
    int64_t experience = 0;
    int souls = 0;
    GateResult result{.hasWon = true};
    for (const Ref<CopyDataCfg>& gate : CopyDataCfg::createAll(plan.zone, plan.difficulty)) {
        // Gates count from 1, as in a run; a row numbered 0 is not fought.
        if (gate->getGate() == 0) continue;
        result = fightForGate(ask, challenger, *gate);
        // fightForGate has already credited each gate. These sums only tell him the total, and
        // earning them again would pay twice.
        coins += result.gain.coins;
        experience += result.gain.experience;
        souls += result.souls;
        if (!result.hasWon) break;
    }
    reply.set_addcoin(toInt(coins));
    reply.set_addexp(toInt(experience));
    reply.set_soulpiecenum(souls);
    // Comes from the last gate fought, so a sweep that is stopped earlier reports 0 stars.
    reply.set_starlevel(result.stars);
    return kDone;
}

int buyCopyAttempt(const Ask& ask, buyCopyTimes&) {
    Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    const BaseVip* vip = rowsOf<BaseVip>().find(lord.getRole().viplevel());
    // Without a row for his VIP level the limit is 0, and he can buy none.
    if (countToday(lord, kCopiesBought, now) >= (vip != nullptr ? vip->getCountCopy() : 0)) return kNoMoreToBuy;
    // A full store of attempts is refused before he pays, as there would be no room for the new
    // one.
    if (countFree(lord, kCopyAttempts, now) >= kCopyAttempts.most) return kRefused;
    if (!lord.pay({.diamonds = kCopyAttemptPrice})) return kTooPoor;
    addFree(lord, kCopyAttempts, now);
    countOneMore(lord, kCopiesBought, now);
    return kDone;
}

int tellCopies(const Ask& ask, getChallengeType& reply) {
    // Progress goes one past the hardest difficulty once that is won, a step only the world needs,
    // so the client is told the capped value.
    for (const int open : copiesOf(ask.lord()).copyzoneprogress())
        reply.add_copyzoneprogress(std::min(open, kCopyDifficulties));
    if (const Run* run = findCopyRun(ask.lord())) {
        auto& told = *reply.add_profile();
        told.set_copyid(static_cast<int>(run->copyid()));
        told.set_grade(run->grade());
        told.set_index(run->index());
        told.set_heroid(run->heroid());
        told.set_dimensions(run->dimensions());
    }
    return kDone;
}

/// The operands: the lord, and the mission.
int checkCopyTask(const Ask& ask, checkCopyTaskFinish&) {
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(static_cast<int>(ask.number(1)));
    if (mission == nullptr) return kUnknown;
    return hasPassedGate(ask.lord(), *mission) ? kDone : kNotYet;
}

}  // namespace

// True once the whole zone is won at that difficulty, or while a run there has come far enough.
// For difficulty 2 and gate 5, progress 3 is enough, and so is a current run with index 5. Single
// gates are remembered only by the run, so they stop counting when it ends in defeat.
bool hasPassedGate(Lord& lord, const MissionPrimaryCfg& mission) {
    const int zone = mission.getJudgeId1();
    const int difficulty = mission.getJudge1_value1();
    if (getCopyProgress(lord, zone) > difficulty) return true;
    const Run* run = findCopyRun(lord);
    return run != nullptr && run->copyid() == zone && run->grade() == difficulty &&
           run->index() >= mission.getJudge1_value2();
}

void addCopies(World& world) {
    world.on(beginCopy);
    world.on(attackGate);
    world.on(sweepCopy);
    world.on(buyCopyAttempt);
    world.on(tellCopies);
    world.on(checkCopyTask);
}
