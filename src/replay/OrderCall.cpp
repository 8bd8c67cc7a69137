/*
 * Asks the player for a command and passes on his answer, or none when his time is up. init() lets
 * the herald ask, brings up the cards and starts the clock; a tapped card and keepTime() both
 * finish in end(). That one removes the layer, lets the herald answer and then calls back.
 */
#include "replay/OrderCall.h"

#include <algorithm>

#include "localdb/Settings.h"
#include "replay/Army.h"
#include "replay/OrderCards.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr float kUntilSeen = 0.6f;

}  // namespace

bool OrderCall::init(const Options& options) {
    constexpr float kTimeWidth = 0.9f;
    constexpr float kAboveCards = 18;
    setContentSize(BMLayout::size());
    m_oOptions = options;
    // Starts below zero, so that his time runs only once the cards have risen.
    m_fTime = -kUntilSeen;
    options.herald->ask(options.own, "battle/drum.png", Text::WhatIsYourOrder);
    addCards();
    AudioMgr::sharedInstance().musicTroopReady();
    schedule({this, &OrderCall::keepTime});
    // Until he has given a command there is no bar, and without it keepTime() never ends the call.
    if (!Settings::sharedInstance().getBoolForKey(kHasOrdered)) return true;
    m_pTime = m_pCards->add(
        GroovedBar::create(kPlainBar, kTimeWidth * getWidth()),
        {.at = at(0.5f, OrderCards::kY) + Point{0, BMLayout::toUnits(OrderCards::kHeight + kAboveCards)}});
    // Fills the bar at once, before the first frame.
    keepTime(0);
    return true;
}

void OrderCall::addCards() {
    m_pCards = add(OrderCards::create({.looks = m_oOptions.looks,
                                       .ground = m_oOptions.ground,
                                       .canRun = true,
                                       .given = {this, [this](Command command) { end(command); }}}));
    // They lie at the same places also where he sees the field from the other side.
    if (m_oOptions.own == BattleSide::Defence) turnAround(*m_pCards);
    // Until they come he means his men, whom he has just touched. From then on each tap counts.
    riseFromBelow(*m_pCards, kUntilSeen);
}

// After 4 of the 10 seconds the bar stands at 60. The clock runs without a bar too, as remind()
// needs it.
void OrderCall::keepTime(float seconds) {
    constexpr float kAll = 100;
    m_fTime += seconds;
    if (m_pTime == nullptr) return;
    m_pTime->setPercent(kAll * (1 - std::max(m_fTime, 0.0f) / kPatience));
    if (m_fTime >= kPatience) end(std::nullopt);
}

void OrderCall::remind() {
    // Not before the cards are up, as they are still moving until then.
    if (m_fTime > 0) m_pCards->run(shake(10));
}

void OrderCall::end(std::optional<Command> given) {
    removeFromParent();
    // Only a command of his own counts, not time that ran out.
    if (given) Settings::sharedInstance().setValueForKey("1", kHasOrdered);
    // Whatever it is, they hear it first.
    const Command command = given.value_or(m_oOptions.dilemma.right);
    // When he was too late the herald shows the sign of the right command, while the callback
    // still gets none.
    m_oOptions.herald->answer(m_oOptions.own, getSign(command), given ? tellCommand(command) : Text::TooLate, true);
    m_oOptions.answered(given);
}
