/*
 * Paints twelve landmarks as small models, each on its own patch of trodden ground, and hands out
 * the table that holds them with six more. Each painter first draws with the brush what lies flat
 * or behind, such as the ground, a glow or a river. Then it gathers solid pieces in a Diorama of
 * its own and paints them over that, so whatever is drawn later lies in front. Places in a model
 * run sideways, towards the viewer and up. The painters keep nothing from one call to the next, so
 * their order does not matter.
 */
#include <array>
#include <cmath>
#include <numbers>
#include <ranges>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/land/SnowyLandmarks.h"

using namespace ink;
using namespace diorama;

namespace building {

namespace {

void goldenOak(Brush& brush) {
    constexpr Matter kBark{{0xc09468, 0x7a5434, 0x2c1a10}, Kind::Rock};
    constexpr std::array<Matter, 3> kLeaves{{{{0xfbd25c, 0xcc8a22, 0x5c3008}, Kind::Leaves},
                                             {{0xf2bc44, 0xb8741a, 0x4c2406}, Kind::Leaves},
                                             {{0xffe284, 0xdca030, 0x6c3c0c}, Kind::Leaves}}};
    trodden(brush, 0x8aa04c);
    Diorama art;
    // The trunk bends where its two pieces meet. The upper one starts at 22, inside the lower one
    // that ends at 24, and with the same radius of 5.4, so no gap opens at the bend.
    art.round({0, 0, 0}, 8, {-1, 0, 24}, 5.4f, kBark);
    art.round({-1, 0, 22}, 5.4f, {2, 0, 52}, 3, kBark);
    ring(7, [&](int i, float turn) {
        // Roots begin one unit below the ground, so that their ends do not lie on it like cut
        // logs.
        art.round(around(turn, 15, -1), 0.8f, around(turn, 3, 8), 4, kBark);
        const float high = 44 + 8 * static_cast<float>(i % 3);
        art.round({-1, 0, 20 + 2 * static_cast<float>(i % 3)}, 3.2f, around(turn, 26, high, 0.8f), 1, kBark);
    });
    // Its boughs bear clouds of leaves.
    int number = 0;
    // The crowns take the three leaf colours in turn by their place in this list: the first,
    // fourth and seventh share one. Reordering them recolours the tree.
    for (const auto& [at, size] : Sizes{{{0, -6, 66}, 27},
                                        {{-25, 2, 53}, 19},
                                        {{25, 0, 54}, 20},
                                        {{-10, 12, 56}, 19},
                                        {{12, 13, 52}, 18},
                                        {{-15, -4, 74}, 16},
                                        {{16, -4, 73}, 16}})
        art.crown(at, Place{1, 0.9f, 0.78f} * size, kLeaves[static_cast<size_t>(number++) % kLeaves.size()]);
    for (const Place at : {Place{-26, 16, 0}, Place{18, 20, 0}, Place{31, 8, 0}}) art.ball(at, {4, 3, 2.4f}, kCrag);
    art.paint(brush, kFoot);
}

void riverThrone(Brush& brush) {
    constexpr Matter kVelvet{{0x8cb0ec, 0x2f58a8, 0x10204c}};
    trodden(brush, 0x8aa04c);
    Diorama art;
    art.round({0, 2, 0}, 43, {0, 2, 1.2f}, 42, kRiver);
    art.ball({0, 0, 0}, {33, 26, 12}, kCrag);
    // Each step is 3 high and starts where the last one ends: 5, 8, 11, so the seat above must
    // begin at 14. Shifting by 3 while the depth shrinks by 5 keeps the backs almost flush, at -11
    // to -12, and puts the treads in front, at 19, 13.5 and 8.
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        art.block({0, 4 - 3 * step, 5 + 3 * step}, {48 - 6 * step, 30 - 5 * step, 3}, kMarble);
    }
    art.block({0, -2, 14}, {32, 18, 12}, kMarble);
    art.block({0, 0, 26}, {22, 15, 2.6f}, kVelvet);
    // The last number is the width at the top as a share of that at the foot: 0.72 of 32 is about
    // 23. The gilt balls at 11.6 to either side therefore sit on the upper corners, and must move
    // when this number does.
    art.block({0, -9, 14}, {32, 6, 58}, kMarble, 0, 0.72f);
    art.block({0, -6, 28}, {21, 1.6f, 38}, kVelvet, 0, 0.76f);
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 14, -1, 26}, {5, 18, 10}, kMarble);
        art.ball({side * 14, 8, 37}, {3.6f, 3.6f, 3.2f}, kGilt);
        art.ball({side * 11.6f, -9, 74}, {2.8f, 2.8f, 2.8f}, kGilt);
        // Jars pour the river out on both sides.
        column(art, {side * 30, 0, 0}, 4, 28, kMarble);
        art.ball({side * 30, 0, 33}, {6, 6, 5.4f}, kBrass);
        art.round({side * 30, 3, 33}, 3, {side * 31, 10, 33}, 3.8f, kBrass);
        // The water starts inside the jar's mouth, with 2.6 against its 3.8, and widens to 4.4
        // where it meets the round pool at height 0.
        art.round({side * 31, 10, 33}, 2.6f, {side * 32, 14, 0}, 4.4f, {{0xffffff, 0xb4e2f0, 0x5090b8}});
    }
    ring(7, [&](int i, float turn) {
        // Halving the turn keeps the way to half a circle. Its near part is dropped, so that the
        // spikes stand in one row on top of the back; they lean outwards because their tips use 11
        // where their feet use 9.
        const Place way = around(0.5f + turn / 2, 1, 0);
        art.round({way.x * 9, -9, 72}, 1.6f, {way.x * 11, -9, 80 + 3 * static_cast<float>(i % 2)}, 0.3f, kGilt);
    });
    art.block({0, -9, 70}, {21, 5, 4}, kGilt);
    art.paint(brush, kFoot);
}

