#include "uikit/maps/NodePicture.h"

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "localdb/NodeMgr.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/Sides.h"

namespace {

const char* getPicture(const getMapInfo_NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    switch (type) {
        case NodeType::City:
            return getPngCastleByRaceType(RaceType{node.racetype()});
        case NodeType::Village:
            return getVillagePicture(node.nodeid());
        case NodeType::RebelCamp:
            return "battle_panjunyingdi.png";
        case NodeType::WorldBoss:
            return "battle_boss_mammoth.png";
        case NodeType::Diamond: {
            const StaticNode* ore = NodeMgr::sharedInstance().getNodeInfo(node.nodeid());
            return fillMiracleData(type, AddRate{ore != nullptr ? ore->additionRate : 0}).picture;
        }
        default:
            return "outer_wild_qiangdaomishi.png";
    }
}

}  // namespace

Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    if (type == NodeType::SmallWonder || type == NodeType::MiddleWonder) {
        const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(node.nodeid());
        return Sprite::create(
            formatStr("vista/battle_wonder_%d.png", wonder != nullptr ? int{wonder->getWonderId()} : 1));
    }
    const std::string name = std::string("vista/") + getPicture(node);
    if (type != NodeType::City) return Sprite::create(name);
    return Sprite::create(findCastle(name, getOwnersSide(node), node.halllevel()));
}
