/*
 * Keeps the player's one run through a copy in step with the server. A run comes from the login,
 * from the map of the zones or from setOut; attack then moves it on gate by gate until a loss or
 * the last gate clears it. Costs and gains are booked here from the rules in CopyRules, in the
 * functions that take the server's answers. These hold a Ref to the run, so it outlives whoever
 * has asked. When the server answers with kOtherRun, the run is read anew.
 */
#include "model/activities/CopyRun.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/rows/BaseLansquenet.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The server has another gate next, or a run that the player has not heard of.
constexpr int kOtherRun = 10024;

/// The login and the map of the zones tell of it in the same words.
template <class Copies>
ProfileData readRun(const Copies& copies) {
    // An empty ProfileData has id 0, which hasBegun takes for no run.
    if (copies.profile_size() == 0) return {};
    const auto& profile = copies.profile(0);
    if (profile.copyid() == 0) return {};
    // Widened before the addition, so that the largest index can't overflow.
    const int next = toInt(int64_t{profile.index()} + 1);
    // The index is the last gate won, and attack asks for the one after it. A run is kept only if
    // that gate has a row: with index 4, gate 5 must exist.
    if (next < 1 || CopyDataCfg::create(toInt(int64_t{profile.copyid()}), profile.grade(), next) == nullptr) {
        LOG_WARN("A run to nowhere is forgotten: %s", profile.ShortDebugString());
        return {};
    }
    // Zones count from 1 but the list of progress from 0, so copy 3 looks at entry 2. An entry of
    // 1 means that only the first difficulty is open.
    const auto zone = static_cast<int>(profile.copyid() - 1);
    const bool isFirstTime = zone < copies.copyzoneprogress_size() && copies.copyzoneprogress(zone) == 1;
    return {profile.copyid(), profile.grade(), profile.heroid(), profile.index(), profile.dimensions(), isFirstTime};
}

// Setting out and sweeping send the same operands in the same order. The hired kinds travel as
// their decimal code, such as 1010.
Operands getOperands(const CopyPlan& plan) {
    return {getMyRoleId(), plan.heroId, plan.zone, plan.difficulty, plan.hired.getCode(), plan.paysDiamonds};
}

/// One attempt, and what the mercenaries ask for.
void pay(const CopyPlan& plan) {
    // The attempt is used up even when there is no row for the mercenaries; only their price is
    // left out then.
    CoolingManager::sharedInstance()->reduceAttCopyCount();
    const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(plan.zone, plan.difficulty);
    if (offer == nullptr) return LOG_ERROR("No mercenaries for zone %d, difficulty %d", plan.zone, plan.difficulty);
    const HiringPrice price = getHiringPrice(*offer, plan.hired);
    // Either way both numbers are booked: inDiamonds leaves 0 coins, while the plain price can
    // hold coins and diamonds side by side.
    const auto [coins, diamonds] = plan.paysDiamonds ? price.inDiamonds() : price;
    changeResoure(RsType::Coin, -coins);
    changeResoure(RsType::Diamond, -diamonds);
}

// Without a MissionManager the victory goes untold.
void tellOfVictory(const CopyDataCfg& gate) {
    if (MissionManager* missions = MissionManager::sharedInstance())
        missions->testFinish("startCopy", {.stage = &gate});
}

}  // namespace

std::string CopyRun::profileToString() const {
    return formatStr("id=%lld,level=%d,heroid=%lld,gate=%d,troopSize=%d", m_oCopyData.id, m_oCopyData.level,
                     m_oCopyData.heroid, m_oCopyData.gate, m_oCopyData.troopSize);
}

void CopyRun::read(const loginToCp_CopyInfo& copies) {
    m_oCopyData = readRun(copies);
}

void CopyRun::reqProgress(const Callback<int, Progress>& answered) {
    requestChange("getChallengeType", {getMyRoleId()}, answered, [self = Ref(this)](const getChallengeType& copies) {
        self->m_oCopyData = readRun(copies);
        return Progress(copies.copyzoneprogress().begin(), copies.copyzoneprogress().end());
    });
}

