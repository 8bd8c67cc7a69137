#include <algorithm>
#include <cmath>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace backdrop;

namespace scenery {

void podium(Brush& brush) {
    for (const float x : {10.0f, 90.0f}) brush.within({x - 20, 10, 40, 66}, [&] { emblem::banner(brush, kRuby); });
    struct Step {
        float x;
        float height;
        const Ink& metal;
    };
    for (const auto& [x, height, metal] : {Step{24, 22, kSilver}, Step{76, 16, kBronze}, Step{50, 34, kGold}}) {
        const masonry::Block block{{x, 98}, 15, 15, height};
        paint(brush, block, kStone, masonry::Fabric::Stone);
        cover(brush, block, metal);
        brush.circle(block.leftWall().at(7.5f, height / 2), 4.5f).shade(metal, 0.9f);
    }
    brush.within({31, 10, 38, 46}, [&] { emblem::trophy(brush); });
}

void buildingSite(Brush& brush) {
    brush.within({-2, -6, 104, 104}, [&] { building::townhouse(brush); });
    building::scaffold(brush);
}

void country(Brush& brush, void (*subject)(Brush&), const Ink& hour) {
    const uint32_t land = hour.dark;
    const unsigned seed = hour.middle % 97;
    settlement::Dice dice(seed);
    const Point sun{dice.between(20, 44), dice.between(14, 34)};
    sky(brush, hour.middle, hour.light, sun, 0xfff3cf);
    brush.circle(sun, 5).fill(0xfffbe8, 0.9f);
    for (int i = 0; i < 7; ++i) {
        const Point cloud{dice.between(kLeft, kRight), dice.between(6, 34)};
        for (const float x : {-9.0f, 0.0f, 8.0f})
            brush.ellipse(cloud + Point{x, std::abs(x) * 0.15f}, 11, 3.4f).fillOut(0xffffff, hour.light, 0.7f, 0);
    }
    mountains(brush, seed, 66, 38, mixed(hour.middle, 0xffffff, 0.35f), hour.light);
    mountains(brush, seed + 1, 70, 20, mixed(hour.middle, land, 0.35f), mixed(hour.light, land, 0.3f));
    ground(brush, 62, 3, mixed(land, hour.light, 0.45f), mixed(land, hour.middle, 0.3f));
    const auto grow = [&](Point foot, float height, float pines) {
        // Decided here, as a strip of the picture leaves out what doesn't reach it.
        const bool isPine = dice.share() < pines;
        stand(brush, foot, height, [&] { isPine ? plant::pine(brush) : plant::tree(brush); });
    };
    for (const float x : scattered(seed, 5, 16)) {
        const float foot = 70 + dice.between(0, 4);
        grow({x, foot}, dice.between(9, 14), 0.5f);
    }
    brush.box({kLeft, 58, kRight - kLeft, 14}).fillDown(hour.light, hour.light, 0.25f);
    ground(brush, 74, 2, mixed(land, hour.light, 0.25f), mixed(land, 0x14200c, 0.35f));
    // A path leads here.
    brush.curve({{60, 104}, {74, 92}, {112, 86}, {104, 78}, {112, 78}, {126, 86}, {100, 94}, {96, 104}})
        .fill(mixed(kEarth.light, land, 0.35f), 0.9f);
    for (const Point at : {Point{22, 92}, Point{126, 90}, Point{164, 97}, Point{204, 90}, Point{246, 96}})
        grow(at, 30 + 6 * dice.share(), 0.4f);
    if (subject == nullptr) return;
    constexpr float kSize = 84;
    brush.ellipse({kMiddle, 91}, kSize * 0.56f, 8).fillOut(0x0c1408, 0x0c1408, 0.6f, 0);
    stand(brush, {kMiddle, 95}, kSize, [&] { subject(brush); });
}

void dusk(Brush& brush, Point from, Point to, float depth) {
    brush.box(brush.all()).fillAlong(from, kVelvet.dark, to, kVelvet.dark, 0, depth);
}

void duskForTexts(Brush& brush) {
    dusk(brush, {brush.width() * 0.28f, 0}, {brush.width() * 0.5f, 0}, 0.89f);
}

/// Within a golden frame.
void framed(Brush& brush, const std::function<void()>& paint) {
    const Rect frame{3, 3, brush.width() - 6, brush.height() - 6};
    constexpr float kCorner = 10;
    brush.box(frame, kCorner);
    brush.inside([&] {
        paint();
        brush.box(frame, kCorner).hollow(9, 0.45f);
    });
    brush.box(frame, kCorner).line(kGold.dark, 6).line(kGold.middle, 3).line(kGold.light, 1);
}

void vista(Brush& brush, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    // A tall one has its plate below.
    const bool isTall = h > w * 0.55f;
    const float middle = w * (isTall ? 0.5f : 0.225f);
    const float size = isTall ? h - w * 0.19f : h;
    const float plate = h - w * 0.208f;
    framed(brush, [&] {
        brush.within({middle - size * kMiddle / 100, 0, size, size}, paint);
        if (isTall) {
            dusk(brush, {0, plate - 40}, {0, plate + 8}, 1);
        } else {
            duskForTexts(brush);
        }
    });
}

void foot(Brush& brush, const std::function<void()>& paint) {
    constexpr float kLeastScene = 200;
    constexpr float kEdge = 22;
    const float w = brush.width();
    const float h = brush.height();
    // Of a low one only the upper part is missing, where it would fade.
    const float size = std::max(h, kLeastScene);
    const float left = std::min(w / 2 - size * kMiddle / 100, -size * kLeft / 100);
    brush.within({left, h - size, size, size}, paint);
    brush.fade(h * (h < kLeastScene ? 0.2f : 0.34f), 0);
    brush.fade(h - kEdge, h);
}

void parade(Brush& brush, bool hasBand, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    framed(brush, [&] {
        brush.within({w * 0.36f - h * kMiddle / 100, 0, h, h}, paint);
        const Rect plate = hasBand ? Rect{w * 0.02f, h * 0.04f, w * 0.96f, h * 0.2f}
                                   : Rect{w * 0.4f, h * 0.06f, w * 0.575f, h * 0.36f};
        brush.box(plate, 8).fill(0x10151f, 0.8f).line(kGold.middle, 1.2f, 0.7f);
    });
}

}  // namespace scenery
