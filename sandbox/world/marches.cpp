#include <cmath>
#include <functional>
#include <optional>

#include "base/NodeId.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/battle/ReportCounts.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kNoMarch = 19003;
constexpr int kCannotRob = 19005;
constexpr int kLateForBattle = 20001;
constexpr int kRobbed = 19501;

constexpr int64_t kLongFightMillis = 60'000;
/// So long the client of whoever is attacked may take to ask for the end.
constexpr int64_t kPatience = 60'000;
constexpr int kMapReading = 14011;

constexpr int kHaste = 4;
/// The robbers around his own city are near.
constexpr int kHasteAtHome = 4;
constexpr int64_t kShortFightMillis = 3'000;

/// An action, and the lord whose troop it is.
struct March {
    Lord& lord;
    ActionInfo& action;

    TroopInfo& troop() const { return *lord.findTroop(action.troopid()); }
    int goalNode() const { return action.actionpath(action.actionpath_size() - 1); }
    bool is(Order order) const { return action.actiontype() == static_cast<int>(order); }
    bool isBattling() const { return action.processstatus() == kBattling; }
    int64_t arrival() const { return action.starttime() + action.needtime(); }
};

std::vector<March> findMarches(const World& world, const std::function<bool(const March&)>& isIt) {
    std::vector<March> marches;
    for (const auto& lord : world.getLords()) {
        for (ActionInfo& action : *lord->getLogin().mutable_actioninfo()) {
            const March march{*lord, action};
            if (isIt(march)) marches.push_back(march);
        }
    }
    return marches;
}

/// What happens at a place concerns its owner, and all who have troops there.
bool isConcerned(const Lord& lord, int nodeId) {
    const auto stands = [nodeId](const TroopInfo& one) {
        return one.type() == 1 && one.nodeid() == nodeId && one.status() != kMarching;
    };
    return lord.getCity().nodeid() == nodeId || std::ranges::any_of(lord.getLogin().troopinfo(), stands);
}

/// All who have come to a battle.
std::vector<March> findFighters(const World& world, int64_t battleId) {
    return findMarches(world, [=](const March& one) { return one.isBattling() && one.action.battleid() == battleId; });
}

/// Small cities fall soon, and so do the robbers on the land of a small lord.
int64_t getFightMillis(const World& world, const March& march) {
    const auto isSmall = [](const Lord& lord) { return lord.getRole().level() < kExperienced; };
    const bool isShort = isWildLand(march.goalNode())
                             ? isSmall(march.lord)
                             : std::ranges::any_of(world.getLords(), [&](const auto& lord) {
                                   return lord->getCity().nodeid() == march.goalNode() && isSmall(*lord);
                               });
    return isShort ? kShortFightMillis : kLongFightMillis;
}

/// A battle begins with the first who come, and waits a while for others.
int64_t getEnd(const World& world, const March& march) {
    int64_t begin = march.arrival();
    if (!march.isBattling()) return begin;
    for (const March& one : findFighters(world, march.action.battleid())) begin = std::min(begin, one.arrival());
    return begin + getFightMillis(world, march);
}

// What the ends of marches have in common.

int getSpeed(const Lord& lord, const TroopInfo& troop) {
    int slowest = 1000;
    for (const TeamInfo& team : troop.teaminfo()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
        if (soldier != nullptr) slowest = std::min(slowest, std::max(soldier->getSpeed(), 1));
    }
    if (lord.getRole().level() < kExperienced) slowest *= kHaste;
    return static_cast<int>(static_cast<float>(slowest) * (1 + lord.getTechBonus(kMapReading)));
}

/// The troop takes along all battle props that wait. How much faster they make it.
float takeProps(Lord& lord, const TroopInfo& troop) {
    constexpr int kBoots = 15019;
    constexpr int kWingedBoots = 15020;
    float faster = 0;
    std::vector<int>& taken = lord.battleProps[troop.id()];
    taken.clear();
    for (const std::string& prop : splitStr(lord.getLogin().battlebuffinfo(), ":")) {
        const int id = string2int(prop);
        const BaseProperty* row = rowsOf<BaseProperty>().find(id);
        if (row == nullptr) continue;
        taken.push_back(id);
        if (id == kBoots || id == kWingedBoots) faster += row->getEffect() / 10'000;
    }
    lord.getLogin().set_battlebuffinfo("");
    return faster;
}

