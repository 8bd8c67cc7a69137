/*
 * Paints two whole scenes, each from back to front, so that what is painted later covers what came
 * before; the order of the calls is part of the picture. The throne hall is laid out in hall
 * units: placeOf turns a Spot into a point of the picture, and windows, pillars, banners, floor
 * and throne take their places from it. The meadow before the castle is placed directly in picture
 * units, with small lambdas for hills, mist, clouds and scattered plants.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace people {

namespace {

/// Of the picture, which is 768 by 1024 units. The hall is 2 wide, from -1 to 1, and 2.6 high.
constexpr Point kVanishing{452, 476};
// The depth of the back wall. One hall unit is 680 / 4 = 170 picture units there, so the wall
// spans x from 282 to 622 and y from 204 to 646.
constexpr float kBack = 4;

// x runs across the hall, y up from the floor and deep away from the viewer; placeOf divides by
// deep, so it must stay above 0.
struct Spot {
    float x;
    float y;
    float deep;
};
// Things shrink with 1 / deep towards the vanishing point, which lies at height 1. The floor at
// depth 2 falls on y = 476 + 340 = 816; at depth 1 it falls on 1156, below the picture's edge at
// 1024.
Point placeOf(Spot spot) {
    return kVanishing + Point{spot.x, 1 - spot.y} * (680 / spot.deep);
}

constexpr Ink kWalls{0x6a4a4c, 0x3a2630, 0x160c16};
constexpr Ink kPillar{0xe0a070, 0x7a5250, 0x22141e};

/// A place on a window, from -1 to 1 across and from 0 to 1 up.
using Pane = std::function<Point(float, float)>;

/// Stained glass before a fire outside.
void window(Brush& brush, const Pane& at, int columns, float lead) {
    constexpr uint32_t kGlass[] = {0xffa02a, 0xd83a1c, 0xffc84a, 0xe8701c, 0x8a2a6a, 0xffb43a, 0xb0281c, 0x3a5ab0};
    constexpr int kRows = 9;
    const std::array arch{at(-1, 0), at(-1, 0),        at(-1, 0.7f), at(-0.72f, 0.86f), at(0, 1),
                          at(0, 1),  at(0.72f, 0.86f), at(1, 0.7f),  at(1, 0),          at(1, 0)};
    brush.curve(arch).fill(0xffe08a);
    brush.inside([&] {
        for (int row = 0; row < kRows; ++row) {
            const float low = static_cast<float>(row) / kRows;
            const float high = low + 1.0f / kRows;
            for (int column = 0; column < columns; ++column) {
                const float left = -1 + 2 * static_cast<float>(column) / static_cast<float>(columns);
                const float right = left + 2 / static_cast<float>(columns);
                // The fire stands low; above it the glass is dark.
                const int mirrored = std::min(column, columns - 1 - column);
                // A row further up moves on by 3 among the eight colours, so a column repeats only
                // in the ninth row, and columns mirrored about the middle share a colour. With
                // four columns mirrored is 0, 1, 1, 0, and row 0 takes the colours 0, 5, 5, 0.
                const uint32_t glass = kGlass[(row * 3 + mirrored * 5) % std::size(kGlass)];
                // The five lowest rows, with low up to 4 / 9, are mixed with pale yellow by 0.55
                // falling to 0.11; the four above are mixed with a dark tone by 0.12 rising to
                // 0.37. The second amount would turn negative for low under 0.4, so the bound must
                // not sink below that.
                brush.polygon({at(left, low), at(right, low), at(right, high), at(left, high)})
                    .fill(low < 0.45f ? mixed(glass, 0xfff0a0, 0.55f - low)
                                      : mixed(glass, 0x2a0c20, low * 0.75f - 0.3f))
                    .line(0x1a0a12, lead);
            }
        }
        brush.curve(arch).fillAlong(at(0, 0), 0xffe890, at(0, 0.75f), 0xff5a1a, 0.8f, 0);
        const Point flower = at(0, 0.66f);
        // The width comes from at itself, so that the flower narrows with a window on a side wall.
        // There across runs leftwards in the picture and the difference is negative, hence
        // std::abs.
        const float size = std::abs(at(0.6f, 0.66f).x - flower.x);
        brush.star(flower, 8, size, size * 0.55f).fill(0xffd86a).line(0x1a0a12, lead);
        brush.circle(flower, size * 0.36f).fill(0xc8301c).line(0x1a0a12, lead);
    });
    // The arch is given again because panes and flower have since been the brush's shapes. The
    // lines go from wide to narrow, so that each leaves a border of the one below: with lead 1.3
    // they are 7.8, 3.9 and about 1 wide.
    brush.curve(arch).line(0x1a0a12, lead * 6).line(0x9a6a54, lead * 3).line(0xe8a070, lead * 0.8f);
}

// side is -1 or 1, and also turns the light: what is reckoned with -side lies towards the middle
// of the hall. Sizes are multiples of unit, one hall unit at this depth, about 349 at depth 1.95.
void pillar(Brush& brush, float side, float deep) {
    const Point foot = placeOf({side * 0.74f, 0, deep});
    const float unit = 680 / deep;
    const float half = 0.085f * unit;
    // A band around the shaft from height y to y + high, and more times as wide. The box starts at
    // its upper left corner, so both heights are taken off foot.y.
    const auto ring = [&](float y, float more, float high) {
        brush.box({foot.x - half * more, foot.y - y * unit - high * unit, half * 2 * more, high * unit}, half * 0.15f)
            .fillAlong({foot.x - side * half * more, 0}, kPillar.light, {foot.x + side * half * more, 0}, kPillar.dark)
            .line(kPillar.dark, unit * 0.006f);
    };
    brush.box({foot.x - half, foot.y - 2.7f * unit, half * 2, 2.7f * unit})
        .fillAlong({foot.x - side * half, 0}, kPillar.light, {foot.x + side * half * 0.7f, 0}, kPillar.dark);
    for (const float by : {-0.5f, 0.0f, 0.5f})
        brush.path({{foot.x + by * half, foot.y}, {foot.x + by * half, foot.y - 2.7f * unit}})
            .line(kPillar.dark, unit * 0.008f, 0.45f);
    ring(0, 1.6f, 0.1f);
    ring(0.1f, 1.3f, 0.06f);
    // A torch on its inner side, whose light falls on the floor.
    const Point torch{foot.x - side * half * 1.1f, foot.y - 1.12f * unit};
    brush.ellipse({foot.x - side * half * 3, foot.y + 0.03f * unit}, unit * 0.42f, unit * 0.1f)
        .fillOut(0xffb050, 0xff7a2a, 0.75f, 0);
    light::glow(brush, torch - Point{0, unit * 0.1f}, unit * 0.5f, 0xffa03a, 0.55f);
    brush
        .polygon({torch + Point{-0.04f, -0.02f} * unit, torch + Point{0.04f, -0.02f} * unit,
                  torch + Point{0.012f, 0.16f} * unit, torch + Point{-0.012f, 0.16f} * unit})
        .shade(kIron, unit * 0.008f);
    light::fire(brush, torch, unit * 0.09f, unit * 0.2f);
}

void banner(Brush& brush, float side, float deep, const Ink& cloth, void (*animal)(Brush&, const Ink&)) {
    const Point top = placeOf({side * 0.42f, 2.05f, deep});
    const float unit = 680 / deep;
    const float half = 0.13f * unit;
    const float foot = top.y + 0.78f * unit;
    brush
        .polygon({{top.x - half, top.y},
                  {top.x + half, top.y},
                  {top.x + half, foot},
                  {top.x, foot - half * 0.7f},
                  {top.x - half, foot}})
        .fillAlong({top.x + side * half, 0}, cloth.dark, {top.x - side * half, 0}, cloth.middle)
        .line(kGold.dark, unit * 0.022f)
        .line(kGold.middle, unit * 0.012f);
    brush.within({top.x - half * 0.8f, top.y + 0.2f * unit, half * 1.6f, half * 1.6f}, [&] { animal(brush, kGold); });
}

void floor(Brush& brush) {
    const auto slab = [&](float left, float right, float near, float far) -> Brush& {
        return brush.polygon(
            {placeOf({left, 0, near}), placeOf({right, 0, near}), placeOf({right, 0, far}), placeOf({left, 0, far})});
    };
    // The floor goes out to 1.2 on each side where the walls stand at 1; throneHall paints the
    // walls afterwards, and they cover what is over.
    slab(-1.2f, 1.2f, 1, kBack).fillDown(0x7a4a3a, 0x1c1018);
    for (const float deep : {1.15f, 1.4f, 1.75f, 2.2f, 2.8f, 3.5f})
        brush.path({placeOf({-1.2f, 0, deep}), placeOf({1.2f, 0, deep})}).line(0x160a10, 2.4f / deep, 0.7f);
    for (const float x : steps(-1.2f, 1.3f, 0.2f))
        brush.path({placeOf({x, 0, 1}), placeOf({x, 0, kBack})}).line(0x160a10, 1.4f, 0.6f);
    // The windows shine in the stone.
    for (const float x : {-0.56f, 0.0f, 0.56f})
        slab(x - 0.16f, x + 0.16f, 1.3f, kBack)
            .fillAlong(placeOf({x, 0, kBack}), 0xffa04a, placeOf({x, 0, 1.4f}), 0xff6a2a, 0.55f, 0);
    // The carpet comes after the joints and the shine, and hides both where it lies, up to depth
    // 3.5.
    slab(-0.3f, 0.3f, 1, 3.5f).fillDown(0xc8382a, 0x4c0c10);
    for (const float x : {-0.26f, 0.26f}) slab(x - 0.02f, x + 0.02f, 1, 3.5f).fillDown(kGold.light, kGold.dark);
}

/// A tall seat of gold and velvet on its steps.
void throne(Brush& brush) {
    // Each step is 0.07 higher, about 14 picture units at depth 3.3, but its box is 16 tall, so it
    // overlaps the one below and leaves no gap. It is also 0.1 narrower on either side.
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        const Point left = placeOf({-0.62f + 0.1f * step, 0.07f * step, 3.3f});
        const Point right = placeOf({0.62f - 0.1f * step, 0.07f * step, 3.3f});
        brush.box({left.x, left.y - 16, right.x - left.x, 16}).fillDown(0xd89a6c, 0x4c2c2c).line(kPillar.dark, 1.4f);
        brush.box({kVanishing.x - 58, left.y - 16, 116, 16}).fillDown(0xd84a34, 0x6a1414);
    }
    const Point seat = placeOf({0, 0.2f, 3.3f});
    brush.within({seat.x - 105, seat.y - 206, 210, 210}, [&] {
        light::glow(brush, {50, 40}, 56, 0xffb04a, 0.5f);
        // The back ends in three spires.
        brush
            .polygon({{26, 96},
                      {26, 26},
                      {30, 12},
                      {34, 26},
                      {42, 16},
                      {50, -4},
                      {58, 16},
                      {66, 26},
                      {70, 12},
                      {74, 26},
                      {74, 96}})
            .shade(kGold, 1.6f);
        brush
            .curve({{34, 74}, {34, 74}, {34, 36}, {42, 25}, {50, 18}, {50, 18}, {58, 25}, {66, 36}, {66, 74}, {66, 74}})
            .fillDown(0xe84a38, 0x6a1010)
            .rim(kGold.dark, 1.6f);
        for (const float y : {36.0f, 48.0f, 60.0f})
            for (const float x : {42.0f, 50.0f, 58.0f}) brush.circle({x, y}, 1.1f).fill(kGold.light);
        for (const Point gem : {Point{30, 12}, Point{50, -4}, Point{70, 12}}) brush.circle(gem, 3).shade(kRuby, 1);
        brush.within({43, 2, 14, 14}, [&] { emblem::crown(brush); });
        brush.box({30, 68, 40, 9}, 3).fillDown(0xff7a60, 0x9a1c18).rim(kRuby.dark, 1.4f);
        brush.box({26, 76, 48, 20}, 1.5f).shade(kGold, 1.5f);
        for (const float x : {21.0f, 69.0f}) {
            brush.box({x, 60, 10, 36}, 2.5f).shade(kGold, 1.5f);
            brush.circle({x + 5, 59}, 6).shade(kGold, 1.4f);
        }
    });
}

}  // namespace

void throneHall(Brush& brush) {
    brush.box(brush.all()).fillDown(0x1c1018, 0x0e080e);
    const auto wall = [&](float side) {
        brush
            .polygon({placeOf({side, 0, 1}), placeOf({side, 2.6f, 1}), placeOf({side, 2.6f, kBack}),
                      placeOf({side, 0, kBack})})
            .fillAlong(placeOf({side, 1, 1.2f}), kWalls.dark, placeOf({side, 1, kBack}), kWalls.light);
    };
    const Point corner = placeOf({-1, 2.6f, kBack});
    const Point other = placeOf({1, 0, kBack});
    brush.box({corner.x, corner.y, other.x - corner.x, other.y - corner.y}).fillDown(kWalls.dark, kWalls.light);
    floor(brush);
    for (const float x : {-0.58f, 0.0f, 0.58f}) {
        const float high = x == 0 ? 1.85f : 1.45f;
        const Pane at = [&](float across, float up) { return placeOf({x + across * 0.23f, 0.55f + up * high, kBack}); };
        light::glow(brush, at(0, 0.3f), 120, 0xff8a2a, 0.45f);
        window(brush, at, 4, 1.3f);
        light::glow(brush, at(0, 0.15f), 100, 0xffa03a, 0.5f);
    }
    for (const float side : {-1.0f, 1.0f}) {
        wall(side);
        for (const float deep : {3.3f, 2.35f, 1.66f}) {
            // On a side wall across changes the depth instead of x. The half width is a tenth of
            // deep, so the window at 1.66 runs from 1.49 to 1.83. With side as a factor, across =
            // 1 is the left edge in the picture on both walls.
            const Pane at = [&](float across, float up) {
                return placeOf({side, 0.55f + up * 1.5f, deep + side * across * 0.1f * deep});
            };
            window(brush, at, 3, 3.6f / deep);
            light::glow(brush, at(0, 0.2f), 420 / deep, 0xff8a2a, 0.4f);
        }
    }
    throne(brush);
    // From the farthest to the nearest, so that a nearer pillar covers a farther one. Their depths
    // alternate with those of the side windows: 3.6, 3.3, 2.75, 2.35, 1.95, 1.66.
    for (const float deep : {3.6f, 2.75f, 1.95f})
        for (const float side : {-1.0f, 1.0f}) pillar(brush, side, deep);
    banner(brush, -1, 3, kAmbrel, emblem::stag);
    banner(brush, 1, 3, kSidrath, emblem::lion);
    // Light falls through the dust.
    brush.soft(7, [&] {
        for (const float x : {-0.58f, 0.0f, 0.58f})
            brush
                .polygon({placeOf({x - 0.2f, 2.1f, kBack}), placeOf({x + 0.2f, 2.1f, kBack}),
                          placeOf({x * 1.4f + 0.32f, 0, 1.9f}), placeOf({x * 1.4f - 0.32f, 0, 1.9f})})
                .fillDown(0xffc070, 0xff7a2a, 0.16f);
    });
    brush.ellipse({kVanishing.x, 560}, 620, 720).fillOut(0x0a0408, 0x0a0408, 0, 0.55f);
}

void newHome(Brush& brush) {
    const Rect all = brush.all();
    // The tops must run from left to right. The outline starts and ends at y = 1100, below the
    // picture, and past both of its sides, so only the crest shows and a later hill covers all
    // that lies below its own.
    const auto hill = [&](std::initializer_list<Point> tops, uint32_t top, uint32_t foot) {
        std::vector<Point> outline{{-80, 1100}, {-80, 1100}};
        outline.insert(outline.end(), tops);
        outline.insert(outline.end(), {{850, 1100}, {850, 1100}});
        brush.curve(outline).fillDown(top, foot);
    };
    const auto plants = [&](std::initializer_list<std::pair<Point, float>> places) {
        for (const auto& [foot, size] : places)
            brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { plant::pine(brush); });
    };
    const Point sun{330, 330};
    // Clear at low - 150 and 0.6 strong at low. It is laid after each range, so the far one lies
    // under two layers and the near one under one. The hard lower edge at 440 is hidden by the
    // next hill, whose crest points lie at 430 or higher up.
    const auto mist = [&](float low, uint32_t color) {
        brush.box({0, low - 150, all.width, 150}).fillAlong({0, low - 150}, color, {0, low}, color, 0, 0.6f);
    };
    brush.box({0, 0, all.width, 460}).fillDown(0x34458e, 0xffc27a);
    brush.soft(14, [&] { brush.star(sun, 13, 900, 60, 9).fillOut(0xfff0b0, 0xffd88a, 0.4f, 0); });
    light::glow(brush, sun, 420, 0xfff0b0, 0.9f);
    brush.circle(sun, 54).fillOut(0xffffff, 0xfff2b0);
    // Heaps of clouds, whose feet glow in the morning's light.
    for (const auto& [at, size] : {std::pair{Point{120, 168}, 150.0f},
                                   {Point{640, 130}, 180.0f},
                                   {Point{372, 74}, 92.0f},
                                   {Point{716, 246}, 96.0f}}) {
        // Gathers the cloud as one shape and leaves the fill to the caller; more swells it for the
        // wide glow behind, and 0 gives the cloud itself.
        const auto heap = [&](float more) -> Brush& {
            return brush.gather([&] {
                for (const auto& [by, radius] : {std::pair{Point{-0.62f, -0.05f}, 0.12f},
                                                 {Point{-0.36f, -0.13f}, 0.19f},
                                                 {Point{-0.04f, -0.2f}, 0.25f},
                                                 {Point{0.3f, -0.14f}, 0.2f},
                                                 {Point{0.58f, -0.06f}, 0.13f}})
                    brush.circle(at + by * size, radius * size + more);
                brush.box({at.x - 0.74f * size, at.y - 0.13f * size, 1.45f * size, 0.15f * size + more}, 0.08f * size);
            });
        };
        brush.soft(9, [&] { heap(5).fill(0xffd8b0, 0.4f); });
        brush.soft(2.5f, [&] { heap(0).fillDown(0xfff4e4, 0xf0a090, 0.92f); });
        brush.soft(5, [&] {
            brush.gather([&] {
                for (const Point by : {Point{-0.4f, -0.2f}, Point{-0.08f, -0.3f}, Point{0.27f, -0.21f}})
                    brush.ellipse(at + by * size, 0.11f * size, 0.06f * size);
            });
            brush.fill(0xffffff, 0.8f);
        });
    }
    const auto range = [&](unsigned seed, float rise, float size, uint32_t light, uint32_t foot) {
        // The square is 100 * size wide, so a unit in it is size wide in the picture: dividing
        // rise by size keeps it in picture units, and the 80 handed on lies at 470 whatever the
        // size.
        brush.within({0, 470 - 80 * size, 100 * size, 100 * size},
                     [&] { backdrop::mountains(brush, seed, 80, rise / size, light, foot); });
    };
    range(7, 250, 9, 0xb894b8, 0xffc8a0);
    mist(440, 0xffd8a8);
    range(19, 130, 5, 0x7c7ca0, 0xd8a890);
    mist(440, 0xffd8a8);
    hill({{-80, 430}, {60, 424}, {200, 396}, {420, 418}, {600, 400}, {800, 372}}, 0xd0b878, 0x7a9a50);
    // Fields in the valley.
    for (const auto& [at, size, color] : {std::tuple{Point{90, 452}, 74.0f, 0xe8c860u},
                                          {Point{210, 436}, 60.0f, 0x9ab050u},
                                          {Point{640, 424}, 80.0f, 0xe0c060u},
                                          {Point{730, 442}, 60.0f, 0x8aa84cu}})
        brush
            .polygon({at + Point{-size, 4}, at + Point{-size * 0.3f, -12}, at + Point{size, -8},
                      at + Point{size * 0.5f, 12}})
            .fillDown(color, mixed(color, 0x5a7a3c, 0.4f))
            .line(0x6a7a40, 1.5f);
    plants({{{40, 450}, 60},
            {{16, 446}, 50},
            {{150, 432}, 38},
            {{172, 436}, 46},
            {{676, 414}, 40},
            {{746, 420}, 66},
            {{706, 418}, 50}});
    hill({{-80, 560}, {80, 520}, {300, 470}, {520, 466}, {760, 520}}, 0xc8c460, 0x4c7a3c);
    // The meadow rolls, and is high with grass and flowers.
    brush.soft(16, [&] {
        for (const auto& [at, size] : {std::pair{Point{150, 560}, 130.0f},
                                       {Point{310, 640}, 110.0f},
                                       {Point{690, 660}, 110.0f},
                                       {Point{120, 720}, 150.0f},
                                       {Point{90, 880}, 190.0f},
                                       {Point{720, 860}, 150.0f}}) {
            brush.ellipse(at, size, size * 0.16f).fill(0xf4ec8a, 0.4f);
            brush.ellipse(at + Point{30, size * 0.34f}, size, size * 0.14f).fill(0x2c5a34, 0.35f);
        }
    });
    // Evenly scattered, but in no rows.
    const auto scattered = [](int i) {
        // The fractional parts of multiples of i spread the points, and the same i gives the same
        // place each time. The last factor crowds them towards the far end: down = 0.5 becomes
        // 0.325, so about half lie in the upper third. i = 1 falls on about (580, 709).
        const float down = std::fmod(static_cast<float>(i) * 0.56984f, 1.0f);
        return Point{768 * std::fmod(static_cast<float>(i) * 0.754878f, 1.0f), 510 + 500 * down * (0.3f + 0.7f * down)};
    };
    for (const auto& [shift, color] : {std::pair{0, 0x4a7a34u}, {1, 0xd8dc78u}}) {
        brush.gather([&] {
            // Each colour takes every second number, 280 tufts, gathered and drawn with one line.
            // They are 5 high at y = 510 and grow to nearly 20 at the lower end.
            for (int i = shift; i < 560; i += 2) {
                const Point at = scattered(i);
                const float high = 5 + 0.03f * (at.y - 510);
                for (const float lean : {-0.5f, 0.0f, 0.5f}) brush.path({at, at + Point{lean * high, -high}});
            }
        });
        brush.line(color, 1.7f, 0.55f);
    }
    // The numbers start beyond those of the grass, which end at 559; the same number would put a
    // flower on the very point of a tuft.
    for (int i = 700; i < 800; ++i) {
        const Point at = scattered(i);
        const float size = 2.6f + 0.012f * (at.y - 510);
        brush.path({at, at + Point{0, 2.6f * size}}).line(0x3c6a2c, 1.6f);
        brush.star(at, 5, size, size * 0.5f).fill(i % 3 == 0 ? 0xffffffu : i % 3 == 1 ? 0xffd04au : 0xf0685au);
        brush.circle(at, size * 0.34f).fill(i % 3 == 1 ? 0xa8541cu : 0xffc83au);
    }
    light::glow(brush, {440, 420}, 230, 0xfff0a8, 0.6f);
    // The gate and the road below are given in picture units and do not follow this square; if the
    // castle moves, their points must move with it.
    brush.within({290, 230, 300, 300}, [&] { building::castle(brush, kSapphire); });
    // The gate is open, and the road leads up to it.
    brush.polygon({{484, 494}, {484, 468}, {490, 455}, {501, 448}, {512, 450}, {517, 458}, {517, 480}})
        .fillDown(0xffd070, 0xfff6c0)
        .line(kStone.dark, 3);
    brush
        .curve({{486, 500},
                {500, 500},
                {600, 560},
                {520, 640},
                {640, 780},
                {560, 1060},
                {200, 1060},
                {420, 800},
                {400, 640},
                {540, 570}})
        .fillDown(0xf6dca0, 0xa87a48);
    // Sheep, and two who bring in the hay.
    for (const Point sheep : {Point{250, 566}, Point{206, 584}, Point{286, 590}}) {
        brush.ellipse(sheep + Point{0, 12}, 20, 4).fill(0x2c4a24, 0.4f);
        for (const float leg : {-8.0f, 8.0f})
            brush.path({sheep + Point{leg, 4}, sheep + Point{leg, 14}}).line(0x3a2a22, 3);
        brush.ellipse(sheep, 16, 11).fillDown(0xffffff, 0xd8d0c0).line(0x6a5a4a, 1.6f);
        brush.ellipse(sheep + Point{16, -4}, 6, 7).fill(0x3a2a22);
    }
    for (const auto& [foot, who] : {std::pair{Point{356, 556}, 0}, {Point{404, 566}, 1}})
        brush.within({foot.x - 35, foot.y - 68, 70, 70}, [&] { neighbour(brush, who, Pose::Stands); });
    plants({{{60, 620}, 130},
            {{150, 590}, 100},
            {{720, 600}, 130},
            {{650, 570}, 84},
            {{10, 700}, 170},
            {{760, 720}, 190}});
    // A tint over everything, and therefore last.
    brush.box(all).fillDown(0xffb060, 0x2c1c3c, 0.14f);
}

}  // namespace people
