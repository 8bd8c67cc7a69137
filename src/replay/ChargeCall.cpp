#include "replay/ChargeCall.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr Point kPlace{0.5f, 0.22f};
/// Of the drum, once it lies there.
constexpr float kLarge = 1.7f;
constexpr float kFlies = 0.22f;

}  // namespace

bool ChargeCall::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oAnswered = options.answered;
    addDrum(options.from);
    if (options.isExplained) addHand();
    AudioMgr::sharedInstance().musicTroopReady();
    run(sequence(delay(options.waits), call({this, [this] { end(false); }})));
    return true;
}

void ChargeCall::addDrum(Point from) {
    constexpr float kPulse = 0.16f;
    constexpr float kRaysTurn = 20;
    m_pDrum = add(Node::create(), {.at = from});
    m_pDrum->add(makeRays(330, kRaysTurn), {.z = -1});
    m_pDrum->add(Sprite::create("battle/spirits.png"));
    m_pDrum->add(Sprite::create("battle/spirits_ring.png"));
    const TextStyle style{.size = 48, .maxWidth = 0.9f * getWidth() / kLarge};
    m_pDrum->add(PanelTitle::create(TranslateUI(Text::AllCharge), style), {.at = {0, -BMLayout::toUnits(90)}, .z = 1});
    const auto pulse = sequence(scaleTo(kPulse, 1.1f * kLarge), scaleTo(kPulse, kLarge));
    m_pDrum->run(sequence(sineOut(together(moveTo(kFlies, at(kPlace.x, kPlace.y)), scaleTo(kFlies, kLarge))),
                          repeat(kForever, pulse)));
}

void ChargeCall::addHand() {
    constexpr float kTap = 0.16f;
    constexpr Point kTip{0.2f, 0.07f};
    const Point drawsBack = Point{34, -34} * BMLayout::toUnits(1);
    const Point drum = at(kPlace.x, kPlace.y);
    Sprite* hand =
        add(Sprite::create("SecondUIIcon/finger_point.png"), {.at = drum + drawsBack, .z = 1, .anchor = kTip});
    m_pHand = hand;
    if (hand == nullptr) return;
    hand->setVisible(false);
    hand->run(
        sequence(delay(kFlies), ::show(),
                 repeat(kForever, sequence(sineIn(moveTo(kTap, drum)), sineOut(moveTo(2 * kTap, drum + drawsBack))))));
}

void ChargeCall::end(bool isPressed) {
    constexpr float kGoes = 0.12f;
    if (m_pDrum == nullptr) return;
    stopAllActions();
    if (m_pHand != nullptr) m_pHand->removeFromParent();
    if (isPressed) add(makeLightBurst(460), {.at = m_pDrum->getPosition()});
    m_pDrum->stopAllActions();
    m_pDrum->run(sequence(scaleTo(kGoes, isPressed ? 1.5f * kLarge : 0), hide()));
    m_pDrum = nullptr;
    run(sequence(delay(0.8f), removeSelf()));
    m_oAnswered(isPressed);
}
