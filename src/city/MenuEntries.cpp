#include "city/MenuEntries.h"

#include "city/MissionUnlocks.h"

std::set<int> getUnlockedEntries() {
    enum { kWholeColumn = 1, kCopies = 3 };
    const std::set<int> unlocks = getMissionUnlocks();
    std::set<int> entries;
    if (unlocks.contains(kCopies)) entries.insert(kCopiesEntry);
    if (unlocks.contains(kWholeColumn)) {
        entries.insert({kMissionsEntry, kWarTrainingEntry, kWelfareEntry, kActivitiesEntry});
    }
    return entries;
}
