#pragma once

#include "engine/scene/Node.h"

/// The long way of the main line, from the player's castle to the Dawn Tower: what lies behind him, what comes next,
/// and what it is all for. So wide in units; it sits by its middle.
Ref<Node> createRoadToTower(float width);
