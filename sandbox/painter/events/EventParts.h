#pragma once

#include "sandbox/painter/Brush.h"

namespace event {

void sky(Brush& brush, uint32_t top, uint32_t horizon, Point light, uint32_t color);

enum class Laid { Slabs, Boards };
/// The floor of a room, which comes nearer from the foot of its walls on, in the light of its middle.
void floor(Brush& brush, float top, uint32_t light, uint32_t dark, Laid laid = Laid::Slabs);
/// A long one that leads to what stands in the middle, as broad there as told.
void carpet(Brush& brush, float top, float width, const Ink& cloth);

struct Strewn {
    Point at;
    void (*thing)(Brush&);
};

/// He has something for everybody, and shows it with an open hand: 100 units wide and 130 high.
void merchant(Brush& brush);
/// Too bright to have an edge.
void sun(Brush& brush, Point at, float size);
/// A dark hall between pillars below high arches, with light in its middle.
void vault(Brush& brush, const Ink& ink);
/// Townspeople in a row who cheer, but for a gap in their middle.
void crowd(Brush& brush, float foot, float high, float gap);
void confetti(Brush& brush);
inline constexpr float kNearScene = 600;

}  // namespace event
