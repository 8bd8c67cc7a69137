/*
 * Builds the look of a map node in two passes over one NodeLook: first what the tables tell by the
 * node's id, then what its current record adds or replaces. The helpers fill the same object by
 * reference, and each sets only some fields, so whatever a later one leaves alone stays as the
 * tables or the defaults had it. The second pass also reads picture, flag and wonder to decide
 * what is still open, so the order of calls matters.
 */
#include "map/NodeLook.h"

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "map/NodeStatus.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/world/Neighbours.h"
#include "model/world/Wonders.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/WonderPicture.h"

namespace {

using NodeInfo = NodeCache::NodeInfo;

constexpr Point kCastleAnchor{0.613f, 0.387f};

/// What isn't a lord's, but no village either.
struct Foe {
    NodeType type;
    const char* picture;
    float scale;
    Text name;
};
constexpr Foe kFoes[] = {{NodeType::RebelCamp, "battle_panjunyingdi.png", 1.2f, Text::RebelCamp},
                         {NodeType::WorldBoss, "battle_boss_mammoth.png", 1.15f, Text::WorldBossPlace}};

// A city can stand where the tables know a village, so the sign of its gain is cleared here.
void showCity(NodeLook& look, const NodeInfo& city) {
    const auto [house, side] = getCastleLook(city);
    look.gain = nullptr;
    look.picture = getPngCastleByRaceType(house);
    look.anchor = kCastleAnchor;
    look.scale = getScaleByRaceType(house);
    look.name = city.cityname();
    look.side = side;
    // At least 1, because 0 means that there is no city.
    look.level = std::max(city.halllevel(), 1);
    look.lordOf = city.zhuhoutype();
    look.isProtected = city.endprotecttime() > getMillisServer();
    look.isShielded = (city.citystatus() & kNodeShielded) != 0;
    look.isBurning = doRoofsBurn(city);
    if (beatenCities().contains(city.nodeid()) && city.nodeid() != getNodeIdOfMyCity()) look.victim = city.rolename();
}

/// Villages, wonders and ores, which the tables know by their place.
void showPlace(NodeLook& look, NodeType type, int nodeId, int additionRate = 0) {
    const MiracleLook place = fillMiracleData(type, static_cast<AddRate>(additionRate));
    look.picture = type == NodeType::Village ? getVillagePicture(nodeId) : place.picture;
    look.anchor = place.anchor;
    look.scale = place.scale;
}

/// By the number of the kind; what isn't here has no sign.
constexpr const char* kGains[] = {"SecondUIIcon/icon_zychengqiang.png", "SecondUIIcon/icon_zyliangshi.png",
                                  "SecondUIIcon/icon_zytiekuang.png"};

/// Whoever hasn't seen yet what others fight for has enough to look at.
void showGain(NodeLook& look, const StaticNode& village) {
    // Returning early leaves gain null, which means no sign.
    if (Mission::getMissionPrimary()->getId() < kSeeFamousTown) return;
    // As an unsigned number a negative kind becomes huge, so the one check below covers both ends
    // of the table.
    const auto kind = static_cast<size_t>(village.additionType);
    if (kind >= std::size(kGains)) return;
    look.gain = kGains[kind];
    // The fraction is dropped: 1550 gives 15.
    look.gainRate = village.additionRate / 100;
}

void showFoe(NodeLook& look, const Foe& foe) {
    look.gain = nullptr;
    look.picture = foe.picture;
    look.anchor = kCastleAnchor;
    look.scale = foe.scale;
    look.name = TranslateUI(foe.name);
    look.side = FlagType::Red;
}

// Without a row the wonder stays 0, and show() then won't choose a side by it.
void nameWonder(NodeLook& look, int nodeId) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    if (wonder == nullptr) return;
    look.wonder = wonder->getWonderId();
    look.name = wonder->getWonderName();
}

/// As large as the fallen one, and at the same foot.
void raiseTower(NodeLook& look) {
    look.isWonBack = true;
    look.picture = kTowerWonBack;
    look.anchor = {0.5f, 0.186f};
    look.scale = 0.616f;
}

void show(NodeLook& look, const NodeInfo& node) {
    const auto type = static_cast<NodeType>(node.nodetype());
    // These keep what the tables gave them, without flag or confusion.
    if (type == NodeType::Tower || node.nodetype() == kBarrenNode) return;
    look.isConfused = node.endconfusiontime() >= getMillisServer();
    // Set before the branches below, so that cities and camps get their flag too.
    if (!node.occupyname().empty()) look.flag = getFlagPicture(getHoldersSide(node));
    if (type == NodeType::City) return showCity(look, node);
    for (const Foe& foe : kFoes) {
        if (foe.type == type) return showFoe(look, foe);
    }
    // Still null if the tables don't know the node; then the type in its record must do, without a
    // rate.
    if (look.picture == nullptr) showPlace(look, type, node.nodeid());
    // A holder goes before the wonder's alliance; a place with neither stays yellow.
    if (look.flag != nullptr)
        look.side = getHoldersSide(node);
    else if (look.wonder > 0)
        look.side = getWondersSide(node.alliancename());
    // Comes last, since it replaces the picture, anchor and scale set before.
    if (isTowerWonBack(node)) raiseTower(look);
}

}  // namespace

NodeLook getNodeLook(int nodeId, const NodeInfo* node) {
    NodeLook look;
    if (const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId)) {
        showPlace(look, place->nodeType, nodeId, place->additionRate);
        if (place->nodeType == NodeType::Village) showGain(look, *place);
        if (place->nodeType == NodeType::SmallWonder || place->nodeType == NodeType::MiddleWonder)
            nameWonder(look, nodeId);
    }
    if (node != nullptr) show(look, *node);
    return look;
}
