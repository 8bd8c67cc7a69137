#include "uikit/boxes/LevelUpLayer.h"

#include <algorithm>
#include <climits>
#include <iterator>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Announcement.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/RoadToTower.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kShownSeconds = 2;
/// For what there is to read.
constexpr float kReadSeconds = 3.5f;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;
// Of the window.
constexpr float kHeight = 0.55f;
constexpr float kHeightOfRibbon = 0.7f;
constexpr float kHighestRoad = 0.28f;
constexpr float kLowestRoad = 0.16f;
constexpr float kGoOnY = 0.045f;
constexpr float kRoadWidth = 0.96f;
/// What it hides can't be mistaken for a part of it.
constexpr ColorAlpha kDusk{8, 10, 24, 195};
/// Every tenth level brings a gift.
constexpr int kLevelsToGift = 10;

// In the pixels of pictures.
constexpr float kGiftsY = 215;
/// The fewer they are, the larger.
constexpr float kGiftSizes[] = {290, 260, 210};
/// Of their size.
constexpr float kGiftStep = 1.1f;
constexpr float kInGift = 0.93f;
constexpr float kRays = 860;
constexpr uint8_t kSoftLight = 200;
constexpr float kRibbonLight = 560;
constexpr float kLineHeight = 42;
constexpr float kNewsWidth = 620;
constexpr float kNewsEdge = 20;
constexpr float kGainHeight = 84;
constexpr float kGreatGainHeight = 54;
constexpr float kGainSize = 76;
/// Its tower reaches above it.
constexpr float kAboveRoad = 125;

struct Gain {
    std::string picture;
    std::string text;
};

/// What a lord of the level may have more of than the one before.
std::vector<Gain> getMoreOf(int level) {
    struct Count {
        const char* picture;
        Text caption;
        const Column<int> BaseRoleCfg::*column;
    };
    static constexpr Count kCounts[] = {
        {"emblem/shield.png", Text::LordTroops, &BaseRoleCfg::getMapTroopMax},
        {"SecondUIIcon/icon_zyliangshi.png", Text::LordWildLand, &BaseRoleCfg::getOccupyWildCount},
        {"vista/crown.png", Text::LordCities, &BaseRoleCfg::getOccupyCityCount}};
    std::vector<Gain> gains;
    const Ref<BaseRoleCfg> before = rowsOf<BaseRoleCfg>().find(level - 1);
    const Ref<BaseRoleCfg> now = rowsOf<BaseRoleCfg>().find(level);
    if (before == nullptr || now == nullptr) return gains;
    if (now->getHeroCount() > before->getHeroCount())
        gains.push_back({"emblem/helmet.png", formatStr(TranslateUI(Text::RoomForHeroes), now->getHeroCount())});
    for (const Count& count : kCounts) {
        const int most = ((*now).*count.column)();
        if (most > ((*before).*count.column)())
            gains.push_back({count.picture, TranslateUI(count.caption) + " " + std::to_string(most)});
    }
    if (level % kLevelsToGift == 0) gains.push_back({"emblem/gift.png", TranslateUI(Text::LevelGifts)});
    return gains;
}

/// The town hall that he could have next; 0 where his own level is in the way.
int getNextHall(int level) {
    const Ref<Building> hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    return hall != nullptr && hall->getLevel() < level ? hall->getLevel() + 1 : 0;
}

/// What that would bring.
std::vector<const BaseBuilding*> getNextBuildings(int hallLevel) {
    std::vector<const BaseBuilding*> buildings;
    const Ref<Buildings> row = hallLevel > 0 ? getBuildings(iTYPE_TOWN_HALL, hallLevel) : nullptr;
    const auto* hall = dynamic_cast<const TownHall*>(row.get());
    if (hall == nullptr) return buildings;
    for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()}) {
        if (const BaseBuilding* building = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr)
            buildings.push_back(building);
    }
    return buildings;
}

}  // namespace

Ref<LevelUpLayer> LevelUpLayer::create(LuType type) {
    return make<LevelUpLayer>(type, TranslateUI(type == MissionComplete ? Text::MissionComplete : Text::LevelUp));
}

