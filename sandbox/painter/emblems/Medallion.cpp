/*
 * Paints a riveted ring with an enamel disc from the outside in, each smaller circle over the
 * last, so a caller adds its sign afterwards.
 */
#include "sandbox/painter/emblems/Medallion.h"

#include <cmath>

#include "sandbox/painter/Brush.h"

namespace surface {

void medallion(Brush& brush, const Ink& ring, const Ink& enamel) {
    brush.ellipse({54, 92}, 40, 8).fillOut(0, 0, 0.7f, 0);
    brush.circle({50, 48}, 46).shade(ring, 3);
    brush.circle({50, 48}, 42).line(ring.light, 1.6f, 0.8f);
    brush.circle({50, 48}, 35.5f).fill(ring.dark);
    brush.circle({50, 48}, 33).fillOut(enamel.light, enamel.middle).fillDown(enamel.middle, enamel.dark, 0.75f);
    brush.circle({50, 48}, 33).hollow(4, 0.5f);
    // Light falls on it from the upper left.
    brush.arc({50, 48}, 28, 190, 280).line(0xffffff, 3.5f, 0.4f);
    // Eight rivets, 45 degrees apart; the added half step starts them at 22.5, which keeps the top
    // and the sides free.
    for (int i = 0; i < 8; ++i) {
        const float turn = 0.7854f * (static_cast<float>(i) + 0.5f);
        const Point at = Point{50, 48} + Point{std::cos(turn), std::sin(turn)} * 40.3f;
        brush.circle(at, 3).fill(ring.dark);
        brush.circle(at - Point{0.6f, 0.7f}, 2).fill(ring.light);
    }
}

}  // namespace surface
