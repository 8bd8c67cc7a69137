#include <cmath>

#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Goods as they lie on a merchant's stall.
template <void (*Thing)(Brush&)>
void pile(Brush& brush) {
    for (const Rect& place : {Rect{0, 2, 56, 56}, {44, 2, 56, 56}, {15, 30, 70, 70}})
        brush.within(place, [&] { Thing(brush); });
}

/// Where something comes from, and what of it is there.
template <void (*Source)(Brush&), void (*Thing)(Brush&)>
void yield(Brush& brush, const Subject&) {
    const Size size{brush.width(), brush.height()};
    brush.ellipse({0.55f * size.width, 0.86f * size.height}, 0.45f * size.width, 0.12f * size.height)
        .fillOut(0x101a14, 0x101a14, 0.7f, 0);
    building::inTheSun(brush, 0.3f, [&] {
        const float large = 0.8f * size.height;
        brush.within({0.02f * size.width, 0.04f * size.height, large, large}, [&] { Source(brush); });
        const float small = 0.52f * size.height;
        brush.within({size.width - 1.04f * small, 0.96f * size.height - small, small, small},
                     [&] { pile<Thing>(brush); });
    });
}

void castle(Brush& brush) {
    building::hall(brush, 3, kCorvane);
}

/// A merchant's stall in the evening: its lamp shines on goods in its upper left, below an awning in the row's colour.
void stall(Brush& brush, const Subject& subject) {
    constexpr float kAwning = 24;
    constexpr float kHem = 11;
    constexpr float kCounter = 16;
    constexpr float kPost = 9;
    const float w = brush.width();
    const float h = brush.height();
    brush.box({4, 8, w - 8, h - 12}).fillDown(0x2a1a24, 0x160c14).lay(grain::uprightWood(), 0.1f);
    brush.inside([&] { brush.circle({90, 112}, 165).fillOut(0xffc66a, 0xff9a3a, 0.7f, 0); });
    surface::plank(brush, {2, h - kCounter - 2, w - 4, kCounter});
    for (const float x : {3.0f, w - kPost - 3}) brush.box({x, 10, kPost, h - 14}).shade(kWood, 1.2f);
    brush.box({4, kAwning, w - 8, 40}).fillAlong({0, kAwning}, 0, {0, kAwning + 40}, 0, 0.6f, 0);
    const int stripes = 2 * static_cast<int>(std::lround(w / 98)) + 1;
    const float wide = (w - 2) / static_cast<float>(stripes);
    for (int i = 0; i < stripes; ++i) {
        const float x = 1 + wide * static_cast<float>(i);
        const Ink& cloth = i % 2 == 0 ? inkOf(subject, kRuby) : kCloth;
        brush
            .gather([&] {
                brush.box({x, 2, wide, kAwning});
                brush.ellipse({x + wide / 2, kAwning + 2}, wide / 2, kHem);
            })
            .fillDown(cloth.light, mixed(cloth.middle, cloth.dark, 0.2f));
        brush.bend({{x, kAwning + 2}, {x + wide / 2, kAwning + 2 + kHem}, {x + wide, kAwning + 2}})
            .line(cloth.dark, 1.6f, 0.8f);
    }
    brush.box({1, 1, w - 2, 5}, 2).shade(kWood, 1);
}

/// What is given lies on its left pan, and what comes for it on the right one.
void marketBalance(Brush& brush, const Subject&) {
    constexpr Point kTop{340, 52};
    const auto metal = [&](float width) {
        brush.line(kGold.dark, width + 5).line(kGold.middle, width).line(kGold.light, width * 0.3f);
    };
    brush.ellipse({340, 390}, 150, 12).fill(0x1a120c, 0.35f);
    for (const float x : {112.0f, 568.0f}) {
        for (const float out : {-92.0f, 92.0f}) {
            brush.path({{x, 78}, {x + out, 262}});
            brush.line(kGold.dark, 7).line(kGold.light, 3);
        }
    }
    brush.path({{340, 60}, {340, 360}});
    metal(18);
    brush
        .curve({{112, 78},
                {112, 78},
                {220, 62},
                {340, 74},
                {460, 62},
                {568, 78},
                {568, 78},
                {460, 82},
                {340, 98},
                {220, 82}})
        .shade(kGold, 3);
    brush.curve({{262, 392}, {262, 392}, {290, 366}, {324, 350}, {356, 350}, {390, 366}, {418, 392}, {418, 392}})
        .shade(kGold, 3);
    brush.circle(kTop + Point{0, 32}, 24).shade(kGold, 3);
    brush.circle(kTop + Point{0, 32}, 12).shade(kRuby, 2);
    brush.star(kTop - Point{0, 14}, 5, 30, 13, -90).shade(kGold, 2.5f);
    for (const float x : {112.0f, 568.0f}) {
        brush.circle({x, 78}, 11).shade(kGold, 2.5f);
        brush
            .curve({{x - 108, 258},
                    {x - 108, 258},
                    {x - 70, 292},
                    {x, 304},
                    {x + 70, 292},
                    {x + 108, 258},
                    {x + 108, 258}})
            .shade(kGold, 3);
        brush.ellipse({x, 258}, 108, 13).fillDown(kGold.dark, kGold.middle).rim(kGold.dark, 3);
    }
}

}  // namespace

Rows market() {
    return {
        {"vista/estate", scene, 740, 1100, nullptr, scenery::estate},
        {"realm/grain", yield<building::farm, emblem::grainSack>, 300, 250},
        {"realm/iron", yield<building::mine, emblem::ingot>, 300, 250},
        {"realm/coins", yield<castle, emblem::coin>, 300, 250},
        {"tishiwenzidi", row, 740, 96, &kNight},
        {"vista/grain_stall", stall, 740, 176, &kEmerald},
        {"vista/iron_stall", stall, 740, 176, &kSapphire},
        {"vista/grain_booth", stall, 364, 380, &kEmerald},
        {"vista/iron_booth", stall, 364, 380, &kSapphire},
        {"market/balance", marketBalance, 680, 400},
        {"market/coins", icon, 200, 200, nullptr, pile<emblem::coin>},
        {"market/grain", icon, 200, 200, nullptr, pile<emblem::grainSack>},
        {"market/iron", icon, 200, 200, nullptr, pile<emblem::ingot>},
    };
}

}  // namespace table
