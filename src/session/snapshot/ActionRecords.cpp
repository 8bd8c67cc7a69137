#include "session/snapshot/ActionRecords.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "model/EntityHelper.h"

namespace {

/// How far an action is.
enum ProcessStatus { kUnderWay = 0, kGoingHome = 1, kWaitingForBattle = 2, kBattling = 3, kSettled = 4 };

bool isBattling(const loginToCp_ActionInfo& entry) {
    return entry.processstatus() == kWaitingForBattle || entry.processstatus() == kBattling;
}

std::string getPath(const loginToCp_ActionInfo& entry) {
    std::vector<Point> points;
    for (const int nodeId : entry.actionpath()) {
        const NodePlace place = resolve(nodeId);
        points.push_back({static_cast<float>(place.x), static_cast<float>(place.y)});
    }
    return EntityHelper::getVecPathStr(points);
}

}  // namespace

void read(const loginToCp_ActionInfo& entry, Marching& march) {
    const auto& path = entry.actionpath();
    const int status = entry.processstatus();
    march.setId(entry.id());
    march.setTroopId(entry.troopid());
    march.setActionType(static_cast<ActionType>(entry.actiontype()));
    march.setActionMode(static_cast<ActionMode>(entry.isdiplomacy() ? 0 : 1));
    march.setActionPath(getPath(entry));
    march.setActionSpeed(entry.actionspeed());
    march.setLandId(path.empty() ? 0 : resolve(path[path.size() - 1]).land);
    march.setMillisBegin(entry.starttime());
    march.setMillisEnd(entry.starttime() + entry.needtime());
    march.setMillisRecord(entry.needtime());
    march.setFromNodeName(entry.fromnodename());
    march.setDestNodeName(entry.destnodename());
    march.setBattleId(entry.battleid());
    march.setIsAlive(true);
    march.setIsBattling(isBattling(entry));
    march.setIsGoingHome(isBattling(entry) || status == kGoingHome || status == kSettled);
    march.setIsHandled(status == kSettled);
    march.setCounter(0);
    march.setDelay(0);
}

void read(const loginToCp_ActionInfo& entry, ActionStart& action) {
    const auto& path = entry.actionpath();
    if (!entry.has_battleid()) LOG_DEBUG("tmp_oAction(id = %lld).has_battleid() == false", entry.id());
    action.setId(entry.id());
    action.setActionType(static_cast<ActionType>(entry.actiontype()));
    action.setMillisBegin(entry.starttime());
    action.setMillisEnd(entry.starttime() + entry.needtime());
    action.setIsAlive(true);
    action.setIsBattling(isBattling(entry));
    action.setBattleId(entry.battleid());
    action.setBegin(path.empty() ? 0 : path[0]);
    action.setEnd(path.empty() ? 0 : path[path.size() - 1]);
    action.setLandId(path.empty() ? 0 : resolve(path[0]).land);
    action.setCounter(0);
    action.setDelay(0);
    LOG_DEBUG("actionStart(id = %lld), from: %d, end: %d", action.getId(), action.getBegin(), action.getEnd());
}

void read(const loginToCp_HostilityInfo& entry, Enemy& enemy) {
    enemy.setRoleId(entry.roleid());
    enemy.setRoleName(entry.rolename());
    enemy.setMillisBegin(entry.millisbegin());
    enemy.setIsRequested(entry.isrequested());
    enemy.setIsValidated(false);
}
