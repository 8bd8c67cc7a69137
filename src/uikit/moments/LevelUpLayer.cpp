#include "uikit/moments/LevelUpLayer.h"

#include <algorithm>
#include <climits>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/LevelFeast.h"
#include "uikit/moments/LevelGifts.h"
#include "uikit/moments/LevelNews.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kShownSeconds = 2;
/// For what there is to read.
constexpr float kReadSeconds = 3.5f;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;
// Of the window.
/// Below the town hall, which has often just grown, and the rewards that fly home; above the next mission.
constexpr float kHeightOfRibbon = 0.385f;
constexpr float kRoad = 0.095f;
constexpr float kWidth = 0.96f;
constexpr int kFirstNewLevel = 2;
/// After this one he knows the way.
constexpr int kYoung = 8;

// In the pixels of pictures.
/// Above the road.
constexpr float kGiftsUp = 92;
constexpr float kGiftsHeight = 216;
/// Of the ribbon's middle above the gifts.
constexpr float kRibbonUp = 76;
/// On a great day.
constexpr float kLargeRibbon = 1.2f;
/// Where no road lies below it, down to the window's foot.
constexpr float kTallGifts = 368;
constexpr float kRibbonLight = 560;
constexpr float kNewsWidth = 620;
constexpr float kNewsEdge = 20;
constexpr float kGainHeight = 84;
constexpr float kGainSize = 76;

}  // namespace

Ref<LevelUpLayer> LevelUpLayer::create(LuType type) {
    return make<LevelUpLayer>(type, TranslateUI(type == MissionComplete ? Text::MissionComplete : Text::LevelUp));
}

void LevelUpLayer::show(int level) {
    const auto isGreat = [level] { return level == kFirstNewLevel || hasJustGoneOn(); };
    const auto showBanner = [=](Node& /*popup*/) -> Node* {
        const auto banner = make<LevelUpLayer>(LordLevel, formatStr(TranslateUI(Text::ReachedLevel), level));
        if (banner == nullptr) return nullptr;
        AudioMgr::sharedInstance().musicRoleLevelUp();
        const Size window = BMLayout::size();
        const float above = kRoad * window.height + BMLayout::toUnits(kGiftsUp + kGiftsHeight + kRibbonUp);
        const Point middle{window.width / 2, isGreat() ? above : kHeightOfRibbon * window.height};
        banner->setPosition(middle);
        isGreat() ? banner->addTown(level, banner->at(0.5f, 0.5f) - middle) : banner->addNews(level);
        banner->setPassTime(isGreat() ? kReadSeconds : kShownSeconds);
        return banner.get();
    };
    announce(Rank::Level, showBanner, [isGreat] { return !isGreat(); });
}

void LevelUpLayer::addTown(int level, Point corner) {
    const Size window = BMLayout::size();
    const auto place = [&](float x, float y) { return corner + Point{x * window.width, y * window.height}; };
    m_pMixed->getSprite()->setScale(kLargeRibbon);
    m_pGroup->add(createLevelFeast(level, getHeight() / 2 - corner.y), {.at = corner, .z = -3});
    const bool hasRoad = level <= kYoung;
    if (hasRoad) m_pGroup->add(createRoadToTower(kWidth * window.width), {.at = place(0.5f, kRoad), .z = 2});
    const float height = BMLayout::toUnits(hasRoad ? kGiftsHeight : kTallGifts);
    const float top = BMLayout::toUnits(kGiftsUp + kGiftsHeight);
    Node* gifts = m_pGroup->add(createLevelGifts(getLevelNews(level, true), {kWidth * window.width, height}),
                                {.at = place(0.5f, kRoad) + Point{0, top - height / 2}, .z = 1});
    gifts->setScale(0.3f);
    gifts->run(sequence(scaleTo(0.2f, 1.06f), scaleTo(0.1f, 1)));
}

void LevelUpLayer::addNews(int level) {
    std::vector<LevelGain> gains = getLevelNews(level, level <= kYoung);
    // In passing he reads only what he has now.
    std::erase_if(gains, [](const LevelGain& gain) { return gain.isAhead; });
    m_pGroup->add(makeLightBurst(kRibbonLight), {.at = m_pGroup->at(0.5f, 0.55f), .z = -2});
    if (gains.empty()) return;
    const float edge = BMLayout::toUnits(kNewsEdge);
    const float row = BMLayout::toUnits(kGainHeight);
    const Size size{BMLayout::toUnits(kNewsWidth), row * static_cast<float>(gains.size()) + 2 * edge};
    Node* plate = m_pGroup->add(NineSlice::create("SpecialUI/tile.png", size),
                                {.at = m_pGroup->at(0.5f, 0.16f), .z = -1, .anchor = {0.5f, 1}});
    const float icon = BMLayout::toUnits(kGainSize);
    const float textLeft = 2 * edge + icon;
    float y = size.height - edge - row / 2;
    for (const LevelGain& gain : gains) {
        plate->add(Sprite::create(gain.picture), {.at = {edge + icon / 2, y}, .width = icon, .height = icon});
        const TextStyle style{
            .font = "Title", .size = 32, .color = kOnBoard.good, .maxWidth = size.width - textLeft - edge};
        plate->add(Label::create(gain.text, style), {.at = {textLeft, y}, .anchor = {0, 0.5f}});
        y -= row;
    }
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
