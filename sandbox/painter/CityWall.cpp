/*
 * Paints a walled city at dusk in layers from back to front: first the town with its keep, then
 * the archers, then the wall with its towers and gate, and last the path and haze. wall() is the
 * way in and sets that order, because a nearer layer must cover the foot of the one behind it.
 * Town and wall are two separate sculptures under one shared light; the helpers add bodies to the
 * sculpture they are handed, and paint() then sets it into the picture at kFoot. Heights in a
 * sculpture grow upwards from the ground, while those in the picture grow downwards.
 */
#include <array>
#include <cmath>
#include <initializer_list>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/SiegeScene.h"
#include "sandbox/painter/sculpture/Stonework.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

// What besiegers see of a city.

namespace siege {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Light;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

constexpr uint32_t kStones = 0xab9f8c;
constexpr float kCourse = 15;
/// Where a wall stands on the ground.
constexpr Point kFoot{430, 500};
/// Of the wall between its towers, up to where the guards stand.
constexpr float kWalk = 196;
/// It ends at a tower on both sides.
constexpr float kCorner = 376;

// Built once, on the first call, and shared by both sculptures, so town and wall are lit alike.
// The sun's negative x puts it on the left, which the warm tint in wall() has to match.
const Light& evening() {
    static const Light light{.towardsSun = Vector{-0.66f, 0.5f, 0.56f}.unit(),
                             .sun = {1.95f, 1.55f, 1.08f},
                             .sky = {0.38f, 0.4f, 0.56f},
                             .ground = {0.32f, 0.27f, 0.2f},
                             .towardsRim = Vector{0.7f, 0.4f, -0.6f}.unit(),
                             .rim = {0.4f, 0.36f, 0.5f}};
    return light;
}

/// Shingles on a cone.
void roof(Sculpture& sculpture, const Vector& foot, const Vector& size, uint32_t color) {
    Body& tiles = sculpture.add(Place(foot), {.kind = Stuff::Kind::Leather, .colour = colour(color)});
    // The centre is lifted by size.y, so the cone stands on its foot and rises to twice size.y.
    Chisel(tiles).cone({0, size.y, 0}, size, 0.03f, 0.8f);
    // Height within a row of shingles, from 0 at its lower edge to just under 1 at its top: y = 12
    // gives 0.33. Using floor keeps this true below zero, where y = -3 gives 0.67.
    const auto row = [](const Vector& at) { return at.y / 9 - std::floor(at.y / 9); };
    // Thickest at the lower edge of a row, so it juts out over the row beneath. The helper is
    // captured by value because the body keeps this function after roof() has returned.
    tiles.relief = [row](const Vector& at) { return 1.6f * (1 - row(at)); };
    tiles.dye = [row](const Vector& at, Stuff& own) {
        // Constant within a cell 8 wide and 9 high, so each shingle gets a single shade of its
        // own.
        const float tile = std::sin(11 * std::floor(at.y / 9) + 5 * std::floor(at.x / 8));
        own.colour = own.colour * (0.72f + 0.4f * (1 - row(at)) + 0.07f * tile);
    };
}

/// Round, with a crown of teeth that stands out.
void roundTower(Sculpture& sculpture, float x, float radius, float high) {
    const Chisel stones(sculpture::stonework(sculpture, Place({x, 0, 0}), kStones, kCourse));
    // The sections overlap in height to leave no gap: this one ends at high, the next spans high -
    // 13 to high + 5, the third high + 4 to high + 24. Their widths nearly meet too, as 1.06 *
    // 0.93 is about 0.99.
    stones.cone({0, high / 2, 0}, {radius * 1.06f, high / 2, radius * 1.06f}, 0.93f, 1);
    stones.cone({0, high - 4, 0}, {radius * 0.99f, 9, radius * 0.99f}, 1.13f, 1);
    stones.cone({0, high + 14, 0}, {radius * 1.13f, 10, radius * 1.13f}, 1, 1);
    constexpr int kTeeth = 12;
    for (int i = 0; i < kTeeth; ++i) {
        // The half step turns the teeth to 15, 45, 75 degrees and so on, which leaves a gap, not a
        // tooth, facing front.
        const float turn = 360.0f * (static_cast<float>(i) + 0.5f) / kTeeth;
        stones.at({0, high + 34, 0}, {.aside = turn}).slab({0, 0, radius}, {radius * 0.16f, 12, 5}, 1);
    }
    const Chisel slit(sculpture.add(Place({x, 0, radius}), {.kind = Stuff::Kind::Cloth, .colour = colour(0x1c1420)}));
    slit.slab({0, high - 46, 0}, {3, 15, 3}, 1).slab({0, high - 44, 0}, {9, 3, 3}, 1);
}

void hanging(Sculpture& sculpture, const Vector& at, const Ink& ink) {
    Body& cloth = sculpture.add(Place(at), sculpture::clothOf(ink));
    Chisel(cloth).plate({0, 0, 0}, {{-21, 50}, {21, 50}, {21, -46}, {0, -64}, {-21, -46}}, 1.4f, 0.6f);
    // Relief and dye share this wave, so the cloth is brightest where it bulges.
    const auto fold = [](const Vector& place) { return std::sin(0.3f * place.x + 0.012f * place.y); };
    cloth.relief = [fold](const Vector& place) { return 2 * fold(place); };
    cloth.dye = [fold](const Vector& place, Stuff& own) {
        const float far = std::hypot(place.x, place.y - 6);
        own.colour = own.colour * (0.84f + 0.18f * fold(place));
        // Gold replaces the cloth colour, so the fold shading is applied again. It makes a stripe
        // 4 wide down each side and a disc of radius 10 around (0, 6).
        if (std::abs(place.x) > 17 || far < 10) own.colour = colour(kGold.middle) * (0.84f + 0.18f * fold(place));
    };
    Chisel(sculpture.add(Place(at), sculpture::leatherOf(kWood))).limb({-27, 50, 1}, {27, 50, 1}, 3, 3);
}

void torch(Sculpture& sculpture, const Vector& at) {
    Chisel(sculpture.add(Place(at), sculpture::metalOf(kIron))).limb({0, -16, -4}, {0, 0, 2}, 2, 4);
    Body& fire = sculpture.add(Place(at), {.kind = Stuff::Kind::Glowing, .colour = {5, 2.6f, 0.6f}});
    Chisel(fire).lock({{0, 2, 2}, {1.4f, 9, 2}, {-1, 20, 2}}, 5, 0.5f, 6);
    // The lamp is a separate thing from the flame and hangs in front of it, so that its light
    // reaches the face of the wall.
    sculpture.add({.place = at + Vector{0, 10, 12}, .color = 0xff9a40, .reach = 26});
}

/// What is seen of the town above its wall; the keep wears the colour of its lord.
void town(Brush& brush, const Ink& cloth) {
    Sculpture sculpture(evening());
    constexpr std::array kRoofs{0xa8573aU, 0x8e4a38U, 0xb0664aU};
    for (int i = 0; i < 8; ++i) {
        const auto at = static_cast<float>(i);
        const float x = -322 + 92 * at;
        // Eaves stay between 206 and 266, above the walk at 196, so the roofs show over the wall.
        const float high = 236 + 30 * std::sin(2.4f * at);
        Chisel(sculpture.add(Place({x, 0, -90}), {.kind = Stuff::Kind::Cloth, .colour = colour(0xd8c4a0)}))
            .slab({0, high / 2, 0}, {42, high / 2, 26}, 2);
        roof(sculpture, {x, high, -90}, {56, 34, 40}, kRoofs[static_cast<size_t>(i) % kRoofs.size()]);
    }
    const Chisel keep(sculpture::stonework(sculpture, Place({0, 0, -60}), kStones, kCourse));
    keep.cone({0, 200, 0}, {46, 200, 46}, 0.96f, 1).cone({0, 398, 0}, {44, 8, 44}, 1.16f, 1);
    roof(sculpture, {0, 405, -60}, {60, 44, 60}, cloth.middle);
    const Chisel windows(
        sculpture.add(Place({0, 368, -17}), {.kind = Stuff::Kind::Glowing, .colour = {2.6f, 1.6f, 0.6f}}));
    for (const float x : {-17.0f, 17.0f}) windows.slab({x, 0, 0}, {5, 10, 3}, 4);
    sculpture.paint(brush, kFoot, 1);
}

/// Archers look out between the teeth.
void guards(Brush& brush, int side) {
    // Pictures of different sides get different archers. The sum must fit an int, which holds for
    // sides up to 21.
    const int archer = side * 100'000'000 + 126'040;
    std::vector<backdrop::Figure> watch;
    // Given in picture coordinates: 500 - 196 + 38 puts them at 342, lower than the walk's edge at
    // 304, and the wall painted later hides what lies below it.
    for (const float x : {142.0f, 212.0f, 650.0f, 720.0f})
        watch.push_back({{x, kFoot.y - kWalk + 38},
                         108,
                         archer + 1'000'000 * (static_cast<int>(x) % 4),
                         people::Pose::Strikes,
                         x > kFoot.x});
    backdrop::company(brush, {0x5a4a6a, 0.06f, 0xfff0cc}, watch);
}

void gate(Sculpture& sculpture) {
    const Chisel stones(sculpture::stonework(sculpture, Place({0, 0, 20}), kStones, kCourse));
    stones.slab({0, 118, 0}, {76, 118, 14}, 2).slab({0, 238, 2}, {78, 7, 18}, 2);
    for (const float x : {-60.0f, -20.0f, 20.0f, 60.0f}) stones.slab({x, 256, 8}, {12, 13, 8}, 1);
    // A straight opening up to 100 and a ball around that height give a round arch with its crown
    // at 150. Only the stone is cut; the door is its own body, larger than the opening, so its
    // edges vanish behind the stone.
    stones.carve(1).slab({0, 40, 12}, {50, 60, 16}, 1).ball({0, 100, 12}, {50, 50, 80});
    Body& door = sculpture.add(Place({0, 0, 18}), sculpture::leatherOf(kWood));
    Chisel(door).slab({0, 76, 0}, {56, 80, 3}, 1);
    // Measures how near a point is to a seam, with seams at multiples of 17: x = 34 gives an
    // offset of 0, x = 25.5 one of half a board.
    const auto board = [](const Vector& at) { return sculpture::bell(at.x / 17 - std::round(at.x / 17), 0, 0.06f); };
    door.relief = [board](const Vector& at) { return -1.5f * board(at); };
    door.dye = [board](const Vector& at, Stuff& own) {
        own.colour = own.colour * ((0.8f + 0.1f * std::sin(0.8f * at.x)) * (1 - 0.7f * board(at)));
    };
    const Chisel iron(sculpture.add(Place({0, 0, 22}), sculpture::metalOf(kIron)));
    for (const float y : {30.0f, 84.0f}) {
        iron.slab({0, y, 0}, {50, 5, 1.6f}, 0.8f);
        for (const float x : {-40.0f, -20.0f, 0.0f, 20.0f, 40.0f}) iron.ball({x, y, 2}, 2.8f);
    }
}

void front(Brush& brush, const Ink& cloth) {
    Sculpture sculpture(evening());
    const Chisel stones(sculpture::stonework(sculpture, Place(), kStones, kCourse));
    stones.slab({0, kWalk / 2, 0}, {kCorner, kWalk / 2, 12}, 1).slab({0, kWalk - 6, 4}, {kCorner, 6, 14}, 1.5f);
    // Sixteen teeth from -357 to 357, even on both sides. The limit of 360 leaves room for
    // rounding in the repeated sum, so the last one is not lost.
    for (float x = -357; x < 360; x += 47.6f) stones.slab({x, kWalk + 14, 6}, {14, 15, 7}, 1);
    gate(sculpture);
    for (const float side : {-1.0f, 1.0f}) {
        roundTower(sculpture, side * 118, 46, 282);
        roundTower(sculpture, side * kCorner, 44, 244);
        hanging(sculpture, {side * 118, 150, 56}, cloth);
        hanging(sculpture, {side * 258, 106, 18}, cloth);
        torch(sculpture, {side * 62, 140, 40});
        torch(sculpture, {side * 320, 92, 18});
    }
    sculpture.paint(brush, kFoot, 1);
}

}  // namespace

