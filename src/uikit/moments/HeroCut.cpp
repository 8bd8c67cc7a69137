/*
 * Builds the slanted band and everything on it in one go, then lets timed actions play it: the
 * band sweeps in, rests and folds flat, and the whole node removes itself after the given seconds.
 * Figure, words and sign are children of the band, so they are measured in its own units and move,
 * shrink and fade with it. A touch on the band can end this early, with a flash of light instead.
 */
#include "uikit/moments/HeroCut.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kSlant = -5;
/// Of the window: its ends lie beyond both sides.
constexpr float kBandWidth = 1.24f;

// Of the band.
constexpr float kCutHeroX = 0.27f;
// He is taller than the band, so his head rises above its upper edge.
constexpr float kCutHeroHeight = 1.2f;
constexpr float kTitleX = 0.69f;
constexpr float kTitleY = 0.7f;
/// Of the sign, and what it means beside it.
constexpr float kEmblemY = 0.26f;
constexpr float kEmblemX = 0.565f;
constexpr float kEmblemHeight = 0.4f;
constexpr float kMeaningX = 0.745f;
/// Its lower edge is as thick.
constexpr float kHeroFoot = 0.036f;
constexpr float kEdgeFoot = 0.024f;
constexpr float kEdgeHeight = 0.03f;
constexpr Color kGilding{246, 184, 74};

// Both times are taken from the given seconds, which must be more than 0.28 for the band to rest
// in between.
constexpr float kSweepsIn = 0.14f;
constexpr float kMakesWay = 0.14f;
/// In the pixels of pictures.
constexpr float kDrift = 34;

}  // namespace

bool HeroCut::init(const Options& options) {
    const auto& [side, colours, figure, title, text, sign, seconds] = options;
    const float width = BMLayout::size().width;
    setRotation(forward(side, kSlant));
    // Without its picture m_pBand stays null, and burst leaves touches alone.
    Sprite* band = add(createInColours("cut", colours));
    if (band == nullptr) return true;
    m_pBand = band;
    band->setPassesOpacity(true);
    band->setFlipX(side == BattleSide::Defence);
    const float scale = kBandWidth * width / band->getWidth();
    band->setScale(scale);
    // He looks at his foe.
    if (Sprite* leader = band->add(Sprite::create(figure),
                                   {.at = band->at(mirror(side, kCutHeroX), kHeroFoot), .anchor = {0.5f, 0}})) {
        leader->setScale(kCutHeroHeight * band->getHeight() / leader->getHeight());
        leader->setFlipX(side == BattleSide::Defence);
        // His way is measured in the band's units: dividing by its scale makes it 0.4 of the
        // window on screen.
        const float far = forward(side, 0.4f * width / scale);
        leader->setPosition(leader->getPosition() - Point{far, 0});
        // He starts a little after the band, then drifts on slowly. All his steps last 0.04
        // seconds longer than the cut, so he never comes to a halt in sight.
        leader->run(sequence(delay(0.04f), sineOut(moveBy(kSweepsIn, {far, 0})),
                             moveBy(seconds - kSweepsIn, {forward(side, BMLayout::toUnits(kDrift)), 0})));
    }
    // Its edge runs softly over his.
    band->add(GradientLayer::create({kGilding.red, kGilding.green, kGilding.blue, 0},
                                    {kGilding.red, kGilding.green, kGilding.blue, 255},
                                    {band->getWidth(), kEdgeHeight * band->getHeight()}),
              {.at = {0, kEdgeFoot * band->getHeight()}});
    // All names are equally large: long ones stand in two lines.
    band->add(PanelTitle::create(title, {.size = 48, .maxWidth = 0.4f * band->getWidth()}),
              {.at = band->at(mirror(side, kTitleX), kTitleY)});
    // They are read in the same order on both sides.
    const float left = side == BattleSide::Attack ? 0 : 1 - 2 * kTitleX;
    // In defence both move by 1 - 2 * 0.69 = -0.38: the sign from 0.565 to 0.185, its meaning from
    // 0.745 to 0.365. Mirroring each would put the sign on the other side of its words.
    band->add(Sprite::create(sign),
              {.at = band->at(left + kEmblemX, kEmblemY), .height = kEmblemHeight * band->getHeight()});
    band->add(Label::create(text, {.font = "Title", .size = 34, .maxWidth = 0.26f * band->getWidth()}),
              {.at = band->at(left + kMeaningX, kEmblemY)});
    const Point start{forward(side, -kBandWidth * width), 0};
    band->setPosition(start);
    // Only the height goes to 0; the width keeps its scale.
    band->run(sequence(sineOut(moveTo(kSweepsIn, {0, 0})), delay(seconds - kSweepsIn - kMakesWay),
                       // All of it can be read to the last.
                       sineIn(scaleTo(kMakesWay, scale, 0))));
    run(sequence(delay(seconds), removeSelf()));
    return true;
}

bool HeroCut::burst(Point world) {
    constexpr float kSeconds = 0.2f;
    constexpr float kLight = 900;
    if (m_pBand == nullptr) return false;
    // In the band's own units its slant and scale are already allowed for, so an upright rectangle
    // is enough.
    const Point at = m_pBand->toNode(world);
    if (!Rect{0, 0, m_pBand->getWidth(), m_pBand->getHeight()}.contains(at)) return false;
    // The timed removal would cut the light short, and the band's own actions would work against
    // its bursting.
    stopAllActions();
    m_pBand->stopAllActions();
    m_pBand->run(sequence(together(sineOut(scaleBy(kSeconds, 1.3f)), fadeOut(kSeconds)), removeSelf()));
    // The band removes itself soon, so the pointer mustn't outlive this; a second touch finds null
    // and does nothing.
    m_pBand = nullptr;
    // It hangs on the cut and not on the band, which is gone after 0.2 seconds, while the light
    // stays for 0.8.
    Sprite* light = add(makeLightBurst(kLight), {.at = toNode(world), .z = 1});
    if (light == nullptr) return true;
    light->run(sequence(delay(4 * kSeconds), call({this, &HeroCut::removeFromParent})));
    return true;
}
