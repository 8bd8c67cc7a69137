/*
 * Shows the whole world as one wide picture with flags on the wonders, the player's city, his
 * riders and the dotted way to his goal. Parts are added in a fixed order, as later ones look up
 * earlier ones among the map's children by tag, which for flags and city is the node id. Each good
 * answer to reqGetWorldMapInfo renews holders, gifts, battles and goal through showHolders.
 * keepNamesInSight shares out the room for names, riders and ribbons when the map moves and four
 * times a second. Taps on places end in openPlace or goTo.
 */
#include "map/WorldMapLayer.h"

#include <algorithm>
#include <numbers>
#include <utility>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/Lifetime.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/io/UserDefaults.h"
#include "engine/render/Pictures.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/Soldier.h"
#include "map/WorldPlaces.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/BattleNews.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Missing.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/Crest.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// What lies above what, on the map.
constexpr int kGroundZ = -1;
// Shared by the ribbons, the ripple, the riders and the way to the goal; city and pin have to stay
// above them.
constexpr int kRingZ = 1;
constexpr int kCityZ = 2;
constexpr int kPinZ = 3;

/// So much larger than the window that it moves up and down, too.
constexpr float kNearer = 1.15f;
/// What the lowest bar covers, in pixels: the land may rise above it.
constexpr float kUnderBar = 100;
/// The pixels between two cells of this map.
constexpr float kCell = 100;
/// How far the player's city stands from its wonder, in cells.
constexpr float kCityDistance = 0.75f;
/// Where a flag's pole stands in its picture.
constexpr Point kPole{0.573f, 0.347f};
/// Where the ribbons with the names of the lands lie on the open sea, in cells.
constexpr Point kLandNames[] = {{4.5f, 0.6f}, {11.75f, 1.6f}, {16.95f, 0.85f}};
constexpr float kLandSize = 34;
constexpr float kRibbonScale = 0.84f;
/// Of a ribbon, between its folds.
constexpr float kRibbonRoom = 0.72f;
constexpr float kPinHops = 7;
/// Leaves the names around it clear.
constexpr float kRipple = 1.5f;
constexpr float kPinScale = 0.52f;
// A tag is looked for among the children of one node only. So a name on its flag and a gift on
// that name's plate can both have 1.
constexpr int kNameTag = 1;
constexpr int kWorshipTag = 2;
/// On the plate of a wonder's name.
constexpr int kGiftTag = 1;
constexpr float kGiftSize = 19;
constexpr float kGiftHangs = -0.03f;
constexpr float kAllianceSize = 20;
/// Between a crest and the name beside it, in heights of the name.
constexpr float kCrestGap = 0.3f;
/// Between the player's city and the name of its wonder.
constexpr float kBelowCity = 6;
/// Between a wonder and its name.
constexpr float kBelowWonder = 8;
/// On the end of the wonder's plate.
constexpr float kBattleScale = 0.42f;
constexpr Point kBattle{0, 0.5f};
/// Between the steps of the way there, and how a light runs along them.
constexpr float kStep = 25;
// Each step lights up this much later than the one before it, which makes the light run.
constexpr float kStepSeconds = 0.09f;
constexpr float kStepGrows = 1.7f;
/// How far the way bends, in parts of its length, and where it ends before the tower.
constexpr float kBend = 0.12f;
// In pixels from the tower's place, so that the dots don't run into its picture.
constexpr float kBeforeTower = 62;
constexpr float kVarnAbove = 44;
constexpr float kVarnScale = 0.72f;
/// The first time the map then moves until the tower is seen, too, and the city not nearer to the edge than this.
constexpr float kLookAtHome = 0.9f;
constexpr float kEdge = 90;
/// Whoever has seen the tower finds Varn's face at the edge beyond which it lies.
constexpr const char* kTowerSeen = "tower_seen_%lld";
constexpr float kFaceSize = 84;
/// What is told of the way there; of the window, and in pixels.
constexpr float kRoadWidth = 0.84f;
constexpr float kRoadHeight = 216;
constexpr Color kNameColor = kOnCloth.caption;
constexpr float kNamesSeconds = 0.25f;
/// Riders, and the shortest way on which they are seen.
constexpr float kRider = 0.6f;
constexpr float kShortestMarch = 60;
/// Their horses' feet are on the road.
constexpr float kAboveRoad = 18;
/// A finger may lie beside the steps of the way, in pixels.
constexpr float kFinger = 40;

