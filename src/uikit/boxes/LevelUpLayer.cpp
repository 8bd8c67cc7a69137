/*
 * Shows a ribbon with words and a light that sweeps over it, for a new level or a finished
 * mission. For a level, a function handed to the announcements makes the banner, places it, and
 * adds either the large view with cards or a short list of gains. Setting the pass time comes
 * last: it puts the banner on the popup layer and starts the sweep and the clock. Time or a touch
 * then makes it leave. What is seen hangs in one group, so that it fades as a whole.
 */
#include "uikit/boxes/LevelUpLayer.h"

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
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Announcement.h"
#include "uikit/boxes/LevelFeast.h"
#include "uikit/boxes/LevelNews.h"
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
/// Below what can be tapped at the side of a city.
constexpr float kHeightOfRibbon = 0.53f;
constexpr float kRoad = 0.14f;
constexpr float kGoOnY = 0.033f;
constexpr float kWidth = 0.96f;
/// After this one he knows the way.
constexpr int kYoung = 8;

// In the pixels of pictures.
/// Above the road.
constexpr float kCardsUp = 92;
constexpr float kCardHeight = 196;
/// Of the ribbon's middle above the cards.
constexpr float kRibbonUp = 70;
/// On a great day.
constexpr float kLargeRibbon = 1.2f;
/// Where no road lies below it, down to the window's foot.
constexpr float kTallCard = 368;
constexpr float kLargeLetters = 1.3f;
constexpr float kBetweenCards = 12;
constexpr float kCardPicture = 150;
/// Below a line.
constexpr float kHeadedPicture = 88;
constexpr float kCardHead = 30;
constexpr float kCardText = 44;
/// Of a picture, from the middle of its card.
constexpr float kPictureUp = 12;
constexpr float kAloneUp = 34;
/// As a share of how high its middle lies.
constexpr float kTextRoom = 1.7f;
constexpr float kRibbonLight = 560;
constexpr float kNewsWidth = 620;
constexpr float kNewsEdge = 20;
constexpr float kGainHeight = 84;
constexpr float kGainSize = 76;

/// It has the whole width: the picture beside its words.
void addBroadCard(Node& card, Size size, const LevelGain& gain) {
    card.add(NineSlice::create("SpecialUI/tile.png", size), {.anchor = {0.5f, 0.5f}});
    const float side = 0.86f * size.height;
    card.add(Sprite::create(gain.picture), {.at = {-0.28f * size.width, 0}, .z = 1, .width = side, .height = side});
    // The words are centred here and reach from -0.11 to 0.45 of the width, which leaves the left
    // side to the picture.
    const float x = 0.17f * size.width;
    const float room = 0.56f * size.width;
    const float up = gain.head.empty() ? 0 : 0.2f * size.height;
    if (!gain.head.empty())
        card.add(Label::create(gain.head, {.size = 32, .color = kOnBoard.caption, .maxWidth = room}),
                 {.at = {x, 1.4f * up}, .z = 1});
    // What is still to come has another colour than what he has gained now.
    const Color color = gain.isAhead ? kOnBoard.value : kOnBoard.good;
    card.add(makeFittingLabel(gain.text, {.font = "Title", .size = 50, .color = color, .box = {room, 0}},
                              0.52f * size.height),
             {.at = {x, -0.8f * up}, .z = 1, .anchor = {0.5f, 0.5f}});
}

