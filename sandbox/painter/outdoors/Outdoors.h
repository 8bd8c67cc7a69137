#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Geometry.h"

class Brush;

/// Open country, painted pixel by pixel as a low sun shows it. Lengths are the brush's units.
namespace outdoors {

/// What the air looks like between its top and the horizon, and the light that stands in it.
struct Air {
    uint32_t top;
    uint32_t horizon;
    Point sun;
    uint32_t light;
};

/// Thin clouds all over an area, which become narrower towards the horizon at its foot.
void veil(Brush& brush, const Rect& area, const Air& air, unsigned seed);
/// One with a flat foot, heaped up by the wind.
void cloud(Brush& brush, Point foot, float size, const Air& air, unsigned seed);
/// Several of them, each so large at most, anywhere in an area.
void clouds(Brush& brush, const Rect& area, const Air& air, unsigned seed, float size);

/// Mountains that fill an area from its foot up, with spurs, gullies and snow where their tops are pale.
struct Range {
    unsigned seed;
    /// Of their tops, and of the air at their foot.
    uint32_t light;
    uint32_t dark;
    /// Up to which share of the area they may rise at each place across; everywhere up to its top without it.
    std::function<float(float x)> reachAt = {};
};
void range(Brush& brush, const Rect& area, const Range& range);

/// Soil that lies below a line and comes nearer from there on: its tufts and stones grow towards the area's foot.
struct Soil {
    uint32_t far;
    uint32_t near;
    /// Where it begins at each place across.
    std::function<float(float x)> crestAt;
    /// So far below its crest the ground is as near as it gets.
    float depth;
    /// Across, where whoever looks stands.
    float middle = 0;
};
void soil(Brush& brush, const Rect& area, const Soil& soil);

/// Trees side by side, which stand anywhere in an area; the farther back, the smaller and paler they are.
struct Wood {
    unsigned seed;
    uint32_t light;
    uint32_t dark;
    /// Of the air between them and whoever looks.
    uint32_t haze;
    /// Of the nearest ones.
    float high;
    int count;
    bool areFirs = false;
};
void wood(Brush& brush, const Rect& area, const Wood& wood);

/// Water that fills an area from the horizon at its top, and shows the air above it.
void water(Brush& brush, const Rect& area, const Air& air, uint32_t deep);

}  // namespace outdoors
