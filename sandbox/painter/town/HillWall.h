#pragma once

#include "sandbox/painter/town/TownGround.h"

namespace scenery {

/// A wall of dry stones holds the hill in front, as far as it is seen.
void faceHill(Brush& brush, const TownGround::Hill& hill);

}  // namespace scenery
