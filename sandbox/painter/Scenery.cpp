#include "sandbox/painter/Scenery.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/LandPieces.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kGreenLand = 2;

}  // namespace

void land(Brush& brush) {
    using land::Piece;
    const land::Climate& green = land::climateOf(kGreenLand);
    land::meadows(brush, green);
    // In cells, as the towns of the story.
    std::vector<Point> brook{{13.2f, -0.5f}, {12.4f, 2},     {12.1f, 4.6f},  {11.3f, 7},     {11.4f, 8.6f},
                             {10.9f, 10},    {11.2f, 11.4f}, {11.6f, 12.6f}, {10.4f, 14.1f}, {8.7f, 14.5f},
                             {8.1f, 15.8f},  {8.9f, 17.8f},  {8, 20.5f}};
    std::vector<std::vector<Point>> roads{
        {{-0.5f, 9}, {2, 10.4f}, {4.4f, 10.2f}, {7, 10.4f}, {8.6f, 10.9f}, {10, 11.4f}},
        {{10, 11.4f}, {11.1f, 10.8f}, {12.1f, 10.4f}, {12.7f, 9.4f}, {13, 8.4f}, {14.4f, 7}, {15, 6.4f}, {20.5f, 4}},
        {{10, 11.4f}, {11.3f, 11.8f}, {12.2f, 13}, {13, 13.4f}, {16, 13}, {20.5f, 14}},
        {{10, 11.4f},
         {9.7f, 10.4f},
         {10, 9.3f},
         {9.2f, 8.2f},
         {10, 7.4f},
         {9.3f, 5.8f},
         {10, 4.4f},
         {9, 2},
         {10, -0.5f}},
        {{7, 10.4f}, {6.4f, 11.6f}, {5, 12.4f}, {4.3f, 13.4f}, {4, 14.3f}, {4.4f, 15.3f}, {4, 16.4f}, {3, 20.5f}}};
    const auto toGround = [](std::vector<Point>& way) {
        for (Point& at : way) at = at * land::kTile;
    };
    toGround(brook);
    std::ranges::for_each(roads, toGround);
    land::ways(brush, green, brook, 30, roads);
    struct Part {
        Piece::Kind kind;
        Rect area;
    };
    constexpr Part kParts[] = {{Piece::Mountains, {1215, 420, 280, 280}}, {Piece::Wood, {560, 470, 330, 270}},
                               {Piece::Fields, {735, 850, 220, 170}},     {Piece::Wood, {700, 1140, 260, 230}},
                               {Piece::Lake, {1240, 1060, 240, 200}},     {Piece::Mountains, {470, 1310, 280, 250}},
                               {Piece::Fields, {190, 1440, 200, 170}},    {Piece::Wood, {440, 650, 230, 250}},
                               {Piece::Wood, {240, 1060, 200, 190}},      {Piece::Mountains, {40, 420, 330, 300}},
                               {Piece::Find, {820, 620, 100, 100}},       {Piece::Find, {560, 1060, 100, 100}},
                               {Piece::Find, {1350, 870, 100, 100}},      {Piece::Find, {120, 880, 100, 100}},
                               {Piece::Find, {1190, 1200, 100, 100}},     {Piece::Growth, {1060, 520, 100, 100}},
                               {Piece::Growth, {880, 1000, 100, 100}},    {Piece::Growth, {1040, 1240, 100, 100}},
                               {Piece::Growth, {560, 930, 100, 100}},     {Piece::Growth, {1230, 870, 100, 100}},
                               {Piece::Mountains, {700, 40, 330, 290}},   {Piece::Wood, {60, 60, 480, 300}},
                               {Piece::Wood, {1500, 760, 420, 360}},      {Piece::Lake, {1560, 120, 380, 260}},
                               {Piece::Mountains, {980, 1500, 420, 310}}, {Piece::Wood, {1420, 1420, 480, 340}},
                               {Piece::Wood, {420, 1660, 380, 260}}};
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
