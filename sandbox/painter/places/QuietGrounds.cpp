/*
 * Paints a page's ground in layers from back to front: a blank sheet, then a landscape along its
 * foot, then a wash that sinks the landscape back into the sheet.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/places/Grounds.h"

// Grounds on which a page's own texts stand.

using namespace ink;

namespace behind {

void parchment(Brush& brush) {
    constexpr float kWide = 100;
    constexpr float kHigh = 161.3f;
    constexpr uint32_t kSheet = 0xfbf1d9;
    constexpr uint32_t kFoot = 0xf0dfb8;
    constexpr float kLand = 140;
    const Rect sheet{0, 0, kWide, kHigh};
    brush.box(sheet).fillDown(kSheet, kFoot);
    outdoors::range(brush, {-20, kLand - 30, 140, 30},
                    {9, 0xfff4dc, 0xb08a5c, [](float x) { return 0.62f + 0.3f * std::sin(0.11f * x + 1); }});
    // The box begins 5 above kLand because the ground's edge swings by 2 around it, between 138
    // and 142.
    outdoors::soil(brush, {0, kLand - 5, kWide, kHigh - kLand + 5},
                   {0xf4dca8, 0xd4ac6c, [](float x) { return kLand - 2 * std::sin(x / 19); }, 60, 50});
    panorama::citadel(brush, {74, kLand + 2}, 20, backdrop::ownCloth(brush), kGold);
    outdoors::wood(brush, {-6, kLand, 112, 7}, {5, 0xdcb478, 0x9c6c38, 0xecd8b0, 9, 60});
    // Brown ink that has paled.
    brush.box(sheet).fillAlong({0, kLand - 26}, kSheet, {0, kHigh}, kFoot, 0.6f, 0.5f);
    // The grain comes last, so that it lies over sheet and landscape alike.
    brush.box(sheet).lay(grain::parchment(), 0.05f);
}

}  // namespace behind
