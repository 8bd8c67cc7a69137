#include "sandbox/world/Missions.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/MissionIds.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using Task = loginToCp::MainTaskInfo;

/// What a deed asks for when it is no place and no act.
constexpr int kSoldiersAsked = 0;

// What the rows ask of a lord's state.

bool hasBuildings(const Lord& lord, int type, int count, int level) {
    return std::ranges::count_if(lord.getLogin().buildinginfo(), [=](const auto& building) {
               return building.type() == type && building.level() >= level;
           }) >= count;
}

bool hasWhatIsAskedFor(Lord& lord, const MissionPrimaryCfg& mission) {
    const int wanted = mission.getJudgeId1();
    const int count = mission.getJudge1_value1();
    const int level = mission.getJudge1_value2();
    if (mission.getType() == static_cast<int>(MissionJudge::TwoBuildings)) {
        return hasBuildings(lord, wanted, count, level) &&
               hasBuildings(lord, mission.getJudgeId2(), mission.getJudge2_value1(), mission.getJudge2_value2());
    }
    if (mission.getId() == kFoundFirstTroop) return hasLedTroop(lord);
    if (mission.getId() == kLearnWar) return lord.state.getnewertraininginfo().traininginfo_size() > 0;
    if (mission.getType() != static_cast<int>(MissionJudge::State)) return false;
    switch (static_cast<StateCondition>(mission.getFinishType())) {
        case StateCondition::Buildings:
            return hasBuildings(lord, wanted, count, level);
        case StateCondition::Technology:
            return lord.getTechLevel(wanted) >= level;
        case StateCondition::Heroes:
            return std::ranges::count_if(lord.state.getheroesinfo().heroinfo(),
                                         [level](const auto& hero) { return hero.level() >= level; }) >= count;
        case StateCondition::WildLand:
            return std::ranges::count_if(lord.getLogin().wildinfo(),
                                         [](const auto& wild) { return wild.isoccupied(); }) >= count;
        case StateCondition::CopyStage:
            return hasPassedGate(lord, mission);
        case StateCondition::RoleLevel:
            return lord.getRole().level() >= level;
        case StateCondition::Alliance:
            return lord.getRole().allianceid() != 0;
        default:
            return false;
    }
}

/// Of this kind, as missions count it, or of the better one for whom the same building is raised further.
int countSuchSoldiers(const Lord& lord, int kind) {
    constexpr int kSimple = 1;
    const int better = kind / 10 == kSimple ? kind % 10 : kind;
    int count = 0;
    for (const auto& troop : lord.getLogin().troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            const int its = team.soldiertype() / 10 % 100;
            if (its == kind || its == better) count += team.quantity();
        }
    }
    return count;
}

/// Whoever has outgrown the guide did long ago what it teaches. The soldiers that it asks for he has to have.
bool hasLongDone(Lord& lord, const MissionPrimaryCfg& mission) {
    if (hasWhatIsAskedFor(lord, mission)) return true;
    if (lord.getRole().level() <= kLastGuidedLevel) return false;
    if (mission.getType() != static_cast<int>(MissionJudge::Deed)) {
        int64_t progress = 0;
        return isFulfilledBy(MissionDeed(), mission, progress);
    }
    return mission.getFinishType() != kSoldiersAsked ||
           countSuchSoldiers(lord, mission.getJudgeId1()) >= mission.getJudge1_value1();
}

/// The world isn't told where a lord looks, or what he reads. He may have levied before it was his mission.
bool needsNoProof(const MissionPrimaryCfg& mission) {
    return mission.getId() == kFirstLevy || mission.getFinishType() == static_cast<int>(StateCondition::Guide) ||
           findRoute(mission.getServiceKey(), mission.getEventKey()) == nullptr;
}

// What he does for them.

struct Telling {
    std::string_view message;
    MissionDeed (*read)(const Ask& ask);
};
/// What the operands say of a deed. Of all others it counts only that they were done.
constexpr Telling kTellings[] = {
    {"produceStart",
     [](const Ask& ask) { return MissionDeed{.value = toInt(ask.number(3)), .kind = toInt(ask.number(2))}; }},
    {"groupTroop", [](const Ask& ask) { return MissionDeed{.value = ask.number(2) != 0 ? 1 : 0}; }},
    // First the whole realm, then the alliance.
    {"sendMessage", [](const Ask& ask) { return MissionDeed{.value = toInt(ask.number(1) - 3)}; }},
    // First grain, then iron.
    {"resourceSell", [](const Ask& ask) { return MissionDeed{.value = toInt(1 + ask.number(2))}; }},
    {"blackMarketBuy", [](const Ask& ask) { return MissionDeed{.value = toInt(2 + ask.number(3))}; }},
};
/// That they are answered doesn't say what came about: this is noted where it does.
constexpr std::string_view kEnds[] = {"produceEnd", "marchEnd", "battleEnd", "scoutEnd", "startCopy"};

