#include "city/OuterCityLayer.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <tuple>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "city/CityLife.h"
#include "city/FreedLand.h"
#include "city/WildPlace.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Toast.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/maps/WildLook.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kCastle = 210'000'006;
constexpr int kFarmGround = 200;
constexpr int kSmelterGround = 210;
constexpr int kWild = 220;
constexpr int kFreed = 230;
constexpr int kBlight = 235;
constexpr int kTower = 240;

constexpr int kCastlePlace = 20000;
constexpr Point kCastleCell{15, 9};
constexpr Point kTowerPlace{7.5f, 6.8f};
/// What the middle of the window shows: the castle among the wild land, and the fields.
constexpr float kHallView = 6.95f;
/// So far it moves for those who can be fought: there is nothing to see beyond the river.
constexpr float kAside = 90;
constexpr float kFarmView = 2.25f;
/// Draws the land up as far as it goes: most robbers camp below the castle, where the banner lies. For one who camps
/// above it the land comes down.
constexpr float kLowest = 10;
/// Who camps above this share of the land would come below the upper bar.
constexpr float kHigh = 0.7f;
constexpr Point kAboveRoof{0.5f, 1.12f};
/// The name of the farm keeps clear of Lord Varn's towers.
constexpr Point kAsideOfTowers{0.34f, 1.12f};
/// Their shadows fall to the right.
constexpr Point kBelowCamp{0.42f, -0.04f};
/// The pictures stand a little below their places.
constexpr float kSink = 20;
constexpr int kMarchesZ = 9;

/// The player rides with his troop: so large he sees it, and so many times nearer the land.
constexpr float kRider = 1.5f;
/// In cells: so far from the middle of a castle or a camp he sets out and arrives.
constexpr float kBeside = 1.85f;
/// From its lower side: nobody comes out through its roofs.
constexpr float kHighestGate = 1.9f;
constexpr float kNearer = 1.2f;
/// Of the way there: so far down is the middle of what is seen.
constexpr float kTowardsGoal = 0.75f;

constexpr int kTowerLevel = 30;
/// From this level on it is seen: soon he may enter.
constexpr int kTowerInSight = 25;

/// Ground for eight of a kind.
struct Field {
    int building;
    int ground;
    Text text;
    int screen;
    /// What grows there before anybody builds, first of several looks.
    int wilds;
};
constexpr int kFieldsOfAKind = 8;
constexpr int kWildLooks = 3;
constexpr Field kFields[] = {{iTYPE_RES_FARM, kFarmGround, Text::RoomForFarm, iTAG_FARM, 0},
                             {iTYPE_RES_SMELT, kSmelterGround, Text::RoomForSmelter, iTAG_SMELTER, 3}};

// On the picture of the ground.
constexpr Point kOuterChimneys[] = {{295.4f, 461.8f}, {810.4f, 108.8f}};
constexpr Point kFromTheCastle[] = {{796, 508}, {826, 545}, {815, 590}, {735, 600}, {690, 604}, {704, 680}, {696, 770}};
constexpr Point kToTheFarms[] = {{130, 522}, {250, 518}, {400, 535}, {500, 560}, {482, 640}};

constexpr Point kFromTheEast[] = {{1330, 532}, {1214, 564}, {1152, 556}, {1090, 566}, {1000, 560},
                                  {900, 575},  {815, 592},  {735, 602},  {640, 608}};
constexpr Point kFromTheSouth[] = {{1196, 800}, {1180, 720}, {1152, 636}};
constexpr Point kFromTheNorth[] = {{1146, 170}, {1131, 290}, {1158, 400}, {1153, 505}};

/// Between the mountains and the castle.
constexpr Point kOuterHarvest{658, 322};
constexpr Point kOuterHorses{846, 322};
constexpr Point kOuterTrees[] = {{560, 470}, {620, 700}, {330, 560}};
constexpr Point kOuterWater[] = {{1166, 110}, {1140, 200}, {1131, 290}, {1152, 380},
                                 {1158, 450}, {1150, 640}, {1186, 740}, {1196, 840}};

/// Bands from here on are no match for a beginner.
constexpr int kPreciousBands = 30;

// What a place waits for.
constexpr float kLock = 44;
constexpr float kLockUp = 0.36f;
constexpr Color kLocked{150, 152, 176};

/// The town hall that brings another one; empty where none does.
std::string describeNext(int building) {
    const int hall = CityHelper::getHallThatBrings(building);
    return hall != 0 ? formatStr(TranslateUI(Text::LevelBuilds), hall) : "";
}

