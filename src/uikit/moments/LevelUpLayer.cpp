#include "uikit/moments/LevelUpLayer.h"

#include <climits>
#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/LevelFeast.h"
#include "uikit/moments/LevelGifts.h"
#include "uikit/moments/LevelNews.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kShownSeconds = 2;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;
// Of the window.
constexpr float kRoad = 0.095f;
constexpr float kRoadFoot = 0.012f;
constexpr float kWidth = 0.96f;
/// After this one he knows the way.
constexpr int kYoung = 8;

// In the pixels of pictures.
/// Above the road.
constexpr float kGiftsUp = 104;
constexpr float kGoOnUp = 55;
constexpr float kGiftsHeight = 284;
/// Of the ribbon's middle above the gifts.
constexpr float kRibbonUp = 64;
constexpr float kLargeRibbon = 1.2f;
/// Where no road lies below it, down to the window's foot.
constexpr float kTallGifts = 432;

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
        const Point middle{window.width / 2,
                           kRoad * window.height + BMLayout::toUnits(kGiftsUp + kGiftsHeight + kRibbonUp)};
        banner->setPosition(middle);
        banner->addTown(level, banner->at(0.5f, 0.5f) - middle);
        banner->setPassTime(level <= kYoung ? PassingLayer::kLongest : kShownSeconds);
        // A young lord taps when he has read it, and sees nothing that he could mean instead.
        level <= kYoung ? banner->setSwallowsTouches(true) : keepTouchesOnceSeen(*banner);
        return banner.get();
    });
}

void LevelUpLayer::addTown(int level, Point corner) {
    const Size window = BMLayout::size();
    const auto place = [&](float x, float y) { return corner + Point{x * window.width, y * window.height}; };
    m_pMixed->getSprite()->setScale(kLargeRibbon);
    m_pGroup->add(createLevelFeast(level, getHeight() / 2 - corner.y), {.at = corner, .z = -3});
    const bool hasRoad = level <= kYoung;
    if (hasRoad) {
        m_pGroup->add(createRoadToTower(window.width), {.at = place(0.5f, kRoadFoot), .z = 2});
        m_pGroup->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 24}),
                      {.at = place(0.5f, kRoad) + Point{0, BMLayout::toUnits(kGoOnUp)}, .z = 2});
    }
    const float height = BMLayout::toUnits(hasRoad ? kGiftsHeight : kTallGifts);
    const float top = BMLayout::toUnits(kGiftsUp + kGiftsHeight);
    // Its towers may stand behind the ribbon.
    m_pGroup->add(createLevelGifts(getLevelNews(level), {kWidth * window.width, height}),
                  {.at = place(0.5f, kRoad) + Point{0, top - height / 2}, .z = -1});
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
    scheduleOnce({this, &LevelUpLayer::passBy}, seconds - kPassesBy / 2);
    // It hears each touch first.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
}

bool LevelUpLayer::touchBegan(const Touch& /*touch*/) {
    leave(kFadeSeconds);
    if (swallowsTouches()) touches().rest(kPageUnseen);
    return swallowsTouches();
}

void LevelUpLayer::passBy() {
    leave(kPassesBy);
    touches().rest(kPassesBy);
}

void LevelUpLayer::leave(float seconds) {
    if (std::exchange(m_bLeaves, true)) return;
    m_pGroup->run(sineIn(fadeOut(seconds)));
    run(sequence(delay(seconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    const float next = m_pLight->getPosition().x + kStep;
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    m_pMixed->draw({m_pBanner, m_pLight});
}