/// What they ask for can't have been done before they come up.
constexpr int kOfTheirTime[] = {kStopRiders, kWinThirdBattle, kSecondHero, kHireRiders, kWinWithRiders, kDouseFire};
bool isOfItsTime(const MissionPrimaryCfg& mission) {
    return asksForEither(mission) || std::ranges::find(kOfTheirTime, mission.getId()) != std::end(kOfTheirTime);
}
/// Among so many missions after his own a deed finds the one that it counts for.
constexpr int kForeseen = 60;

/// Null when he has none that is still to be fulfilled.
Ref<MissionPrimaryCfg> findOpenMission(const Lord& lord) {
    const auto& tasks = lord.getLogin().maintaskinfo();
    return !tasks.empty() && tasks[0].taskstatus() == 0 ? rowsOf<MissionPrimaryCfg>().find(tasks[0].taskid()) : nullptr;
}

bool isTold(const MissionPrimaryCfg& mission, MessageName message) {
    const Route* route = message.getRoute();
    return route != nullptr && route->service == mission.getServiceKey() && route->event == mission.getEventKey();
}

/// His client counts only what he does after a mission has come up.
void tellDone(World& world, Lord& lord, int mission) {
    if (!world.isPlayed(lord)) return;
    informClientTaskFinish news;
    news.set_operatestatus(kDone);
    news.set_taskid(mission);
    world.tell(lord, news);
}

Task& getTask(Lord& lord, int mission) {
    auto* tasks = lord.getLogin().mutable_maintaskinfo();
    Task* task = findIn(tasks, [mission](const Task& one) { return one.taskid() == mission; });
    if (task == nullptr) task = tasks->Add();
    task->set_taskid(mission);
    return *task;
}

/// Whether it has brought the lord nearer to a mission, his own or a later one.
bool countFor(World& world, Lord& lord, const MissionPrimaryCfg& mission, const MissionDeed& deed) {
    auto* tasks = lord.getLogin().mutable_maintaskinfo();
    Task* task = findIn(tasks, [&mission](const Task& one) { return one.taskid() == mission.getId(); });
    if (task != nullptr && task->taskstatus() != 0) return false;
    const int before = task != nullptr ? task->dotimes() : 0;
    int64_t progress = before;
    const bool isOwn = mission.getId() == getMission(lord);
    const bool hasDoneIt = isFulfilledBy(deed, mission, progress) || (isOwn && hasWhatIsAskedFor(lord, mission));
    // Riders come as soon as he has trained men against them. Where they rob him they come again.
    const bool isDone = hasDoneIt && (mission.getId() != kStopRiders || !raidGate(world, lord, deed.kind.value_or(0)));
    if (!isDone && progress == before) return false;
    Task& counted = getTask(lord, mission.getId());
    counted.set_dotimes(isDone ? 0 : toInt(progress));
    counted.set_taskstatus(isDone ? 1 : 0);
    if (isDone) tellDone(world, lord, mission.getId());
    return true;
}

/// With what he has done for it before.
void beginMission(Lord& lord, int id) {
    auto* tasks = lord.getLogin().mutable_maintaskinfo();
    const auto isNext = [id](const Task& one) { return one.taskid() == id; };
    const Task* early = findIn(tasks, isNext);
    Task next = early != nullptr ? *early : Task();
    next.set_taskid(id);
    next.set_taskstatus(next.taskstatus());
    next.set_dotimes(next.dotimes());
    eraseFrom(tasks, isNext);
    (*tasks)[0] = next;
}

