/*
 * Shows a city as a ground the player can move, with a sprite for each building, its name plate
 * and what a tap on it does. init makes the ground, then the view that moves it, then the news,
 * which needs the view; the buildings come later, through addBuildings. Each sprite carries its
 * Building as user data, and taps, names and refreshed pictures find their way back to the model
 * through it. Names are seated anew on a timer and whenever the view moves. When a screen that
 * covered the city closes, setTouchEnabled brings pictures, levels and names up to date.
 */
#include "city/CityLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/BMLog.h"
#include "city/CityGround.h"
#include "city/CityNews.h"
#include "city/PlaceName.h"
#include "city/RaidSign.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/NextBuilding.h"
#include "uikit/Novelties.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

/// Over the novice guide.
constexpr int kNoticesZ = iZ_GUIDE_LAYER + 1;

/// Of the land, below the lower bar, in pixels.
constexpr float kUnderBar = 105;
/// Of the sky, below the upper bar, in pixels.
constexpr float kUnderTopBar = 100;
/// Between a building and the banner.
constexpr float kBesideBanner = 16;
// Names also follow each move of the view at once; this beat serves for fading and for signs that
// change while the land lies still.
constexpr float kNamesSeconds = 0.1f;
/// What is told of a tapped place lies so far above the finger, before all names.
constexpr float kAboveFinger = 52;
// Has to stay above each z in kHouses, whose highest is the wall's 3.
constexpr int kToldZ = 20;
/// Whoever knows his city reads what all buildings are when he has just come, or touches the land.
constexpr float kNamesAreRead = 3;
// The last part of kNamesAreRead, not added to it: names are full until 2.6 seconds of rest and
// gone at 3.
constexpr float kNamesFade = 0.4f;

// How one type of building stands on the map. A type without a row in kHouses can't be placed:
// addBuilding logs it and leaves it out.
struct House {
    int type;
    /// Where its plate lies, by fractions of what is seen of it: at its foot, and never on a neighbour's roof.
    Point plate = {0.5f, 0.04f};
    // Higher ones are drawn later. People in front walk at 2 (kFrontZ in CityLife.cpp), so a house
    // at 0 or 1 lies behind them and one at 3 before them.
    int z = 0;
    // Compared with the scene of the layer's Kind, so that both cities can walk through the same
    // list of buildings and each takes its own.
    SceneType scene = SceneType::InnerCity;
    /// What of it stands at its place.
    Point anchor = {0.5f, 0.5f};
};
/// Where the guide leads a new player.
constexpr std::pair<int, Thing> kGuided[] = {
    {iTYPE_TOWN_HALL, Thing::TownHall}, {iTYPE_TOWN_TAVERN, Thing::Tavern}, {iTYPE_MILITARY_CAMP, Thing::Camp}};

/// Fields have high things at their back.
constexpr Point kFieldAnchor{0.5f, 0.4f};
/// They fill their land.
constexpr float kFieldSize = 1.25f;
// Rows that give only a type stand in the inner city, by their centre, with the plate at their
// foot.
constexpr House kHouses[] = {
    {iTYPE_TOWN_HALL, {0.37f, 0.1f}},
    {iTYPE_TOWN_STORAGE},
    {iTYPE_TOWN_HOUSE, {0.2f, 0.16f}},
    {iTYPE_TOWN_MARKET, {0.5f, 0.16f}},
    {iTYPE_TOWN_SEMINARY},
    {iTYPE_TOWN_INFIRMARIES, {0.5f, 0.04f}, 1},
    {iTYPE_TOWN_PLAZA, {0.5f, 0.04f}, 1},
    {iTYPE_TOWN_TAVERN, {0.5f, 0.04f}, 1},
    {iTYPE_MILITARY_WALL, {0.5f, 0.1f}, 3},
    {iTYPE_MILITARY_CAMP},
    {iTYPE_RES_FARM, {0.5f, 0.08f}, 0, SceneType::OuterCity, kFieldAnchor},
    {iTYPE_RES_SMELT, {0.5f, 0.08f}, 0, SceneType::OuterCity, kFieldAnchor},
};