void LevelUpLayer::show(int level) {
    announce(Rank::Level, [level](Node& /*popup*/) -> Node* {
        const auto banner = make<LevelUpLayer>(LordLevel, formatStr(TranslateUI(Text::ReachedLevel), level));
        if (banner == nullptr) return nullptr;
        AudioMgr::sharedInstance().musicRoleLevelUp();
        const Size window = BMLayout::size();
        const bool isGreat = hasJustGoneOn();
        const Point middle{window.width / 2, (isGreat ? kHeight : kHeightOfRibbon) * window.height};
        banner->setPosition(middle);
        const float newsEnd = banner->addNews(level, isGreat);
        if (!isGreat) banner->m_pGroup->add(makeLightBurst(kRibbonLight), {.at = banner->at(0.5f, 0.55f), .z = -2});
        if (isGreat) {
            const Point corner = banner->at(0.5f, 0.5f) - middle;
            banner->m_pGroup->add(ColorLayer::create(kDusk, window), {.at = corner, .z = -3});
            const float roadY = std::clamp(newsEnd - corner.y - BMLayout::toUnits(kAboveRoad),
                                           kLowestRoad * window.height, kHighestRoad * window.height);
            banner->m_pGroup->add(createRoadToTower(kRoadWidth * window.width),
                                  {.at = corner + Point{0.5f * window.width, roadY}});
            banner->m_pGroup->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28}),
                                  {.at = corner + Point{0.5f * window.width, kGoOnY * window.height}});
        }
        banner->setPassTime(isGreat ? kReadSeconds : kShownSeconds);
        return banner.get();
    });
}

void LevelUpLayer::addGifts(const std::vector<std::string>& pictures) {
    const float size = BMLayout::toUnits(kGiftSizes[std::min(pictures.size(), std::size(kGiftSizes)) - 1]);
    const Point middle = m_pGroup->at(0.5f, 0.5f) + Point{0, BMLayout::toUnits(kGiftsY)};
    m_pGroup->add(makeRays(kRays, kReadSeconds + kFadeSeconds), {.at = middle, .z = -2})->setOpacity(kSoftLight);
    m_pGroup->add(makeLightBurst(1.9f * BMLayout::toUnits(kGiftSizes[0])), {.at = middle, .z = -1});
    float x = middle.x - kGiftStep * size * static_cast<float>(pictures.size() - 1) / 2;
    for (const std::string& picture : pictures) {
        Node* gift = m_pGroup->add(Node::create(), {.at = {x, middle.y}, .z = -1});
        gift->setPassesOpacity(true);
        gift->add(NineSlice::create("SpecialUI/tile.png", {size, size}), {.at = {0, 0}, .anchor = {0.5f, 0.5f}});
        if (Sprite* thing = gift->add(Sprite::create(picture), {.z = 1}))
            thing->setScale(kInGift * size / std::max(thing->getWidth(), thing->getHeight()));
        gift->setScale(0.3f);
        gift->run(sequence(scaleTo(0.2f, 1.12f), scaleTo(0.1f, 1)));
        x += kGiftStep * size;
    }
}

