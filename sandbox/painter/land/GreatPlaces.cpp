/*
 * Paints the greatest buildings, one function for each picture. They begin with the trodden earth,
 * and with a glow where there is one, then stack simple solids in a Diorama and paint it last.
 * Heights are written out by hand: a part starts where the one below it ends, so changing one
 * height means moving everything above it. The throne's palace is the largest and is raised in two
 * steps, wings and middle, through a shared Plot.
 */
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace ink;
using namespace diorama;

namespace building {

void tower(Brush& brush) {
    constexpr Matter kSpell{{0xf8e0ff, 0xb46cf0, 0x48187a}, Kind::Plain, 0.66f};
    trodden(brush, kBareEarth);
    brush.circle({50, 26}, 24).fillOut(0xe9b8ff, 0xa04be0, 0.55f, 0);
    Diorama art;
    // The two steps are 4 units high together, and the bastion on them ends at 14, where the first
    // storey starts.
    steps(art, 30, 2, kWall);
    bastion(art, {0, 0, 4}, 20, 10, kWall);
    // Each storey is a trial of its own, and light burns behind the last.
    art.round({0, 0, 14}, 15, {0, 0, 36}, 13.4f, kWall);
    art.round({0, 0, 36}, 16, {0, 0, 39}, 16, kMarble);
    art.round({0, 0, 39}, 12, {0, 0, 58}, 10.6f, kWall);
    art.round({0, 0, 58}, 13.4f, {0, 0, 61}, 13.4f, kMarble);
    art.round({0, 0, 61}, 7.6f, {0, 0, 70}, 7.6f, kSpell);
    // The pillars stand at 10, outside the light's radius of 7.6 and under the roof's 14, so the
    // glow shows between them while they seem to carry the roof.
    ring(8, [&](int, float turn) { art.round(around(turn, 10, 61), 1.2f, around(turn, 10, 70), 1.2f, kMarble); });
    art.round({0, 0, 70}, 14, {0, 0, 94}, 0.1f, kPlumTiles);
    archway(art, {0, 20.6f, 4}, 4.4f, 6, kMarble, kHollow);
    // The walls are round and taper, so near has to fit x and height. At a height of 26 the radius
    // is about 14.1, which puts the wall at 12.8 for x = 6; at 13.0 the window stands out just a
    // little.
    for (const auto& [x, near, up] :
         {std::tuple{-6.0f, 13.2f, 22.0f}, {6.0f, 13.0f, 26.0f}, {-3.0f, 11.4f, 44.0f}, {5.0f, 10.6f, 49.0f}})
        art.block({x, near, up}, {2.8f, 1.6f, 5.4f}, kLamp);
    for (const float side : {-1.0f, 1.0f})
        art.board({side * 11, 11.4f, 34}, {side * 11, 11.8f, 19}, {2.6f, 0, 0}, 0.5f, {kAmethyst});
    art.paint(brush, kFoot);
}

void fortress(Brush& brush) {
    constexpr Matter kDarkStone{{0xa8acb8, 0x5c606c, 0x1c1e28}, Kind::Stones};
    constexpr float kTurn = 22;
    trodden(brush, 0x6c6450);
    Diorama art;
    // Turns a place around the middle of the castle. Blocks need kTurn as well, since moving their
    // foot does not turn their sides.
    const auto at = [](float x, float near, float up) { return turned({x, near, up}, kTurn); };
    rampart(art, {62, 48, 20}, kTurn, kDarkStone);
    for (const float side : {-1.0f, 1.0f}) {
        // Half of the rampart's 62 by 48 is 31 by 24, so the bastions stand on its corners.
        for (const float near : {-24.0f, 24.0f}) bastion(art, at(side * 31, near, 0), 6.6f, 30, kDarkStone);
        art.board(at(side * 17, 27, 19), at(side * 17, 27, 5), turned({3, 0, 0}, kTurn), 0.6f, {kRuby});
    }
    art.block(at(0, -4, 0), {26, 22, 46}, kDarkStone, kTurn, 0.92f, 0.92f);
    for (const float x : {-11.0f, 11.0f}) {
        // The keep reaches from -13 to 13 and from -15 to 7, so its turrets stand 2 units inside
        // the corners.
        for (const float near : {-13.0f, 5.0f}) bastion(art, at(x, near, 30), 3.4f, 20, kDarkStone);
    }
    art.block(at(-3, 7, 28), {3, 1, 6}, kLamp, kTurn);
    art.block(at(4, 7, 28), {3, 1, 6}, kLamp, kTurn);
    art.block(at(0, 26.4f, 0), {11, 2, 14}, kHollow, kTurn);
    banner(art, at(0, -4, 46), 26, kRuby);
    art.paint(brush, kFoot);
}

void wonder(Brush& brush) {
    trodden(brush, kBareEarth);
    Diorama art;
    steps(art, 40, 4, kWall);
    art.round({0, 0, 8}, 15, {0, 0, 34}, 15, kMarble);
    archway(art, {0, 15, 8}, 4.4f, 11, kMarble, kHollow);
    // Four steps lift the floor to 8, and columns of 26 end at 34, right under the slab. Its
    // radius of 27 covers their outer edge at 25.2.
    ring(10, [&](int, float turn) { column(art, around(turn, 23, 8), 2.2f, 26, kMarble); });
    art.round({0, 0, 34}, 27, {0, 0, 39}, 27, kMarble);
    art.ball({0, 0, 39}, {21, 21, 25}, kGilt);
    // Starts at 63, one unit below the top of the dome at 39 + 25 = 64, so that it doesn't float.
    art.round({0, 0, 63}, 2, {0, 0, 73}, 0.1f, kGilt);
    art.paint(brush, kFoot);
}

void greatWonder(Brush& brush) {
    constexpr float kTurn = 28;
    trodden(brush, kBareEarth);
    Diorama art;
    for (int i = 0; i < 4; ++i) {
        const auto step = static_cast<float>(i);
        // Terraces of 11 units with sides of 66, 53, 40 and 27. The last ends at 44, the floor of
        // the pavilion.
        art.block({0, 0, 11 * step}, {66 - 13 * step, 66 - 13 * step, 11}, kMarble, kTurn, 0.96f, 0.96f);
    }
    // The stairs are a single sloping board from the ground before the lowest terrace to just
    // above the highest.
    art.board(turned({0, 38, 1}, kTurn), turned({0, 12, 45}, kTurn), turned({5, 0, 0}, kTurn), 3, {kRuby});
    ring(8, [&](int, float turn) { column(art, around(turn, 9, 44), 1.4f, 15, kMarble); });
    art.ball({0, 0, 51}, {4, 4, 6}, kLamp);
    art.round({0, 0, 59}, 13, {0, 0, 62}, 13, kMarble);
    art.round({0, 0, 62}, 14, {0, 0, 84}, 0.1f, kGilt);
    for (const Place foot : {Place{-42, 6, 0}, Place{42, 6, 0}}) campfire(art, foot);
    art.paint(brush, kFoot);
}

namespace {

/// Of the throne's palace.
constexpr float kFloor = 5;

void raisePalaceWings(const architecture::Plot& plot) {
    using namespace architecture;
    for (const auto& [foot, thick, height] : {std::tuple{Place{-33, -23, kFloor}, 4.6f, 43.0f},
                                              {{33, -23, kFloor}, 4.6f, 40.0f},
                                              {{-12, -25, kFloor}, 4.0f, 52.0f},
                                              {{13, -25, kFloor}, 4.0f, 50.0f}})
        plot.spire(foot, thick, height, kViolet);
    const Hall hall{{0, -12, kFloor}, {62, 22, 27}, 14};
    plot.raise(hall, kMarble, kViolet);
    plot.windows(hall, Side::Gable, {-5, 5}, 4, {3, 6});
    plot.windows(hall, Side::Gable, {-5, 5}, 16, {3, 6});
    plot.windows(hall, Side::Long, {-13, 13}, 16, {3, 6});
    // This second plot lies crosswise, so a wing's first number runs towards the viewer and its
    // second sideways. A wing at 6 with a length of 34 ends at 23 in front, which is why the
    // banners hang at 23.4.
    const Plot across(plot.art(), Plot::Lie::GableSide);
    for (const float side : {-1.0f, 1.0f}) {
        const Hall wing{{6, 25 * side, kFloor}, {34, 17, 22}, 12};
        across.raise(wing, kMarble, kViolet);
        for (const float up : {3.0f, 12.6f}) {
            across.windows(wing, Side::Gable, {-4.4f, 4.4f}, up, {3, 5});
            across.windows(wing, Side::Long, {-9, 0, 9}, up, {3, 5});
        }
        plot.spire({side * 33, 24, kFloor}, 3.6f, 25, kViolet);
        plot.banner({side * 25, 23.4f, kFloor + 20}, Side::Long, {3, 8}, ink::kAmethyst);
    }
}

/// Its gate, and a golden dome with the crown that nobody wears.
void raisePalaceMiddle(const architecture::Plot& plot) {
    using namespace architecture;
    plot.block({0, -4, kFloor}, {28, 26, 33}, kMarble);
    plot.block({0, -4, kFloor + 32}, {30, 28, 2}, kTrim);
    // The block's front lies at -4 + 13 = 9, so the door sits right on it.
    plot.door({0, 9, kFloor}, Side::Long, {7, 11});
    plot.portico({0, 14, kFloor}, 27, 21, kGilt);
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        // The three steps come 3 units nearer and get 1.6 lower one after another: 6.4, 4.8 and
        // 3.2 high.
        plot.block({0, 24 + 3 * step, 0}, {24, 8, kFloor + 1.4f - 1.6f * step}, kTrim);
    }
    plot.dome({0, -4, kFloor + 34}, 13, kGilt);
    diorama::ring(7, [&](int, float turn) {
        // The crown's points stand in a ring above the dome, and a ruby sits on the tip of each, 6
        // units up.
        const Place foot = Place{0, -4, kFloor + 59} + diorama::around(turn, 4.4f, 0);
        plot.cone(foot, 1.1f, 6, kGilt);
        plot.ball(foot + Place{0, 0, 6}, 0.8f, {ink::kRuby});
    });
}

}  // namespace

