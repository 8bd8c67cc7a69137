#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/DioramaParts.h"

class Brush;

/// Halls, streets and gates built in space, which fill a page and lie in the light of its hour.
namespace room {

/// A fire, a candle or a window. It reaches so far in the picture.
struct Lamp {
    Point at;
    float reach;
    uint32_t color;
};
/// What lies beyond all lamps is seen in this colour; white is full daylight.
struct Mood {
    uint32_t dusk;
    std::vector<Lamp> lamps = {};
};

/// How a diorama lies on a page.
struct Stage {
    /// Where the middle of its ground is seen, and how many units of the page make one of it.
    Point foot;
    float size;

    Point see(diorama::Place at) const { return foot + Point{at.x, 0.53f * at.near - 0.848f * at.up} * size; }
};
void show(Brush& brush, const diorama::Diorama& art, const Stage& stage, const Mood& mood);

/// An opening with a round top: from the middle of its foot so far to both sides, and up to where it gets round.
struct Opening {
    diorama::Place foot;
    float half;
    float height;

    float topAt(float x) const;
};
/// As broad, as thick and as high as told, with a way through; its stones lie around it.
void wallAround(diorama::Diorama& art, const Opening& way, diorama::Place size, const diorama::Matter& walls,
                const diorama::Matter& trim);
/// On a wall, with its fire.
void torch(diorama::Diorama& art, diorama::Place at);
void candle(diorama::Diorama& art, diorama::Place foot, float height);

// What lies on tables.
void letter(diorama::Diorama& art, diorama::Place at, float turn);
void book(diorama::Diorama& art, diorama::Place at, float turn, const Ink& cloth);
void scroll(diorama::Diorama& art, diorama::Place at, float turn);
void crown(diorama::Diorama& art, diorama::Place at, float size);
void inkpot(diorama::Diorama& art, diorama::Place at);

/// Hangs down from its upper edge, with a golden hem and a sign.
void hanging(diorama::Diorama& art, diorama::Place top, Size size, const Ink& cloth);

}  // namespace room
