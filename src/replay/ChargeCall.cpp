/*
 * Runs a short game of timing: a drum comes up, a ring closes on it with the beat, and a press is
 * judged by how near to a beat it falls. keepTime adds up the seconds in m_fTime and draws the
 * state from them, and countBeats and getDistance work from that same clock, so picture and
 * verdict agree. press leads to err, which lets a learner go on, or to end, which clears m_pDrum,
 * calls answered and removes the node a little later. If nobody presses in time, keepTime calls
 * end itself.
 */
#include "replay/ChargeCall.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "replay/Fighter.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Between both armies, above those who fight in front.
constexpr Point kPlace{0.5f, 0.36f};
/// Of the drum, once it lies there.
constexpr float kLarge = 1.3f;
/// It is green for such a part of a beat before and after each of them.
constexpr float kGreenPart = 0.18f;
/// Whoever misses that by a hair has hit it.
constexpr float kHair = 0.04f;

}  // namespace

bool ChargeCall::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oOptions = options;
    // tripDrummer shows both of them at the moment somebody errs.
    for (const Fighter::Pose pose : {Fighter::kTumbles, Fighter::kSits})
        pictures().readAhead(Fighter::getPicture(options.looks, pose));
    addDrum();
    AudioMgr::sharedInstance().musicTroopReady();
    schedule({this, &ChargeCall::keepTime});
    return true;
}

void ChargeCall::addDrum() {
    constexpr float kRaysTurn = 20;
    constexpr Point kTip{0.2f, 0.07f};
    m_pDrum = add(Node::create(), {.at = at(kPlace.x, -kPlace.y)});
    m_pRays = m_pDrum->add(makeRays(330, kRaysTurn), {.z = -1});
    m_pSkin = m_pDrum->add(Sprite::create("battle/drum.png"));
    m_pRing = m_pDrum->add(Sprite::create("battle/beat.png"));
    m_pGoal = m_pDrum->add(Sprite::create("battle/beat_goal.png"));
    if (m_oOptions.isLesson) m_pHand = m_pDrum->add(Sprite::create("SecondUIIcon/finger_point.png"), {.anchor = kTip});
    m_pDrum->run(sineOut(together(moveTo(kComes, at(kPlace.x, kPlace.y)), scaleTo(kComes, kLarge))));
    // Sets ring, colours and hand for time nought, before the first tick.
    keepTime(0);
}

// A fraction of beats, nought until the drum lies there. The first beat may last longer than the
// rest: in a lesson 1.5 seconds after kComes make 1.5 / 3 = 0.5, and 4.5 seconds make 1 + 1.5 /
// 1.5 = 2.
float ChargeCall::countBeats() const {
    const float time = std::max(m_fTime - kComes, 0.0f);
    const float first = m_oOptions.isLesson ? kFirstOfLesson : kBeat;
    return time < first ? time / first : 1 + (time - first) / kBeat;
}

// Below nought before a beat and above it afterwards. No beat falls at nought, so the nearest is
// at least the first: 0.3 gives -0.7 and not 0.3, while 2.1 gives 0.1.
float ChargeCall::getDistance() const {
    const float beats = countBeats();
    return beats - std::max(std::round(beats), 1.0f);
}

bool ChargeCall::isGreen() const {
    return std::abs(getDistance()) <= kGreenPart;
}

void ChargeCall::keepTime(float seconds) {
    constexpr float kWide = 0.7f;
    constexpr float kSwollen = 1.15f;
    constexpr Color kInTime{110, 240, 90};
    constexpr Color kWrong{235, 70, 56};
    constexpr Color kDull{110, 104, 120};
    const float mostBeats = m_oOptions.isLesson ? 8.5f : 4.5f;
    /// Outside of the ring that closes, which it follows.
    constexpr Point kHand{0.42f, 0.24f};
    if (m_pDrum == nullptr) return;
    m_fTime += seconds;
    m_fDull -= seconds;
    // The limit lies half a beat past the last one, whose green time is over by then: at 4.18 of
    // 4.5, or at 8.18 of 8.5 in a lesson.
    if (countBeats() > mostBeats) return end(Order::Never);
    // Until it meets the other one; whoever is late still sees it a little smaller.
    const float beats = countBeats();
    // The ring aims at the next beat, but keeps to the last one while that is green: 1.1 beats
    // leave -0.1 and a scale of 0.93, and 1.3 leave 0.7 and a scale of 1.49.
    const float left = std::max(std::ceil(beats - kGreenPart), 1.0f) - beats;
    const bool isNow = isGreen();
    if (m_pRing != nullptr) m_pRing->setScale(1 + kWide * left);
    if (m_pGoal != nullptr) m_pGoal->setColor(m_fDull > 0 ? kWrong : isNow ? kInTime : kWhite);
    if (m_pRays != nullptr) m_pRays->setVisible(isNow);
    if (m_pSkin != nullptr) {
        m_pSkin->setScale(isNow ? kSwollen : 1);
        m_pSkin->setColor(m_fDull > 0 ? kDull : kWhite);
    }
    // It beats the drum just then.
    if (m_pHand != nullptr && m_pGoal != nullptr)
        m_pHand->setPosition(kHand * (m_pGoal->getWidth() * (isNow ? 0.45f : 1.12f + kWide * std::max(left, 0.0f))));
}