void wall(Brush& brush, const Ink& cloth, int side) {
    brush.lit([&] { town(brush, cloth); },
              [&] {
                  // Both ends have the same colour; only its strength grows downwards, so the town
                  // sinks into haze towards the wall.
                  brush.box(brush.all()).fillAlong({0, 140}, 0x8a6a88, {0, 330}, 0x8a6a88, 0.1f, 0.5f);
              });
    // Must come after the town and before the front, or the archers would stand behind the roofs
    // or before the wall.
    guards(brush, side);
    // The last light falls on it from the left, and rain has darkened its foot.
    brush.lit([&] { front(brush, cloth); },
              [&] {
                  brush.box(brush.all()).fillAlong({0, 0}, 0xff9a48, {brush.width(), 0}, 0x2c1c50, 0.1f, 0.3f);
                  brush.box(brush.all()).fillAlong({0, 400}, 0x2c2430, {0, kFoot.y}, 0x2c2430, 0, 0.4f);
              });
    // A path leads there, and haze lies at its foot.
    const auto [middle, foot] = kFoot;
    // Starts 4 above the foot to overlap the gate, then widens from 92 to 240 as it nears the
    // viewer and fades out.
    brush.polygon({{middle - 46, foot - 4}, {middle + 46, foot - 4}, {middle + 120, 560}, {middle - 120, 560}})
        .fillAlong({0, foot}, 0xd8bc88, {0, 560}, 0xd8bc88, 0.9f, 0);
    brush.soft(10, [&] {
        // Steps of 84 with a half width of 76 make the ellipses overlap into one band; the
        // remainder shifts them by 0 to 3, so its edge is uneven.
        for (int i = 0; i < 9; ++i)
            brush.ellipse({94 + 84 * static_cast<float>(i), foot + static_cast<float>(i * 5 % 4)}, 76, 13)
                .fill(0xf4eed8, 0.4f);
    });
}

}  // namespace siege
