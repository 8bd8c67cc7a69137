#include "city/CityLayer.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "city/CityGround.h"
#include "city/CityMenuLayer.h"
#include "city/Feast.h"
#include "city/Growth.h"
#include "city/Raising.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/NamePlate.h"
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
/// How much nearer the player sees what grows, at least and at most: it fills so much of the window's width.
constexpr float kNearer = 1.4f;
constexpr float kNearest = 2.1f;
constexpr float kGrownWidth = 0.68f;
/// Of the window: what it is called now stands above it.
constexpr float kRoomAbove = 0.075f;
constexpr float kStepBackSeconds = 0.1f;
/// Until he sees the whole city again.
constexpr float kLooksRound = 0.4f;
constexpr float kNamesSeconds = 0.1f;
/// The level of a new building that the player has not seen yet.
constexpr int kUnseen = -1;

struct House {
    int type;
    /// Where its plate lies, by fractions of what is seen of it: at its foot, and never on a neighbour's roof.
    Point plate = {0.5f, 0.04f};
    int z = 0;
    SceneType scene = SceneType::InnerCity;
    /// What of it stands at its place.
    Point anchor = {0.5f, 0.5f};
};
/// Fields have high things at their back.
constexpr Point kFieldAnchor{0.5f, 0.4f};
constexpr House kHouses[] = {
    {iTYPE_TOWN_HALL, {0.3f, 0.1f}},
    {iTYPE_TOWN_STORAGE},
    {iTYPE_TOWN_HOUSE, {0.2f, 0.16f}},
    {iTYPE_TOWN_MARKET, {0.5f, 0.16f}},
    {iTYPE_TOWN_SEMINARY},
    {iTYPE_TOWN_INFIRMARIES, {0.5f, 0.04f}, 1},
    {iTYPE_TOWN_PLAZA, {0.5f, 0.04f}, 1},
    {iTYPE_TOWN_TAVERN, {0.5f, 0.04f}, 1},
    {iTYPE_MILITARY_WALL, {0.5f, 0.1f}},
    {iTYPE_MILITARY_CAMP},
    {iTYPE_RES_FARM, {0.5f, 0.08f}, 0, SceneType::OuterCity, kFieldAnchor},
    {iTYPE_RES_SMELT, {0.5f, 0.08f}, 0, SceneType::OuterCity, kFieldAnchor},
};

const House* findHouse(int type) {
    const auto* house =
        std::find_if(std::begin(kHouses), std::end(kHouses), [type](const House& other) { return other.type == type; });
    return house != std::end(kHouses) ? house : nullptr;
}

/// There are many fields, side by side, and each looks like what it is.
bool isField(int type) {
    return type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT;
}

void describe(const Building& building, NamePlate& plate) {
    constexpr float kFieldBadge = 0.74f;
    const int type = building.getType();
    // The server may have given the place to another kind.
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(type);
    plate.setText(row != nullptr && !isField(type) ? row->getBuildingName() : "");
    if (type != iTYPE_TOWN_PLAZA && type != iTYPE_TOWN_TAVERN) plate.setLevel(building.getLevel());
    // There are many of them, and what matters is the land.
    plate.setScale(isField(type) ? kFieldBadge : 1);
}

/// Farms and smelters that stand side by side aren't all alike, and still grow when houses no longer do.
std::string getLookOf(const BaseBuilding& row, const Building& building) {
    constexpr const char* kOthers[] = {"", "_b", "_c"};
    constexpr int kRich = 18;
    std::string picture = row.getModelName();
    const auto number = static_cast<size_t>(building.getId());
    const std::string other = kOthers[(number + number / 3) % std::size(kOthers)];
    const bool isRich = building.getLevel() >= kRich;
    picture.insert(std::min(picture.rfind('.'), picture.size()), isRich ? other + "_5" : other);
    return isRich ? picture : getStageOf(picture, building.getLevel());
}

/// By fractions of what is seen of it.
Point toPlace(const BuildSprite& place, Point at) {
    const Rect seen = place.getSeenPart();
    return seen.origin() + Point{at.x * seen.width, at.y * seen.height};
}

/// Of what is seen of it.
Point getMiddleOf(const Node& place) {
    const auto* building = dynamic_cast<const BuildSprite*>(&place);
    if (building == nullptr) return place.getPosition();
    const Rect seen = building->getSeenPart();
    return place.getBoundingBox().origin() + Point{seen.x + seen.width / 2, seen.y + seen.height / 2};
}

