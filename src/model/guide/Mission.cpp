#include "model/guide/Mission.h"

#include "base/BMLog.h"
#include "model/activities/WelfareMgr.h"

namespace {

/// Stands for the main line's mission until one is known.
constexpr int kNoMissionYet = 1'000'000;

}  // namespace

Ref<Mission> Mission::getMissionPrimary() {
    const WelfareMgr* welfare = WelfareMgr::sharedInstance();
    if (welfare == nullptr) return nullptr;
    const MissionState& state = welfare->getMissionPrimary();
    auto mission = create();
    mission->setId(state.id != 0 ? state.id : kNoMissionYet);
    mission->setLastTime(state.lastTime);
    mission->setStatus(state.isFinished ? MissionStatus::Finished : MissionStatus::Open);
    return mission;
}

bool Mission::save() const {
    WelfareMgr* welfare = WelfareMgr::sharedInstance();
    if (welfare == nullptr || m_Type != MissionType::Primary) return false;
    const MissionState state{m_Id, m_LastTime, m_Status != MissionStatus::Open};
    welfare->setMissionPrimary(state);
    LOG_DEBUG("missionId:%d, isFinish:%d", state.id, state.isFinished);
    return true;
}
