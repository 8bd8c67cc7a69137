#pragma once

#include "uikit/Detour.h"

class MissionPrimaryCfg;

// More men for a fight.

/// To more soldiers; nowhere when none can be trained now.
Detour trainMore();
/// The same, but to the infirmary while many are there.
Detour gatherMen();
/// To the infirmary where more are injured than could fight; nowhere else.
Detour healMost();
/// The player goes to train more men for his mission's battle: he is shown how until some have come.
void awaitMoreMen(int count = 0);
/// So many of those whom he was told to train still lack.
int countAwaitedMen();
/// What he does before a mission's battle; nowhere where he is strong enough to fight it.
Detour findBeforeBattle(const MissionPrimaryCfg& mission);
