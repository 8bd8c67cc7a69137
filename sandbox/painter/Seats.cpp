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
    paint(brush, walls, ink);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(4, wall.length - 3, 6))
            paint(brush, Wall{wall.at(along, wall.height), wall.side, 3.6f, 3}, ink);
    }
}

}  // namespace

void seat(Brush& brush, Style style, const Ink& roofs, int growth) {
    const Build& build = kBuilds[static_cast<size_t>(style)];
    const auto grown = static_cast<float>(growth);
    const float half = 26 + 4 * grown;
    brush.ellipse({50, 78}, 50, 22).fillOut(0xe8d09a, 0xc9a96e, 1, 0).fillOut(0xe8d09a, 0xc9a96e, 0.8f, 0);
    brush.ellipse({57, 85}, half + 1, 14).fillOut(0x14202a, 0x14202a, 0.6f, 0);
    const Block walls{{50, 94}, half, half, 9 + 2 * grown};
    const Point back{50, walls.corner.y - half};
    turret(brush, back + Point{0, 3}, 5.5f, 18, build, roofs);
    brush.polygon({walls.corner, walls.leftWall().at(half, 0), back, walls.rightWall().at(half, 0)})
        .fill(kCobbles.middle);
    // The keep, with a tower at each side once it is grown. Its banner flies beside the middle, where numbers stand.
    const float broad = 14 + 2.5f * grown;
    const float high = 19 + 4 * grown;
    const Block keep{{50, 80}, broad, broad, high};
    const Point beside{50 + broad + 1, 74 - broad / 2};
    turret(brush, beside, 5.5f, high - 3, build, roofs);
    banner(brush, beside - Point{0, high + 12 - grown}, roofs);
    paint(brush, keep, build.walls);
    for (const float along : {0.3f, 0.7f}) {
        window(brush, keep.leftWall(), broad * along, high * 0.5f, 3.6f, 6.5f);
        window(brush, keep.rightWall(), broad * along, high * 0.5f, 3.6f, 6.5f);
    }
    pyramid(brush, keep, 13 + 2 * grown, roofs);
    if (growth > 2) turret(brush, {50 - broad - 1, 75 - broad / 2}, 5.5f, high - 4, build, roofs);
    for (const Point at : {Point{-0.62f, 0.56f}, Point{0.66f, 0.54f}, Point{-0.2f, 0.8f}, Point{0.24f, 0.82f}}) {
        const Block home{{50 + half * at.x, back.y + half * at.y * 1.08f}, 8, 8, 6};
        paint(brush, home, kParchment);
        gable(brush, home, 6, at.x < 0 ? Ridge::ToTheLeft : Ridge::ToTheRight, roofs, kParchment);
    }
    rampart(brush, walls, build.walls);
    door(brush, walls.rightWall(), half * 0.5f, 11, walls.height);
    for (const Point foot : {walls.leftWall().at(half, -1), walls.rightWall().at(half, -1), walls.corner})
        turret(brush, foot, 6.5f, 13 + 3 * grown, build, roofs);
}

}  // namespace building
