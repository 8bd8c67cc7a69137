/*
 * Paints eight places along the way, from a ferry house to a nest on a crag. Each function gathers
 * solid parts in a Diorama of its own and hands them to the brush with a single paint at kFoot.
 * What goes straight to the brush before that, such as trodden ground, lies beneath the parts, and
 * a glow painted afterwards lies over them. Places are given as x, near and up, in that order.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/chapters/ChapterThings.h"

using namespace ink;
using namespace diorama;

namespace chapters {

namespace {

constexpr Matter kOldPlanks{{0xc8a47c, 0x84664a, 0x33241a}, Kind::Planks};

}  // namespace

void ferryHouse(Brush& brush) {
    trodden(brush, 0x9c9058);
    Diorama art;
    house(art, {-8, -6, 0}, {44, 28, 22}, -18, kOldPlanks, kStraw);
    // The posts end at 9, within the planks of the landing stage, which reach from 7 to 9.4, so no
    // gap shows between them.
    for (const float x : {18.0f, 30.0f, 42.0f}) art.round({x, 16, 0}, 1.8f, {x, 16, 9}, 1.7f, kTimber);
    art.block({30, 13, 7}, {34, 11, 2.4f}, kOldPlanks);
    art.round({40, 6, 0}, 0.9f, {40, 6, 30}, 0.8f, kTimber);
    art.ball({40, 7, 31}, {3, 3, 4}, kLamp);
    art.paint(brush, kFoot);
    // This comes after paint, so that the light falls over the post too. Its place is set by hand
    // in units of the picture, where up is negative: whoever moves the lamp must move it as well.
    light::glow(brush, kFoot + Point{40, -24}, 14, 0xffb84a, 0.7f);
}

void lostVillage(Brush& brush) {
    constexpr Matter kMossy{{0xb0b468, 0x6c7840, 0x283018}, Kind::Tiles};
    Diorama art;
    house(art, {-24, -10, 0}, {32, 22, 17}, 14, kWall, kMossy);
    house(art, {20, -14, 0}, {28, 22, 15}, -26, kOldPlanks, kMossy);
    // Of the third one only walls are left.
    for (const float x : {-12.0f, 16.0f}) art.block({x, 16, 0}, {4, 20, x < 0 ? 16.0f : 9.0f}, kWall, 8, 1, 0.6f);
    // The wall is 28 wide around x 2, so it runs from -12 to 16, just where the two side walls
    // stand, and closes them at the back.
    art.block({2, 7, 0}, {28, 4, 12}, kWall, 8, 0.7f);
    trees(art, {{{40, 8, 0}, 20}, {{-42, 12, 0}, 16}});
    art.paint(brush, kFoot);
}

void willowCircle(Brush& brush) {
    constexpr Matter kWillow{{0xd4dc74, 0x84a848, 0x2c5030}, Kind::Leaves};
    trodden(brush, 0x9cb060);
    Diorama art;
    art.round({0, -4, 0}, 5, {2, -4, 34}, 3.4f, kTimber);
    art.crown({2, -4, 50}, {26, 20, 19}, kWillow);
    // The crown's middle is at {2, -4}, as the trunk leans, so the hanging boughs are shifted by
    // as much to stay around it.
    ring(7, [&](int, float turn) {
        const Place hanging = around(turn, 24, 36, 0.8f);
        art.crown({hanging.x + 2, hanging.near - 4, hanging.up}, {7, 7, 14}, kWillow);
    });
    ring(9, [&](int i, float turn) {
        // A turn is a share of the circle, while blocks are turned in degrees, hence the 360.
        // Stones 0, 3 and 6 are the high ones.
        art.block(around(turn, 42, 0, 0.62f), {8, 6, i % 3 == 0 ? 22.0f : 15.0f}, kCrag, 360 * turn, 0.7f, 0.8f);
    });
    art.paint(brush, kFoot);
}

void inn(Brush& brush) {
    Diorama art;
    house(art, {-4, -4, 0}, {52, 32, 27}, -16, kPlaster, kRedTiles);
    // 74 is -16 + 90: this wing stands at a right angle to the main house, and must turn along
    // with it.
    house(art, {22, 10, 0}, {24, 26, 20}, 74, kPlaster, kRedTiles);
    art.block({-20, -10, 34}, {7, 7, 22}, kWall);
    banner(art, {-34, 18, 0}, 38, kGold);
    for (const float x : {-16.0f, -8.0f}) art.round({x, 22, 0}, 3.4f, {x, 22, 8}, 3.4f, kTimber);
    art.paint(brush, kFoot);
}

void bearCave(Brush& brush) {
    constexpr Matter kFur{{0xb07c4c, 0x6c4426, 0x28160c}};
    Diorama art;
    for (const auto& [foot, size] :
         Sizes{{{-30, -10, 0}, 42}, {{0, -24, 0}, 58}, {{30, -12, 0}, 44}, {{-46, 2, 0}, 24}, {{46, 4, 0}, 22}})
        art.block(foot, {size, 0.8f * size, 1.05f * size}, kCrag, 3 * size, 0.5f, 0.5f);
    archway(art, {0, 4, 0}, 15, 30, kCrag, kHollow);
    // Somebody is at home.
    art.ball({6, 16, 8}, {9, 7, 8}, kFur);
    art.ball({3, 21, 16}, {6, 5, 5.4f}, kFur);
    // The ears sit 4.6 to either side of the head's middle at x 3.
    for (const float x : {-1.6f, 7.6f}) art.ball({x, 20, 21}, {2, 1.6f, 2}, kFur);
    art.ball({2.6f, 25.6f, 14.6f}, {2.8f, 2.2f, 2}, kStraw);
    firs(art, {{{-52, -14, 0}, 26}, {{52, -14, 0}, 30}});
    art.paint(brush, kFoot);
}

void tollGate(Brush& brush) {
    Diorama art;
    for (const float side : {-1.0f, 1.0f}) turret(art, {side * 30, -4, 0}, 10, 42, kWall, kBlueTiles);
    archway(art, {0, -2, 0}, 15, 32, kWall, kHollow);
    art.block({0, -4, 38}, {44, 12, 7}, kWall);
    // The bar climbs from 10 to 15 on its way across, and lies at near 15, well in front of the
    // passage at -2.
    art.board({-24, 15, 10}, {26, 15, 15}, {0, 0, 2}, 2, {kRuby, Kind::Stripes});
    art.paint(brush, kFoot);
}

void quarry(Brush& brush) {
    trodden(brush, 0xc8bca0);
    Diorama art;
    for (int i = 0; i < 4; ++i) {
        const auto step = static_cast<float>(i);
        // All steps stand on the ground, each 8 farther back and 12 higher than the one before:
        // the first is 82 wide and 12 high, the last 40 wide and 48 high. As they are 14 deep,
        // they overlap by 6 and leave no gaps.
        art.block({-6 + 3 * step, -6 - 8 * step, 0}, {82 - 14 * step, 14, 12 + 12 * step}, kMarble, -6, 0.96f);
    }
    for (const auto& [foot, size] : Sizes{{{-30, 14, 0}, 13}, {{-14, 20, 0}, 10}, {{-30, 14, 9}, 9}, {{32, 20, 0}, 12}})
        art.block(foot, {1.3f * size, size, 0.75f * size}, kMarble, 4 * size);
    // A crane, with a stone on its rope.
    art.round({16, 14, 0}, 2, {16, 14, 52}, 1.6f, kTimber);
    art.round({16, 14, 46}, 1.6f, {-12, 16, 60}, 1.4f, kTimber);
    art.round({-12, 16, 60}, 0.5f, {-12, 16, 36}, 0.5f, kTimber);
    // The stone's top is at 27 + 9 = 36, where the rope ends.
    art.block({-12, 16, 27}, {12, 9, 9}, kMarble, 12);
    art.paint(brush, kFoot);
}

void nest(Brush& brush) {
    constexpr Matter kFeathers{{0xa87c50, 0x5c3c24, 0x20140c}};
    constexpr Matter kWhite{{0xfffaf0, 0xd8d0c4, 0x706860}};
    Diorama art;
    art.block({0, -6, 0}, {48, 38, 50}, kCrag, 24, 0.5f, 0.5f);
    art.block({-22, 6, 0}, {26, 24, 24}, kCrag, 50, 0.5f, 0.5f);
    art.block({24, 4, 0}, {22, 22, 18}, kCrag, 12, 0.5f, 0.5f);
    art.round({0, -6, 49}, 13, {0, -6, 55}, 18, kStraw);
    art.ball({0, -5, 62}, {6, 6, 9}, kFeathers);
    art.ball({-1, -2, 73}, {4, 4, 4.4f}, kWhite);
    art.round({-4, 0, 73}, 1.6f, {-8, 1, 71}, 0.4f, kGilt);
    // It spreads its wings.
    for (const float side : {-1.0f, 1.0f}) {
        // Both boards of a wing share the point at {20, 80}, so that it bends there without a gap.
        art.board({side * 4, -6, 66}, {side * 20, -8, 80}, {0, 2, 6}, 2, kFeathers);
        art.board({side * 20, -8, 80}, {side * 34, -8, 74}, {0, 2, 5}, 2, kFeathers);
    }
    art.paint(brush, kFoot);
}

}  // namespace chapters
