#pragma once

#include <vector>

#include "localdb/TextConfig.h"

class Node;

/// The entries of the bottom bar's menu, in the order in which the cities show them.
enum BottomEntryId : int {
    kMailEntry = 0,
    kMarketEntry = 1,
    kHeroEntry = 2,
    kTroopEntry = 3,
    kPackageEntry = 4,
    kAllianceEntry = 5,
    kFriendsEntry = 6,
    kRankEntry = 7,
    kSettingsEntry = 8,
    kMyTownEntry = 9,
    kFamousTownEntry = 10,
    kSearchEntry = 11,
};

struct BottomEntry {
    BottomEntryId id;
    /// Without the ending that tells whether it is pressed.
    const char* picture;
    Text name;
    /// What the mission that earns it carries.
    int unlock;
};

/// Null when there is none with this id.
const BottomEntry* findBottomEntry(int id);
/// What a root layer's bar shows of all that is unlocked, from left to right.
std::vector<const BottomEntry*> getBottomEntries(int rootTag);
/// What a tap on an entry does.
void openBottomEntry(BottomEntryId id);