int getMillis(int from, int to, int speed) {
    const NodePlace start = resolve(from);
    const NodePlace end = resolve(to);
    const double distance = std::hypot(start.x - end.x, start.y - end.y);
    return static_cast<int>(distance * VarMgr::sm_fMarchingRatio * 1000 / speed);
}

void remove(const March& march) {
    const int64_t id = march.action.id();
    eraseFrom(march.lord.getLogin().mutable_actioninfo(), [id](const ActionInfo& one) { return one.id() == id; });
}

/// The troop turns round where it is. The way back takes as long as the way there.
void goHome(const March& march, int64_t time, Process process) {
    ActionInfo& action = march.action;
    std::reverse(action.mutable_actionpath()->begin(), action.mutable_actionpath()->end());
    std::swap(*action.mutable_fromnodename(), *action.mutable_destnodename());
    action.set_actiontype(static_cast<int>(Order::Garrison));
    action.set_starttime(time);
    action.set_processstatus(process);
    march.troop().set_status(kMarching);
    march.troop().set_nodename(action.destnodename());
}

/// Somebody marches to where a lord stands.
void warn(World& world, Lord& lord, const ActionInfo& action) {
    actionStart warning;
    warning.set_actionid(action.id());
    warning.set_starttime(action.starttime());
    warning.set_needtime(action.needtime());
    warning.set_actionspeed(action.actionspeed());
    auto& threat = *warning.add_defenderretinfo();
    threat.set_startnodeid(action.actionpath(0));
    threat.set_dstnodeid(action.actionpath(action.actionpath_size() - 1));
    threat.set_actiontype(action.actiontype());
    world.tell(lord, warning);
}

void stay(World& world, const March& march, int nodeId, TroopStand status) {
    Lord& lord = march.lord;
    const bool isNew = !isConcerned(lord, nodeId);
    march.troop().set_nodeid(nodeId);
    march.troop().set_nodename(march.action.destnodename());
    march.troop().set_status(status);
    lord.battleProps.erase(march.troop().id());
    remove(march);
    if (!isNew || !world.isPlayed(lord)) return;
    // Who is on the way there already concerns him from now on.
    const auto isComing = [&](const March& one) {
        return &one.lord != &lord && !one.isBattling() && one.goalNode() == nodeId;
    };
    for (const March& other : findMarches(world, isComing)) warn(world, lord, other.action);
}

bool hasDefenders(const Lord& lord) {
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (isAt(troop, lord.getCity().nodeid()) && !troop.teaminfo().empty()) return true;
    }
    return false;
}

/// Everybody who stands there takes up arms.
void callToArms(const World& world, int nodeId) {
    for (const auto& lord : world.getLords()) {
        for (TroopInfo& troop : *lord->getLogin().mutable_troopinfo()) {
            if (isAt(troop, nodeId)) troop.set_status(kFighting);
        }
    }
}

/// The battle for a march's goal that goes on there; 0 for none. Wild land is the lord's own.
int64_t findBattle(const World& world, const March& march) {
    const auto fights = findMarches(world, [&](const March& one) {
        const bool isSameLand = !isWildLand(march.goalNode()) || &one.lord == &march.lord;
        return one.isBattling() && one.goalNode() == march.goalNode() && isSameLand &&
               getEnd(world, one) > march.arrival();
    });
    return fights.empty() ? 0 : fights.front().action.battleid();
}

void joinBattle(const World& world, const March& march, int64_t battleId, marchEnd& reply) {
    march.action.set_processstatus(kBattling);
    march.action.set_battleid(battleId);
    march.troop().set_nodeid(march.goalNode());
    march.troop().set_nodename(march.action.destnodename());
    march.troop().set_status(kFighting);
    reply.set_battleid(battleId);
    reply.set_fightendtime(getEnd(world, march));
}

// The ends.

/// Somebody fights for a place, or is about to.
void noteFight(World& world, Lord& lord, int actionType, const Goal& goal) {
    enum { kWildLand = 6, kTrial = 7 };
    int kind = static_cast<int>(goal.type);
    if (goal.type == NodeType::Wild) kind = goal.trial != nullptr ? kTrial : kWildLand;
    noteDeed(world, lord, "battleEnd", {.value = actionType, .kind = kind});
}