// Null for a type without a row. Otherwise it points into the constant table, so it may be kept.
const House* findHouse(int type) {
    const auto* house =
        std::find_if(std::begin(kHouses), std::end(kHouses), [type](const House& other) { return other.type == type; });
    return house != std::end(kHouses) ? house : nullptr;
}

// Fields differ from houses in their pictures, their size and their plates; all these choices ask
// here.
bool isField(int type) {
    return type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT;
}

/// There are many fields, side by side: the first one tells what all of its kind are.
bool isNamed(const Building& building) {
    // Of fields with the ids 4, 7 and 9 only 4 is named, as no other of its type has a lower id.
    // The building needn't be left out of the search, since its id isn't lower than itself.
    return !isField(building.getType()) ||
           std::ranges::none_of(getMyCity()->getBuildingArray(), [&building](const Ref<Building>& other) {
               return other->getType() == building.getType() && other->getId() < building.getId();
           });
}

// Fills a plate with what the model says now. It is called again at each refresh, so it sets the
// text even when that is empty: a field may lose its name to one with a lower id.
void describe(const Building& building, NamePlate& plate) {
    // The plate is a child of the field's sprite and grows with it by kFieldSize. Dividing by that
    // takes it out again: 0.74 / 1.25 = 0.592, and 0.592 * 1.25 is 0.74 on the map.
    constexpr float kFieldBadge = 0.74f / kFieldSize;
    constexpr float kFieldName = 0.86f / kFieldSize;
    const int type = building.getType();
    // The server may have given the place to another kind.
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(type);
    plate.setText(row != nullptr && isNamed(building) ? row->getBuildingName() : "");
    if (type != iTYPE_TOWN_PLAZA && type != iTYPE_TOWN_TAVERN) plate.setLevel(building.getLevel());
    // There are many of them, and what matters is the land.
    plate.setScale(!isField(type) ? 1 : isNamed(building) ? kFieldName : kFieldBadge);
}

// Looks for the picture of just this level in its season's form, and takes what findStage has when
// there is none. A field's id goes into the choice too. The result may be null, so callers check
// what they make of it.
Ref<SpriteFrame> findLook(const BaseBuilding& row, const Building& building) {
    const std::string look = isField(building.getType())
                                 ? getFieldOf(row.getModelName(), building.getId(), building.getLevel())
                                 : getStageOf(row.getModelName(), building.getLevel());
    const Ref<SpriteFrame> own = pictures().find(inSeason(look));
    return own != nullptr ? own : findStage(row.getModelName(), building.getLevel());
}

/// By fractions of what is seen of it.
Point toPlace(const BuildSprite& place, Point at) {
    // With a seen part that begins at x = 10 and is 200 wide, 0.37 gives 10 + 74 = 84. Counting
    // from the seen part keeps empty margins of the picture out of it.
    const Rect seen = place.getSeenPart();
    return seen.origin() + Point{at.x * seen.width, at.y * seen.height};
}

// Goes exactly two levels down, to the parts of each place. The plate of tellOfTapped hangs on the
// map itself, so seatNames neither hides nor moves it.
template <class Sign, class Act>
void forEachSign(const Node& map, const Act& act) {
    for (const Ref<Node>& place : map.getChildren()) {
        for (const Ref<Node>& part : place->getChildren()) {
            if (auto* sign = dynamic_cast<Sign*>(part.get())) act(*sign);
        }
    }
}

// Compares ids, not pointers, so a building counts as there even if the model holds it in another
// object. Places whose user data is no Building are passed over.
bool isThere(const Node& map, const Building& building) {
    return std::ranges::any_of(map.getChildren(), [&building](const Ref<Node>& place) {
        const auto* other = dynamic_cast<const Building*>(place->getUserData());
        return other != nullptr && other->getId() == building.getId();
    });
}

}  // namespace

