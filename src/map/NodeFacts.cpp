#include "map/NodeFacts.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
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

namespace {

using NodeInfo = getMapInfo_NodeInfo;

/// Of a city whose lord has decided that nobody passes.
constexpr int kGuardedBit = 8;
constexpr int kNoHatred = -1000;

constexpr Point kPlacePicture{0.75f, 0.55f};
constexpr Point kPictureAnchor{0.613f, 0.387f};
constexpr float kPictureScale = 1.5f;
constexpr int kPictureTag = 101;

/// What neither belongs to a lord nor holds diamonds.
struct PlaceKind {
    NodeType type;
    Text name;
    /// Of its picture.
    float scale = 1;
};
constexpr PlaceKind kPlaces[] = {{NodeType::Village, Text::Village},
                                 {NodeType::SmallWonder, Text::SmallWonder, 0.9f},
                                 {NodeType::MiddleWonder, Text::GreatWonder, 0.7f},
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

/// Writes the rows from the top to the bottom.
class Rows {
public:
    /// A place that is no lord's has nothing to say on most of them.
    Rows(Node* panel, float top, bool leavesOutNone)
        : m_pPanel(panel), m_fHeight(top), m_bLeavesOutNone(leavesOutNone) {}

    /// Null for a row that is left out.
    Label* add(Text caption, const std::string& value) {
        if (m_bLeavesOutNone && value == TranslateUI(Text::NothingThere)) return nullptr;
        Label* text = uiAddValue(m_pPanel, TranslateUI(caption), value, kPlaceLeft, m_fHeight, kOnPanel, kColumn);
        if (m_fHeight > kPictureBottom) text->setMaxWidth((kPictureLeft - kColumn) * m_pPanel->getWidth());
        m_fHeight -= kStep;
        return text;
    }
    void addWarning(Text text) const { uiAddAlarm(m_pPanel, TranslateUI(text), kPlaceLeft, m_fHeight); }

private:
    static constexpr float kPlaceLeft = 0.15f;
    static constexpr float kColumn = 0.35f;
    /// Of the picture, with the time that stands below it.
    static constexpr float kPictureLeft = 0.57f;
    static constexpr float kPictureBottom = 0.38f;
    static constexpr float kStep = 0.048f;

    Node* m_pPanel;
    float m_fHeight;
    bool m_bLeavesOutNone;
};

void addOwner(Node* panel, Rows& rows, const NodeInfo& node) {
    const Label* name = rows.add(Text::PlaceLord, orNone(node.rolename()));
    if (name != nullptr && !node.rolename().empty() && node.isguardian())
        addShuHuIconToNode(panel, behind(*name, 566, 0.3f));
    rows.add(Text::PlaceHouse,
             node.has_racetype() ? getRaceNameByType(RaceType{node.racetype()}) : TranslateUI(Text::NothingThere));
    const Label* alliance = rows.add(Text::PlaceAlliance, orNone(node.alliancename()));
    if (alliance != nullptr && !node.alliancename().empty())
        addZhuHouIconToNode(panel, node.zhuhoutype(), behind(*alliance, 666, 0.5f));
}

void addHolder(Node* panel, Rows& rows, const NodeInfo& node) {
    const bool isHeld = !node.occupyname().empty();
    const Label* name = rows.add(Text::PlaceOccupier, isHeld ? node.occupyname() : TranslateUI(Text::HeldByNobody));
    if (name != nullptr && isHeld && node.isoccupantguardian()) addShuHuIconToNode(panel, behind(*name, 567, 0.3f));
}

void addHatred(Rows& rows, const NodeInfo& node) {
    const bool isKnown = node.has_hatredvalue() && node.hatredvalue() != kNoHatred;
    rows.add(Text::Hatred, isKnown ? std::to_string(node.hatredvalue()) : TranslateUI(Text::NothingThere));
    rows.addWarning(Text::AboutHatred);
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

void uiAddNodeFacts(Node* panel, const NodeInfo& node) {
    Rows rows(panel, typeOf(node) == NodeType::Diamond ? 0.7f : 0.735f, typeOf(node) != NodeType::City);
    addOwner(panel, rows, node);
    rows.add(Text::PlaceLand, getLand());
    rows.add(Text::PlaceLevel,
             node.has_halllevel() ? std::to_string(node.halllevel()) : TranslateUI(Text::NothingThere));
    addHolder(panel, rows, node);
    rows.add(Text::Relation, getRelation(node));
    rows.add(Text::PlaceState, getState(node));
    rows.add(Text::PlaceFeature, getFeature(node));
    if (typeOf(node) == NodeType::City) addHatred(rows, node);
}

Sprite* uiAddNodePicture(Node* panel, const NodeInfo& node) {
    const PlaceKind* place = findPlace(typeOf(node));
    return panel->add(createNodePicture(node), {.at = panel->at(kPlacePicture.x, kPlacePicture.y),
                                                .tag = kPictureTag,
                                                .anchor = kPictureAnchor,
                                                .scale = kPictureScale * (place != nullptr ? place->scale : 1)});
}
