#include "map/NodeFacts.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "map/Inhabitants.h"
#include "map/NodeStatus.h"
#include "map/ProtectionCover.h"
#include "model/DataModel.h"
#include "model/activities/Invasion.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/world/PlaceNames.h"
#include "model/world/WildHelper.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/BurningCity.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/PlaceFacts.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

using NodeInfo = getMapInfo_NodeInfo;

/// Of a city whose lord has decided that nobody passes.
constexpr int kGuardedBit = 8;
constexpr int kNoHatred = -1000;

/// Of walls in the smoke.
constexpr Color kSooty{158, 138, 132};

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

/// Neither with him nor against him, which needs no word.
bool isStranger(const NodeInfo& city) {
    return typeOf(city) == NodeType::City && getOwnersSide(city) == FlagType::Yellow && !isHeldByPlayer(city);
}

/// What the lord of a city is to the player. Rebels are everybody's enemies; a place has no lord.
void addRelation(PlaceFacts& facts, const NodeInfo& node) {
    constexpr Text kRelations[] = {Text::Enemy, Text::Yourself, Text::Ally, Text::Neutral};
    if (typeOf(node) != NodeType::City && typeOf(node) != NodeType::RebelCamp) return;
    const FlagType side = typeOf(node) == NodeType::City ? getOwnersSide(node) : FlagType::Red;
    if (isStranger(node)) return;
    const std::string relation = TranslateUI(kRelations[static_cast<size_t>(side)]);
    facts.addLarge(Text::Relation, relation, getNameColor(side));
}

std::string getState(const NodeInfo& node) {
    // Nearly all are open, and nobody has to be told.
    const bool isGuarded = typeOf(node) != NodeType::Diamond && (node.citystatus() & kGuardedBit) != 0;
    return TranslateUI(isGuarded ? Text::Guarded : Text::NothingThere);
}

/// Whose rebels they are.
std::string getRebels() {
    const BaseHero* leader = Invasion::get().isOn ? rowsOf<BaseHero>().find(Invasion::kLeader) : nullptr;
    return leader != nullptr ? leader->getName() : TranslateUI(Text::RebelTroops);
}

std::string getFeature(const NodeInfo& node) {
    return typeOf(node) == NodeType::RebelCamp ? getRebels() : orNone(WildHelper::getFeatureDesc(node.nodeid()));
}

/// Who stands there, or how much is in the ground.
Text getFeatureName(NodeType type) {
    return type == NodeType::RebelCamp ? Text::PlaceOccupier : Text::Richness;
}

/// The lands around a city have no names of their own.
std::string getLand() {
    const int land = ShownLand::sm_eLandType;
    return getLandNameById(land == 2 || land == 3 ? land : 1);
}

/// Whom it belongs to, and what he is to the player.
void addOwner(Node* plate, PlaceFacts& facts, const NodeInfo& node) {
    const Label* name = facts.addLarge(Text::PlaceLord, orNone(node.rolename()), kOnBoard.value);
    if (name != nullptr && !node.rolename().empty() && node.isguardian())
        addShuHuIconToNode(plate, behind(*name, 566, 0.3f));
    addRelation(facts, node);
}

/// Whoever holds a city takes its place on the plate.
void addLevel(PlaceFacts& facts, const NodeInfo& node) {
    if (!node.has_halllevel()) return;
    const std::string level = std::to_string(node.halllevel());
    const bool isCity = typeOf(node) == NodeType::City;
    const Text caption = isCity ? Text::TownHallBefore : Text::PlaceLevel;
    if (isCity && !node.occupyname().empty()) {
        facts.add(caption, level);
    } else {
        facts.addLarge(caption, level, kOnBoard.value);
    }
}

/// The sign of an alliance that rules a land stands behind its name.
void addRulersSign(Node* panel, const Label* alliance, const NodeInfo& node) {
    if (alliance != nullptr && !node.alliancename().empty())
        addZhuHouIconToNode(panel, node.zhuhoutype(), behind(*alliance, 666, 0.32f));
}

void addHouse(Node* panel, PlaceFacts& facts, const NodeInfo& node) {
    facts.add(Text::PlaceHouse,
              node.has_racetype() ? getRaceNameByType(RaceType{node.racetype()}) : TranslateUI(Text::NothingThere));
    addRulersSign(panel, facts.add(Text::PlaceAlliance, orNone(node.alliancename())), node);
}

/// Whoever holds somebody's city or a place without a lord.
void addHolder(Node* plate, PlaceFacts& facts, const NodeInfo& node) {
    const std::string& holder = node.occupyname();
    // Rebels are somebody, and so are the men who defend a village.
    if (holder.empty() && (typeOf(node) == NodeType::RebelCamp || typeOf(node) == NodeType::Village)) return;
    const bool isCity = typeOf(node) == NodeType::City;
    if (holder.empty()) {
        if (!isCity) facts.addLarge(Text::PlaceOccupier, TranslateUI(Text::HeldByNobody), kOnBoard.value);
        return;
    }
    const bool isPlayer = holder == getMyRole()->getName();
    const Label* name = facts.addLarge(Text::PlaceOccupier, isPlayer ? TranslateUI(Text::Yourself) : holder,
                                       getNameColor(getHoldersSide(node)));
    if (isCity && node.isoccupantguardian()) addShuHuIconToNode(plate, behind(*name, 567, 0.3f));
}

/// An ore's class is what it gives each hour.
void addYield(Node* plate, PlaceFacts& facts, const NodeInfo& ore) {
    const std::string yield = std::to_string(getOreRate(ore.nodeid())) + TranslateUI(Text::PerHour);
    const Label* text = facts.addLarge(Text::LevyYield, yield, kOnBoard.good);
    plate->add(Sprite::create(getIcon(IconType::Diamond)),
               {.at = {text->getBoundingBox().right() + BMLayout::toUnits(8), text->getPosition().y},
                .anchor = {0, 0.5f},
                .scale = 0.8f});
}

