#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "uikit/moments/LevelNews.h"

/// What a new level brings stands side by side on the ground, so large in all, each with its name on a plate. What is
/// new grows into the light. It sits by its middle.
Ref<Node> createLevelGifts(const std::vector<LevelGain>& gains, Size size);
