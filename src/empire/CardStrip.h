#pragma once

#include <vector>

#include "engine/scene/Node.h"

/// Cards side by side on a strip, as high as it. The player drags them when there are many.
Ref<Node> createCardStrip(const std::vector<Ref<Node>>& cards, float height);
