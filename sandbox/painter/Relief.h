#pragma once

#include "engine/core/Geometry.h"

class Brush;

/// What walls and floors are made of. It is laid over the colour that they have already: whatever looks towards a light
/// gets brighter, and the rest darker. Lengths are the brush's units.
namespace relief {

/// Where no lamp is near, the day falls in from the upper left.
inline constexpr Point kDaylight{-400, -500};

/// Hewn stones in courses that are so high.
void stones(Brush& brush, const Rect& area, float course, Point light = kDaylight);
/// Upright boards, so broad.
void panels(Brush& brush, const Rect& area, float board, Point light = kDaylight);
/// Boards of a floor, which run to a place far behind it and are so broad at its near edge.
void floorboards(Brush& brush, const Rect& area, Point end, float board);
/// The same of slabs.
void slabs(Brush& brush, const Rect& area, Point end, float slab);

}  // namespace relief