void CopyRun::setOut(const CopyPlan& plan, const Callback<int>& answered) {
    const auto tell = [this, answered](int status) {
        // An unknown run is no failure yet: findRun looks it up first and answers in place of this
        // call.
        status == kOtherRun ? findRun(answered) : (void)answered(status);
    };
    requestChange("readyCopy", getOperands(plan), Callback<int>{this, tell}, [self = Ref(this), plan] {
        pay(plan);
        const Ref<BaseLansquenet> offer = BaseLansquenet::createWithId(plan.zone, plan.difficulty);
        // The gate is left out and so starts at 0, which makes attack ask for gate 1.
        self->m_oCopyData = {.id = plan.zone,
                             .level = plan.difficulty,
                             .heroid = plan.heroId,
                             .troopSize = offer != nullptr ? getTroopSize(*offer) : 0,
                             .isOpenDialog = plan.isFirstTime};
        self->m_vecTeams = offer != nullptr ? listHired(*offer, plan.hired) : std::vector<std::pair<int, int>>();
    });
}

void CopyRun::findRun(const Callback<int>& answered) {
    // What counts is whether a run is kept after the request, not the status of the request
    // itself. Without one the caller hears the status that led here.
    reqProgress({this, [this, answered] { answered(hasBegun() ? iSUCCESS : kOtherRun); }});
}

void CopyRun::attack(const Callback<int, GateFight>& answered) {
    const auto lookAgain = [this, answered](int status, const GateFight& fight) {
        // Nobody waits for this one; it only brings the kept run up to date, and the caller still
        // hears kOtherRun.
        if (status == kOtherRun) reqProgress({});
        answered(status, fight);
    };
    // The run is copied when the request is made, so the answer is judged by the gate that was
    // asked for, even if the kept run has changed since.
    requestChange("startCopy", {getMyRoleId(), m_oCopyData.gate + 1}, Callback<int, GateFight>{this, lookAgain},
                  [self = Ref(this), run = m_oCopyData](const startCopy& reply) { return self->apply(run, reply); });
}

GateFight CopyRun::apply(const ProfileData& run, const startCopy& result) {
    const int gate = run.gate + 1;
    const auto zone = static_cast<int>(run.id);
    const Ref<CopyDataCfg> row = CopyDataCfg::create(zone, run.level, gate);
    // The kept run stays as it was, nothing is granted, and the caller gets a fight whose gate is
    // null.
    if (!result.has_index() || result.teaminfo().empty() || row == nullptr) {
        LOG_ERROR("Nothing can be told of gate %d: %s", gate, result.ShortDebugString());
        return {};
    }
    GateFight fight{.gate = row,
                    .hasWon = result.index() == gate + 1,
                    .isLast = CopyDataCfg::create(zone, run.level, gate + 1) == nullptr,
                    .souls = result.soulpiecenum(),
                    .stars = result.starlevel()};
    for (const auto& team : result.teaminfo()) fight.teams.emplace_back(team.soldiertype(), team.count());
    m_vecTeams = fight.teams;

    // Only a victory with another gate behind it carries the run on. A loss ends it just as the
    // last gate does; the teams remain in the fight for whoever shows it.
    if (fight.hasWon && !fight.isLast) {
        m_oCopyData.gate = gate;
    } else {
        m_oCopyData = {};
        m_vecTeams.clear();
    }
    const GateGain gain = getGateGain(*row, fight.hasWon, fight.stars);
    grant({{RsType::Soul, fight.souls}, {RsType::Coin, gain.coins}, {RsType::Experience, gain.experience}});
    if (fight.hasWon) tellOfVictory(*row);
    return fight;
}

void CopyRun::sweep(const CopyPlan& plan, const Callback<int, SweepResult>& answered) {
    requestChange(
        "autoChallengeCopy", getOperands(plan), answered, [self = Ref(this), plan](const autoChallengeCopy& won) {
            pay(plan);
            // A sweep takes the whole zone at once, so no run is left to go on with.
            self->m_oCopyData = {};
            const SweepResult result{won.starlevel(), won.addcoin(), won.soulpiecenum(), won.addexp()};
            grant(
                {{RsType::Coin, result.coins}, {RsType::Soul, result.souls}, {RsType::Experience, result.experience}});
            const auto gates = CopyDataCfg::createAll(plan.zone, plan.difficulty);
            // The last gate stands for the whole zone, as if it had been won in a run.
            if (result.stars > 0 && !gates.empty()) tellOfVictory(*gates.back());
            return result;
        });
}

void CopyRun::buyAttempt(const Callback<int>& answered) {
    requestChange("buyCopyTimes", {getMyRoleId()}, answered, [] {
        changeResoure(RsType::Diamond, -kCopyAttemptPrice);
        CoolingManager::sharedInstance()->addingAttCopyCount();
    });
}