Point getWildCell(int nodeId) {
    const NodePlace cell = resolve(nodeId);
    return Point{static_cast<float>(cell.x), static_cast<float>(cell.y)} / 2;
}

/// From the side of one place where the other lies, to that of the other.
std::vector<Point> findStraightRide(const std::vector<Point>& path, int) {
    const auto getGate = [](Point place, Point other) {
        const Point way = other - place;
        const float side = std::clamp(std::atan2(way.x, way.y), -kHighestGate, kHighestGate);
        return place + Point{std::sin(side), std::cos(side)} * kBeside;
    };
    return {getGate(path.front(), path.back()), getGate(path.back(), path.front())};
}

}  // namespace

bool OuterCityLayer::init() {
    static constexpr Sight kSights[] = {{{985, 152}, {80, 80}, Text::OldChapel},
                                        {{578, 950}, {172, 130}, Text::GiantsBrother},
                                        {{420, 988}, {140, 140}, Text::FallenCastle}};
    const Kind kind{.tag = iTAG_LAYER_OUTER_CITY,
                    .scene = SceneType::OuterCity,
                    .music = &AudioMgr::musicBgWild,
                    .left = "AdrMain/outer_map_left",
                    .right = "AdrMain/outer_map_right",
                    .before = "AdrMain/outer_map_before",
                    .beyond = "AdrMain/outer_map_beyond",
                    .scale = BMLayout::choose(1.12f, 1.33125f, 1.0f),
                    .plateFont = 23,
                    .isOpen = true,
                    .sights = kSights};
    if (!CityLayer::init(kind)) return false;
    for (const char* sheet : {"AdrMain/sheet_outer_city", "BattleMap/battle_icons"}) {
        pictures().loadSheet(std::string(sheet) + ".plist", std::string(sheet) + ".pvr.ccz");
    }
    addCastle();
    addTower();
    refreshFields();
    m_pMarches = getMap().add(OwnMarches::create({.isOnMap = isAroundCity,
                                                  .toPosition = getPosiFromCoordWild,
                                                  .peaceful = kCastleCell,
                                                  .figure = kRider,
                                                  .findRide = findStraightRide}),
                              {.z = kMarchesZ});
    refreshWild();
    addLife();
    observe(this, "event_refresh_outer_city_layer", &OuterCityLayer::refreshFields);
    observe(this, "event_refresh_by_force", &OuterCityLayer::refreshFields);
    observe(this, "event_refresh_wild", &OuterCityLayer::refreshWild);
    // What was told of a camp for a mission's sake is over with it.
    observe(this, "event_local_mission_is_change", &OuterCityLayer::refreshWild);
    observe(this, "event_refresh_marching_troop", &OuterCityLayer::refreshMarches);
    observe(this, "event_get_wild_map_info_defensive", &OuterCityLayer::askForWildMap);
    return true;
}

void OuterCityLayer::onEnter() {
    CityLayer::onEnter();
    moveToHall();
    refreshBuildings();
    schedule({this, &OuterCityLayer::checkWildMap}, {.every = 1, .delay = 0});
}

void OuterCityLayer::setTouchEnabled(bool enabled) {
    CityLayer::setTouchEnabled(enabled);
    const bool isReady = m_pMarches != nullptr;
    if (enabled && isReady && !std::ranges::all_of(getFreedPlaces(), &FreedPlace::isSeen)) refreshWild();
}

void OuterCityLayer::moveToHall() {
    getView().showPoint(getHallView());
}

Point OuterCityLayer::getHallView() const {
    return {getMiddleOfView(), toMap({kHallView, m_bIsBandHigh ? 0 : kLowest}).y};
}

float OuterCityLayer::getMiddleOfView() const {
    const float hall = toMap({kHallView, 0}).x;
    if (m_fMiddleOfBands == 0) return hall;
    // They stand below the menu's button, which takes no room from them.
    const float aside = getView().getFreePoint().x - getView().getShownPoint().x;
    return std::clamp(m_fMiddleOfBands, hall, hall + BMLayout::toUnits(kAside)) + aside;
}

void OuterCityLayer::showBand(const Node& band) {
    const float height = band.getPosition().y;
    getView().showPoint({getMiddleOfView(), isHigh(height) ? height : 0});
}

bool OuterCityLayer::isHigh(float height) const {
    return height > kHigh * getMap().getHeight();
}

void OuterCityLayer::moveToFarm() {
    getView().showPoint(toMap({kFarmView, 0}));
}