// Null if one of the three pictures is missing; init then fails too, as there is nothing to put
// the flags on.
Ref<Node> makeWorld() {
    const Ref<Node> world = Node::create();
    for (const std::string& picture :
         {getBackgroundFile("AdrMain/world_bg_left"), getBackgroundFile("AdrMain/world_bg_middle"),
          std::string("AdrMain/world_bg_right.pvr.ccz")}) {
        const Ref<Sprite> part = Sprite::create(picture);
        if (part == nullptr) return nullptr;
        // Each part starts where the world ends so far, and the next line widens the world by it.
        // Parts 1000, 1000 and 800 wide stand at 0, 1000 and 2000 and make 2800.
        world->add(part, {.at = {world->getWidth(), 0}, .z = kGroundZ, .anchor = {0, 0}});
        world->setContentSize({world->getWidth() + part->getWidth(), part->getHeight()});
    }
    // Makes the map just as high as the window; kNearer then enlarges it in the view.
    world->setScale(BMLayout::size().height / world->getHeight());
    return world;
}

/// Rows of cells count downwards.
Point getPosiByCoord(const Node& world, Point cell) {
    // Cell 4.5, 0.6 lies 450 pixels from the left edge and 60 below the upper one, as the scene
    // counts its heights from below.
    return {BMLayout::toUnits(cell.x * kCell), world.getHeight() - BMLayout::toUnits(cell.y * kCell)};
}

Point getPlace(const Node& world, const BaseWonderLoc& wonder) {
    // The rows of wonders count in half cells: 9 stands for 4.5 cells.
    return getPosiByCoord(world, Point(wonder.getForthX(), wonder.getForthY()) * 0.5f);
}

/// From a wonder's flag towards the city, in one of eight directions.
Point getCityOffset(Point wonder, Point city) {
    // A city within a wonder has no direction from it, so its marker gets the flag's own place.
    if (NodeMgr::sharedInstance().isInWonder(static_cast<int>(city.x), static_cast<int>(city.y))) return {};
    constexpr float kEighth = std::numbers::pi_v<float> / 4;
    const Point way = city - wonder;
    // Rounds to the nearest 45 degrees. A city 3 cells to the right and 1 below lies at about 18
    // degrees, which becomes 0; 2 to the right and 3 below is about 56, which becomes 45.
    const float angle = std::round(std::atan2(way.y, way.x) / kEighth) * kEighth;
    // The sine is turned round because cells count downwards and the scene upwards. At 45 degrees
    // this gives about 53 pixels to the right and 53 down; the distance is 75 in every direction.
    return Point{std::cos(angle), -std::sin(angle)} * BMLayout::toUnits(kCityDistance * kCell);
}

void addName(TouchSprite& flag, const std::string& name) {
    const bool isLatin = GameConfigs::shareConfigs().getToArea() == 1;
    const TextStyle style{.size = isLatin ? 22.0f : 28.0f, .color = kNameColor};
    // A tap on the name has to count as one on the flag. The plate hangs from the lower edge of
    // what is seen of the picture, not from the picture's own edge.
    flag.addTouchedToo(*flag.add(NamePlate::create(name, style),
                                 {.at = {flag.getWidth() / 2, getSeenPart(flag).y - BMLayout::toUnits(kBelowWonder)},
                                  .tag = kNameTag,
                                  .anchor = {0.5f, 1}}));
}

bool isOwnAlliance(const std::string& name) {
    // Without the first check a player in no alliance could seem to hold each wonder that has no
    // holder, as two empty names are equal.
    return !name.empty() && name == getMyRole()->getAllianceName();
}

/// On the plate of the wonder's name, which is coloured like all that friends and foes have on maps.
void showAlliance(NamePlate& plate, const std::string& name) {
    const FlagType side = getWondersSide(name);
    plate.setGround(getNamePlate(side));
    // The yellow side gets only its ground; a line that an earlier holder left on the plate is
    // taken off.
    if (side == FlagType::Yellow) return plate.setSecondLine(nullptr);
    const Ref<Label> holder = Label::create(name, {.font = "Name", .size = kAllianceSize, .color = kOnBoard.value});
    const Ref<Node> line = Node::create();
    const float height = holder->getHeight();
    const Sprite* crest = line->add(Sprite::create(getCrest(name)), {.anchor = {0, 0}, .height = height});
    // With a height of 20 and a crest as wide, the name starts at 20 + 0.3 * 20 = 26; without a
    // crest it starts at 0.
    const float left = crest != nullptr ? crest->getBoundingBox().width + kCrestGap * height : 0;
    line->add(holder, {.at = {left, 0}, .anchor = {0, 0}});
    // Covers crest and name together, so that the plate can reckon with the size of the whole
    // line.
    line->setContentSize({left + holder->getWidth(), height});
    plate.setSecondLine(line);
}

