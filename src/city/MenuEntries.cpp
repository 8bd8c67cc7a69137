/*
 * Turns the unlock ids of the missions passed into entries of the top bar: id 1 opens five buttons
 * at once, 3 and 10 one each, others none.
 */
#include "city/MenuEntries.h"

#include "city/MissionUnlocks.h"

std::set<int> getUnlockedEntries() {
    enum { kWholeColumn = 1, kCopies = 3, kRankings = 10 };
    const std::set<int> unlocks = getMissionUnlocks();
    std::set<int> entries;
    if (unlocks.contains(kCopies)) entries.insert(kCopiesEntry);
    if (unlocks.contains(kWholeColumn)) {
        entries.insert({kMissionsEntry, kWarTrainingEntry, kWelfareEntry, kActivitiesEntry, kSettingsEntry});
    }
    if (unlocks.contains(kRankings)) entries.insert(kRankingsEntry);
    return entries;
}
