/*
 * Searches the model's lists of marches and answers questions about them, and converts routes
 * between text and points. The player's own marches, the actions started against him and the
 * marches seen on the map lie in three separate lists. Single finds return a plain pointer into
 * the model, or null, while the searches by battle return references that keep their entries
 * alive. Battle checks and getMoment read a march's goal from the last code of its route.
 */
#include "model/world/MarchHelper.h"

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "localdb/NodeMgr.h"
#include "model/Records.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchInfo.h"
#include "model/world/MarchTime.h"
#include "model/world/Marching.h"
#include "model/world/Scouted.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

Point toPoint(std::string_view code) {
    // Only x and y survive; whoever needs a full node id must add the land again, as
    // isNodeBattling does.
    const NodePlace place = resolve(string2int(code));
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

}  // namespace

Marching* MarchHelper::getMarchingByTroopId(int64_t troopId) {
    return findFirst(all<Marching>(&DataModel::getMarchingArray),
                     [troopId](const Marching& march) { return march.getTroopId() == troopId; });
}

Marching* MarchHelper::getMarchingByActionId(int64_t actionId) {
    return findFirst(all<Marching>(&DataModel::getMarchingArray),
                     [actionId](const Marching& march) { return march.getId() == actionId; });
}

std::vector<Ref<Marching>> MarchHelper::getMarchingArrayByBattleId(int64_t battleId) {
    return collect(all<Marching>(&DataModel::getMarchingArray), [battleId](const Marching& march) {
        // The id alone isn't enough: a march that has the battle's id but doesn't fight is left
        // out. The search for ActionStart below makes no such demand.
        return march.getBattleId() == battleId && march.getIsBattling();
    });
}

ActionStart* MarchHelper::getActionStartByActionId(int64_t actionId) {
    return findFirst(all<ActionStart>(&DataModel::getActionStartArray),
                     [actionId](const ActionStart& action) { return action.getId() == actionId; });
}

std::vector<Ref<ActionStart>> MarchHelper::getActionStartArrayByBattleId(int64_t battleId) {
    return collect(all<ActionStart>(&DataModel::getActionStartArray),
                   [battleId](const ActionStart& action) { return action.getBattleId() == battleId; });
}

ActionStart* MarchHelper::findNextAttack() {
    ActionStart* next = nullptr;
    for (const Ref<ActionStart>& action : all<ActionStart>(&DataModel::getActionStartArray)) {
        const bool isPeaceful =
            action->getActionType() == ActionType::Scout || action->getActionType() == ActionType::Garrison;
        // An action whose end has been reached by the server's clock no longer counts as coming.
        const bool isComing = action->getEnd() == getNodeIdOfMyCity() && action->getMillisEnd() > getMillisServer();
        if (isPeaceful || !isComing) continue;
        // Of two that arrive in the same millisecond the one earlier in the list stays.
        if (next == nullptr || action->getMillisEnd() < next->getMillisEnd()) next = action.get();
    }
    return next;
}

MarchInfo* MarchHelper::isMarchInfoContained(const getMarchInfo_MarchInfo& entry) {
    return findFirst(all<MarchInfo>(&DataModel::getMarchInfoArray),
                     [&entry](const MarchInfo& march) { return march.getTroopId() == entry.troopid(); });
}

// Gives the arrival, plus a wait where a fight is to follow. A lord of level 20 before a small
// wonder gets 3000 ms more, one of level 10 before a city 1500 ms.
int64_t MarchHelper::getMoment(const Marching& march) {
    const ActionType order = march.getActionType();
    const bool isPeaceful = order == ActionType::Scout || order == ActionType::Garrison || order == ActionType::Rob;
    // These cases have no wait before a battle, so the end of the leg is the moment itself. They
    // are settled before the route is read.
    if (march.getIsBattling() || march.getIsGoingHome() || isPeaceful || isAroundCity(march.getLandId()))
        return march.getMillisEnd();
    const Point goal = getLastPoint(march.getActionPath());
    // The route's codes carry no land, so the march's own land id completes the node id.
    const int nodeId = combine(march.getLandId(), static_cast<int>(goal.x), static_cast<int>(goal.y));
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (place == nullptr) return march.getMillisEnd();
    // What was seen on the map may be missing. Then isCity is false and the type in the static row
    // decides.
    const getMapInfo_NodeInfo* seen = findSeenPlace(nodeId);
    const bool isCity = seen != nullptr && NodeType{seen->nodetype()} == NodeType::City;
    const int level = getMyRole()->getLevel();
    // Lords wait there for their allies, and whoever comes sees them wait.
    if (isCity && level >= kExperienced) return march.getMillisEnd();
    return march.getMillisEnd() + getSiegeMillis(level, isCity ? NodeType::City : place->nodeType);
}

bool MarchHelper::isNodeBattling(int nodeId) {
    // A march stores its goal only as the end of its route, whereas an ActionStart has the full
    // node id in End. Hence the two different tests.
    const auto endsHere = [nodeId](const Marching& march) {
        if (!march.getIsBattling()) return false;
        const Point end = getLastPoint(march.getActionPath());
        return combine(march.getLandId(), static_cast<int>(end.x), static_cast<int>(end.y)) == nodeId;
    };
    const auto aimsHere = [nodeId](const ActionStart& action) {
        return action.getIsBattling() && action.getEnd() == nodeId;
    };
    return findFirst(all<Marching>(&DataModel::getMarchingArray), endsHere) != nullptr ||
           findFirst(all<ActionStart>(&DataModel::getActionStartArray), aimsHere) != nullptr;
}

bool MarchHelper::isCityStatusBattling(const City& city) {
    return isNodeBattling(city.getNodeId());
}

Point MarchHelper::getFirstPoint(std::string_view path) {
    // Without a comma find gives npos, and substr then takes the whole path, so a route of one
    // point works.
    return toPoint(path.substr(0, path.find(',')));
}

Point MarchHelper::getLastPoint(std::string_view path) {
    const size_t comma = path.rfind(',');
    return toPoint(comma != path.npos ? path.substr(comma + 1) : path);
}

std::vector<Point> MarchHelper::getVecPath(std::string_view path) {
    std::vector<Point> points;
    // An empty path gives no points, rather than one made from an empty code.
    if (path.empty()) return points;
    for (const std::string& code : splitStr(path, ",")) points.push_back(toPoint(code));
    return points;
}

std::string MarchHelper::getVecPathStr(const std::vector<Point>& points) {
    std::string path;
    for (const Point point : points) {
        if (!path.empty()) path += ',';
        // Fractions of a cell are cut off, so only whole cells survive the way to text and back.
        path += std::to_string(combine(static_cast<int>(point.x), static_cast<int>(point.y)));
    }
    return path;
}

// Works on the text alone: "12007,13007" becomes "13007,12007", and the codes themselves stay as
// they were.
std::string MarchHelper::getReversePath(std::string_view path) {
    std::vector<std::string> codes = splitStr(path, ",");
    std::string reversed;
    for (auto code = codes.rbegin(); code != codes.rend(); ++code) {
        if (code != codes.rbegin()) reversed += ',';
        reversed += *code;
    }
    return reversed;
}

// Only the route is turned. IsGoingHome and the times of the leg stay untouched.
void MarchHelper::reversePath(Marching& marching) {
    marching.setActionPath(getReversePath(marching.getActionPath()));
}

// Changes nothing in the model, so the marches must be up to date before this is called.
void postMarches() {
    post("event_refresh_battle_map_icons");
    post("event_refresh_marching_troop");
    post("event_refresh_event_hint");
}