/// What a wonder brings its holders each day hangs below its name, for whoever knows what wonders are.
void hangGift(NamePlate& name, int nodeId) {
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    const Soldier* soldiers = wonder != nullptr ? rowsOf<Soldier>().find(wonder->getSoldierId()) : nullptr;
    if (soldiers == nullptr || !missMissions(kSeeFamousTown).what.empty()) return;
    // Each answer of the server leads here again, so the former gift has to go first, or they
    // would pile up.
    if (Node* old = name.getChildByTag(kGiftTag)) old->removeFromParent();
    const Ref<NamePlate> gift =
        NamePlate::create(formatStr("%s ×%d", soldiers->getName(), wonder->getCount()), {.size = kGiftSize});
    gift->setSign(TroopHelper::getEffectDescBySoldierType(soldiers->getType()));
    name.add(gift, {.at = name.at(0.5f, kGiftHangs), .tag = kGiftTag, .anchor = {0.5f, 1}});
}

/// Where the player can worship today he sees what it brings, until he has done it.
void addWorship(Node& flag) {
    if (!canWorship(flag.getTag()) || !missMissions(kSeeFamousTown).what.empty()) return;
    const int coins = getWorshipCoins(getMyRole()->getLevel(), isWorshipDoubled());
    const Ref<NamePlate> plate = NamePlate::create("+" + res2str(coins), {.size = 26, .color = kOnBoard.good});
    plate->setSign("emblem/coin.png");
    // callPlace looks for this tag, too: a flag that bears it opens at once.
    flag.add(plate, {.at = flag.at(0.5f, 1), .z = 1, .tag = kWorshipTag, .anchor = {0.5f, 0.5f}});
    // The sign watches for itself and goes once he has worshipped. It may keep a plain reference
    // to the flag, because it is the flag's child.
    plate->schedule({plate.get(), "worshipped", [&flag, sign = plate.get()](float) {
                         if (!canWorship(flag.getTag())) sign->removeFromParent();
                     }});
}

Node* addLandNames(Node& world) {
    Node* names = world.add(Node::create(), {.z = kRingZ});
    // Lands are numbered from 1, in the order of kLandNames.
    int land = 1;
    for (const Point cell : kLandNames) {
        Sprite* ribbon =
            names->add(Sprite::create("world/ribbon.png"), {.at = getPosiByCoord(world, cell), .scale = kRibbonScale});
        // All ribbons use the same picture, so the others would lack it as well. The node is
        // returned even without names.
        if (ribbon == nullptr) break;
        const TextStyle style{.size = kLandSize, .maxWidth = kRibbonRoom * ribbon->getWidth()};
        ribbon->add(PanelTitle::create(getLandNameById(land++), style), {.at = ribbon->at(0.5f, 0.54f)});
    }
    return names;
}

/// Where the player is at home.
void addPin(Node& world, Point place) {
    Sprite* pin = world.add(Sprite::create("world/home.png"),
                            {.at = place, .z = kPinZ, .anchor = {0.5f, 0.05f}, .scale = kPinScale});
    if (pin == nullptr) return;
    pin->setDecoration(true);
    const Point up{0, BMLayout::toUnits(kPinHops)};
    // Up and back by the same vector, so the pin is at its place again after each 0.9 seconds and
    // doesn't drift away.
    pin->run(forever(sequence(sineOut(moveBy(0.45f, up)), sineIn(moveBy(0.45f, Point{} - up)))));
}