// Stops with false when the base, the ground or the view can't be made. The methods that use the
// map count on its success.
bool CityLayer::init(const Kind& kind) {
    if (!Layer::init()) return false;
    m_oKind = kind;
    setTag(kind.tag);
    // Only a city that grows looks at the town hall. Without one, or in the other city, the ground
    // is that of level 1.
    const Building* hall = kind.grows ? CityHelper::getBuildingByType(iTYPE_TOWN_HALL) : nullptr;
    // The sky is wanted in units of the screen, but the ground is scaled afterwards, so it gets
    // sky / scale: 50 units at scale 2 are asked for as 25.
    const float sky = kind.hasSky ? BMLayout::toUnits(kUnderTopBar) : 0;
    const Ref<CityGround> ground = CityGround::create(
        {.left = kind.left, .right = kind.right, .before = kind.before, .beyond = kind.beyond, .sky = sky / kind.scale},
        hall != nullptr ? hall->getLevel() : 1);
    if (ground == nullptr) return false;
    // The scale of one device leaves a strip above and below the ground.
    ground->setScale(std::max(kind.scale, stage().size().height / ground->getHeight()));
    m_pView = add(MapView::create(ground, {.sideways = true,
                                           .largestScale = kind.largestScale,
                                           .nearer = kind.nearer,
                                           .beyond = kind.isOpen ? ground->getBeyond() : 0,
                                           .below = kind.isOpen ? BMLayout::toUnits(kUnderBar) : 0,
                                           .above = sky,
                                           .findFree = [this] { return getFreeArea(this); },
                                           .tapped = {this, &CityLayer::callTap},
                                           .tappedGround = {this, &CityLayer::callGround},
                                           .moved = {this, &CityLayer::seatNames}}));
    if (m_pView == nullptr) return false;
    // Made after the view, which it is given, and before setTouchEnabled below, which asks it for
    // news.
    m_pNews =
        add(CityNews::create({.view = m_pView, .hasMasons = kind.grows, .refresh = {this, [this](BuildSprite* place) {
                                                                                        refreshBuilding(*place);
                                                                                    }}}));
    addRootParts(this);
    observe(this, "event_go_into_market", [this] { openBuildingOfType(iTYPE_TOWN_MARKET); });
    observe(this, "event_refresh_building_level", &CityLayer::refreshBuildings);
    observe(this, "refresh_main_task_finish", &CityLayer::missionPaid);
    // Time at rest starts over as long as a finger holds the land; names come back with the first
    // touch.
    const auto look = [this](float seconds) {
        m_fAtRest = m_pView->isHeld() ? 0 : m_fAtRest + seconds;
        seatNames();
    };
    schedule({this, "names", look}, {.every = kNamesSeconds, .delay = 0});
    // Has to come last: it reaches for both the view and the news.
    setTouchEnabled(true);
    return true;
}

// Gives out the room on the screen in order of weight: what was told of a tap, then what a derived
// layer adds, then raid signs, then names. Who asks earlier takes the room from those after him,
// so the order of these calls is the order of importance.
void CityLayer::seatNames() {
    // The view is given this method as a callback before init has stored the view itself.
    if (m_pView == nullptr) return;
    SignRoom room(this);
    if (const Ref<NamePlate> told = m_pTold.lock()) room.take(getAreaInWindow(*told));
    seatOthers(room);
    // What grows, what he has won and a new button are seen before all signs.
    const bool isNamed = !m_pNews->isGrowing() && !isInFlight() && !isTold(Rank::Button);
    forEachSign<RaidSign>(getMap(), [&](RaidSign& sign) { isNamed ? sign.settle(room) : sign.setVisible(false); });
    // Newcomers see names however long the land rests, as they are still learning what the houses
    // are.
    const bool isNewcomer = getMyRole()->getLevel() <= kLastGuidedLevel;
    // After 2.8 seconds of rest this is (3 - 2.8) / 0.4 = 0.5, so names are half faded. Before 2.6
    // seconds the clamp holds it at 1, from 3 on at 0.
    const float read = isNewcomer ? 1 : std::clamp((kNamesAreRead - m_fAtRest) / kNamesFade, 0.0f, 1.0f);
    // The building that can be raised next keeps its name while the others fade, but only when a
    // builder is free to do it.
    const Building* next = CoolingManager::sharedInstance()->buildQueueIsFree() ? findUpgradable() : nullptr;
    forEachSign<NamePlate>(getMap(), [&](NamePlate& plate) {
        const auto* building = dynamic_cast<const Building*>(plate.getParent()->getUserData());
        // A plate whose place has no Building behind it doesn't fade either.
        const float seen = building == nullptr || building == next ? 1 : read;
        plate.setOpacity(static_cast<uint8_t>(255 * seen));
        // Hidden first, so that a plate which isn't handed to the room below stays unseen.
        plate.setVisible(false);
        if (isNamed && seen > 0) room.seat(plate);
    });
}

