/*
 * Paints siege engines, a tower, a trap and a wall, each with a touch of the owner's cloth.
 * Helpers for beams, bands, wheels, pennants and stonework do most of the work, and the engines
 * differ mainly in where they put them. Painting goes from back to front, beginning with a shadow
 * on the ground at a height of 112; far parts of the catapult get a darker wood. Most pictures
 * stay near 100 units in width, but reach below 100 in height.
 */
#include "sandbox/painter/Engines.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"

using namespace ink;

namespace engine {

namespace {

constexpr Ink kOak{0xd09a5c, 0x8f5c2c, 0x3d200c};
constexpr Ink kMasonry{0xe4ddcc, 0xa39a88, 0x4a4338};

void shadowBelow(Brush& brush, float half) {
    brush.ellipse({50, 112}, half, 8).fillOut(0, 0, 0.55f, 0);
}

/// From the middle of one end to that of the other.
void beam(Brush& brush, Point from, Point to, float thick, const Ink& wood = kOak) {
    const Point way = to - from;
    // Half the thickness, at a right angle to the beam. From 6, 95 to 97, 95 with a thickness of 9
    // this is 0, 4.5, so the edges lie at 90.5 and 99.5. The two ends must differ, as the length
    // is a divisor.
    const Point half = Point{-way.y, way.x} * (thick / 2 / way.length());
    brush.polygon({from + half, to + half, to - half, from - half}).shade(wood, 1.5f).lay(grain::wood(), 0.5f);
    // The gleam lies on the side opposite to half, so the order of the ends decides where it
    // falls: above on a beam drawn from left to right, on the left of one drawn upwards.
    brush.path({from - half * 0.5f, to - half * 0.5f}).line(wood.light, 0.9f, 0.5f);
}

void band(Brush& brush, Point middle, float across, float up) {
    brush.box({middle.x - across / 2, middle.y - up / 2, across, up}, 1).shade(kIron, 1.1f);
    brush.circle(middle, 1.1f).fill(kSilver.light);
}

void wheel(Brush& brush, Point hub, float radius, const Ink& wood = kOak) {
    brush.circle(hub, radius).fill(0x1a0f06, 0.85f);
    // Each bar crosses the whole wheel, so four turns make eight spokes.
    for (const float turn : {0.0f, 45.0f, 90.0f, 135.0f}) {
        brush.turned(hub, turn, [&] {
            // A bar stops one unit short of the radius; the rim, painted afterwards and 2.7 wide
            // to the inside, covers its ends.
            brush.box({hub.x - radius + 1, hub.y - 1.6f, radius * 2 - 2, 3.2f}).fill(wood.middle).rim(wood.dark, 0.8f);
        });
    }
    brush.circle(hub, radius).line(kIron.dark, 5.4f).line(wood.middle, 3.8f).line(wood.light, 1, 0.7f);
    brush.circle(hub, radius * 0.3f).shade(kIron, 1.2f);
}

void pennant(Brush& brush, Point top, const Ink& cloth) {
    // The pole is 26 units long and hangs down from the given top, so callers choose the top such
    // that its foot meets something.
    brush.path({{top.x, top.y + 26}, top}).line(kWood.dark, 3).line(kWood.light, 1.4f);
    brush
        .curve({{top.x, top.y},
                {top.x + 11, top.y + 1},
                {top.x + 23, top.y + 5},
                {top.x + 23, top.y + 5},
                {top.x + 12, top.y + 9},
                {top.x, top.y + 14}})
        .shade(cloth, 1.5f);
    brush.circle(top, 1.8f).shade(kGold, 0.8f);
}

/// Rows of cut stones over the chosen shape.
void courses(Brush& brush, const Rect& area, float high) {
    // Works on the shape chosen just before the call, so nothing else may be chosen in between.
    // The area only tells where the joints run; the shape cuts them.
    brush.lay(grain::stone(), 0.6f).inside([&] {
        int row = 0;
        // Here top() is the far end of the area's height, the lower edge on the picture.
        for (const float y : steps(area.y, area.top(), high)) {
            brush.path({{area.x, y}, {area.right(), y}}).line(kMasonry.dark, 1.1f, 0.55f);
            // Joints stand 12 apart and start at 5 or 11 in turn, so a joint lies over the middle
            // of the stone below.
            for (const float x : steps(area.x + (row % 2 == 0 ? 5.0f : 11.0f), area.right(), 12))
                brush.path({{x, y}, {x, y + high}}).line(kMasonry.dark, 1.1f, 0.55f);
            ++row;
        }
        // The shade starts at 62 hundredths of the width and runs past the right edge, where the
        // clip ends it.
        brush.box({area.x + area.width * 0.62f, area.y, area.width, area.height}).fill(kMasonry.dark, 0.28f);
    });
}

void slit(Brush& brush, Point middle) {
    brush.circle(middle, 9).fillOut(0xffc35a, 0xffc35a, 0.5f, 0);
    brush.box({middle.x - 2.4f, middle.y - 8, 4.8f, 16}, 2.4f).fillDown(0xfff0b8, 0xe2913c).rim(kMasonry.dark, 1.4f);
}

}  // namespace

void catapult(Brush& brush, const Ink& cloth) {
    constexpr Ink kFar{0x7c5630, 0x573818, 0x2a1607};
    shadowBelow(brush, 50);
    // Wheels and frame of the far side go first, in darker wood. The arm follows, and then the
    // near frame, so the arm swings between the two.
    wheel(brush, {34, 94}, 10, kFar);
    wheel(brush, {76, 94}, 10, kFar);
    beam(brush, {40, 86}, {60, 36}, 6, kFar);
    beam(brush, {82, 86}, {62, 36}, 6, kFar);
    // The arm is drawn, with a burning stone in its spoon.
    beam(brush, {11, 32}, {88, 62}, 7.5f);
    brush.box({74, 56, 22, 22}, 2).shade(kIron, 1.6f);
    for (const float y : {62.0f, 71.0f}) brush.path({{75, y}, {95, y}}).line(kIron.light, 1, 0.6f);
    brush.circle({12, 22}, 20).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
    brush.curve({{3, 16}, {5, 4}, {11, -6}, {13, 3}, {19, -2}, {22, 10}, {21, 20}, {12, 26}, {4, 23}})
        .shade(kRuby, 1.2f);
    brush.curve({{6, 17}, {9, 6}, {13, 9}, {17, 6}, {19, 17}, {12, 22}}).fill(0xffc83a);
    // The stone covers the foot of the flames, and the leather below it covers the foot of the
    // stone.
    brush.circle({12, 23}, 8.5f).shade(kStone, 1.4f);
    brush.curve({{0, 26}, {6, 31}, {18, 32}, {25, 29}, {21, 39}, {8, 38}}).shade(kLeather, 1.5f);
    beam(brush, {26, 96}, {55, 36}, 7.5f);
    beam(brush, {90, 96}, {59, 36}, 7.5f);
    beam(brush, {42, 66}, {74, 66}, 5.5f);
    brush.circle({57, 47}, 5.4f).shade(kIron, 1.4f);
    brush.circle({57, 47}, 2).fill(kSilver.light);
    beam(brush, {6, 95}, {97, 95}, 9);
    for (const float x : {15.0f, 52.0f, 89.0f}) band(brush, {x, 95}, 5, 10);
    wheel(brush, {25, 103}, 12.5f);
    wheel(brush, {79, 103}, 12.5f);
    // The pole's foot comes to 8 + 26 = 34, close to the top of the frame at 36.
    pennant(brush, {57, 8}, cloth);
}

void ballista(Brush& brush, const Ink& cloth) {
    shadowBelow(brush, 42);
    // The stand is painted upright, and the weapon above it in a turn of its own, so the aim can
    // change without moving the legs.
    beam(brush, {50, 70}, {20, 110}, 7);
    beam(brush, {50, 70}, {80, 110}, 7);
    beam(brush, {50, 66}, {50, 112}, 8);
    beam(brush, {33, 94}, {67, 94}, 5);
    brush.turned({50, 62}, 24, [&] {
        // String, limbs, stock and bolt, from below.
        brush.path({{2, 46}, {50, 78}, {98, 46}}).line(kCloth.dark, 3).line(kCloth.light, 1.7f);
        brush.bend({{{1, 48}, {16, 34}, {36, 27}, {50, 26}, {64, 27}, {84, 34}, {99, 48}}})
            .line(kOak.dark, 10)
            .line(kOak.middle, 7)
            .line(kOak.light, 2, 0.8f);
        for (const float side : {-1.0f, 1.0f}) {
            brush.path({{50 + side * 42, 39}, {50 + side * 49, 48}}).line(kIron.dark, 9).line(kSteel.middle, 6);
            brush.path({{50 + side * 15, 22}, {50 + side * 15, 34}}).line(kLeather.dark, 5).line(kThatch.middle, 3);
        }
        beam(brush, {50, 96}, {50, 16}, 13);
        brush.box({41, 82, 18, 8}, 2).shade(kIron, 1.4f);
        brush.path({{36, 86}, {64, 86}}).line(kIron.dark, 4).line(kSteel.middle, 2.4f);
        brush.box({48, -2, 4, 80}, 1.5f).shade(kParchment, 1.1f);
        brush.polygon({{50, -22}, {58, 0}, {50, -4}, {42, 0}}).shade(kSilver, 1.5f);
        for (const float side : {-1.0f, 1.0f})
            brush.polygon({{50 + side * 2, 60}, {50 + side * 8, 66}, {50 + side * 8, 80}, {50 + side * 2, 76}})
                .shade(cloth, 1.1f);
    });
    // The pivot lies outside the turn and on top of stock and legs, where it hides their meeting
    // point.
    brush.circle({50, 70}, 6).shade(kIron, 1.5f);
    brush.circle({50, 70}, 2.2f).fill(kSilver.light);
}

void tower(Brush& brush, const Ink& cloth) {
    shadowBelow(brush, 40);
    // Before the roof, which hides the pole from its ridge at 6 down to the pole's foot at 20.
    pennant(brush, {50, -6}, cloth);
    brush.polygon({{50, 6}, {80, 36}, {20, 36}}).shade(cloth, 1.8f);
    brush.inside([&] {
        for (const float y : {15.0f, 22.0f, 29.0f}) brush.path({{18, y}, {82, y}}).line(cloth.dark, 1.2f, 0.6f);
        brush.polygon({{50, 6}, {80, 36}, {58, 36}}).fill(cloth.dark, 0.35f);
    });
    // Archers look out below the roof.
    brush.box({25, 36, 50, 13}).fill(0x1a120a);
    for (const float x : {37.0f, 62.0f}) {
        brush.curve({{x, 36}, {x + 6, 42}, {x + 7, 50}, {x - 7, 50}, {x - 6, 42}}).shade(cloth, 1.1f);
        brush.ellipse({x, 44}, 3, 3.6f).fill(kSkin.middle);
    }
    for (const float x : {26.0f, 48.0f, 70.0f}) beam(brush, {x + 2, 36}, {x + 2, 50}, 4);
    brush.polygon({{32, 60}, {68, 60}, {74, 112}, {26, 112}}).shade(kMasonry, 1.8f);
    // Right after the tower's body, whose shape is still the chosen one.
    courses(brush, {24, 60, 52, 52}, 9);
    slit(brush, {50, 80});
    // The gallery is painted after the archers and the body; it hides the lower part of the former
    // and the upper edge of the latter.
    brush.polygon({{20, 48}, {80, 48}, {74, 64}, {26, 64}}).shade(kOak, 1.8f).lay(grain::uprightWood(), 0.6f);
    // The gallery narrows downwards, and its boards with it: one at 28 above ends at 31.5 below.
    for (const float x : steps(28, 76, 8))
        brush.path({{x, 49}, {50 + (x - 50) * 0.84f, 63}}).line(kOak.dark, 1.1f, 0.6f);
    brush.path({{21, 52}, {79, 52}}).line(kIron.dark, 3.4f).line(kSteel.middle, 1.8f);
}

void trap(Brush& brush, const Ink& cloth) {
    shadowBelow(brush, 54);
    brush.curve({{-2, 84}, {8, 66}, {28, 58}, {50, 56}, {72, 58}, {92, 66}, {102, 84}, {90, 102}, {50, 112}, {10, 102}})
        .shade(kEarth, 2)
        .lay(grain::stone(), 0.7f);
    brush.ellipse({50, 84}, 42, 20).fillDown(0x0e0804, 0x3a2413).rim(kEarth.dark, 2);
    const auto stake = [&](float x, float top, float bottom) {
        brush.polygon({{x - 6, bottom}, {x - 5, top + 22}, {x, top}, {x + 5, top + 22}, {x + 6, bottom}})
            .shade(kOak, 1.5f)
            .lay(grain::uprightWood(), 0.5f);
        brush.polygon({{x - 5.4f, top + 24}, {x, top - 2}, {x + 5.4f, top + 24}}).shade(kSilver, 1.3f);
        brush.path({{x - 1.6f, top + 20}, {x - 0.4f, top + 5}}).line(0xffffff, 1.3f, 0.8f);
        brush.path({{x - 5, top + 28}, {x + 5, top + 26}}).line(kLeather.dark, 4).line(kThatch.middle, 2);
    };
    // The stakes towards the sides are shorter: at 24 the tip is at 31.8, at 42 it is at 26.4.
    for (const float x : {24.0f, 42.0f, 60.0f, 77.0f}) stake(x, 24 + std::abs(x - 50) * 0.3f, 78);
    // A scrap of cloth is left of the last one who came by.
    brush.curve({{44, 52}, {56, 49}, {64, 55}, {60, 62}, {66, 70}, {54, 66}, {46, 60}}).shade(cloth, 1.3f);
    // The front row also has its feet higher towards the sides, as the pit's rim curves: 88.8 at
    // 14, but 95.8 at 51.
    for (const float x : {14.0f, 33.0f, 51.0f, 69.0f, 86.0f})
        stake(x, 40 + std::abs(x - 50) * 0.22f, 96 - std::abs(x - 50) * 0.2f);
    for (const float x : {4.0f, 22.0f, 74.0f, 95.0f})
        for (const float lean : {-4.0f, 0.0f, 4.0f})
            brush.path({{x, 103}, {x + lean, 93}}).line(lean == 0 ? kGrass.light : kGrass.middle, 2);
}

void wall(Brush& brush, const Ink& cloth) {
    shadowBelow(brush, 54);
    const auto tooth = [&](float x, float y) { return Rect{x, y, 13, 16}; };
    // The teeth are 13 wide and 22 apart, which leaves gaps of 9. They reach down to 42, so the
    // wall from 40 on covers their feet.
    for (const float x : steps(-2, 100, 22)) brush.box(tooth(x, 26), 1).shade(kMasonry, 1.6f).lay(grain::stone(), 0.6f);
    brush.box({-4, 40, 108, 90}).shade(kMasonry, 1.8f);
    courses(brush, {-4, 40, 108, 90}, 12);
    brush.box({-5, 38, 110, 7}, 1).shade(kMasonry, 1.5f);
    brush.polygon({{36, 48}, {64, 48}, {64, 88}, {50, 80}, {36, 88}}).shade(cloth, 1.8f);
    brush.star({50, 63}, 5, 8, 3.4f).shade(kGold, 1);
    for (const float x : {18.0f, 82.0f}) {
        brush.circle({x, 58}, 14).fillOut(0xffc35a, 0xff9a3c, 0.7f, 0);
        beam(brush, {x, 64}, {x, 78}, 4);
        brush.curve({{x, 46}, {x + 5, 56}, {x + 4, 63}, {x, 66}, {x - 4, 63}, {x - 5, 56}}).shade(kAmber, 1);
        brush.circle({x, 61}, 2.4f).fill(0xffffff);
    }
}

}  // namespace engine