/// A dotted way, on which a light runs from the player's city to what he wants.
void addWay(Node& map, Point from, Point to) {
    const Point way = to - from;
    // At a right angle to the way and kBend times as long.
    const Point aside = Point{way.y, -way.x} * kBend;
    // Rounded down: with pixels equal to units, a way of 400 gives (400 - 62) / 25, thus 13 steps.
    // A way shorter than kBeforeTower gives none, so the loop never divides by a length of 0.
    const int steps = static_cast<int>((way.length() - BMLayout::toUnits(kBeforeTower)) / BMLayout::toUnits(kStep));
    for (int i = 1; i <= steps; ++i) {
        const float share = static_cast<float>(i) * BMLayout::toUnits(kStep) / way.length();
        // 4 * share * (1 - share) is 0 at both ends and 1 half way, so the way bows out by at most
        // kBend of its length, 48 for 400.
        Sprite* step =
            map.add(Sprite::create("world/step.png"), {.at = from + way * share + aside * (4 * share * (1 - share))});
        if (step == nullptr) return;
        step->setDecoration(true);
        const float wait = kStepSeconds * static_cast<float>(i);
        // Each step repeats after the same time: 0.42 for its own growing and shrinking, 0.6 of
        // rest and 0.09 for every step there is, 2.19 seconds with 13. Only the first wait
        // differs, so the light keeps its order.
        step->run(sequence(delay(wait), forever(sequence(scaleTo(0.12f, kStepGrows), scaleTo(0.3f, 1),
                                                         delay(kStepSeconds * static_cast<float>(steps) + 0.6f)))));
    }
}

/// How far it still is. He sees it again once he has come to another station.
void tellOfGoal() {
    // Kept for the session and not with this map, so that coming back to it doesn't tell the same
    // again.
    static int& told = ofSession<int>();
    const int next = getNextOnRoad();
    // Remembers the station and compares it with the former one in one go. If it is the same no
    // moment is shown here, and goToGoal needn't wait for one.
    if (std::exchange(told, next) == next) return;
    /// Those who lost it stand above the ribbon.
    constexpr float kUp = 0.13f;
    const Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    if (Sprite* tower = uiAddWholePicture(*place, "guide/fallen_sun.png"))
        tower->setPosition(place->at(0.5f, 0.5f + kUp));
    showMoment({.thing = createRoadToTower(kRoadWidth * BMLayout::size().width),
                .text = TranslateUI(Text::DawnTower),
                .name = TranslateUI(Text::VarnHoldsTower),
                .height = kRoadHeight,
                .place = place});
}

/// The name of a place near the screen's edge moves to its other side, as far as it still belongs to it.
void slideIntoSight(Node& name) {
    constexpr float kFarthest = 0.4f;
    constexpr float kBesideEdge = 8;
    const Node& place = *name.getParent();
    // Back to the middle first, so that the measure doesn't depend on where the last call left the
    // name.
    name.setPositionX(place.getWidth() / 2);
    const Rect area = getAreaInWindow(name);
    const float margin = BMLayout::toUnits(kBesideEdge);
    // Positive past the right edge, negative past the left one, 0 in full sight. In a window 640
    // wide a name from 560 to 660 gives 660 + 8 - 640 = 28, and one that starts at -10 gives -18.
    const float beyond =
        std::max(area.right() + margin - BMLayout::size().width, 0.0f) + std::min(area.x - margin, 0.0f);
    // A name 100 wide gives way by up to 40. Beyond that it stays in the middle and leaves the
    // screen with its place.
    if (std::abs(beyond) > kFarthest * area.width) return;
    // How much of the window one unit of the place covers. The shift was measured in the window,
    // so it is divided by this, whatever the map's scale.
    const float unit = place.toWorld({1, 0}).x - place.toWorld({0, 0}).x;
    name.setPositionX(place.getWidth() / 2 - beyond / unit);
}

/// Where the city lies below its wonder, the wonder's name leaves room for it.
void keepNameBelow(const Node& flag, const Node& city) {
    Node* name = flag.getChildByTag(kNameTag);
    // Heights count upwards: a city level with the flag or above it leaves the name where it is.
    if (name == nullptr || city.getPosition().y >= flag.getPosition().y) return;
    // From the flag's lower edge down to the city's, and a little more. With edges at 300 and 250
    // and a gap of 6 this is 56, and the name's upper edge goes to -56 within the flag.
    const float room = flag.getBoundingBox().y - city.getBoundingBox().y + BMLayout::toUnits(kBelowCity);
    // Moves the name down only; one that already hangs lower stays.
    name->setPositionY(std::min(name->getPosition().y, -room));
}

}  // namespace