// Coming from the region map, it also tells the server that the player has left it. The scene type
// is set right after, so entering again from elsewhere doesn't send this a second time.
void CityLayer::onEnter() {
    Layer::onEnter();
    gatherSoldiers();
    scheduleOnce({this, &CityLayer::playMusic}, VarMgr::sm_fDelaySecondOfMusicBg);
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr || model->getSceneType() != SceneType::RegionMap) return;
    request(this, "leaveThirdMap", {getMyRoleId()}, {.wait = false});
    model->setSceneType(m_oKind.scene);
}

void CityLayer::missionPaid() {
    AudioMgr::sharedInstance().musicGetCoins();
}

// The flag belongs to the session, not to one layer: both cities see that the board was shown.
void CityLayer::showNotices() {
    sm_bAnnouncement = true;
    openScreen(makeScreen("SysNoticeBoardLayer"), {.in = this, .z = kNoticesZ});
}

// The tune is a member function pointer in the Kind, so it must be set there for each city.
void CityLayer::playMusic() {
    (AudioMgr::sharedInstance().*m_oKind.music)();
}

Node& CityLayer::getMap() const {
    return *m_pView->getMap();
}

// May be called again whenever buildings have been added to the model: those already on the map
// are left alone.
void CityLayer::addBuildings() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    // A copy, so that sorting leaves the order in the model as it is.
    std::vector<Ref<Building>> buildings(city->getBuildingArray().begin(), city->getBuildingArray().end());
    // The order decides where things stand: addBuilding gives the next place of a type to
    // whichever comes next, so fields would change places if it varied from one visit to another.
    std::sort(buildings.begin(), buildings.end(),
              [](const auto& one, const auto& other) { return one->getId() < other->getId(); });
    for (const Ref<Building>& building : buildings) {
        if (!isThere(getMap(), *building)) addBuilding(building.get());
    }
}

// Makes the sprite, hangs it into the map and gives it an empty plate. refreshBuilding at the end
// fills that in, so a new building and a refreshed one are described by the same code.
void CityLayer::addBuilding(Building* building) {
    const int type = building->getType();
    const House* house = findHouse(type);
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(type);
    if (house == nullptr || row == nullptr) return LOG_ERROR("illegality building id:%d", type);
    if (house->scene != m_oKind.scene) return;
    const Ref<BuildSprite> sprite = BuildSprite::create(findLook(*row, *building));
    if (sprite == nullptr) return;
    const auto& places = getMap().getChildren();
    // Counts those of this type already on the map, which gives the index of the next place: with
    // two farms there, the third gets index 2. This must be done before the sprite is added, or it
    // would count itself.
    const auto before =
        std::count_if(places.begin(), places.end(), [type](const Ref<Node>& place) { return place->getTag() == type; });
    const Point coord = getCoordByType(type, static_cast<int>(before));
    // Taps, seatNames, isThere and refreshBuilding read the building from here, so it has to be
    // set before they meet the sprite.
    sprite->setUserData(Ref<Object>(building));
    // Fields stand so close that one's roof lies before another's yard.
    if (house->scene == SceneType::OuterCity) {
        sprite->setPadding(0.3f);
        sprite->setScale(kFieldSize);
    }
    // The type as tag is what the count above and countPlaces go by.
    getMap().add(sprite, {.at = toMap(coord), .z = house->z, .tag = type, .anchor = house->anchor});
    // Places the guide points at get a name it can find them by, and a way to bring them into view
    // when they lie outside it.
    const auto* guided = std::ranges::find(kGuided, type, &std::pair<int, Thing>::first);
    if (guided != std::end(kGuided))
        nameThing(*sprite, guided->second, {this, [this, place = sprite.get()] { glideTo(*place); }});
    addPlate(*sprite, "", {255, 226, 122}, house->plate);
    // Inner buildings are taken as known from the start, even if their id is among the novelties.
    const std::vector<int64_t>& news = getNovelties(type);
    const bool isNew = house->scene == SceneType::OuterCity && std::ranges::find(news, building->getId()) != news.end();
    isNew ? m_pNews->expect(*building) : m_pNews->know(*building);
    // Has to follow addPlate and setUserData, since it looks for the plate among the children and
    // for the building in the user data.
    refreshBuilding(*sprite);
}