void throne(Brush& brush) {
    using namespace architecture;
    brush.circle({50, 46}, 50).fillOut(kGold.light, kGold.middle, 0.45f, 0);
    trodden(brush, kBareEarth);
    Diorama art;
    const Plot plot(art, kMarble);
    plot.block({0, 0, 0}, {78, 66, 3}, kFoundation, 0.98f, 0.98f);
    plot.block({0, 0, 3}, {73, 61, 2}, kTrim);
    raisePalaceWings(plot);
    raisePalaceMiddle(plot);
    art.paint(brush, {50, 77});
}

void portal(Brush& brush) {
    constexpr Matter kSpell{{0xfff0ff, 0xb070f0, 0x4c1c8c}, Kind::Plain, 0.62f};
    constexpr Matter kRune{{0xd0fff8, 0x48c8c0, 0x0c4848}, Kind::Plain, 0.7f};
    trodden(brush, kBareEarth);
    brush.ellipse({50, 46}, 40, 42).fillOut(0xd8a8ff, 0x8440bf, 0.6f, 0);
    Diorama art;
    steps(art, 42, 3, kWall);
    const Place middle{0, 0, 40};
    art.ball(middle, {24, 1.5f, 31}, kSpell);
    ring(18, [&](int i, float turn) {
        const Place out = around(turn, 1, 0);
        // Sets the ring upright: what ring gives as near becomes height. The stones follow an oval
        // of 26 by 33.
        const Place way{out.x * 26, 0, out.near * 33};
        // A stone reaches from 0.9 to 1.16 of that oval. Sideways it begins at 23.4, within the
        // spell's 24, so no gap opens between them. The third value runs along the oval, at right
        // angles to out.
        art.board(middle + way * 0.9f, middle + way * 1.16f, Place{-out.near, 0, out.x} * 5, 9, kWall);
        // Every second stone bears a rune, nine in all. At 4.6 it lies just before the stone's
        // face, half of its depth of 9.
        if (i % 2 == 0) art.ball(middle + way * 1.03f + Place{0, 4.6f, 0}, {1.9f, 0.8f, 1.9f}, kRune);
    });
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 34, 8, 4}, {9, 9, 13}, kWall);
        // The fire burns on top of its pedestal, at 4 + 13 = 17.
        campfire(art, {side * 34, 8, 17});
    }
    art.paint(brush, kFoot);
}

}  // namespace building
