#pragma once

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

/// The last part of the main line's long way to the Dawn Tower: what the player has done last, what comes next, and
/// what it is all for. His standard-bearer goes on towards it. So wide in units; it sits by the middle of its foot.
Ref<Node> createRoadToTower(float width);
/// The name of what comes next there. None when only the tower is left.
Text getNextOnRoad();
