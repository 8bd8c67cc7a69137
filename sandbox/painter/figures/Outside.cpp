/*
 * Paints the backgrounds of the scenes that play outside, one function for each. Most describe
 * their land, sky and light in a constant and hand it to open(), with a painter for what belongs
 * between the ground and the trees. That painter counts in land units, 768 across; whatever
 * follows open() counts in the picture's 100 and lies over the finished land, trees included. The
 * burning library, the hoard and the heavens do without open() and count in the picture's units
 * throughout. The brush is all they share, so moving a call changes what hides what.
 */
#include "sandbox/painter/figures/Outside.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Air.h"
#include "sandbox/painter/figures/Chambers.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/OpenLand.h"
#include "sandbox/painter/figures/Strongholds.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using namespace ink;
using light::fire;
using light::glow;
using light::rays;

namespace outside {

void dusk(Brush& brush) {
    constexpr Open kLand{.sky = {0x2c3c74, 0x7c6c9c, 0xf4b088},
                         .sun = {220, 400},
                         .sunSize = 34,
                         .sunColor = 0xffd8a0,
                         .clouds = {0xffc49c, 0x4c4474},
                         .mountains = {0xc89098, 0x3c3460},
                         .ground = {0x6c5c7c, 0x1c1830},
                         .tint = 0x1c1834,
                         .haze = 0.4f};
    // open() runs this painter before it returns, so it may hold the land and the brush by
    // reference; the same goes for the other scenes. The sun is to the left of the castle, so
    // stand() lights its left edge, by 0.006 * 330 = 1.98 units. The land's trees follow and come
    // in front of it.
    open(brush, kLand, [&] { stand(brush, kLand, {620, 590}, 330, [&] { building::castle(brush, kSlate); }); });
}

void morning(Brush& brush, const Ink& house) {
    constexpr Open kLand{.sky = {0x3f74cc, 0x9cb8e8, 0xffd8a0},
                         .sun = {130, 250},
                         .sunSize = 40,
                         .sunColor = 0xfff0b8,
                         .clouds = {0xfff0d8, 0x9c94c0},
                         .mountains = {0xf4d0c0, 0x7c84b8},
                         .ground = {0xb8c878, 0x2f5a40},
                         .tint = 0x284c3c};
    open(brush, kLand, [&] {
        // The rock has to be there before the citadel, whose place is 120 units higher on the same
        // axis. Neither goes through stand(), so the land's tint and haze reach only the trees.
        panorama::rock(brush, {640, 560}, 420, 130);
        panorama::citadel(brush, {640, 440}, 300, house, kGold);
    });
}

void bridge(Brush& brush, const Ink& house) {
    constexpr Open kLand{.sky = {0x4f84a8, 0x9cc4d0, 0xeaf4e8},
                         .sun = {170, 190},
                         .sunSize = 30,
                         .sunColor = 0xfffff0,
                         .clouds = {0xffffff, 0x8cacb8},
                         .mountains = {0xd8e8e4, 0x6c94a4},
                         .ground = {0x9cb898, 0x2c5058},
                         .tint = 0x244c50};
    open(brush, kLand, [&] {
        // The river covers the ground from 560 downwards, which is 72.9 in the picture's units. It
        // isn't given as the land's sea, because that would begin at the horizon and leave out the
        // trees. The nearest tree has its foot at 560 too, right at the water's edge.
        outdoors::water(brush, {-60, 560, 900, 440}, {kLand.sky[0], kLand.sky[2], kLand.sun, kLand.sunColor}, 0x2c5c6c);
    });
    // After the land, so that the bridge lies over the river and the trees.
    stronghold::bridge(brush, house);
}

void greenwood(Brush& brush) {
    constexpr Open kLand{.sky = {0x2f6a3c, 0x8cc058, 0xf4f8b0},
                         .sun = {230, 190},
                         .sunSize = 46,
                         .sunColor = 0xfff6a8,
                         .clouds = {0xe0f0a0, 0x6c9c5c},
                         .mountains = {0xa8c878, 0x4c7c4c},
                         .ground = {0xa8c850, 0x1f4a24},
                         .tint = 0x1c3c1c};
    open(brush, kLand, [&] {
        // Behind the first trees it goes on, paler and paler.
        outdoors::wood(brush, {-60, 430, 900, 60}, {5, 0xb8d870, 0x4c8440, 0xe0f0a0, 190, 26});
        // The nearer strip begins 60 units lower than the far one and is painted over it. The
        // other way round, the pale trees would stand in front of the dark ones.
        outdoors::wood(brush, {-60, 490, 900, 90}, {8, 0xa8cc50, 0x245c2c, 0x8cc058, 330, 14});
    });
    // The rays come last and fall over the trees as well. They start at -6, just above the
    // picture.
    rays(brush, {24, -6}, 0xfdffc0, 0.34f);
}

void gate(Brush& brush, const Ink& house) {
    constexpr Open kLand{.sky = {0x44689c, 0x8cacd0, 0xe8f0f8},
                         .sun = {230, 170},
                         .sunSize = 26,
                         .sunColor = 0xffffff,
                         .clouds = {0xf4f8ff, 0x7c94b8},
                         .mountains = {0xffffff, 0x7c98c0},
                         .ground = {0xf0f6ff, 0x6c84a8},
                         .tint = 0x2c4868,
                         .tree = frostedPine};
    // There is nothing to add, but the painter can't be left out or null: open() calls it without
    // asking, and an empty std::function throws when it is called.
    open(brush, kLand, [] {});
    stronghold::gate(brush, house);
}

void wolves(Brush& brush) {
    constexpr Open kLand{.sky = {0x0f1f44, 0x2c4c80, 0x7ca0c8},
                         .sun = {140, 120},
                         .sunSize = 44,
                         .sunColor = 0xe6f0ff,
                         .clouds = {0x8cacd0, 0x1c3054},
                         .mountains = {0xa8c4e4, 0x2c4874},
                         .ground = {0xc4d8ec, 0x3c5880},
                         .tint = 0x0c1c40,
                         .haze = 0.5f,
                         .tree = frostedPine};
    open(brush, kLand, [] {});
    air::stars(brush);
    // They watch him.
    for (const Point at : {Point{12, 66}, Point{86, 62}, Point{24, 70}}) {
        // The point is the left eye, and the right one is 2.4 further on. The glow is shifted by
        // half of that, so that one light surrounds both.
        glow(brush, at + Point{1.2f, 0}, 5, 0xffc83a, 0.6f);
        for (const float x : {0.0f, 2.4f}) brush.ellipse(at + Point{x, 0}, 0.7f, 0.45f).fill(0xffe88a);
    }
}

void highSea(Brush& brush) {
    constexpr Open kLand{.sky = {0x14183c, 0x3c3c74, 0x8c84c0},
                         .sun = {600, 170},
                         .sunSize = 20,
                         .sunColor = 0x9a8aff,
                         .clouds = {0x8c84c8, 0x14183c},
                         .mountains = {0x5c6ca0, 0x1c2850},
                         .ground = {0x4c80a8, 0x142a4c},
                         .tint = 0x14183c,
                         .sea = 0x142c54};
    open(brush, kLand, [] {});
    // From -12 down over 72 units the bolt ends at 60, just above the water, which begins at 470
    // of 768, or 61.2 here. If either number changes, the other has to follow, or the bolt strikes
    // into the sea or stops in the air. It drifts by half a unit to the left at each of its 9
    // kinks, 4.5 in all.
    lightning(brush, {88, -12}, 72, -0.5f, 0xb8a8ff);
}

void heath(Brush& brush) {
    constexpr Open kLand{.sky = {0x4c3c8c, 0xc0709c, 0xffc08a},
                         .sun = {130, 420},
                         .sunSize = 60,
                         .sunColor = 0xffe8a8,
                         .clouds = {0xff9c8c, 0x6c3c74},
                         .mountains = {0xf0a08c, 0x74487c},
                         .ground = {0xd88c50, 0x4c2438},
                         .tint = 0x3c1c34,
                         .haze = 0.3f,
                         .tree = plant::thorns};
    open(brush, kLand, [] {});
    stronghold::stoneCircle(brush);
    // Each blade is rooted at 112, below the picture, and gets its height from its place, so the
    // grass is the same at every painting. At x = 3.4 the remainder of 23.8 by 9 is 5.8, and the
    // tip is at 81.8. Left of 0 the remainder is negative, which only makes a blade a little
    // taller: x = -4 gives 75.
    for (const float x : steps(-4, 104, 3.7f))
        brush.sweep({{x, 112}, {x + 1, 90}, {x + 4, 76 + std::fmod(x * 7, 9.0f)}}, 1.6f, 1)
            .fillDown(0xe8a05a, 0x4c2434);
}

void roofs(Brush& brush) {
    constexpr Open kLand{.sky = {0x1c1c4c, 0x4c3c84, 0xa078b8},
                         .sun = {620, 150},
                         .sunSize = 74,
                         .sunColor = 0xfff0d0,
                         .clouds = {0xa88cc8, 0x2c2458},
                         .mountains = {0x8c74b0, 0x34285c},
                         .ground = {0x5c4c80, 0x1c1634},
                         .tint = 0x1c1440,
                         .haze = 0.45f};
    open(brush, kLand, [&] {
        // Counts the houses so that the two kinds take turns: townhouse, manor, townhouse, manor.
        // It goes up inside the painter, so this holds only as long as each stand() runs its
        // painter exactly once. The far pair is listed first, because the near and larger pair has
        // to cover it.
        int number = 0;
        for (const auto& [foot, size] : {std::pair{Point{230, 520}, 230.0f},
                                         {Point{540, 520}, 230.0f},
                                         {Point{90, 590}, 330.0f},
                                         {Point{670, 600}, 350.0f}})
            stand(brush, kLand, foot, size,
                  [&] { ++number % 2 == 0 ? building::manor(brush) : building::townhouse(brush); });
    });
    air::stars(brush);
}

void host(Brush& brush) {
    constexpr Open kLand{.sky = {0x8c3c3c, 0xe88c5c, 0xffdc94},
                         .sun = {170, 330},
                         .sunSize = 50,
                         .sunColor = 0xfff0b8,
                         .clouds = {0xffc88c, 0xa0504c},
                         .mountains = {0xf8b880, 0xa05c58},
                         .ground = {0xd0945c, 0x5c2c30},
                         .tint = 0x4c2430,
                         .haze = 0.25f};
    open(brush, kLand, [] {});
    // From far to near: a pale row at the horizon, the flags, then a darker and higher row. The
    // last one hides the feet of the poles, which stand at 74 like itself, and everything below
    // 76. It starts 2 units further to the right, so that its spears don't stand exactly before
    // those behind.
    spears(brush, 62, 16, 0x9c5c44);
    for (const float x : {12.0f, 78.0f}) flag(brush, {x, 74}, 52, kRuby);
    spears(brush, 74, 20, 0x5c2828, 2);
}

void blaze(Brush& brush) {
    chamber::burningLibrary(brush);
    // Pages that burn fly up.
    for (const auto& [at, turn] :
         {std::pair{Point{13, 24}, 20.0f}, {Point{88, 16}, -30.0f}, {Point{24, 4}, -12.0f}, {Point{92, 46}, 40.0f}})
        brush.turned(at, turn, [&] {
            // The page has its middle at the point it is turned about, so a turn tilts it but
            // doesn't move it.
            brush.box({at.x - 3.4f, at.y - 4.4f, 6.8f, 8.8f}).fillDown(0xfff0c8, 0x8a4a20);
            // The glowing edge goes 0.2 beyond the page's lower end, from 3 to 4.6 where the page
            // stops at 4.4, so no paper shows under it.
            brush.box({at.x - 3.4f, at.y + 3, 6.8f, 1.6f}).fill(0xffe06a);
        });
}

void dunes(Brush& brush) {
    constexpr Open kLand{.sky = {0xc8702c, 0xf0b060, 0xffecb0},
                         .sun = {600, 190},
                         .sunSize = 60,
                         .sunColor = 0xfffdf0,
                         .clouds = {0xffe8b8, 0xd08c4c},
                         .mountains = {0xf4c078, 0xa8642c},
                         .ground = {0xf8c874, 0x9c5828},
                         .tint = 0x7a3c1c,
                         .tree = plant::cactus};
    // The sun stands 40 units to the left of the village's foot, and stand() compares only these
    // two, so the left edges are lit. Moving the village to the left of 600 would turn its light
    // round.
    open(brush, kLand, [&] { stand(brush, kLand, {640, 590}, 300, [&] { building::desertVillage(brush); }); });
}

void cliffs(Brush& brush) {
    constexpr Open kLand{.sky = {0x2c7cc0, 0x8cc8e4, 0xf0f8ec},
                         .sun = {180, 200},
                         .sunSize = 32,
                         .sunColor = 0xffffff,
                         .clouds = {0xffffff, 0x84b4d0},
                         .mountains = {0xd8e8e8, 0x6c9cb4},
                         .ground = {0x4fa4b4, 0x1f5a78},
                         .tint = 0x2c5c64,
                         .sea = 0x1f6a8c};
    open(brush, kLand, [&] {
        // A rock with a light on it.
        panorama::range(brush, {180, 200},
                        {.peaks = {{540, 640}, {600, 470}, {660, 380}, {740, 372}, {860, 350}},
                         .foot = 760,
                         .light = {0xd0d4bc, 0x4c6068},
                         .air = 0x6c98a0});
        // The rock's edge lies at about 376 here, between its points at 660 and 740. The tower's
        // foot is set 20 units lower, on the rock's face, so that it doesn't float. Land with a
        // sea has no trees, so nothing is painted over the tower later on.
        stand(brush, kLand, {704, 396}, 230, [&] { building::tower(brush); });
    });
    // Five points make a pair of wings, 8 units wide, with the body in the middle.
    for (const Point at : {Point{12, 14}, Point{24, 9}, Point{80, 8}})
        brush.bend({at + Point{-4, -1}, at + Point{-2, -2}, at, at + Point{2, -2}, at + Point{4, -1}})
            .line(0x3c5468, 0.8f);
}

void village(Brush& brush) {
    constexpr Open kLand{.sky = {0x2c1424, 0x8c2c1c, 0xff8a3c},
                         .sun = {300, 430},
                         .sunSize = 30,
                         .sunColor = 0xffb060,
                         .clouds = {0xc8502c, 0x1c0c18},
                         .mountains = {0xa0402c, 0x3c1420},
                         .ground = {0x8c4428, 0x1c0c10},
                         .tint = 0x2c0c10,
                         .haze = 0.45f,
                         .tree = plant::deadTree};
    open(brush, kLand, [&] {
        for (const auto& [foot, number] : {std::pair{Point{130, 560}, 1}, {Point{650, 570}, 2}}) {
            // One fire goes behind the cottage and a smaller one before it, so that the house
            // seems to burn from within; stand() has to stay between the two. The small one is 40
            // units to the right of the foot, as subtracting -40 adds it.
            fire(brush, foot - Point{20, 60}, 130, 300);
            stand(brush, kLand, foot, 260, [&] { building::cottageFromBelow(brush, number, false); });
            fire(brush, foot - Point{-40, 50}, 60, 130);
        }
    });
}

void sunrise(Brush& brush) {
    constexpr Open kLand{.sky = {0x6a3c94, 0xe08c7c, 0xffd890},
                         .sun = {384, 280},
                         .sunSize = 190,
                         .sunColor = 0xffe890,
                         .clouds = {0xffd0a0, 0x9c5c8c},
                         .mountains = {0xf0a878, 0x8c4c64},
                         .ground = {0xf0b060, 0x6a2c34},
                         .tint = 0x8c3c44,
                         .tree = plant::cactus};
    // The sun's disc has a radius of 190 around 280, so it just touches the horizon at 470. It is
    // in the middle, between the villages: the one at 110 is lit on its right and the one at 680
    // on its left.
    open(brush, kLand, [&] {
        for (const float x : {110.0f, 680.0f})
            stand(brush, kLand, {x, 580}, 300, [&] { building::desertVillage(brush); });
    });
    rays(brush, {50, 36}, 0xfff6b0, 0.4f);
}

void rampart(Brush& brush) {
    constexpr Open kLand{.sky = {0x141c30, 0x4c3c54, 0xd8785c},
                         .sun = {230, 420},
                         .sunSize = 30,
                         .sunColor = 0xff9a6a,
                         .clouds = {0xc86c5c, 0x14141f},
                         .mountains = {0xa0585c, 0x241c34},
                         .ground = {0x4c4458, 0x141420},
                         .tint = 0x10101c,
                         .haze = 0.5f};
    open(brush, kLand, [&] { stand(brush, kLand, {610, 620}, 470, [&] { building::castle(brush, kRuby); }); });
    // It comes after the land and so lies over its trees, but before the wall, which covers it
    // where the two meet. It ends at -12 + 66 = 54, above the horizon.
    lightning(brush, {15, -12}, 66, 0.4f, 0xffd8c0);
    stronghold::wallWalk(brush);
}

void dragonSky(Brush& brush) {
    constexpr Open kLand{.sky = {0x1c0618, 0x7c1c18, 0xff7c2c},
                         .sun = {384, 330},
                         .sunSize = 120,
                         .sunColor = 0xffb04a,
                         .clouds = {0xe0582c, 0x2c0c1c},
                         .mountains = {0xc84c2c, 0x3c0c1c},
                         .ground = {0x6a2c20, 0x1c060c},
                         .tint = 0x2c0a14,
                         .haze = 0.5f,
                         .tree = plant::deadTree};
    open(brush, kLand, [] {});
    // He has come with her.
    brush.lit(
        [&] {
            // The same steps as in stand(), but in the picture's units and with a weaker tint,
            // 0.35 in place of the land's 0.5, so that more of the dragon's own colours stay. The
            // place goes on to 115, so its right part is cut off by the picture's edge.
            brush.within({53, 14, 62, 62}, [&] { figure::dragon(brush); });
        },
        [&] {
            // Wide enough for the whole place of the dragon, and 13 units more on its left.
            // Whatever stuck out of this box would keep its colours untinted.
            brush.box({40, -20, 80, 140}).fill(kLand.tint, 0.35f);
            brush.gleam({-0.5f, -0.4f}, kLand.sunColor, 0.9f);
        });
}

void hoard(Brush& brush) {
    // With the horizon at 100 the gradient fills the whole picture, and the plain lower colour is
    // left for what lies beneath it.
    sky(brush, 0x2c1424, 0x9a4a1c, 100);
    rays(brush, {60, 50}, 0xffd06a, 0.35f);
    glow(brush, {62, 56}, 66, 0xffc04a, 0.95f);
    // Rocks hang from the roof, and each gets its length from its place: x = 4 gives 12 and a tip
    // at 16, x = 30 gives 90 by 17, which leaves 5, and a tip at 9.
    for (const float x : {4.0f, 30.0f, 76.0f, 98.0f})
        brush.polygon({{x - 9, -20}, {x + 9, -20}, {x + 1, 4 + std::fmod(x * 3, 17.0f)}}).fill(0x1c0c18);
    // The heap has to be the last shape before inside(), which keeps the coins within its outline.
    land(brush, {{10, 76}, {40, 92}, {74, 84}, {96, 62}}, 0xffdc70, 0x9a5a18);
    brush.inside([&] {
        for (int i = 0; i < 90; ++i) {
            const auto step = static_cast<float>(i);
            // Steps that don't divide the width evenly scatter the coins without any chance: the
            // second is at 70.49 across and 64.98 down. They range from -5 to 105 and from 62 to
            // 116, so some fall above the heap's edge, and it is inside() that hides them there.
            brush.ellipse({std::fmod(step * 75.49f, 110.0f) - 5, 62 + std::fmod(step * 56.98f, 54.0f)}, 3.4f, 1.9f)
                .fill(i % 3 == 0 ? 0xfff6c0 : 0xe8a83a)
                .line(0x8a4c14, 0.5f);
        }
    });
}

void warHill(Brush& brush) {
    constexpr Open kLand{.sky = {0x1c0c1c, 0x7c1c1c, 0xff7c2c},
                         .sun = {384, 300},
                         .sunSize = 170,
                         .sunColor = 0xff9a3c,
                         .clouds = {0xff7c3c, 0x2c0c1c},
                         .mountains = {0xd8502c, 0x3c0c1c},
                         .ground = {0x4c1418, 0x0c0408},
                         .tint = 0x140408,
                         .haze = 0.5f};
    open(brush, kLand, [&] {});
    // From back to front: smoke, the host, its flags, then the fires. The poles end at 80 and the
    // fires burn at 84, so they come before the poles' feet. The flags' tops are at 10, far above
    // the spears, whose tips reach no higher than 24.
    smoke(brush, {6, 34}, 0x140c14);
    spears(brush, 62, 24, 0x2c0a10);
    for (const float x : {6.0f, 88.0f}) flag(brush, {x, 80}, 70, kRuby);
    for (const float x : {14.0f, 84.0f}) fire(brush, {x, 84}, 14, 22);
}

void marsh(Brush& brush) {
    constexpr Open kLand{.sky = {0x142c28, 0x3c6c44, 0xa8c860},
                         .sun = {170, 150},
                         .sunSize = 44,
                         .sunColor = 0xe4ff9a,
                         .clouds = {0x8cb060, 0x1c3c34},
                         .mountains = {0x6c9c5c, 0x244c3c},
                         .ground = {0x6c8c44, 0x0c201c},
                         .tint = 0x0c241c,
                         .haze = 0.5f,
                         .tree = plant::deadTree};
    open(brush, kLand, [&] {
        // These two are far larger than the land's own trees and frame the picture: the left one
        // takes up -170 to 390 across and 80 to 640 down, so part of it lies outside.
        for (const auto& [foot, size] : {std::pair{Point{110, 640}, 560.0f}, {Point{690, 640}, 600.0f}})
            stand(brush, kLand, foot, size, [&] { plant::deadTree(brush); });
    });
    for (const Point at : {Point{14, 62}, Point{86, 50}, Point{22, 74}, Point{92, 72}}) {
        // A wide glow first and the small bright core on top of it; in the other order the glow
        // would dull the core.
        glow(brush, at, 10, 0xc8ff6a, 0.8f);
        brush.circle(at, 1.1f).fill(0xfaffd8);
    }
}

void pasture(Brush& brush) {
    constexpr Open kLand{.sky = {0x3c7cb4, 0x8cbcd4, 0xf4f0cc},
                         .sun = {150, 180},
                         .sunSize = 32,
                         .sunColor = 0xfffbe0,
                         .clouds = {0xffffff, 0x94b0c0},
                         .mountains = {0xf4f8f4, 0x7c9cac},
                         .ground = {0xb4d068, 0x3c6c34},
                         .tint = 0x2c5434};
    // The village reaches from 410 to 810, past the right edge at 768, and leaves the left half to
    // the open meadow.
    open(brush, kLand, [&] { stand(brush, kLand, {610, 600}, 400, [&] { building::village(brush); }); });
}

void graves(Brush& brush) {
    constexpr Open kLand{.sky = {0x1c1434, 0x2c4458, 0x6ca8a0},
                         .sun = {600, 140},
                         .sunSize = 46,
                         .sunColor = 0xc8ffe8,
                         .clouds = {0x6c9ca0, 0x1c2440},
                         .mountains = {0x5c8c90, 0x1c3048},
                         .ground = {0x4c7470, 0x0c1420},
                         .tint = 0x0c1c2c,
                         .haze = 0.5f,
                         .tree = plant::deadTree};
    open(brush, kLand, [] {});
    // A corner radius of 5.5 is half of the stone's width of 11, which makes its top a half
    // circle. It leans about a point at 80, near the ground, so its top moves more than its foot.
    for (const auto& [x, turn] : {std::pair{9.0f, -6.0f}, {90.0f, 7.0f}, {23.0f, 4.0f}})
        brush.turned({x, 80}, turn, [&] { brush.box({x - 5.5f, 58, 11, 40}, 5.5f).fillDown(0x7a94a0, 0x2c3c48); });
    // Who answers.
    for (const Point at : {Point{12, 34}, Point{89, 48}}) {
        glow(brush, at, 17, 0x8affd8, 0.45f);
        // Only the body is softened. The eyes are painted after this block, so that they stay
        // sharp.
        brush.soft(0.8f, [&] {
            brush
                .curve({at + Point{-6, 0}, at + Point{0, -8}, at + Point{6, 0}, at + Point{5, 10}, at + Point{9, 22},
                        at + Point{9, 22}, at + Point{-3, 14}, at + Point{-5, 8}})
                .fillDown(0xe8fff6, 0x4ac8a0, 0.75f);
        });
        for (const float x : {-2.2f, 2.0f}) brush.ellipse(at + Point{x, 0}, 1.2f, 1.8f).fill(0x143c38);
    }
}

void ice(Brush& brush) {
    constexpr Open kLand{.sky = {0x1c4c94, 0x7cb0dc, 0xdcf4fa},
                         .sun = {200, 190},
                         .sunSize = 30,
                         .sunColor = 0xffffff,
                         .clouds = {0xffffff, 0x7ca8d0},
                         .mountains = {0xffffff, 0x5c94c8},
                         .ground = {0xffffff, 0x7ab0d0},
                         .tint = 0x3c6c94,
                         .tree = frostedPine};
    open(brush, kLand, [] {});
    // The place goes from 74 to 108, so the mammoth is still walking into the picture from the
    // right. It is painted in one flat colour, which keeps it far away.
    outlineOf(brush, {74, 40, 34, 34}, emblem::mammoth, 0x2c4a74);
}

void yard(Brush& brush) {
    constexpr Open kLand{.sky = {0x3c5cac, 0xa0a8d0, 0xffd094},
                         .sun = {150, 290},
                         .sunSize = 36,
                         .sunColor = 0xfff4c8,
                         .clouds = {0xffe8c8, 0x9488a8},
                         .mountains = {0xe8c0a8, 0x8c7494},
                         .ground = {0xe0aa6c, 0x5c3428},
                         .tint = 0x3c4430};
    open(brush, kLand, [&] { stand(brush, kLand, {330, 560}, 400, [&] { building::castle(brush, kSlate); }); });
    // Shields hang on the fence.
    brush.box({-5, 61, 110, 3}).fillDown(0x8a5a34, 0x4c2c18);
    // The posts go down to 71, and the ground painted at the end has its edge between 68 and 71,
    // so it covers their lower ends.
    for (const float x : steps(-2, 104, 9)) brush.box({x, 55, 2.4f, 16}, 1).fillDown(0xa87040, 0x4c2c18);
    // The shields at 39 and 84 are blue and the one at 94 is red. They are painted after the rail
    // and the posts, as they hang before them.
    for (const float x : {39.0f, 84.0f, 94.0f})
        brush.circle({x, 62}, 4.4f).fillOut(0xf0d8a0, x < 90 ? 0x2456a0 : 0xa03028).line(0x2c1810, 0.8f);
    // A second ground over the fence's foot, in the same two colours as the land's, so that no
    // seam shows where it begins.
    land(brush, {{10, 68}, {50, 71}, {90, 68}}, 0xe0aa6c, 0x5c3428);
}

void campfire(Brush& brush) {
    constexpr Open kLand{.sky = {0x0a1230, 0x1c2858, 0x4c5490},
                         .sun = {720, 170},
                         .sunSize = 30,
                         .sunColor = 0xe6f0ff,
                         .clouds = {0x4c5890, 0x10183c},
                         .mountains = {0x4c5c94, 0x141c40},
                         .ground = {0x3c3c5c, 0x0c0c1c},
                         .tint = 0x10143c,
                         .haze = 0.5f};
    open(brush, kLand, [&] { stand(brush, kLand, {250, 600}, 330, [&] { building::camp(brush); }); });
    air::stars(brush);
    // Darkness from the left, which fades from 0.6 at 10 to nothing at 70. It has to come before
    // the glow and the fire, or it would dim them as well as the camp and the stars.
    brush.box({-5, -20, 110, 150}).fillAlong({10, 0}, 0x0a0e28, {70, 0}, 0x0a0e28, 0.6f, 0);
    glow(brush, {51, 82}, 40, 0xff8a30, 0.8f);
    fire(brush, {49, 88}, 13, 22);
}

void heavens(Brush& brush) {
    sky(brush, 0x0c1040, 0x7a4aa0, 80);
    outdoors::veil(brush, {-5, -20, 110, 80}, {0x0c1040, 0x7a4aa0, {42, 26}, 0xb0a0ff}, 5);
    glow(brush, {42, 26}, 60, 0x8a7aff, 0.6f);
    air::stars(brush);
    // His stars stand on it.
    const std::vector<Point> road{{-14, 66}, {-2, 49}, {10, 36}, {24, 22}, {38, 11}, {54, 1}, {70, -8}};
    brush.soft(1.4f, [&] {
        // The road gets narrower from 15 to 0.3 as it climbs from the lower left to the upper
        // right, and so seems to lead away. The second, thinner stroke lies on the first and makes
        // its middle brighter.
        brush.sweep(road, 15, 0.3f).fill(0xffd890, 0.34f);
        brush.sweep(road, 6, 0.3f).fill(0xfff4d0, 0.5f);
    });
    constexpr outdoors::Air kAir{0x5c3c88, 0xf0b8c8, {42, 0}, 0xffe8f0};
    outdoors::range(brush, {-5, 50, 110, 40}, {21, 0xb8a0e8, 0x4c3880});
    // The lower rows come later and cover the feet of those above, and all of them cover the
    // mountains' foot. Each row is also shifted by 0.3 of its height, 22.8 for the first and 26.4
    // for the second.
    for (const float low : {76.0f, 88.0f, 102.0f}) {
        // The seed is made from x and the row, so that neighbours differ. It must not fall below
        // 0, as turning a negative float into an unsigned number is undefined: the smallest one
        // here is -6 + 2 * 76 = 146, but a row above 3 would break this.
        for (const float x : steps(-6, 110, 26))
            outdoors::cloud(brush, {x + 0.3f * low, low + 4}, 34, kAir, static_cast<unsigned>(x + 2 * low));
    }
}

}  // namespace outside
