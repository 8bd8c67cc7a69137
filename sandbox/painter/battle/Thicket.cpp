/*
 * Paints a bush with a robber in it, and eyes that look out of the dark.
 */
#include "sandbox/painter/battle/Thicket.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Ink.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/people/People.h"

namespace thicket {

void bush(Brush& brush) {
    constexpr int kHornedRobber = 201'129'010;
    // He is painted first, so that the larger bush covers all but what sticks out.
    brush.within({-26, -8, 100, 100}, [&] { people::fighter(brush, kHornedRobber, people::Pose::Sits); });
    brush.within({-28, -50, 156, 156}, [&] { plant::bush(brush); });
}

void eyes(Brush& brush) {
    for (const Point at : {Point{22, 70}, Point{36, 71}, Point{62, 62}, Point{76, 61}}) {
        // It is dark between the leaves.
        brush.ellipse(at, 11, 11).fillOut(0x0a1408, 0x0a1408, 0.95f, 0);
        brush.ellipse(at, 6, 5).fillOut(ink::kGold.light, ink::kGold.middle).line(0x140c06, 1);
        // The pupil sits 2 left of the middle, which turns the gaze.
        brush.ellipse(at + Point{-2, 0.3f}, 2, 3.4f).fill(0x140c06);
    }
}

}  // namespace thicket