// Moves the view at once. Whether the banner covers the place can only be told after the first
// move, so it measures then and moves a second time if needed.
void CityLayer::show(const Node& place) {
    const auto* building = dynamic_cast<const BuildSprite*>(&place);
    const Point middle = (building != nullptr ? building->getMiddle() : place.getPosition()) -
                         Point{0, BMLayout::toUnits(m_oKind.foreground)};
    m_pView->showPoint(middle);
    const Node* banner = findOnStage(Thing::Banner);
    if (banner == nullptr) return;
    const Rect seen = getPointedArea(place);
    const Rect covered = getTapArea(*banner);
    if (!overlap(seen, covered)) return;
    // From the banner's left edge to the place's right one, plus a gap. With 300, 250 and a gap of
    // 8 that is 58 units of the window; at a map scale of 2 the point shifts by 29 units of the
    // map.
    const float aside = seen.right() - covered.x + BMLayout::toUnits(kBesideBanner);
    m_pView->showPoint(middle + Point{aside / getMap().getScale(), 0});
}

// Lets show find the goal, with its edges and its banner, then jumps back and goes there slowly.
// All of it happens within one call, so the jumps aren't drawn.
void CityLayer::glideTo(const Node& place) {
    const Point before = m_pView->getFreePoint();
    show(place);
    const Point goal = m_pView->getFreePoint();
    m_pView->showPoint(before);
    m_pView->glideTo(goal);
}

int CityLayer::countPlaces(int tag) const {
    const auto& places = getMap().getChildren();
    return static_cast<int>(
        std::count_if(places.begin(), places.end(), [tag](const Ref<Node>& place) { return place->getTag() == tag; }));
}

// As a child of the place it moves and scales with it. For buildings the text given here lasts
// only until the next refreshBuilding.
NamePlate* CityLayer::addPlate(BuildSprite& place, std::string_view text, Color color, Point at) {
    NamePlate* plate = place.add(PlaceName::create(text, {.size = m_oKind.plateFont, .color = color}),
                                 {.at = toPlace(place, at), .z = 1});
    plate->setPassesOpacity(true);
    place.addTouchedToo(*plate);
    return plate;
}

// The view jumps to a grown building only if the player was led to its screen; one who opened it
// himself finds the land where he left it.
void CityLayer::refreshBuildings() {
    const BuildSprite* grown = m_pNews->tell(isTouchEnabled());
    if (grown != nullptr && m_bIsLed) show(*grown);
}

// Only for places made by addBuilding: the cast to a reference doesn't allow user data of another
// kind.
void CityLayer::refreshBuilding(BuildSprite& place) {
    const auto& building = dynamic_cast<const Building&>(*place.getUserData());
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType());
    // Where the new one's picture is missing, it keeps its old looks.
    if (const Ref<SpriteFrame> look = row != nullptr ? findLook(*row, building) : nullptr) {
        look->getTexture()->keepAsShown();
        place.setFrame(look);
    }
    refreshLook(place);
    const House* house = findHouse(building.getType());
    for (const Ref<Node>& child : place.getChildren()) {
        auto* plate = dynamic_cast<NamePlate*>(child.get());
        if (plate == nullptr) continue;
        describe(building, *plate);
        // Another picture may have another seen part, so the same fraction can lie elsewhere than
        // before.
        if (house != nullptr) plate->setPosition(toPlace(place, house->plate));
    }
}

// Switching on is also the sign that the player is back. The layer and the view are switched
// first, because refreshBuildings passes on whether touch is enabled, and m_bIsLed is cleared
// last, because refreshBuildings still reads it.
void CityLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    m_pView->setTouchEnabled(enabled);
    if (!enabled) return;
    m_fAtRest = 0;
    refreshBuildings();
    m_bIsLed = false;
}