Node* OuterCityLayer::callOpenLowLevelBuildByTagID(int type) {
    for (const Field& field : kFields) {
        if (field.building != type) continue;
        Node* open = getChildByTag(field.screen);
        return open != nullptr ? open : openLowestBuilding(type);
    }
    LOG_ERROR("Unexpected sprite tag [%d]", type);
    return nullptr;
}

void OuterCityLayer::showWild(int kind) {
    for (const Ref<Node>& place : getMap().getChildren()) {
        const Ref<WildNode> wild(dynamic_cast<WildNode*>(place->getUserData()));
        if (wild == nullptr || wild->getWildId() != kind || wild->getIsOccupied()) continue;
        getView().showPoint(place->getPosition());
        openScreen("WildInfoLayer", wild);
        return;
    }
}

Point OuterCityLayer::toMap(Point coord) const {
    const Point fromTop = coord * BMLayout::toUnits(100);
    return {fromTop.x, getMap().getHeight() - fromTop.y - kSink};
}

Point OuterCityLayer::getCastlePlace() const {
    return toMap(getCoordByType(kCastlePlace, 0));
}

void OuterCityLayer::addCastle() {
    const char* picture = getCastlePicture(getMyRole()->getRaceType());
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    getMap().add(BuildSprite::create(inSeason(getStageOf(picture, hall != nullptr ? hall->getLevel() : 1))),
                 {.at = getCastlePlace(), .tag = kCastle, .anchor = {0.613f, 0.387f}});
}

void OuterCityLayer::addTower() {
    getMap().add(BuildSprite::create(inSeason("outer_tower.png")), {.at = toMap(kTowerPlace), .tag = kTower});
}

void OuterCityLayer::nameTower(bool isNamed) {
    auto* tower = getMap().child<BuildSprite>(kTower);
    if (tower == nullptr) return;
    tower->remove(m_pTowerName);
    m_pTowerName = nullptr;
    tower->setVisible(getMyRole()->getLevel() >= kTowerInSight);
    if (!isNamed) return;
    // Its name doesn't call those who can't enter yet: a tap tells them why.
    const bool isOpen = getMyRole()->getLevel() >= kTowerLevel;
    tower->setColor(isOpen ? Color{255, 255, 255} : kLocked);
    const Rect seen = tower->getSeenPart();
    if (isOpen)
        m_pTowerName = addPlate(*tower, TranslateUI(Text::TrialTower), {255, 226, 122}, kAboveRoof);
    else
        m_pTowerName = tower->add(
            Sprite::create("state/padlock.png"),
            {.at = {seen.x + seen.width / 2, seen.y + kLockUp * seen.height}, .height = BMLayout::toUnits(kLock)});
}

void OuterCityLayer::addLife() {
    for (const Point chimney : kOuterChimneys) addSmoke(getMap(), chimney);
    addWalker(getMap(), kFromTheCastle);
    addWalker(getMap(), kToTheFarms, Walker::Girl);
    addWalker(getMap(), kFromTheEast, Walker::OldMan);
    addBoat(getMap(), kFromTheSouth);
    addBoat(getMap(), kFromTheNorth);
    for (const Point at : kOuterTrees) addTree(getMap(), at);
    if (!liesInSnow()) addScene(getMap(), kOuterHarvest, "life/harvest_%d.png", 0.6f);
    // Whoever looks for the captain's horses finds no others.
    if (getRebelMission() != kWinThirdBattle) addScene(getMap(), kOuterHorses, "life/horses_%d.png", 1.1f);
    addGlitter(getMap(), kOuterWater);
    addCloud(getMap(), {-300, 300}, {1450, 700}, 120);
    addCloud(getMap(), {-300, 720}, {1450, 260}, 160);
    addPigeon(getMap(), {1190, 300}, {-40, 420}, 45);
}

bool OuterCityLayer::enterTower() {
    if (getMyRole()->getLevel() >= kTowerLevel) return openScreen("TempleInfoLayer") != nullptr;
    showRemark(TranslateUI(Text::TrialTowerNeedsLordLevel));
    return true;
}

