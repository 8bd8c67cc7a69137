#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

class Brush;

/// Light that fills a place.
namespace light {

void glow(Brush& brush, Point at, float radius, uint32_t color, float opacity = 0.8f);
/// Beams that fall from a light, in 100 by 100 units.
void rays(Brush& brush, Point from, uint32_t color, float opacity);
/// Flames as wide as this, which rise from a place.
void fire(Brush& brush, Point foot, float width, float height);

}  // namespace light
