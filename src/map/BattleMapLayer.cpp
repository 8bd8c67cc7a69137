/*
 * Drives the map of one land: it shows the places and marches around the middle of the window,
 * answers taps, and leads the player to goals, troops and attacks. A timer asks the cache for the
 * cells around the middle and calls refreshNodes, which also takes in a change of land made
 * elsewhere; a faster one seats the names anew. Many events move the view through locate or
 * follow. Some wishes wait in members, such as m_iWon for celebrate and m_oSought for findSought,
 * and are taken out once the map knows enough to fulfil them.
 */
#include "map/BattleMapLayer.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/visuals/TileMap.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "map/MapNodes.h"
#include "map/NodeRecord.h"
#include "map/NodeStatus.h"
#include "map/OtherMarches.h"
#include "map/OtherWays.h"
#include "map/Tales.h"
#include "map/TroopSigns.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "session/results/Occupiers.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/RidingGround.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/maps/WonderGate.h"

namespace {

// What lies above what, on the map.
constexpr int kNodesZ = 3;
constexpr int kTroopCapZ = 10;

/// The ground, before the server has told who lives there.
constexpr Color kUnknown{235, 235, 235};
/// A newcomer sees his own one so many times larger still.
constexpr float kFirstSight = 1.3f;
/// Then the middle of the window lies so many cells above it, and shows who camps there.
constexpr float kAboveHome = 0.45f;

constexpr float kRefreshSeconds = 0.267f;
constexpr float kNamesSeconds = 0.1f;
constexpr float kGoalSeconds = 2;
// Later than the first callToGoal, which comes after kRefreshSeconds, so that a goal has been
// looked for by then.
constexpr float kLookAtHome = 2.5f;
constexpr float kNearHome = 1.5f;
/// In cells, from the middle of a place to the edge of what is seen.
constexpr float kBesideGoal = 0.8f;

/// Who sets out is seen so many times larger at first.
constexpr float kFollowNearer = 1.5f;
constexpr int64_t kNearMillis = 5000;
/// How long a beginner may look at the easier goal that he has asked for.
constexpr float kThinks = 20;
/// Whoever reads of his victory meanwhile still sees the loser set out.
constexpr int64_t kSetsOutMillis = 15'000;
/// Until short marches have arrived, whoever has sent them only watches.
constexpr float kWatched = 30;

bool isGrown() {
    return getMyRole()->getLevel() > kLastGuidedLevel;
}

bool isCurrentLand(int land) {
    return land == ShownLand::sm_eLandType;
}

Point toMap(Point cell) {
    return getPosiFromCoord(cell, BMLayout::factor().value);
}

bool isRebelCamp(const NodeCache::NodeInfo& node) {
    return NodeType{node.nodetype()} == NodeType::RebelCamp;
}

/// Where it is seen.
Point getMiddle(const Node& figure) {
    const Rect area = figure.getBoundingBox();
    return {area.x + area.width / 2, area.y + area.height / 2};
}

/// How the player's best troop, or another one, would fare at a free place; empty where nobody can tell.
std::optional<Forecast> foreseeAt(const NodeCache::NodeInfo& node, const Ref<Troop>& troop = getStrongestTroop()) {
    // Held places, places without known guards and other kinds of node have no forecast, which
    // makes the tests below answer false.
    const bool isPlace = NodeType{node.nodetype()} == NodeType::Village || isRebelCamp(node);
    const std::optional<scoutEnd> guards = isPlace && node.occupyname().empty() ? findGuards(node) : std::nullopt;
    if (!guards || troop == nullptr) return std::nullopt;
    return Opponent(*guards, ActionType::Occupy).foresee(*troop, getTakenAlong());
}

bool isEasyGoal(const NodeCache::NodeInfo& node) {
    const std::optional<Forecast> fight = foreseeAt(node);
    return fight && fight->isWon();
}

/// Also for whoever has formed no troop yet.
bool isWeaker(const NodeCache::NodeInfo& node) {
    const std::optional<Forecast> fight = foreseeAt(node, getStrongestMen());
    return fight && fight->isWon();
}

bool isGoodGoal(const NodeCache::NodeInfo& node) {
    const std::optional<Forecast> fight = foreseeAt(node);
    return fight && fight->isGood();
}

ScreenWith<getMapInfo_NodeInfo> getPopUp(NodeType type) {
    switch (type) {
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            return "WonderInfoLayer";
        case NodeType::WorldBoss:
            return "BossInfoLayer";
        default:
            return "NodeInfoLayer";
    }
}

}  // namespace