void bell(Brush& brush) {
    trodden(brush, 0x8aa04c);
    Diorama art;
    art.block({0, 0, 0}, {62, 50, 4}, kWall, 24);
    art.block({0, 0, 4}, {52, 42, 15}, kWall, 24);
    archway(art, {9, 25, 4}, 4.4f, 5, kMarble, kHollow);
    for (const float x : {-20.0f, 20.0f}) {
        for (const float near : {-14.0f, 14.0f}) {
            // A block turns about its own foot only, so the feet of the posts have to be turned by
            // the same 24 degrees as the floor. The post at 20, 14 comes to about 12.6, 20.9. If
            // one of these angles changes alone, the posts leave their corners.
            const float angle = 24 * std::numbers::pi_v<float> / 180;
            const Place foot{x * std::cos(angle) - near * std::sin(angle), x * std::sin(angle) + near * std::cos(angle),
                             19};
            art.block(foot, {6, 6, 38}, kWall, 24);
        }
    }
    // As high as a house, and one can hear it in three lands.
    constexpr std::pair<float, float> kShape[] = {{22, 15.5f}, {25, 13.4f}, {31, 11.4f}, {39, 10}, {45, 8}, {49, 4}};
    // Each pair is a height and the radius there, and each piece joins a pair to the one before,
    // hence the start at 1. Six pairs give five pieces without gaps, from the mouth at 22 to the
    // top at 49.
    for (size_t i = 1; i < std::size(kShape); ++i)
        art.round({0, 0, kShape[i - 1].first}, kShape[i - 1].second, {0, 0, kShape[i].first}, kShape[i].second, kGilt);
    art.ball({0, 1, 21.5f}, {3.4f, 3.4f, 3}, kBrass);
    // The bell hangs on this: it reaches from the bell's top at 49 one unit into the beams, which
    // lie at 57 on posts that start at 19 and are 38 high.
    art.round({0, 0, 49}, 1.6f, {0, 0, 58}, 1.6f, kTimber);
    art.block({0, 0, 57}, {56, 46, 3}, kTimber, 24);
    art.block({0, 0, 60}, {62, 52, 24}, kRedTiles, 24, 0.04f, 0.04f);
    art.ball({0, 0, 85}, {2.4f, 2.4f, 3}, kGilt);
    trees(art, {{{-41, 8, 0}, 17}, {{40, 16, 0}, 14}});
    art.paint(brush, kFoot);
}

