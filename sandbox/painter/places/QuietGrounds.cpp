#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/places/Grounds.h"
#include "sandbox/painter/places/Rooms.h"

// Places on which a page's own texts stand: in the evening's shade, with things only in their lower corners.

using namespace ink;
using diorama::Diorama;
using diorama::Kind;
using diorama::Matter;
using diorama::Place;

namespace behind {

namespace {

constexpr float kPageWide = 100;
constexpr float kPageHigh = 161.3f;
constexpr uint32_t kEvening = 0x0a1430;

/// So much of the evening lies on it from one height to another.
void sink(Brush& brush, float from, float to, float least, float most) {
    brush.box({0, 0, kPageWide, kPageHigh}).fillAlong({0, from}, kEvening, {0, to}, kEvening, least, most);
}

}  // namespace

void homeCountry(Brush& brush) {
    const outdoors::Air air{0x10204c, 0x5c6ca0, {76, 70}, 0xe8c8b0};
    constexpr float kLand = 88;
    brush.box({0, 0, kPageWide, kLand + 6}).fillDown(air.top, air.horizon);
    outdoors::veil(brush, {0, 20, kPageWide, 66}, air, 4);
    outdoors::range(brush, {-20, 62, 140, 28}, {9, 0x6c7cac, 0x3c4c80});
    outdoors::soil(brush, {0, kLand - 6, kPageWide, kPageHigh - kLand + 6},
                   {0x4c6c6c, 0x1c4034, [](float x) { return kLand - 2 * std::sin(x / 19); }, 90, 50});
    panorama::citadel(brush, {74, kLand + 2}, 20, kSapphire, kGold);
    outdoors::wood(brush, {-6, kLand, 112, 7}, {5, 0x4c7068, 0x14303c, 0x50648c, 9, 60});
    sink(brush, 60, kPageHigh, 0.3f, 0.5f);
}

void parchment(Brush& brush) {
    constexpr uint32_t kSheet = 0xfbf1d9;
    constexpr uint32_t kFoot = 0xf0dfb8;
    constexpr float kLand = 140;
    const Rect sheet{0, 0, kPageWide, kPageHigh};
    brush.box(sheet).fillDown(kSheet, kFoot);
    outdoors::range(brush, {-20, kLand - 26, 140, 26}, {9, 0xf4f8ff, 0x98acd0});
    outdoors::soil(brush, {0, kLand - 5, kPageWide, kPageHigh - kLand + 5},
                   {0xb4cc7c, 0x84a850, [](float x) { return kLand - 2 * std::sin(x / 19); }, 60, 50});
    panorama::citadel(brush, {74, kLand + 2}, 20, kSapphire, kGold);
    outdoors::wood(brush, {-6, kLand, 112, 7}, {5, 0x94b864, 0x4c7c3c, 0xc4d8c0, 9, 60});
    // Water colours that have paled.
    brush.box(sheet).fillAlong({0, kLand - 26}, kSheet, {0, kPageHigh}, kFoot, 0.82f, 0.5f);
    brush.box(sheet).lay(grain::parchment(), 0.05f);
}

namespace {

/// What a page's scene goes over into: its far edge lies in the last light, the rest in the evening.
void layFloor(Brush& brush, const Matter& stuff, uint32_t dusk) {
    Diorama art;
    art.standBefore(80, {0, 60});
    art.block({0, 26, -3}, {80, 68, 3}, stuff);
    room::show(brush, art, {{50, -1}, 1.6f}, {dusk, {{{50, -14}, 66, 0xa08068}}});
    brush.box({0, 0, kPageWide, 1}).fillDown(0xffe8c0, 0x100c18, 0.5f);
}

}  // namespace

void courtyard(Brush& brush) {
    layFloor(brush, room::kPavement, 0x5c6490);
}

void quay(Brush& brush) {
    layFloor(brush, architecture::kOak, 0x7c6c94);
}

void barn(Brush& brush) {
    layFloor(brush, {{0xd0a868, 0x9c7440, 0x483014}, Kind::Planks}, 0x605878);
}

void foundry(Brush& brush) {
    layFloor(brush, room::kNightStones, 0x686078);
}

}  // namespace behind