/// Whether a name can be read whole, beside all buttons.
bool isFree(const Node& plate, const std::vector<Rect>& covered) {
    const Rect area = plate.getWorldTransform().apply(Rect{0, 0, plate.getWidth(), plate.getHeight()});
    return area.x >= 0 && area.right() <= BMLayout::size().width && isUncovered(plate, covered);
}

bool isThere(const Node& map, const Building& building) {
    return std::ranges::any_of(map.getChildren(), [&building](const Ref<Node>& place) {
        const auto* other = dynamic_cast<const Building*>(place->getUserData());
        return other != nullptr && other->getId() == building.getId();
    });
}

/// To the look of its new level.
Raising::Plan getPlan(const BuildSprite& place, const BaseBuilding& row) {
    const int level = dynamic_cast<const Building&>(*place.getUserData()).getLevel();
    return {pictures().nameOf(*place.getFrame()), getStageOf(row.getModelName(), level),
            getStage(level) == getStage(level - 1)};
}

}  // namespace

bool CityLayer::init(const Kind& kind) {
    if (!Layer::init()) return false;
    m_oKind = kind;
    setTag(kind.tag);
    const Building* hall = kind.grows ? CityHelper::getBuildingByType(iTYPE_TOWN_HALL) : nullptr;
    const float sky = kind.hasSky ? BMLayout::toUnits(kUnderTopBar) : 0;
    const Ref<CityGround> ground = CityGround::create({.left = kind.left, .right = kind.right, .sky = sky / kind.scale},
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
                                           .moved = {this, &CityLayer::refreshNames}}));
    if (m_pView == nullptr) return false;
    addRootParts(this);
    observe(this, "event_go_into_market", [this] { openBuildingOfType(iTYPE_TOWN_MARKET); });
    observe(this, "event_refresh_building_level", &CityLayer::refreshBuildings);
    observe(this, "refresh_main_task_finish", &CityLayer::missionPaid);
    schedule({this, &CityLayer::refreshNames}, {.every = kNamesSeconds, .delay = 0});
    setTouchEnabled(true);
    return true;
}

void CityLayer::refreshNames() {
    if (m_pView == nullptr) return;
    const std::vector<Rect> covered = getCoveredAreas(this);
    // The name of what grows rises above it, and no other comes near. Nor does one look out from below a ribbon.
    const bool isNamed = !isGrowing() && !isRibbonShown();
    for (const Ref<Node>& place : getMap().getChildren()) {
        for (const Ref<Node>& part : place->getChildren()) {
            if (auto* plate = dynamic_cast<NamePlate*>(part.get()))
                plate->setVisible(isNamed && isFree(*plate, covered));
        }
    }
}

void CityLayer::onEnter() {
    Layer::onEnter();
    scheduleOnce({this, &CityLayer::playMusic}, VarMgr::sm_fDelaySecondOfMusicBg);
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr || model->getSceneType() != SceneType::RegionMap) return;
    request(this, "leaveThirdMap", {getMyRoleId()}, {.wait = false});
    model->setSceneType(m_oKind.scene);
}

void CityLayer::missionPaid() {
    AudioMgr::sharedInstance().musicGetCoins();
}

void CityLayer::showNotices() {
    sm_bAnnouncement = true;
    openScreen(makeScreen("SysNoticeBoardLayer"), {.in = this, .z = kNoticesZ});
}

void CityLayer::playMusic() {
    (AudioMgr::sharedInstance().*m_oKind.music)();
}

Node& CityLayer::getMap() const {
    return *m_pView->getMap();
}

void CityLayer::addBuildings() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    std::vector<Ref<Building>> buildings(city->getBuildingArray().begin(), city->getBuildingArray().end());
    std::sort(buildings.begin(), buildings.end(),
              [](const auto& one, const auto& other) { return one->getId() < other->getId(); });
    for (const Ref<Building>& building : buildings) {
        if (!isThere(getMap(), *building)) addBuilding(building.get());
    }
}