int endMarch(World& world, const March& march, bool isWatched, marchEnd& reply) {
    const int64_t arrival = march.arrival();
    const Goal goal = findGoal(world, march.lord, march.goalNode());
    reply.set_dstnodeid(goal.nodeId);
    reply.set_dstnodetype(static_cast<int>(goal.type));
    reply.set_dstcityname(march.action.destnodename());
    if (goal.type != NodeType{}) {
        const int order = march.action.actiontype();
        noteDeed(world, march.lord, "marchEnd", {.value = static_cast<int>(goal.type), .kind = order});
        if (goal.type == NodeType::City && !march.is(Order::Garrison)) noteFight(world, march.lord, order, goal);
    }
    const int64_t battle = findBattle(world, march);
    // Who comes home goes behind the wall.
    if (march.is(Order::Garrison) && (battle == 0 || goal.owner == &march.lord)) {
        stay(world, march, goal.nodeId, static_cast<TroopStand>(march.troop().garrisonstatus()));
        return kDone;
    }
    if (battle != 0) {
        joinBattle(world, march, battle, reply);
        return kDone;
    }
    const Process wayHome = isWatched ? kGoingHome : kSettled;
    if (goal.type == NodeType{} || (march.is(Order::Rob) && goal.owner == nullptr)) {
        goHome(march, arrival, wayHome);
        return kCannotRob;
    }
    if (march.is(Order::Rob) && !hasDefenders(*goal.owner)) {
        const Loot loot = rob(*goal.owner, march.troop());
        march.lord.earn({.grain = loot.grain, .iron = loot.iron});
        noteFeat(march.lord, Feat::Loot, int64_t{loot.grain} + loot.iron);
        reply.set_robgrain(loot.grain);
        reply.set_robiron(loot.iron);
        reply.set_robrolename(march.lord.getRole().name());
        reply.set_attackerfromnodeid(march.lord.getCity().nodeid());
        reply.set_fightendtime(arrival);
        goHome(march, arrival, wayHome);
        return kRobbed;
    }
    joinBattle(world, march, world.makeId(), reply);
    callToArms(world, goal.nodeId);
    if (!isWildLand(goal.nodeId)) noteBattle(world, march.lord, goal);
    return kDone;
}

/// What becomes of a troop when the battle is over.
void leaveBattle(World& world, const March& march, int64_t end, bool isWatched) {
    if (march.troop().teaminfo().empty()) {
        remove(march);
    } else if (march.is(Order::Occupy) || march.is(Order::Garrison)) {
        stay(world, march, march.goalNode(), kStanding);
    } else {
        // All of them leave at the same time, whenever they came.
        goHome(march, end, isWatched ? kGoingHome : kSettled);
    }
}

int endBattle(World& world, int64_t battleId, bool isWatched, battleEnd& report) {
    const std::vector<March> marches = findFighters(world, battleId);
    const March& first = marches.front();
    Lord& winner = first.lord;
    const int64_t end = getEnd(world, first);
    report.set_battleid(battleId);
    report.set_fightendtime(end);
    const Goal goal = findGoal(world, first.lord, first.goalNode());
    std::vector<Fighter> fighters;
    for (const March& march : marches) fighters.push_back({march.lord, march.troop(), march.action.actiontype()});
    Lords lords;
    for (const auto& lord : world.getLords()) lords.push_back(lord.get());
    fight(world, lords, fighters, goal, report);
    for (const Fighter& one : fighters) noteFight(world, one.lord, one.actionType, goal);
    bringRobbers(world, first.lord);
    if (goal.type == NodeType::WorldBoss) {
        for (const Fighter& one : fighters) rewardHunter(one.lord, report);
    }
    // Those that stay are no marches any more.
    for (size_t i = 0; i < fighters.size(); ++i)
        leaveBattle(world, findFighters(world, battleId).front(), end, isWatched);
    for (const auto& role : report.roleinfo()) {
        if (Lord* lord = world.findLord(role.roleid())) disbandEmptyTroops(*lord);
    }
    if (findOccupier(world, goal.nodeId) == &winner) hearOfConquest(world, winner, goal);
    return kDone;
}

/// What a scout's report is called by those who sent him, and by those whom he watched.
struct ScoutResult {
    int own;
    int foreign;
};
constexpr ScoutResult kCaught{19100, 19101};
constexpr ScoutResult kSeen{19102, 19103};
constexpr ScoutResult kUnseen{19104, 19105};
constexpr ScoutResult kNobodyThere{19106, 19106};

template <class List>
void describe(const List& teams, const Lord* lord, const std::string& name, int status, scoutEnd& reply) {
    auto& troop = *reply.add_troopinfo();
    if (lord != nullptr) {
        troop.set_rolename(lord->getRole().name());
        troop.set_rolealiace(lord->getRole().alliancename());
        troop.set_cityname(lord->getCity().name());
    }
    troop.set_troopname(name);
    troop.set_troopstatus(status);
    for (const TeamInfo& team : teams) {
        if (SoldierKind{team.soldiertype()}.isWallDefend()) continue;
        auto& seen = *troop.add_teaminfo();
        seen.set_soldiertype(team.soldiertype());
        seen.set_count(team.quantity());
    }
}

