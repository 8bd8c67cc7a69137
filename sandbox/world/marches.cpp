/*
 * Keeps the marches of the world from setting out to their end. A march is an ActionInfo in the
 * login data of the lord who sent it, and the functions find it again by searching all lords with
 * findMarches. A client sends or recalls a troop and later asks for the end, which is refused with
 * kNotYet until the time has come. For lords nobody plays, settleMarches ends what is due instead.
 * The lists at the bottom only read the same marches and battles.
 */
#include <functional>
#include <optional>

#include "base/NodeId.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "model/world/MarchTime.h"
#include "model/world/Wonders.h"
#include "sandbox/world/MarchEnds.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kNoMarch = 19003;
constexpr int kLateForBattle = 20001;

/// So long the client of whoever is attacked may take to ask for the end.
constexpr int64_t kPatience = 60'000;

/// How fast a lord's troop goes with these props.
int getSpeed(const Lord& lord, const TroopInfo& troop, const std::vector<int>& props = {}, bool isWild = false) {
    // The speed depends on the lord's level, his kMapReading level, the props and the soldier type
    // of each team.
    Marchers marchers{{}, lord.getRole().level(), lord.getTechLevel(kMapReading), props};
    for (const TeamInfo& team : troop.teaminfo()) marchers.soldierTypes.push_back(team.soldiertype());
    return getMarchSpeed(marchers, isWild);
}

/// The troop takes along all battle props that wait.
const std::vector<int>& takeProps(Lord& lord, const TroopInfo& troop) {
    std::vector<int>& taken = lord.battleProps[troop.id()];
    // What the troop took on an earlier march must not count again.
    taken.clear();
    for (const std::string& prop : splitStr(lord.getLogin().battlebuffinfo(), ":")) {
        // An id without a BaseProperty row is dropped, though the text is emptied below all the
        // same. An id that stands twice is taken twice.
        if (const int id = string2int(prop); rowsOf<BaseProperty>().find(id) != nullptr) taken.push_back(id);
    }
    // Emptied so that the next troop to set out doesn't take the same props again.
    lord.getLogin().set_battlebuffinfo("");
    return taken;
}

// What the player's client asks.

/// His own march, or one against his city or his troops.
std::optional<March> findMarch(const Ask& ask, const std::function<bool(const ActionInfo&)>& isIt) {
    // Lords are compared by address, so both sides must be the World's own objects and not copies.
    // If several marches fit, the first one found is used.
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
    // A march that has come to blows is ended through its battle, by tellBattleEnd.
    if (!march || march->isBattling()) return kNoMarch;
    if (march->arrival() > ask.world.now()) {
        const bool isOwn = &march->lord == &ask.lord();
        // Only the sender learns how long the march takes; whoever else is concerned gets 0.
        reply.set_needtime(isOwn ? march->action.needtime() : 0);
        return kNotYet;
    }
    return endMarch(ask.world, *march, true, reply);
}

int tellBattleEnd(const Ask& ask, battleEnd& reply) {
    const int64_t id = ask.number(1);
    reply.set_battleid(id);
    const auto march = findMarch(ask, [id](const ActionInfo& one) { return one.battleid() == id; });
    // This also covers a battle that has been settled before the client asked.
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
    // Both sides may ask, and endScouting has a separate code for each.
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
    // The null check must come first, as the others read the troop.
    if (troop == nullptr || troop->type() != 1 || troop->status() > kInside) return kBusyTroop;
    const bool isWild = order == Order::Wild;
    // A wild order needs a wild goal and the other way round. A goal whose type is the zero value
    // is refused too.
    if (goal.type == NodeType{} || isWild != (goal.type == NodeType::Wild)) return kRefused;
    // To a place of his own a lord can send nothing but a garrison.
    if (goal.owner == &lord && order != Order::Garrison) return kRefused;
    // Troops don't cross from one land to another. Wild marches are exempt, since they start from
    // kCastleInWildLand wherever the troop stands.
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
    // findMarch also yields foreign marches against him, so the owner is checked here. A march
    // that is already going home can't be turned again.
    if (!march || &march->lord != &ask.lord() || march->action.processstatus() != kUnderWay) return kNoMarch;
    // It has as far to go as it has come: the way from the goal to where it turns lies behind it already.
    const int64_t now = ask.world.now();
    // Say it arrives at 11000, having left at 1000, and turns at 4000. Then 7000 are still ahead,
    // and the start becomes 4000 - 7000 = -3000. Of a way home of 10000 that leaves 3000, as much
    // as it has marched.
    march->goHome(now - (march->arrival() - now), kGoingHome);
    reply.set_actionid(march->action.id());
    reply.set_starttime(march->action.starttime());
    reply.set_needtime(march->action.needtime());
    return kDone;
}

}  // namespace

