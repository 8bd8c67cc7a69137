/*
 * Turns the server's entries for marches, actions and feuds into the model's records. A path comes
 * as node ids; the helpers resolve these into points, from which they derive the path text, the
 * land and, for another lord's march, the travel time. The entry's process status is spread over
 * several flags of a march, and later steps of the login tell its states apart by combining them.
 * The read() functions set plain values and look up no other record, so readList can run them
 * twice on the same entry.
 */
#include "session/snapshot/ActionRecords.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "localdb/VarMgr.h"
#include "model/world/MarchHelper.h"

namespace {

// A battle that is still awaited counts as one already being fought, so statuses 2 and 3 both give
// true.
bool isBattling(const loginToCp_ActionInfo& entry) {
    return entry.processstatus() == kWaitingForBattle || entry.processstatus() == kBattling;
}

using NodeIds = google::protobuf::RepeatedField<int>;

std::vector<Point> getPoints(const NodeIds& path) {
    std::vector<Point> points;
    for (const int nodeId : path) {
        const NodePlace place = resolve(nodeId);
        points.push_back({static_cast<float>(place.x), static_cast<float>(place.y)});
    }
    return points;
}

std::string getPath(const NodeIds& path) {
    return MarchHelper::getVecPathStr(getPoints(path));
}

// The land is that of the last node, where the path leads. An empty path gives 0, since there is
// no last node to resolve.
int getLand(const NodeIds& path) {
    return path.empty() ? 0 : resolve(path[path.size() - 1]).land;
}

// Adds up the straight stretches between neighbouring nodes and divides by the speed. With a ratio
// of 1, a length of 5 and a speed of 2 this gives 5 * 1 * 1000 / 2 = 2500 ms. A path of no or one
// node has no stretch and takes 0. The speed must be above 0, for an infinite quotient cannot be
// cast to an integer.
int64_t getMillis(const NodeIds& path, int speed) {
    const std::vector<Point> points = getPoints(path);
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).length();
    return static_cast<int64_t>(length * VarMgr::sm_fMarchingRatio * 1000 / static_cast<float>(speed));
}

}  // namespace

void read(const loginToCp_ActionInfo& entry, Marching& march) {
    const auto& path = entry.actionpath();
    const int status = entry.processstatus();
    march.setId(entry.id());
    march.setTroopId(entry.troopid());
    march.setActionType(static_cast<ActionType>(entry.actiontype()));
    march.setActionMode(entry.isdiplomacy() ? ActionMode::Diplomacy : ActionMode::Force);
    march.setActionPath(getPath(path));
    march.setActionSpeed(entry.actionspeed());
    march.setLandId(getLand(path));
    march.setMillisBegin(entry.starttime());
    march.setMillisEnd(entry.starttime() + entry.needtime());
    // The march's own duration is kept apart from its end, because a battle replaces the end with
    // its own when readBattles runs.
    march.setMillisRecord(entry.needtime());
    march.setFromNodeName(entry.fromnodename());
    march.setDestNodeName(entry.destnodename());
    march.setBattleId(entry.battleid());
    march.setIsAlive(true);
    march.setIsBattling(isBattling(entry));
    // A march in battle is marked as going home too, so this flag alone does not mean that it is
    // on its way back. Status 2 gives battling and going home, status 1 going home alone, and
    // status 4 going home and handled.
    march.setIsGoingHome(isBattling(entry) || status == kGoingHome || status == kSettled);
    march.setIsHandled(status == kSettled);
    march.setCounter(0);
    march.setDelay(0);
}

void read(const loginToCp_ActionInfo& entry, ActionStart& action) {
    const auto& path = entry.actionpath();
    if (!entry.has_battleid()) LOG_DEBUG("The action %lld has no battle", entry.id());
    action.setId(entry.id());
    action.setActionType(static_cast<ActionType>(entry.actiontype()));
    action.setMillisBegin(entry.starttime());
    action.setMillisEnd(entry.starttime() + entry.needtime());
    action.setIsAlive(true);
    action.setIsBattling(isBattling(entry));
    action.setBattleId(entry.battleid());
    action.setBegin(path.empty() ? 0 : path[0]);
    action.setEnd(path.empty() ? 0 : path[path.size() - 1]);
    // Here the land is that of the first node, where the action sets out; a Marching takes it from
    // the last.
    action.setLandId(path.empty() ? 0 : resolve(path[0]).land);
    action.setCounter(0);
    action.setDelay(0);
    LOG_DEBUG("actionStart(id = %lld), from: %d, end: %d", action.getId(), action.getBegin(), action.getEnd());
}

void read(const getMarchInfo_MarchInfo& entry, MarchInfo& march) {
    const auto& path = entry.pathnodeid();
    march.setTroopId(entry.troopid());
    march.setTroopName(entry.troopname());
    march.setRoleId(entry.trooproleid());
    march.setRoleName(entry.rolename());
    march.setAllianceId(entry.trooproleaalliceid());
    march.setActionType(static_cast<ActionType>(entry.actiontype()));
    march.setActionSpeed(entry.actionspeed());
    march.setActionPath(getPath(path));
    march.setLandId(getLand(path));
    march.setMillisBegin(entry.starttime());
    // The end is reckoned from the path and the speed, not from a needed time as in the other two
    // records.
    march.setMillisEnd(entry.starttime() + getMillis(path, entry.actionspeed()));
    march.setFromNodeName(entry.originname());
    march.setDestNodeName(entry.destname());
}

void read(const loginToCp_HostilityInfo& entry, Enemy& enemy) {
    enemy.setRoleId(entry.roleid());
    enemy.setRoleName(entry.rolename());
    enemy.setMillisBegin(entry.millisbegin());
    enemy.setIsRequested(entry.isrequested());
    enemy.setIsValidated(false);
}
