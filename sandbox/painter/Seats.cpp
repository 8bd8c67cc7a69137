#include "sandbox/painter/Seats.h"

#include <algorithm>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Masonry.h"

using namespace ink;
using namespace masonry;

namespace building {

namespace {

constexpr Ink kWalls{0xfff6e2, 0xd9cbb0, 0x4a3d30};

void turret(Brush& brush, Point foot, float radius, float height, const Ink& roof) {
    masonry::tower(brush, foot, radius, height, kWalls);
    brush.ellipse(foot - Point{0, height}, radius * 1.15f, radius * 0.6f).fill(kWalls.dark);
    cone(brush, foot - Point{0, height}, radius * 1.4f, radius * 2.5f, roof);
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

void rampart(Brush& brush, const Block& walls) {
    paint(brush, walls, kWalls);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(4, wall.length - 3, 6))
            paint(brush, Wall{wall.at(along, wall.height), wall.side, 3.6f, 3}, kWalls);
    }
}

}  // namespace

void seat(Brush& brush, const Ink& house, int growth) {
    const float size = growth == 1 ? 0.8f : growth == 2 ? 0.92f : 1;
    brush.ellipse({50, 77}, 50, 23).fillOut(0xe8d09a, 0xc9a96e, 1, 0).fillOut(0xe8d09a, 0xc9a96e, 0.8f, 0);
    brush.ellipse({62, 83}, 44 * size, 15).fillOut(0x14202a, 0x14202a, 0.7f, 0);
    const float half = 41 * size;
    const Block walls{{50, 93}, half, half, 9 + 2 * static_cast<float>(growth)};
    const Point back{50, walls.corner.y - half};
    turret(brush, back + Point{0, 3}, 5.5f, 20 * size, house);
    brush.polygon({walls.corner, walls.leftWall().at(half, 0), back, walls.rightWall().at(half, 0)})
        .fill(kCobbles.middle);
    // The keep, with a tower at each side once it is grown.
    const float broad = 13 + 2.5f * static_cast<float>(growth);
    const float high = 16 + 7 * static_cast<float>(growth);
    const Block keep{{50, 76}, broad, broad, high};
    if (growth > 1) turret(brush, {50 + broad, 70 - broad / 2}, 5, high + 8, house);
    paint(brush, keep, kWalls);
    for (const float along : {0.3f, 0.7f}) {
        window(brush, keep.leftWall(), broad * along, high * 0.5f, 3.4f, 6);
        window(brush, keep.rightWall(), broad * along, high * 0.5f, 3.4f, 6);
    }
    pyramid(brush, keep, 12 + 2 * static_cast<float>(growth), house);
    if (growth > 2) turret(brush, {50 - broad, 72 - broad / 2}, 5.5f, high + 3, house);
    const float top = 76 - broad / 2 - high - 12 - 2 * static_cast<float>(growth);
    banner(brush, {50, top + 1}, growth > 2 ? kGold : house);
    for (const Point at : {Point{-0.56f, 0.52f}, Point{0.62f, 0.5f}, Point{-0.12f, 0.72f}, Point{0.26f, 0.78f}}) {
        const Block home{{50 + half * at.x, back.y + half * at.y * 1.08f}, 8, 8, 6};
        paint(brush, home, kParchment);
        gable(brush, home, 6, at.x < 0 ? Ridge::ToTheLeft : Ridge::ToTheRight, house, kParchment);
    }
    rampart(brush, walls);
    door(brush, walls.rightWall(), half * 0.5f, 11, walls.height);
    for (const Point foot : {walls.leftWall().at(half, -1), walls.rightWall().at(half, -1), walls.corner})
        turret(brush, foot, 6.5f, 13 + 4 * static_cast<float>(growth), house);
}

}  // namespace building
