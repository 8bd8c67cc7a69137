/*
 * Builds a castle as one diorama and stands it before the brush. Helpers add wall, gatehouse and
 * great tower through a shared Plot; heldCastle adds the hall and the spires, and draws the whole
 * once, after the last part is in. Two inks run through it: house colours the roofs and banners,
 * holder the flags. Places count from the castle's middle, and near grows toward the wall with the
 * gate.
 */
#include <tuple>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"

using namespace architecture;

namespace building {

namespace {

/// Half of a side of the wall around it.
constexpr float kHalfWall = 27;
constexpr float kWallTop = 20;

/// The wall around the castle, with its lord's banners, on a foot of rock.
void ringWall(const Plot& plot, const Ink& house) {
    constexpr float kTeeth = 2;
    plot.block({}, {2 * kHalfWall + 5, 2 * kHalfWall + 5, 5}, kFoundation, 0.93f, 0.93f);
    plot.block({}, {2 * kHalfWall, 2 * kHalfWall, kWallTop}, kGranite);
    // One unit inside the wall's edge, at 26 of 27. The parapets meet here and run along the near
    // wall and the one at positive x; the other two have no teeth.
    const Place corner{kHalfWall - 1, kHalfWall - 1, kWallTop};
    plot.parapet({-corner.x, corner.near, kWallTop}, corner, kTeeth, kGranite);
    plot.parapet(corner, {corner.x, -corner.near, kWallTop}, kTeeth, kGranite);
    for (const float along : {-17.0f, 18.0f}) plot.banner({along, kHalfWall, 18}, Side::Long, {5, 11}, house);
    for (const float along : {-13.0f, 0.0f, 13.0f}) plot.banner({kHalfWall, along, 18}, Side::Gable, {5, 11}, house);
}

void gatehouse(const Plot& plot, const Matter& roofs) {
    for (const float along : {-8.0f, 8.0f}) plot.spire({along, kHalfWall + 2, 0}, 3.8f, 24, roofs);
    plot.block({0, kHalfWall + 1, 0}, {14, 5, 24}, kGranite);
    plot.parapet({-6, kHalfWall + 2.6f, 24}, {6, kHalfWall + 2.6f, 24}, 1, kGranite);
    plot.door({0, kHalfWall + 3, 0}, Side::Long, {7, 9});
}

/// Higher than all around it, with room for its watch below the roof.
void greatTower(const Plot& plot, Place foot, float height, const Matter& roofs, const Ink& holder) {
    constexpr float kWide = 14;
    // The watch room juts out, 17 wide on a shaft of 14. The trim below it is scaled by 1.2, to
    // 16.8, which nearly closes that step.
    const Hall watch{foot + Place{0, 0, height}, {kWide + 3, kWide + 3, 7}, 21};
    plot.block(foot, {kWide, kWide, height}, kGranite);
    plot.block(watch.foot - Place{0, 0, 2}, {kWide, kWide, 2}, kTrim, 1.2f, 1.2f);
    plot.block(watch.foot, watch.size, kGranite);
    for (const Side side : {Side::Long, Side::Gable}) {
        plot.windows(watch, side, {-5, 0, 5}, 1.4f, {2.4f, 3});
        // A hall with no roof describes the shaft, so that windows can be placed on it: for a
        // height of 53 they sit at about 38.
        plot.windows({foot, {kWide, kWide, height}, 0}, side, {0}, 0.72f * height, {2.6f, 5});
    }
    const Place top = watch.foot + Place{0, 0, watch.size.up};
    plot.pyramid(top, kWide + 3, watch.rise, roofs);
    // The roof rises 21 and the flag starts at 20, so its foot is still within the tip.
    plot.flag(top + Place{0, 0, 20}, 10, holder);
}

}  // namespace

void castle(Brush& brush, const Ink& house) {
    heldCastle(brush, house, house);
}

void heldCastle(Brush& brush, const Ink& house, const Ink& holder) {
    const Matter roofs = roofsOf(house);
    diorama::Diorama art;
    const Plot plot(art, kGranite);
    ringWall(plot, house);
    gatehouse(plot, roofs);
    greatTower(plot, {-8, -10, 0}, 53, roofs, holder);
    const Hall hall{{6, 3, 0}, {30, 20, 35}, 17};
    plot.raise(hall, kGranite, roofs);
    // Both rows start above the wall's top at 20, which would otherwise stand before them.
    plot.windows(hall, Side::Long, {-11, -5.5f, 0, 5.5f, 11}, 26, {2.6f, 5});
    plot.windows(hall, Side::Gable, {-5, 0, 5}, 28, {2.4f, 6});
    for (const auto& [foot, thick, high] : {std::tuple{Place{-kHalfWall, kHalfWall, 0}, 5.0f, 27.0f},
                                            {{kHalfWall, kHalfWall, 0}, 5.4f, 18.0f},
                                            {{kHalfWall, -kHalfWall, 0}, 5.0f, 31.0f},
                                            {{-kHalfWall, -kHalfWall, 0}, 4.6f, 44.0f},
                                            {{-20, 3, 0}, 4.2f, 43.0f},
                                            {{12, -18, 0}, 4.4f, 54.0f},
                                            {{21, -9, 0}, 3.4f, 40.0f}})
        plot.spire(foot, thick, high, roofs);
    // These heights go with the spires on the same corners: 27 + 4 * 5 + 4 is 51, and 31 + 4 * 5 +
    // 4 is 55. Whoever changes a spire must move its flag too.
    for (const Place top : {Place{-kHalfWall, kHalfWall, 51}, {kHalfWall, -kHalfWall, 55}}) plot.flag(top, 7, holder);
    plot.bushes({{{-20, 33, 0}, 2.4f}, {{20, 33, 0}, 2}, {{34, 16, 0}, 2.4f}, {{33, -14, 0}, 2}});
    standBefore(brush, kSquare, [&] { stand(brush, art); });
}

}  // namespace building
