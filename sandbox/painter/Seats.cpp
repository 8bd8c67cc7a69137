#include "sandbox/painter/Seats.h"

#include <algorithm>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Masonry.h"

using namespace ink;
using namespace masonry;

namespace building {

namespace {

struct Build {
    Ink walls;
    /// What stands on a round tower of this radius.
    void (*top)(Brush& brush, Point at, float radius, const Build& build, const Ink& roof);
};

void spire(Brush& brush, Point at, float radius, const Build&, const Ink& roof) {
    cone(brush, at, radius * 1.4f, radius * 2.7f, roof);
}

/// Teeth around a low roof.
void battlement(Brush& brush, Point at, float radius, const Build& build, const Ink& roof) {
    crown(brush, at, radius * 1.12f, build.walls);
    cone(brush, at - Point{0, radius * 0.5f}, radius * 0.95f, radius * 1.5f, roof);
}

void dome(Brush& brush, Point at, float radius, const Build&, const Ink& roof) {
    const float half = radius * 1.2f;
    const auto place = [&](float x, float up) { return at + Point{x, -up} * half; };
    brush
        .curve({place(-0.95f, 0), place(-0.95f, 0), place(-1.08f, 0.55f), place(-0.6f, 1.15f), place(0, 1.85f),
                place(0, 1.85f), place(0.6f, 1.15f), place(1.08f, 0.55f), place(0.95f, 0), place(0.95f, 0),
                place(0, -0.45f)})
        .shade(roof, 1.3f);
    brush.curve({place(-0.75f, 0.25f), place(-0.78f, 0.7f), place(-0.3f, 1.25f), place(-0.4f, 0.6f)})
        .fill(0xffffff, 0.4f);
    brush.curve({place(0.95f, 0), place(1.08f, 0.55f), place(0.6f, 1.15f), place(0.5f, 0.5f), place(0.4f, -0.3f)})
        .fill(roof.dark, 0.35f);
    brush.circle(place(0, 1.9f), 1.1f).shade(kGold, 0.5f);
}

/// By the numbers of the styles.
constexpr Build kBuilds[] = {{{0xfff6e2, 0xd9cbb0, 0x4a3d30}, spire},
                             {{0xd9cfc6, 0xa2948a, 0x3a302c}, battlement},
                             {{0xffe9bd, 0xddb27a, 0x55381c}, dome}};

void turret(Brush& brush, Point foot, float radius, float height, const Build& build, const Ink& roof) {
    masonry::tower(brush, foot, radius, height, build.walls);
    brush.ellipse(foot - Point{0, height}, radius * 1.15f, radius * 0.6f).fill(build.walls.dark);
    build.top(brush, foot - Point{0, height}, radius, build, roof);
    brush.box({foot.x - radius * 0.5f, foot.y - height * 0.66f, radius * 0.5f, radius * 0.9f}, 1).fill(0x3a2a1c);
}

/// Large enough to tell the house from afar.
void banner(Brush& brush, Point foot, const Ink& house) {
    brush.path({foot, foot - Point{0, 17}}).line(kWood.dark, 2);
    brush
        .curve({foot + Point{0.5f, -17}, foot + Point{0.5f, -17}, foot + Point{8, -19}, foot + Point{17, -15},
                foot + Point{17, -15}, foot + Point{13, -11.5f}, foot + Point{17, -7}, foot + Point{17, -7},
                foot + Point{8, -9}, foot + Point{0.5f, -7}, foot + Point{0.5f, -7}})
        .shade(house, 1.5f);
    brush.circle(foot - Point{0, 17.5f}, 1.8f).fill(kGold.light).rim(kGold.dark, 0.8f);
}

void rampart(Brush& brush, const Block& walls, const Ink& ink) {
    paint(brush, walls, ink, Fabric::Stone);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(3, wall.length - 2, 4.4f))
            paint(brush, Wall{wall.at(along, wall.height), wall.side, 2.6f, 2.2f}, ink);
    }
}