bool BattleMapLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_BATTLE_MAP);
    // A number below 1 means that no land has been chosen yet.
    if (ShownLand::sm_eLandType < 1) ShownLand::sm_eLandType = getLandIdOfMyCity();
    // What follows uses m_pView and m_pNodes without a test, so a map that cannot be made ends
    // init here.
    if (!addMap()) return false;
    addRootParts(this);
    eventLocateCityMajor();
    observe(this, "event_locate_city_major", &BattleMapLayer::eventLocateCityMajor);
    observe(this, "event_refresh_move_my_city", &BattleMapLayer::eventRefreshMoveMyCity);
    observe(this, "event_locate_coord", &BattleMapLayer::eventLocateCoord);
    observe(this, "event_locate_rebels", [this] { seek(isRebelCamp); });
    observe(this, "event_locate_easy_goal", [this] { seek(isWeaker); });
    observe(this, "event_lcoate_troop", &BattleMapLayer::eventLocateTroop);
    observe(this, "event_alert_locate_layer", &BattleMapLayer::eventAlertLocateLayer);
    observe(this, "event_show_route", &BattleMapLayer::followOut);
    observe(this, "event_show_route_ex", &BattleMapLayer::eventShowRoute);
    observe(this, "event_refresh_marching_troop", &BattleMapLayer::hideTroopCap);
    observe(this, "event_refresh_wonder_names", &BattleMapLayer::refreshNodes);
    observe(this, "event_reload_march_info", &BattleMapLayer::seatNames);
    observe(this, "event_change_name_color", &BattleMapLayer::refreshNodes);
    observe(this, "event_refresh_by_force", &BattleMapLayer::eventRefreshByForce);
    observe(this, "event_node_occupied", [this](const NodeOccupier& occupier) {
        // Kept for celebrate, which runs with the next refresh and may wait longer.
        if (occupier.name == getMyRole()->getName()) m_iWon = occupier.nodeId;
    });
    observe(this, "event_go_into_market", [] { openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_MARKET)); });
    setTouchEnabled(true);
    DataModel::sharedInstance()->setSceneType(SceneType::RegionMap);
    return true;
}

bool BattleMapLayer::addMap() {
    const Ref<TileMap> land = TileMap::create(getGroundFile(ShownLand::sm_eLandType));
    if (land == nullptr) return false;
    land->setScale(BMLayout::factor().value);
    land->setColor(kUnknown);
    m_pGround = land.get();
    m_iLand = ShownLand::sm_eLandType;
    // These callbacks use m_pNodes, which is set in the next statement, so none of them may run
    // before addMap has got that far.
    m_pCache = NodeCache::create({this, &BattleMapLayer::refreshNodes},
                                 {this, [this](int nodeId) { m_pNodes->lowerFlag(nodeId); }},
                                 {this, [this](int nodeId) { m_pNodes->tellLoss(nodeId); }});
    m_pNodes = land->add(MapNodes::create(m_pCache), {.z = kNodesZ});
    m_pNodes->addOnGround(OtherWays::create());
    const auto signs = TroopSigns::create();
    m_pNodes->addBelowNames(signs);
    m_pSigns = signs.get();
    m_pSettingOut = add(Node::create());
    const auto marches = OwnMarches::create(
        {.isOnMap = isCurrentLand, .findRide = findRide, .arrived = {this, &BattleMapLayer::hideTroopCap}});
    m_pNodes->addBelowNames(marches);
    m_pMarches = marches.get();
    const auto others = OtherMarches::create();
    m_pNodes->addBelowNames(others);
    m_pOthers = others.get();
    m_pView = add(MapView::create(land, {.findFree = [this] { return getFreeArea(this); },
                                         .tapped = {this, &BattleMapLayer::callNode},
                                         .tappedGround = {this, &BattleMapLayer::callGround},
                                         .moved = {this, &BattleMapLayer::callMoved}}));
    return m_pView != nullptr;
}

