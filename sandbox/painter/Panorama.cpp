/*
 * Paints the parts of a wide landscape with a castle: sky, clouds, mountains, meadows, towers,
 * walls, halls, cottages and firs. Each function paints straight onto the brush, so later calls
 * cover earlier ones and a scene has to be built from back to front, as morning does. Colours come
 * in pairs of sunny and shady, and farther mixes them with the colour of the air for things in the
 * distance. Heights grow downwards, so a smaller y is higher up.
 */
#include "sandbox/painter/Panorama.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Hills.h"
#include "sandbox/painter/Outdoors.h"
#include "sandbox/painter/Settlement.h"

using settlement::Dice;

namespace panorama {

namespace {

// A share of 0 is meant for things close by; the larger it is, the more both sides fade into the
// same air and lose their contrast.
Light farther(const Light& light, uint32_t air, float share) {
    return {mixed(light.sunny, air, share), mixed(light.shady, air, share)};
}

// The foot is the middle of the lower edge. A size of 5 gives a pane 5 wide and 10 high whose
// corners are rounded by 2.5, so its ends are half circles. The glow is centred halfway up and
// comes first, so that the pane stays bright on top of it.
void litWindow(Brush& brush, Point foot, float size) {
    light::glow(brush, foot - Point{0, size}, size * 4, 0xffa83a, 0.6f);
    brush.box({foot.x - size / 2, foot.y - 2 * size, size, 2 * size}, size / 2).fillDown(0xfff8d0, 0xffb040);
}

// The slopes bend inwards. Half of the tower's half width out from the middle, a straight slope
// would still have 0.61 of the roof's height; this one has 0.42. The underside hangs 0.3 of the
// half width below the eaves, which makes the roof look round.
void roofOf(Brush& brush, const Stuff& stuff, const Tower& tower, float eaves) {
    const auto& [x, foot, top, half, roof, hasFlag] = tower;
    const float wide = half * 1.28f;
    brush
        .curve({{x - wide, eaves},
                {x - wide, eaves},
                {x - half * 0.5f, eaves - roof * 0.42f},
                {x, eaves - roof},
                {x, eaves - roof},
                {x + half * 0.5f, eaves - roof * 0.42f},
                {x + wide, eaves},
                {x + wide, eaves},
                {x, eaves + half * 0.3f}})
        .fillAlong({x - wide * 0.8f, 0}, stuff.tiles.sunny, {x + wide * 0.5f, 0}, stuff.tiles.shady);
    // The arcs are as wide as the eaves even near the tip, so they have to be kept inside the
    // roof. The rows go on to 8 below the eaves to reach the hanging underside.
    brush.inside([&] {
        for (const float y : steps(eaves - roof, eaves + 8, 6))
            brush.arc({x, y - 8}, wide, 20, 160).line(stuff.tiles.shady, 0.8f, 0.4f);
    });
    const Point tip{x, eaves - roof};
    // The pole starts 3 below the tip so that no gap shows. With a flag it is 26 high, and the
    // flag's upper corner is fastened 25 above the tip, just under the pole's end.
    brush.path({tip + Point{0, 3}, tip - Point{0, hasFlag ? 26.0f : 9.0f}}).line(0x6a4a3c, 1.4f);
    brush.circle(tip, 1.8f).fill(stuff.flags.sunny);
    if (!hasFlag) return;
    const auto at = [&](float across, float down) { return tip + Point{across, down - 25}; };
    brush
        .curve({at(0, 0), at(0, 0), at(12, -3), at(26, 2), at(26, 2), at(20, 7), at(26, 13), at(26, 13), at(12, 9),
                at(0, 12), at(0, 12)})
        .fillAlong(at(0, 0), stuff.flags.sunny, at(26, 0), stuff.flags.shady);
}

}  // namespace

void cloud(Brush& brush, Point sun, unsigned seed, Point foot, float size, const Light& light) {
    outdoors::cloud(brush, foot, 1.7f * size, {light.shady, light.shady, sun, light.sunny}, seed);
}

// The crest needs at least one point, and its points must be sorted by x, because the height is
// found by binary search. Left of the first point and right of the last the ground stays level; in
// between it eases from one height to the next.
void meadow(Brush& brush, const Meadow& meadow) {
    const std::vector<Point>& crest = meadow.crest;
    const auto heightAt = [&](float x) {
        const auto next = std::ranges::upper_bound(crest, x, {}, &Point::x);
        if (next == crest.begin()) return crest.front().y;
        if (next == crest.end()) return crest.back().y;
        const Point from = *(next - 1);
        return std::lerp(from.y, next->y, smooth(from.x, next->x, x));
    };
    // The smallest y is the highest point of the crest. The soil starts 2 above it and is 2 higher
    // in return, so that it still ends at the picture's lower edge.
    const float top = std::ranges::min_element(crest, {}, &Point::y)->y;
    outdoors::soil(brush, {0, top - 2, kWidth, brush.height() - top + 2},
                   {meadow.far, meadow.near, heightAt, meadow.depth});
}

// Peaks must be sorted by x, at least one of them, and the foot must lie below the highest, or the
// division by foot - top fails.
void range(Brush& brush, Point sun, const Range& range) {
    const auto& [peaks, foot, light, air] = range;
    const float top = std::ranges::min_element(peaks, {}, &Point::y)->y;
    // Tells how high the outline is at x, from 0 at the foot to 1 at the highest peak. With the
    // foot at 500, the top at 270 and peaks at {90, 330} and {200, 430}, x = 145 lies at y = 380,
    // which gives 120 / 230 = 0.52. The search leaves from.x <= x < next->x, so the division by
    // their distance is never by zero.
    const auto reachAt = [&](float x) {
        const auto next = std::ranges::upper_bound(peaks, x, {}, &Point::x);
        if (next == peaks.begin()) return (foot - peaks.front().y) / (foot - top);
        if (next == peaks.end()) return (foot - peaks.back().y) / (foot - top);
        const Point from = *(next - 1);
        return (foot - from.y - (next->y - from.y) * (x - from.x) / (next->x - from.x)) / (foot - top);
    };
    const auto paint = [&] {
        outdoors::range(brush, {peaks.front().x, top, peaks.back().x - peaks.front().x, foot - top},
                        {static_cast<unsigned>(peaks.size()), light.sunny, mixed(air, light.shady, 0.55f), reachAt});
    };
    // Its slopes are lit from the left.
    if (sun.x < kWidth / 2) return paint();
    // With the sun on the right, or exactly in the middle, the same painting is mirrored so that
    // the light falls from the other side.
    brush.mirrored(kWidth / 2, paint);
}

void morning(Brush& brush) {
    constexpr Point kMorningSun{180, 372};
    brush.box({0, 0, kWidth, 250}).fillDown(0x3a74c8, 0x9cc4ec);
    // Starts one row above the end of the upper sky and with the same colour as that ends in, so
    // that no seam shows.
    brush.box({0, 249, kWidth, 231}).fillDown(0x9cc4ec, 0xffe8b0);
    light::glow(brush, kMorningSun, 520, 0xfff0b8, 0.8f);
    unsigned seed = 40;
    // Each cloud gets the next seed, 41 to 45, so they differ from each other but look the same at
    // every painting.
    for (const auto& [foot, size] : {std::pair{Point{120, 190}, 170.0f},
                                     {Point{690, 130}, 190.0f},
                                     {Point{400, 90}, 100.0f},
                                     {Point{30, 320}, 120.0f},
                                     {Point{740, 300}, 130.0f}})
        cloud(brush, kMorningSun, ++seed, foot, size, {0xfffaf0, 0x98a8d4});
    brush.soft(8, [&] { brush.star(kMorningSun, 15, 820, 60, 5).fillOut(0xffffe0, 0xfff0b0, 0.4f, 0); });
    light::glow(brush, kMorningSun, 200, 0xffffe0, 0.95f);
    brush.circle(kMorningSun, 40).fillOut(0xffffff, 0xfff8d0);
    // The mountains come after the sun and can hide part of its disc. The paler, higher range is
    // painted first and the nearer one over it. Both feet, at 500, lie below the end of the sky at
    // 480.
    for (const Range& far : {Range{{{-20, 420}, {90, 330}, {200, 430}, {330, 300}, {470, 400}, {640, 270}, {790, 380}},
                                   500,
                                   {0xf4f0ff, 0x98a8d4},
                                   0xffecc0},
                             Range{{{-20, 450}, {150, 420}, {300, 460}, {520, 400}, {690, 440}, {790, 390}},
                                   500,
                                   {0xd8dcb8, 0x7c9cb0},
                                   0xf0e4b0}})
        range(brush, kMorningSun, far);
}

Stuff farther(const Stuff& stuff, uint32_t air, float share) {
    return {farther(stuff.stone, air, share), farther(stuff.tiles, air, share), farther(stuff.flags, air, share)};
}

// Built from the shaft outwards: courses, rings, windows, the widening top, teeth and at last the
// roof, each over what came before. All sizes but the courses and a few thin edges follow the half
// width, so a thick tower gets fewer rings and windows for its height.
void raise(Brush& brush, const Stuff& stuff, const Tower& tower) {
    const auto& [x, foot, top, half, roof, hasFlag] = tower;
    const Light& stone = stuff.stone;
    // A slice of the tower between two heights, shaded from left to right to look round. Spread
    // widens or narrows its lower edge: 1.12 makes the shaft an eighth or so wider at the foot.
    const auto drum = [&](float wide, float from, float to, float spread) {
        brush.polygon({{x - wide, from}, {x + wide, from}, {x + wide * spread, to}, {x - wide * spread, to}})
            .fillAlong({x - wide, 0}, stone.sunny, {x + 0.7f * wide, 0}, stone.shady);
    };
    drum(half, top, foot, 1.12f);
    // Courses of stone, and the rings that hold them.
    for (const float y : steps(top + 9, foot, 7))
        brush.path({{x - half, y}, {x + half, y}}).line(stone.shady, 0.7f, 0.28f);
    for (const float y : steps(top + half * 3.4f, foot, half * 5)) drum(half * 1.1f, y, y + 3, 1);
    // Rings and windows have different distances, 5 and 4.2 half widths. With a half width of 10
    // and the top at 100, rings are at 134 and 184, windows at 126, 168 and 210. Windows end a
    // half width above the foot.
    for (const float y : steps(top + half * 2.6f, foot - half, half * 4.2f))
        litWindow(brush, {x - half * 0.15f, y}, half * 0.24f);
    // It is wider below its teeth.
    for (const float step : {0.0f, 1.0f}) drum(half * (1.1f + 0.1f * step), top + 6 - 4 * step, top + 10 - 4 * step, 1);
    const float wide = half * 1.28f;
    drum(wide, top - half * 0.5f, top + 3, 1);
    constexpr int kTeeth = 5;
    // The teeth are 0.4 of wide apart and 0.24 broad, which leaves gaps of 0.16. The share also
    // darkens them towards the right, like the stone below.
    for (int i = 0; i < kTeeth; ++i) {
        const float share = static_cast<float>(i) / kTeeth;
        brush.box({x - wide + 2 * wide * share, top - half * 0.85f, wide * 0.24f, half * 0.4f})
            .fill(mixed(stone.sunny, stone.shady, share));
    }
    // Without a roof the tower ends in its open platform, and hasFlag has no effect, because the
    // flag stands on the roof's tip. With one, the eaves lie at the platform's upper edge.
    if (roof > 0) roofOf(brush, stuff, tower, top - half * 0.5f);
}

// place.y is the upper edge here and place.top() the lower one, since top() is the larger y.
void wall(Brush& brush, const Stuff& stuff, const Rect& place) {
    const Light& stone = stuff.stone;
    const uint32_t face = mixed(stone.sunny, stone.shady, 0.35f);
    brush.box(place).fillDown(face, mixed(face, stone.shady, 0.5f));
    for (const float y : steps(place.y + 7, place.top(), 7))
        brush.path({{place.x, y}, {place.right(), y}}).line(stone.shady, 0.7f, 0.35f);
    // The teeth are 5 wide with gaps of 4. They rise 5 above the wall and reach 1 into it, so no
    // line shows between them.
    for (const float x : steps(place.x, place.right() - 4, 9)) brush.box({x, place.y - 5, 5, 6}).fill(face);
}

// The roof is painted last and starts 2 below the wall's edge, so it covers the teeth. Windows
// stand with their feet 24 below that edge, so the place must be higher than that, and wider than
// 24, because the ridge is 12 shorter at both ends.
void hall(Brush& brush, const Stuff& stuff, const Rect& place, float rise) {
    wall(brush, stuff, place);
    for (const float x : steps(place.x + 10, place.right() - 6, 16)) litWindow(brush, {x, place.y + 24}, 5);
    brush
        .polygon({{place.x - 4, place.y + 2},
                  {place.x + 12, place.y - rise},
                  {place.right() - 12, place.y - rise},
                  {place.right() + 4, place.y + 2}})
        .fillDown(mixed(stuff.tiles.sunny, stuff.tiles.shady, 0.15f),
                  mixed(stuff.tiles.sunny, stuff.tiles.shady, 0.7f));
    brush.path({{place.x + 12, place.y - rise}, {place.right() - 12, place.y - rise}}).line(stuff.flags.sunny, 2);
}

// Foot is the middle of the threshold. The sides rise straight to 0.6 of the height and then close
// to the arch; the glow comes last and spills over the edges onto the wall.
void gate(Brush& brush, Point foot, float width, float height) {
    const auto at = [&](float across, float up) { return foot + Point{across * width, -up * height}; };
    brush.curve({at(-0.5f, 0), at(-0.5f, 0), at(-0.5f, 0.6f), at(0, 1), at(0.5f, 0.6f), at(0.5f, 0), at(0.5f, 0)})
        .fillDown(0xfff4b8, 0xff9a3a);
    light::glow(brush, at(0, 0.3f), 2.3f * width, 0xffb84a, 0.7f);
}

// All measures are shares of size, from the middle of the lower edge. Smoke, chimney, wall and
// roof must keep this order: the roof hides the foot of the chimney.
void cottage(Brush& brush, Point foot, float size) {
    const auto at = [&](float across, float up) { return foot + Point{across, -up} * size; };
    brush.soft(size * 0.06f, [&] {
        // The puffs grow, fade and drift to the right as they rise: the first has a radius of 0.06
        // and an opacity of 0.6, the fourth, 0.45 farther right, 0.195 and 0.21.
        for (const float up : {0.0f, 1.0f, 2.0f, 3.0f})
            brush.circle(at(0.3f + 0.1f * up * up * 0.5f, 1.15f + 0.24f * up), size * (0.06f + 0.045f * up))
                .fill(0xffffff, 0.6f - 0.13f * up);
    });
    brush.box({foot.x + 0.22f * size, foot.y - 1.06f * size, 0.13f * size, 0.4f * size}).fillDown(0xc8a890, 0x7a5a54);
    brush.polygon({at(-0.5f, 0), at(-0.5f, 0.42f), at(0.5f, 0.42f), at(0.5f, 0)})
        .fillAlong(at(-0.5f, 0), 0xfff0d4, at(0.5f, 0), 0xb89a98);
    brush.polygon({at(-0.62f, 0.38f), at(-0.4f, 0.94f), at(0.42f, 0.94f), at(0.62f, 0.38f)})
        .fillAlong(at(-0.5f, 0.9f), 0xf0b060, at(0.5f, 0.4f), 0x8a4a38);
    brush.box({foot.x - 0.1f * size, foot.y - 0.3f * size, 0.18f * size, 0.3f * size}, 0.05f * size).fill(0x6a3c28);
    for (const float x : {-0.36f, 0.22f})
        brush.box({foot.x + x * size, foot.y - 0.31f * size, 0.14f * size, 0.14f * size}).fill(0xffc860);
}

void fir(Brush& brush, Point sun, Point foot, float high, const Light& light) {
    constexpr int kTiers = 10;
    std::vector<Point> outline{foot - Point{0, high}};
    // Walks down the right side and up the left one, so that the outline closes without crossing
    // itself. That's why the left side counts the tiers backwards and adds each root before its
    // tip. Adding which inside the sine makes the two sides uneven. A fir 100 high reaches at most
    // 25 to each side.
    const auto side = [&](float which) {
        for (int i = 1; i <= kTiers; ++i) {
            const auto tier = static_cast<float>(which > 0 ? i : kTiers + 1 - i) / kTiers;
            const float half = high * 0.25f * std::pow(tier, 0.85f) * (0.88f + 0.12f * std::sin(tier * 40 + which));
            const Point tip = foot + Point{which * half, -high * (1 - tier) * 0.95f};
            const Point root = tip + Point{-which * half * 0.46f, -high * 0.022f};
            outline.push_back(which > 0 ? tip : root);
            outline.push_back(which > 0 ? root : tip);
        }
    };
    side(1);
    side(-1);
    brush.lit([&] { brush.polygon(outline).fillDown(mixed(light.shady, light.sunny, 0.2f), light.shady); },
              [&] {
                  // The gleam lies on the side where the sun stands; a sun straight above counts
                  // as right.
                  brush.gleam({sun.x < foot.x ? -2.0f : 2.0f, -1}, light.sunny, 0.35f);
              });
}

}  // namespace panorama