void CityLayer::addBuilding(Building* building) {
    const int type = building->getType();
    const House* house = findHouse(type);
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(type);
    if (house == nullptr || row == nullptr) return LOG_ERROR("illegality building id:%d", type);
    if (house->scene != m_oKind.scene) return;
    Ref<BuildSprite> sprite = BuildSprite::create(getStageOf(row->getModelName(), building->getLevel()));
    if (sprite == nullptr) sprite = BuildSprite::create(row->getModelName());
    if (sprite == nullptr) return;
    const auto& places = getMap().getChildren();
    const auto before =
        std::count_if(places.begin(), places.end(), [type](const Ref<Node>& place) { return place->getTag() == type; });
    const Point coord = getCoordByType(type, static_cast<int>(before));
    sprite->setUserData(Ref<Object>(building));
    if (type == iTYPE_MILITARY_CAMP) sprite->setPadding(-0.25f);
    // Fields stand so close that one's roof lies before another's yard.
    if (house->scene == SceneType::OuterCity) sprite->setPadding(0.3f);
    getMap().add(sprite, {.at = toMap(coord), .z = house->z, .tag = type, .anchor = house->anchor});
    if (type == iTYPE_TOWN_HALL) {
        nameThing(*sprite, Thing::TownHall, {this, [this, place = sprite.get()] { show(*place); }});
    }
    addPlate(*sprite, "", {255, 226, 122}, house->plate);
    m_mapSeen.try_emplace(building->getId(), building->getLevel());
    refreshBuilding(*sprite);
}

void CityLayer::addNewBuilding(Building* building) {
    m_mapSeen[building->getId()] = kUnseen;
    addBuilding(building);
    const auto& places = getMap().getChildren();
    const auto place = std::ranges::find(places, building, &Node::getUserData);
    if (place == places.end()) return;
    (*place)->setVisible(false);
    refreshBuildings();
}

void CityLayer::show(const Node& place) {
    const Point middle = getMiddleOf(place);
    m_pView->showPoint(middle);
    const Node* banner = findOnStage(Thing::Banner);
    if (banner == nullptr) return;
    const Rect seen = getPointedArea(place);
    const Rect covered = getTapArea(*banner);
    const Rect hidden = seen.intersection(covered);
    if (hidden.width <= 0 || hidden.height <= 0) return;
    const float aside = seen.right() - covered.x + BMLayout::toUnits(kBesideBanner);
    m_pView->showPoint(middle + Point{aside / getMap().getScale(), 0});
}

int CityLayer::countPlaces(int tag) const {
    const auto& places = getMap().getChildren();
    return static_cast<int>(
        std::count_if(places.begin(), places.end(), [tag](const Ref<Node>& place) { return place->getTag() == tag; }));
}

NamePlate* CityLayer::addPlate(BuildSprite& place, std::string_view text, Color color, Point at) {
    NamePlate* plate =
        place.add(NamePlate::create(text, {.size = m_oKind.plateFont, .color = color}), {.at = toPlace(place, at)});
    place.setTouchedToo(plate);
    return plate;
}

void CityLayer::refreshBuildings() {
    std::vector<BuildSprite*> grown;
    for (const Ref<Node>& node : getMap().getChildren()) {
        const auto* building = dynamic_cast<const Building*>(node->getUserData());
        if (building == nullptr || Growth::find(*node) != nullptr) continue;
        auto& place = dynamic_cast<BuildSprite&>(*node);
        const int level = building->getLevel();
        int& seen = m_mapSeen.try_emplace(building->getId(), level).first->second;
        if (level > seen) {
            grown.push_back(&place);
        } else {
            seen = level;
            refreshBuilding(place);
        }
    }
    if (grown.empty()) return;
    const auto isNew = [this](const BuildSprite* place) {
        return m_mapSeen[dynamic_cast<const Building&>(*place->getUserData()).getId()] == kUnseen;
    };
    const auto news = std::ranges::stable_partition(grown, std::not_fn(isNew));
    const bool hasOld = news.size() < grown.size();
    if (m_oKind.grows && hasOld) readAhead(*grown.front());
    if (!isTouchEnabled()) {
        if (hasOld && m_bIsLed) show(*grown.front());
        return;
    }
    for (auto place = grown.begin(); place != news.begin(); ++place) grow(**place, 0);
    // What a higher hall has brought springs up all at once when he looks round.
    if (hasOld) return springUp({news.begin(), news.end()});
    float wait = 0;
    for (BuildSprite* place : news) {
        grow(*place, wait);
        wait += Growth::kShortSeconds;
    }
}

void CityLayer::readAhead(const BuildSprite& place) const {
    const auto& building = dynamic_cast<const Building&>(*place.getUserData());
    if (const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType()))
        Raising::readAhead(getPlan(place, *row));
    if (building.getType() == iTYPE_TOWN_HALL) dynamic_cast<const CityGround&>(getMap()).readAhead(building.getLevel());
    readPeopleAhead();
}