// False without the pictures of the map. loadMapData and setTouchEnabled both use m_pView, so the
// view has to be made before them, and names are seated only when all the signs are there.
bool WorldMapLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_WORLD_MAP);
    const Ref<Node> world = makeWorld();
    if (world == nullptr) return false;
    pictures().loadSheet("BattleMap/battle_icons.plist", "BattleMap/battle_icons.pvr.ccz");
    m_pView = add(MapView::create(world, {.nearer = kNearer,
                                          .below = BMLayout::toUnits(kUnderBar),
                                          .findFree = [this] { return getFreeArea(this); },
                                          .tapped = {this, &WorldMapLayer::callPlace},
                                          .tappedGround = {this, &WorldMapLayer::callGround},
                                          .moved = {this, &WorldMapLayer::keepNamesInSight}}));
    loadMapData();
    addRootParts(this);
    keepNamesInSight();
    // The map's position is noted now, so that glideToGoal can tell whether it has been moved in
    // the meantime.
    scheduleOnce({this, [this, start = m_pView->getMap()->getPosition()] { glideToGoal(start); }}, kLookAtHome);
    observe(this, "event_go_into_market", &WorldMapLayer::eventGoIntoMarket);
    setTouchEnabled(true);
    return true;
}

void WorldMapLayer::onEnter() {
    Layer::onEnter();
    schedule({this, &WorldMapLayer::endBattles});
    // Riders go on below them.
    schedule({this, &WorldMapLayer::keepNamesInSight}, {.every = kNamesSeconds});
    scheduleOnce({this, [] { AudioMgr::sharedInstance().musicBgWorld(); }}, VarMgr::sm_fDelaySecondOfMusicBg);
    keepLoaded(this, &WorldMapLayer::reqGetWorldMapInfo);
}

void WorldMapLayer::reqGetWorldMapInfo() {
    // The reply is copied into the later callback, as the news of a battle may hold it up for
    // longer than the reference given here lasts.
    const auto respond = [this](const getWorldMapInfo& reply) {
        if (reply.operatestatus() != iSUCCESS) return void(alertRespInfo(reply.operatestatus()));
        // He may not have seen yet how the last one was won.
        happenAfterBattle(Callback<>{this, [this, reply] { showHolders(reply); }});
    };
    request(this, "getWorldMapInfo", {getMyRoleId()}, respond);
}

void WorldMapLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    // The view hears the taps on places and ground. It is used without a check, so this mustn't be
    // called before init has made it.
    m_pView->setTouchEnabled(enabled);
}

void WorldMapLayer::loadMapData() {
    // Without a city nothing is put on the map, and names, riders and way stay unset. The methods
    // that run later therefore check for them.
    if (getMyCity() == nullptr) {
        LOG_DEBUG("There is no city");
        return;
    }
    m_pLandNames = addLandNames(*m_pView->getMap());
    // Flags come before the city, which seeks its wonder's flag, and the city before riders and
    // goal, which seek the city's marker.
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) addFlag(*wonder);
    addCity();
    addMarches();
    addGoal();
}

void WorldMapLayer::addFlag(const BaseWonderLoc& wonder) {
    const char* picture = getWonderMarker(NodeType{wonder.getNodeType()});
    // A wonder whose kind has no marker gets no flag; showHolders passes over it when the server
    // names it.
    if (picture == nullptr) return;
    Node& world = *m_pView->getMap();
    // The tag is the key to this flag for taps, holders and the goal. With kPole as the anchor it
    // is the pole that stands on the place, not the middle of the picture.
    TouchSprite* flag = world.add(TouchSprite::create(picture),
                                  {.at = getPlace(world, wonder), .tag = getNodeId(wonder), .anchor = kPole});
    if (flag == nullptr) return;
    showWonder(*flag, wonder.getWonderId());
    addName(*flag, wonder.getWonderName());
    addWorship(*flag);
}

void WorldMapLayer::addCity() {
    const int city = getNodeIdOfMyCity();
    Node& world = *m_pView->getMap();
    const Ref<BaseWonderLoc> wonder = findNearestWonder(city);
    // The city isn't drawn where its own cell would lie, but beside its nearest wonder, at a fixed
    // distance and in the nearest of eight directions.
    const Point start = wonder != nullptr ? getPlace(world, *wonder) : Point{};
    const Point cell = wonder != nullptr ? getCell(getNodeId(*wonder)) : Point{};
    const Point place = start + getCityOffset(cell, getCell(city));
    const Node* marker = world.add(TouchSprite::create("AdrMain/dian.png"), {.at = place, .z = kCityZ, .tag = city});
    const Node* flag = wonder != nullptr ? world.getChildByTag(getNodeId(*wonder)) : nullptr;
    if (marker != nullptr && flag != nullptr) keepNameBelow(*flag, *marker);
    // The scaling that takes no time sets the ring back to its size before each wave; then it
    // grows and fades within a second.
    if (Node* ring = world.add(Sprite::create("AdrMain/quan.png"), {.at = place, .z = kRingZ}))
        ring->run(forever(sequence(scaleTo(0, 1), together(scaleTo(1, kRipple), fadeOut(1)))));
    addPin(world, place);
    m_pView->showPoint(place);
}

