#include "city/InnerCityLayer.h"

#include <algorithm>
#include <set>
#include <span>
#include <utility>

#include "base/Host.h"
#include "city/Builders.h"
#include "city/CityGround.h"
#include "city/CityLife.h"
#include "city/CityNews.h"
#include "city/Growth.h"
#include "city/Highlights.h"
#include "city/Mammoth.h"
#include "city/Menace.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"

namespace {

/// The first houses come first.
constexpr Point kInnerChimneys[] = {{257.5f, 505.2f}, {639.5f, 650.2f}, {618.4f, 170.6f},
                                    {677, 283.4f},    {344.5f, 420},    {602.6f, 187.2f}};
constexpr Point kFromTheHall[] = {{598, 512}, {612, 545}, {645, 590}, {600, 650}, {576, 690}};
constexpr Point kFromTheStorage[] = {{60, 470}, {200, 492}, {340, 478}, {470, 450}, {505, 478}};
constexpr Point kAlongTheWall[] = {{850, 762}, {720, 775}, {665, 768}};

constexpr Point kToTheGate[] = {{576, 680}, {560, 632}, {470, 628}, {350, 622}, {230, 662}};
constexpr Point kToTheInfirmary[] = {{645, 608}, {760, 608}, {850, 622}, {892, 640}, {934, 676}, {1070, 680}};

constexpr Point kToTheMarket[] = {{576, 1000}, {576, 850}, {580, 740}, {572, 640}, {606, 545}};
constexpr Point kInTheNorth[] = {{135, 345}, {230, 347}, {340, 374}, {430, 407}, {468, 448}, {515, 482}};
constexpr Point kPastTheBaker[] = {{208, 724}, {250, 743}, {366, 758}};
constexpr Point kFromTheGate[] = {{592, 1000}, {592, 850}, {590, 700}};
constexpr Point kRoundTheFountain[] = {{468, 588}, {484, 628}, {530, 650}, {590, 652}, {648, 626}, {690, 606}};
constexpr Point kOverTheBridge[] = {{805, 440}, {833, 450}, {862, 455}, {893, 475}, {930, 530}, {990, 568}};
constexpr Point kToTheWell[] = {{908, 502}, {940, 547}, {1018, 574}, {1075, 600}};

// Between the wall and the bridges.
constexpr Point kUpTheRiver[] = {{884, 376}, {896, 332}, {926, 264}, {964, 214}};
constexpr Point kDownTheRiver[] = {{876, 516}, {889, 560}, {893, 612}};

/// Who is about on the streets, the first people first.
constexpr std::span<const Point> kWalks[] = {kFromTheHall,      kToTheMarket,   kFromTheStorage, kAlongTheWall,
                                             kToTheGate,        kInTheNorth,    kToTheInfirmary, kToTheWell,
                                             kRoundTheFountain, kOverTheBridge, kPastTheBaker,   kFromTheGate};
/// How many chimneys smoke and how many people walk at each stage of the town.
struct Bustle {
    size_t chimneys;
    size_t walkers;
};
constexpr Bustle kBustle[] = {{4, 4}, {5, 6}, {5, 8}, {6, 10}, {6, 12}};

constexpr Point kInnerWater[] = {{966, 205}, {930, 262}, {898, 330}, {884, 378}, {872, 430}, {882, 540},
                                 {894, 585}, {890, 632}, {908, 738}, {500, 520}, {430, 868}, {760, 864}};

/// Who is busy on the town's squares: others at each stage of the town.
struct Scene {
    const char* pictures;
    float secondsPerPicture;
};
constexpr Scene kScenes[] = {{"life/cart_%d.png", 0.9f}, {"life/forge_%d.png", 0.45f}, {"life/drill_%d.png", 0.9f}};
constexpr Point kSquares[] = {{822, 336}, {800, 262}};

/// Where the cat sits that came home from the tomb: each day elsewhere.
constexpr Point kCatPlaces[] = {{486, 552}, {812, 446}, {722, 466}, {524, 440}, {628, 512}, {660, 586}, {866, 462}};

/// Where something can be built later on.
constexpr int kSite = 118;
/// Who lives there until then; they stay behind all that the player builds.
constexpr int kHamlet = 119;
constexpr int kHamletZ = -1;
constexpr const char* kHamlets[] = {"growth/hamlet.png", "growth/hamlet_1.png", "growth/hamlet_2.png"};
/// What lies there as long as the town is young.
constexpr const char* kPastures[] = {"growth/pasture.png", "growth/pasture_1.png", "growth/pasture_2.png"};

/// From this stage of the town on there are houses.
constexpr int kFirstHamlets = 2;

constexpr float kLookSeconds = 0.1f;

/// From the middle of the town hall.
constexpr Point kBuilders{256, -215};
constexpr int kBuildersZ = 1;

/// New houses come one after another.
constexpr float kHamletPause = 0.15f;

void popUp(Sprite& houses, float wait) {
    houses.setScale(0.7f, 0.05f);
    houses.run(sequence(delay(wait), sineOut(scaleTo(0.14f, 0.92f, 1.25f)), sineInOut(scaleTo(0.1f, 1.05f, 0.92f)),
                        sineInOut(scaleTo(0.08f, 1))));
}

bool& sm_bIsClaimed = ofSession(false);

}  // namespace