// Counts the press before the place is called, so that whatever opens finds it counted already. If
// the tap leads nowhere the old count returns: 5 becomes 6 and then 5 again.
void CityLayer::callTap(const TouchSprite* place) {
    AudioMgr::sharedInstance().musicButtonClick();
    // The novice guide waits for a press, on a button or on a building.
    const int presses = MenuItem::getActviteCount();
    MenuItem::setActviteCount(presses + 1);
    if (!callPlace(*place)) MenuItem::setActviteCount(presses);
}

// Sights are given in pixels from the top of the picture, while the map counts up from its foot.
// On a map 512 high, a touch at (100, 300) becomes (200, 600), which is 424 from the top. For a
// sight with its foot at (210, 450) and a size of 60 by 50 the way is (-10, -26): within 30 to the
// side and 50 above the foot, so it is hit.
void CityLayer::callGround(Point ofWindow) {
    constexpr float kPictureHeight = 1024;
    const Point at = getMap().toNode(ofWindow) * (kPictureHeight / getMap().getHeight());
    const int stage = getStage(CityHelper::getHallLevel());
    const auto isThere = [&at, stage](const Sight& sight) {
        const Point way{at.x - sight.foot.x, kPictureHeight - at.y - sight.foot.y};
        return stage >= sight.since && std::abs(way.x) < sight.size.width / 2 && way.y < 0 &&
               way.y > -sight.size.height;
    };
    // Where sights overlap, the first in the list speaks. Beside all of them nothing happens.
    const auto sight = std::ranges::find_if(m_oKind.sights, isThere);
    if (sight != m_oKind.sights.end()) showRemark(TranslateUI(sight->tale));
}

// Only one such plate at a time: the last one goes before the new one comes. It hangs on the map
// and so moves along with the land.
void CityLayer::tellOfTapped(std::string_view text) {
    if (m_pTold != nullptr) m_pTold->removeFromParent();
    NamePlate* plate =
        getMap().add(PlaceName::create(text, {.size = m_oKind.plateFont, .color = kOnBoard.value}), {.z = kToldZ});
    m_pTold = plate;
    // Half the plate as seen in the window, with a margin: 200 wide at a map scale of 0.5 gives 50
    // plus the gap. The clamp below keeps it off both sides, and needs a plate narrower than the
    // window.
    const float half = plate->getWidth() / 2 * getMap().getScale() + BMLayout::toUnits(kBesideBanner);
    const Point finger = touches().getLastPlace();
    plate->setPosition(
        getMap().toNode({std::clamp(finger.x, half, getWidth() - half), finger.y + BMLayout::toUnits(kAboveFinger)}));
    // It takes itself away after the time it takes to read it; m_pTold is weak and doesn't keep
    // it.
    plate->run(sequence(delay(getReadingSeconds(text)), removeSelf()));
}

// The result tells callTap whether the press counts.
bool CityLayer::callPlace(const TouchSprite& place) {
    return openBuilding(dynamic_cast<Building*>(place.getUserData())) != nullptr;
}

// Remembers that he was led only if a screen came up, then moves the land beneath it to the
// building. The mark lasts until touch is switched on again, when refreshBuildings may use it.
Node* CityLayer::leadTo(Building* building) {
    Node* screen = openBuilding(building);
    if (screen == nullptr) return nullptr;
    m_bIsLed = true;
    const auto& places = getMap().getChildren();
    const auto place = std::ranges::find(places, building, &Node::getUserData);
    if (place != places.end()) show(**place);
    return screen;
}

Node* CityLayer::openBuildingOfType(int type) {
    return leadTo(CityHelper::getBuildingByType(type));
}

// Looks only at what stands on this map. Among equals the first one stays: of levels 3, 2 and 2 it
// takes the second place. If there is none of the kind, leadTo gets null.
Node* CityLayer::openLowestBuilding(int type) {
    Building* lowest = nullptr;
    for (const Ref<Node>& place : getMap().getChildren()) {
        auto* building = dynamic_cast<Building*>(place->getUserData());
        if (building == nullptr || building->getType() != type) continue;
        if (lowest == nullptr || building->getLevel() < lowest->getLevel()) lowest = building;
    }
    return leadTo(lowest);
}