void BattleMapLayer::onEnter() {
    // Taken before the base class enters, because the free area changes when the buttons get their
    // places; the same point of the map is then shown in the new middle.
    const Point shown = m_pView->getFreePoint();
    Layer::onEnter();
    // The buttons over the map have their places only now.
    if (!isMissionOpen(kFindCastle) && !m_pView->isFollowing()) m_pView->showPoint(shown);
    schedule({this, &BattleMapLayer::refresh}, {.every = kRefreshSeconds, .delay = 0});
    schedule({this, &BattleMapLayer::seatNames}, {.every = kNamesSeconds});
    schedule({this, &BattleMapLayer::callToGoal}, {.every = kGoalSeconds, .delay = kRefreshSeconds});
    scheduleOnce({this, &BattleMapLayer::glideToGoal}, kLookAtHome);
    scheduleOnce({this, [] { AudioMgr::sharedInstance().musicBgBattle(); }}, VarMgr::sm_fDelaySecondOfMusicBg);
}

void BattleMapLayer::setTouchEnabled(bool enabled) {
    // Both need it: the view for the fingers, the layer because celebrate and followAttack ask
    // isTouchEnabled before they move the map.
    Layer::setTouchEnabled(enabled);
    m_pView->setTouchEnabled(enabled);
}

Point BattleMapLayer::getShownCell() const {
    return getCoordFromPosiEx(m_pView->getShownPoint(), BMLayout::factor().value);
}

void BattleMapLayer::refresh() {
    m_pCache->requestMapData(getShownCell());
    // Fires, protection and wars end by themselves.
    refreshNodes();
    celebrate();
    followAttack();
}

int BattleMapLayer::findGoal() const {
    // Whoever has sent somebody waits for what becomes of him, and nobody is called away from where he stands guard.
    const Ref<Troop> best = getStrongestTroop();
    const bool isAway =
        !DataModel::sharedInstance()->getMarchingArray().empty() || (best != nullptr && !canSetOut(*best));
    // A grown lord is led to the next wonder.
    if (isAway || !isCurrentLand(getLandIdOfMyCity()) || isGrown()) return 0;
    const Point home = getCell(getNodeIdOfMyCity());
    const auto find = [this, home](bool (*fits)(const NodeCache::NodeInfo&)) {
        // The call stands where a village tells what it gives. Camps give nothing for good.
        return m_pCache->findNearest(home, [fits](const auto& node) { return !isRebelCamp(node) && fits(node); });
    };
    // A fight with a good forecast comes first, even if a merely winnable one lies nearer; 0 means
    // that there is neither.
    const int good = find(isGoodGoal);
    return good != 0 ? good : find(isEasyGoal);
}

void BattleMapLayer::callToGoal() {
    m_iGoal = findGoal();
    const NodeCache::NodeInfo* node = m_pCache->getNodeInfoByNodeId(m_iGoal);
    const std::optional<Forecast> fight = node != nullptr ? foreseeAt(*node) : std::nullopt;
    // Without a goal there is no node and no forecast, and 0 takes the mark away.
    if (!fight) return m_pNodes->setGoal(0, {});
    const OddsBar::Verdict& verdict = OddsBar::judge(*fight);
    m_pNodes->setGoal(m_iGoal, {verdict.word, verdict.plate, verdict.dial});
}

void BattleMapLayer::glideToGoal() {
    const Point home = getCell(getNodeIdOfMyCity());
    // The buttons beside the map may have moved its middle a little.
    const Point seen = getCoordFromPosiEx(m_pView->getFreePoint(), BMLayout::factor().value);
    // Leaves the map alone when there is no goal, when a finger holds it, or when it has been
    // moved more than 1.5 cells from home.
    if (m_iGoal == 0 || m_pView->isHeld() || (seen - home).length() > kNearHome) return;
    const Rect free = getFreeArea(this);
    const float cell = BMLayout::toUnits(100) * m_pView->getMap()->getScale();
    // Half the free area in cells, less a margin: a width of 640 with cells of 100 gives 3.2 - 0.8
    // = 2.4.
    const Size reach{free.width / 2 / cell - kBesideGoal, free.height / 2 / cell - kBesideGoal};
    const Point way = getCell(m_iGoal) - home;
    const auto isWithin = [way](Size size) { return std::abs(way.x) <= size.width && std::abs(way.y) <= size.height; };
    // A goal 4 cells away is out of a reach of 2.4 but within 4.8, so the map goes to the point 2
    // cells on, where home and goal are both in sight. Beyond twice the reach no middle could show
    // both.
    if (!isWithin(reach) && isWithin(reach * 2)) m_pView->glideTo(toMap(home + way / 2));
}

