#include "login/prologue/RamAtGate.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Of the ram, in its pictures.
constexpr Point kHead{0.86f, 0.34f};
/// From where it starts, seen from the gate.
constexpr Point kRunUp{-104, 50};
/// Where it rolls when they leave it: neither the gate nor a sign hides it there.
constexpr Point kLeftBehind{-296, 30};
constexpr float kRollSeconds = 0.5f;

}  // namespace

bool RamAtGate::init(const Callback<>& struck) {
    m_oStruck = struck;
    m_pRam = add(Sprite::create("story/ram.png"), {.anchor = kHead});
    if (m_pRam == nullptr) return true;
    const Point way = kRunUp * BMLayout::toUnits(1);
    m_pRam->setPosition(way);
    m_pRam->run(forever(sequence(strike(), sineOut(moveTo(0.7f, way)), delay(0.25f))));
    return true;
}

Ref<Action> RamAtGate::strike() {
    return sequence(powerIn(moveTo(0.4f, {}), 2), call({this, [this] { m_oStruck(); }}));
}

void RamAtGate::strikeInVain() {
    if (m_pRam == nullptr) return;
    m_pRam->stopAllActions();
    m_pRam->run(sequence(strike(), delay(0.25f), call({this, &RamAtGate::giveUp})));
}

void RamAtGate::giveUp() {
    m_pRam->run(sineOut(moveTo(kRollSeconds, kLeftBehind * BMLayout::toUnits(1))));
    m_pRam->setPicture("story/ram_left.png");
    add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.1f}), {.z = 2, .scale = 0.5f});
    Sprite* men = add(Sprite::create("story/ram_men.png"), {.z = 1, .anchor = kHead});
    if (men == nullptr) return;
    constexpr float kFlight = 1.8f;
    men->run(sequence(together(moveBy(kFlight, {BMLayout::toUnits(-270), BMLayout::toUnits(170)}),
                               scaleTo(kFlight, 0.7f), takeSteps(12, kFlight, 9)),
                      fadeOut(0.3f), removeSelf()));
}
