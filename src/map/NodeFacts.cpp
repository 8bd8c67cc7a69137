#include "map/NodeFacts.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleHelper.h"
#include "model/world/PlaceNames.h"
#include "model/world/WildHelper.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PlaceFacts.h"
#include "uikit/panels/Vista.h"

namespace {

using NodeInfo = getMapInfo_NodeInfo;

/// Of a city whose lord has decided that nobody passes.
constexpr int kGuardedBit = 8;
constexpr int kNoHatred = -1000;

constexpr float kPictureHeight = 0.8f;

/// What neither belongs to a lord nor holds diamonds.
struct PlaceKind {
    NodeType type;
    Text name;
};
constexpr PlaceKind kPlaces[] = {{NodeType::Village, Text::Village},
                                 {NodeType::SmallWonder, Text::SmallWonder},
                                 {NodeType::MiddleWonder, Text::GreatWonder},
                                 {NodeType::Hideout, Text::Village},
                                 {NodeType::RebelCamp, Text::RebelCamp}};

const PlaceKind* findPlace(NodeType type) {
    const auto* found = std::ranges::find(kPlaces, type, &PlaceKind::type);
    return found != std::end(kPlaces) ? found : nullptr;
}

std::string orNone(const std::string& text) {
    return text.empty() ? TranslateUI(Text::NothingThere) : text;
}

NodeType typeOf(const NodeInfo& node) {
    return static_cast<NodeType>(node.nodetype());
}

int getOreRate(int nodeId) {
    const StaticNode* ore = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (ore == nullptr) LOG_WARN("Failed to getNodeInfo(%d)", nodeId);
    return ore != nullptr ? ore->additionRate : 0;
}

std::string getOre(int nodeId) {
    const Text name = getOreName(getOreRate(nodeId));
    return TranslateUI(name != Text::None ? name : Text::OreOfUnknownKind);
}

std::string getKind(const NodeInfo& node) {
    const NodeType type = typeOf(node);
    if (type == NodeType::City) return orNone(node.cityname());
    if (type == NodeType::Diamond) return getOre(node.nodeid());
    const PlaceKind* place = findPlace(type);
    return place != nullptr ? TranslateUI(place->name) : TranslateUI(Text::UnknownPlace);
}

Text getRelationToOwner(const NodeInfo& node) {
    const std::string& alliance = getMyRole()->getAllianceName();
    if (node.has_roleid() && node.roleid() == getMyRoleId()) return Text::Yourself;
    if (!node.alliancename().empty() && node.alliancename() == alliance) return Text::Ally;
    return node.has_roleid() && RoleHelper::isEnemy(node.roleid()) ? Text::Enemy : Text::Neutral;
}

/// To a lord. What has none tells again what it is.
std::string getRelation(const NodeInfo& node) {
    const NodeType type = typeOf(node);
    if (type == NodeType::Diamond) return getOre(node.nodeid());
    if (type == NodeType::RebelCamp) return TranslateUI(Text::Enemy);
    return findPlace(type) != nullptr ? TranslateUI(Text::Village) : TranslateUI(getRelationToOwner(node));
}

std::string getState(const NodeInfo& node) {
    if (!node.has_citystatus() || typeOf(node) == NodeType::Diamond) return TranslateUI(Text::NothingThere);
    return TranslateUI((node.citystatus() & kGuardedBit) != 0 ? Text::Guarded : Text::Open);
}

std::string getFeature(const NodeInfo& node) {
    return typeOf(node) == NodeType::RebelCamp ? TranslateUI(Text::RebelTroops)
                                               : orNone(WildHelper::getFeatureDesc(node.nodeid()));
}

/// The lands around a city have no names of their own.
std::string getLand() {
    const int land = ShownLand::sm_eLandType;
    return getLandNameById(land == 2 || land == 3 ? land : 1);
}

Color getRelationColor(const NodeInfo& node) {
    if (typeOf(node) == NodeType::RebelCamp) return kOnBoard.bad;
    switch (findPlace(typeOf(node)) != nullptr ? Text::Neutral : getRelationToOwner(node)) {
        case Text::Yourself:
            return kOnBoard.ofQuality(3);
        case Text::Ally:
            return kOnBoard.good;
        case Text::Enemy:
            return kOnBoard.bad;
        default:
            return kOnBoard.value;
    }
}

/// Whom it belongs to, and what he is to the player.
void addOwner(Node* plate, PlaceFacts& facts, const NodeInfo& node) {
    const Label* name = facts.addLarge(Text::PlaceLord, orNone(node.rolename()), kOnBoard.value);
    if (name != nullptr && !node.rolename().empty() && node.isguardian())
        addShuHuIconToNode(plate, behind(*name, 566, 0.3f));
    facts.addLarge(Text::Relation, getRelation(node), getRelationColor(node));
    facts.addLarge(Text::PlaceLevel,
                   node.has_halllevel() ? std::to_string(node.halllevel()) : TranslateUI(Text::NothingThere),
                   kOnBoard.value);
}

void addHouse(Node* panel, PlaceFacts& facts, const NodeInfo& node) {
    facts.add(Text::PlaceHouse,
              node.has_racetype() ? getRaceNameByType(RaceType{node.racetype()}) : TranslateUI(Text::NothingThere));
    const Label* alliance = facts.add(Text::PlaceAlliance, orNone(node.alliancename()));
    if (alliance != nullptr && !node.alliancename().empty())
        addZhuHouIconToNode(panel, node.zhuhoutype(), behind(*alliance, 666, 0.5f));
}

std::string getHolder(const NodeInfo& node) {
    return node.occupyname().empty() ? TranslateUI(Text::HeldByNobody) : node.occupyname();
}

void addHolder(Node* panel, PlaceFacts& facts, const NodeInfo& node) {
    const Label* name = facts.add(Text::PlaceOccupier, getHolder(node));
    if (name != nullptr && !node.occupyname().empty() && node.isoccupantguardian())
        addShuHuIconToNode(panel, behind(*name, 567, 0.3f));
}

void addHatred(PlaceFacts& facts, const NodeInfo& node) {
    const bool isKnown = node.has_hatredvalue() && node.hatredvalue() != kNoHatred;
    facts.add(Text::Hatred, isKnown ? std::to_string(node.hatredvalue()) : TranslateUI(Text::NothingThere));
    facts.addWarning(Text::AboutHatred);
}

}  // namespace