/// It comes from afar, is widest below the bridge, and flows on into the land.
void river(Brush& brush) {
    constexpr float kSpring = 40;
    constexpr float kEnd = 102;
    constexpr float kFades = 13;
    // The middle of the stream and half its width there, from far to near. The heights must keep
    // going down the picture, since the banks are strung together in this order.
    constexpr std::pair<Point, float> kCourse[] = {{{23, kSpring}, 4}, {{27, 51}, 6},  {{39, 60}, 18},  {{51, 71}, 34},
                                                   {{55, 82}, 31},     {{67, 91}, 18}, {{77, kEnd}, 10}};
    // Draws the whole stream in one colour, with each half width changed by the same amount. At
    // the widest point a value of 2 puts the banks at 15 and 87, around a middle of 51.
    const auto flow = [&](float wider, uint32_t color) {
        std::vector<Point> banks;
        // Down along the left bank and then back up along the right one, so that the points go
        // round the water once. With both in the same order the outline would cross itself.
        for (const auto& [middle, half] : kCourse) banks.push_back(middle - Point{half + wider, 0});
        for (const auto& [middle, half] : std::views::reverse(kCourse))
            banks.push_back(middle + Point{half + wider, 0});
        brush.curve(banks).inside([&] {
            constexpr float kFrom = kSpring + kFades;
            constexpr float kTo = kEnd - kFades;
            // The colour grows from nothing at 40 to full at 53, so that the river has no hard
            // edge where it begins.
            brush.box({0, kSpring, 100, kFades}).fillAlong({0, kFrom}, color, {0, kSpring}, color, 1, 0);
            // The full part reaches half a unit into both fading ones, from 52.5 to 89.5, which
            // hides the seams between them.
            brush.box({0, kFrom - 0.5f, 100, kTo - kFrom + 1}).fill(color);
            // It is gone at 100, two units before the last point of the course.
            brush.box({0, kTo, 100, kFades}).fillAlong({0, kTo}, color, {0, kEnd - 2}, color, 1, 0);
        });
    };
    // From the widest to the narrowest: the bank, the water and its bright middle. Each covers the
    // one before except for a rim, so the order matters.
    brush.soft(0.8f, [&] {
        flow(2, 0xb4b07c);
        flow(0, 0x2f7a9c);
        flow(-5, 0x4a9cb8);
    });
}

void longBridge(Brush& brush) {
    trodden(brush, 0x8aa04c);
    river(brush);
    for (const Point at : {Point{30, 62}, Point{42, 84}, Point{58, 86}})
        brush.sweep({at, at + Point{5, 3}, at + Point{9, 7}}, 1.1f).fill(0xf4fcff, 0.7f);
    Diorama art;
    const Place start{-40, 10, 0};
    const Place end{40, -14, 0};
    // One step of this goes 1 sideways and 0.3 away from us, so lengths along the bridge are
    // counted in sideways units, 80 from end to end. The true length is about 83.5, which is why
    // the deck is 84 long.
    const Place way = (end - start) * (1 / 80.0f);
    const float turn = std::atan2(end.near - start.near, end.x - start.x) * 180 / std::numbers::pi_v<float>;
    // Six piers, 16 sideways units apart, with the first and last under the turrets. Each widens
    // upwards in two stages, from 4.4 to about 7.9 and from 8 to about 15.8, so that neighbours
    // almost meet and leave arches between them. They end at 16, where the deck lies.
    for (int i = 0; i <= 5; ++i) {
        const Place foot = start + way * (16.0f * static_cast<float>(i));
        art.block(foot, {4.4f, 13, 9}, kWall, turn);
        art.block(foot + Place{0, 0, 9}, {4.4f, 12, 4}, kWall, turn, 1.8f);
        art.block(foot + Place{0, 0, 13}, {8, 12, 3}, kWall, turn, 1.98f);
    }
    // The deck is laid from its middle, so this place has to stay halfway between start and end,
    // and the turn has to be the one that was measured from them.
    art.block({0, -2, 16}, {84, 14, 3}, kMarble, turn);
    for (const float near : {-6.4f, 6.4f}) art.block({0, near - 2, 19}, {84, 1.4f, 3}, kWall, turn);
    for (const Place foot : {start, end}) turret(art, foot, 7.4f, 36, kWall, kRedTiles);
    for (const float along : {26.0f, 52.0f}) {
        // The wagons stand at 26 and 52 of the 80 units, on top of the deck, which is 16 plus 3
        // high.
        const Place at = start + way * along + Place{0, 0, 19};
        art.block(at, {7, 5, 3.4f}, kTimber, turn);
        art.ball(at + Place{0, 0, 4}, {3.2f, 2.6f, 3}, {{0xffe9a0, 0xd8a848, 0x6a4414}});
    }
    trees(art, {{{-36, -38, 0}, 15}, {{-8, -40, 0}, 14}, {{44, 22, 0}, 12}});
    // The river is drawn in the brush's own units and does not follow this point: moving it shifts
    // the bridge against the water.
    art.paint(brush, {50, 76});
}

