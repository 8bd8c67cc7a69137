#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "uikit/moments/LevelNews.h"

/// A panel of this size that tells what a new level brings. What the player has now leaps out of it into the light; in
/// its foot stands what comes next. It sits by its middle.
Ref<Node> createLevelGifts(const std::vector<LevelGain>& gains, Size size);
