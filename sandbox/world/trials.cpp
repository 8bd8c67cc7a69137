/*
 * Runs the trial tower: who may fight on a floor, what a win brings, and who may open the floor's
 * chests. A request to prepare leaves the floor and the side in the lord's state, where findTrial
 * reads them back for the battle. When it is over, endTrial counts the attempt and records a floor
 * won for the first time. Those records decide which played lords are ranked on a floor, and the
 * places in that ranking decide whose the chests are.
 */
#include <algorithm>

#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseTrial.h"
#include "model/activities/TrialChests.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kNoAttemptsLeft = 11001;
// The lord's counter that countToday starts afresh and endTrial raises.
constexpr int kFoughtToday = 15;
constexpr int kAttempts = 3;

// What a lord is told of a chest.
constexpr int kOthersChest = 0;
constexpr int kHisChest = 1;
constexpr int kOpenedChest = 2;

bool reaches(const Lord& lord, int64_t stair) {
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    // A level without a row in the table reaches no floor at all.
    return stair > 0 && lord.getRole().level() >= 30 && grants != nullptr && stair <= grants->getCharlangeLevel();
}

loginToCp::WelfareQueueInfo& countToday(const World& world, Lord& lord) {
    auto& fought = lord.getCounter(kFoughtToday);
    // The old time must be compared before it is overwritten, or yesterday's fights would count
    // on. There is no reset at midnight: the first call on a new game day does it.
    if (getGameDay(fought.lasttime()) != getGameDay(world.now())) fought.set_remaincount(0);
    fought.set_lasttime(world.now());
    return fought;
}

/// The operands: the lord, the floor, and whether he attacks.
int prepare(const Ask& ask, prepareTryBattle&) {
    if (!reaches(ask.lord(), ask.number(1))) return kTooLow;
    // In spite of its name the count goes up with the fights, so 3 means that none are left.
    // Preparing uses up nothing; endTrial does the counting.
    if (countToday(ask.world, ask.lord()).remaincount() >= kAttempts) return kNoAttemptsLeft;
    auto& prepared = *ask.lord().state.mutable_preparetrybattle();
    // Without this a second request would leave four entries, and findTrial accepts exactly two.
    prepared.clear_inputmeta();
    for (const size_t operand : {1, 2}) prepared.add_inputmeta(ask.text(operand));
    return kDone;
}

/// The floors where a lord has won are kept with him.
bool hasWon(const Lord& lord, int64_t stair) {
    return std::ranges::count(lord.state.gettryranklist().inputmeta(), std::to_string(stair)) > 0;
}

/// Whoever lives here has won as far up as he is let. The strongest comes first.
std::vector<const Lord*> rank(const World& world, int64_t stair) {
    std::vector<const Lord*> lords;
    for (const auto& lord : world.getLords()) {
        const bool isPlayed = !lord->getAccount().empty();
        if (isPlayed ? hasWon(*lord, stair) : reaches(*lord, stair)) lords.push_back(lord.get());
    }
    // Stable, so lords of equal strength keep the world's order and their chests don't change
    // hands from one call to the next.
    std::ranges::stable_sort(lords, std::greater(), [](const Lord* lord) { return lord->getRole().currstrength(); });
    return lords;
}

/// What he has opened is kept with him.
std::string getName(int64_t stair, int64_t chest) {
    return std::to_string(stair) + "/" + std::to_string(chest);
}

int getState(const World& world, const Lord& lord, int64_t stair, int64_t chest) {
    const auto lords = rank(world, stair);
    const auto place = static_cast<size_t>(chest);
    // Chest 0 belongs to the strongest, chest 1 to the next. A negative chest turns into a huge
    // place and fails the first test, which also guards the index in the last one.
    if (place >= std::min<size_t>(lords.size(), kTrialChests) || lords[place] != &lord) return kOthersChest;
    const auto& opened = lord.state.gettryawards().inputmeta();
    return std::ranges::count(opened, getName(stair, chest)) > 0 ? kOpenedChest : kHisChest;
}

/// The operands: the lord, and the floor.
int tellRanks(const Ask& ask, getTryRankList& reply) {
    const int64_t stair = ask.number(1);
    for (const Lord* lord : rank(ask.world, stair)) {
        auto& entry = *reply.add_tryinfo();
        entry.set_rolename(lord->getRole().name());
        // Worked out, not stored: lord 7 gets (7 + 4) % 2 = 1 on floor 4 and 0 on floor 5.
        entry.set_trytype(static_cast<int>((lord->getId() + stair) % 2));
        entry.set_fightingcapacity(lord->getRole().currstrength());
    }
    for (int chest = 0; chest < kTrialChests; ++chest) {
        reply.add_awardstatus(getState(ask.world, ask.lord(), stair, chest));
    }
    return kDone;
}

/// The operands: the lord, the floor, and the chest.
int openChest(const Ask& ask, getTryAwards&) {
    const int64_t stair = ask.number(1);
    const int64_t chest = ask.number(2);
    if (getState(ask.world, ask.lord(), stair, chest) != kHisChest) return kRefused;
    // The same text that getState looks for, so a second request finds the chest opened and is
    // refused.
    ask.lord().state.mutable_gettryawards()->add_inputmeta(getName(stair, chest));
    for (const Reward& award : getTrialAwards(static_cast<int>(stair), static_cast<TrialChest>(chest))) {
        ask.lord().addProps(std::get<int>(award.what), toInt(award.amount));
    }
    return kDone;
}

}  // namespace

const BaseTrial* findTrial(const Lord& lord) {
    const auto& prepared = lord.state.preparetrybattle().inputmeta();
    if (prepared.size() != 2) return nullptr;
    return BaseTrial::find(std::atoi(prepared[0].c_str()), std::atoi(prepared[1].c_str()));
}

void endTrial(const World& world, Lord& lord, const BaseTrial& trial, bool isWon, battleEnd& report) {
    auto& fought = countToday(world, lord);
    // A defeat costs an attempt, too, and it counts for the day on which the fight ends.
    fought.set_remaincount(std::min(fought.remaincount() + 1, kAttempts));
    if (!isWon) return;
    auto& prize = *report.add_propinfo();
    prize.set_id(trial.getPropId());
    prize.set_count(trial.getPropCt());
    // Each win pays the prize again; only the record of the floor below is made once.
    lord.addProps(prize.id(), prize.count());
    if (!hasWon(lord, trial.getLevel())) {
        lord.state.mutable_gettryranklist()->add_inputmeta(std::to_string(trial.getLevel()));
    }
}

void addTrials(World& world) {
    world.on(prepare);
    world.on(tellRanks);
    world.on(openChest);
}
