#include "sandbox/painter/Scenery.h"

#include <random>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/LandTiles.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kGreenLand = 2;

/// Places spread evenly but not in rows, the same ones each time.
class Scatter {
public:
    explicit Scatter(const Rect& area) : m_oArea(area) {}
    Point next() { return {m_oArea.x + m_oArea.width * share(), m_oArea.y + m_oArea.height * share()}; }
    float share() { return std::uniform_real_distribution<float>(0, 1)(m_oRandom); }

private:
    Rect m_oArea;
    std::minstd_rand m_oRandom{7};
};

void wood(Brush& brush, const Rect& area, int trees, float size) {
    Scatter scatter(area);
    std::vector<Point> places(static_cast<size_t>(trees));
    std::generate(places.begin(), places.end(), [&] { return scatter.next(); });
    // Those in front hide those behind.
    std::sort(places.begin(), places.end(), [](Point a, Point b) { return a.y < b.y; });
    for (size_t i = 0; i < places.size(); ++i) {
        brush.within({places[i].x - size / 2, places[i].y - size, size, size},
                     [&] { i % 3 == 0 ? plant::tree(brush) : plant::pine(brush); });
    }
}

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

void dusk(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all()).fillDown(0x1a1f45, 0xd9683a);
    Scatter scatter({0, 0, w, h * 0.4f});
    for (int i = 0; i < 70; ++i) brush.circle(scatter.next(), 0.6f + scatter.share()).fill(0xffffff, 0.7f);
    brush.circle({w * 0.76f, h * 0.2f}, w * 0.2f).fillOut(0xfff2c9, 0xfff2c9, 0.5f, 0);
    brush.circle({w * 0.76f, h * 0.2f}, w * 0.06f).fill(0xfff6da);
    brush
        .curve({{-w * 0.1f, h * 1.2f},
                {w * 0.05f, h * 0.62f},
                {w * 0.4f, h * 0.52f},
                {w * 0.7f, h * 0.6f},
                {w * 1.1f, h * 0.5f},
                {w * 1.1f, h * 1.2f}})
        .fillDown(0x4a3360, 0x1d1530);
    brush
        .curve({{-w * 0.1f, h * 1.2f},
                {0, h * 0.7f},
                {w * 0.3f, h * 0.57f},
                {w * 0.7f, h * 0.57f},
                {w * 1.1f, h * 0.68f},
                {w * 1.1f, h * 1.2f}})
        .fillDown(0x3d5433, 0x0d130c);
    roads(brush, {{{w * 0.65f, h * 0.676f}, {w * 0.75f, h * 0.755f}, {w * 0.5f, h * 0.85f}, {w * 0.58f, h * 1.02f}}},
          w * 0.04f);
    const float size = std::min(w, h) * 0.72f;
    brush.within({w / 2 - size / 2, h * 0.74f - size, size, size}, [&] { building::castle(brush, kSapphire); });
    wood(brush, {0, h * 0.78f, w * 0.34f, h * 0.2f}, 22, w * 0.13f);
    wood(brush, {w * 0.8f, h * 0.78f, w * 0.2f, h * 0.2f}, 14, w * 0.13f);
    brush.box(brush.all()).fillDown(0x000000, 0x1a0a1c, 0.25f);
}

void hall(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all()).fillDown(0x2a2030, 0x120c10);
    for (const float x : {0.1f, 0.5f, 0.9f}) {
        brush
            .curve({{w * (x - 0.13f), h * 0.7f},
                    {w * (x - 0.13f), h * 0.25f},
                    {w * x, h * 0.1f},
                    {w * (x + 0.13f), h * 0.25f},
                    {w * (x + 0.13f), h * 0.7f}})
            .fillDown(0x3d4f78, 0x6b4a4a)
            .line(0x0c080a, 12);
    }
    for (const float x : {0.3f, 0.7f}) {
        brush.box({w * x - w * 0.04f, 0, w * 0.08f, h * 0.8f}).shade(kStone, 3);
        brush.circle({w * x, h * 0.36f}, w * 0.22f).fillOut(0xffb14a, 0xffb14a, 0.5f, 0);
        brush.within({w * x - w * 0.04f, h * 0.3f, w * 0.08f, h * 0.08f}, [&] { emblem::flame(brush); });
    }
    brush.box({0, h * 0.78f, w, h * 0.22f}).fillDown(0x4a3426, 0x1c120c);
    brush.polygon({{w * 0.36f, h * 0.78f}, {w * 0.64f, h * 0.78f}, {w * 0.8f, h}, {w * 0.2f, h}})
        .fillDown(0x8f2a20, 0x4a0f0b)
        .line(kGold.middle, 5);
}

void footsteps(Brush& brush) {
    const float step = brush.width() / 2;
    for (const float x : steps(step / 2, brush.width(), step)) {
        brush.circle({x, brush.height() / 2}, brush.height() * 0.3f).fill(kGold.light).line(kRuby.dark, 2);
    }
}

}  // namespace scenery
