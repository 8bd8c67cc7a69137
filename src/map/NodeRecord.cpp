#include "map/NodeRecord.h"

#include "base/BMLog.h"
#include "base/NodeType.h"
#include "localdb/NodeMgr.h"
#include "model/world/PlaceNames.h"

std::optional<NodeCache::NodeInfo> getNodeRecord(int nodeId, const NodeCache::NodeInfo* known) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    NodeCache::NodeInfo node;
    if (known != nullptr) {
        node = *known;
    } else if (place != nullptr) {
        node.set_nodeid(nodeId);
        node.set_nodetype(static_cast<int>(place->nodeType));
        node.set_occupyname("");
    }
    const auto type = static_cast<NodeType>(node.nodetype());
    // Missions know these two by the names that the tables give them.
    const bool isNamedHere = type == NodeType::RebelCamp || type == NodeType::Diamond;
    if (isNamedHere || node.cityname().empty()) node.set_cityname(getPlaceName(nodeId, type));
    if (node.has_nodetype() && !node.cityname().empty()) return node;
    LOG_WARN("Nothing is known of the node %d", nodeId);
    return std::nullopt;
}
