#pragma once

#include "sandbox/painter/carving/Carving.h"

namespace carving {

/// Cut stones, which break the light. Half as wide as told.
void putBrilliant(Sculpture& things, const Place& place, float size, uint32_t color);
/// With six sides and two ends, half as high as told.
void putCrystal(Sculpture& things, const Place& place, float wide, float high, uint32_t color);

}  // namespace carving
