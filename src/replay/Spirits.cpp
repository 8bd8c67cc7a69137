/*
 * Counts the touches that cheer the men on and shows them as a drum within a filling ring. A touch
 * goes through rise, which reports it, fills the ring and sends a spark; only when the spark
 * arrives does beat strike the drum, and keepTime then takes up the soft rhythm again. Orders
 * given in place of the drum end in setInTime or noteMissed, whose marks are read through
 * getBeats.
 */
#include "replay/Spirits.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ProgressBar.h"
#include "uikit/boxes/PassingLayer.h"

bool Spirits::init(const Callback<bool>& beaten) {
    m_oBeaten = beaten;
    pictures().readAhead("duel/sparks.png");
    m_pDrum = add(Sprite::create("battle/spirits.png"));
    keepTime();
    m_pRing = add(ProgressBar::create("battle/spirits_ring.png", ProgressBar::Fill::Clockwise), {.z = 1});
    return true;
}

Spirits::Height Spirits::rise(Point world, bool isPlayers) {
    constexpr float kRise = 26;
    constexpr float kMany = 40;
    constexpr float kFull = 100;
    constexpr float kFills = 0.1f;
    constexpr float kShines = 0.8f;
    constexpr float kEmpties = 0.5f;
    constexpr float kLight = 80;
    constexpr float kFlies = 0.3f;
    if (isPlayers) ++m_iBeats;
    m_oBeaten(false);
    if (m_pRing == nullptr) return Height::Some;
    // The touches give 26 (Some), 52 and 78 (Many), and 104, which passes 100 (All).
    m_fPercent += kRise;
    const bool isFull = m_fPercent >= kFull;
    const bool areMany = m_fPercent >= kMany;
    // A ring that is still emptying is cut short, or two actions would pull at it at once.
    m_pRing->stopAllActions();
    // All see that it is full before it begins anew.
    m_pRing->run(isFull ? sequence(percentTo(kFills, kFull), delay(kShines), percentTo(kEmpties, 0))
                        : percentTo(kFills, m_fPercent));
    // The count starts from 0 at once, though the ring still shines and empties; the 4 beyond 100
    // are dropped.
    if (isFull) m_fPercent = 0;
    if (Sprite* spark = add(Sprite::create("duel/sparks.png"), {.at = toNode(world), .z = 2, .height = kLight}))
        spark->run(sequence(sineIn(moveTo(kFlies, {})), call({this, [=, this] { beat(isFull); }}), removeSelf()));
    return isFull ? Height::All : areMany ? Height::Many : Height::Some;
}

void Spirits::noteMissed() {
    m_iBeats = 0;
    m_oBeats.areMissed = true;
}

void Spirits::noteOrder(bool isRight) {
    m_oBeats.isOrder = true;
    isRight ? setInTime() : noteMissed();
}

void Spirits::setInTime() {
    m_oBeats.areInTime = true;
    m_oBeaten(true);
}

void Spirits::beat(bool isFull) {
    constexpr float kBeat = 0.06f;
    if (m_pDrum == nullptr) return;
    // This ends keepTime's endless rhythm, and also an earlier beat with its call to keepTime; the
    // new sequence makes that call itself.
    m_pDrum->stopAllActions();
    m_pDrum->run(
        sequence(scaleTo(kBeat, isFull ? 1.5f : 1.25f), scaleTo(2 * kBeat, 1), call({this, &Spirits::keepTime})));
    if (isFull) add(makeLightBurst(2.2f * m_pDrum->getWidth()), {.z = -1});
}

void Spirits::keepTime() {
    constexpr float kStroke = 0.07f;
    constexpr float kBetween = 0.42f;
    if (m_pDrum == nullptr) return;
    const auto stroke = [](float scale) { return sequence(scaleTo(kStroke, scale), scaleTo(kStroke, 1)); };
    m_pDrum->run(forever(sequence(stroke(1.12f), stroke(1.06f), delay(kBetween))));
}
