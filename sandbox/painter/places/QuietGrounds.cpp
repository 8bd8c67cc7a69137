#include <cmath>

#include "sandbox/painter/Brush.h"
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

void tent(Brush& brush) {
    constexpr Matter kPanels[] = {{{0xd4c4b8, 0xa09498, 0x504c60}}, {{0xa8a4b8, 0x787c9c, 0x383c5c}}};
    const room::Stage stage{{50, 146}, 1.2f};
    Diorama art;
    room::Fires fires(stage);
    art.block({0, 30, -2}, {120, 90, 2.1f}, architecture::kOak);
    // Its cloth swells between the seams.
    constexpr float kPanel = 11;
    constexpr float kSwells = 3 * kPanel;
    for (int i = -4; i <= 4; ++i) {
        const Place foot{kPanel * static_cast<float>(i), -4 - kSwells, 0};
        art.round(foot, kSwells, foot + Place{0, 0, 140}, kSwells, kPanels[i & 1]);
    }
    for (const float x : {-33.0f, 33.0f}) {
        art.round({x, 0, 0}, 1.1f, {x, 0, 140}, 1.1f, architecture::kBeam);
        fires.torch(art, {x, 0, 30});
    }
    fires.shine({0, 20, 6}, 60, 0x70503c);
    fires.paint(brush, art, 0x605c90);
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
