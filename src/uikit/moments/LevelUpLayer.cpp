/*
 * Shows a ribbon with a light sweeping over it, hung beside the portrait or at the head of a page
 * about a new level. show() waits for its turn among the announcements, gathers the news and picks
 * one of the two layouts. Both call setPassTime, where the layer joins the popup layer, the sweep
 * is scheduled and the clock starts. A tap or that clock leads to leave(), which fades the group
 * and removes the layer. Banner and light are not children of the layer: sweep() draws them into
 * m_pMixed, whose sprite is what is seen.
 */
#include "uikit/moments/LevelUpLayer.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/LevelFeast.h"
#include "uikit/moments/LevelGifts.h"
#include "uikit/moments/LevelNews.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kShownSeconds = 2;
constexpr float kFadeSeconds = 0.2f;
constexpr float kStep = 25;
/// Up to this level the main line tells what comes next.
constexpr int kYoung = 8;
constexpr float kLargeRibbon = 1.2f;
// Of the window.
constexpr float kWidth = 0.96f;
constexpr float kFootY = 0.035f;
/// Beside his portrait, over the names in the upper bar: it hides neither what he has nor the land.
constexpr float kBesidePortrait = 0.605f;
constexpr float kHungWidth = 0.36f;

// In the pixels of pictures.
/// Above the window's foot.
constexpr float kGiftsUp = 92;
constexpr float kGiftsHeight = 340;
/// Of the ribbon's middle above the gifts, and below the window's upper edge.
constexpr float kRibbonUp = 64;
constexpr float kRibbonDown = 29;
constexpr float kPortraitBurst = 360;
constexpr float kGroundCorner = 12;

// Levels above 8 get a page even without news. Up to 8 it takes something other than a building: a
// new hall alone, or no news at all, for which all_of is true, leaves just the ribbon.
bool isWorthPage(int level, const std::vector<LevelGain>& news) {
    return level > kYoung || !std::ranges::all_of(news, &LevelGain::isBuilding);
}

}  // namespace

// What comes back isn't seen yet: setPassTime has to be called to add it and to start its time.
Ref<LevelUpLayer> LevelUpLayer::create(LuType type) {
    return make<LevelUpLayer>(type, TranslateUI(type == MissionComplete ? Text::MissionComplete : Text::LevelUp));
}

void LevelUpLayer::show(int level) {
    announceOnMap(Rank::Level, [level](Node& /*popup*/) -> Node* {
        const auto banner = make<LevelUpLayer>(LordLevel, formatStr(TranslateUI(Text::ReachedLevel), level));
        if (banner == nullptr) return nullptr;
        AudioMgr::sharedInstance().musicRoleLevelUp();
        // Only the level is captured, so the news tell of the town as it is when the turn comes,
        // not when show() was called.
        const std::vector<LevelGain> news = getLevelNews(level);
        isWorthPage(level, news) ? banner->fillWindow(level, news) : banner->hangOnPortrait();
        return banner.get();
    });
}

void LevelUpLayer::fillWindow(int level, const std::vector<LevelGain>& news) {
    const Size window = BMLayout::size();
    const float top = BMLayout::toUnits(kGiftsUp + kGiftsHeight);
    const Point middle{window.width / 2, top + BMLayout::toUnits(kRibbonUp)};
    setPosition(middle);
    // The layer sits by its middle on the ribbon's place, 92 + 340 + 64 = 496 pixels up. Seen from
    // inside the layer this is the window's lower left corner, so adding a point of the window to
    // it gives the place for a child.
    const Point corner = at(0.5f, 0.5f) - middle;
    // Only the ribbon's sprite is enlarged. Scaling the layer would enlarge the feast and the
    // gifts too, which are measured for the window.
    m_pMixed->getSprite()->setScale(kLargeRibbon);
    // The height passed on works out as middle.y, so what matters in the feast stands above the
    // ribbon's middle.
    m_pGroup->add(createLevelFeast(level, getHeight() / 2 - corner.y), {.at = corner, .z = -3});
    const Size gifts{kWidth * window.width, BMLayout::toUnits(kGiftsHeight)};
    // Placed by their middle, the gifts reach from 92 to 432 pixels above the window's foot.
    m_pGroup->add(createLevelGifts(news, gifts),
                  {.at = corner + Point{window.width / 2, top - gifts.height / 2}, .z = -1});
    // A young lord taps when he has read it, and sees nothing that he could mean instead.
    const bool isYoung = level <= kYoung;
    if (isYoung)
        m_pGroup->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 24}),
                      {.at = corner + Point{window.width / 2, kFootY * window.height}, .z = 2});
    setPassTime(isYoung ? PassingLayer::kLongest : kShownSeconds);
    isYoung ? setSwallowsTouches(true) : keepTouchesOnceSeen(*this);
}

