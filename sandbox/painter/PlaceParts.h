#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

class Brush;

/// What rooms and streets are put together from, in the units of `backdrop`.
namespace place {

constexpr uint32_t kFirelight = 0xffb25a;

/// Large stones, row upon row.
void wall(Brush& brush, uint32_t top, uint32_t foot, float high = 100);
/// A window or a door, to be filled.
Brush& arch(Brush& brush, float middle, float half, float top, float foot);
/// Full of books.
void shelf(Brush& brush, const Rect& place);
/// An iron hand with a torch, on a wall.
void sconce(Brush& brush, Point at);
/// Houses with their windows lit, which stand on this line.
void townAtNight(Brush& brush, float foot, uint32_t shade);
/// Round stones in the ground, larger where they are near.
void cobbles(Brush& brush, float top, uint32_t stone, uint32_t gap);

}  // namespace place
