#include "sandbox/painter/carving/Table.h"

#include "sandbox/painter/Brush.h"

namespace carving {

using sculpture::Stuff;

Stuff silk(uint32_t color) {
    return {.kind = Stuff::Kind::Leather, .colour = sculpture::colour(color), .gloss = 1};
}

Stuff pearl(uint32_t color) {
    return {.kind = Stuff::Kind::Skin, .colour = sculpture::colour(color), .gloss = 1};
}

void show(Brush& brush, const sculpture::Sculpture& things, Point foot, float scale, float half) {
    brush.keepPlain();
    brush.soft(3, [&] { brush.ellipse(foot + Point{0.06f * half, 0}, half, 0.26f * half).fill(0x06040e, 0.55f); });
    things.paint(brush, foot, scale);
}

}  // namespace carving
