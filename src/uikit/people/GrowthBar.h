#pragma once

#include "engine/scene/Node.h"

/// How much a hero gains with each level, as a bar between the least and the most that one of his name can. It sits by
/// its centre.
Ref<Node> createGrowthBar(int heroId, float initialGrowth, float width);