void describe(World& world, const Goal& goal, scoutEnd& reply) {
    if (goal.owner == nullptr) return describe(goal.getGuards(world), nullptr, "", 0, reply);
    const Lord& owner = *goal.owner;
    for (const TroopInfo& troop : owner.getLogin().troopinfo()) {
        if (isAt(troop, goal.nodeId)) {
            describe(troop.teaminfo(), &owner, troop.name(), troop.garrisonstatus() == 0 ? 1 : 0, reply);
        }
    }
    auto& stores = *reply.add_resourceinfo();
    stores.set_graincount(owner.getCity().totalgrain());
    stores.set_ironcount(owner.getCity().totaliron());
    reply.add_walldefendinfo()->set_walllevel(owner.getLevel(iTYPE_MILITARY_WALL));
}

int64_t countSpies(const scoutEnd& reply) {
    int64_t spies = 0;
    for (const auto& troop : reply.troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            if (SoldierKind{team.soldiertype()}.isSpy()) spies += team.count();
        }
    }
    return spies;
}

ScoutResult endScouting(World& world, const March& march, bool isWatched, scoutEnd& reply) {
    const Goal goal = findGoal(world, march.lord, march.goalNode());
    const int64_t arrival = march.arrival();
    reply.set_actionid(march.action.id());
    reply.set_scoutendtime(arrival);
    reply.set_dstnodeid(goal.nodeId);
    reply.set_dstnodetype(static_cast<int>(goal.type));
    reply.set_dstcityname(march.action.destnodename());
    TroopInfo& troop = march.troop();
    troop.set_nodeid(march.goalNode());
    const Process wayHome = isWatched ? kGoingHome : kSettled;
    if (goal.type == NodeType{} || troop.teaminfo().empty()) {
        goHome(march, arrival, wayHome);
        return kNobodyThere;
    }
    describe(world, goal, reply);
    noteDeed(world, march.lord, "scoutEnd", {.value = march.action.actiontype(), .kind = static_cast<int>(goal.type)});
    TeamInfo& scouts = *troop.mutable_teaminfo(0);
    const int sent = scouts.quantity();
    const auto lost = static_cast<int>(getScoutLost(sent, countSpies(reply)));
    const int type = scouts.soldiertype();
    auto& party = *reply.add_attackinfo();
    party.set_rolename(march.lord.getRole().name());
    party.set_troopnodeid(march.lord.getCity().nodeid());
    party.set_troopname(troop.name());
    party.set_soldiertype(type);
    party.set_soldiercount(sent);
    if (lost > 0) {
        const int injured = lost * 4 / 5;
        if (injured > 0) {
            party.set_injuredteamid(addSoldiers(march.lord.getInfirmary(), type, injured, world.makeId()).id());
        }
        scouts.set_quantity(sent - lost);
    }
    if (lost >= sent) {
        troop.clear_teaminfo();
        remove(march);
        disbandEmptyTroops(march.lord);
        return kCaught;
    }
    goHome(march, arrival, wayHome);
    return lost > 0 ? kSeen : kUnseen;
}

// What the player's client asks.

/// His own march, or one against his city or his troops.
std::optional<March> findMarch(const Ask& ask, const std::function<bool(const ActionInfo&)>& isIt) {
    const auto found = findMarches(ask.world, [&](const March& one) {
        return isIt(one.action) && (&one.lord == &ask.lord() || isConcerned(ask.lord(), one.goalNode()));
    });
    return found.empty() ? std::nullopt : std::optional(found.front());
}
std::optional<March> findMarch(const Ask& ask) {
    const int64_t id = ask.number(1);
    return findMarch(ask, [id](const ActionInfo& one) { return one.id() == id; });
}

/// The operands of all three: the lord, the action or the battle, and when it began.
int tellMarchEnd(const Ask& ask, marchEnd& reply) {
    reply.set_actionid(ask.number(1));
    const auto march = findMarch(ask);
    if (!march || march->isBattling()) return kNoMarch;
    if (march->arrival() > ask.world.now()) {
        const bool isOwn = &march->lord == &ask.lord();
        reply.set_needtime(isOwn ? march->action.needtime() : 0);
        return kNotYet;
    }
    return endMarch(ask.world, *march, true, reply);
}