void BattleMapLayer::celebrate() {
    // m_iWon is left as it is here, so each refresh tries again until its land is shown and the
    // map takes touches.
    if (!isCurrentLand(getLandId(m_iWon)) || !isTouchEnabled()) return;
    const Ref<BaseWonderLoc> near = isGateToWonder(m_iWon) ? findNearestWonder(m_iWon) : nullptr;
    // At the gate to a wonder it also waits until the wonder is seen, since the way leads on to
    // it.
    if (near != nullptr && findSeenPlace(getNodeId(*near)) == nullptr) return;
    // Emptied here, so that the flag goes up once for a victory.
    const int won = std::exchange(m_iWon, 0);
    m_pNodes->pointAt(0);
    m_pNodes->raiseFlag(won);
    // From there he goes on to the wonder.
    const int wonder = findWonderToTake(won);
    if (wonder == 0 || wonder == won) return;
    m_pNodes->pointAt(wonder);
    m_pView->glideTo(toMap(getCell(wonder)));
}

void BattleMapLayer::seatNames() {
    // One room passes through the three calls, so their order is the order of claims: own marches,
    // then places, then the marches of others.
    SignRoom room(this);
    m_pMarches->takeRoom(room);
    m_pOthers->makeWay(*m_pMarches);
    m_pSigns->makeWay(*m_pMarches);
    m_pNodes->seatNames(room);
    m_pOthers->seatNames(room);
}

void BattleMapLayer::refreshGround() {
    // Stores the new land and compares it with the old one in one step; the rest runs when they
    // differ, wherever sm_eLandType was set.
    if (std::exchange(m_iLand, ShownLand::sm_eLandType) == ShownLand::sm_eLandType) return;
    m_pGround->read(getGroundFile(m_iLand));
    m_pSettingOut->removeAll();
    m_pNodes->pointAt(0);
    hideTroopCap();
}

void BattleMapLayer::refreshNodes() {
    // Has to come first, because it brings m_iLand up to date for the combined number below.
    refreshGround();
    // callMoved compares with this cell to tell whether the places around must be laid out anew.
    m_oCell = getShownCell();
    ShownLand::sm_iMiddle = combine(m_iLand, static_cast<int>(m_oCell.x), static_cast<int>(m_oCell.y));
    m_pNodes->showAround(m_oCell);
    nameNodes();
    seatNames();
    // The tint kUnknown from addMap stays until the cache has been filled.
    if (m_pCache->isFilled()) m_pGround->setColor({});
    findSought();
}

void BattleMapLayer::nameNodes() {
    // A tap on it does nothing before the server has told of it.
    const bool isKnown = m_pCache->getNodeInfoByNodeId(getNodeIdOfMyCity()) != nullptr;
    if (Node* castle = m_pNodes->getPlace(getNodeIdOfMyCity()))
        nameThing(*castle, isKnown ? Thing::MyCastle : Thing::None, {this, &BattleMapLayer::eventLocateCityMajor});
    if (Node* wonder = m_pNodes->getPlace(m_iWonder)) nameThing(*wonder, Thing::Wonder);
}

void BattleMapLayer::callMoved() {
    // While a rider is followed the map moves without a finger, and his cap has to stay.
    if (!m_pView->isFollowing()) hideTroopCap();
    // Whoever looks around himself isn't led anywhere.
    if (m_pView->isHeld()) unschedule({this, &BattleMapLayer::glideToGoal});
    // Within the same cell the same places are shown, so it is enough to seat the names again.
    getShownCell() != m_oCell ? refreshNodes() : seatNames();
}

void BattleMapLayer::callNode(const TouchSprite* node) {
    hideRoute();
    displayNodeInfo(node->getTag());
}

void BattleMapLayer::callGround(Point place) {
    hideRoute();
    // Riders go before the ground: a tale about the tile is told when nobody is found there.
    if (m_pOthers->tellWhoIsAt(place)) return;
    const Text tale = findTale(m_pGround->getTypeAt(m_pGround->toNode(place)), m_iLand);
    if (tale != Text::None) showRemark(TranslateUI(tale));
}

