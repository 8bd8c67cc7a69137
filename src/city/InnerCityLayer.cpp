#include "city/InnerCityLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/config/CfgObjCache.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/NamePlate.h"

namespace {

struct House {
    int type;
    const char* screen;
    /// Where its plate sits, by fractions of its picture.
    Point plate = {0.5f, 1};
    int z = 0;
};
constexpr House kHouses[] = {
    {iTYPE_TOWN_HALL, "HallMainLayer"},
    {iTYPE_TOWN_STORAGE, "StorageMainLayer"},
    {iTYPE_TOWN_HOUSE, "HouseMainLayer"},
    {iTYPE_TOWN_MARKET, "MarketMainLayer"},
    {iTYPE_TOWN_SEMINARY, "SeminaryMainLayer", {0.5f, 0.5f}},
    {iTYPE_TOWN_INFIRMARIES, "InfirmaryMainLayer", {0.5f, 1}, 1},
    {iTYPE_TOWN_PLAZA, "RewardLayer", {0.5f, 1}, 1},
    {iTYPE_TOWN_TAVERN, "TavernMainLayer", {0.5f, 1}, 1},
    {iTYPE_MILITARY_WALL, "MilitaryWallLayer", {0.72f, 0.9f}},
    {iTYPE_MILITARY_CAMP, "MilitaryCampLayer"},
};

const House* findHouse(int type) {
    const auto* house =
        std::find_if(std::begin(kHouses), std::end(kHouses), [type](const House& other) { return other.type == type; });
    return house != std::end(kHouses) ? house : nullptr;
}

std::string describe(const Building& building) {
    const int type = building.getType();
    const std::string level = std::to_string(building.getLevel());
    if (type == iTYPE_TOWN_HOUSE) return level;
    const std::string& name = CfgObjCache::sharedInstance().getBaseBuildingById(type)->getBuildingName();
    return type == iTYPE_TOWN_PLAZA || type == iTYPE_TOWN_TAVERN ? name : name + " " + level;
}

/// The ground in its two halves, as one map.
Ref<Node> makeGround() {
    const Ref<Sprite> left = Sprite::create(wkk("AdrMain/inner_bg_left"));
    const Ref<Sprite> right = Sprite::create("AdrMain/inner_bg_right.pvr.ccz");
    if (left == nullptr || right == nullptr) return nullptr;
    const Ref<Node> ground = Node::create();
    ground->setContentSize({left->getWidth() + right->getWidth(), left->getHeight()});
    ground->add(left, {.at = {0, 0}, .z = -1, .anchor = {0, 0}});
    ground->add(right, {.at = {left->getWidth(), 0}, .z = -1, .anchor = {0, 0}});
    // The scale of one device leaves a strip above and below the ground.
    const float covering = stage().size().height / ground->getHeight();
    ground->setScale(std::max(BMLayout::choose(0.56f, 0.677f, 0.5f), covering));
    return ground;
}

void openBuilding(const Node& sprite) {
    const House* house = findHouse(sprite.getTag());
    if (house == nullptr) return;
    openScreen(house->screen,
               {.data = Ref<Object>(sprite.getUserData()), .slide = ExitDirection::Down, .covers = true});
}

/// Once in a session, and not while a new player learns the game.
void showNews() {
    constexpr int kLessonsEnd = 17003;
    if (std::exchange(DataModel::sm_bAnnouncement, true) || Mission::getMissionPrimary()->getId() < kLessonsEnd) return;
    openScreen(makeScreen("SysNoticeBoardLayer"));
}

}  // namespace

bool InnerCityLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_INNER_CITY);
    m_pView = add(MapView::create(makeGround(), {.sideways = true,
                                                 .largestScale = VarMgr::sm_fFactorMaxScale,
                                                 .tapped = {this, &InnerCityLayer::callOpenBuild}}));
    if (m_pView == nullptr) return false;
    if (const City* city = getMyCity()) {
        std::vector<Ref<Building>> buildings(city->getBuildingArray().begin(), city->getBuildingArray().end());
        std::sort(buildings.begin(), buildings.end(),
                  [](const auto& one, const auto& other) { return one->getId() < other->getId(); });
        for (const Ref<Building>& building : buildings) addBuilding(building.get());
    }
    for (const char* bar : {"CityMenuLayer", "BottomBarLayer"}) {
        if (const Ref<Layer> made = makeScreen(bar)) add(made, {.z = iZ_BARS});
    }
    addPopupLayer(this);
    observe(this, "event_add_new_building", &InnerCityLayer::addBuilding);
    observe(this, "event_go_into_market", [this] { openBuildingOfType(iTYPE_TOWN_MARKET); });
    observe(this, "event_go_into_choujiang", [this] { openBuildingOfType(iTYPE_TOWN_PLAZA); });
    setInnerCityReady(true);
    return true;
}

void InnerCityLayer::onEnter() {
    Layer::onEnter();
    scheduleOnce({this, &InnerCityLayer::playMusic}, VarMgr::sm_fDelaySecondOfMusicBg);
    showNews();
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr || model->getSceneType() != SceneType::RegionMap) return;
    request(this, "leaveThirdMap", {getMyRoleId()}, {.wait = false});
    model->setSceneType(SceneType::InnerCity);
}

void InnerCityLayer::playMusic() {
    AudioMgr::sharedInstance().musicBgInner();
}

void InnerCityLayer::addBuilding(Building* building) {
    const int type = building->getType();
    if (type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT) return;
    const House* house = findHouse(type);
    const BaseBuilding* row = CfgObjCache::sharedInstance().getBaseBuildingById(type);
    if (house == nullptr || row == nullptr) return LOG_ERROR("illegality building id:%d", type);
    const Ref<BuildSprite> sprite = BuildSprite::create(row->getModelName());
    if (sprite == nullptr) return;
    const Point place = CfgObjCache::sharedInstance().getCoordByType(type, type == iTYPE_TOWN_HOUSE ? m_iHouses++ : 0);
    sprite->setUserData(Ref<Object>(building));
    if (type == iTYPE_MILITARY_CAMP) sprite->setPadding(-0.25f);
    m_pView->getMap()->add(sprite, {.at = place * BMLayout::toUnits(100), .z = house->z, .tag = type});
    sprite->add(NamePlate::create(describe(*building), {.font = "Helvetica-Bold", .size = 46, .color = {255, 255, 0}}),
                {.at = sprite->at(house->plate.x, house->plate.y)});
}

void InnerCityLayer::refreshPlates() {
    for (const Ref<Node>& sprite : m_pView->getMap()->getChildren()) {
        const auto* building = dynamic_cast<const Building*>(sprite->getUserData());
        if (building == nullptr) continue;
        for (const Ref<Node>& child : sprite->getChildren()) {
            if (auto* plate = dynamic_cast<NamePlate*>(child.get())) plate->setText(describe(*building));
        }
    }
}

void InnerCityLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    m_pView->setTouchEnabled(enabled);
    if (enabled) refreshPlates();
}

void InnerCityLayer::callOpenBuild(const TouchSprite* sprite) {
    AudioMgr::sharedInstance().musicButtonClick();
    openBuilding(*sprite);
}

void InnerCityLayer::openBuildingOfType(int type) {
    if (const Node* sprite = m_pView->getMap()->getChildByTag(type)) openBuilding(*sprite);
}
