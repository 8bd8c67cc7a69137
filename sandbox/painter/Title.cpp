#include <array>
#include <random>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using settlement::Dice;

namespace scenery {

namespace {

/// Of the whole picture, 256 by 341 units.
constexpr float kUnit = 3;

constexpr Ink kWalls{0xe8d6c4, 0xa89690, 0x3c3448};
constexpr Ink kRoofs{0x7fb2f0, 0x2f5fae, 0x10204a};

struct Tower {
    Point foot;
    float radius;
    float height;
    /// Of the roof; none where there are teeth.
    float roof;
    bool hasFlag = false;
};

void light(Brush& brush, Point at, float width) {
    brush.circle(at, width * 3.2f).fillOut(0xffb84a, 0xff9a3a, 0.5f, 0);
    brush.box({at.x - width / 2, at.y - width, width, width * 2.3f}, width / 2)
        .fillDown(0xfff6c4, 0xffa838)
        .line(0x2b1a20, 0.6f);
}

void raise(Brush& brush, const Tower& tower) {
    const auto& [foot, radius, height, roof, hasFlag] = tower;
    masonry::tower(brush, foot, radius, height, kWalls);
    const Point top = foot - Point{0, height};
    masonry::crown(brush, top, radius, kWalls);
    if (roof > 0) {
        masonry::tower(brush, top - Point{0, radius * 0.3f}, radius * 0.74f, radius * 0.9f, kWalls);
        masonry::cone(brush, top - Point{0, radius * 1.2f}, radius * 1.08f, roof, kRoofs);
        if (hasFlag) masonry::flag(brush, top - Point{0, radius * 1.2f + roof - 1}, kGold);
    }
    for (const float up : steps(height * 0.3f, height - radius, radius * 2.4f))
        light(brush, foot + Point{up > height * 0.5f ? -radius * 0.2f : radius * 0.25f, -up}, radius * 0.22f);
}

void curtain(Brush& brush, const Rect& wall) {
    brush.box(wall).fillDown(kWalls.light, kWalls.middle).line(kWalls.dark, 1);
    for (const float y : steps(wall.y + 4.5f, wall.top(), 4.5f)) {
        brush.path({{wall.x, y}, {wall.right(), y}}).line(kWalls.dark, 0.5f, 0.4f);
        for (const float x : steps(wall.x + std::fmod(y, 9.0f), wall.right(), 8))
            brush.path({{x, y}, {x, y - 4.5f}}).line(kWalls.dark, 0.5f, 0.3f);
    }
    for (const float x : steps(wall.x + 1, wall.right() - 3, 6))
        brush.box({x, wall.y - 3.4f, 3.6f, 4.4f}).shade(kWalls, 0.8f);
}

/// A hall between towers, with tall windows below a steep roof.
void palace(Brush& brush, const Rect& hall, float rise) {
    brush.box(hall).fillDown(kWalls.light, kWalls.middle).line(kWalls.dark, 1);
    for (const float x : steps(hall.x + 5, hall.right() - 3, 7)) light(brush, {x, hall.y + hall.height * 0.4f}, 2.4f);
    const std::array roof{Point{hall.x - 3, hall.y + 1}, Point{hall.x + 5, hall.y - rise},
                          Point{hall.right() - 5, hall.y - rise}, Point{hall.right() + 3, hall.y + 1}};
    brush.polygon(roof).fillDown(kRoofs.light, kRoofs.middle).line(kRoofs.dark, 1.2f);
    brush.inside([&] {
        bool isOdd = false;
        for (const float y : steps(hall.y - rise + 2, hall.y + 4, 3.4f)) {
            for (const float x : steps(hall.x - 4 + (isOdd ? 2 : 0), hall.right() + 4, 4))
                brush.arc({x, y}, 2, 0, 180).line(kRoofs.dark, 0.6f, 0.6f);
            isOdd = !isOdd;
        }
    });
    brush.path({roof[1], roof[2]}).line(kGold.dark, 2).line(kGold.light, 1);
}

/// What stands farther away is paler.
void haze(Brush& brush, uint32_t color, float opacity) {
    brush.ellipse({128, 196}, 170, 90).fillOut(color, color, opacity, 0);
}

void sea(Brush& brush, Dice& dice) {
    brush.box({0, 214, 256, 60}).fillDown(0xffb27a, 0x4a3a6c);
    for (int i = 0; i < 90; ++i) {
        const float y = dice.between(216, 262);
        brush.ellipse({dice.between(0, 256), y}, dice.between(3, 12), 0.5f)
            .fill(i % 3 == 0 ? 0x5a3f70 : 0xffe0b0, 0.4f);
    }
}

void sky(Brush& brush, Dice& dice) {
    brush.box({0, 0, 256, 110}).fillDown(0x101642, 0x4b3a78);
    brush.box({0, 109.5f, 256, 60}).fillDown(0x4b3a78, 0xc2607a);
    brush.box({0, 169, 256, 50}).fillDown(0xc2607a, 0xffb467);
    for (int i = 0; i < 130; ++i)
        brush.circle({dice.between(0, 256), dice.between(0, 120)}, dice.between(0.15f, 0.5f))
            .fill(0xffffff, dice.between(0.3f, 0.9f));
    brush.circle({40, 206}, 130).fillOut(0xffe0a0, 0xff9a5a, 0.75f, 0);
    brush.circle({186, 84}, 60).fillOut(0xfff3d0, 0xfff3d0, 0.4f, 0);
    brush.circle({186, 84}, 25).fillOut(0xfffbe8, 0xf3e2bb);
    for (const auto& [at, size] :
         {std::pair{Point{178, 78}, 5.0f}, {Point{194, 90}, 6.0f}, {Point{188, 72}, 3.0f}, {Point{180, 95}, 3.5f}})
        brush.circle(at, size).fill(0xd9c59c, 0.45f);
    for (int i = 0; i < 26; ++i) {
        const Point at{dice.between(-10, 266), dice.between(90, 200)};
        const float size = dice.between(18, 46);
        brush.ellipse(at, size, size * 0.12f).fillOut(at.y > 150 ? 0xffd9a0 : 0xd98aa0, 0xb06a90, 0.4f, 0);
    }
}

void mountains(Brush& brush, Dice& dice, float foot, float height, uint32_t lit, uint32_t dark) {
    for (float x = -20; x < 280;) {
        const float half = dice.between(20, 40);
        const float top = foot - height * dice.between(0.6f, 1);
        const Point peak{x + half * dice.between(0.8f, 1.1f), top};
        brush.polygon({{x - 8, foot}, peak, {x + half * 2 + 8, foot}}).fillDown(dark, mixed(dark, 0xff9a6a, 0.25f));
        brush
            .polygon({{x - 8, foot},
                      peak,
                      {peak.x + half * 0.1f, top + height * 0.35f},
                      {peak.x - half * 0.15f, top + height * 0.6f},
                      {peak.x, foot}})
            .fillDown(lit, mixed(lit, 0xffb07a, 0.35f));
        x += half * 1.3f;
    }
}

void fir(Brush& brush, Point foot, float size) {
    constexpr Ink kNeedles{0x3f6a5e, 0x1f3d40, 0x0c1c26};
    brush.box({foot.x - size * 0.04f, foot.y - size * 0.15f, size * 0.08f, size * 0.15f}).fill(0x1a1218);
    for (int i = 0; i < 5; ++i) {
        const float low = foot.y - size * (0.1f + 0.17f * static_cast<float>(i));
        const float half = size * (0.27f - 0.045f * static_cast<float>(i));
        const Point top{foot.x, low - size * 0.3f};
        brush
            .polygon({{foot.x - half, low},
                      top,
                      {foot.x + half, low},
                      {foot.x + half * 0.4f, low - size * 0.03f},
                      {foot.x, low + size * 0.02f},
                      {foot.x - half * 0.45f, low - size * 0.03f}})
            .fillDown(kNeedles.middle, kNeedles.dark);
        brush.polygon({{foot.x - half, low}, top, {foot.x - half * 0.25f, low - size * 0.04f}})
            .fill(kNeedles.light, 0.55f);
    }
}

void cliff(Brush& brush, Dice& dice) {
    brush
        .curve({{14, 262},
                {26, 232},
                {44, 222},
                {90, 219},
                {166, 219},
                {212, 221},
                {232, 232},
                {246, 264},
                {200, 300},
                {60, 300}})
        .fillDown(0x8d7480, 0x2c2440);
    brush.inside([&] {
        for (int i = 0; i < 70; ++i) {
            const Point at{dice.between(14, 246), dice.between(222, 290)};
            const float size = dice.between(4, 11);
            brush
                .polygon({at, at + Point{size * 0.5f, -size * 0.4f}, at + Point{size, size * 0.1f},
                          at + Point{size * 0.7f, size}, at + Point{size * 0.1f, size * 0.8f}})
                .fill(i % 2 == 0 ? 0xd9a99a : 0x1c1630, 0.16f);
        }
    });
}

}  // namespace

void title(Brush& brush) {
    brush.within({0, 0, 100 * kUnit, 100 * kUnit}, [&] {
        Dice dice(4);
        sky(brush, dice);
        mountains(brush, dice, 216, 70, 0xa8688a, 0x6a4a80);
        haze(brush, 0xffa880, 0.4f);
        mountains(brush, dice, 216, 40, 0x7a4f7c, 0x45336a);
        sea(brush, dice);
        for (const Tower& tower : {Tower{{98, 200}, 5.5f, 74, 20}, Tower{{160, 200}, 5.5f, 66, 19},
                                   Tower{{64, 204}, 6, 46, 17}, Tower{{194, 204}, 6, 44, 17}})
            raise(brush, tower);
        haze(brush, 0xd97a86, 0.42f);
        raise(brush, {{128, 204}, 14, 77, 0});
        raise(brush, {{128, 130}, 8.5f, 16, 26, true});
        palace(brush, {80, 166, 96, 38}, 20);
        for (const Tower& tower : {Tower{{82, 210}, 8, 58, 22, true}, Tower{{174, 210}, 8, 54, 22, true},
                                   Tower{{108, 210}, 6.5f, 44, 18}, Tower{{149, 210}, 6.5f, 44, 18}})
            raise(brush, tower);
        haze(brush, 0xb0607c, 0.25f);
        cliff(brush, dice);
        curtain(brush, {40, 200, 176, 26});
        for (const Tower& tower : {Tower{{40, 228}, 10, 40, 24, true}, Tower{{216, 228}, 10, 38, 24, true},
                                   Tower{{74, 228}, 7, 30, 0}, Tower{{182, 228}, 7, 30, 0}})
            raise(brush, tower);
        // The gate is open.
        curtain(brush, {112, 190, 32, 38});
        brush.curve({{119, 229}, {119, 229}, {119, 212}, {128, 203}, {137, 212}, {137, 229}, {137, 229}})
            .fillDown(0xffe08a, 0xd8722a)
            .line(kWalls.dark, 3)
            .line(kWalls.light, 1.4f);
        for (const float x : {122.5f, 128.0f, 133.5f}) brush.path({{x, 204}, {x, 214}}).line(kIron.dark, 1);
        for (const float x : {109.0f, 147.0f}) {
            raise(brush, {{x, 231}, 8, 42, 20, false});
            prop::banner(brush, {x, 202}, 7, 14, kRuby);
        }
        brush.circle({128, 226}, 34).fillOut(0xffb84a, 0xff8a3a, 0.45f, 0);
        // The land before it.
        brush.curve({{-20, 380}, {-20, 262}, {40, 258}, {100, 250}, {156, 250}, {220, 258}, {280, 264}, {280, 380}})
            .fillDown(0x3f5648, 0x101c22);
        const std::vector<Point> road =
            settlement::soften({{128, 231}, {130, 244}, {150, 256}, {146, 272}, {112, 286}, {108, 306}, {128, 345}});
        for (size_t i = 0; i + 1 < road.size(); ++i) {
            const float width = 8 + (road[i].y - 231) * 0.16f;
            brush.path({road[i], road[i + 1]}).line(0x2c2430, width + 2.4f);
        }
        for (size_t i = 0; i + 1 < road.size(); ++i) {
            const float width = 8 + (road[i].y - 231) * 0.16f;
            brush.path({road[i], road[i + 1]})
                .line(mixed(0xe0a878, 0x6d5650, std::min(1.0f, (road[i].y - 231) / 80)), width);
        }
        // Riders come home by torchlight.
        std::vector<std::pair<Point, float>> riders;
        for (size_t i = 8; i + 6 < road.size(); i += 7) {
            const float size = 1 + (road[i].y - 231) * 0.014f;
            riders.emplace_back(road[i] + Point{i % 2 == 0 ? -2.0f : 2.5f, 0} * size, size);
        }
        for (const auto& [at, size] : riders)
            brush.circle(at - Point{0, 4 * size}, 12 * size).fillOut(0xffc25a, 0xff8a2a, 0.6f, 0);
        for (const auto& [at, size] : riders) {
            brush.ellipse(at, 1.6f * size, 3 * size).fill(0x17101c);
            brush.circle(at - Point{0, 3.4f * size}, 1.1f * size).fill(0x3a2630);
            brush.path({at + Point{1.4f, -1} * size, at + Point{2.2f, -6} * size}).line(0x2a1a14, 0.7f * size);
            brush.circle(at + Point{2.2f, -6.6f} * size, size).fill(0xfff0b0);
        }
        std::vector<Point> firs;
        for (int i = 0; i < 90; ++i) {
            const float deep = dice.between(256, 352);
            const float edge = 88 - (deep - 256) * 0.25f;
            const float x = dice.between(-8, edge);
            firs.push_back({i % 2 == 0 ? x : 256 - x, deep});
        }
        std::sort(firs.begin(), firs.end(), [](Point one, Point other) { return one.y < other.y; });
        for (const Point& at : firs) fir(brush, at, 16 + (at.y - 256) * 0.34f);
        for (const Point at : {Point{60, 120}, Point{68, 114}, Point{77, 122}, Point{212, 128}, Point{220, 133}})
            brush
                .bend(
                    std::array{at + Point{-3, -1}, at + Point{-1.2f, -2}, at, at + Point{1.2f, -2}, at + Point{3, -1}})
                .line(0x2a1c40, 0.7f);
        brush.ellipse({128, 180}, 230, 260).fillOut(0x0a0c24, 0x0a0c24, 0, 0.4f);
    });
}

}  // namespace scenery