void BattleMapLayer::displayNodeInfo(int nodeId) {
    const NodeCache::NodeInfo* known = m_pCache->getNodeInfoByNodeId(nodeId);
    // A barren node skips the lookup of its record and ends in a warning; another id that yields
    // no record is passed over in silence.
    const bool isBarren = known != nullptr && known->nodetype() == kBarrenNode;
    const auto node = isBarren ? std::nullopt : getNodeRecord(nodeId, known);
    if (!isBarren && !node) return;
    AudioMgr::sharedInstance().musicButtonClick();
    // The novice guide waits for a press, on a button or on a node.
    MenuItem::setActviteCount(MenuItem::getActviteCount() + 1);
    // Whoever has just found his castle wants to see it from within.
    if (isMissionOpen(kFindCastle) && nodeId == getNodeIdOfMyCity()) return (void)showRoot("InnerCityLayer");
    if (isBarren) return showWarning(TranslateUI(Text::NothingToDoHere));
    const auto type = static_cast<NodeType>(node->nodetype());
    const bool isOpen = openScreen(getPopUp(type), *node) != nullptr;
    m_pNodes->pointAt(0);
    if (isOpen && (type == NodeType::SmallWonder || type == NodeType::MiddleWonder)) post("event_click_event");
    // He refuses to be visited in the daytime.
    if (type == NodeType::WorldBoss && !isOpen) showWarning(TranslateUI(Text::BossOnlyInEvenings));
}

void BattleMapLayer::locate(Point cell) {
    LOG_HISTORY("The map goes to (%.0f, %.0f)", cell.x, cell.y);
    m_pView->showPoint(toMap(cell));
    refreshNodes();
}

void BattleMapLayer::eventLocateCityMajor() {
    const Point home = getCell(getNodeIdOfMyCity());
    const bool isFirstSight = Mission::getMissionPrimary()->getId() == kFindCastle;
    if (!isFirstSight || getShownCell() != home) locate(home);
    // Rows count downwards, hence the minus: home at (10, 20) puts the middle at (10, 19.55).
    if (isFirstSight) return m_pView->glideTo(toMap(home - Point{0, kAboveHome}), kFirstSight);
    // A grown lord knows his own.
    m_pNodes->pointAt(isGrown() ? 0 : getNodeIdOfMyCity());
}

void BattleMapLayer::eventRefreshMoveMyCity() {
    // The player may look at another land.
    showLand(getLandIdOfMyCity());
    // The land has to be changed first, because locate shows a cell of whatever land is current.
    eventLocateCityMajor();
}

void BattleMapLayer::eventLocateCoord(int64_t nodeId) {
    const Point cell = getCell(static_cast<int>(nodeId));
    // The land in the given id is replaced by the one shown, so another land must be chosen before
    // this is called.
    m_iWonder = combine(ShownLand::sm_eLandType, static_cast<int>(cell.x), static_cast<int>(cell.y));
    locate(cell);
    const Ref<BaseWonderLoc> wonder = findNearestWonder(m_iWonder);
    const bool isHeldByWonder = wonder != nullptr && findOwnPlaceBy(getNodeId(*wonder)) == m_iWonder;
    // Whoever comes back to the village that he holds beside a wonder is led on as soon as the map knows both.
    if (isHeldByWonder) m_iWon = m_iWonder;
    m_pNodes->pointAt(isHeldByWonder ? 0 : m_iWonder);
}

void BattleMapLayer::seek(const Fits& fits) {
    // Who lives around his city is asked for there.
    locate(getCell(getNodeIdOfMyCity()));
    // Stays here until findSought can answer; the refresh after it tries at once, later ones go
    // on.
    m_oSought = fits;
    refreshNodes();
}

void BattleMapLayer::findSought() {
    // What is known may be of a land far from his city.
    if (!m_oSought || m_pCache->getNodeInfoByNodeId(getNodeIdOfMyCity()) == nullptr) return;
    // Emptied before the search, because eventLocateCoord leads through locate and refreshNodes
    // back into this method; a wish left in place would start it again without end.
    const Fits fits = std::exchange(m_oSought, nullptr);
    const int place = m_pCache->findNearest(getCell(getNodeIdOfMyCity()), fits);
    if (place == 0) return void(showOuterCity());
    eventLocateCoord(place);
    m_pNodes->pointAt(place, kThinks);
}

void BattleMapLayer::eventLocateTroop(const Troop* troop) {
    // A troop that isn't marching, or whose march has no figure here, is shown by its node.
    const Node* figure = troop->getStatus() == TroopStatus::Marching ? findFigure(troop->getId()) : nullptr;
    if (figure == nullptr) return eventLocateCoord(troop->getNodeId());
    m_pView->showPoint(getMiddle(*figure));
    // This layer observes the event itself: eventShowRoute then follows him and opens his cap.
    post("event_show_route_ex", troop->getId());
}

