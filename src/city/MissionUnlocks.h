#pragma once

#include <set>

/// The unlock ids of the main line's missions that the player has passed: each opens some of the bars' buttons. The
/// first mission gives what belongs to it at once.
std::set<int> getMissionUnlocks();
/// What the mission brought whose reward was taken last; 0 for nothing.
int getLastUnlock();
