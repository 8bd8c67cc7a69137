#pragma once

#include <string>

#include "engine/scene/Node.h"

/// The last part of the main line's long way to the Dawn Tower: what the player has done last, what comes next, and
/// what it is all for. His standard-bearer goes on towards it. So wide in units; it sits by the middle of its foot.
Ref<Node> createRoadToTower(float width);

/// Where it leads next.
struct RoadStation {
    /// What he has to do now. Empty when only the tower is left.
    std::string step;
    /// The last one on the way there.
    int mission = 0;
    /// Who is to be met there, in front of a scene; or the tower itself.
    const char* figure = "";
};
RoadStation getNextOnRoad();
