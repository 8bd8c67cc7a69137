#pragma once

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/outdoors/Backdrop.h"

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

/// What a scene measures across.
constexpr float kWidth = backdrop::kRight - backdrop::kLeft;
/// Where what lies on the ground goes to, from its near edge on.
Point endOf(float top);
/// Boards that run towards us.
void floor(Brush& brush, float top, uint32_t far, uint32_t near);
/// The same of stone.
void pavement(Brush& brush, float top, uint32_t far, uint32_t near);
/// Timber and plaster, with the gable or the long side of its roof towards us.
void houseFront(Brush& brush, const Rect& wall, const Ink& roof, bool hasGable);

}  // namespace place
