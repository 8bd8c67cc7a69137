#pragma once

#include <utility>
#include <vector>

#include "sandbox/painter/town/Settlement.h"

/// The wall around the player's town.
namespace scenery {

/// Its straight pieces behind the town, or those in front of it, the farthest first.
std::vector<std::pair<Point, Point>> piecesOf(const settlement::Line& wall, bool isFar);
std::vector<Point> towersOf(const settlement::Line& wall, bool isFar);

/// Stakes are the first wall; it gets towers as the town grows, with a gap for the gate.
void fence(Brush& brush, const settlement::Line& wall, bool isFar, int growth);
/// The half of the great wall behind the town, or the one in front of it, from the gate clockwise.
void fortify(Brush& brush, const settlement::Line& wall, bool isFar);
/// A way in, as long as there is no gate.
void breach(Brush& brush);
/// The river leaves the town below the wall.
void sluice(Brush& brush, Point at);

}  // namespace scenery
