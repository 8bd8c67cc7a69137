#pragma once

class Brush;

/// The young town's wall, as whoever comes to its gate sees it.
namespace home {

/// The houses behind it, 900 by 440.
void town(Brush& brush);
/// Stakes on both sides of two towers, as large. The way in is open, in the middle.
void wall(Brush& brush);
/// What closes it, 150 by 150: whole, or so many times rammed.
void gate(Brush& brush, int blows);

}  // namespace home