ChargeCall::Order ChargeCall::judge() const {
    const float distance = getDistance();
    // 0.22 of a beat either way, which is 0.33 seconds where a beat lasts 1.5. A press at 1.3
    // beats is late, and one at 1.6 is early, as the second beat is nearer by then.
    if (std::abs(distance) <= kGreenPart + kHair) return Order::InTime;
    return distance < 0 ? Order::Early : Order::Late;
}

void ChargeCall::press() {
    if (m_fTime < kUntilSeen) return;
    const Order order = judge();
    // The first miss of a lesson goes to err; any other press ends the call.
    order == Order::InTime || !m_oOptions.isLesson || m_bHasErred ? end(order) : err(order);
}

// m_pDrum stays, so isWaiting() is still true when erred is called. By that its listener tells a
// forgiven miss from the end.
void ChargeCall::err(Order order) {
    constexpr float kDull = 0.35f;
    m_fDull = kDull;
    m_bHasErred = true;
    AudioMgr::sharedInstance().musicFallen();
    if (m_pSkin != nullptr) m_pSkin->run(shake(10));
    tripDrummer();
    m_oOptions.erred(order);
}

// m_pDrum is cleared before answered is called, so isWaiting() is already false for whoever asks
// then, and a second end returns at once.
void ChargeCall::end(Order order) {
    constexpr float kGoes = 0.12f;
    if (m_pDrum == nullptr) return;
    unscheduleAll();
    if (m_pHand != nullptr) m_pHand->setVisible(false);
    m_pDrum->stopAllActions();
    if (order == Order::InTime) {
        add(makeLightBurst(620), {.at = m_pDrum->getPosition()});
        m_pDrum->run(sequence(scaleTo(kGoes, 1.5f * kLarge), hide()));
    } else {
        dropDrum();
    }
    m_pDrum = nullptr;
    // Long enough for what still moves: the drum rolls for 0.7 seconds, and the drummer needs 0.4
    // + 0.7 + 0.2 = 1.3.
    run(sequence(delay(1.6f), removeSelf()));
    m_oOptions.answered(order);
}

void ChargeCall::dropDrum() {
    constexpr float kRolls = 0.7f;
    AudioMgr::sharedInstance().musicFallen();
    for (Node* part : std::initializer_list<Node*>{m_pRing, m_pGoal, m_pRays}) {
        if (part != nullptr) part->setVisible(false);
    }
    // From 0.36 of the height down to -0.13, beyond the lower edge.
    const Point way{0.3f * getWidth(), -(kPlace.y + 0.13f) * getHeight()};
    m_pDrum->run(sequence(sineIn(together(moveBy(kRolls, way), rotateBy(kRolls, 200))), hide()));
    tripDrummer();
}

void ChargeCall::tripDrummer() {
    constexpr float kTall = 250;
    constexpr float kFalls = 0.4f;
    // One at a time: while the first is still there, a second miss brings nobody else.
    if (m_pDrummer != nullptr) return;
    const auto picture = [looks = m_oOptions.looks](Fighter::Pose pose) { return Fighter::getPicture(looks, pose); };
    Sprite* drummer =
        add(Sprite::create(picture(Fighter::kTumbles)),
            {.at = at(kPlace.x - 0.16f, 0.02f), .z = 1, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kTall)});
    if (drummer == nullptr) return;
    m_pDrummer = drummer;
    const auto sit = [=] { drummer->setPicture(picture(Fighter::kSits)); };
    drummer->run(sequence(together(leap(kFalls, 90), moveBy(kFalls, {0.14f * getWidth(), 0})), call({drummer, sit}),
                          delay(0.7f), fadeOut(0.2f), removeSelf()));
}
