#include "guide/Patience.h"

#include <algorithm>
#include <set>

#include "base/Lifetime.h"
#include "guide/MissionWay.h"
#include "model/guide/Mission.h"

namespace {

constexpr double kAnswerSeconds = 1;
/// Until the player has seen what he has pressed, or what was pressed for him.
constexpr double kEffectSeconds = 3;
/// Until the mission's banner has come to an open page: then nobody has to leave it.
constexpr double kArrivalSeconds = 0.25;
/// Until those who march off in a window have gone: it closes by itself.
constexpr double kLeavingSeconds = 2.5;
/// A page gives way to her words first.
constexpr double kWordsSeconds = 0.6;
/// Whoever does nothing for so long has forgotten how it goes.
constexpr double kHesitationSeconds = 5;
/// A reward that waits on a page is no riddle.
constexpr double kRewardSeconds = 8;
/// Whoever knows what is shown on a map, and has turned away from it, has something else to do.
constexpr double kOwnWaySeconds = 20;

std::set<Thing>& getLearnt() {
    static std::set<Thing>& learnt = ofSession<std::set<Thing>>();
    return learnt;
}

}  // namespace

Patience::Patience(const double& now)
    : m_oShown(now), m_oTouched(now), m_oFree(now), m_oOwnWay(now, kEffectSeconds), m_oPressed(now) {}

bool Patience::isOnOwnWay() const {
    return m_oOwnWay.seconds() < kEffectSeconds;
}

void Patience::notePress(const Node* shown, Thing thing) {
    getLearnt().insert(thing);
    m_pPressed = shown;
    m_oPressed.restart();
}

bool Patience::isAnswering(const Node* shown) const {
    return shown != nullptr && m_pPressed == shown && m_oPressed.seconds() < kAnswerSeconds;
}

double Patience::getIdleSeconds() const {
    return std::min({m_oShown.seconds(), m_oTouched.seconds(), m_oFree.seconds()});
}

bool Patience::isTooEarly(const GuideSight& sight) const {
    const double shown = m_oShown.seconds();
    if (MissionWay::isPressed(sight.thing) && shown < kEffectSeconds) return true;
    // Nobody is sent away from free prizes.
    if (sight.thing == Thing::Back && (shown < kArrivalSeconds || isThingThere(Thing::FreeDraw))) return true;
    if (sight.thing == Thing::Close && shown < kLeavingSeconds) return true;
    return sight.line != Text::None && findWayOut() != nullptr && shown < kWordsSeconds;
}

Help Patience::getHelp(const GuideSight& sight, bool isCalled) const {
    if (sight.node == nullptr || isAnswering(sight.node) || sight.isChoice || sight.isPressedForHim())
        return Help::None;
    // What he is asked is his to answer.
    if (sight.thing == Thing::Close && findThing(Thing::Ok) != nullptr) return Help::None;
    if (sight.thing == Thing::Plot) return Help::Hand;
    // He looks where the arrow stands that he has asked for.
    if (!sight.isStrict && isThingThere(Thing::SoughtPlace)) return Help::None;
    if (isTooEarly(sight)) return Help::None;
    const bool isOnPage = findWayOut() != nullptr;
    const bool isReward = sight.thing == Thing::Banner && isOnPage &&
                          Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
    const bool isKnown = sight.thing != Thing::None && getLearnt().contains(sight.thing);
    const bool isSought = !isKnown && !isReward && MissionWay::isFollowed();
    const bool isLeft = isKnown && !isOnPage && !MissionWay::isFollowed();
    const double patience = isReward ? kRewardSeconds : isLeft ? kOwnWaySeconds : kHesitationSeconds;
    const bool needsHand = sight.isStrict || isSought || (isCalled && !isLeft) || getIdleSeconds() > patience;
    return needsHand ? Help::Hand : Help::Glow;
}
