#pragma once

#include <functional>
#include <initializer_list>

#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"

class Brush;
struct Ink;

// What scenes outside are put together from.

namespace outside {

/// What lies below the horizon keeps the lower colour.
void sky(Brush& brush, uint32_t top, uint32_t bottom, float horizon = 65);
void frostedPine(Brush& brush);

/// Wide land at some hour. Its places count 768 across, as those of all great landscapes.
struct Open {
    /// From its top over the middle to the horizon.
    uint32_t sky[3];
    Point sun;
    float sunSize;
    uint32_t sunColor;
    panorama::Light clouds;
    panorama::Light mountains;
    panorama::Light ground;
    /// What falls on trees and buildings, and how much of it.
    uint32_t tint;
    float haze = 0.14f;
    void (*tree)(Brush& brush) = plant::pine;
    /// Deep water in place of the ground.
    uint32_t sea = 0;
};

void open(Brush& brush, const Open& land, const std::function<void()>& more);
/// Something that stands there in the hour's light, painted in 100 by 100 units.
void stand(Brush& brush, const Open& land, Point foot, float size, const std::function<void()>& paint);

/// Land up to these points, from the left to the right.
Brush& land(Brush& brush, std::initializer_list<Point> tops, uint32_t top, uint32_t bottom);
void smoke(Brush& brush, Point from, uint32_t color);
void flag(Brush& brush, Point foot, float height, const Ink& cloth);
/// It splits on its way down, and gets thinner.
void lightning(Brush& brush, Point from, float length, float lean, uint32_t color);
/// Nothing but the outline of a thing.
void outlineOf(Brush& brush, const Rect& place, void (*thing)(Brush&), uint32_t color);
/// Spears of many, as far as one sees.
void spears(Brush& brush, float foot, float high, uint32_t color, float from = 0);

}  // namespace outside
