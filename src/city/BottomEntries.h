#pragma once

#include <span>

#include "localdb/TextConfig.h"

/// What the bottom bar leads to.
enum BottomEntryId : int {
    kMailEntry = 0,
    kMarketEntry = 1,
    kHeroEntry = 2,
    kTroopEntry = 3,
    kPackageEntry = 4,
    kAllianceEntry = 5,
    kFriendsEntry = 6,
};

struct BottomEntry {
    BottomEntryId id;
    /// Without the ending that tells whether it is pressed.
    const char* picture;
    Text name;
    /// What the mission that earns it carries.
    int unlock;
    void (*open)();
};

/// All of them from left to right, in the order in which the missions earn them.
std::span<const BottomEntry> getBottomEntries();
/// Whether the missions have led there, or the player himself has got there.
bool isEarned(const BottomEntry& entry);
