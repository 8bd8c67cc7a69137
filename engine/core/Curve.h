#pragma once

#include <cstddef>
#include <vector>

#include "engine/core/Geometry.h"

/// From one point to the next.
inline constexpr size_t kBendPieces = 12;
/// A soft bend through all of these points, as short pieces.
std::vector<Point> soften(const std::vector<Point>& points);
/// Places along a line, each so far from the one before: from its first point to its last one.
std::vector<Point> walk(const std::vector<Point>& line, float step);
