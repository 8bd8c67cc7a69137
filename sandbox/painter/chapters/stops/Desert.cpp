/*
 * Builds the scenes of the desert chapter out of simple solids and hands them out as one list. A
 * scene that takes a Diorama or a Plot only adds solids to it; raised and built wrap such a scene
 * so that it fits into the list as a Thing. A scene that takes a Brush paints by itself:
 * nadirsWell fills its own Diorama and paints that last, while mirage lays flat shapes under and
 * over another picture.
 */
#include <array>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;
using architecture::Plot;

namespace stops {

namespace {

constexpr Matter kSand{{0xffe4b0, 0xdcac70, 0x7c4c2c}, Kind::Rock};

/// Of something that was larger than a house.
void whiteRoad(Diorama& art) {
    ribs(art, 5, 46);
    art.ball({38, 14, 9}, {13, 10, 9}, kBone);
    art.round({46, 16, 7}, 6, {56, 18, 4}, 4, kBone);
    art.ball({41, 23, 10}, {3, 1.6f, 3}, kHollow);
    art.round({-34, 0, 2}, 3, {30, 6, 3}, 3, kBone);
}

void emptyWell(Diorama& art) {
    art.round({0, 2, 0}, 25, {0, 2, 4}, 25, kSandstone);
    art.round({0, 2, 4}, 19, {0, 2, 19}, 18, kSandstone);
    art.round({0, 2, 19}, 20, {0, 2, 22}, 20, kSandstone);
    // The well has no real hole: a dark disc of radius 15 lies on top of the rim of radius 20,
    // which leaves a ring 5 wide to be seen.
    art.round({0, 2, 22}, 15, {0, 2, 22.5f}, 15, kHollow);
    for (const float x : {-18.0f, 18.0f}) art.round({x, 2, 20}, 2, {x, 2, 52}, 1.8f, kTimber);
    art.round({-22, 2, 44}, 1.8f, {22, 2, 44}, 1.8f, kTimber);
    art.block({0, 2, 50}, {50, 26, 15}, kRedTiles, 0, 1, 0);
    art.round({0, 2, 44}, 0.6f, {0, 2, 32}, 0.6f, {kThatch});
    barrel(art, {0, 2, 26}, 8);
    // Whoever was thirsty has left his jars.
    for (const auto& [foot, size] : Sizes{{{33, 12, 0}, 7}, {{-35, 10, 0}, 6}, {{25, 22, 0}, 5}})
        art.ball(foot + Place{0, 0, 0.8f * size}, Place{0.8f, 0.8f, 1} * size, kRedTiles);
}

void saltPalace(Brush& brush) {
    // Chosen by position, so a new order of the landmarks changes this stop and the mirage too,
    // which draws through this function.
    building::landmarks()[13](brush);
}

/// Towers over the sand that nobody can reach.
void mirage(Brush& brush) {
    brush.ellipse({50, 62}, 54, 30).fillOut(0xd8fff8, 0xa8f0f0, 0.5f, 0);
    brush.faint(0.6f, [&] { saltPalace(brush); });
    // Pale bands over the palace's foot, so they must follow it. They sink from 74 to 90 and
    // shrink from 46 to 34, each pushed sideways by the sine.
    for (int i = 0; i < 5; ++i) {
        const auto row = static_cast<float>(i);
        brush.ellipse({50 + 5 * std::sin(2 * row), 74 + 4 * row}, 46 - 3 * row, 1.3f).fill(0xe8fffc, 0.6f);
    }
}

void camel(Diorama& art, Place foot, float side) {
    constexpr Matter kCoat{{0xf4c88c, 0xb8844c, 0x54341c}};
    // Only x is mirrored. With side 1 at -24 the head lies at -24 + 20 = -4, with side -1 at 26 it
    // lies at 26 - 20 = 6, so the two in caravanGrave face each other.
    const auto at = [&](float x, float near, float up) { return foot + Place{side * x, near, up}; };
    // They lie in the sand, and wait.
    art.ball(at(0, 0, 7), {14, 8, 7}, kCoat);
    art.ball(at(0, 0, 14), {6, 5, 6}, kCoat);
    art.round(at(11, 0, 8), 3.4f, at(17, 0, 22), 2.6f, kCoat);
    art.ball(at(20, 0, 23), {5.4f, 2.8f, 3}, kCoat);
    art.round(at(4, 7, 2), 2, at(15, 9, 1.6f), 1.8f, kCoat);
    art.board(at(-5, 0, 13), at(5, 0, 13), {0, 8, 0}, 2, {kRuby});
}

void caravanGrave(Diorama& art) {
    camel(art, {-24, 4, 0}, 1);
    camel(art, {26, -6, 0}, -1);
    wheel(art, {2, -8, 15}, 15);
    // The drift's middle lies below the ground, so just its top, up to 6, covers the foot of the
    // wheel.
    art.ball({2, -6, -2}, {26, 12, 8}, kSand);
    for (const auto& [foot, size] : Sizes{{{-2, 18, 0}, 10}, {{14, 20, 0}, 8}})
        art.block(foot, {1.3f * size, size, size}, kPlanks, 5 * size);
    art.round({-10, -14, 0}, 1.2f, {-8, -14, 40}, 1, kTimber);
    pennon(art, {-8, -14, 40}, {22, 13}, kWine);
}

/// Its tail is bent over its back, ready to strike.
void scorpion(const Plot& plot) {
    constexpr Matter kShell{{0xd08448, 0x74381c, 0x240e08}, Kind::Metal};
    constexpr Matter kSting{{0xff9c70, 0xc03018, 0x400c08}, Kind::Metal};
    Diorama& art = plot.art();
    // Takes places of the plot. art needs them converted by plot.at, plot.ball does not. The ball
    // closes the far end, so the next joint can set off from there at another angle.
    const auto joint = [&](Place from, float thick, Place to, float thin) {
        art.round(plot.at(from), thick, plot.at(to), thin, kShell);
        plot.ball(to, thin, kShell);
    };
    // Its back is made of rings.
    for (int i = 0; i < 6; ++i) {
        const auto part = static_cast<float>(i);
        plot.ball({0, 12 - 6 * part, 8 + 0.4f * part}, 8.6f - 0.16f * part * part, kShell);
    }
    const Place tail[] = {{0, -20, 10}, {0, -30, 13}, {0, -35, 20}, {0, -32, 28}, {0, -23, 32}, {0, -13, 31}};
    for (size_t i = 1; i < std::size(tail); ++i) {
        // Each joint ends 1 thicker than it starts, which makes the tail knobbly: the first goes
        // from 3.9 to 4.9, the last from 1.9 to 2.9.
        const float thick = 5.4f - 0.5f * static_cast<float>(i);
        joint(tail[i - 1], thick - 1, tail[i], thick);
    }
    art.round(plot.at({0, -12, 31}), 3, plot.at({0, -4, 23}), 0.2f, kSting);
    for (const float side : {-1.0f, 1.0f}) {
        // The factors spread the feet: a leg that starts at 8 has its knee at 10.4 and its foot at
        // 13.6, one from -13 ends at -22.1.
        for (const float near : {8.0f, 1.0f, -6.0f, -13.0f}) {
            joint({side * 6, near, 8}, 1.6f, {side * 17, 1.3f * near, 15}, 1.5f);
            joint({side * 17, 1.3f * near, 15}, 1.4f, {side * 27, 1.7f * near, 0}, 0.6f);
        }
        joint({side * 5, 16, 8}, 2.4f, {side * 15, 23, 11}, 2.6f);
        joint({side * 15, 23, 11}, 2.4f, {side * 12, 32, 9}, 4.6f);
        // The two jaws close towards their tips, from 6 apart to 3.2.
        for (const float jaw : {-1.0f, 1.0f})
            art.round(plot.at({side * 12 + 3 * jaw, 34, 9}), 2.4f, plot.at({side * 11 + 1.6f * jaw, 45, 8}), 0.3f,
                      kShell);
        plot.ball({side * 2.6f, 20, 12}, 1.3f, kLamp);
    }
}

/// No fires, no voices, no tracks.
void nightCamp(Diorama& art) {
    constexpr Ink kDark{0x8c94c0, 0x444a74, 0x161a34};
    tent(art, {-27, 2, 0}, 16, kDark);
    tent(art, {27, 4, 0}, 15, kDark);
    tent(art, {0, -14, 0}, 20, kDark);
    for (const float x : {-9.0f, 9.0f}) barrel(art, {x, 20, 0}, 8);
    banner(art, {44, -4, 0}, 40, kDark);
}

/// Where he sits over the only water far and wide.
void nadirsWell(Brush& brush) {
    constexpr Matter kPool{{0xb8fff0, 0x34b4b4, 0x0c5464}};
    constexpr int kCourses = 15;
    constexpr float kHigh = 4.6f;
    constexpr float kWide = 68;
    // Goes straight onto the brush, so it must come before art.paint, or the ground would cover
    // the pyramid.
    trodden(brush, 0xe0bc80);
    Diorama art;
    const Plot plot(art);
    for (int i = 0; i < kCourses; ++i) {
        // Shrinks evenly from 68 to about 4.5 at the last course. Courses 13 and 14 fail the test
        // i + 2 < 15 and are gilt.
        const float wide = kWide * (1 - static_cast<float>(i) / kCourses);
        plot.block({0, -4, kHigh * static_cast<float>(i)}, {wide, wide, kHigh}, i + 2 < kCourses ? kSandstone : kGilt,
                   0.97f, 0.97f);
    }
    // The courses end at 15 * 4.6 = 69. The tip starts 3 lower, so that it sits in them without a
    // gap.
    plot.block({0, -4, kHigh * kCourses - 3}, {6, 6, 9}, kGilt, 0, 0);
    // Stairs lead up to its door, between two kings' needles.
    constexpr float kDoor = 3 * kHigh;
    plot.block({0, 22, 0}, {19, 14, kDoor + 17}, kSandstone, 0.9f, 0.8f);
    plot.block({0, 22, kDoor + 17}, {19, 13, 2}, architecture::kTrim);
    plot.door({0, 28, kDoor}, architecture::Side::Long, {7, 8});
    // The first step is the highest and level with the door's sill at 13.8; the last, furthest
    // out, is a seventh of that. All stand on the ground.
    for (int i = 0; i < 7; ++i) {
        const auto step = static_cast<float>(i);
        plot.block({0, 31 + 2.4f * step, 0}, {11, 2.6f, kDoor * (1 - step / 7)}, architecture::kTrim);
    }
    for (const float side : {-15.0f, 15.0f}) {
        plot.block({side, 38, 0}, {6, 6, 3}, kSandstone);
        plot.block({side, 38, 3}, {4, 4, 22}, kSandstone, 0.7f, 0.7f);
        plot.block({side, 38, 25}, {2.8f, 2.8f, 3}, kGilt, 0, 0);
    }
    plot.post({45, 12, 0}, 12, 2.4f, kSandstone);
    plot.post({45, 12, 2.4f}, 9.6f, 0.4f, kPool);
    art.paint(brush, kPlotFoot - Point{3, 0});
}

}  // namespace

std::span<const Thing> listDesert() {
    // The returned span points into this array, so it has to be static. Keep the size in step with
    // the entries: too few would still compile and leave empty ones at the end.
    static const std::array<Thing, 10> kStops{
        chapters::palm,  raised<whiteRoad>, raised<emptyWell>,         mirage,    raised<caravanGrave>, saltPalace,
        built<scorpion>, raised<nightCamp>, building::landmarks()[17], nadirsWell};
    return kStops;
}

}  // namespace stops