// An estimate that changes nothing. Waiting props are left out, so sendTroop may come to another
// time for the same way.
int getWayMillis(const Lord& lord, const TroopInfo& troop, const Goal& goal) {
    return getMarchMillis(troop.nodeid(), goal.nodeId, getSpeed(lord, troop));
}

// Stores the march with its sender, marks the troop as marching and warns a played lord whom it
// threatens. It checks nothing, so callers such as setOut must have done so. The result refers to
// the stored entry and is valid only while that entry stands.
ActionInfo& sendTroop(World& world, Lord& lord, TroopInfo& troop, const Goal& goal, Order order, int millis) {
    const bool isWild = order == Order::Wild;
    const int from = isWild ? kCastleInWildLand : troop.nodeid();
    // takeProps uses up the waiting props, so this may run only once for each march.
    const int speed = getSpeed(lord, troop, takeProps(lord, troop), isWild);
    ActionInfo& action = *lord.getLogin().add_actioninfo();
    action.set_id(world.makeId());
    action.set_troopid(troop.id());
    action.set_actiontype(static_cast<int>(order));
    action.set_isdiplomacy(true);
    action.add_actionpath(from);
    action.add_actionpath(goal.nodeId);
    action.set_actionspeed(hurry(speed, from, goal.nodeId));
    action.set_starttime(world.now());
    // A millis above 0 sets the time outright; otherwise it comes from the plain speed, not from
    // the one stored above.
    action.set_needtime(millis > 0 ? millis : getMarchMillis(from, goal.nodeId, speed));
    action.set_processstatus(kUnderWay);
    action.set_fromnodename(troop.nodename());
    action.set_destnodename(goal.name);
    keepPlace(world, lord, troop.nodeid());
    troop.set_status(kMarching);
    const auto hearsOfIt = [&](const auto& other) {
        return other.get() != &lord && world.isPlayed(*other) && isConcerned(*other, goal.nodeId) &&
               !comesToHelp(lord, action, *other);
    };
    // Only the first such lord is warned, even if the goal concerns several.
    const auto other = std::ranges::find_if(world.getLords(), hearsOfIt);
    if (other != world.getLords().end()) warn(world, **other, action);
    return action;
}

void settleMarches(World& world) {
    const auto isPlayed = [&world](const March& march) { return world.isPlayed(march.lord); };
    // With an end at 100000 and a played lord under attack, the march waits for his client until
    // 160000. If no played lord is threatened, it is due at 100000.
    const auto isDue = [&](const March& march) {
        // The marches of played lords are never settled here; their own clients ask for the end.
        if (isPlayed(march) || getEnd(world, march) > world.now()) return false;
        // A battle in which a played lord fights is left to his client as well, and kPatience
        // doesn't limit that wait.
        if (march.isBattling() && std::ranges::any_of(findFighters(world, march.action.battleid()), isPlayed))
            return false;
        return getEnd(world, march) + kPatience <= world.now() ||
               std::ranges::none_of(world.getLords(), [&](const auto& lord) {
                   return world.isPlayed(*lord) && isConcerned(*lord, march.goalNode()) &&
                          !comesToHelp(march.lord, march.action, *lord);
               });
    };
    // Settling one march can change the others, so the search starts afresh each time. The loop
    // ends only because a settled march is no longer due.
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
        // His own marches are left out, as they already stand in his login data. Battles are added
        // below for both kinds.
        if (&march.lord != &lord) *login.add_actioninfo() = march.action;
        if (!march.isBattling()) continue;
        auto& battle = *login.add_battleinfo();
        battle.set_id(march.action.battleid());
        const int64_t length = getFightMillis(world, march);
        // Only the end and the length are at hand, so the start is reckoned back: an end at 90000
        // and a length of 30000 give 60000.
        battle.set_starttime(getEnd(world, march) - length);
        battle.set_fighttime(length);
        battle.set_processstatus(kBattling);
    }
}

getMarchInfo listMarches(const World& world, int land) {
    getMarchInfo list;
    for (const March& march : findMarches(world, std::not_fn(&March::isBattling))) {
        const ActionInfo& action = march.action;
        // The land is that of the node where the path begins, whereas listBattles goes by the
        // goal.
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

// The handlers are local to this file, so a new one can be reached only if it is entered here.
void addMarches(World& world) {
    world.on(tellMarchEnd);
    world.on(tellBattleEnd);
    world.on(tellScoutEnd);
    world.on(setOut);
    world.on(callBack);
}
