#include "sandbox/painter/Scenery.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/LandTiles.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kGreenLand = 2;

/// Roads that run into one another.
void roads(Brush& brush, const std::vector<std::vector<Point>>& lines, float width) {
    for (const auto& line : lines) brush.bend(line).line(kEarth.dark, width * 1.2f, 0.55f);
    for (const auto& line : lines) brush.bend(line).line(kEarth.light, width);
}

void river(Brush& brush, const std::vector<Point>& points, float width) {
    brush.bend(points)
        .line(0x3f5a2a, width * 1.25f, 0.6f)
        .line(kWater.dark, width * 1.05f)
        .line(kWater.middle, width * 0.9f)
        .line(kWater.light, width * 0.12f, 0.6f);
}

}  // namespace

void land(Brush& brush) {
    using land::Piece;
    const float w = brush.width();
    const float h = brush.height();
    constexpr float kGround = 600;
    for (const float x : steps(0, w, kGround)) {
        for (const float y : steps(0, h, kGround))
            land::paint(brush, kGreenLand, Piece::Ground, {x, y, kGround, kGround}, 0);
    }
    river(brush, {{w * 0.72f, 0}, {w * 0.66f, h * 0.2f}, {w * 0.78f, h * 0.42f}, {w * 0.7f, h * 0.66f}, {w * 0.82f, h}},
          46);
    roads(brush,
          {{{0, h * 0.47f}, {w * 0.28f, h * 0.47f}, {w * 0.5f, h * 0.55f}, {w * 0.72f, h * 0.52f}, {w, h * 0.4f}},
           {{w * 0.5f, h * 0.55f}, {w * 0.54f, h * 0.75f}, {w * 0.5f, h}}},
          24);
    struct Part {
        Piece::Kind kind;
        Rect area;
    };
    // Between the towns of the story.
    constexpr Part kParts[] = {{Piece::Wood, {40, 60, 420, 260}},         {Piece::Mountains, {820, 60, 400, 240}},
                               {Piece::Mountains, {1090, 460, 240, 230}}, {Piece::Wood, {750, 490, 190, 210}},
                               {Piece::Wood, {470, 660, 240, 220}},       {Piece::Mountains, {40, 420, 260, 230}},
                               {Piece::Mountains, {600, 1140, 310, 260}}, {Piece::Grove, {1110, 1130, 110, 100}},
                               {Piece::Wood, {820, 1400, 190, 230}},      {Piece::Mountains, {1100, 1390, 300, 260}},
                               {Piece::Wood, {1640, 980, 320, 360}},      {Piece::Lake, {1560, 120, 400, 300}},
                               {Piece::Wood, {40, 1720, 480, 260}},       {Piece::Mountains, {1640, 1450, 340, 280}},
                               {Piece::Grove, {1390, 950, 110, 100}},     {Piece::Grove, {860, 960, 100, 90}},
                               {Piece::Grove, {560, 480, 110, 110}},      {Piece::Grove, {520, 1420, 120, 110}},
                               {Piece::Grove, {230, 1480, 110, 110}},     {Piece::Grove, {880, 560, 110, 100}}};
    int number = 0;
    for (const Part& part : kParts) land::paint(brush, kGreenLand, part.kind, part.area, number++);
}

