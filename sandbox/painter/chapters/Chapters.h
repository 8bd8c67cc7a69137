#pragma once

#include <vector>

#include "engine/core/Geometry.h"

namespace chapters {

/// Where the gates of a chapter lie on its painted ground, in cells, from the first one to its master's.
const std::vector<Point>& getGates(int chapter);

/// Where a gate lies on the picture of the road ahead, by fractions of it from its upper left corner.
Point getStopAhead(size_t stop, size_t count);

}  // namespace chapters
