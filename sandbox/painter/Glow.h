#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

class Brush;

/// Light that fills a place.
namespace light {

void glow(Brush& brush, Point at, float radius, uint32_t color, float opacity = 0.8f);
/// Beams that fall from a light, in 100 by 100 units.
void rays(Brush& brush, Point from, uint32_t color, float opacity);
/// Beams all around a low sun or a star, for pictures of 768 by 1024. They wander where nothing but sky is, which ends
/// at this height; by day birds cross it.
struct Sunbeams {
    Point from;
    uint32_t color;
    uint32_t farColor;
    float opacity;
    float skyEnd;
    int count = 15;
    float length = 820;
    bool isDay = true;
};
void sunbeams(Brush& brush, const Sunbeams& beams);
/// Flames as wide as this, which rise from a place.
void fire(Brush& brush, Point foot, float width, float height);

}  // namespace light
