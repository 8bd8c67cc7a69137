/*
 * Paints two grand buildings, a domed temple on terraces and a fortress on a snowy summit. The
 * temple is first gathered as solid parts in a Diorama, by helpers that share the terrace
 * measures, and is then put on the brush in one go; its fires are flat and follow afterwards. The
 * fortress goes straight onto the brush, from the mountain behind it to the snow before it. Both
 * are placed by their foot and scale with the width given.
 */
#include "sandbox/painter/events/Monument.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Panorama.h"

using namespace ink;
using namespace diorama;

namespace event {

namespace {

// In degrees. The view of the solid parts and the placing of the flat fires both use it, so they
// stay in step.
constexpr float kDown = 13;
/// Warm enough to stand out from its golden and its marble parts.
constexpr Matter kMasonry{{0xdcb98a, 0xa87c54, 0x4c3428}, Kind::Stones};
// With kRise this gives the height of the top terrace, 4 * 8.5 = 34, where the stairs end and the
// temple begins.
constexpr int kTerraces = 4;
constexpr float kRise = 8.5f;
/// Half of what the stairs measure across.
constexpr float kStairs = 12;

/// Half of what a terrace measures, the lowest one first.
Size halfOf(int terrace) {
    const auto up = static_cast<float>(terrace);
    // The height of the Size is a depth here, towards the viewer. Halves shrink from 48 by 34 for
    // terrace 0 to 22.5 by 14.5 for terrace 3; from terrace 6 on they would be negative.
    return {48 - 8.5f * up, 34 - 6.5f * up};
}

void terraces(Diorama& art) {
    for (int i = 0; i < kTerraces; ++i) {
        const float up = kRise * static_cast<float>(i);
        const Size half = halfOf(i);
        art.block({0, 0, up}, {2 * half.width, 2 * half.height, kRise}, kMasonry, 0, 0.98f, 0.98f);
        art.block({0, 0, up + kRise - 1.6f}, {2 * half.width + 1.4f, 2 * half.height + 1.4f, 1.6f},
                  architecture::kTrim);
        art.block({0, 0, up + kRise}, {2 * half.width - 1, 2 * half.height - 1, 0.3f}, kMasonry);
        // Cloth of the lords who fight for it hangs from its edges.
        for (const float side : {-1.0f, 1.0f}) {
            // Midway between the stairs and the corner, and one further out: 31 on the lowest
            // terrace, 18.25 on the highest.
            const float x = side * (kStairs + 0.5f * (half.width - kStairs) + 1);
            art.block({x, half.height + 0.8f, up + 1.2f}, {5, 0.5f, kRise - 2}, {kRuby});
            // Its front lies 0.15 before that of the cloth, so the cloth doesn't swallow it.
            art.block({x, half.height + 0.9f, up + 3.4f}, {2, 0.6f, 2.6f}, kGilt);
        }
    }
}

void stairs(Diorama& art) {
    constexpr int kSteps = 16;
    const float top = kRise * kTerraces;
    const float back = halfOf(kTerraces - 1).height;
    const float front = halfOf(0).height + 10;
    // Every step is a block that reaches from the monument's middle to its own front edge, and
    // higher ones reach less far, so the steps nest without gaps. The first is 44 deep and 2.125
    // high, the last about 16.3 deep and the full 34 high.
    for (int i = 0; i < kSteps; ++i) {
        const float share = (static_cast<float>(i) + 1) / kSteps;
        const float near = front + (back - front) * static_cast<float>(i) / kSteps;
        const Place foot{0, near / 2, 0};
        art.block(foot, {2 * kStairs, near, top * share}, kMarble);
        // The carpet covers half the width. It is slightly deeper and higher than its step, and
        // the gilt edges a little more so, which keeps each of them visible.
        art.block(foot, {kStairs, near + 0.5f, top * share + 0.4f}, {kRuby});
        for (const float side : {-1.0f, 1.0f})
            art.block({side * (0.5f * kStairs + 0.5f), near / 2, 0}, {1, near + 0.7f, top * share + 0.6f}, kGilt);
    }
    for (const float side : {-1.0f, 1.0f})
        art.board({side * (kStairs + 1.4f), front, 2}, {side * (kStairs + 1.4f), back, top + 3}, {1.4f, 0, 0}, 5,
                  architecture::kTrim);
}

void temple(Diorama& art) {
    constexpr float kFloor = kRise * kTerraces;
    art.round({0, 0, kFloor}, 17, {0, 0, kFloor + 2}, 17, architecture::kTrim);
    // Ten columns of 18 stand on the floor slab of 2 and so end at 20, where the next slab starts.
    // Change one height and those above it must follow.
    ring(10, [&](int, float turn) { column(art, around(turn, 13.4f, kFloor + 2), 1.5f, 18, kMarble); });
    art.ball({0, 0, kFloor + 9}, {5, 5, 7}, kLamp);
    art.round({0, 0, kFloor + 20}, 16, {0, 0, kFloor + 23.5f}, 16, architecture::kTrim);
    art.round({0, 0, kFloor + 23.5f}, 14, {0, 0, kFloor + 26}, 14, kGilt);
    art.ball({0, 0, kFloor + 26}, {13.4f, 13.4f, 13}, kGilt);
    // Starts at 38, one below the top of the dome at 26 + 13 = 39, so that no gap shows on the
    // curve.
    art.round({0, 0, kFloor + 38}, 2.6f, {0, 0, kFloor + 43}, 2, architecture::kTrim);
    art.round({0, 0, kFloor + 43}, 3, {0, 0, kFloor + 52}, 0.1f, kGilt);
}

}  // namespace

void monument(Brush& brush, Point foot, float width) {
    Diorama art;
    art.lookDown(kDown);
    terraces(art);
    stairs(art);
    temple(art);
    // What fires burn on.
    const float front = halfOf(0).height + 7;
    for (const float side : {-1.0f, 1.0f}) {
        column(art, {side * 19, front + 5, 0}, 2, 11, kMarble);
        art.round({side * 19, front + 5, 11}, 2, {side * 19, front + 5, 14}, 4, kGilt);
    }
    // The lowest terrace measures 96 across, so 100 units fill the width.
    const float size = width / 100;
    architecture::stand(brush, art, size, foot);
    // Finds where a place in the diorama appears on the brush, whose y runs downwards: nearness
    // moves it down, height moves it up. A bowl at near 46 and up 13 comes out about 2.3 units
    // above the foot.
    const auto seen = [&](Place at) {
        const float turn = kDown * 3.14159f / 180;
        return foot + Point{at.x, std::sin(turn) * at.near - std::cos(turn) * at.up} * size;
    };
    // Fires are painted after the monument, which would otherwise cover them. Height 13 is one
    // below the rim of the bowl, so the flames start inside it.
    for (const float side : {-1.0f, 1.0f}) {
        const Point bowl = seen({side * 19, front + 5, 13});
        backdrop::glow(brush, bowl - Point{0, 4 * size}, 13 * size, 0xffb050, 0.6f);
        light::fire(brush, bowl, 6 * size, 12 * size);
    }
}

void mountainFortress(Brush& brush, Point foot, float width) {
    const float half = 0.7f * width;
    // It stands in the middle of a broad summit, whose far edge shows beside its walls.
    const Rect area{foot.x - 2.4f * width, foot.y - 0.3f * width, 4.8f * width, 1.24f * width};
    // Full height up to 0.7 widths from the foot, then a fall that is steepest at the edge: 0.42
    // half a width further out, 0.05 from one width on. Cutting the distance at zero matters,
    // because a fractional power of a negative number is not a number.
    const auto reach = [=](float x) {
        const float out = std::max(std::abs(x - foot.x) - half, 0.0f) / width;
        return std::clamp(1 - 0.95f * std::pow(out, 0.7f), 0.05f, 1.0f);
    };
    for (const unsigned seed : {23u, 21u}) outdoors::range(brush, area, {seed, 0xf2f2fc, 0x6a78a8, reach});
    panorama::citadel(brush, foot, width, kSapphire, kGold, diorama::kSnow);
    // Snow has drifted against its walls.
    brush.soft(0.02f * width, [&] {
        // Offsets are in widths. Neighbours lie at most 0.2 apart while each drift is 0.28 broad,
        // so they overlap into one bank; those near the middle lie lower, as the front of the
        // walls does.
        for (const Point drift : {Point{-0.5f, -0.1f}, Point{-0.34f, -0.02f}, Point{-0.16f, 0.03f}, Point{0.04f, 0.06f},
                                  Point{0.24f, 0.02f}, Point{0.42f, -0.05f}}) {
            const Point at = foot + (drift + Point{0, 0.035f}) * width;
            brush.ellipse(at, 0.14f * width, 0.045f * width)
                .fillAlong(at - Point{0, 0.04f * width}, 0xffffff, at + Point{0, 0.045f * width}, 0xc4cef0, 0.95f,
                           0.2f);
        }
    });
}

}  // namespace event