int tellBattleEnd(const Ask& ask, battleEnd& reply) {
    const int64_t id = ask.number(1);
    reply.set_battleid(id);
    const auto march = findMarch(ask, [id](const ActionInfo& one) { return one.battleid() == id; });
    if (!march || !march->isBattling()) return kLateForBattle;
    const int64_t end = getEnd(ask.world, *march);
    if (end > ask.world.now()) {
        reply.set_fightendtime(end);
        return kNotYet;
    }
    return endBattle(ask.world, id, true, reply);
}

int tellScoutEnd(const Ask& ask, scoutEnd& reply) {
    reply.set_actionid(ask.number(1));
    const auto march = findMarch(ask);
    if (!march || !march->is(Order::Scout)) return kNoMarch;
    if (march->arrival() > ask.world.now()) {
        reply.set_needtime(march->action.needtime());
        return kNotYet;
    }
    const bool isOwn = &march->lord == &ask.lord();
    const ScoutResult result = endScouting(ask.world, *march, true, reply);
    return isOwn ? result.own : result.foreign;
}

/// The operands: the lord, the troop, the place, the order, and whether it is one of force.
int setOut(const Ask& ask, actionStart& reply) {
    Lord& lord = ask.lord();
    TroopInfo* troop = lord.findTroop(ask.number(1));
    const Goal goal = findGoal(ask.world, lord, static_cast<int>(ask.number(2)));
    const auto order = static_cast<Order>(ask.number(3));
    if (troop == nullptr || troop->type() != 1 || troop->status() > kInside) return kBusyTroop;
    const bool isWild = order == Order::Wild;
    if (goal.type == NodeType{} || isWild != (goal.type == NodeType::Wild)) return kRefused;
    if (goal.owner == &lord && order != Order::Garrison) return kRefused;
    if (!isWild && resolve(goal.nodeId).land != resolve(troop->nodeid()).land) return kRefused;
    ActionInfo& action = sendTroop(ask.world, lord, *troop, goal, order);
    action.set_isdiplomacy(!ask.flag(4));
    if (!isWild) lord.getCity().set_newprotecttime(0);
    reply.set_actionid(action.id());
    reply.set_starttime(action.starttime());
    reply.set_needtime(action.needtime());
    reply.set_actionspeed(action.actionspeed());
    *reply.add_requestretinfo()->mutable_pathnodeid() = action.actionpath();
    return kDone;
}

/// The operands: the lord, and the march.
int callBack(const Ask& ask, actionWithdraw& reply) {
    const auto march = findMarch(ask);
    if (!march || &march->lord != &ask.lord() || march->action.processstatus() != kUnderWay) return kNoMarch;
    // It has as far to go as it has come: the way from the goal to where it turns lies behind it already.
    const int64_t now = ask.world.now();
    goHome(*march, now - (march->arrival() - now), kGoingHome);
    reply.set_actionid(march->action.id());
    reply.set_starttime(march->action.starttime());
    reply.set_needtime(march->action.needtime());
    return kDone;
}

// What happens while nobody asks.

void settle(World& world, const March& march) {
    Lord* victim = findGoal(world, march.lord, march.goalNode()).owner;
    const auto tell = [&world](Lord* lord, const auto& report) {
        if (lord != nullptr && !lord->getAccount().empty()) world.tell(*lord, report);
    };
    if (march.is(Order::Scout)) {
        scoutEnd report;
        const ScoutResult result = endScouting(world, march, false, report);
        report.set_operatestatus(result.own);
        tell(&march.lord, report);
        report.set_operatestatus(result.foreign);
        tell(victim, report);
    } else if (march.isBattling()) {
        battleEnd report;
        report.set_operatestatus(endBattle(world, march.action.battleid(), false, report));
        for (const auto& role : report.roleinfo()) tell(world.findLord(role.roleid()), report);
    } else {
        const int node = march.goalNode();
        Lord& attacker = march.lord;
        marchEnd report;
        report.set_actionid(march.action.id());
        report.set_operatestatus(endMarch(world, march, false, report));
        if (report.operatestatus() == kRobbed) {
            tell(&attacker, report);
            tell(victim, report);
        }
        if (!report.has_battleid()) return;
        // Who sits at a client has to know of a battle before he hears of its end.
        for (const auto& lord : world.getLords()) {
            if (world.isPlayed(*lord) && isConcerned(*lord, node)) tell(lord.get(), report);
        }
    }
}

}  // namespace

