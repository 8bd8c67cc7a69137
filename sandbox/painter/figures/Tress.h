#pragma once

#include <span>
#include <vector>

#include "sandbox/painter/Brush.h"

namespace figure {

/// Lines from a root to a tip, with as many points each.
using Guides = std::vector<std::vector<Point>>;
/// Hair, or whatever falls like it: so many locks that follow the guides, from the first one to the last.
void tress(Brush& brush, const Ink& ink, const Guides& guides, int locks);
/// A closed outline that bends softly but for its tips: every other point is one, from the second on.
Brush& tufts(Brush& brush, std::span<const Point> points);

}  // namespace figure
