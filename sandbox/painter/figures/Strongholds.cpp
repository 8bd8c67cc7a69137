/*
 * Builds four backdrops of stone as small dioramas and paints them. Each function fills its own
 * Diorama and only then hands it over for painting, since what is added later would not be seen.
 * They share the stage kBefore, so changing it moves all four, and three of them crown their wall
 * with teeth().
 */
#include "sandbox/painter/figures/Strongholds.h"

#include <array>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/places/Rooms.h"

using namespace ink;
using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

namespace stronghold {

namespace {

constexpr room::Stage kBefore{{50, 84}, 1.3f};

// Eight teeth from x -40 to 37, whatever the wall's width. The up given has to be the wall's top,
// as in the bridge, where a base of -8 and a height of 35 make 27.
void teeth(Diorama& art, float near, float up, const Matter& stones) {
    for (float x = -40; x <= 40; x += 11) {
        art.block({x, near, up}, {6.4f, 4, 6}, stones);
        art.block({x, near, up + 6}, {7.2f, 4.8f, 1}, architecture::kTrim);
    }
}

}  // namespace

void bridge(Brush& brush, const Ink& house) {
    Diorama art;
    // The side's sign mirrors each pair, so a measure changed here changes on both sides.
    for (const float side : {-1.0f, 1.0f}) {
        room::wallAround(art, {{side * 24, 0, -6}, 10, 8}, {25, 8, 27}, architecture::kLimestone, architecture::kTrim);
        diorama::turret(art, {side * 36, 2, -8}, 5, 52, architecture::kLimestone, {house, diorama::Kind::Tiles});
        room::hanging(art, {side * 36, 8, 34}, {6, 10}, house);
    }
    art.block({0, 0, -8}, {25, 8, 35}, architecture::kLimestone);
    teeth(art, 2, 27, architecture::kLimestone);
    room::show(brush, art, kBefore, {0xf0f4f4});
}

void gate(Brush& brush, const Ink& house) {
    Diorama art(diorama::kSnow);
    room::wallAround(art, {{0, -8, 0}, 15, 30}, {70, 6, 62}, architecture::kGranite, architecture::kTrim);
    teeth(art, -6, 62, architecture::kGranite);
    for (const float side : {-1.0f, 1.0f}) {
        diorama::bastion(art, {side * 31, 0, -10}, 10, 76, architecture::kGranite);
        room::hanging(art, {side * 31, 11, 52}, {9, 20}, house);
    }
    art.block({0, 30, -10}, {110, 90, 8}, architecture::kGranite);
    room::show(brush, art, kBefore, {0xe8f0ff});
}

void wallWalk(Brush& brush) {
    Diorama art;
    // The fires take the same stage as the walls. Both torches have to be placed before
    // fires.paint(), which stands here for room::show().
    room::Fires fires(kBefore);
    art.block({0, 0, -10}, {110, 5, 36}, room::kNightStones);
    teeth(art, 0, 26, room::kNightStones);
    art.block({0, 40, -12}, {110, 80, 4}, room::kNightStones);
    for (const float x : {-29.0f, 31.0f}) fires.torch(art, {x, 3, 18});
    fires.paint(brush, art, 0x7c7490);
}

// The turn follows x, so stones left and right of the middle get opposite signs: -25.2 at -36 and
// 25.9 at 37. The lintels' heights are set by hand: 38 lies between the left pair's tops at 40 and
// 36, so changed stones need changed lintels.
void stoneCircle(Brush& brush) {
    constexpr Matter kOldStone{{0xf0b494, 0x8c6478, 0x30203c}, diorama::Kind::Rock};
    Diorama art;
    for (const auto& [x, near, high] : {std::array{-36.0f, 0.0f, 44.0f},
                                        {-25.0f, -6.0f, 40.0f},
                                        {-14.0f, -14.0f, 30.0f},
                                        {15.0f, -14.0f, 31.0f},
                                        {26.0f, -5.0f, 42.0f},
                                        {37.0f, 1.0f, 36.0f}})
        art.block({x, near, -4}, {7, 5, high}, kOldStone, 0.7f * x, 0.8f, 0.8f);
    // Some still bear others.
    for (const float x : {-30.5f, 31.0f})
        art.block({x, -2, x < 0 ? 38.0f : 33.0f}, {20, 6, 5}, kOldStone, 0.2f * x, 0.92f, 0.9f);
    room::show(brush, art, kBefore, {0xe0c8d0});
}

}  // namespace stronghold
