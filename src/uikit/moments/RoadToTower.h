#pragma once

#include "engine/scene/Node.h"

/// The whole way to the Dawn Tower: what the player has passed, what comes next, and what it is all for. His
/// standard-bearer goes on towards it. So wide in units; it sits by the middle of its foot.
Ref<Node> createRoadToTower(float width);

/// Where it leads next.
struct RoadStation {
    /// The last one on the way there.
    int mission = 0;
    /// How many missions are left before he can win the tower back.
    int stepsLeft = 0;
};
RoadStation getNextOnRoad();
