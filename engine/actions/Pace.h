#pragma once

#include "engine/scene/Node.h"

/// So fast go all actions of a node and its subtree from now on: 0.1 is slow motion, and 1 is as on the clock. Timers
/// go on as they do.
void setPace(Node& node, float pace);
