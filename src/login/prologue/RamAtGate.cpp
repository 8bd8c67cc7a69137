#include "login/prologue/RamAtGate.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Steps.h"

bool RamAtGate::init(const Callback<>& struck) {
    constexpr float kRunUp = 46;
    m_pRam = add(Sprite::create("story/ram.png"), {.anchor = {0.5f, 0.3f}});
    if (m_pRam == nullptr) return true;
    const Point way{0, BMLayout::toUnits(kRunUp)};
    m_pRam->setPosition(way);
    m_pRam->run(forever(sequence(powerIn(moveTo(0.4f, {}), 2), call({this, [struck] { struck(); }}),
                                 sineOut(moveTo(0.7f, way)), delay(0.25f))));
    return true;
}

void RamAtGate::giveUp() {
    if (m_pRam == nullptr) return;
    m_pRam->stopAllActions();
    m_pRam->setPosition({});
    m_pRam->setPicture("story/ram_left.png");
    add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.1f}), {.z = 2, .scale = 0.5f});
    Sprite* men = add(Sprite::create("story/ram_men.png"), {.z = 1, .anchor = {0.5f, 0.3f}});
    if (men == nullptr) return;
    constexpr float kFlight = 1.8f;
    men->run(sequence(together(moveBy(kFlight, {BMLayout::toUnits(-270), BMLayout::toUnits(170)}),
                               scaleTo(kFlight, 0.7f), takeSteps(12, kFlight, 9)),
                      fadeOut(0.3f), removeSelf()));
}