void OuterCityLayer::refreshFields() {
    for (const Field& field : kFields) {
        for (const int tag : {field.building, field.ground}) {
            while (getMap().getChildByTag(tag) != nullptr) getMap().removeByTag(tag);
        }
    }
    addBuildings();
    for (const Field& field : kFields) {
        const bool comesAnother = !describeNext(field.building).empty();
        const int built = countPlaces(field.building);
        for (int i = built; i < kFieldsOfAKind; ++i) {
            const Point coord = getCoordByType(field.building, i);
            const bool isNext = i == built && comesAnother;
            const std::string picture =
                isNext ? "outer_village_kongdi.png" : formatStr("growth/wilds_%d.png", field.wilds + i % kWildLooks);
            getMap().add(BuildSprite::create(inSeason(picture)), {.at = toMap(coord), .tag = field.ground});
        }
    }
    clearViewOfBands();
}

void OuterCityLayer::clearViewOfBands() {
    const bool isClear =
        std::ranges::none_of(getMap().getChildren(), [](const Ref<Node>& place) { return isRaided(*place); });
    nameTower(isClear);
}

void OuterCityLayer::refreshWild() {
    for (const int tag : {kWild, kFreed, kBlight}) {
        while (getMap().getChildByTag(tag) != nullptr) getMap().removeByTag(tag);
    }
    if (const City* city = getMyCity()) {
        addFreedPlaces(*city);
        for (const Ref<WildNode>& wild : city->getWildNodeArray()) addWild(wild);
    }
    nameRobbers();
    clearViewOfBands();
}

void OuterCityLayer::addFreedPlaces(const City& city) {
    std::set<int> looks;
    for (FreedPlace& freed : getFreedPlaces()) {
        const auto isThere = [&freed](const WildNode& wild) { return wild.getNodeId() == freed.nodeId; };
        if (findFirst(city.getWildNodeArray(), isThere) != nullptr) continue;
        const int band = getWildBand(freed.wildId);
        Sprite* place =
            addFreedPlace(getMap(), toMap(getWildCell(freed.nodeId)), looks.insert(band).second ? band : kFair);
        if (place == nullptr) return;
        place->setTag(kFreed);
        place->setAnchor({getMiddleOfWild(freed.nodeId), 0.5f});
        if (isTouchEnabled() && !std::exchange(freed.isSeen, true)) celebrateFreedom(*place, freed.wildId);
    }
}

void OuterCityLayer::addWild(const Ref<WildNode>& wild) {
    const Ref<BuildSprite> place = createWildPlace(wild);
    if (place == nullptr) return;
    const bool isCamp = isWildBand(wild->getWildId());
    const Point cell = getWildCell(wild->getNodeId());
    // The sign of an upper camp hangs in front of the flags below.
    const bool isUpper = cell.y < kCastleCell.y / 2;
    getMap().add(place, {.at = toMap(cell), .z = isCamp ? kCampsZ + (isUpper ? 1 : 0) : 0, .tag = kWild});
    if (isCamp) {
        const int beaten = isTouchEnabled() ? takeLoss(wild->getNodeId()) : 0;
        if (beaten != 0) {
            showLoss(getMap(), wild->getNodeId(), place->getPosition(), getWildBand(beaten));
            comeAfterLoss(*place);
        }
        for (Sprite* part : {addBlight(getMap(), place->getPosition(), wild->getWildId()),
                             addSentry(getMap(), place->getPosition())}) {
            if (part == nullptr) continue;
            part->setTag(kBlight);
            if (beaten != 0) comeAfterLoss(*part);
        }
    }
    // Nobody is called away from what the guide leads him to.
    const bool isQuiet = isCamp || getMyRole()->getLevel() <= kLastGuidedLevel;
    if (isQuiet && !wild->getIsOccupied()) return;
    const std::string name = getWildName(wild->getWildId());
    if (name.empty()) return LOG_ERROR("There is no wild land of kind %d", wild->getWildId());
    NamePlate* plate = addPlate(*place, name, getColorByWildGrade(getWildGradeById(wild->getWildId())),
                                isCamp                       ? kBelowCamp
                                : cell.x < kCastleCell.x / 2 ? kAsideOfTowers
                                                             : kAboveRoof);
    plate->setScale(1 / place->getScale());
}

void OuterCityLayer::refreshMarches() {
    nameRobbers();
    gatherSoldiers();
    const auto isUnderWay = [](const Marching& march) {
        return isAroundCity(march.getLandId()) && march.getActionSpeed() > 0;
    };
    const Marching* march = findFirst(DataModel::sharedInstance()->getMarchingArray(), isUnderWay);
    const int64_t troop = march != nullptr ? march->getTroopId() : 0;
    if (std::exchange(m_lFollowed, troop) == troop) return;
    // He is looking at what grows somewhere else.
    if (isTold(Rank::Moment)) return;
    // What has become of the place is seen first.
    if (march == nullptr) return getView().glideTo(isHigh(m_fGoal) ? Point{getMiddleOfView(), m_fGoal} : getHallView());
    const Point goal =
        getPosiFromCoordWild(MarchHelper::getLastPoint(march->getActionPath()), BMLayout::factor().value);
    if (!march->getIsGoingHome()) m_fGoal = goal.y;
    // Below the castle the lower bars are near, and his time stands below the rider.
    const float share = goal.y < getCastlePlace().y ? kTowardsGoal : 0.5f;
    getView().glideTo(getCastlePlace() * (1 - share) + goal * share, kNearer);
}

