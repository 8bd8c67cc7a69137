#include "sandbox/painter/figures/Strongholds.h"

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Rooms.h"

using namespace ink;
using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

namespace stronghold {

namespace {

constexpr room::Stage kBefore{{50, 84}, 1.3f};

void teeth(Diorama& art, float near, float up, const Matter& stones) {
    for (float x = -40; x <= 40; x += 11) {
        art.block({x, near, up}, {6.4f, 4, 6}, stones);
        art.block({x, near, up + 6}, {7.2f, 4.8f, 1}, architecture::kTrim);
    }
}

}  // namespace

void bridge(Brush& brush) {
    Diorama art;
    for (const float side : {-1.0f, 1.0f}) {
        room::wallAround(art, {{side * 24, 0, -6}, 10, 8}, {25, 8, 27}, architecture::kLimestone, architecture::kTrim);
        diorama::turret(art, {side * 36, 2, -8}, 5, 52, architecture::kLimestone, diorama::kPlumTiles);
        room::hanging(art, {side * 36, 8, 34}, {6, 10}, kAmbrel);
    }
    art.block({0, 0, -8}, {25, 8, 35}, architecture::kLimestone);
    teeth(art, 2, 27, architecture::kLimestone);
    room::show(brush, art, kBefore, {0xf0f4f4});
}

void gate(Brush& brush) {
    Diorama art(diorama::kSnow);
    room::wallAround(art, {{0, -8, 0}, 15, 30}, {70, 6, 62}, architecture::kGranite, architecture::kTrim);
    teeth(art, -6, 62, architecture::kGranite);
    for (const float side : {-1.0f, 1.0f}) {
        diorama::bastion(art, {side * 31, 0, -10}, 10, 76, architecture::kGranite);
        room::hanging(art, {side * 31, 11, 52}, {9, 20}, kNavy);
    }
    art.block({0, 30, -10}, {110, 90, 8}, architecture::kGranite);
    room::show(brush, art, kBefore, {0xe8f0ff});
}

void wallWalk(Brush& brush) {
    Diorama art;
    room::Fires fires(kBefore);
    art.block({0, 0, -10}, {110, 5, 36}, room::kNightStones);
    teeth(art, 0, 26, room::kNightStones);
    art.block({0, 40, -12}, {110, 80, 4}, room::kNightStones);
    for (const float x : {-29.0f, 31.0f}) fires.torch(art, {x, 3, 18});
    fires.paint(brush, art, 0x7c7490);
}

}  // namespace stronghold
