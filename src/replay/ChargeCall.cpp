#include "replay/ChargeCall.h"

#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr Point kPlace{0.5f, 0.285f};
/// Of the drum, once it lies there.
constexpr float kLarge = 1.7f;
/// So much before and after a beat it is still in time.
constexpr float kBefore = 0.24f;
constexpr float kAfter = 0.16f;

}  // namespace

bool ChargeCall::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oAnswered = options.answered;
    m_iBeats = options.beats;
    addDrum(options.from);
    if (options.isExplained) addHand();
    AudioMgr::sharedInstance().musicTroopReady();
    schedule({this, &ChargeCall::keepTime});
    return true;
}

void ChargeCall::addDrum(Point from) {
    constexpr float kRaysTurn = 20;
    m_pDrum = add(Node::create(), {.at = from});
    m_pRays = m_pDrum->add(makeRays(330, kRaysTurn), {.z = -1});
    m_pSkin = m_pDrum->add(Sprite::create("battle/spirits.png"));
    m_pDrum->add(Sprite::create("battle/spirits_ring.png"));
    m_pRing = m_pDrum->add(Sprite::create("battle/spirits_ring.png"), {.z = 1});
    const TextStyle style{.size = 48, .maxWidth = 0.9f * getWidth() / kLarge};
    m_pDrum->add(PanelTitle::create(TranslateUI(Text::AllCharge), style), {.at = {0, -BMLayout::toUnits(126)}, .z = 2});
    m_pDrum->run(sineOut(together(moveTo(kComes, at(kPlace.x, kPlace.y)), scaleTo(kComes, kLarge))));
    keepTime(0);
}

void ChargeCall::addHand() {
    constexpr Point kTip{0.2f, 0.07f};
    m_pHand = add(Sprite::create("SecondUIIcon/finger_point.png"), {.z = 1, .anchor = kTip});
}

void ChargeCall::keepTime(float seconds) {
    constexpr float kWide = 0.7f;
    constexpr float kSwollen = 1.15f;
    constexpr Point kDrawsBack{70, -70};
    if (m_pDrum == nullptr) return;
    m_fTime += seconds;
    const float beats = std::max(m_fTime - kComes, 0.0f) / kBeat;
    if (beats > static_cast<float>(m_iBeats) + kAfter / kBeat) return end(Order::Never);
    // Until the next one.
    const float left = 1 - (beats - std::floor(beats));
    const bool isNow = judge() == Order::InTime;
    if (m_pRing != nullptr) m_pRing->setScale(1 + kWide * left);
    if (m_pRays != nullptr) m_pRays->setVisible(isNow);
    if (m_pSkin != nullptr) m_pSkin->setScale(isNow ? kSwollen : 1);
    if (m_pHand != nullptr) m_pHand->setPosition(at(kPlace.x, kPlace.y) + kDrawsBack * BMLayout::toUnits(left));
}

ChargeCall::Order ChargeCall::judge() const {
    const float passed = m_fTime - kComes;
    const float beat = std::max(std::round(passed / kBeat), 1.0f) * kBeat;
    if (passed < beat) return beat - passed <= kBefore ? Order::InTime : Order::Early;
    return passed - beat <= kAfter ? Order::InTime : Order::Late;
}

ChargeCall::Order ChargeCall::press() {
    const Order order = judge();
    end(order);
    return order;
}

void ChargeCall::end(Order order) {
    constexpr float kGoes = 0.12f;
    if (m_pDrum == nullptr) return;
    unscheduleAll();
    if (m_pHand != nullptr) m_pHand->removeFromParent();
    if (order != Order::Never) add(makeLightBurst(order == Order::InTime ? 620 : 300), {.at = m_pDrum->getPosition()});
    m_pDrum->stopAllActions();
    m_pDrum->run(sequence(scaleTo(kGoes, order != Order::Never ? 1.5f * kLarge : 0), hide()));
    m_pDrum = nullptr;
    run(sequence(delay(0.8f), removeSelf()));
    m_oAnswered(order);
}