float LevelUpLayer::addNews(int level, bool isGreat) {
    const int hall = isGreat ? getNextHall(level) : 0;
    const std::vector<const BaseBuilding*> buildings = getNextBuildings(hall);
    std::vector<Gain> gains = getMoreOf(level);
    // What he can do at once says more than how far the others may grow.
    if (buildings.empty() && (!isGreat || gains.empty())) {
        const BaseBuilding* townHall = rowsOf<BaseBuilding>().find(iTYPE_TOWN_HALL);
        gains.insert(gains.begin(), {townHall != nullptr ? townHall->getIconName() : std::string(),
                                     formatStr(TranslateUI(Text::LevelOpens), level)});
    }
    const float line = BMLayout::toUnits(kLineHeight);
    const float edge = BMLayout::toUnits(kNewsEdge);
    const float row = BMLayout::toUnits(isGreat ? kGreatGainHeight : kGainHeight);
    const float names = buildings.empty() ? 0 : 2.3f * line;
    const Size size{BMLayout::toUnits(kNewsWidth), row * static_cast<float>(gains.size()) + names + 2 * edge};
    Node* plate = m_pGroup->add(NineSlice::create("SpecialUI/tile.png", size),
                                {.at = m_pGroup->at(0.5f, 0.16f), .z = -1, .anchor = {0.5f, 1}});
    std::vector<std::string> pictures;
    float y = size.height - edge - row / 2;
    for (const Gain& gain : gains) {
        TextStyle style{.font = "Title", .size = 36, .color = kOnBoard.good, .maxWidth = size.width - 2 * edge};
        if (isGreat) {
            // Its picture is large, above the ribbon.
            pictures.push_back(gain.picture);
            plate->add(Label::create(gain.text, style), {.at = {size.width / 2, y}});
        } else {
            const float left = edge + BMLayout::toUnits(kGainSize) / 2;
            if (Sprite* icon = plate->add(Sprite::create(gain.picture), {.at = {left, y}}))
                icon->setScale(BMLayout::toUnits(kGainSize) / std::max(icon->getWidth(), icon->getHeight()));
            const float textLeft = 2 * edge + BMLayout::toUnits(kGainSize);
            style.size = 32;
            style.maxWidth = size.width - textLeft - edge;
            plate->add(Label::create(gain.text, style), {.at = {textLeft, y}, .anchor = {0, 0.5f}});
        }
        y -= row;
    }
    if (!buildings.empty()) {
        plate->add(Label::create(formatStr(TranslateUI(Text::LevelBuilds), hall),
                                 {.size = 28, .color = kOnBoard.caption, .maxWidth = 0.92f * size.width}),
                   {.at = {size.width / 2, edge + 1.75f * line}});
    }
    const float step = size.width / static_cast<float>(std::max<size_t>(buildings.size(), 1));
    float x = step / 2;
    for (const BaseBuilding* building : buildings) {
        pictures.push_back(building->getIconName());
        const TextStyle style{.font = "Title", .size = 36, .color = kOnBoard.value, .maxWidth = 0.92f * step};
        plate->add(Label::create(building->getBuildingName(), style), {.at = {x, edge + 0.6f * line}});
        x += step;
    }
    if (isGreat) addGifts(pictures);
    return plate->getPosition().y - size.height;
}

bool LevelUpLayer::init(LuType type, const std::string& words) {
    if (!Layer::init()) return false;
    const bool mission = type == MissionComplete;
    m_pBanner = Sprite::create(mission ? "WarGuide/wg_mission_complete.png" : "SpecialUI/dengjitishengdi.png");
    m_pLight = Sprite::create(mission ? "WarGuide/wg_mission_complete_.png" : "SpecialUI/dengjitishengbaiguang.png");
    if (m_pBanner == nullptr || m_pLight == nullptr) return false;
    const Size size = m_pBanner->getContentSize();
    m_pBanner->add(PanelTitle::create(words, {.size = 54, .maxWidth = 0.66f * size.width}),
                   {.at = m_pBanner->at(0.5f, 0.59f)});
    m_pMixed = RenderTexture::create(size);
    if (m_pMixed == nullptr) return false;
    setContentSize(size);
    setPlacedByAnchor(true);

    const Point middle{size.width / 2, size.height / 2};
    m_pBanner->setPosition(middle);
    m_pLight->setPosition({-middle.x, middle.y});
    m_pLight->setOpacity(127);
    // It brightens the banner, and nothing where there is no banner.
    m_pLight->setBlend({BlendFactor::DestinationAlpha, BlendFactor::DestinationAlpha});
    m_pGroup = add(Node::create());
    m_pGroup->setContentSize(size);
    m_pGroup->setPassesOpacity(true);
    m_pGroup->add(m_pMixed->getSprite(), {.at = middle});
    m_pGroup->run(fadeIn(kFadeSeconds));
    return true;
}

void LevelUpLayer::setPassTime(float seconds) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    sweep();
    schedule({this, &LevelUpLayer::sweep});
    popup->add(this);
    scheduleOnce({this, &LevelUpLayer::leave}, seconds);
    // It hears each touch first, and keeps none.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
}

bool LevelUpLayer::touchBegan(const Touch& /*touch*/) {
    leave();
    return false;
}

void LevelUpLayer::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    m_pGroup->run(fadeOut(kFadeSeconds));
    run(sequence(delay(kFadeSeconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    const float next = m_pLight->getPosition().x + kStep;
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    m_pMixed->draw({m_pBanner, m_pLight});
}