/// The operands: the lord, and the mission.
int reward(const Ask& ask, getMainTaskAward&) {
    Lord& lord = ask.lord();
    if (lord.getLogin().maintaskinfo_size() == 0) return kRefused;
    const Task& task = lord.getLogin().maintaskinfo(0);
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(task.taskid());
    if (mission == nullptr || task.taskid() != ask.number(1)) return kUnknown;
    if (task.taskstatus() == 0 && !needsNoProof(*mission) && !hasLongDone(lord, *mission)) return kNotYet;
    lord.earn({.grain = mission->getGrain(),
               .iron = mission->getIron(),
               .coin = mission->getCoin(),
               .diamonds = mission->getMoney(),
               .exploit = mission->getExploit(),
               .soul = mission->getSoul(),
               .experience = mission->getExperience()});
    if (mission->getPropsId() != 0) lord.addProps(mission->getPropsId(), mission->getPropsCount());
    beginMission(lord, mission->getId() + 1);
    visitAfterMission(ask.world, lord, mission->getId());
    prepareMission(ask.world, lord);
    if (getMission(lord) == kWinThirdBattle) bringCaptain(ask.world, lord);
    bringRobbers(ask.world, lord);
    if (getMission(lord) == kWinWithRiders) weakenVarnsCamp(ask.world, lord);
    return kDone;
}

}  // namespace

bool hasLedTroop(const Lord& lord) {
    return std::ranges::any_of(lord.getLogin().troopinfo(), [](const auto& troop) { return troop.heroid() != 0; });
}

int getMission(const Lord& lord) {
    const auto& tasks = lord.getLogin().maintaskinfo();
    return tasks.empty() ? 0 : tasks[0].taskid();
}

bool isAskedFor(const Lord& lord, MessageName message) {
    const Ref<MissionPrimaryCfg> mission = findOpenMission(lord);
    return mission != nullptr && isTold(*mission, message);
}

int countFoesToBeat(const Lord& lord) {
    constexpr int kTarget = 2;
    const Ref<MissionPrimaryCfg> mission = findOpenMission(lord);
    const bool isSent = mission != nullptr && mission->getType() == static_cast<int>(MissionJudge::Deed) &&
                        mission->getFinishType() == kTarget && mission->getJudgeId1() == static_cast<int>(Order::Wild);
    return isSent ? std::max(getCountedDeeds(*mission) - lord.getLogin().maintaskinfo(0).dotimes(), 1) : 0;
}

bool isSentAgainstRobbers(const Lord& lord) {
    return countFoesToBeat(lord) > 0;
}

void noteDeed(World& world, Lord& lord, MessageName message, const MissionDeed& deed, bool wentWell) {
    countForToday(world, lord, message, deed);
    const int own = getMission(lord);
    for (int id = own; id < own + (wentWell ? kForeseen : 1); ++id) {
        const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(id);
        if (mission == nullptr || !isTold(*mission, message)) continue;
        if (id != own && isOfItsTime(*mission)) continue;
        if (countFor(world, lord, *mission, deed)) return;
    }
}

void fulfilEarly(World& world, Lord& lord, int mission) {
    if (getMission(lord) >= mission) return;
    Task& task = getTask(lord, mission);
    task.set_dotimes(0);
    task.set_taskstatus(1);
    tellDone(world, lord, mission);
}

void noteRequest(const Ask& ask, MessageName message) {
    if (message.getRoute() == nullptr) return;
    const std::string_view name = message.getRoute()->message;
    if (std::ranges::find(kEnds, name) != std::end(kEnds)) return;
    const auto* telling = std::ranges::find(kTellings, name, &Telling::message);
    noteDeed(ask.world, ask.lord(), message, telling != std::end(kTellings) ? telling->read(ask) : MissionDeed());
}

void tickOff(Lord& lord, loginToCp& told) {
    // He has taken the rewards before them long ago.
    constexpr int kRewardsLeft = 12;
    if (lord.getRole().level() <= kLastGuidedLevel || lord.getLogin().maintaskinfo_size() == 0) return;
    const auto isDone = [&lord](int id) {
        const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(id);
        return mission != nullptr && hasLongDone(lord, *mission);
    };
    Task& task = *lord.getLogin().mutable_maintaskinfo(0);
    int next = task.taskid();
    while (isDone(next)) ++next;
    if (next == task.taskid()) return;
    // No reward is lost that he was told of.
    if (task.taskstatus() == 0) task.set_taskid(std::max(task.taskid(), next - kRewardsLeft));
    task.set_taskstatus(1);
    *told.mutable_maintaskinfo(0) = task;
    for (int id = task.taskid() + 1; id < next; ++id) {
        Task& one = *told.add_maintaskinfo();
        one.set_taskid(id);
        one.set_taskstatus(1);
    }
}

void addMissions(World& world) {
    world.on(reward);
}
