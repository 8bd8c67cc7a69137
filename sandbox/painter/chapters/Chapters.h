#pragma once

#include <vector>

#include "engine/core/Geometry.h"

namespace chapters {

/// Where the gates of a chapter lie on its painted ground, in cells, from the first one to its master's.
const std::vector<Point>& getGates(int chapter);

}  // namespace chapters