void hundredMills(Brush& brush) {
    trodden(brush, 0x9aa850);
    Diorama art;
    // The further back a mill stands, the smaller it is: 0.86 at -24, 0.94 at -16 and 1.36 at 12.
    // The last number differs too, so that no two are alike.
    windmill(art, {-28, -24, 0}, 0.86f, kBlueTiles, 0.3f);
    windmill(art, {30, -16, 0}, 0.94f, kRedTiles, 1.1f);
    windmill(art, {-2, 12, 0}, 1.36f, kRedTiles, 0.62f);
    for (const Place foot : {Place{-24, 16, 0}, Place{-31, 12, 0}, Place{27, 17, 0}})
        art.ball(foot, {4, 4, 5.4f}, {{0xffe08a, 0xd0a048, 0x6a4818}, Kind::Leaves});
    trees(art, {{{-43, 2, 0}, 14}, {{44, 6, 0}, 13}});
    art.paint(brush, kFoot);
}

void queensGarden(Brush& brush) {
    constexpr Matter kRoses{{0xffc8d8, 0xd8608a, 0x6a2040}, Kind::Leaves};
    trodden(brush, 0x8aa04c);
    Diorama art;
    art.block({0, 0, 0}, {88, 56, 2.6f}, kMarble);
    art.block({0, 0, 2.6f}, {84, 52, 0.6f}, {{0xb8cc68, 0x7c9c48, 0x2c4a24}});
    art.block({0, 14, 3}, {12, 26, 0.5f}, {{0xffeac0, 0xd8bc88, 0x6a5434}});
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 39, 0, 3}, {5, 50, 6}, kGreens);
        // The front hedges end 9 from the middle and leave a gap for the path, which is 12 wide.
        // The ones at the back end at 1 and nearly close.
        art.block({side * 24, 23, 3}, {30, 4.6f, 6}, kGreens);
        art.block({side * 20, -23, 3}, {38, 4.6f, 6}, kGreens);
        for (int i = 0; i < 6; ++i) {
            const auto step = static_cast<float>(i);
            // The hedges start at 3 and are 6 high, so roses at 9 sit on their tops. Six of them
            // run from 12 to 37, within the hedge's 9 to 39.
            art.ball({side * (12 + 5 * step), 23, 9}, {2.2f, 2, 1.8f}, kRoses);
            art.ball({side * 39, -20 + 8 * step, 9}, {2, 2.2f, 1.8f}, kRoses);
        }
        tree(art, {side * 28, 8, 3}, 17, kRoses);
        tree(art, {side * 28, -12, 3}, 20);
    }
    // A summer house under roses.
    art.round({0, -6, 3}, 20, {0, -6, 6}, 20, kMarble);
    // The columns rise from 6 by 27, exactly to the slab at 33 that carries the dome. A ring of 16
    // keeps them inside the floor's radius of 20.
    ring(8, [&](int, float turn) { column(art, Place{0, -6, 6} + around(turn, 16, 0), 1.8f, 27, kMarble); });
    art.round({0, -6, 33}, 19.4f, {0, -6, 37}, 19.4f, kMarble);
    art.ball({0, -6, 37}, {18, 18, 21}, {{0xffc0cc, 0xc8587c, 0x5c1c3c}, Kind::Tiles});
    art.round({0, -6, 57}, 2, {0, -6, 66}, 0, kGilt);
    art.round({0, 17, 3}, 6, {0, 17, 6}, 6.4f, kMarble);
    art.round({0, 17, 6}, 5, {0, 17, 6.2f}, 5, kRiver);
    art.round({0, 17, 6}, 0.8f, {0, 17, 13}, 1.6f, kRiver);
    art.paint(brush, kFoot - Point{0, 2});
}

