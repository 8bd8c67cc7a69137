/*
 * Finds marches among all lords and answers what others ask of them: who fights in a battle, whom
 * a place concerns, when something ends. A March owns nothing. It refers to a lord and to one
 * entry in that lord's own list of actions, so a change made through it is a change in the world.
 * After remove() neither its action nor troop(), which reads the action, may be used.
 */
#include "sandbox/world/March.h"

#include <algorithm>
#include <utility>

#include "localdb/NodeMgr.h"
#include "model/world/MarchTime.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

void March::goHome(int64_t time, Process process) const {
    // A path of 7, 9 becomes 9, 7, so goalNode() now gives 7, where he set out. The names have to
    // be swapped before the troop takes destnodename below, or it would be given the wrong one.
    std::reverse(action.mutable_actionpath()->begin(), action.mutable_actionpath()->end());
    std::swap(*action.mutable_fromnodename(), *action.mutable_destnodename());
    action.set_actiontype(static_cast<int>(Order::Garrison));
    action.set_starttime(time);
    action.set_processstatus(process);
    troop().set_status(kMarching);
    troop().set_nodename(action.destnodename());
}

void March::remove() const {
    // Copied, because the action itself lies in the list from which it is erased.
    const int64_t id = action.id();
    eraseFrom(lord.getLogin().mutable_actioninfo(), [id](const ActionInfo& one) { return one.id() == id; });
}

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

std::vector<March> findFighters(const World& world, int64_t battleId) {
    return findMarches(world, [=](const March& one) { return one.isBattling() && one.action.battleid() == battleId; });
}

bool isConcerned(const Lord& lord, int nodeId) {
    const auto stands = [nodeId](const TroopInfo& one) {
        return one.type() == 1 && one.nodeid() == nodeId && one.status() != kMarching;
    };
    return lord.getCity().nodeid() == nodeId || std::ranges::any_of(lord.getLogin().troopinfo(), stands);
}

bool comesToHelp(const Lord& comer, const ActionInfo& action, const Lord& lord) {
    // Two lords without an alliance both have 0 here, and are no allies for that.
    const int64_t alliance = comer.getRole().allianceid();
    return action.actiontype() == static_cast<int>(Order::Attack) && alliance != 0 &&
           alliance == lord.getRole().allianceid();
}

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

/// Small cities fall soon, and so do robbers, whom nobody comes to help.
int64_t getFightMillis(const World& world, const March& march) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(march.goalNode());
    NodeType type = place != nullptr && !isWildLand(march.goalNode()) ? place->nodeType : NodeType::Wild;
    // From here the level only goes down, to the lowest among the marching lord and the owner of
    // the goal, as far as they have an account. An owner without one still makes the goal a city.
    int level = kExperienced;
    for (const auto& lord : world.getLords()) {
        const bool isHis = lord->getCity().nodeid() == march.goalNode();
        if (isHis) type = NodeType::City;
        if ((isHis || lord.get() == &march.lord) && !lord->getAccount().empty())
            level = std::min(level, lord->getRole().level());
    }
    return getSiegeMillis(level, type);
}

/// A battle begins with the first who come, and waits a while for others.
int64_t getEnd(const World& world, const March& march) {
    // With arrivals at 5000 and 8000 and a fight of 60000, the battle begins at 5000 and ends at
    // 65000.
    int64_t begin = march.arrival();
    if (!march.isBattling()) return begin;
    for (const March& one : findFighters(world, march.action.battleid())) begin = std::min(begin, one.arrival());
    return begin + getFightMillis(world, march);
}
