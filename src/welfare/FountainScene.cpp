/*
 * Plays a granted wish as one sequence of timed actions that init starts: the bubbles and the
 * thing rise, strike runs once for each portion, and flyHome sends off the whole gain and removes
 * the scene. A touch jumps straight to flyHome. While the scene is on stage its gain is entered
 * through changeInFlight; onEnter and onExit work it out separately, so m_oGranted must stay as
 * init has set it.
 */
#include "welfare/FountainScene.h"

#include <algorithm>
#include <climits>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr float kSplash = 300;
constexpr float kBrighter = 130;
constexpr float kThing = 150;
constexpr float kRises = 150;
constexpr float kBubblesRise = 170;

constexpr int kBubbles = 22;
constexpr float kBubbleRises = 0.5f;
constexpr float kBetweenBubbles = 0.04f;
constexpr float kBoils = 0.25f;
constexpr float kRisesFor = 0.4f;
constexpr float kBetweenStrikes = 0.35f;
constexpr float kLeaps = 0.08f;
constexpr float kIsSeen = 0.7f;

}  // namespace

bool FountainScene::init(const WishGranted& granted, float water) {
    if (!Layer::init()) return false;
    m_oGranted = granted;
    // At least one portion, or strike would never run and the gain would be nothing.
    m_oGranted.times = std::max(granted.times, 1);
    setContentSize({});
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
    addBubbles(water);
    m_pRisen = add(Node::create(), {.z = 1, .scale = 0.2f});
    m_pRisen->setPassesOpacity(true);
    m_pRisen->setOpacity(0);
    // Without a picture the amount rises alone.
    if (const Ref<Sprite> thing = Sprite::create(getResourceEmblem(getWished(granted.wish))))
        m_pRisen->add(thing, {.height = BMLayout::toUnits(kThing)});
    m_pAmount = m_pRisen->add(NamePlate::create(std::to_string(granted.portion), {.size = 40, .color = kOnBoard.good}),
                              {.at = {0, -BMLayout::toUnits(kThing / 2)}, .z = 1});
    m_pRisen->run(
        sequence(delay(kBoils), together(fadeIn(0.1f), sineOut(moveBy(kRisesFor, {0, BMLayout::toUnits(kRises)})),
                                         sineOut(scaleTo(kRisesFor, 1)))));
    // The strikes wait until the thing has risen, since both change its scale. With three portions
    // the flight starts after 0.25 + 0.4 + 3 * 0.35 + 0.7 = 2.4 seconds.
    run(sequence(delay(kBoils + kRisesFor),
                 repeat(m_oGranted.times, sequence(call({this, &FountainScene::strike}), delay(kBetweenStrikes))),
                 delay(kIsSeen), call({this, &FountainScene::flyHome})));
    return true;
}

void FountainScene::addBubbles(float water) {
    add(makeLightBurst(kSplash));
    // As 7 and 22 have no common divisor, the steps 0, 7, 14, 21, 6 and so on use each of the 22
    // places once, from -0.5 to 0.5 of the water's width. The last bubble starts after 0.84
    // seconds and is gone at 1.49, before even a single portion flies at 1.7.
    for (int i = 0; i < kBubbles; ++i) {
        // Beside one another they rise in no order.
        const float place = static_cast<float>(i * 7 % kBubbles) / (kBubbles - 1) - 0.5f;
        // The factor goes through 0.6, 0.73, 0.87 and 1 in turn.
        const float height = BMLayout::toUnits(kBubblesRise) * (0.6f + 0.4f * static_cast<float>(i * 5 % 4) / 3);
        Sprite* bubble = add(Sprite::create("duel/bubble.png"), {.at = {place * water, 0}, .scale = 0.3f});
        if (bubble == nullptr) return;
        bubble->setOpacity(0);
        bubble->run(sequence(delay(kBetweenBubbles * static_cast<float>(i)), fadeIn(0.05f),
                             together(sineOut(moveBy(kBubbleRises, {0, height})), scaleTo(kBubbleRises, 1)),
                             fadeOut(0.1f), removeSelf()));
    }
}

void FountainScene::strike() {
    ++m_iStruck;
    m_pRisen->add(makeLightBurst(kSplash + kBrighter * static_cast<float>(m_iStruck)), {.z = -1});
    // The amount for one portion has stood there since init.
    if (m_oGranted.times == 1) return;
    m_pAmount->setText(std::to_string(m_oGranted.portion * m_iStruck));
    const float size = 1 + 0.12f * static_cast<float>(m_iStruck - 1);
    // Both halves take 0.16 seconds together, less than the 0.35 between strikes, so leaps don't
    // overlap. The third goes up to 1.49 and settles at 1.24.
    m_pRisen->run(sequence(sineOut(scaleTo(kLeaps, size + 0.25f)), sineIn(scaleTo(kLeaps, size))));
    AudioMgr::sharedInstance().musicGetCoins();
}

void FountainScene::flyHome() {
    // The place is worked out while the scene still has its parent. Removal comes last, as it may
    // end the scene's life.
    showFlight({getGain()}, {.isBrief = true, .from = toWorld({})});
    removeFromParent();
}

Reward FountainScene::getGain() const {
    // Widened before the multiplication, so that a large product doesn't overflow an int.
    return {getWished(m_oGranted.wish), int64_t{m_oGranted.portion} * m_oGranted.times};
}

void FountainScene::onEnter() {
    Layer::onEnter();
    changeInFlight(getGain(), getGain().amount);
}

void FountainScene::onExit() {
    // Takes back exactly what onEnter has added, also when the scene is removed before its flight.
    changeInFlight(getGain(), -getGain().amount);
    Layer::onExit();
}

bool FountainScene::touchBegan(const Touch& /*touch*/) {
    flyHome();
    // It may be the next wish.
    return false;
}
