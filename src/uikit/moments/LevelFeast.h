#pragma once

#include "engine/scene/Node.h"

/// The day on which the player has reached a level: his town as it has grown, and before it himself among his people
/// and heroes. Each of five levels is celebrated in its own way, and he wears something better from level to level. It
/// fills the window; all that matters stands above this height.
Ref<Node> createLevelFeast(int level, float foot);