bool isFoughtFor(int nodeId) {
    const auto& battles = DataModel::sharedInstance()->getMapBattleInfo();
    const auto battle = battles.find(nodeId);
    return battle != battles.end() && battle->second->endtime() > getMillisServer();
}

bool isUnderProtection(const NodeInfo& node) {
    return node.nodeid() != getNodeIdOfMyCity() && node.has_endprotecttime() &&
           node.endprotecttime() >= getMillisServer();
}

BadgePlace behind(const Label& text, int tag, float scale) {
    const Rect box = text.getBoundingBox();
    return {{box.right() + BMLayout::toUnits(4), box.y + box.height / 2}, tag, scale};
}

std::string getNodeTitle(const NodeInfo& node) {
    return withPlace(getKind(node), node.nodeid());
}

Vista* uiAddNodeFacts(Node* panel, const NodeInfo& node) {
    const int land = std::clamp(ShownLand::sm_eLandType, 1, 3);
    Vista* vista = Vista::addToWindow(panel, formatStr("vista/land_%d.png", land));
    const NodeType type = typeOf(node);
    vista->addFigure(createNodePicture(node), kPictureHeight);
    // A place that is no lord's has nothing to say on most of them.
    PlaceFacts facts(panel, *vista, type != NodeType::City ? TranslateUI(Text::NothingThere) : "");
    addOwner(vista->getPlate(), facts, node);
    if (type != NodeType::City) {
        facts.addLarge(Text::PlaceOccupier, getHolder(node), kOnBoard.value);
        facts.addLarge(Text::PlaceFeature, getFeature(node), kOnBoard.value);
    }
    addHouse(panel, facts, node);
    facts.add(Text::PlaceLand, getLand());
    if (type == NodeType::City) addHolder(panel, facts, node);
    facts.add(Text::PlaceState, getState(node));
    if (type != NodeType::City) return vista;
    facts.add(Text::PlaceFeature, getFeature(node));
    addHatred(facts, node);
    return vista;
}
