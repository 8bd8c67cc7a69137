/*
 * Answers what is on record about a map node. getNodeRecord completes the server's record, or
 * builds one from the local tables, while getHomeRecord assembles one for the player's city from
 * the model. Both hand back a value of their own, so changing it leaves the caller's known record
 * as it was.
 */
#include "map/NodeRecord.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeType.h"
#include "localdb/NodeMgr.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/world/PlaceNames.h"

std::optional<NodeCache::NodeInfo> getNodeRecord(int nodeId, const NodeCache::NodeInfo* known) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    NodeCache::NodeInfo node;
    if (known != nullptr) {
        node = *known;
    } else if (place != nullptr) {
        // With neither a record nor a table entry this is skipped, the type stays unset, and the
        // call ends in the warning below.
        node.set_nodeid(nodeId);
        node.set_nodetype(static_cast<int>(place->nodeType));
        node.set_occupyname("");
    }
    const auto type = static_cast<NodeType>(node.nodetype());
    // Missions know these two by the names that the tables give them.
    const bool isNamedHere = type == NodeType::RebelCamp || type == NodeType::Diamond;
    // For those two types even a name in the known record is replaced; for others only an empty
    // one is filled.
    if (isNamedHere || node.cityname().empty()) node.set_cityname(getPlaceName(nodeId, type));
    if (node.has_nodetype() && !node.cityname().empty()) return node;
    LOG_WARN("Nothing is known of the node %d", nodeId);
    return std::nullopt;
}

NodeCache::NodeInfo getHomeRecord() {
    NodeCache::NodeInfo node;
    const City* city = getMyCity();
    if (city == nullptr) return node;
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    node.set_nodeid(city->getNodeId());
    node.set_nodetype(static_cast<int>(NodeType::City));
    node.set_cityname(city->getName());
    node.set_roleid(getMyRoleId());
    node.set_rolename(getMyRole()->getName());
    node.set_racetype(static_cast<int>(getMyRole()->getRaceType()));
    // Without a town hall the city counts as level 1.
    node.set_halllevel(hall != nullptr ? hall->getLevel() : 1);
    node.set_endprotecttime(std::max(city->getNewbieProtectEndTime(), city->getMoveProtectEndTime()));
    return node;
}
