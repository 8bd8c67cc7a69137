/*
 * Runs an endless attack on a gate that lies at the node's origin: the ram is anchored at its
 * head, so a move to zero is the blow, at which the callback runs. stepBack ends that loop and
 * giveUp doesn't, so stepBack belongs before it. All three later actions do nothing when the ram's
 * picture is lacking.
 */
#include "login/prologue/RamAtGate.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Of the ram, in its pictures.
constexpr Point kHead{0.86f, 0.34f};
/// From where it starts, seen from the gate.
constexpr Point kRunUp{-230, 40};

}  // namespace

bool RamAtGate::init(const Callback<>& struck) {
    m_oStruck = struck;
    m_pRam = add(Sprite::create("story/ram.png"), {.anchor = kHead});
    if (m_pRam == nullptr) return true;
    const Point way = kRunUp * BMLayout::toUnits(1);
    m_pRam->setPosition(way);
    // A round takes 0.5 + 0.7 + 0.25 = 1.45 seconds; the first blow falls after 0.5.
    m_pRam->run(forever(sequence(powerIn(moveTo(0.5f, {}), 2), call({this, [this] { m_oStruck(); }}),
                                 sineOut(moveTo(0.7f, way)), delay(0.25f))));
    return true;
}

void RamAtGate::stepBack() {
    if (m_pRam == nullptr) return;
    m_pRam->stopAllActions();
    m_pRam->run(sineOut(moveTo(0.3f, kRunUp * BMLayout::toUnits(1))));
}

void RamAtGate::giveUp() {
    constexpr float kFlight = 1.8f;
    if (m_pRam == nullptr) return;
    m_bIsLeft = true;
    m_pRam->setPicture("story/ram_left.png");
    m_pRam->run(shake(8));
    // The dust and the men start where the ram stands now, not at the gate.
    const Point place = m_pRam->getPosition();
    add(makeEffect({.animation = "powder", .secondsPerFrame = 0.1f}), {.at = place, .z = 2});
    Sprite* men = add(Sprite::create("story/ram_men.png"), {.at = place, .z = 1, .anchor = kHead});
    if (men == nullptr) return;
    men->run(sequence(
        together(moveBy(kFlight, {BMLayout::toUnits(-270), BMLayout::toUnits(170)}), takeSteps(12, kFlight, 9)),
        fadeOut(0.3f), removeSelf()));
}

void RamAtGate::startle(Point world) {
    if (m_pRam == nullptr || !getAreaInWindow(*m_pRam).contains(world)) return;
    AudioMgr::sharedInstance().musicButtonClick();
    // The turns add up to zero (5 - 9 + 4), so repeated touches don't leave it askew.
    m_pRam->run(m_bIsLeft ? sequence(rotateBy(0.1f, 5), rotateBy(0.2f, -9), rotateBy(0.15f, 4)) : leap(0.3f, 50));
}