void OuterCityLayer::nameRobbers() {
    m_fMiddleOfBands = 0;
    m_bIsBandHigh = false;
    std::vector<Node*> bands;
    for (const Ref<Node>& place : getMap().getChildren()) {
        const auto* wild = dynamic_cast<const WildNode*>(place->getUserData());
        if (wild == nullptr) continue;
        nameThing(*place, Thing::None);
        const bool isSought = isWildBand(wild->getWildId()) && (getRebelMission() == 0 || isWanted(wild->getWildId()));
        if (isSought && isHigh(place->getPosition().y)) m_bIsBandHigh = true;
        if (isSought && (getRebelMission() != 0 || wild->getWildId() < kPreciousBands)) bands.push_back(place.get());
    }
    // Whoever has sent somebody waits for what becomes of him.
    const bool waits = std::ranges::any_of(DataModel::sharedInstance()->getMarchingArray(),
                                           [](const Ref<Marching>& march) { return isAroundCity(march->getLandId()); });
    if (waits || bands.empty()) return;
    const auto getX = [](const Node* band) { return band->getPosition().x; };
    const auto [left, right] = std::ranges::minmax(bands, {}, getX);
    m_fMiddleOfBands = (getX(left) + getX(right)) / 2;
    // Of those that are as near the weakest one comes first.
    const auto getEffort = [](const Node* band) {
        const auto& wild = dynamic_cast<const WildNode&>(*band->getUserData());
        return std::tuple{std::abs(getWildCell(wild.getNodeId()).x - kCastleCell.x / 2),
                          getWildGradeById(wild.getWildId()), wild.getLevel()};
    };
    const auto nearest = std::ranges::min_element(bands, {}, getEffort);
    // Of all that he can choose from, the guide turns to the one that is named last.
    std::swap(*nearest, bands.back());
    for (Node* band : bands) nameThing(*band, Thing::Robbers, {this, [this, band] { showBand(*band); }});
}

void OuterCityLayer::checkWildMap(float seconds) {
    const auto [period, isNew] = DataModel::sharedInstance()->getMapRef().emplace(getWildPeriod(), false);
    if (period->second) return;
    m_fUnanswered += seconds;
    if (isNew || m_fUnanswered >= VarMgr::sm_fDelayGetWildMapInfo) askForWildMap();
}

void OuterCityLayer::askForWildMap() {
    m_fUnanswered = 0;
    if (const City* city = getMyCity())
        request(this, "getWildMapInfo", {getMyRoleId(), city->getId()}, {.wait = false});
}

bool OuterCityLayer::callPlace(const TouchSprite& place) {
    for (const Field& field : kFields) {
        if (place.getTag() != field.ground) continue;
        const std::string next = describeNext(field.building);
        tellOfTapped(TranslateUI(field.text) + (next.empty() ? "" : ": " + next));
        return false;
    }
    switch (place.getTag()) {
        case kCastle:
            return showInnerCity();
        case kTower:
            return enterTower();
        case kWild:
            return openScreen("WildInfoLayer", dynamic_cast<WildNode*>(place.getUserData())) != nullptr;
        default:
            return CityLayer::callPlace(place);
    }
}

void OuterCityLayer::callGround(Point ofWindow) {
    m_pMarches->hideRoute();
    CityLayer::callGround(ofWindow);
}

void OuterCityLayer::seatOthers(SignRoom& room) {
    if (m_pMarches != nullptr) m_pMarches->takeRoom(room);
    // The player's flags on freed land.
    constexpr Rect kFlag{0, 0.72f, 0.3f, 0.28f};
    for (const Ref<Node>& place : getMap().getChildren()) {
        if (place->getTag() != kFreed) continue;
        const Rect area = getAreaInWindow(*place);
        room.take({area.x + kFlag.x * area.width, area.y + kFlag.y * area.height, kFlag.width * area.width,
                   kFlag.height * area.height});
    }
}