bool InnerCityLayer::init() {
    const Kind kind{.tag = iTAG_LAYER_INNER_CITY,
                    .scene = SceneType::InnerCity,
                    .music = &AudioMgr::musicBgInner,
                    .left = "AdrMain/inner_bg_left",
                    .right = "AdrMain/inner_bg_right",
                    .scale = BMLayout::choose(0.56f, 0.677f, 0.5f),
                    .plateFont = 35,
                    .largestScale = VarMgr::sm_fFactorMaxScale,
                    .nearer = 1.2f,
                    .grows = true,
                    .hasSky = true};
    if (!CityLayer::init(kind)) return false;
    addBuildings();
    addSites();
    addBuilders();
    addLife();
    observe(this, "event_add_new_building", &InnerCityLayer::addNewBuilding);
    observe(this, "event_refresh_by_force", [this] { addBuildings(); });
    // Also without a plaza.
    observe(this, "event_go_into_choujiang", [this] { openScreen("RewardLayer", {.in = this, .covers = true}); });
    setInnerCityReady(true);
    return true;
}

Point InnerCityLayer::toMap(Point coord) const {
    return coord * BMLayout::toUnits(100);
}

void InnerCityLayer::addLife() {
    Menace::addTo(getMap());
    Mammoth::addTo(getMap());
    addScene(getMap(), {432, 458}, "life/market_%d.png", 1.4f);
    addScene(getMap(), {640, 558}, "life/ball_%d.png", 0.6f);
    addChase(getMap(), {470, 552}, {540, 556}, "life/chase_%d.png");
    addChase(getMap(), {520, 252}, {600, 250}, "life/pig_%d.png");
    addBoat(getMap(), kUpTheRiver);
    constexpr int64_t kDay = 24 * 3600 * 1000;
    if (Mission::getMissionPrimary()->getId() > kWinNextBattle)
        addCat(getMap(), kCatPlaces[static_cast<size_t>(getMillisServer() / kDay) % std::size(kCatPlaces)]);
    addBoat(getMap(), kDownTheRiver);
    addGlitter(getMap(), kInnerWater);
    addCloud(getMap(), {-300, 640}, {1450, 260}, 110);
    addCloud(getMap(), {-300, 240}, {1450, 620}, 150);
    addPigeon(getMap(), {-40, 320}, {1190, 190}, 35);
    addPigeon(getMap(), {1190, 520}, {-40, 700}, 45);
}

void InnerCityLayer::addBuilders() {
    if (const Node* hall = getMap().getChildByTag(iTYPE_TOWN_HALL))
        getMap().add(Builders::create(),
                     {.at = hall->getPosition() + kBuilders * BMLayout::toUnits(1), .z = kBuildersZ});
}

void InnerCityLayer::growTown(int level) {
    dynamic_cast<CityGround&>(getMap()).grow(level);
    const int stage = getStage(level);
    const Bustle& bustle = kBustle[std::min<size_t>(static_cast<size_t>(stage), std::size(kBustle) - 1)];
    for (; m_iChimneys < bustle.chimneys; ++m_iChimneys) addSmoke(getMap(), kInnerChimneys[m_iChimneys]);
    for (; m_iWalkers < bustle.walkers; ++m_iWalkers)
        addWalker(getMap(), kWalks[m_iWalkers], static_cast<Walker>(m_iWalkers % 4));
    if (std::exchange(m_iStage, stage) != stage) fillSquares(static_cast<size_t>(stage));
}

void InnerCityLayer::fillSquares(size_t stage) {
    if (m_pSquares != nullptr) m_pSquares->removeFromParent();
    m_pSquares = getMap().add(Node::create(), {.z = kHamletZ});
    m_pSquares->setContentSize(getMap().getContentSize());
    for (const Point square : kSquares) {
        const auto& [pictures, seconds] = kScenes[stage++ % std::size(kScenes)];
        addScene(*m_pSquares, square, pictures, seconds);
    }
}

void InnerCityLayer::addSites() {
    const auto isBuilt = [this](Point at) {
        return std::ranges::any_of(getMap().getChildren(),
                                   [at](const Ref<Node>& place) { return place->getPosition() == at; });
    };
    for (const Ref<BaseBuildLoc>& place : rowsOf<BaseBuildLoc>().getRows()) {
        const int type = place->getType();
        // The wall has its gate, whoever has built it.
        if (type < iTYPE_TOWN_HALL || type > iTYPE_MILITARY_CAMP || type == iTYPE_MILITARY_WALL) continue;
        const Point at = toMap({place->getX(), place->getY()});
        if (isBuilt(at)) continue;
        getMap().add(Sprite::create(kPastures[0]), {.at = at, .z = kHamletZ, .tag = kHamlet});
        if (Node* site = getMap().add(Sprite::create("growth/site.png"), {.at = at, .tag = kSite}))
            site->setUserData(place);
    }
    markNextSites();
}