void WorldMapLayer::addMarches() {
    Node& world = *m_pView->getMap();
    WorldPlaces places;
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        // Only wonders of the player's own land serve as fixed points for the riders, which agrees
        // with isOnMap below.
        if (wonder->getLand() == getLandIdOfMyCity()) places.add(getCell(getNodeId(*wonder)), getPlace(world, *wonder));
    }
    const Node* city = world.getChildByTag(getNodeIdOfMyCity());
    // m_pMarches then isn't made, and keepNamesInSight leaves the riders out.
    if (city == nullptr) return;
    places.add(getCell(getNodeIdOfMyCity()), city->getPosition());
    // places is copied into toPosition, which is still needed when this method is long over.
    m_pMarches = world.add(OwnMarches::create({.isOnMap = [](int land) { return land == getLandIdOfMyCity(); },
                                               .toPosition = [places, up = Point{0, BMLayout::toUnits(kAboveRoad)}](
                                                                 Point cell, float) { return places.find(cell) + up; },
                                               .figure = kRider,
                                               .shortest = kShortestMarch}),
                           {.z = kRingZ});
    observe(this, "event_show_route_ex", &WorldMapLayer::showMarch);
}

void WorldMapLayer::showMarch(int64_t troopId) {
    // It was tapped on this map, which mustn't go before it has heard all of the touch.
    const auto show = [troopId] { showTroop(Ref<Troop>(TroopHelper::getTroopById(troopId))); };
    // Only the id waits until then; the troop is looked up when it is to be shown.
    scheduleOnce({this, show}, 0);
}

void WorldMapLayer::addGoal() {
    const auto wonders = getBaseWonderLocArray();
    // The Dawn Tower is the first goal, before it is known who holds it; showGoal corrects this
    // with the server's answer.
    const auto tower = std::ranges::find(wonders, kDawnTower, [](const auto& one) { return int{one->getWonderId()}; });
    if (tower != wonders.end()) leadTo(getNodeId(**tower));
    // Without the tower's flag or the city there is no way, and no faces either, so pointToGoal
    // stops at the empty list.
    if (m_pWayToGoal == nullptr) return;
    // He may live elsewhere by now.
    m_pWayToGoal->setVisible(false);
    // pointToGoal counts on this order: 0 is the left face and 1 the right one.
    for (const char* side : {"left", "right"}) {
        // m_iGoal is read at the tap, so the faces follow a goal that has changed.
        const auto face =
            makeButton({.normal = formatStr("world/varn_%s.png", side)},
                       {this, [this] { m_pView->glideTo(m_pView->getMap()->getChildByTag(m_iGoal)->getPosition()); }});
        m_vecFaces.push_back(uiAddButton(m_pView, face, 0, 0));
        m_vecFaces.back()->setScale(BMLayout::toUnits(kFaceSize) / face->getHeight());
    }
}

void WorldMapLayer::leadTo(int wonder) {
    Node& world = *m_pView->getMap();
    const Node* city = world.getChildByTag(getNodeIdOfMyCity());
    const Node* flag = world.getChildByTag(wonder);
    // The city may have moved meanwhile.
    if (city == nullptr || flag == nullptr) return;
    // The checks are passed, so m_iGoal and m_pWayToGoal now change together. Others may rely on
    // it: where there is a way, the goal has a flag on the map.
    if (m_pWayToGoal != nullptr) m_pWayToGoal->removeFromParent();
    m_iGoal = wonder;
    m_pWayToGoal = world.add(Node::create(), {.z = kRingZ});
    const Point place = flag->getPosition();
    addWay(*m_pWayToGoal, city->getPosition(), place);
    m_pWayToGoal->add(
        Sprite::create("world/varn.png"),
        {.at = place + Point{0, BMLayout::toUnits(kVarnAbove)}, .anchor = {0.5f, 0}, .scale = kVarnScale});
}

