#include "city/InnerCityLayer.h"

#include <set>
#include <utility>

#include "base/Host.h"
#include "city/CityLife.h"
#include "city/Highlights.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/maps/MapView.h"

namespace {

constexpr Point kInnerChimneys[] = {{257.5f, 505.2f}, {639.5f, 650.2f}, {415.6f, 410.1f}, {575, 254.7f},
                                    {621, 181.8f},    {678.9f, 280.5f}, {748.7f, 195.5f}, {805.3f, 224.7f}};
constexpr Point kFromTheHall[] = {{598, 512}, {612, 545}, {645, 590}, {600, 650}, {576, 690}};
constexpr Point kFromTheStorage[] = {{60, 470}, {200, 492}, {340, 478}, {470, 450}, {505, 478}};
constexpr Point kAlongTheWall[] = {{850, 762}, {720, 775}, {665, 768}};

constexpr Point kToTheGate[] = {{576, 680}, {560, 632}, {470, 628}, {350, 622}, {230, 662}};
constexpr Point kToTheInfirmary[] = {{645, 608}, {760, 608}, {850, 622}, {892, 640}, {934, 676}, {1070, 680}};

constexpr Point kToTheMarket[] = {{576, 1000}, {576, 850}, {580, 740}, {572, 640}, {606, 545}};
constexpr Point kInTheNorth[] = {{135, 345}, {230, 347}, {340, 374}, {430, 407}, {468, 448}, {515, 482}};
constexpr Point kPastTheBaker[] = {{140, 690}, {250, 752}, {400, 762}, {540, 746}};
constexpr Point kFromTheGate[] = {{592, 1000}, {592, 850}, {590, 700}};
constexpr Point kRoundTheFountain[] = {{468, 588}, {484, 628}, {530, 650}, {590, 652}, {648, 626}, {690, 606}};
constexpr Point kOverTheBridge[] = {{805, 440}, {833, 450}, {862, 455}, {893, 475}, {930, 530}, {990, 568}};
constexpr Point kToTheWell[] = {{908, 502}, {940, 547}, {1018, 574}, {1075, 600}};

// Between the wall and the bridges.
constexpr Point kUpTheRiver[] = {{884, 376}, {896, 332}, {926, 264}, {964, 214}};
constexpr Point kDownTheRiver[] = {{876, 516}, {889, 560}, {893, 612}};

constexpr Point kInnerWater[] = {{966, 205}, {930, 262}, {898, 330}, {884, 378}, {872, 430}, {882, 540},
                                 {894, 585}, {890, 632}, {908, 738}, {500, 520}, {430, 868}, {760, 864}};

/// Where something can be built later on.
constexpr int kSite = 118;
/// Who lives there until then; they stay behind all that the player builds.
constexpr int kHamlet = 119;
constexpr int kHamletZ = -1;
constexpr const char* kHamlets[] = {"growth/hamlet.png", "growth/hamlet_1.png", "growth/hamlet_2.png"};

constexpr float kLookSeconds = 0.1f;

}  // namespace

bool InnerCityLayer::init() {
    const Kind kind{.tag = iTAG_LAYER_INNER_CITY,
                    .scene = SceneType::InnerCity,
                    .music = &AudioMgr::musicBgInner,
                    .left = "AdrMain/inner_bg_left",
                    .right = "AdrMain/inner_bg_right.pvr.ccz",
                    .scale = BMLayout::choose(0.56f, 0.677f, 0.5f),
                    .plateFont = 35,
                    .largestScale = VarMgr::sm_fFactorMaxScale,
                    .nearer = 1.2f,
                    .hasSky = true};
    if (!CityLayer::init(kind)) return false;
    addBuildings();
    addSites();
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
    for (const Point chimney : kInnerChimneys) addSmoke(getMap(), chimney);
    int number = 0;
    for (const std::span<const Point> path : {std::span<const Point>(kFromTheHall),
                                              {kToTheMarket},
                                              {kFromTheStorage},
                                              {kAlongTheWall},
                                              {kToTheGate},
                                              {kInTheNorth},
                                              {kToTheInfirmary},
                                              {kToTheWell},
                                              {kRoundTheFountain},
                                              {kOverTheBridge},
                                              {kPastTheBaker},
                                              {kFromTheGate}}) {
        addWalker(getMap(), path, static_cast<Walker>(number++ % 4));
    }
    addBoat(getMap(), kUpTheRiver);
    addBoat(getMap(), kDownTheRiver);
    addGlitter(getMap(), kInnerWater);
    addCloud(getMap(), {-300, 640}, {1450, 260}, 110);
    addCloud(getMap(), {-300, 240}, {1450, 620}, 150);
    addPigeon(getMap(), {-40, 320}, {1190, 190}, 35);
    addPigeon(getMap(), {1190, 520}, {-40, 700}, 45);
}

void InnerCityLayer::addSites() {
    const auto isBuilt = [this](Point at) {
        return std::ranges::any_of(getMap().getChildren(),
                                   [at](const Ref<Node>& place) { return place->getPosition() == at; });
    };
    size_t next = 0;
    for (const Ref<BaseBuildLoc>& place : rowsOf<BaseBuildLoc>().getRows()) {
        const int type = place->getType();
        // The wall has its gate, whoever has built it.
        if (type < iTYPE_TOWN_HALL || type > iTYPE_MILITARY_CAMP || type == iTYPE_MILITARY_WALL) continue;
        const Point at = toMap({place->getX(), place->getY()});
        if (isBuilt(at)) continue;
        getMap().add(Sprite::create(kHamlets[next++ % std::size(kHamlets)]), {.at = at, .z = kHamletZ, .tag = kHamlet});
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
    for (const Ref<Node>& hamlet : getMap().getChildren()) {
        if (hamlet->getTag() != kHamlet) continue;
        hamlet->setVisible(std::ranges::none_of(getMap().getChildren(), [&hamlet](const Ref<Node>& site) {
            return site->getTag() == kSite && site->isVisible() && site->getPosition() == hamlet->getPosition();
        }));
    }
}

void InnerCityLayer::refreshLook(Node& building) {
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
    if (const Node* hall = getMap().getChildByTag(iTYPE_TOWN_HALL)) show(*hall);
    welcomeBack();
    if (Mission::getMissionPrimary()->getId() <= kFirstHero) sm_bAnnouncement = true;
    if (!sm_bAnnouncement) showNotices();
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
    if (isGrowing()) return;
    unschedule({this, &InnerCityLayer::showNext});
    if (const Node* place = getMap().getChildByTag(m_iShownNext)) show(*place);
}

Node* InnerCityLayer::callOpenLowLevelBuild() {
    return openLowestBuilding(iTYPE_TOWN_HOUSE);
}
