/*
 * Keeps the main line's mission as one state for the session and hands it out as copies. A change
 * to a copy counts only after save or setMissionPrimary stores it.
 */
#include "model/guide/Mission.h"

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "model/guide/MissionIds.h"

namespace {

/// Stands for the main line's mission until one is known.
constexpr int kNoMissionYet = 1'000'000;

MissionState& current() {
    static MissionState& state = ofSession<MissionState>();
    return state;
}

}  // namespace

Ref<Mission> Mission::getMissionPrimary() {
    auto mission = create();
    mission->setId(current().id != 0 ? current().id : kNoMissionYet);
    mission->setLastTime(current().lastTime);
    mission->setStatus(current().isFinished ? MissionStatus::Finished : MissionStatus::Open);
    return mission;
}

void Mission::setMissionPrimary(const MissionState& state) {
    current() = state;
}

bool Mission::save() const {
    if (m_Type != MissionType::Primary) return false;
    // Any status but Open is stored as finished.
    setMissionPrimary({m_Id, m_LastTime, m_Status != MissionStatus::Open});
    LOG_DEBUG("missionId:%d, isFinish:%d", m_Id, m_Status != MissionStatus::Open);
    return true;
}

// Before a mission is known the id is 1000000, above 17015, so this gives false.
bool isLedByHand() {
    return Mission::getMissionPrimary()->getId() <= kWinWithRiders;
}

bool isMissionOpen(int mission) {
    const Ref<Mission> primary = Mission::getMissionPrimary();
    return primary->getId() == mission && primary->getStatus() != MissionStatus::Finished;
}
