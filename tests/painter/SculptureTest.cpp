#include <gtest/gtest.h>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace {

using namespace sculpture;

// An upright pole that is stretched aslant leans over, out of the box that it had.
TEST(SculptureTest, WhatIsStretchedIsSeenUpToItsEnds) {
    Sculpture sculpture;
    Chisel(sculpture.add(Place(), {})).limb({0, -30, 0}, {0, 30, 0}, 2, 2);
    const Place aslant = Place().at({}, {.lean = 45});
    const Vector by{0.6f, 1.4f, 1};
    sculpture.stretch(0, aslant, by);
    Brush brush(100, 100);
    sculpture.paint(brush, {50, 50}, 1);
    const Bitmap picture = brush.take();
    for (const float end : {-30.0f, 30.0f}) {
        const Vector at = aslant.out(aslant.in({0, end, 0}) * by);
        EXPECT_GT(std::abs(at.x), 10);
        EXPECT_EQ(picture.at(static_cast<int>(50 + at.x), static_cast<int>(50 - at.y))[3], 255) << end;
    }
}

}  // namespace