void WorldMapLayer::showGoal(const getWorldMapInfo& world) {
    if (m_pWayToGoal == nullptr) return;
    const auto home = std::ranges::find(world.wonderinfo(), kVarnsRiders,
                                        [](const auto& wonder) -> const std::string& { return wonder.alliancename(); });
    // 0 if Varn's riders hold no wonder in this answer.
    const int wonder = home != world.wonderinfo().end() ? home->nodeid() : 0;
    if (wonder != 0 && wonder != m_iGoal) leadTo(wonder);
    // Hidden unless m_iGoal is their home now. With 0, or a home to which leadTo found no way, the
    // two differ.
    m_pWayToGoal->setVisible(wonder == m_iGoal);
}

void WorldMapLayer::pointToGoal() {
    // Where there are faces, leadTo has found a flag and made a way, so neither is checked below.
    if (m_vecFaces.empty()) return;
    const Node& tower = *m_pView->getMap()->getChildByTag(m_iGoal);
    // The middle of the tower as it lies in the window. The faces follow its height, and one is
    // seen only when this point is past its edge, so never both.
    const Point place = tower.toWorld(tower.at(0.5f, 0.5f));
    const float half = BMLayout::toUnits(kFaceSize) / 2;
    m_vecFaces[0]->setPosition({half, place.y});
    m_vecFaces[1]->setPosition({BMLayout::size().width - half, place.y});
    m_vecFaces[0]->setVisible(m_pWayToGoal->isVisible() && place.x < 0);
    m_vecFaces[1]->setVisible(m_pWayToGoal->isVisible() && place.x > BMLayout::size().width);
}

void WorldMapLayer::glideToGoal(Point start) {
    const Node& map = *m_pView->getMap();
    // While no way is shown nothing is noted, so a later visit tries again.
    if (m_pWayToGoal == nullptr || !m_pWayToGoal->isVisible()) return;
    const std::string seen = formatStr(kTowerSeen, getMyRoleId());
    if (userDefaults().getInteger(seen) != 0) return;
    // Noted before asking whether the map was moved: whoever has moved it already, or holds it
    // now, isn't led there another time either.
    userDefaults().setInteger(seen, 1);
    if (map.getPosition() != start || m_pView->isHeld()) return;
    const Node* city = map.getChildByTag(getNodeIdOfMyCity());
    const Node* tower = map.getChildByTag(m_iGoal);
    // The city may have moved meanwhile.
    if (city == nullptr || tower == nullptr) return;
    const Point home = city->getPosition();
    const Point way = tower->getPosition() - home;
    // Half the window less the edge, turned into units of the map: 320 - 90 = 230 in a window 640
    // wide at scale 1.
    const float farthest = (BMLayout::size().width / 2 - BMLayout::toUnits(kEdge)) / map.getScale();
    // Goes half way to the tower, but no farther than that. For a tower 600 to the right, 300 is
    // cut to 230, which leaves the city 90 from the left edge.
    m_pView->glideTo(home + Point{std::clamp(way.x / 2, -farthest, farthest), 0});
}

void WorldMapLayer::showHolders(const getWorldMapInfo& result) {
    // Empties the list before it is filled again below, so that no battle is shown twice. A sprite
    // may be gone already, hence the check.
    for (const Weak<Sprite>& battle : std::exchange(m_vecBattles, {})) {
        if (battle) battle->removeFromParent();
    }
    showGoal(result);
    for (const auto& wonder : result.wonderinfo()) {
        Node* flag = m_pView->getMap()->getChildByTag(wonder.nodeid());
        auto* name = flag != nullptr ? flag->child<NamePlate>(kNameTag) : nullptr;
        if (name == nullptr) {
            LOG_DEBUG("Wonder %d isn't on the map", wonder.nodeid());
            continue;
        }
        showAlliance(*name, wonder.alliancename());
        hangGift(*name, wonder.nodeid());
        // The flag was made from the row of this node, so the row is used without a check.
        auto* tower = getBaseWonderLocByNodeId(wonder.nodeid())->getWonderId() == kDawnTower
                          ? dynamic_cast<Sprite*>(flag)
                          : nullptr;
        if (tower != nullptr && isOwnAlliance(wonder.alliancename())) raiseTower(*tower);
        // Compared with the server's clock; an end that has passed, or 0, means that there is no
        // battle.
        if (wonder.endbattletime() <= getMillisServer()) continue;
        Sprite* battle = name->add(
            createBattle(), {.at = name->at(kBattle.x, kBattle.y), .anchor = {0.5f, 0.5f}, .scale = kBattleScale});
        if (battle == nullptr) continue;
        // endBattles reads the end from here to take the sign away in time.
        battle->setMillisProtectEnd(wonder.endbattletime());
        m_vecBattles.emplace_back(battle);
    }
    // Plates have a new size by now and gifts have come to them, so all have to be seated again.
    keepNamesInSight();
}