int getWayMillis(const Lord& lord, const TroopInfo& troop, const Goal& goal) {
    return getMillis(troop.nodeid(), goal.nodeId, getSpeed(lord, troop));
}

ActionInfo& sendTroop(World& world, Lord& lord, TroopInfo& troop, const Goal& goal, Order order, int millis) {
    const int from = order == Order::Wild ? kCastleInWildLand : troop.nodeid();
    const auto speed = static_cast<int>(static_cast<float>(getSpeed(lord, troop)) * (1 + takeProps(lord, troop))) *
                       (order == Order::Wild && lord.getRole().level() < kExperienced ? kHasteAtHome : 1);
    ActionInfo& action = *lord.getLogin().add_actioninfo();
    action.set_id(world.makeId());
    action.set_troopid(troop.id());
    action.set_actiontype(static_cast<int>(order));
    action.add_actionpath(from);
    action.add_actionpath(goal.nodeId);
    action.set_actionspeed(speed);
    action.set_starttime(world.now());
    action.set_needtime(millis > 0 ? millis : getMillis(from, goal.nodeId, speed));
    action.set_processstatus(kUnderWay);
    action.set_fromnodename(troop.nodename());
    action.set_destnodename(goal.name);
    troop.set_status(kMarching);
    const auto hearsOfIt = [&](const auto& other) {
        return other.get() != &lord && world.isPlayed(*other) && isConcerned(*other, goal.nodeId);
    };
    const auto other = std::ranges::find_if(world.getLords(), hearsOfIt);
    if (other != world.getLords().end()) warn(world, **other, action);
    return action;
}

void settleMarches(World& world) {
    const auto isPlayed = [&world](const March& march) { return world.isPlayed(march.lord); };
    const auto isDue = [&](const March& march) {
        if (isPlayed(march) || getEnd(world, march) > world.now()) return false;
        if (march.isBattling() && std::ranges::any_of(findFighters(world, march.action.battleid()), isPlayed))
            return false;
        return getEnd(world, march) + kPatience <= world.now() ||
               std::ranges::none_of(world.getLords(), [&](const auto& lord) {
                   return world.isPlayed(*lord) && isConcerned(*lord, march.goalNode());
               });
    };
    while (true) {
        const std::vector<March> due = findMarches(world, isDue);
        if (due.empty()) return;
        settle(world, due.front());
    }
}

void addForeignActions(World& world, const Lord& lord, loginToCp& login) {
    const auto concernsHim = [&lord](const March& one) {
        return &one.lord == &lord || isConcerned(lord, one.goalNode());
    };
    for (const March& march : findMarches(world, concernsHim)) {
        if (&march.lord != &lord) *login.add_actioninfo() = march.action;
        if (!march.isBattling()) continue;
        auto& battle = *login.add_battleinfo();
        battle.set_id(march.action.battleid());
        const int64_t length = getFightMillis(world, march);
        battle.set_starttime(getEnd(world, march) - length);
        battle.set_fighttime(length);
        battle.set_processstatus(kBattling);
    }
}

getMarchInfo listMarches(const World& world, int land) {
    getMarchInfo list;
    for (const March& march : findMarches(world, std::not_fn(&March::isBattling))) {
        const ActionInfo& action = march.action;
        if (resolve(action.actionpath(0)).land != land) continue;
        auto& entry = *list.add_marchinfo();
        entry.set_troopid(action.troopid());
        entry.set_starttime(action.starttime());
        *entry.mutable_pathnodeid() = action.actionpath();
        entry.set_troopname(march.troop().name());
        entry.set_rolename(march.lord.getRole().name());
        entry.set_originname(action.fromnodename());
        entry.set_destname(action.destnodename());
        entry.set_actiontype(action.actiontype());
        entry.set_actionspeed(action.actionspeed());
        entry.set_trooproleid(march.lord.getId());
        entry.set_trooproleaalliceid(march.lord.getRole().allianceid());
    }
    return list;
}

getBattleInfo listBattles(const World& world, int land) {
    getBattleInfo battles;
    for (const March& march : findMarches(world, &March::isBattling)) {
        if (resolve(march.goalNode()).land != land) continue;
        auto& battle = *battles.add_battleinfo();
        battle.set_dstnodeid(march.goalNode());
        battle.set_endtime(getEnd(world, march));
    }
    return battles;
}

void addMarches(World& world) {
    world.on(tellMarchEnd);
    world.on(tellBattleEnd);
    world.on(tellScoutEnd);
    world.on(setOut);
    world.on(callBack);
}
