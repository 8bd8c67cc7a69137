/*
 * Searches the day's missions by id to remove one, and counts the finished ones.
 */
#include "model/guide/DailyMissions.h"

#include <algorithm>

void DailyMissions::removeMissionDaliy(int id) {
    const auto last = std::find_if(m_vecDaliyMission.rbegin(), m_vecDaliyMission.rend(),
                                   [id](const Ref<Mission>& mission) { return mission->getId() == id; });
    // base() points one element behind, so next steps on first to erase the found one itself.
    if (last != m_vecDaliyMission.rend()) m_vecDaliyMission.erase(std::next(last).base());
}

int DailyMissions::countFinished() const {
    return static_cast<int>(std::ranges::count_if(m_vecDaliyMission, [](const Ref<Mission>& mission) {
        return mission->getStatus() == MissionStatus::Finished;
    }));
}