/// The lord's house, high above all others: steep roofs, and towers of several heights.
void keep(Brush& brush, Point corner, float grown, const Build& build, const Ink& roofs) {
    const float broad = 10 + 1.6f * grown;
    const float high = 17 + 3.4f * grown;
    const Point back{corner.x, corner.y - broad};
    turret(brush, back + Point{-3, 2}, 3.6f, high + 9, build, roofs);
    const Point tallest = corner + Point{broad + 1, -broad / 2 - 1};
    turret(brush, tallest, 4.2f, high + 5 + grown, build, roofs);
    banner(brush, tallest - Point{0, high + 14 + grown}, roofs);
    const Block hall{corner, broad, broad, high};
    paint(brush, hall, build.walls, Fabric::Stone);
    for (const float along : {0.3f, 0.7f}) {
        for (const Wall& wall : {hall.leftWall(), hall.rightWall()})
            window(brush, wall, broad * along, high * 0.56f, 2.6f, 5);
    }
    pyramid(brush, hall, 15 + 2.4f * grown, roofs);
    if (grown > 1) turret(brush, corner + Point{-broad - 1, -broad / 2 + 1}, 3.8f, high - 1, build, roofs);
    if (grown > 2) turret(brush, corner + Point{0, 2}, 3.4f, high * 0.62f, build, roofs);
}

}  // namespace

void seat(Brush& brush, Style style, const Ink& roofs, int growth) {
    const Build& build = kBuilds[static_cast<size_t>(style)];
    const auto grown = static_cast<float>(growth);
    const float half = 29 + 4 * grown;
    const Block walls{{50, 93}, half, half, 5 + grown};
    const auto inside = [&](float left, float right) {
        return walls.corner + Point{(right - left) * half, -(left + right) * half / 2};
    };
    brush.ellipse({50, 78}, 50, 22).fillOut(0xd8bc80, 0xb89a60, 0.9f, 0);
    brush.ellipse({60, 84}, half + 2, 15).fillOut(0x14202a, 0x14202a, 0.75f, 0);
    brush.polygon({walls.corner, inside(1, 0), inside(1, 1), inside(0, 1)}).fill(kCobbles.middle);
    turret(brush, inside(1, 1) + Point{0, 2}, 4, 10, build, roofs);
    // Common people have roofs of tiles and straw.
    const auto home = [&](float left, float right, int number) {
        const Point corner = inside(left, right);
        const float size = 6.4f - 0.5f * static_cast<float>(number % 3);
        const Block block{corner, size, size * 0.9f, 4.6f};
        const Ink& roof = number % 3 == 0 ? kThatch : kTiles;
        paint(brush, block, kParchment);
        gable(brush, block, 5, number % 2 == 0 ? Ridge::ToTheLeft : Ridge::ToTheRight, roof, kParchment);
    };
    int number = 0;
    for (const Point at : {Point{0.86f, 0.6f}, Point{0.6f, 0.88f}, Point{0.82f, 0.34f}, Point{0.34f, 0.84f}})
        home(at.x, at.y, number++);
    keep(brush, inside(0.46f, 0.46f), grown, build, roofs);
    for (const Point at :
         {Point{0.78f, 0.1f}, Point{0.12f, 0.78f}, Point{0.5f, 0.14f}, Point{0.16f, 0.5f}, Point{0.2f, 0.2f}})
        home(at.x, at.y, number++);
    rampart(brush, walls, build.walls);
    door(brush, walls.rightWall(), half * 0.5f, 8, walls.height + 1);
    for (const Point foot : {walls.leftWall().at(half, -1), walls.rightWall().at(half, -1), walls.corner})
        turret(brush, foot, 4.8f, 9 + 2 * grown, build, roofs);
    for (const float along : {half * 0.5f - 6, half * 0.5f + 6})
        turret(brush, walls.rightWall().at(along, -1), 2.8f, 8 + grown, build, roofs);
}

}  // namespace building