void WorldMapLayer::keepNamesInSight() {
    if (m_pView == nullptr) return;
    pointToGoal();
    // Each pass starts with an empty room, and the order of seating is the order of rank: what
    // worship brings, names, riders, gifts, lands. Whatever comes later has to make do with the
    // room that is left.
    SignRoom room(this);
    const auto& places = m_pView->getMap()->getChildren();
    for (const Ref<Node>& place : places) {
        if (Node* gain = place->getChildByTag(kWorshipTag)) room.seat(*gain);
    }
    for (const Ref<Node>& place : places) {
        auto* name = place->child<NamePlate>(kNameTag);
        if (name == nullptr) continue;
        // Slid before it is seated, so that the room is taken where the name really stands.
        slideIntoSight(*name);
        room.seat(*name);
    }
    if (m_pMarches != nullptr) m_pMarches->takeRoom(room);
    for (const Ref<Node>& place : places) {
        const Node* name = place->getChildByTag(kNameTag);
        // The gift is a child of the name: below a hidden one it would take up room without being
        // seen.
        Node* gift = name != nullptr && name->isVisible() ? name->getChildByTag(kGiftTag) : nullptr;
        if (gift != nullptr) room.seat(*gift);
    }
    if (m_pLandNames == nullptr) return;
    for (const Ref<Node>& ribbon : m_pLandNames->getChildren()) room.seat(*ribbon);
}

void WorldMapLayer::endBattles() {
    // Drops those whose sprite has already gone as well. battle is asked first, so that an empty
    // one isn't followed.
    std::erase_if(m_vecBattles, [](const Weak<Sprite>& battle) {
        const bool isOver = battle && battle->getMillisProtectEnd() <= getMillisServer();
        if (isOver) battle->removeFromParent();
        return isOver || !battle;
    });
}

void WorldMapLayer::callPlace(const TouchSprite* place) {
    AudioMgr::sharedInstance().musicButtonClick();
    const bool isOnHisWay = getNextOnRoad() != 0;
    const int node = place->getTag();
    if (place->getChildByTag(kWorshipTag) != nullptr) return openPlace(node);
    // Whatever isn't the goal goes straight to its land. The way is looked at only once the node
    // is known to be the goal, as leadTo sets both.
    if (node != m_iGoal || !m_pWayToGoal->isVisible() || !isOnHisWay) return goTo(node);
    tellOfGoal();
    // Called again until the moment is over. If tellOfGoal had nothing to show, the first call
    // already goes on.
    schedule({this, &WorldMapLayer::goToGoal});
}

void WorldMapLayer::callGround(Point place) {
    if (m_pWayToGoal == nullptr || !m_pWayToGoal->isVisible()) return;
    const float reach = BMLayout::toUnits(kFinger);
    const bool isMeant = std::ranges::any_of(m_pWayToGoal->getChildren(), [&](const Ref<Node>& part) {
        const Rect area = getAreaInWindow(*part);
        // Wider by 40 pixels on each side: a step 20 by 20 is hit within 100 by 100.
        return Rect{area.x - reach, area.y - reach, area.width + 2 * reach, area.height + 2 * reach}.contains(place);
    });
    if (isMeant) showToast(TranslateUI(Text::WayToVarn));
}

void WorldMapLayer::goToGoal() {
    if (isMomentShown()) return;
    // Stops the repeated call, or he would be taken there again and again.
    unschedule({this, &WorldMapLayer::goToGoal});
    goTo(m_iGoal);
}

void WorldMapLayer::goTo(int nodeId) {
    const NodePlace node = resolve(nodeId);
    // Set before showLand, so that the land is already chosen when its map is opened.
    ShownLand::sm_eLandType = node.land;
    // The place is posted only if showLand succeeds, as otherwise no map of that land is there to
    // turn to it.
    if (showLand(node.land)) post("event_locate_coord", int64_t{combine(node.x, node.y)});
}

void WorldMapLayer::eventGoIntoMarket() {
    Building* market = CityHelper::getBuildingByType(iTYPE_TOWN_MARKET);
    if (market == nullptr) return showWarning(TranslateUI(Text::NoMarketYet));
    openBuilding(market);
}
