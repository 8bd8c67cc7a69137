#pragma once

#include <set>

/// The unlock ids of the main line's missions that the player has passed: each opens some of the bars' buttons. The
/// first mission gives what belongs to it at once.
std::set<int> getMissionUnlocks();
