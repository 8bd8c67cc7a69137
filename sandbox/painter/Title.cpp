/*
 * Paints one tall evening picture from back to front: sky, mountains, a lake, a castle on its
 * rock, a bridge with riders, and dark pines close by. The title method at the end sets the order,
 * and each helper paints over what came before. One set of dice runs through sky, lake, crag and
 * shore, so a throw more in an early step changes what the later ones get. Places are in units of
 * the whole picture with y growing downwards, so heights are subtracted from a foot. Light comes
 * from kSun on the left, and the tints and gleams keep to that.
 */
#include <array>
#include <random>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using settlement::Dice;

namespace scenery {

namespace {

/// Of the whole picture, 256 by 341 units.
constexpr float kUnit = 3;

constexpr Ink kWalls{0xe8d6c4, 0xa89690, 0x3c3448};
constexpr Ink kRoofs{0x7fb2f0, 0x2f5fae, 0x10204a};

struct Tower {
    Point foot;
    float radius;
    // From the foot to the teeth. The small upper storey, the roof and the flag come on top of
    // this.
    float height;
    /// Of the roof; none where there are teeth.
    float roof;
    bool hasFlag = false;
};

void light(Brush& brush, Point at, float width) {
    brush.circle(at, width * 3.2f).fillOut(0xffb84a, 0xff9a3a, 0.5f, 0);
    brush.box({at.x - width / 2, at.y - width, width, width * 2.3f}, width / 2)
        .fillDown(0xfff6c4, 0xffa838)
        .line(0x2b1a20, 0.6f);
}

void raise(Brush& brush, const Tower& tower) {
    const auto& [foot, radius, height, roof, hasFlag] = tower;
    masonry::tower(brush, foot, radius, height, kWalls);
    const Point top = foot - Point{0, height};
    masonry::crown(brush, top, radius, kWalls);
    if (roof > 0) {
        // A narrower storey stands within the teeth. It starts 0.3 radii above the top and is 0.9
        // high, so it ends at 1.2, just where the cone begins. With a top at 104, a radius of 8
        // and a roof of 30 the cone reaches from 94.4 up to 64.4, and the flag is fixed at 65.4,
        // one unit below the tip.
        masonry::tower(brush, top - Point{0, radius * 0.3f}, radius * 0.74f, radius * 0.9f, kWalls);
        masonry::cone(brush, top - Point{0, radius * 1.2f}, radius * 1.08f, roof, kRoofs);
        if (hasFlag) masonry::flag(brush, top - Point{0, radius * 1.2f + roof - 1}, kGold);
    }
    // Windows start at three tenths of the height and keep one radius away from the teeth. For a
    // radius of 13 and a height of 92 they are at 27.6 and 58.8; the lower one moves to the right
    // and the one above the middle to the left, so they don't stand in one column.
    for (const float up : steps(height * 0.3f, height - radius, radius * 2.4f))
        light(brush, foot + Point{up > height * 0.5f ? -radius * 0.2f : radius * 0.25f, -up}, radius * 0.22f);
}

void curtain(Brush& brush, const Rect& wall) {
    brush.box(wall).fillDown(kWalls.light, kWalls.middle).line(kWalls.dark, 1);
    // Courses are counted downwards from wall.y, so top() is the edge with the larger y, at the
    // wall's foot.
    for (const float y : steps(wall.y + 4.5f, wall.top(), 4.5f)) {
        brush.path({{wall.x, y}, {wall.right(), y}}).line(kWalls.dark, 0.5f, 0.4f);
        // The remainder staggers the joints, as y grows by 4.5 and the remainder is taken of 9. In
        // a wall that starts at 190 the joints begin 5.5 from the left, then 1, then 5.5 again. A
        // course of another height needs another divisor, twice as large.
        for (const float x : steps(wall.x + std::fmod(y, 9.0f), wall.right(), 8))
            brush.path({{x, y}, {x, y - 4.5f}}).line(kWalls.dark, 0.5f, 0.3f);
    }
    // Each tooth reaches one unit down into the wall, so that no gap shows between them.
    for (const float x : steps(wall.x + 1, wall.right() - 3, 6))
        brush.box({x, wall.y - 3.4f, 3.6f, 4.4f}).shade(kWalls, 0.8f);
}

/// A hall between towers, with tall windows below a steep roof.
void palace(Brush& brush, const Rect& hall, float rise) {
    brush.box(hall).fillDown(kWalls.light, kWalls.middle).line(kWalls.dark, 1);
    for (const float x : steps(hall.x + 5, hall.right() - 3, 7)) light(brush, {x, hall.y + hall.height * 0.4f}, 2.4f);
    const std::array roof{Point{hall.x - 3, hall.y + 1}, Point{hall.x + 5, hall.y - rise},
                          Point{hall.right() - 5, hall.y - rise}, Point{hall.right() + 3, hall.y + 1}};
    brush.polygon(roof).fillDown(kRoofs.light, kRoofs.middle).line(kRoofs.dark, 1.2f);
    // The tiles are cut off at the roof's outline, which therefore has to be the last shape before
    // this. Every other row moves by 2, half a tile, so that the arcs lie over the joints of the
    // row before.
    brush.inside([&] {
        bool isOdd = false;
        for (const float y : steps(hall.y - rise + 2, hall.y + 4, 3.4f)) {
            for (const float x : steps(hall.x - 4 + (isOdd ? 2 : 0), hall.right() + 4, 4))
                brush.arc({x, y}, 2, 0, 180).line(kRoofs.dark, 0.6f, 0.6f);
            isOdd = !isOdd;
        }
    });
    brush.path({roof[1], roof[2]}).line(kGold.dark, 2).line(kGold.light, 1);
}

/// Where the sun has just gone down.
constexpr Point kSun{46, 206};

/// Air that lies before whatever stands there, thicker towards the water.
void haze(Brush& brush, float top, uint32_t color, float opacity) {
    // The upper part thickens from nothing at the given top to the full opacity at 218, the lower
    // one thins out again until 256. They overlap by a tenth of a unit, which hides the seam. The
    // top has to lie above 218, or the first box has no height.
    brush.box({0, top, 256, 218 - top}).fillAlong({0, top}, color, {0, 218}, color, 0, opacity);
    brush.box({0, 217.9f, 256, 40}).fillAlong({0, 218}, color, {0, 256}, color, opacity, 0);
}

/// A heap of clouds whose lower edge is lit by the sun.
void cloud(Brush& brush, Dice& dice, Point at, float size) {
    const auto heap = [&](float down, uint32_t color, float opacity) {
        // Both heaps throw with a copy of the dice and so get the same nine ellipses. Only the
        // shift and the colour differ: for a size of 50 the lit heap lies 2.25 lower than the
        // violet one.
        Dice same = dice;
        brush
            .gather([&] {
                for (int i = 0; i < 9; ++i) {
                    const float along = same.between(-1, 1);
                    // The heap is flat at its ends and highest in the middle: halfway out, three
                    // quarters of the height are left.
                    const float high = (1 - along * along) * same.between(0.4f, 1);
                    brush.ellipse(at + Point{along * size, down - high * size * 0.22f},
                                  size * same.between(0.16f, 0.34f), size * same.between(0.05f, 0.13f));
                }
            })
            .fill(color, opacity);
    };
    heap(0, 0x5a4480, 0.75f);
    heap(size * 0.045f, at.x < 130 ? 0xffb08a : 0xd98098, 0.6f);
    // The copies have left the real dice where they were. This throw moves them on, as otherwise
    // the next cloud would have the same shape.
    dice.share();
}

void sky(Brush& brush, Dice& dice) {
    // Three bands make up the sky. Each begins with the colour in which the one above ends, and
    // half a unit of overlap keeps a line from showing between them.
    brush.box({0, 0, 256, 90}).fillDown(0x0c1440, 0x3a3478);
    brush.box({0, 89.5f, 256, 71}).fillDown(0x3a3478, 0xb8587c);
    brush.box({0, 160, 256, 60}).fillDown(0xb8587c, 0xffb467);
    for (int i = 0; i < 130; ++i)
        brush.circle({dice.between(0, 256), dice.between(0, 120)}, dice.between(0.15f, 0.5f))
            .fill(0xffffff, dice.between(0.3f, 0.9f));
    // The glow is laid over the stars, so that they pale towards the sun.
    brush.circle(kSun, 190).fillOut(0xffd890, 0xff8a5a, 0.85f, 0);
    brush.circle(kSun, 70).fillOut(0xfff6d0, 0xffc070, 0.9f, 0);
    // A thin moon.
    brush.circle({104, 82}, 30).fillOut(0xfff3d0, 0xfff3d0, 0.22f, 0);
    brush.curve({{110, 71}, {110, 71}, {116, 80}, {112, 91}, {100, 94}, {92, 89}, {92, 89}, {102, 89.6f}, {109.6f, 83}})
        .fill(0xfff6dc);
    brush.soft(1.3f, [&] {
        for (const auto& [at, size] : {std::pair{Point{24, 122}, 50.0f},
                                       {Point{92, 146}, 40.0f},
                                       {Point{60, 92}, 30.0f},
                                       {Point{236, 132}, 46.0f},
                                       {Point{120, 176}, 30.0f},
                                       {Point{8, 168}, 34.0f}})
            cloud(brush, dice, at, size);
    });
}

void lake(Brush& brush, Dice& dice) {
    brush.box({0, 212, 256, 60}).fillDown(0xffb27a, 0x46386c);
    brush.ellipse({kSun.x, 220}, 50, 30).fillOut(0xfff0c0, 0xffb070, 0.9f, 0);
    // Streaks on the water, every third of them dark. Those less than 30 units beside the sun,
    // from 16 to 76, are twice as strong and make its path on the lake.
    for (int i = 0; i < 110; ++i) {
        const float y = dice.between(214, 262);
        const float x = dice.between(0, 150);
        brush.ellipse({x, y}, dice.between(2, 9), 0.45f)
            .fill(i % 3 == 0 ? 0x5a3f70 : 0xffe8c0, std::abs(x - kSun.x) < 30 ? 0.7f : 0.35f);
    }
}

/// The rock on which the castle stands falls off towards the lake.
void crag(Brush& brush, Dice& dice) {
    const std::vector<Point> edge{{92, 270},  {99, 256},  {97, 247},  {104, 238}, {102, 229}, {109, 222}, {108, 216},
                                  {122, 213}, {150, 212}, {176, 210}, {206, 212}, {262, 214}, {262, 300}, {90, 300}};
    brush.polygon(edge).fillAlong({100, 214}, 0xc08c84, {176, 272}, 0x241b3a);
    // The ribs are cut off at the rock's outline, so they may start above its edge or end beyond
    // it.
    brush.inside([&] {
        // Ribs of rock, lit on their left sides.
        for (int i = 0; i < 46; ++i) {
            const Point at{dice.between(94, 260), dice.between(208, 250)};
            const float wide = dice.between(3, 9);
            const float high = dice.between(14, 46);
            const float lean = dice.between(-5, 2);
            brush
                .polygon({at, at + Point{wide, dice.between(-2, 4)}, at + Point{wide + lean, high * 0.7f},
                          at + Point{lean + wide * 0.3f, high}})
                .fill(0x140d28, 0.28f);
            // The lit side shares its upper and its lowest point with the dark one, so that the
            // two meet in a ridge. Right of 150, farther from the sun, it is much fainter.
            brush
                .polygon({at, at + Point{-wide * 0.6f, high * 0.25f}, at + Point{lean - wide * 0.5f, high * 0.8f},
                          at + Point{lean + wide * 0.3f, high}})
                .fill(0xffb890, at.x < 150 ? 0.34f : 0.12f);
        }
    });
    // Bushes hang over its edge.
    for (float x = 108; x < 258; x += dice.between(3, 8)) {
        const Point at{x, 214 + dice.between(0, 3)};
        brush.ellipse(at, dice.between(2, 5), dice.between(1.4f, 2.6f)).fill(0x2c3a34);
        brush.ellipse(at - Point{0.8f, 0.7f}, 2, 0.9f).fill(0x8a8458, 0.7f);
    }
}

/// The way into the castle, high above the water.
void bridge(Brush& brush) {
    constexpr float kFall = 0.24f;
    // The road falls towards the left, by 0.24 for each unit: it is at 216 where x is 112, and at
    // about 236 above the pillar at 28. Pillars, arches, road and parapet all take their height
    // from here.
    const auto deck = [](float x) { return 216 + (112 - x) * kFall; };
    for (const float x : {28.0f, 47.0f, 66.0f, 85.0f, 104.0f}) {
        brush.polygon({{x - 2.6f, deck(x)}, {x + 2.6f, deck(x)}, {x + 3.4f, 290}, {x - 3.4f, 290}})
            .fillAlong({x - 3, 0}, 0xb98a8c, {x + 3, 0}, 0x3c2c50);
        // An arch spans the 19 units to the next pillar, and the last pillar has none to its
        // right.
        if (x > 100) break;
        brush
            .curve({{x, deck(x)},
                    {x, deck(x)},
                    {x + 19, deck(x + 19)},
                    {x + 19, deck(x + 19)},
                    {x + 16.6f, 236},
                    {x + 16.6f, 236},
                    {x + 14, deck(x) + 5},
                    {x + 9.5f, deck(x) + 1.5f},
                    {x + 5, deck(x) + 7},
                    {x + 2.4f, 242},
                    {x + 2.4f, 242}})
            .fillDown(0xa87c84, 0x5a4264);
    }
    brush.path({{14, deck(14)}, {113, deck(113)}}).line(kWalls.dark, 4.6f).line(0xf0c09c, 2.6f);
    for (float x = 16; x < 112; x += 3.6f)
        brush.box({x, deck(x) - 3.4f, 1.9f, 2.2f}).fill(0xe0a890).line(kWalls.dark, 0.4f);
}

/// Those who come home, on their way up to the bridge.
void riders(Brush& brush) {
    struct Rider {
        int number;
        Point foot;
        float size;
    };
    constexpr Rider kRiders[] = {
        {121050, {24, 257}, 20}, {120030, {46, 264}, 28}, {122150, {72, 272}, 27}, {121030, {104, 285}, 38}};
    brush.lit(
        [&] {
            for (const auto& [number, foot, size] : kRiders) {
                // A soldier's picture is as high as the whole one.
                const float share = size / brush.height();
                // The rider's middle comes to foot.x, which is also the axis for the mirror, so
                // turning him round doesn't move him. His foot is taken to be at 95 hundredths of
                // the picture's height: at a size of 20 and a foot at 257 the picture starts at
                // 238.
                const float left = foot.x - brush.width() / 2 * share;
                brush.mirrored(foot.x, [&] {
                    brush.within({left, foot.y - size * 0.95f, 100 * share, 100 * share},
                                 [&] { people::warrior(brush, number, people::Pose::Stands); });
                });
            }
        },
        [&] {
            brush.box({-20, 200, 300, 100}).fill(0x2a1c48, 0.4f);
            brush.gleam({-0.6f, -0.25f}, 0xffc890, 0.95f);
        });
}

/// The land from which we look across.
void shore(Brush& brush, Dice& dice) {
    brush
        .curve({{-30, 380},
                {-30, 244},
                {6, 251},
                {40, 258},
                {84, 268},
                {130, 280},
                {190, 280},
                {236, 268},
                {290, 262},
                {290, 380}})
        .fillAlong({20, 246}, 0x8a7450, {120, 330}, 0x0c141e);
    brush
        .curve({{6, 242},
                {15, 240},
                {34, 254},
                {72, 267},
                {122, 284},
                {176, 312},
                {212, 350},
                {212, 350},
                {110, 350},
                {110, 350},
                {112, 318},
                {80, 285},
                {44, 268},
                {18, 256}})
        .fillAlong({10, 242}, 0xf0bc84, {150, 330}, 0x2c2a30);
    brush.gather([&] {
        for (int i = 0; i < 160; ++i) {
            const float x = dice.between(-4, 260);
            // The lowest y a blade may have follows the edge of the land painted above: 256 at the
            // left, about 281 near 130, and then slowly back up. If the shore's curve is changed,
            // this has to follow, or grass grows on the water.
            const Point at{x, dice.between(x < 130 ? 256 + x * 0.19f : 284 - (x - 170) * 0.2f, 345)};
            brush.sweep({at, at + Point{0.6f, -3}, at + Point{dice.between(0, 3), -6}}, 1.1f, 1);
        }
    });
    // All blades were gathered into one shape, so a single blend runs over them from the sunny
    // left to the dark right.
    brush.fillAlong({20, 250}, 0xd8a868, {140, 330}, 0x24343a, 0.8f);
}

}  // namespace

void title(Brush& brush) {
    brush.within({0, 0, 100 * kUnit, 100 * kUnit}, [&] {
        Dice dice(4);
        sky(brush, dice);
        // Mountains are painted with their foot at 80 in a square of their own. Taking 80 sizes
        // from the wanted foot brings it back to its place, and dividing the rise by the size
        // keeps that in picture units. With a foot of 214 and a size of 1.9 the square starts at
        // 62.
        const auto range = [&](unsigned seed, float foot, float rise, float size, uint32_t light, uint32_t dark) {
            brush.within({0, foot - 80 * size, 100 * size, 100 * size},
                         [&] { backdrop::mountains(brush, seed, 80, rise / size, light, dark); });
        };
        range(5, 214, 88, 1.9f, 0x9a6290, 0xe8907c);
        haze(brush, 150, 0xffb48a, 0.4f);
        range(12, 215, 56, 1.3f, 0x6a4680, 0xb86a7c);
        haze(brush, 180, 0xffa880, 0.4f);
        range(17, 215, 22, 0.8f, 0x4a3468, 0x7a4a70);
        lake(brush, dice);
        brush.lit(
            [&] {
                // The farther towers are paler.
                for (const Tower& tower :
                     {Tower{{218, 208}, 6, 84, 24, true}, Tower{{148, 208}, 5, 72, 20}, Tower{{246, 210}, 7, 56, 0}})
                    raise(brush, tower);
            },
            [&] {
                brush.box({100, 40, 200, 180}).fill(0xa85a80, 0.5f);
            });
        brush.lit(
            [&] {
                raise(brush, {{182, 208}, 13, 92, 0});
                // This one stands on the keep before it, whose top is at 208 - 92 = 116. Its foot
                // at 118 sinks in by two units.
                raise(brush, {{186, 118}, 8, 14, 30, true});
                palace(brush, {188, 168, 50, 42}, 18);
                raise(brush, {{166, 210}, 6.5f, 62, 22});
                raise(brush, {{236, 212}, 9, 62, 25, true});
            },
            [&] {
                // The box has to cover all that the first step painted, or the rest would keep its
                // plain colours. The tint is weak and warm on the left, strong and violet on the
                // right.
                brush.box({100, 40, 200, 180}).fillAlong({150, 0}, 0xff9a70, {240, 0}, 0x3a2064, 0.12f, 0.5f);
                brush.gleam({-0.8f, -0.2f}, 0xffd0a0, 0.8f);
            });
        // The rock comes after the hall and the keep and before the front walls, so it closes over
        // the feet of the former and carries the latter.
        crag(brush, dice);
        brush.lit(
            [&] {
                curtain(brush, {136, 190, 92, 24});
                raise(brush, {{206, 216}, 7, 34, 0});
                curtain(brush, {116, 196, 24, 20});
                raise(brush, {{142, 216}, 8, 46, 22, true});
                raise(brush, {{246, 220}, 11, 40, 0});
            },
            [&] {
                brush.box({100, 40, 200, 200}).fillAlong({130, 0}, 0xff9a70, {230, 0}, 0x2a1a50, 0.1f, 0.55f);
                brush.gleam({-0.8f, -0.2f}, 0xffd8a8, 0.9f);
            });
        bridge(brush);
        // The gate is open.
        brush.curve({{115, 217}, {115, 217}, {115, 207}, {120, 201}, {125, 207}, {125, 217}, {125, 217}})
            .fillDown(0xfff0a8, 0xe8862a)
            .line(kWalls.dark, 1.8f);
        brush.circle({119, 212}, 18).fillOut(0xffc25a, 0xff8a3a, 0.6f, 0);
        // This haze lies on the castle's foot and the bridge. The shore comes after it and stays
        // clear, which brings it closer.
        haze(brush, 206, 0xd08a90, 0.45f);
        shore(brush, dice);
        riders(brush);
        brush.lit(
            [&] {
                for (const auto& [foot, size] : {std::pair{Point{246, 290}, 62.0f},
                                                 {Point{222, 300}, 44.0f},
                                                 {Point{2, 322}, 60.0f},
                                                 {Point{28, 340}, 52.0f},
                                                 {Point{256, 334}, 82.0f},
                                                 {Point{212, 342}, 50.0f}})
                    brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { plant::pine(brush); });
            },
            [&] {
                brush.box({-30, 200, 330, 170}).fill(0x14142e, 0.62f);
                brush.gleam({-0.7f, -0.3f}, 0xffb070, 0.8f);
            });
        // Darkens the picture towards its rim. The corners lie about 0.84 of the way out from the
        // middle, so they don't get the full 0.4.
        brush.ellipse({128, 170}, 230, 270).fillOut(0x0a0c24, 0x0a0c24, 0, 0.4f);
    });
}

}  // namespace scenery
