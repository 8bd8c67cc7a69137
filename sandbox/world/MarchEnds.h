#pragma once

#include "sandbox/world/March.h"

// What becomes of a march that has arrived. Whoever watches it at his client sees the way home; else it is over at
// once.

/// It stays, fights, robs, or finds nothing. Returns the reply's status.
int endMarch(World& world, const March& march, bool isWatched, marchEnd& reply);
/// All who have come to the battle learn what became of it.
int endBattle(World& world, int64_t battleId, bool isWatched, battleEnd& report);
/// What a scout's report is called by those who sent him, and by those whom he watched.
struct ScoutResult {
    int own;
    int foreign;
};
ScoutResult endScouting(World& world, const March& march, bool isWatched, scoutEnd& reply);
/// Does whichever of these is due where no client asks, and tells whom it concerns.
void settle(World& world, const March& march);
