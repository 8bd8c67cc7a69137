/*
 * Builds a camp of besiegers as a diorama that grows with a single number, from a few tents to
 * ranks of men and a ram at the wall. The helpers only add solids to the diorama, in its own
 * units; it is painted once, when all of them are in. Wolf and fire are flat and come over it
 * afterwards, so their places have to be worked out again for the picture. The siege tower can
 * also be painted alone, at a given height.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Scenery.h"

using namespace ink;
using namespace diorama;

namespace scenery {

namespace {

constexpr Matter kBlaze{{0xffb838, 0xff7a18, 0xc04010}, Kind::Plain, 0.9f};
constexpr Matter kCloak{{0xd84038, 0x8c1c20, 0x34080c}};
constexpr Matter kMail{{0x98a0b0, 0x4c5464, 0x161a24}};
/// Where they may stand: so far to both sides of the middle, and in depth.
constexpr float kBroad = 40;
/// Before it stands a tower of the town.
constexpr float kWatched = 25;

/// Rows of men, every few with a torch.
void ranks(Diorama& art, Place middle, int files, int rows) {
    // Files are centred on the given place, but rows only come forward from it: with three rows
    // from a depth of 10, the last stands at 15.2. The sine moves each man a little aside, so that
    // they don't stand in a grid. Of 24 men five bear torches: 2, 7, 12, 17 and 22.
    for (int i = 0; i < files * rows; ++i) {
        const auto file = static_cast<float>(i % files) - 0.5f * static_cast<float>(files - 1);
        const Place foot = middle + Place{1.5f * file + 0.3f * std::sin(5.0f * static_cast<float>(i)),
                                          2.6f * static_cast<float>(i / files), 0};
        art.round(foot, 0.65f, foot + Place{0, 0, 2.2f}, 0.4f, kCloak);
        art.ball(foot + Place{0, 0, 2.7f}, {0.5f, 0.5f, 0.55f}, kMail);
        const bool hasTorch = i % 5 == 2;
        art.round(foot + Place{0.7f, 0.3f, 0}, 0.12f, foot + Place{0.7f, 0.3f, hasTorch ? 4.2f : 4.8f}, 0.1f, kTimber);
        if (hasTorch) art.round(foot + Place{0.7f, 0.3f, 4}, 0.6f, foot + Place{0.7f, 0.3f, 6}, 0.05f, kBlaze);
    }
}

/// Its log hangs below a roof on wheels.
void ram(Diorama& art, Place foot) {
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    for (const float x : {-3.2f, 3.2f}) {
        for (const float near : {-1.6f, 1.8f})
            art.round(at(x, near, 1.2f), 1.2f, at(x, near + 0.5f, 1.2f), 1.2f, kTimber);
    }
    art.round(at(-6, 0.6f, 2.8f), 0.8f, at(6.4f, 0.6f, 2.8f), 0.8f, architecture::kBeam);
    art.round(at(6, 0.6f, 2.8f), 1, at(7.6f, 0.6f, 2.8f), 0.5f, kMail);
    for (const float side : {-1.0f, 1.0f})
        art.board(at(0, side * 2.6f, 4), at(0, 0, 7.4f), {4.8f, 0, 0}, 0.5f, {kWine, Kind::Planks});
}

constexpr Matter kRed{{0xd85844, 0x8c2822, 0x2c0c10}};
constexpr Matter kGrey{{0x6c6470, 0x383440, 0x141018}};
constexpr Matter kCharcoal{{0x4c3c38, 0x2c2224, 0x100c10}};

// Nearly all is measured in the tent's size. The roof begins at 0.66, a little below the top of
// the wall at 0.7, so that no gap shows between them, and the pole begins inside the cloth, which
// ends at 2.2.
void tent(Diorama& art, Place foot, float size, const Matter& cloth) {
    const auto up = [&](float high) { return foot + Place{0, 0, high * size}; };
    art.round(foot, size, up(0.7f), 0.92f * size, cloth);
    art.round(up(0.66f), 1.15f * size, up(1.1f), 0.6f * size, cloth);
    art.round(up(1.1f), 0.6f * size, up(2.2f), 0.04f * size, cloth);
    art.block(foot + Place{0.2f * size, 0.9f * size, 0}, {0.5f * size, 0.3f * size, 0.55f * size}, kHollow);
    art.round(up(2), 0.12f, up(3), 0.12f, kTimber);
    art.board(up(2.75f), up(2.75f) + Place{1.1f * size, 0, -0.1f}, {0, 0, 0.25f * size}, 0.2f, cloth);
}

/// Of a tent that was set on fire, only the poles are left.
void ruin(Diorama& art, Place foot, float size) {
    // The angle is in radians, and 1.05 is about a sixth of the circle. The poles lean inwards and
    // stop at 0.15 of the radius, close together but not in one point.
    for (const float turn : steps(0, 6, 1.05f)) {
        const Place way{std::cos(turn) * size, std::sin(turn) * size, 0};
        art.round(foot + way, 0.25f, foot + way * 0.15f + Place{0, 0, 1.9f * size}, 0.2f, kCharcoal);
    }
}

/// On wheels, higher than the wall; at first only its posts stand.
void siegeTower(Diorama& art, Place foot, bool isFinished) {
    constexpr float kHalf = 3;
    constexpr float kStorey = 4.6f;
    // Two of its sides are seen.
    constexpr float kTurn = 32;
    const int storeys = isFinished ? 4 : 2;
    // Turns a place around the foot of the tower, but not the thing that stands there. So blocks
    // get the angle as well, and the width of the banner is turned by itself.
    const auto at = [&](float x, float near, float up) { return foot + turned({x, near, up}, kTurn); };
    // The lowest floor lies at 1.4, above the axles: four storeys end at 19.8, two at 10.6, where
    // the bare posts go on for 2 more.
    const float top = kStorey * static_cast<float>(storeys) + 1.4f;
    for (const float x : {-kHalf, kHalf}) {
        art.round(at(x, kHalf, 1.3f), 1.4f, at(x, kHalf + 0.6f, 1.3f), 1.4f, kTimber);
        for (const float near : {-kHalf, kHalf})
            art.round(at(x, near, 1), 0.4f, at(x, near, top + (isFinished ? 0 : 2)), 0.35f, kTimber);
    }
    // One floor more than there are storeys, as the last is the platform on top. Floors are wider
    // than the walls and show as ledges.
    for (int storey = 0; storey <= storeys; ++storey)
        art.block(at(0, 0, 1.4f + kStorey * static_cast<float>(storey)), {2.3f * kHalf, 2.3f * kHalf, 0.6f},
                  architecture::kBoards, kTurn);
    if (!isFinished) return;
    art.block(at(0, 0, 1.4f), {1.9f * kHalf, 1.9f * kHalf, top - 1.4f}, {kWood, Kind::Planks}, kTurn);
    for (int storey = 0; storey < storeys; ++storey)
        art.block(at(0, kHalf, 3 + kStorey * static_cast<float>(storey)), {1.4f, 0.4f, 1.6f}, kHollow, kTurn);
    // His colours hang down its front.
    art.board(at(0, kHalf + 0.5f, top - 0.6f), at(0, kHalf + 0.7f, top - 8), turned({1.7f, 0, 0}, kTurn), 0.2f, kRed);
    // Only along the two sides that are seen.
    for (const float along : {-2.6f, 0.0f, 2.6f}) {
        art.block(at(along, kHalf, top + 0.6f), {1.4f, 0.6f, 1.5f}, architecture::kOak, kTurn);
        art.block(at(kHalf, along, top + 0.6f), {0.6f, 1.4f, 1.5f}, architecture::kOak, kTurn);
    }
}

// The wolf is placed by it too, so that he stays on the cloth when the standard moves aside.
constexpr Place kStandard{-2, 4, 0};

/// Lord Varn's own, taller than the tents.
void standard(Diorama& art, Place foot) {
    const auto at = [&](float x, float up) { return foot + Place{x, 0, up}; };
    art.round(at(0, 0), 0.4f, at(0, 17), 0.3f, kTimber);
    art.round(at(-3.4f, 15.6f), 0.3f, at(3.4f, 15.6f), 0.3f, kBrass);
    art.board(at(0, 15.4f), at(0, 7), {3, 0, 0}, 0.2f, kRed);
    art.ball(at(0, 17.4f), {0.8f, 0.8f, 0.8f}, kBrass);
}

/// On his standard, whose foot is seen there.
void wolf(Brush& brush, Point foot) {
    constexpr float kSize = 5;
    brush.within({foot.x - 0.2f - kSize / 2, foot.y - 11 - kSize / 2, kSize, kSize},
                 [&] { emblem::wolf(brush, kCoal); });
}

/// The more, the larger and nearer they stand.
void tents(Diorama& art, int nearness, float burning) {
    constexpr float kClear = 7;
    // An example for 1: four places at -30, -10, 10 and 30. The last is only 5 from the watched
    // tower and stays empty. The others get rows 1, 0 and 2, so depths 2, -4 and 8 and sizes of
    // about 3, 2.7 and 3.4: what stands nearer is larger.
    const int count = 2 + 2 * nearness;
    for (int i = 0; i < count; ++i) {
        const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const float x = (2 * share - 1) * kBroad;
        if (std::min(std::abs(x - burning), std::abs(x - kWatched)) < kClear) continue;
        const auto row = static_cast<float>((i * 2 + nearness) % 3);
        const float size = 2.5f + 0.16f * static_cast<float>(nearness) + 0.35f * row;
        tent(art, {x, -4 + 6 * row, 0}, size, i % 3 == 1 ? kGrey : kRed);
    }
}

}  // namespace

void besiegers(Brush& brush, int nearness) {
    /// From when on they have what.
    enum { Scouts = 1, Banner, Posts, Tower, TwoTowers, AtTheWall };
    /// The camp that the player has won last.
    constexpr float kBurning[] = {-30, 36, -11, 36};
    // So far away that it keeps no tent from its place.
    constexpr float kNone = 1000;
    constexpr float kTent = 3.2f;
    // The picture is 100 units wide, and units are the same downwards; the camp's origin lies 7
    // above the lower edge. A picture half as high as it is wide has it at 43.
    const Point foot{50, 100 * brush.height() / brush.width() - 7};
    // Also guards the table below: 2 to 5 become 0 to 3, and it has just these four entries.
    const bool burns = nearness > Scouts && nearness < AtTheWall;
    const float burning = burns ? kBurning[nearness - Banner] : kNone;
    Diorama art;
    art.lookDown(22);
    tents(art, nearness, burning);
    if (burns) ruin(art, {burning, 8, 0}, kTent);
    if (nearness >= Banner) standard(art, kStandard);
    // The same tower in the same place: its posts at first, and one step later all of it.
    if (nearness >= Posts) siegeTower(art, {11, 8, 0}, nearness >= Tower);
    if (nearness >= TwoTowers) siegeTower(art, {-20, 8, 0}, true);
    if (nearness >= AtTheWall) {
        // The wide gap between 8 and 37 keeps the view of the watched tower at 25 free.
        for (const float x : {-28.0f, -10.0f, 8.0f, 37.0f}) ranks(art, {x, 10, 0}, 8, 3);
        ram(art, {-1, 17, 0});
    }
    brush.within({0, 0, brush.width(), brush.width()}, [&] {
        art.paint(brush, foot);
        // The standard's depth of 4, seen from 22 degrees above, is 4 * sin 22°, or 1.5 down the
        // picture. Whoever changes the one has to change the other.
        if (nearness >= Banner) wolf(brush, foot + Point{kStandard.x, 1.5f});
        if (burns) light::fire(brush, foot + Point{burning, 4}, 2 * kTent, 3 * kTent);
    });
    // They are far away.
    brush.tint(0xb0987c, 0.16f);
}

void siegeTower(Brush& brush, Point foot, float high) {
    // The platform at 19.8 and its battlements, up to 21.9, make about 22 units.
    constexpr float kHigh = 22;
    constexpr float kAround = 50;
    Diorama art;
    art.lookDown(7);
    siegeTower(art, {}, true);
    // Makes those 22 units as high as was asked for: for 220, half is 500, the square of 100 units
    // is 1000 wide, and a unit is 10. The foot is in its middle.
    const float half = kAround * high / kHigh;
    brush.within({foot.x - half, foot.y - half, 2 * half, 2 * half}, [&] { art.paint(brush, {kAround, kAround}); });
}

}  // namespace scenery
