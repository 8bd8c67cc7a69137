#include <gtest/gtest.h>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Face.h"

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

/// The darkest green beside the corners of his mouth, as he laughs.
int darkestBesideMouth(const Looks& looks) {
    constexpr float kScale = 4;
    const Bones bones(looks);
    Sculpture sculpture;
    head(sculpture, bones, looks);
    Brush brush(100, 100);
    const Vector middle = bones.head.origin();
    sculpture.paint(brush, {50, 50 + kScale * middle.y}, kScale);
    const Bitmap picture = brush.take();
    const Face face(looks, bones);
    int darkest = 255;
    for (const float side : {-1.0f, 1.0f}) {
        for (const float down : {0.0f, 0.5f, 1.0f, 1.5f}) {
            const Vector at{side * (face.mouthWidth + 0.8f), face.mouthHeight - down, 0};
            const auto colour = picture.at(static_cast<int>(50 + kScale * at.x), static_cast<int>(50 - kScale * at.y));
            darkest = std::min<int>(darkest, colour[1]);
        }
    }
    return darkest;
}

// Whoever is seen from head to foot has the largest mouth: what is within it must not show through his cheeks.
TEST(SculptureTest, LaughingMouthsStayWithinTheirFaces) {
    for (int cast = 0; cast <= static_cast<int>(Looks::Cast::Sturdy); ++cast) {
        for (const Looks::Sex sex : {Looks::Sex::Man, Looks::Sex::Woman}) {
            Looks looks;
            looks.sex = sex;
            looks.age = Looks::Age::Young;
            looks.cast = static_cast<Looks::Cast>(cast);
            looks.mood = Looks::Mood::Laugh;
            EXPECT_GT(darkestBesideMouth(looks), 90) << "cast " << cast << (looks.isWoman() ? ", woman" : ", man");
        }
    }
}

}  // namespace