void eyeOfTheSun(Brush& brush) {
    trodden(brush, 0xe0bc80);
    // The glow has to come before the model is painted, or it would veil the eye instead of
    // shining behind it.
    brush.circle({50, 20}, 23).fillOut(0xfff3b0, 0xffb340, 0.8f, 0);
    Diorama art;
    constexpr float kTurn = 30;
    art.block({0, 0, 0}, {68, 68, 3}, kSandstone, kTurn);
    // In steps, with a stairway to the top.
    for (int i = 0; i < 7; ++i) {
        const auto step = static_cast<float>(i);
        // The first step narrows from 60 to 57 and the next begins with 52.6, which leaves a ledge
        // of 2.2 on each side. The seventh ends at 52, where the block under the eye stands.
        art.block({0, 0, 3 + 7 * step}, {60 - 7.4f * step, 60 - 7.4f * step, 7}, kSandstone, kTurn, 0.95f, 0.95f);
    }
    // A quarter turn further than the blocks, this points straight out of their front side. The
    // stairway follows it, from just outside the base, whose half is 34, up to the edge of the top
    // step.
    const float angle = (kTurn + 90) * std::numbers::pi_v<float> / 180;
    const Place out{std::cos(angle), std::sin(angle), 0};
    const Place aside{-out.near, out.x, 0};
    art.board(out * 35 + Place{0, 0, 1}, out * 7 + Place{0, 0, 52}, aside * 4, 3, {{0xfff0c8, 0xdcb078, 0x6a4426}});
    art.block({0, 0, 52}, {10, 10, 6}, kSandstone, kTurn);
    // It looks over the desert.
    ring(16, [&](int i, float turn) {
        // The ring lies flat, so its near part is used as height to set the rays upright. The long
        // ones reach 19 from the middle at 71, down to the top of the steps at 52.
        const Place way = around(turn, 1, 0);
        art.round({0, 0, 71}, 3, Place{0, 0, 71} + Place{way.x, 0, way.near} * (i % 2 == 0 ? 19.0f : 15.0f), 0.1f,
                  kGilt);
    });
    // White, iris and pupil reach forward to 6, 7.6 and 8.4. Each has to stand out before the one
    // behind it, or it would be swallowed.
    art.ball({0, 2, 71}, {12, 4, 8}, {{0xfffdf0, 0xf0dcb0, 0x8a6434}, Kind::Plain, 0.6f});
    art.ball({0, 5, 71}, {5.4f, 2.6f, 5.4f}, {{0xffc060, 0xd86c18, 0x6a2c08}, Kind::Metal});
    art.ball({0, 7, 71}, {2.2f, 1.4f, 3.6f}, kHollow);
    for (const auto& [foot, size] : {std::pair{Place{-42, 8, 0}, 13.0f}, {Place{42, 12, 0}, 16.0f}})
        art.block(foot, {size, size, 0.8f * size}, kSandstone, kTurn, 0.02f, 0.02f);
    art.paint(brush, kFoot);
}

