/*
 * Finds the picture of a place by the type of its node. A battlefield needs only type and id,
 * while the large view reads the whole node, as a castle also depends on its look and the level of
 * its hall. Both take villages, ores and wonders from the same helpers. The player's flag is a
 * child of the finished picture, and its place, height and climb are fractions of that picture, so
 * it fits any size.
 */
#include "uikit/maps/NodePicture.h"

#include "base/Format.h"
#include "base/NodeType.h"
#include "engine/actions/Actions.h"
#include "localdb/NodeMgr.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/people/SoldierLooks.h"

namespace {

/// Of the picture, behind the tower's upper edge.
constexpr Point kTower{0.46f, 0.48f};
constexpr Point kKeep{0.5f, 0.68f};
constexpr float kFlag = 0.5f;
constexpr float kRisesBy = 0.4f;
constexpr float kUntilItRises = 0.5f;
constexpr float kRisesFor = 0.9f;

// An id that isn't in the table is looked up with a rate of 0 instead of failing.
const char* getOrePicture(int nodeId) {
    const StaticNode* ore = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return fillMiracleData(NodeType::Diamond, AddRate{ore != nullptr ? ore->additionRate : 0}).picture;
}

// Falls back to 1 for an unknown node, so that the file names made from it always carry a number.
int getWonderId(int nodeId) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    return wonder != nullptr ? int{wonder->getWonderId()} : 1;
}

const char* getPicture(const getMapInfo_NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    switch (type) {
        case NodeType::City:
            return getPngCastleByRaceType(getCastleLook(node).house);
        case NodeType::Village:
            return getVillagePicture(node.nodeid());
        case NodeType::RebelCamp:
            return "battle_panjunyingdi.png";
        case NodeType::WorldBoss:
            return "battle_boss_mammoth.png";
        case NodeType::Diamond:
            return getOrePicture(node.nodeid());
        default:
            return "outer_wild_qiangdaomishi.png";
    }
}

}  // namespace

void addOwnFlag(Sprite& place, NodeType type, OwnFlag flag) {
    const Role& lord = *getMyRole();
    const Point tower = type == NodeType::City ? kKeep : kTower;
    // It is put where it flies in the end, behind the picture, with its foot near its left edge. A
    // flag that rises is moved down from there afterwards.
    Sprite* flying = place.add(
        createFlags("ensign", Colours::Own, lord.getName(), lord.getRaceType()),
        {.at = place.at(tower.x, tower.y), .z = -1, .anchor = {0.1f, 0}, .height = kFlag * place.getHeight()});
    if (flying == nullptr || flag == OwnFlag::Flies) return;
    // For a picture 200 high the flag is 100 high and starts 80 lower. The climb is relative and
    // goes by the same 80, so it ends exactly where the flag was first put.
    const Point up{0, kRisesBy * place.getHeight()};
    flying->setPosition(flying->getPosition() - up);
    flying->run(sequence(delay(kUntilItRises), sineOut(moveBy(kRisesFor, up))));
}

std::string getBattlePlace(NodeType type, int nodeId) {
    switch (type) {
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            return formatStr("battle/wonder_%d.png", getWonderId(nodeId));
        case NodeType::Village:
            return std::string("vista/") + getVillagePicture(nodeId);
        case NodeType::Diamond:
            return std::string("vista/") + getOrePicture(nodeId);
        case NodeType::RebelCamp:
            return "battle/outer_wild_panjunyingdi.png";
        default:
            return {};
    }
}

Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    // Wonders have to go first: getPicture() has no case for them and would give them the picture
    // of its default.
    if (type == NodeType::SmallWonder || type == NodeType::MiddleWonder)
        return Sprite::create(formatStr(isTowerWonBack(node) ? "victory/wonder_%d.png" : "vista/battle_wonder_%d.png",
                                        getWonderId(node.nodeid())));
    const std::string name = std::string("vista/") + getPicture(node);
    if (type != NodeType::City) {
        const Ref<Sprite> place = Sprite::create(name);
        const bool isOwn = type == NodeType::Village && isHeldByPlayer(node);
        // Only villages get the flag here; a castle leaves by the last line, without one.
        if (place != nullptr && isOwn) addOwnFlag(*place, type);
        return place;
    }
    // The name holds the house of the castle alone; side and hall level are added to the choice
    // here.
    return Sprite::create(findCastle(name, getCastleLook(node).side, node.halllevel()));
}
