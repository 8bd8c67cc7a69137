/*
 * Paints a wooden palisade for the far or the near part of a town's wall. The drawing order in
 * fence() matters, since later strokes cover earlier ones: stakes first, then watchtowers, then
 * the gate. Stakes are drawn flat onto the brush, while towers and gate are built as small
 * dioramas and set down at their foot. Each piece first asks the brush whether it is reached at
 * all, and otherwise draws nothing.
 */
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/town/TownWall.h"

using namespace architecture;
using diorama::Diorama;

namespace scenery {

namespace {

constexpr float kHeight = 25;
/// The road to the gate is as broad as this, to both sides.
constexpr float kRoad = 29;

/// Whole trunks with their tips cut, held by two rails.
void driveStakes(Brush& brush, Point from, Point to, bool isFar) {
    constexpr float kThick = 6.4f;
    const Rect reach{std::min(from.x, to.x) - 10, std::min(from.y, to.y) - 50, std::abs(to.x - from.x) + 20,
                     std::abs(to.y - from.y) + 60};
    if (!brush.reaches(reach)) return;
    // Where it leads away from the eye, each trunk stands before the one behind it.
    if (from.y > to.y) std::swap(from, to);
    const Point way = to - from;
    constexpr float kDeep = 0.62f;
    // Trunks stand 0.86 of their thickness apart, about 5.5, so that neighbours overlap. Steps in
    // depth count only 0.62: a line of 110 across gets 19 trunks, one of 110 in depth only 12.
    const int count = std::max(1, static_cast<int>(std::hypot(way.x, kDeep * way.y) / (0.86f * kThick)));
    for (int i = 0; i < count; ++i) {
        const Point foot = from + way * ((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
        // Only the near wall leaves this gap, 29 to each side of x 576, where woodenGate() stands.
        if (!isFar && std::abs(foot.x - 576) < kRoad) continue;
        const float luck = chance(static_cast<int>(foot.x), static_cast<int>(foot.y), 561);
        const float high = kHeight * (0.88f + 0.2f * luck);
        const auto at = [&](float across, float up) { return foot + Point{across * kThick, -up}; };
        brush.polygon({at(-0.5f, 0), at(-0.5f, high - 6), at(0, high), at(0.5f, high - 6), at(0.5f, 0)})
            .fillAlong(at(-0.5f, 0), mixed(0xe0b07c, 0xc08c58, luck), at(0.5f, 0), 0x5c3c2c)
            .line(0x33201a, 0.7f);
        brush.polygon({at(-0.5f, high - 6), at(0, high), at(0.1f, high - 5)}).fill(0xf4d8a8);
    }
    // A broad dark stroke below a narrower light one leaves a rim of 0.6 on both sides of each
    // rail.
    for (const float up : {7.0f, 16.0f}) {
        const Point high{0, -up};
        brush.path({from + high, to + high}).line(0x3c261c, 2.6f).line(isFar ? 0xb08458 : 0x946c48, 1.4f);
    }
}

/// On four legs or, later on, on a foot of stone.
void watchtower(Brush& brush, Point foot, bool isOfStone) {
    if (!brush.reaches({foot.x - 40, foot.y - 110, 80, 130})) return;
    Diorama art;
    const Plot plot(art);
    if (isOfStone) {
        plot.block({}, {15, 15, 21}, kLimestone);
        plot.block({0, 0, 21}, {16, 16, 1.2f}, kTrim);
    } else {
        for (const float x : {-5.0f, 5.0f})
            for (const float near : {-5.0f, 5.0f}) plot.post({x, near, 0}, 1.3f, 24, kBeam);
        for (const float up : {8.0f, 16.0f}) plot.block({0, 0, up}, {11, 11, 1.2f}, kBeam);
    }
    plot.block({0, 0, 22}, {16, 16, 7}, kOak);
    for (const float x : {-6.4f, 6.4f})
        for (const float near : {-6.4f, 6.4f}) plot.post({x, near, 29}, 1, 7, kBeam);
    plot.pyramid({0, 0, 35}, 20, 12, isOfStone ? kCrimson : kReed);
    plot.flag({0, 0, 46}, 8, ink::kGold);
    art.followSeason(brush);
    constexpr float kSize = 1.5f;
    // In units of the model, around its foot. Times 1.5 the picture begins 24 to the left of the
    // foot and 93 above it, and the model is drawn at that same scale, so it is not stretched when
    // printed.
    constexpr Rect kSeen{-16, -62, 34, 76};
    brush.soft(3, [&] { brush.ellipse(foot + Point{12, 2}, 26, 9).fill(0x1c3444, 0.45f); });
    const Rect place{foot.x + kSize * kSeen.x, foot.y + kSize * kSeen.y, kSize * kSeen.width, kSize * kSeen.height};
    brush.box(place).print(art.drawAlone(kSeen, kSize * brush.pixels()), place);
}

/// Between two strong posts.
void woodenGate(Brush& brush) {
    if (!brush.reaches({530, 760, 92, 90})) return;
    Diorama art;
    for (const float side : {-1.0f, 1.0f}) {
        // At a size of 1.6 the posts stand 28.8 from the middle, just at the edge of the gap that
        // kRoad leaves.
        art.round({18 * side, 0, 0}, 2.2f, {18 * side, 0, 30}, 2, kOak);
        art.board({16 * side, 1, 9}, {20 * side, 13, 9}, {0, 0, 9}, 1, kOak);
    }
    art.block({0, 0, 27}, {46, 4, 3}, kBeam);
    art.block({0, 0, 30}, {48, 11, 6}, kReed, 0, 0.94f, 0.05f);
    stand(brush, art, 1.6f, {576, 838});
}

}  // namespace

void fence(Brush& brush, const settlement::Line& wall, bool isFar, int growth) {
    for (const auto& [from, to] : piecesOf(wall, isFar)) driveStakes(brush, from, to, isFar);
    if (growth > 0) {
        const std::vector<Point> towers = towersOf(wall, isFar);
        // At growth 1 every other tower stands, so of five the first, third and fifth; from 2 on
        // all do, and from 3 on they are of stone.
        for (size_t i = 0; i < towers.size(); ++i)
            if (growth > 1 || i % 2 == 0) watchtower(brush, towers[i], growth > 2);
    }
    if (!isFar) woodenGate(brush);
}

}  // namespace scenery
