#pragma once

#include <initializer_list>

#include "engine/core/Geometry.h"

class Brush;

/// What kings own. Each stands on the lower edge of 100 by 100 units.
namespace carving {

/// Of gold and velvet, closed by arches.
void crown(Brush& brush);
/// The same on a cushion, which lies on marble.
void enthronedCrown(Brush& brush);
/// With a high back, lions' paws and a crown above, on steps of marble with a carpet.
void throne(Brush& brush);

/// Round steps of marble with golden edges: half as wide and as high above the foot as told.
void dais(Brush& brush, Point foot, std::initializer_list<Size> steps);

}  // namespace carving