void addHatred(PlaceFacts& facts, const NodeInfo& node) {
    if (!node.has_hatredvalue() || node.hatredvalue() == kNoHatred || node.hatredvalue() == 0) return;
    facts.add(Text::Hatred, std::to_string(node.hatredvalue()));
    facts.addWarning(Text::AboutHatred);
}

/// Where one would fight; ores are seen when the first light falls on them.
std::string getCountry(const NodeInfo& place) {
    constexpr int kMorning = 20;
    const NodeType type = typeOf(place);
    if (type != NodeType::Diamond) return getOutlook(getFieldLook(type, place.nodeid()));
    return formatStr("map/open_land_%d.png", kMorning + std::clamp(ShownLand::sm_eLandType, 1, 3));
}

/// It stands free above its window.
OpenStage* showPlace(Node* panel, const NodeInfo& place) {
    OpenStage* stage = OpenStage::addTo(panel, getCountry(place));
    stage->keepSides();
    Sprite* itself = stage->stand(createNodePicture(place));
    if (itself != nullptr && typeOf(place) == NodeType::City && doRoofsBurn(place)) {
        itself->setColor(kSooty);
        addFlames(*itself);
    }
    if (itself != nullptr && typeOf(place) == NodeType::City && place.endprotecttime() > getMillisServer()) {
        if (Sprite* cover = itself->add(createCover())) spanCover(*cover, getSeenPart(*itself));
    }
    addInhabitants(*stage, place, isHeldByPlayer(place));
    return stage;
}

/// What he has conquered is his before all else.
void addConquest(Node* plate, PlaceFacts& facts, const NodeInfo& city) {
    addHolder(plate, facts, city);
    const bool isFriends = getOwnersSide(city) == FlagType::Green;
    facts.addLarge(isFriends ? Text::PlaceLord : Text::BeatenLord, orNone(city.rolename()), kOnBoard.value);
    facts.add(Text::TownHallBefore, std::to_string(city.halllevel()));
}

Node* addCity(Node* panel, const NodeInfo& city, bool isOwn) {
    // The last line tells how long it stays as it is.
    const bool hasClock = city.has_endprotecttime() || city.has_endconfusiontime();
    const bool isShort = isOwn || (isStranger(city) && city.occupyname().empty());
    Node* plate = uiAddPlacePlate(panel, (isShort ? 1 : 2) + (hasClock ? 1 : 0));
    PlaceFacts facts(panel, plate, TranslateUI(Text::NothingThere));
    if (isOwn) {
        addConquest(plate, facts, city);
    } else {
        addOwner(plate, facts, city);
        addLevel(facts, city);
        addHolder(plate, facts, city);
        addHouse(panel, facts, city);
    }
    facts.add(Text::PlaceState, getState(city));
    facts.add(Text::PlaceBonus, getFeature(city));
    addHatred(facts, city);
    return plate;
}

Node* addPlace(Node* panel, const NodeInfo& place, bool isOwn) {
    const NodeType type = typeOf(place);
    const bool isFreeVillage = type == NodeType::Village && place.occupyname().empty() && place.alliancename().empty();
    // The second line is for what the place brings.
    Node* plate = uiAddPlacePlate(panel, type == NodeType::RebelCamp || isFreeVillage ? 1 : 2);
    PlaceFacts facts(panel, plate, TranslateUI(Text::NothingThere));
    addRelation(facts, place);
    addHolder(plate, facts, place);
    // What a village or a wonder brings stands below.
    if (type == NodeType::RebelCamp || type == NodeType::Diamond)
        facts.addLarge(getFeatureName(type), getFeature(place), kOnBoard.value);
    // One's own has a bar below, which tells it with what is there.
    if (type == NodeType::Diamond && !isOwn) addYield(plate, facts, place);
    // Whose friends hold it counts for more than its land, which the picture tells, too.
    if (!isOwn && !place.alliancename().empty()) {
        addRulersSign(plate, facts.addLarge(Text::PlaceAlliance, place.alliancename(), kOnBoard.value), place);
    } else if (type == NodeType::Village && !isFreeVillage && !isOwn) {
        facts.addLarge(Text::PlaceLand, getLand(), kOnBoard.value);
    }
    facts.addLarge(Text::PlaceState, getState(place), kOnBoard.value);
    return plate;
}

}  // namespace

Missing missWay(int nodeId) {
    if (!isSameLandNodeID(getNodeIdOfMyCity(), nodeId))
        return {TranslateUI(Text::InOtherLand), TranslateUI(Text::CantCrossToOtherLand)};
    const City* city = getMyCity();
    const int64_t left = city != nullptr ? city->getMoveProtectEndTime() - getMillisServer() : 0;
    return left > 0 ? Missing{getDuration((left + 999) / 1000), TranslateUI(Text::CantAttackAfterMove)} : Missing{};
}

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
    return {{box.right() + BMLayout::toUnits(12), box.y + box.height / 2}, tag, scale};
}

std::string getNodeTitle(const NodeInfo& node) {
    return withPlace(getKind(node), node.nodeid());
}

NodeView uiAddNodeFacts(Node* panel, const NodeInfo& node) {
    const bool isOwn = isHeldByPlayer(node);
    OpenStage* stage = showPlace(panel, node);
    return {stage, typeOf(node) == NodeType::City ? addCity(panel, node, isOwn) : addPlace(panel, node, isOwn)};
}
