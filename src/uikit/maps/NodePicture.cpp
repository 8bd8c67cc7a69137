#include "uikit/maps/NodePicture.h"

#include "base/NodeId.h"
#include "base/NodeType.h"
#include "engine/render/Pictures.h"
#include "localdb/NodeMgr.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/WonderPicture.h"

namespace {

const char* getPicture(const getMapInfo_NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    switch (type) {
        case NodeType::City:
            return getPngCastleByRaceType(RaceType{node.racetype()});
        case NodeType::Village:
            return getVillagePicture(getLandId(node.nodeid()));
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
    for (const char* sheet : {"BattleMap/battle_not_city", "BattleMap/battle_nodes", "AdrMain/sheet_outer_city"}) {
        pictures().loadSheet(std::string(sheet) + ".plist", std::string(sheet) + ".pvr.ccz");
    }
    const auto type = static_cast<NodeType>(node.nodetype());
    const bool isWonder = type == NodeType::SmallWonder || type == NodeType::MiddleWonder;
    if (isWonder) return createWonder(node.nodeid(), type);
    const char* name = getPicture(node);
    const Ref<Sprite> picture = Sprite::create(name);
    if (picture != nullptr && type == NodeType::City) showCastle(*picture, name, node.halllevel());
    return picture;
}

void showCastle(Sprite& place, std::string_view picture, int hallLevel) {
    showStage(place, picture, std::max(hallLevel, 2));
}

Ref<Sprite> createRing(Color nameColor) {
    if (nameColor == kOnCloth.caption) return nullptr;
    const Ref<Sprite> ring = Sprite::create("BattleMap/relation.png");
    if (ring != nullptr) ring->setColor(nameColor);
    return ring;
}