// Stacks the line, the picture and the words, again from the card's middle. A card taller than the
// usual one gets larger letters.
void addCard(Node& card, Size size, const LevelGain& gain) {
    const float room = size.width - 2 * BMLayout::toUnits(kBetweenCards);
    card.add(NineSlice::create("SpecialUI/tile.png", size), {.anchor = {0.5f, 0.5f}});
    const float top = size.height / 2;
    const float letters = size.height > BMLayout::toUnits(kCardHeight) ? kLargeLetters : 1;
    if (!gain.head.empty()) {
        const TextStyle style{.size = 24 * letters, .color = kOnBoard.caption, .maxWidth = room};
        card.add(Label::create(gain.head, style), {.at = {0, top - letters * BMLayout::toUnits(kCardHead)}, .z = 1});
    }
    // Negative, as it lies below the middle, so adding the top again gives the distance from the
    // lower edge. In a card of 196 the words are at -54, which is 44 above that edge, and may be
    // 74.8 high; half of that still ends inside the card.
    const float text = letters * BMLayout::toUnits(kCardText) - top;
    // The picture grows with the card: one below a line has 88 in a card of 196, and about 165 in
    // one of 368.
    const float side = BMLayout::toUnits(gain.head.empty() ? kCardPicture : kHeadedPicture) * size.height /
                       BMLayout::toUnits(kCardHeight);
    const Point middle{0, BMLayout::toUnits(gain.head.empty() ? kAloneUp : kPictureUp)};
    card.add(Sprite::create(gain.picture), {.at = middle, .z = 1, .width = side, .height = side});
    const TextStyle style{.font = "Title",
                          .size = 28 * letters,
                          .color = gain.isAhead ? kOnBoard.value : kOnBoard.good,
                          .box = {room, 0}};
    card.add(makeFittingLabel(gain.text, style, kTextRoom * (text + top)),
             {.at = {0, text}, .z = 1, .anchor = {0.5f, 0.5f}});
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
        // A great day gets the large view with cards; on others the ribbon only passes with a
        // list.
        const bool isGreat = level <= kYoung || hasJustGoneOn();
        // The ribbon's middle is 358 pixels above the road's place: the cards' foot, their height
        // and the distance above them.
        const float above = kRoad * window.height + BMLayout::toUnits(kCardsUp + kCardHeight + kRibbonUp);
        const Point middle{window.width / 2, isGreat ? above : kHeightOfRibbon * window.height};
        banner->setPosition(middle);
        // The difference is the window's lower left corner as the banner sees it. A banner of 600
        // by 200 with its middle at 500, 700 has that corner at -200, -600. The banner's place
        // must be settled before.
        isGreat ? banner->addTown(level, banner->at(0.5f, 0.5f) - middle) : banner->addNews(level);
        banner->setPassTime(isGreat ? kReadSeconds : kShownSeconds);
        return banner.get();
    });
}

void LevelUpLayer::addTown(int level, Point corner) {
    const Size window = BMLayout::size();
    // Turns shares of the window into places inside the group, whose origin is the banner's corner
    // and not the window's.
    const auto place = [&](float x, float y) { return corner + Point{x * window.width, y * window.height}; };
    m_pMixed->getSprite()->setScale(kLargeRibbon);
    m_pGroup->add(createLevelFeast(level, getHeight() / 2 - corner.y), {.at = corner, .z = -3});
    const bool hasRoad = level <= kYoung;
    if (hasRoad) m_pGroup->add(createRoadToTower(kWidth * window.width), {.at = place(0.5f, kRoad)});
    m_pGroup->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28}), {.at = place(0.5f, kGoOnY)});
    const std::vector<LevelGain> gains = getLevelNews(level, true);
    const float gap = BMLayout::toUnits(kBetweenCards);
    const auto count = static_cast<float>(gains.size());
    // The cards share the width that the gaps leave: three of them in 960 with gaps of 12 are 312
    // wide each.
    const Size size{(kWidth * window.width - (count - 1) * gap) / count,
                    BMLayout::toUnits(hasRoad ? kCardHeight : kTallCard)};
    // Without a road the cards reach farther down but keep their upper edge, so the ribbon fits
    // above both kinds: -80 and 368 make 288, as do 92 and 196.
    const float foot = BMLayout::toUnits(hasRoad ? kCardsUp : kCardsUp - kTallCard + kCardHeight);
    Point next = place((1 - kWidth) / 2, kRoad) + Point{size.width / 2, foot + size.height / 2};
    for (const LevelGain& gain : gains) {
        Node* card = m_pGroup->add(Node::create(), {.at = next, .z = -1});
        card->setPassesOpacity(true);
        gains.size() == 1 ? addBroadCard(*card, size, gain) : addCard(*card, size, gain);
        // Each card starts small, grows a little too large and settles at its real size.
        card->setScale(0.3f);
        card->run(sequence(scaleTo(0.2f, 1.06f), scaleTo(0.1f, 1)));
        next.x += size.width + gap;
    }
}

