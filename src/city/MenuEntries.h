#pragma once

#include <set>

/// The buttons of the top bar that the player has to earn, and those that only sometimes stand there. Each button has
/// its entry as its tag.
enum MenuEntry : int {
    kMissionsEntry = 13,
    kCopiesEntry = 14,
    kWarTrainingEntry = 15,
    kWelfareEntry = 16,
    kActivitiesEntry = 17,
    kRechargeEventEntry = 19,
    kBindingEntry = 20,
    kFanClubEntry = 21,
    kRatingEntry = 22,
    kRequestsEntry = 23,
    kBossEntry = 24,
    kRankingsEntry = 25,
    kSettingsEntry = 26,
};

/// What the main line's missions have earned so far.
std::set<int> getUnlockedEntries();
