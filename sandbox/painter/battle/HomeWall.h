#pragma once

class Brush;

/// The player's own town and its wall, as whoever comes to its gate sees it.
namespace home {

/// The houses behind it, 900 by 540.
void town(Brush& brush);
/// Two towers and what stands on both sides of them at such a stage, as large: first stakes, then walls. The way in is
/// open, in the middle.
void wall(Brush& brush, int stage);
/// It leads from there to whoever looks, 460 by 500.
void road(Brush& brush);
/// What closes it, 170 by 220: whole, or so many times rammed.
void gate(Brush& brush, int blows);

}  // namespace home