void LevelUpLayer::hangOnPortrait() {
    const Size window = BMLayout::size();
    const float scale = kHungWidth * window.width / getWidth();
    setScale(scale);
    setPosition({kBesidePortrait * window.width, window.height - BMLayout::toUnits(kRibbonDown)});
    // The names don't look out beside it.
    const Rect names = getRoomForNews();
    // Here the whole layer is scaled, so the size is divided by that scale to cover the names as
    // large as they are in the window.
    m_pGroup->add(NineSlice::create("SecondUIBG/tanchukuang04.png", names.size() / scale, Insets::all(kGroundCorner)),
                  {.at = m_pGroup->at(0.5f, 0.5f), .z = -1});
    // init() has started a fade in. It is stopped and full opacity set, so that the ribbon covers
    // the names from the start.
    m_pGroup->stopAllActions();
    m_pGroup->setOpacity(255);
    const Node* number = findCounter({RsType::Experience, 0});
    if (Node* popup = getPopupLayer(); popup != nullptr && number != nullptr) {
        // The light belongs to the popup layer and not to the ribbon, so it has to remove itself.
        // The counter's middle goes through world coordinates to get from its own space into that
        // of the popup layer.
        Sprite* light =
            popup->add(makeLightBurst(kPortraitBurst), {.at = popup->toNode(number->toWorld(number->at(0.5f, 0.5f)))});
        if (light != nullptr) light->run(sequence(delay(kShownSeconds), removeSelf()));
    }
    setPassTime(kShownSeconds);
    setSwallowsTouches(false);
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
    // It starts half a width left of the banner, where sweep() also returns it.
    m_pLight->setPosition({-middle.x, middle.y});
    m_pLight->setOpacity(127);
    // It brightens the banner, and nothing where there is no banner.
    m_pLight->setBlend({BlendFactor::DestinationAlpha, BlendFactor::DestinationAlpha});
    m_pGroup = add(Node::create());
    m_pGroup->setContentSize(size);
    // The fades run on this group, so its opacity has to reach the sprite inside it.
    m_pGroup->setPassesOpacity(true);
    m_pGroup->add(m_pMixed->getSprite(), {.at = middle});
    m_pGroup->run(fadeIn(kFadeSeconds));
    return true;
}

void LevelUpLayer::setPassTime(float seconds) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    // Drawn once by hand, so that the texture has its picture before the first scheduled sweep.
    sweep();
    schedule({this, &LevelUpLayer::sweep});
    popup->add(this);
    // The slow fade of passBy() begins half its length early, so that its middle falls on the
    // given time.
    scheduleOnce({this, &LevelUpLayer::passBy}, seconds - kPassesBy / 2);
    // It hears each touch first.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
}

// A page takes the tap and fades within 0.2 seconds. A hung ribbon goes at once and returns false,
// so the same tap still reaches the map.
bool LevelUpLayer::touchBegan(const Touch& /*touch*/) {
    leave(swallowsTouches() ? kFadeSeconds : 0);
    if (swallowsTouches()) touches().rest(kPageUnseen);
    return swallowsTouches();
}

void LevelUpLayer::passBy() {
    // Where it hides nothing that can be pressed it is gone at once, and no name shines through it.
    leave(swallowsTouches() ? kPassesBy : 0);
    if (swallowsTouches()) touches().rest(kPassesBy);
}

void LevelUpLayer::leave(float seconds) {
    // Both a tap and the clock can come here. The first one decides how it leaves; the second must
    // not start another fade and removal.
    if (std::exchange(m_bLeaves, true)) return;
    m_pGroup->run(sineIn(fadeOut(seconds)));
    run(sequence(delay(seconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    const float next = m_pLight->getPosition().x + kStep;
    // With a width of 600 the light runs from -300 in steps of 25 up to 600; the next step, 625,
    // is past the edge and puts it back at -300.
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    m_pMixed->draw({m_pBanner, m_pLight});
}
