#pragma once

#include "base/SessionSingleton.h"
#include "model/guide/Mission.h"

/// The missions of the day whose reward wasn't taken yet.
class DailyMissions : public Object, public SessionSingleton<DailyMissions> {
public:
    RECORDS(Mission, DaliyMission)
    /// There were some today, and nothing is left of them.
    FIELD(bool, AllDone)
    void saveMissionDaliy(const Ref<Mission>& mission) { m_vecDaliyMission.push_back(mission); }
    /// Of two with one id the later one.
    void removeMissionDaliy(int id);
    /// Those that are done.
    int countFinished() const;
};
