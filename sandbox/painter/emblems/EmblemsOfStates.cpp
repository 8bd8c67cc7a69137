/*
 * Paints small marks that tell what state something is in: done, free, missed, won, locked, online
 * or away. Most use a field of 100 by 100 units, whereas padlock scales itself to a place its
 * caller gives. Where a shape is painted more than once, a lambda lays its outline and returns the
 * Brush, so that each pass can chain its own strokes and fills.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/emblems/Medallion.h"

using namespace ink;

// Their outlines alone tell them apart: they are also seen small, and by those who see few colours.

namespace emblem {

namespace {

// The edge grows with the tick: width 11 gets a dark stroke of 16.5, which leaves 2.75 units on
// each side.
void tick(Brush& brush, const Ink& ink, float width) {
    brush.path({{27, 52}, {44, 69}, {74, 34}}).line(ink.dark, width * 1.5f).line(0xffffff, width);
}

}  // namespace

void tick(Brush& brush) {
    tick(brush, kIron, 15);
}

void queueFree(Brush& brush) {
    brush.circle({50, 50}, 44).shade(kEmerald, 4);
    brush.ellipse({42, 27}, 25, 13).fillOut(0xffffff, 0xffffff, 0.45f, 0);
    tick(brush, kEmerald, 11);
}

void priceLacking(Brush& brush) {
    // The inset shrinks the triangle towards its inside: 0 gives the corners (50, 6), (96, 91) and
    // (4, 91), and 1 gives (50, 8), (94.3, 90) and (5.7, 90).
    const auto outline = [&](float inset) -> Brush& {
        return brush.polygon({{50, 6 + 2 * inset}, {96 - 1.7f * inset, 91 - inset}, {4 + 1.7f * inset, 91 - inset}});
    };
    outline(0).line(kRuby.dark, 8).fill(kRuby.dark);
    outline(1).shade(kRuby, 0);
    brush.polygon({{43.5f, 32}, {56.5f, 32}, {53.5f, 64}, {46.5f, 64}}).fill(0xffffff);
    brush.circle({50, 76}, 6).fill(0xffffff);
}

void dwindles(Brush& brush) {
    const auto arrow = [&]() -> Brush& {
        return brush.polygon({{50, 94}, {6, 48}, {32, 48}, {32, 8}, {68, 8}, {68, 48}, {94, 48}});
    };
    // Half of the stroke, 7 units, falls outside the arrow and stays visible as a white border
    // around the red one.
    arrow().line(0xffffff, 14);
    arrow().shade({0xff8a78, 0xe8281c, 0x8c0c08}, 3);
}

void missed(Brush& brush) {
    brush.arc({50, 52}, 25, -90, 190).line(kIron.dark, 17);
    brush.polygon({{52, 6}, {52, 50}, {22, 28}}).fill(0xffffff).line(kIron.dark, 5);
    // The white arc is drawn after the arrowhead, whose dark outline would otherwise cut the head
    // off from its tail.
    brush.arc({50, 52}, 25, -90, 190).line(0xffffff, 10);
}

void wonFlag(Brush& brush) {
    brush.box({8, 6, 8, 92}, 3).shade(kWood, 2.5f);
    brush.circle({12, 6}, 6).shade(kGold, 2);
    brush.curve({{16, 10}, {36, 17}, {62, 9}, {97, 14}, {89, 38}, {96, 66}, {66, 61}, {40, 70}, {16, 63}})
        .shade(kEmerald, 3.5f);
    brush.path({{36, 40}, {50, 53}, {74, 25}}).line(kEmerald.dark, 14).line(0xffffff, 9);
}

void nextRays(Brush& brush) {
    brush.circle({50, 50}, 50).fillOut(kGold.light, kGold.middle, 0.9f, 0);
    brush.star({50, 50}, 16, 49, 39).shade(kGold, 2);
    brush.circle({50, 50}, 36.5f).line(kGold.light, 2.5f);
    // The cut comes after glow and star so that it opens the middle of both; the light line at
    // 36.5 lies outside it and stays whole.
    brush.circle({50, 50}, 34).cut().line(kGold.dark, 2);
}

void lockedGate(Brush& brush) {
    // Of iron, and hardly lit: what lies there can't be had yet.
    surface::medallion(brush, kIron, kNight);
    // The lock must follow the medallion, whose enamel would cover it.
    brush.within({28, 22, 44, 48}, [&] { lock(brush); });
}

void lordsGate(Brush& brush) {
    const auto horn = [&] {
        brush.curve({{28, 34}, {11, 30}, {3, 17}, {7, 1}, {15, 13}, {26, 18}, {38, 22}}).shade(kParchment, 2.2f);
        brush.path({{14, 15}, {9, 22}}).line(kParchment.dark, 1.5f);
        brush.path({{23, 18}, {17, 28}}).line(kParchment.dark, 1.5f);
    };
    // The horns go first: their root at (28, 34) is 31.8 units from the star's centre, within its
    // inner radius of 34, and so disappears beneath it.
    horn();
    brush.mirrored(50, horn);
    brush.star({50, 57}, 10, 43, 34).shade(kRuby, 3);
    brush.within({25, 31, 50, 52}, [&] { skull(brush); });
}

void online(Brush& brush) {
    constexpr Ink kLight{0xd4ffbe, 0x58c94a, 0x14591c};
    brush.circle({50, 50}, 50).fillOut(kLight.middle, kLight.middle, 0.9f, 0);
    brush.circle({50, 50}, 29).shade(kLight, 4);
    brush.ellipse({42, 38}, 13, 9).fillOut(0xffffff, 0xffffff, 0.95f, 0);
}

void away(Brush& brush) {
    constexpr Ink kMoon{0xd3dae4, 0x95a0b0, 0x333c49};
    brush.curve({{64, 7}, {38, 9}, {16, 28}, {12, 54}, {25, 80}, {51, 93}, {77, 86}, {55, 76}, {43, 56}, {44, 30}})
        .shade(kMoon, 4);
}

// The lock sits above place, with the plate's lower edge on its top; the height of place is not
// used. For x 10, top 100 and width 40 the plate takes 10 to 50 across and 80 to 100 down, and the
// shackle has radius 10.8 around (30, 81.2). The insets of 2 are fixed, so the width must be above
// 8 for the plate to keep any height.
void padlock(Brush& brush, const Rect& place) {
    const float w = place.width;
    const float plateTop = place.top() - w / 2;
    const Point middle{place.x + w / 2, plateTop + w * 0.03f};
    const float radius = w * 0.27f;
    const auto shackle = [&](uint32_t color, float width) { brush.arc(middle, radius, 180, 360).line(color, width); };
    shackle(kSteel.dark, w * 0.17f);
    shackle(kSteel.middle, w * 0.13f);
    shackle(kSilver.light, w * 0.05f);
    const auto plate = [&](float inset) -> Brush& {
        return brush.box({place.x + inset, plateTop + inset, w - 2 * inset, w / 2 - 2 * inset}, w * 0.07f - inset / 2);
    };
    plate(2).shadow(2, 0.5f).shade(kGold, 1.5f);
    // At width 100 this inset is 7, which leaves 5 units of the gold plate as a frame.
    plate(w * 0.07f).fillDown(kBoard.dark, kBoard.middle).line(kGold.dark, 1.5f);
}

}  // namespace emblem