void InnerCityLayer::markNextSites() const {
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    const auto* next =
        hall != nullptr ? dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, hall->getNextLevel())) : nullptr;
    std::set<int> marked;
    for (const Ref<Node>& site : getMap().getChildren()) {
        if (site->getTag() != kSite) continue;
        const int type = dynamic_cast<const BaseBuildLoc&>(*site->getUserData()).getType();
        const bool isNext = next != nullptr && (type == next->getUnlockID1() || type == next->getUnlockID2());
        site->setVisible(isNext && marked.insert(type).second);
    }
    const auto& looks = hall != nullptr && getStage(hall->getLevel()) >= kFirstHamlets ? kHamlets : kPastures;
    size_t number = 0;
    for (const Ref<Node>& hamlet : getMap().getChildren()) {
        if (hamlet->getTag() != kHamlet) continue;
        auto& houses = dynamic_cast<Sprite&>(*hamlet);
        const std::string before = pictures().nameOf(*houses.getFrame());
        houses.setPicture(looks[number % std::size(looks)]);
        if (isRunning() && pictures().nameOf(*houses.getFrame()) != before)
            popUp(houses, kHamletPause * static_cast<float>(number));
        ++number;
        hamlet->setVisible(std::ranges::none_of(getMap().getChildren(), [&hamlet](const Ref<Node>& site) {
            return site->getTag() == kSite && site->isVisible() && site->getPosition() == hamlet->getPosition();
        }));
    }
}

void InnerCityLayer::refreshLook(Node& building) {
    if (building.getTag() == iTYPE_TOWN_HALL)
        growTown(dynamic_cast<const Building&>(*building.getUserData()).getLevel());
    for (const Ref<Node>& place : std::vector(getMap().getChildren())) {
        const bool makesWay = place->getTag() == kSite || place->getTag() == kHamlet;
        if (makesWay && place->getPosition() == building.getPosition()) place->removeFromParent();
    }
    markNextSites();
    refreshHighlight(building);
}

void InnerCityLayer::onEnter() {
    CityLayer::onEnter();
    // What the player is proudest of.
    if (Node* hall = getMap().getChildByTag(iTYPE_TOWN_HALL)) {
        show(*hall);
        if (isMissionOpen(kFindCastle) && !std::exchange(sm_bIsClaimed, true))
            claimHall(dynamic_cast<BuildSprite&>(*hall));
    }
    welcomeBack();
    if (Mission::getMissionPrimary()->getId() <= kFirstHero) sm_bAnnouncement = true;
    if (!sm_bAnnouncement) showNotices();
}

void InnerCityLayer::claimHall(BuildSprite& hall) {
    constexpr Text kHouses[] = {Text::HouseAmbrel, Text::HouseCorvane, Text::HouseSidrath};
    const auto house = std::min(static_cast<size_t>(getMyHouse()), std::size(kHouses) - 1);
    const Raising::Plan plan{"inner_hall_free_1.png", pictures().nameOf(*hall.getFrame()), true};
    Raising::readAhead(plan);
    Growth::show(hall, {.text = getMyCity()->getName(),
                        .name = TranslateUI(kHouses[house]),
                        .plan = plan,
                        .begins = {&hall, [this, &hall] { getNews().comeIntoView(hall); }},
                        .changes = {}});
    // Until then nobody sees whose it will be.
    hall.setVisible(false);
}

void InnerCityLayer::welcomeBack() {
    const int days = getMyRole()->getBackGameDays();
    const int mission = Mission::getMissionPrimary()->getId();
    RoleInfoMgr& player = *RoleInfoMgr::sharedInstance();
    if (days == 0 || player.getBackAwardIsOpened() || mission <= kFirstHero || mission == kSeeFamousTown) return;
    player.setBackAwardIsOpened(true);
    openScreen(makeScreen("RegressHintlayer", days), {.in = this, .z = iZ_GUIDE_LAYER});
}

Node* InnerCityLayer::callOpenBuildForSpriteTag(int type) {
    return openBuildingOfType(type);
}

void InnerCityLayer::showBuilding(int type) {
    m_iShownNext = type;
    schedule({this, &InnerCityLayer::showNext}, {.every = kLookSeconds, .delay = 0});
    showNext();
}

void InnerCityLayer::showNext() {
    // What grows comes first.
    if (getNews().isGrowing()) return;
    unschedule({this, &InnerCityLayer::showNext});
    if (const Node* place = getMap().getChildByTag(m_iShownNext)) show(*place);
}

Node* InnerCityLayer::callOpenLowLevelBuild() {
    return openLowestBuilding(iTYPE_TOWN_HOUSE);
}