void CityLayer::comeIntoView(const BuildSprite& place) {
    // Bars and buttons leave: it comes into the middle of the whole window.
    const float width = place.getSeenPart().width * getMap().getScale();
    const float nearer = std::clamp(kGrownWidth * stage().size().width / width, kNearer, kNearest);
    const float aside = (m_pView->getFreePoint() - m_pView->getShownPoint()).x / nearer;
    const float above = kRoomAbove * stage().size().height / getMap().getScale() / nearer;
    m_pView->glideTo(getMiddleOf(place) + Point{aside, above}, nearer);
    schedule({this, &CityLayer::stepBack}, {.every = kStepBackSeconds});
}

void CityLayer::grow(BuildSprite& place, float wait) {
    const auto& building = dynamic_cast<const Building&>(*place.getUserData());
    const int seen = std::exchange(m_mapSeen[building.getId()], building.getLevel());
    const bool isNew = seen == kUnseen;
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType());
    // The caption begins a line of a list; here the name gets one of its own.
    const std::string text = isNew && row != nullptr
                                 ? TranslateUI(Text::EffectNewBuilding).substr(1) + "\n" + row->getBuildingName()
                                 : TranslateUI(Text::LevelColumn) + std::to_string(building.getLevel());
    Growth::Options options{.text = text,
                            .name = isNew || row == nullptr ? std::string() : row->getBuildingName(),
                            .isNew = isNew,
                            .hasGround = building.getType() != iTYPE_MILITARY_WALL && !isField(building.getType()),
                            .wait = wait,
                            .begins = {&place, [this, &place] { comeIntoView(place); }},
                            .changes = {&place, [this, &place] { refreshBuilding(place); }}};
    // All eyes are on one of them.
    if (!isNew && m_oKind.grows && !isGrowing() && row != nullptr) options.plan = getPlan(place, *row);
    Growth::show(place, options);
}

void CityLayer::springUp(const std::vector<BuildSprite*>& places) {
    for (BuildSprite* place : places) {
        const auto& building = dynamic_cast<const Building&>(*place->getUserData());
        m_mapSeen[building.getId()] = building.getLevel();
        Growth::show(*place, {.isNew = true,
                              .wait = Growth::kSeconds + kLooksRound,
                              .changes = {place, [this, place] { refreshBuilding(*place); }}});
    }
}

void CityLayer::stepBack() {
    if (isGrowing() || m_pView->isHeld()) return;
    unschedule({this, &CityLayer::stepBack});
    m_pView->glideTo(m_pView->getFreePoint());
}

bool CityLayer::isGrowing() const {
    return std::ranges::any_of(getMap().getChildren(), [](const Ref<Node>& node) {
        const auto* growth = dynamic_cast<const Growth*>(node.get());
        return growth != nullptr && growth->isGreat();
    });
}

void CityLayer::refreshBuilding(BuildSprite& place) {
    const auto& building = dynamic_cast<const Building&>(*place.getUserData());
    const int level = building.getLevel();
    if (const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType())) {
        if (!isField(building.getType()) || !place.setPicture(getLookOf(*row, building)))
            showStage(place, row->getModelName(), level);
        if (place.getFrame() != nullptr) place.getFrame()->getTexture()->keepAsShown();
    }
    refreshLook(place);
    const House* house = findHouse(building.getType());
    for (const Ref<Node>& child : place.getChildren()) {
        auto* plate = dynamic_cast<NamePlate*>(child.get());
        if (plate == nullptr) continue;
        describe(building, *plate);
        if (house != nullptr) plate->setPosition(toPlace(place, house->plate));
    }
}

void CityLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    m_pView->setTouchEnabled(enabled);
    if (!enabled) return;
    refreshBuildings();
    m_bIsLed = false;
}

void CityLayer::callTap(const TouchSprite* place) {
    AudioMgr::sharedInstance().musicButtonClick();
    // The novice guide waits for a press, on a button or on a building.
    const int presses = MenuItem::getActviteCount();
    MenuItem::setActviteCount(presses + 1);
    if (!callPlace(*place)) MenuItem::setActviteCount(presses);
}

bool CityLayer::callPlace(const TouchSprite& place) {
    return openBuilding(dynamic_cast<Building*>(place.getUserData())) != nullptr;
}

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

Node* CityLayer::openLowestBuilding(int type) {
    Building* lowest = nullptr;
    for (const Ref<Node>& place : getMap().getChildren()) {
        auto* building = dynamic_cast<Building*>(place->getUserData());
        if (building == nullptr || building->getType() != type) continue;
        if (lowest == nullptr || building->getLevel() < lowest->getLevel()) lowest = building;
    }
    return leadTo(lowest);
}