void saltPalace(Brush& brush) {
    using architecture::Side;
    constexpr Matter kSalt{{0xfffaf0, 0xdccdb8, 0x7a6a60}, Kind::Stones};
    constexpr Matter kDome{{0x9ce4d8, 0x2f9c9c, 0x0c444c}, Kind::Tiles};
    trodden(brush, 0xe0bc80);
    Diorama art;
    const architecture::Plot plot(art, kSalt);
    // Heights and widths are shares of the radius, so one shape serves for 13 as well as for 3.8.
    // The ball on the tip also gets a fixed 0.6, or it would all but vanish on the small domes:
    // 1.64 against about 0.9.
    const auto dome = [&](Place foot, float radius) {
        const auto up = [&](float high) { return foot + Place{0, 0, high * radius}; };
        plot.post(foot, 0.92f * radius, 0.45f * radius, kSalt);
        plot.post(up(0.4f), 1.04f * radius, 0.12f * radius, architecture::kTrim);
        plot.ball(up(0.62f), radius, kDome);
        plot.cone(up(1.42f), 0.5f * radius, 0.75f * radius, kDome);
        plot.ball(up(2.1f), 0.08f * radius + 0.6f, kGilt);
    };
    plot.block({}, {70, 64, 3}, kSalt);
    plot.block({0, 0, 3}, {66, 60, 1}, architecture::kTrim);
    // The front wall stands at 18 and the roof at 24, and the parapets, the gate and the domes
    // repeat these numbers. They have to change together.
    const architecture::Hall court{{0, -3, 4}, {50, 42, 20}, 0};
    plot.block(court.foot, court.size, kSalt);
    const Place roof{-25, 18, 24};
    plot.parapet(roof, {25, 18, 24}, 1.4f, kSalt);
    plot.parapet({24, 18, 24}, {24, -24, 24}, 1.4f, kSalt);
    // The middle stays free of windows, since the gate stands there with half a width of 7.5.
    plot.windows(court, Side::Long, {-20, -13, 13, 20}, 6, {3, 7});
    plot.windows(court, Side::Gable, {-14, -7, 0, 7, 14}, 6, {3, 7});
    // Its gate is higher than the wall.
    plot.block({0, 18, 4}, {15, 4, 25}, kSalt);
    plot.block({0, 18, 29}, {16, 5, 1.4f}, architecture::kTrim);
    plot.door({0, 20, 4}, Side::Long, {7, 11});
    // This block and its trim end at 34.4; the great dome starts at 34 and so sinks in a little
    // instead of floating.
    plot.block({0, -4, 24}, {27, 27, 9}, kSalt);
    plot.block({0, -4, 33}, {28.4f, 28.4f, 1.4f}, architecture::kTrim);
    dome({0, -4, 34}, 13);
    for (const Place corner : {Place{-19, 12, 24}, {19, 12, 24}, {19, -18, 24}}) dome(corner, 4.6f);
    for (const Place foot : {Place{-31, 26, 4}, {31, 26, 4}, {31, -28, 4}, {-31, -28, 4}}) {
        plot.post(foot, 3.6f, 36, kSalt);
        for (const float up : {18.0f, 35.0f}) plot.post(foot + Place{0, 0, up}, 4.6f, 1.6f, architecture::kTrim);
        dome(foot + Place{0, 0, 37}, 3.8f);
    }
    art.paint(brush, kFoot - Point{0, 6});
}

void glassDesert(Brush& brush) {
    constexpr Matter kGlass{{0xeafff6, 0x6cd0b8, 0x145a5c}, Kind::Ice};
    constexpr Matter kDeepGlass{{0xc4f4ff, 0x3c9cb4, 0x0c4054}, Kind::Ice};
    trodden(brush, 0xe0bc80);
    Diorama art;
    // Lightning has turned the sand to glass.
    art.round({0, 2, 0}, 42, {0, 2, 0.8f}, 40, kGlass);
    art.ball({0, 0, 0}, {30, 22, 6}, kCliff);
    for (int i = 0; i < 26; ++i) {
        const auto luck = [i](int seed) { return chance(i, seed, 23); };
        // With luck between 0 and 1 a crystal stands 6 to 36 from the middle, and those further
        // out are lower: at most about 64 high at 6, but 13 at 36. Beyond about 43 the height
        // would turn negative, so the two ranges belong together.
        const float out = 6 + 30 * luck(1);
        const Place foot = around(luck(2), out, 0, 0.7f);
        const float high = (74 - 1.7f * out) * (0.5f + 0.5f * luck(3));
        // The foot is at height 0, so stretching it by 1.3 moves the tip outwards alone, and the
        // crystals spread like a crown.
        art.crystal(foot, foot * 1.3f + Place{0, 0, high}, 2.2f + 0.07f * high, i % 2 == 0 ? kGlass : kDeepGlass);
    }
    art.crystal({3, 0, 0}, {7, 0, 92}, 9, kGlass);
    art.crystal({-8, 4, 0}, {-16, 5, 68}, 7, kDeepGlass);
    art.paint(brush, kFoot);
}

