/*
 * Walks the main line by id from kFindCastle to the last mission passed and gathers what each
 * unlocks, an id shared by several only once.
 */
#include "city/MissionUnlocks.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"

namespace {

/// Later ones unlock nothing.
constexpr int kLastMission = 17099;

// The one before the current mission, but no higher than 17099. At kFindCastle itself the current
// one counts already, so the walk is never empty there.
int getLastPassedMission() {
    const int current = Mission::getMissionPrimary()->getId();
    return current > kFindCastle ? std::min(current - 1, kLastMission) : current;
}

}  // namespace

std::set<int> getMissionUnlocks() {
    std::set<int> unlocks;
    for (int id = kFindCastle; id <= getLastPassedMission(); ++id) {
        const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(id);
        if (mission == nullptr) {
            LOG_DEBUG("There is no such mission");
            // A gap in the table ends the walk: missions behind it unlock nothing.
            break;
        }
        unlocks.insert(mission->getButtonUnlockId());
    }
    return unlocks;
}
