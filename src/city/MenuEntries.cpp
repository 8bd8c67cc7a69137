#include "city/MenuEntries.h"

#include <algorithm>

#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/Mission.h"

namespace {

constexpr int kFirstMission = 17000;
/// Later ones unlock nothing.
constexpr int kLastMission = 17099;

/// The first mission gives what belongs to it at once.
int getLastPassedMission() {
    const int current = Mission::getMissionPrimary()->getId();
    return current > kFirstMission ? std::min(current - 1, kLastMission) : current;
}

}  // namespace

std::set<int> getUnlockedEntries() {
    enum { kWholeColumn = 1, kCopies = 3 };
    std::set<int> entries;
    for (int id = kFirstMission; id <= getLastPassedMission(); ++id) {
        const Ref<MissionPrimaryCfg> mission = MissionPrimaryCfg::createById(id);
        if (mission == nullptr) break;
        if (mission->getButtonUnlockId() == kCopies) entries.insert(kCopiesEntry);
        if (mission->getButtonUnlockId() != kWholeColumn) continue;
        entries.insert({kMissionsEntry, kWarTrainingEntry, kWelfareEntry, kActivitiesEntry});
    }
    return entries;
}