void caravanStar(Brush& brush) {
    trodden(brush, 0xe0bc80);
    brush.circle({50, 14}, 17).fillOut(0xfff3b0, 0xffd25a, 0.8f, 0);
    Diorama art;
    // Each step is 4 high and starts on the one below, so that the needle can stand at 12.
    for (const auto& [size, up] : {std::pair{38.0f, 0.0f}, {28.0f, 4.0f}, {19.0f, 8.0f}})
        art.block({0, -4, up}, {size, size, 4}, kSandstone, 20);
    art.block({0, -4, 12}, {12, 12, 56}, kSandstone, 20, 0.55f, 0.55f);
    art.block({0, -4, 68}, {7, 7, 6}, kGilt, 20, 0, 0);
    ring(8, [&](int i, float turn) {
        // A sixteenth is half the way from one of the eight rays to the next. Long and short rays
        // take turns, and as near becomes height, the star stands upright.
        const Place way = around(turn - 1 / 16.0f, 1, 0);
        art.round({0, -4, 80}, 3, Place{0, -4, 80} + Place{way.x, 0, way.near} * (i % 2 == 0 ? 15.0f : 7.0f), 0.1f,
                  kLamp);
    });
    tent(art, {-30, 8, 0}, 11, {0xff9a80, 0xb83a30, 0x501418});
    tent(art, {31, 10, 0}, 12, {0x9cc0f0, 0x3a68a8, 0x14284c});
    tent(art, {-13, 24, 0}, 7.5f, {0xffe0a0, 0xd09038, 0x5c3810});
    tent(art, {36, -16, 0}, 8, {0xffe0a0, 0xd09038, 0x5c3810});
    art.paint(brush, kFoot);
}

void tombOfKings(Brush& brush) {
    trodden(brush, 0xe0bc80);
    Diorama art;
    // The last two blocks start at 50 and 54, deep inside the main one, which is 68 high. They
    // break up its flat top without a gap showing under them.
    for (const auto& [foot, size, turn] : {std::tuple{Place{0, -14, 0}, Place{74, 30, 68}, 0.0f},
                                           {Place{-30, -10, 0}, Place{26, 30, 48}, 24.0f},
                                           {Place{33, -12, 0}, Place{24, 30, 54}, -18.0f},
                                           {Place{-12, -16, 50}, Place{34, 24, 30}, 12.0f},
                                           {Place{16, -15, 54}, Place{28, 22, 20}, -10.0f}})
        art.block(foot, size, kCliff, turn, 0.7f, 0.6f);
    for (const Place at : {Place{-44, 6, 0}, Place{44, 4, 0}, Place{-38, 14, 0}}) art.ball(at, {7, 6, 5}, kCliff);
    // A temple, cut out of the rock.
    art.block({0, 4, 0}, {52, 8, 40}, kSandstone);
    // A thin dark sheet, from 7.9 to 8.5, just before the wall that ends at 8. It stands for the
    // depth of the hall behind the columns.
    art.block({0, 8.2f, 3}, {44, 0.6f, 34}, kHollow);
    // The steps end at 4.8. The columns start slightly lower, at 4.6, and with their 32 reach the
    // beam at 36.6, which carries the gable at 41.6.
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        art.block({0, 14 - 2 * step, 1.6f * step}, {58 - 3 * step, 14, 1.6f}, kSandstone);
    }
    for (const float x : {-21.0f, -10.0f, 10.0f, 21.0f}) column(art, {x, 13, 4.6f}, 2.6f, 32, kSandstone);
    art.block({0, 11, 36.6f}, {54, 9, 5}, kSandstone);
    // Only the width shrinks, to almost nothing, while the depth stays, which makes a gable and
    // not a pyramid.
    art.block({0, 11, 41.6f}, {56, 9, 13}, kSandstone, 0, 0.02f);
    art.ball({0, 14.5f, 46}, {4, 2, 4}, kGilt);
    art.ball({0, 9, 8}, {4, 2, 4}, kLamp);
    // Two kings of stone sit before it, with their hands on their knees.
    for (const float side : {-1.0f, 1.0f}) {
        // All parts of a king go through this, so both stay the same, one on each side of the
        // temple.
        const auto at = [&](float near, float up) { return Place{side * 37, near, up}; };
        art.block(at(14, 0), {13, 15, 13}, kSandstone);
        art.block(at(11, 13), {11, 7, 15}, kSandstone, 0, 1.1f);
        art.block(at(16, 11), {10, 10, 5}, kSandstone);
        art.ball(at(12, 32), {4, 4, 5}, kSandstone);
        art.block(at(11.4f, 34), {7, 6, 6}, kGilt, 0, 1.3f);
    }
    art.paint(brush, kFoot - Point{0, 1});
}