void hall(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    const float floor = h * 0.74f;
    brush.box(brush.all()).fillDown(0x3a3040, 0x1c141a);
    for (const float y : steps(h * 0.04f, floor, h * 0.045f)) brush.path({{0, y}, {w, y}}).line(0x0c080a, 2, 0.3f);
    for (const float x : {0.17f, 0.5f, 0.83f}) {
        const float half = w * 0.1f;
        const float middle = w * x;
        const float top = h * 0.1f;
        const float foot = h * 0.5f;
        const std::array window{Point{middle - half, foot},
                                Point{middle - half, foot},
                                Point{middle - half, top + h * 0.12f},
                                Point{middle - half * 0.6f, top + h * 0.05f},
                                Point{middle, top},
                                Point{middle, top},
                                Point{middle + half * 0.6f, top + h * 0.05f},
                                Point{middle + half, top + h * 0.12f},
                                Point{middle + half, foot},
                                Point{middle + half, foot}};
        brush.curve(window).fillDown(0x31406f, 0xd98a6a);
        brush.inside([&] {
            for (const float bar : {-0.33f, 0.33f})
                brush.path({{middle + half * bar, 0}, {middle + half * bar, h}}).line(0x17101a, 5);
            for (const float y : steps(top, foot, h * 0.06f)) brush.path({{0, y}, {w, y}}).line(0x17101a, 4);
        });
        brush.curve(window).line(0x17101a, 16).line(0x8a7a72, 9).line(0xb5a496, 2);
    }
    // Flags of the houses between pillars with torches.
    for (const float x : {0.335f, 0.665f}) {
        const float middle = w * x;
        brush.box({middle - w * 0.04f, 0, w * 0.08f, floor + h * 0.02f}).shade(kStone, 3);
        brush.box({middle - w * 0.055f, floor - h * 0.01f, w * 0.11f, h * 0.04f}, 3).shade(kStone, 3);
        const Point torch{middle, h * 0.4f};
        brush.circle(torch - Point{0, h * 0.03f}, w * 0.26f).fillOut(0xffb14a, 0xffb14a, 0.55f, 0);
        brush
            .polygon({torch + Point{-w * 0.022f, 0}, torch + Point{w * 0.022f, 0}, torch + Point{w * 0.008f, h * 0.07f},
                      torch + Point{-w * 0.008f, h * 0.07f}})
            .shade(kIron, 2);
        brush.within({middle - w * 0.045f, h * 0.325f, w * 0.09f, w * 0.11f}, [&] { emblem::flame(brush); });
    }
    brush.box({0, floor, w, h - floor}).fillDown(0x5a4a44, 0x1f1614);
    for (const float x : steps(-1.2f, 2.3f, 0.2f))
        brush.path({{w * (0.5f + (x - 0.5f) * 0.5f), floor}, {w * x, h}}).line(0x140d0c, 2.5f, 0.5f);
    for (const float y : {0.775f, 0.825f, 0.9f}) brush.path({{0, h * y}, {w, h * y}}).line(0x140d0c, 2.5f, 0.5f);
    // The throne stands on its steps, at the carpet's end.
    brush.polygon({{w * 0.41f, h * 0.74f}, {w * 0.59f, h * 0.74f}, {w * 0.78f, h}, {w * 0.22f, h}})
        .fillDown(0xa8322a, 0x5a120d)
        .line(kGold.middle, 5);
    for (const float step : {0.0f, 1.0f}) {
        const float half = w * (0.15f - 0.03f * step);
        brush.box({w / 2 - half, floor - h * 0.018f * (step + 1), half * 2, h * 0.02f}, 2).shade(kStone, 2);
    }
    const auto seat = [w, h](float x, float y) { return Point{w * (0.5f + x), h * y}; };
    brush
        .curve({seat(-0.075f, 0.705f), seat(-0.075f, 0.705f), seat(-0.07f, 0.57f), seat(0, 0.525f), seat(0, 0.525f),
                seat(0.07f, 0.57f), seat(0.075f, 0.705f), seat(0.075f, 0.705f)})
        .shade(kGold, 3);
    brush
        .curve({seat(-0.052f, 0.69f), seat(-0.052f, 0.69f), seat(-0.048f, 0.585f), seat(0, 0.555f),
                seat(0.048f, 0.585f), seat(0.052f, 0.69f), seat(0.052f, 0.69f)})
        .shade(kRuby, 2);
    brush.box({w * 0.41f, h * 0.655f, w * 0.18f, h * 0.05f}, 6).shade(kGold, 3);
    brush.box({w * 0.43f, h * 0.648f, w * 0.14f, h * 0.03f}, 6).shade(kRuby, 2);
    brush.box(brush.all()).fillOut(0, 0, 0, 0.35f);
}

void footsteps(Brush& brush) {
    const float step = brush.width() / 2;
    for (const float x : steps(step / 2, brush.width(), step)) {
        brush.circle({x, brush.height() / 2}, brush.height() * 0.3f).fill(kGold.light).line(kRuby.dark, 2);
    }
}

}  // namespace scenery