void BattleMapLayer::followOut(int64_t troopId) {
    const Node* figure = findFigure(troopId);
    const Marching* march = MarchHelper::getMarchingByTroopId(troopId);
    if (figure == nullptr || march == nullptr) return;
    m_pView->showPoint(getMiddle(*figure));
    // Nobody has to be called to where he rides.
    m_pNodes->pointAt(0);
    // A new rider's mark replaces the last one instead of standing beside it for the rest of its
    // 30 seconds.
    m_pSettingOut->removeAll();
    Node* watched = m_pSettingOut->add(Node::create());
    watched->run(sequence(delay(kWatched), removeSelf()));
    nameThing(*watched, Thing::SettingOut);
    // A march that began at 1,000,000 is seen 1.5 times larger until 1,005,000 by the server's
    // clock.
    follow(troopId, march->getMillisBegin() + kNearMillis);
}

void BattleMapLayer::follow(int64_t troopId, int64_t nearUntil) {
    m_pView->follow([=, this]() -> std::optional<MapView::Look> {
        // Looked up by id with every call rather than kept as a pointer, since the figure can
        // vanish between two calls; then an empty look is given back.
        const Node* rider = findFigure(troopId);
        if (rider == nullptr) return std::nullopt;
        return MapView::Look{getMiddle(*rider), getMillisServer() < nearUntil ? kFollowNearer : 1};
    });
}

void BattleMapLayer::followAttack() {
    const Node* attacker = m_pOthers->findAttacker();
    if (attacker == nullptr || !isTouchEnabled() || m_pView->isHeld()) return;
    // Whatever findAttacker returns has to carry a MarchInfo: on a reference this cast throws for
    // another type.
    const int64_t begin = dynamic_cast<const MarchInfo&>(*attacker->getUserData()).getMillisBegin();
    // The time of setting out tells one attack from another: one that began 10 seconds ago is new
    // unless already followed, one of 20 seconds is too old.
    const bool isNew = begin != m_lAttack && getMillisServer() - begin < kSetsOutMillis;
    // When he is out of sight m_lAttack stays as it was, so the next refresh tries again while he
    // is new.
    if (!isNew || !getFreeArea(this).contains(attacker->toWorld(attacker->at(0.5f, 0.5f)))) return;
    m_lAttack = begin;
    m_pView->follow([this]() -> std::optional<MapView::Look> {
        const Node* rider = m_pOthers->findAttacker();
        if (rider == nullptr) return std::nullopt;
        return MapView::Look{getMiddle(*rider), 1};
    });
}

void BattleMapLayer::eventAlertLocateLayer() {
    openScreen("LocateLayer");
}

Node* BattleMapLayer::findFigure(int64_t troopId) const {
    for (const Ref<Node>& child : m_pMarches->getChildren()) {
        // Children that are no TroopSprite give null here and are passed over.
        const auto* figure = dynamic_cast<const TroopSprite*>(child.get());
        if (figure != nullptr && figure->getTroop()->getId() == troopId) return child.get();
    }
    return nullptr;
}

void BattleMapLayer::eventShowRoute(int64_t troopId) {
    // An earlier cap has to go before m_pTroopCap takes the new one, or hideTroopCap could no
    // longer find it.
    hideTroopCap();
    const Node* figure = findFigure(troopId);
    if (figure == nullptr) return;
    // What can be done with him stays in sight.
    follow(troopId);
    const Ref<Layer> cap = makeScreen("TroopCapLayer", troopId);
    if (cap == nullptr) return;
    m_pTroopCap = m_pView->getMap()->add(cap, {.at = getMiddle(*figure), .z = kTroopCapZ});
    // It rides along.
    cap->schedule({this, "cap", [this, troopId] {
                       // The timer sits on the cap itself; once the rider is gone it takes the cap
                       // away.
                       const Node* rider = findFigure(troopId);
                       rider != nullptr ? m_pTroopCap->setPosition(getMiddle(*rider)) : hideTroopCap();
                   }});
}

void BattleMapLayer::hideRoute() {
    m_pMarches->hideRoute();
    hideTroopCap();
}

void BattleMapLayer::hideTroopCap() {
    // Does nothing without a cap, so the callers needn't ask first.
    if (Node* cap = m_pTroopCap.get()) cap->removeFromParent();
}

void BattleMapLayer::eventRefreshByForce() {
    hideTroopCap();
    if (Node* fire = getChildByTag(iTAG_BURNING_CITY)) {
        closeScreen(fire);
        // Closed here together with the fire; without one, an open node window stays.
        closeScreen(getChildByTag(iTAG_NODE_INFO));
    }
}