void singingDunes(Brush& brush) {
    constexpr Matter kSand{{0xffe6b0, 0xd4a468, 0x7a4c2c}};
    trodden(brush, 0xe0bc80);
    Diorama art;
    art.ball({-12, -10, 0}, {36, 24, 12}, kSand);
    art.ball({22, -6, 0}, {27, 22, 9}, kSand);
    // The wind has bored its pipes into the rock.
    const auto pipe = [&](Place foot, float thick, float height) {
        const Place tip = foot + Place{0.05f * height, 0, height};
        art.round(foot, 1.2f * thick, tip, 0.8f * thick, kCliff);
        art.round(tip, 0.95f * thick, tip + Place{0, 0, 2}, 0.95f * thick, kCliff);
        art.round(tip + Place{0, 0, 2}, 0.62f * thick, tip + Place{0, 0, 2.2f}, 0.62f * thick, kHollow);
        // The holes follow the pipe: sideways by their share of the lean, and forward by its
        // radius at that height. Halfway up this is 1.2 less 0.2, just the thickness itself, so
        // they lie on the surface.
        for (const float up : {0.5f, 0.72f})
            art.ball(foot + Place{0.05f * height * up, (1.2f - 0.4f * up) * thick, up * height},
                     {0.32f * thick, 0.8f, 0.5f * thick}, kHollow);
    };
    pipe({-30, -8, 6}, 6, 38);
    pipe({-16, -10, 8}, 7, 58);
    pipe({0, -6, 4}, 8.4f, 78);
    pipe({16, -8, 4}, 7, 62);
    pipe({30, -6, 4}, 6, 42);
    art.ball({-14, 8, 0}, {31, 16, 6}, kSand);
    art.ball({18, 11, 0}, {27, 13, 4.6f}, kSand);
    art.paint(brush, kFoot);
    // Painted after the model, so that the wind blows in front of the pipes as well.
    brush.soft(1, [&] {
        for (const Point at : {Point{2, 34}, Point{58, 12}, Point{68, 40}})
            brush.sweep({at, at + Point{10, -5}, at + Point{20, 2}, at + Point{30, -4}}, 2).fill(0xfffbe6, 0.85f);
    });
}

}  // namespace

// The span refers to a static array and stays valid after the call.
std::span<void (*const)(Brush&)> landmarks() {
    // The position in this table is a landmark's number, so a new order changes which one a number
    // means. The count has to match the list: too few entries would leave null pointers at the
    // end.
    static constexpr std::array<void (*)(Brush&), 18> kLandmarks{
        crownOfIce,  frostGate,   wolfShrine,  hallOfWinds, starWell,     dawnTowerOnMap,
        goldenOak,   riverThrone, bell,        longBridge,  hundredMills, queensGarden,
        eyeOfTheSun, saltPalace,  glassDesert, caravanStar, tombOfKings,  singingDunes};
    return kLandmarks;
}

}  // namespace building
