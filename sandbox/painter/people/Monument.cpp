/*
 * Paints a hero as a golden statue on a marble plinth, with a soft shadow on the ground. Plinth
 * and body go into one Sculpture, and only what was added after the plinth is cast in metal.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"

using namespace ink;

namespace people {

namespace {

using namespace sculpture;
using sculpture::Place;

/// In centimetres.
constexpr float kPlinth = 62;

// Base, shaft and top reach from 0 to kPlinth, where the statue is put. Rings and cloth are 39
// wide against the shaft's 38, so they show on its outside.
void putPlinth(Sculpture& sculpture, const Place& ground, const Ink& cloth) {
    const Chisel marble(sculpture.add(ground, matter::leather(0xd8cfc4)));
    marble.cone({0, 5, 0}, {50, 5, 50}, 1, 2)
        .cone({0, kPlinth / 2, 0}, {38, kPlinth / 2 - 4, 38}, 0.94f, 1)
        .cone({0, kPlinth - 4, 0}, {44, 4, 44}, 1, 2);
    const Chisel gold(sculpture.add(ground, matter::metal(matter::kGold)));
    for (const float high : {13.0f, kPlinth - 11}) gold.ring({0, high, 0}, {39, 1.8f, 39}, 2);
    // In the colour of whom he serves.
    Chisel(sculpture.add(ground, matter::cloth(cloth.middle))).cone({0, kPlinth / 2 + 1, 0}, {39, 12, 39}, 0.97f, 1);
}

}  // namespace

void monument(Brush& brush, int picture) {
    /// With what he holds up.
    constexpr float kWhole = 300;
    const Point foot{0.46f * brush.width(), 0.9f * brush.height()};
    // Whole and plinth together fit above the foot: on a brush 200 high the foot is at 180, the
    // scale 0.6 and the plinth 37.2 high.
    const float scale = foot.y / kWhole;
    brush.soft(4 * scale, [&] {
        brush.ellipse(foot + Point{22, 2} * scale, 62 * scale, 17 * scale).fill(0x182446, 0.42f);
    });
    Looks looks = looksOfHero(picture);
    looks.hold = Looks::Hold::Upright;
    looks.cape = nullptr;
    looks.isAfar = true;
    Sculpture sculpture;
    putPlinth(sculpture, Place().at({}, {.nod = 16}), *looks.cloth);
    // Must be taken between plinth and body, or the cast would gild the marble or miss part of
    // him.
    const size_t first = sculpture.count();
    Bones bones = poseOf(looks, Extent::Whole);
    bones.look({.aside = -12});
    bones.moveTo(Place({0, kPlinth, 0}).at({}, {.aside = 14}));
    somebody(sculpture, bones, looks, Extent::Whole);
    sculpture.cast(first, matter::metal(0xf2b444));
    sculpture.paint(brush, foot, scale);
}

}  // namespace people
