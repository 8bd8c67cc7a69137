#pragma once

#include "sandbox/painter/Ink.h"

class Brush;

namespace carving {

/// Cloth with a golden hem, which hangs in bows from the upper edge of a picture, down to a height.
void valance(Brush& brush, float foot, const Ink& cloth);

}  // namespace carving
