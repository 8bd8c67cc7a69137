#include "map/NodeRecord.h"

#include "base/BMLog.h"
#include "base/NodeType.h"
#include "localdb/NodeMgr.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"
#include "model/config/CfgObjCache.h"

namespace {

// Entries of the string pool.
constexpr int kVillage = 43;
constexpr int kRebelCamp = 46;
constexpr int kWorldBoss = 47;

/// Empty where the tables don't have what the record tells of.
std::string makeName(int nodeId, NodeType type, const StaticNode* place) {
    int name = kVillage;
    if (type == NodeType::RebelCamp) name = kRebelCamp;
    if (type == NodeType::WorldBoss) name = kWorldBoss;
    if (type == NodeType::Diamond)
        name = place != nullptr && place->nodeType == type ? getOreName(place->additionRate) : 0;
    if (name == 0) return {};
    const BaseWonderDat* wonder = CfgObjCache::sharedInstance().getBaseWonderDatByNodeId(nodeId);
    return name == kVillage && wonder != nullptr ? wonder->getWonderName()
                                                 : TextConfig::getText(TextFile::StrPool, name);
}

}  // namespace

int getOreName(int additionRate) {
    switch (static_cast<AddRate>(additionRate)) {
        case AddRate::Normal:
            return 48;
        case AddRate::Precious:
            return 49;
        case AddRate::Rare:
            return 50;
    }
    return 0;
}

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
    if (node.cityname().empty()) node.set_cityname(makeName(nodeId, type, place));
    if (node.has_nodetype() && !node.cityname().empty()) return node;
    LOG_WARN("Nothing is known of the node %d", nodeId);
    return std::nullopt;
}
