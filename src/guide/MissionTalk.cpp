#include "guide/MissionTalk.h"

#include <algorithm>

#include "guide/MissionWay.h"
#include "model/guide/Mission.h"

namespace {

/// Whoever goes on sooner hasn't read her words: he hears them once more, but not before she was silent for a while.
constexpr double kReadSeconds = 1.5;
constexpr double kSilentSeconds = 8;
/// Whoever has come back and does nothing for so long wonders what comes next.
constexpr double kBackSeconds = 2;

}  // namespace

void MissionTalk::prepare(Text words) {
    m_eWords = words;
    m_bTells = false;
}

void MissionTalk::begin() {
    m_bTells = true;
    m_oBegan.restart();
}

void MissionTalk::end() {
    if (m_bTells && m_oBegan.seconds() > kReadSeconds) MissionWay::setTold();
    prepare(Text::None);
    m_oSilent.restart();
}

void MissionTalk::followHim(const GuideSight& shown, double idleSeconds) {
    if (findWayOut() != nullptr || findThing(Thing::Missions) != nullptr) {
        m_oBack.restart();
        if (!MissionWay::isFollowed()) MissionWay::setStrayed(true);
        return;
    }
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const bool hasTime = std::min(idleSeconds, m_oBack.seconds()) >= kBackSeconds;
    if (!hasTime || !MissionWay::hasStrayed() || m_eWords != Text::None || shown.node == nullptr ||
        mission->getStatus() == MissionStatus::Finished)
        return;
    m_bCalls = true;
    if (m_oSilent.seconds() < kSilentSeconds) return;
    MissionWay::setStrayed(false);
    const int id = mission->getId();
    if (shown.line == Text::None && !MissionWay::isTold() && !isLedAtOnce(id)) prepare(getExplanation(id));
}