void LevelUpLayer::addNews(int level) {
    std::vector<LevelGain> gains = getLevelNews(level, level <= kYoung);
    // In passing he reads only what he has now.
    std::erase_if(gains, [](const LevelGain& gain) { return gain.isAhead; });
    // Added before the list is looked at, so that the ribbon has its light even when there is
    // nothing to tell.
    m_pGroup->add(makeLightBurst(kRibbonLight), {.at = m_pGroup->at(0.5f, 0.55f), .z = -2});
    if (gains.empty()) return;
    const float edge = BMLayout::toUnits(kNewsEdge);
    const float row = BMLayout::toUnits(kGainHeight);
    // One row for each gain and an edge above and below: two gains make 208 pixels.
    const Size size{BMLayout::toUnits(kNewsWidth), row * static_cast<float>(gains.size()) + 2 * edge};
    // Anchored by its upper edge, so that more rows make it grow downwards, away from the ribbon.
    Node* plate = m_pGroup->add(NineSlice::create("SpecialUI/tile.png", size),
                                {.at = m_pGroup->at(0.5f, 0.16f), .z = -1, .anchor = {0.5f, 1}});
    const float icon = BMLayout::toUnits(kGainSize);
    const float textLeft = 2 * edge + icon;
    // The middle of the topmost row. With two gains the rows lie at 146 and 62 pixels.
    float y = size.height - edge - row / 2;
    for (const LevelGain& gain : gains) {
        plate->add(Sprite::create(gain.picture), {.at = {edge + icon / 2, y}, .width = icon, .height = icon});
        const TextStyle style{
            .font = "Title", .size = 32, .color = kOnBoard.good, .maxWidth = size.width - textLeft - edge};
        plate->add(Label::create(gain.text, style), {.at = {textLeft, y}, .anchor = {0, 0.5f}});
        y -= row;
    }
}

// Fails when a picture or the texture cannot be had, so whoever makes the layer has to expect
// null. The layer takes the size of the ribbon's picture.
bool LevelUpLayer::init(LuType type, const std::string& words) {
    if (!Layer::init()) return false;
    const bool mission = type == MissionComplete;
    m_pBanner = Sprite::create(mission ? "WarGuide/wg_mission_complete.png" : "SpecialUI/dengjitishengdi.png");
    m_pLight = Sprite::create(mission ? "WarGuide/wg_mission_complete_.png" : "SpecialUI/dengjitishengbaiguang.png");
    if (m_pBanner == nullptr || m_pLight == nullptr) return false;
    const Size size = m_pBanner->getContentSize();
    m_pBanner->add(PanelTitle::create(words, {.size = 54, .maxWidth = 0.66f * size.width}),
                   {.at = m_pBanner->at(0.5f, 0.59f)});
    // The banner and its light are not added to any node. The sweep draws them into this texture,
    // and its sprite is what appears on the screen.
    m_pMixed = RenderTexture::create(size);
    if (m_pMixed == nullptr) return false;
    setContentSize(size);
    setPlacedByAnchor(true);

    const Point middle{size.width / 2, size.height / 2};
    m_pBanner->setPosition(middle);
    // Half a width left of the banner, which is also where each later sweep starts.
    m_pLight->setPosition({-middle.x, middle.y});
    m_pLight->setOpacity(127);
    // It brightens the banner, and nothing where there is no banner.
    m_pLight->setBlend({BlendFactor::DestinationAlpha, BlendFactor::DestinationAlpha});
    m_pGroup = add(Node::create());
    m_pGroup->setContentSize(size);
    // Without this the fades of the group would not reach what hangs in it.
    m_pGroup->setPassesOpacity(true);
    m_pGroup->add(m_pMixed->getSprite(), {.at = middle});
    m_pGroup->run(fadeIn(kFadeSeconds));
    return true;
}

void LevelUpLayer::setPassTime(float seconds) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    // Draws once at once, so that the texture is not still empty when the layer is added.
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
    // Time and touches can both end it, even several touches; only the first call starts the fade.
    if (std::exchange(m_bLeaves, true)) return;
    m_pGroup->run(fadeOut(kFadeSeconds));
    // The group fades while the layer waits just as long, and only then removes itself.
    run(sequence(delay(kFadeSeconds), removeSelf()));
}

void LevelUpLayer::sweep() {
    // The light moves a fixed step with each call. On a banner of 600 it goes from -300 up to 600,
    // and the step that would reach 625 sends it back to -300.
    const float next = m_pLight->getPosition().x + kStep;
    m_pLight->setPositionX(next > getWidth() ? -getWidth() / 2 : next);
    // The light has to come after the banner, as its blending reads the alpha that the banner has
    // left in the texture.
    m_pMixed->draw({m_pBanner, m_pLight});
}
