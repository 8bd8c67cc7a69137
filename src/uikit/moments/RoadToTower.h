#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// The whole way to the Dawn Tower: what the player has passed, what comes next, and what it is all for. His
/// standard-bearer goes on towards it. So wide in units; it sits by the middle of its foot.
Ref<Node> createRoadToTower(float width);

/// The missions that end at the stations that are still ahead of him; none for whoever has gone all of it.
std::vector<int> getStationsAhead();
/// The first of them, or 0.
int getNextOnRoad();
/// What he has to do first, in a few words.
std::string nameNextOnRoad();
