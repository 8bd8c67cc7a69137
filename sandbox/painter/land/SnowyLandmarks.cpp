/*
 * Paints six wonders of the snowy north, each built of simple solids. A painter first treads the
 * ground, and some lay a glow straight onto the brush. Then it gathers balls, rounds, blocks and
 * crystals in a Diorama, which art.paint puts on the picture at kFoot, so what is brushed before
 * lies behind the building and what is brushed after lies in front. Places are given as x, near
 * and up, in the building's own measure. The tower of dawn is the one that takes an angle of view,
 * and its glow must be worked out from the same angle.
 */
#include "sandbox/painter/land/SnowyLandmarks.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace ink;
using namespace diorama;

namespace building {

void crownOfIce(Brush& brush) {
    trodden(brush, 0xdfe8f0);
    Diorama art(kSnow);
    constexpr Matter kFrost{{0xf2fbff, 0xa8cfe8, 0x3c6a98}, Kind::Stones};
    // Place{1, 0.86f, 0.24f} makes flat mounds of the sizes: 40 becomes 40 wide, 34.4 deep and 9.6
    // high.
    for (const auto& [at, size] : Sizes{{{0, 0, 0}, 40}, {{-26, 12, 0}, 17}, {{24, 16, 0}, 18}, {{32, -4, 0}, 14}})
        art.ball(at, Place{1, 0.86f, 0.24f} * size, kCrag);
    art.round({0, 0, 2}, 33, {0, 0, 17}, 32, kFrost);
    art.round({0, 0, 17}, 33, {0, 0, 18.4f}, 33, kGilt);
    archway(art, {0, 33, 3}, 4.6f, 7, kMarble, kLamp);
    // Its towers are the points of the crown.
    ring(9, [&](int i, float turn) {
        // Even points are 28 high and odd ones 22. The crystal adds nine tenths of that again, so
        // the tips reach 2 + 28 + 25.2 = 55.2 or 2 + 22 + 19.8 = 43.8.
        const float high = i % 2 == 0 ? 28 : 22;
        const Place foot = around(turn + 0.194f, 32, 2);
        const Place top = foot + Place{0, 0, high};
        art.round(foot, 4.6f, top, 4.2f, kFrost);
        art.round(top, 5.2f, top + Place{0, 0, 1.4f}, 5.2f, kGilt);
        // A tenth of foot.x is added to the tip, so the points at the sides lean outwards and
        // those in the middle stand straight.
        art.crystal(top, top + Place{0.1f * foot.x, 0, 0.9f * high}, 3.4f, i % 2 == 0 ? kDeepIce : kPaleIce);
        art.block(foot + Place{0, 4.4f, 0.6f * high}, {1.8f, 1, 3.6f}, kLamp);
    });
    // The king's own hall stands within it, and ice has grown over its roof.
    art.round({0, -2, 10}, 19, {0, -2, 34}, 17, kFrost);
    art.round({0, -2, 34}, 18, {0, -2, 36}, 18, kGilt);
    // The windows follow the round wall: 324 is 18 squared, and 2.4 takes off the hall's shift of
    // 2 and sinks them by 0.4. At x = 10 that gives 14.97 - 2.4 = 12.57, at x = 3.4 it gives
    // 15.28. An x beyond 18 would take the root of a negative number.
    for (const float x : {-10.0f, -3.4f, 3.4f, 10.0f})
        art.block({x, std::sqrt(324 - x * x) - 2.4f, 23}, {2.6f, 1.4f, 7}, kLamp);
    ring(7, [&](int i, float turn) {
        art.crystal(around(turn, 12, 34), around(turn, 15, i % 2 == 0 ? 64 : 56), 4, i % 2 == 0 ? kPaleIce : kDeepIce);
    });
    art.crystal({0, -2, 34}, {0, -2, 92}, 7.4f, kPaleIce);
    firs(art, {{{-43, 14, 0}, 15}, {{-37, 24, 0}, 12}, {{42, 20, 0}, 14}, {{47, 8, 0}, 11}});
    art.paint(brush, kFoot);
}

void frostGate(Brush& brush) {
    trodden(brush, 0xdfe8f0);
    // This shine lies behind the gate because it is brushed before the diorama is painted.
    brush.ellipse({50, 48}, 34, 34).fillOut(0x9fe4ff, 0x9fe4ff, 0.6f, 0);
    constexpr Matter kPortal{{0xd8ffff, 0x58b4ec, 0x1c4a94}, Kind::Ice, 0.6f};
    Diorama art(kSnow);
    art.block({0, 2, 0}, {84, 30, 4}, kCrag);
    art.block({0, -1, 4}, {58, 11, 46}, kMarble, 0, 0.92f);
    art.block({0, -1, 50}, {62, 14, 4}, kWall);
    archway(art, {0, 5, 4}, 14, 20, kWall, kPortal);
    // Side turns only the x of each place, so both halves mirror each other and the crystals lean
    // away from the gate.
    for (const float side : {-1.0f, 1.0f}) {
        turret(art, {side * 32, 1, 3}, 8.5f, 50, kMarble, kBlueTiles);
        art.crystal({side * 22, 0, 48}, {side * 25, 0, 74}, 3.6f, kPaleIce);
        art.crystal({side * 43, 10, 0}, {side * 47, 10, 25}, 4, kDeepIce);
        art.crystal({side * 39, 16, 0}, {side * 41, 18, 14}, 3, kPaleIce);
    }
    art.crystal({0, -1, 52}, {0, -1, 86}, 5, kPaleIce);
    art.crystal({-9, -1, 52}, {-11, -1, 74}, 3.8f, kDeepIce);
    art.crystal({9, -1, 52}, {11, -1, 77}, 3.8f, kDeepIce);
    art.paint(brush, kFoot);
}

void wolfShrine(Brush& brush) {
    constexpr Matter kFur{{0xe8edf4, 0x8a95a6, 0x2c3446}};
    trodden(brush, 0xdfe8f0);
    Diorama art(kSnow);
    // The steps are told apart by their height: the one at 10 is 12 thick instead of 5, so its top
    // lies at 22, where the wolf's forelegs end. Whoever moves that step must change the
    // comparison too.
    for (const auto& [size, up] : {std::pair{66.0f, 0.0f}, {54.0f, 5.0f}, {40.0f, 10.0f}})
        art.block({0, 0, up}, {size, size * 0.8f, up == 10 ? 12.0f : 5.0f}, kWall, 20);
    // He sits, and howls at the moon.
    art.ball({-6, 0, 32}, {13, 10, 13}, kFur);
    art.round({-4, 0, 34}, 11, {7, 0, 58}, 7.5f, kFur);
    art.ball({7, 0, 58}, {8, 7.5f, 8}, kFur);
    art.round({8, 0, 60}, 7, {17, 0, 74}, 4.6f, kFur);
    art.ball({15, 0, 71}, {7, 6, 7}, kFur);
    // The two jaws start 3 apart and end 7 apart, 86 against 79, which opens the mouth.
    art.round({17, 0, 73}, 4.4f, {27, 0, 86}, 2, kFur);
    art.round({19, 0, 70}, 2.6f, {29, 0, 79}, 1.2f, kFur);
    // Ears and forelegs come in pairs, and the legs stand a little wider, at 3.5 * 1.3 = 4.55.
    for (const float near : {-3.5f, 3.5f}) {
        art.round({9, near, 72}, 2.6f, {1, near, 80}, 0.2f, kFur);
        art.round({8, near * 1.3f, 46}, 4, {13, near * 1.3f, 22}, 2.6f, kFur);
        art.ball({15, near * 1.3f, 23}, {4.4f, 2.8f, 2.2f}, kFur);
    }
    art.ball({-4, 8, 27}, {10, 5, 7}, kFur);
    art.round({-14, 4, 26}, 3.4f, {-24, 8, 25}, 2.2f, kFur);
    for (const float side : {-1.0f, 1.0f}) {
        column(art, {side * 38, 12, 0}, 3, 17, kWall);
        art.ball({side * 38, 12, 20}, {3, 3, 4.4f}, kLamp);
    }
    art.paint(brush, kFoot);
}

void hallOfWinds(Brush& brush) {
    trodden(brush, 0xdfe8f0);
    Diorama art(kSnow);
    steps(art, 42, 3, kMarble);
    art.round({0, 0, 6}, 18, {0, 0, 40}, 18, kWall);
    archway(art, {0, 18, 6}, 6, 14, kMarble, kHollow);
    // The columns start on the steps at 6 and are 34 high, so they end at 40, just where the slab
    // above them begins. These three numbers belong together.
    ring(12, [&](int, float turn) { column(art, around(turn, 29, 6), 2.5f, 34, kMarble); });
    art.round({0, 0, 40}, 34, {0, 0, 45}, 34, kMarble);
    art.round({0, 0, 45}, 35, {0, 0, 66}, 10, kBlueTiles);
    // It begins at 64, inside the roof that ends at 66, so that no gap shows between them.
    art.round({0, 0, 64}, 8, {0, 0, 74}, 8, kMarble);
    art.round({0, 0, 74}, 10, {0, 0, 88}, 0, kBlueTiles);
    art.ball({0, 0, 89}, {2, 2, 2}, kGilt);
    art.paint(brush, kFoot);
    // The winds come after art.paint, so they blow across the front of the hall. They are given in
    // points of the picture and not of the diorama; each is 34 long, and the last one, from 66,
    // ends at 100.
    brush.soft(1.2f, [&] {
        for (const Point at : {Point{0, 60}, Point{4, 34}, Point{60, 26}, Point{66, 70}})
            brush.sweep({at, at + Point{12, -5}, at + Point{22, 2}, at + Point{34, -4}}, 2).fill(0xffffff, 0.75f);
    });
}

void starWell(Brush& brush) {
    trodden(brush, 0xdfe8f0);
    brush.circle({50, 36}, 38).fillOut(0xffe9a0, 0xffd25a, 0.7f, 0);
    constexpr Matter kStarlight{{0xf0ffff, 0x7cc8f0, 0x2458a0}, Kind::Ice, 0.7f};
    Diorama art(kSnow);
    steps(art, 40, 3, kMarble);
    art.round({0, 0, 6}, 20, {0, 0, 17}, 20, kWall);
    art.round({0, 0, 17}, 21.5f, {0, 0, 19}, 21.5f, kMarble);
    // The light lies 0.2 above the top of the marble, which ends at 19; at the same height the two
    // faces would coincide.
    art.round({0, 0, 19}, 17.5f, {0, 0, 19.2f}, 17.5f, kStarlight);
    for (const float side : {-1.0f, 1.0f}) column(art, {side * 29, 0, 4}, 3.4f, 48, kMarble);
    // Rings of gold turn about the star.
    const auto hoop = [&](float tilt, float lean, float radius) {
        constexpr int kParts = 28;
        // Tilt turns the circle about the x axis, and lean lifts one side and lowers the other.
        // With 1.2, 0.5 and 23, part 0 lies at x = 23 and 56 + 11.5 = 67.5 up, and part 7 at x =
        // 0, 8.3 near and 77.4 up.
        const auto at = [&](int i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kParts;
            const float x = radius * std::cos(angle);
            const float y = radius * std::sin(angle);
            return Place{x, y * std::cos(tilt), 56 + y * std::sin(tilt) + lean * x};
        };
        // The last piece ends at at(28), a full turn, which is the start again, so the ring
        // closes.
        for (int i = 0; i < kParts; ++i) art.round(at(i), 1.1f, at(i + 1), 1.1f, kGilt);
    };
    hoop(0.1f, 0, 28);
    hoop(1.2f, 0.5f, 23);
    hoop(1.5f, -0.6f, 21);
    art.ball({0, 0, 56}, {7, 7, 7}, kLamp);
    // The near of each direction is used as its up, so the rays stand upright and face us instead
    // of lying flat.
    ring(8, [&](int i, float turn) {
        const Place way = around(turn, 1, 0);
        art.round({0, 0, 56}, 3.4f, Place{0, 0, 56} + Place{way.x, 0, way.near} * (i % 2 == 0 ? 17.0f : 12.0f), 0.1f,
                  kLamp);
    });
    art.paint(brush, kFoot);
}

namespace {

// Its middle at 80 is also written into the halo in dawnTower, and both must change together.
void sunOnTop(Diorama& art) {
    constexpr Place kMiddle{0, 0, 80};
    ring(14, [&](int i, float turn) {
        const Place way = around(turn, 1, 0);
        art.round(kMiddle, 4, kMiddle + Place{way.x, 0, way.near} * (i % 2 == 0 ? 17.0f : 13.0f), 0.1f, kGilt);
    });
    art.ball(kMiddle + Place{0, 1, 0}, {9, 6, 9}, kLamp);
}

}  // namespace

// Without the sun, both its halo and its rays are left out, while the gallery and the gilded post
// stay.
void dawnTower(Brush& brush, float degrees, bool hasSun) {
    trodden(brush, 0xdfe8f0);
    Diorama art(kSnow);
    art.lookDown(degrees);
    // Seen from above, heights shrink by the cosine of the angle: at 32 degrees, 80 becomes about
    // 67.8, and there the halo meets the sun.
    if (hasSun)
        brush.circle(kFoot - Point{0, 80 * std::cos(degrees * std::numbers::pi_v<float> / 180)}, 21)
            .fillOut(0xffe9a0, 0xffa04a, 0.8f, 0);
    steps(art, 33, 3, kMarble);
    art.round({0, 0, 6}, 15, {0, 0, 14}, 13.6f, kWall);
    // The windows below are set by the curve and slope of this shaft, so new radii here need new
    // numbers there.
    art.round({0, 0, 14}, 13, {0, 0, 58}, 10.4f, kMarble);
    for (const float up : {14.0f, 36.0f}) art.round({0, 0, up}, 13.6f, {0, 0, up + 2}, 13.5f, kGilt);
    archway(art, {0, 14, 6}, 4, 8, kMarble, kHollow);
    // Its windows climb with the stairs.
    for (const auto& [x, up] : {std::pair{-5.0f, 24.0f}, {1.0f, 30.0f}, {5.0f, 43.0f}, {-2.0f, 50.0f}})
        art.block({x, std::sqrt(150 - x * x) - 0.09f * (up - 14), up}, {2.2f, 2, 4.6f}, kLamp);
    for (const float side : {-1.0f, 1.0f}) turret(art, {side * 23, 4, 3}, 5, 12, kMarble, kRedTiles);
    // The sun rises from a gallery.
    art.round({0, 0, 58}, 11, {0, 0, 62}, 15, kMarble);
    art.round({0, 0, 62}, 15.4f, {0, 0, 64}, 15.4f, kGilt);
    ring(10, [&](int, float turn) { art.round(around(turn, 14, 64), 1, around(turn, 14, 69), 1, kMarble); });
    // The post ends at 72, and the sun's ball reaches down to 80 - 9 = 71, so it rests on it.
    art.round({0, 0, 64}, 4, {0, 0, 72}, 2, kGilt);
    if (hasSun) sunOnTop(art);
    firs(art, {{{-33, 12, 0}, 13}, {{-28, 20, 0}, 11}, {{36, 13, 0}, 13}});
    art.paint(brush, kFoot);
}

// The box is a tenth smaller than the picture but keeps the middle, since 5 + 0.9 * 50 = 50.
void dawnTowerOnMap(Brush& brush) {
    // Its sun needs room to shine.
    brush.within({5, 9, 90, 90}, [&] { dawnTower(brush, 32); });
}

}  // namespace building
