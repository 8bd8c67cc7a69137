#include <cmath>

#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Goods as they lie on a merchant's stall.
template <void (*Thing)(Brush&)>
void pile(Brush& brush) {
    for (const Rect& place : {Rect{0, 2, 56, 56}, {44, 2, 56, 56}, {15, 30, 70, 70}})
        brush.within(place, [&] { Thing(brush); });
}

/// Of a treasury: goods stand on its board in the light of a lamp, and texts have the dark right side.
void treasuryShelf(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float board = h - 26;
    brush.box({2, 2, w - 4, h - 4}, 10).fillDown(0x2c2036, 0x1a1422).rim(kWood.dark, 3);
    brush.inside([&] {
        for (const float x : steps(0, w, 92)) brush.path({{x, 0}, {x, board}}).line(0x0c0812, 2, 0.5f);
        brush.circle({w * 0.15f, h * 0.5f}, h * 0.95f).fillOut(0xffd27a, 0xe08a2c, 0.75f, 0);
        brush.box({0, board, w, 26}).fillDown(kWood.light, kWood.dark);
        brush.path({{0, board}, {w, board}}).line(0xffe0a0, 2, 0.7f);
    });
    brush.box({3, 3, w - 6, h - 6}, 10).line(kGold.dark, 5).line(kGold.middle, 2.5f);
}

/// A niche for one treasure, with its number on the foot.
void treasureNiche(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kAmethyst);
    const float w = brush.width();
    const float h = brush.height();
    const float foot = h * 0.62f;
    brush.box({2, 2, w - 4, h - 4}, 14).fillDown(0x24344c, 0x111a2a);
    brush.inside([&] {
        brush.box({0, 0, w, foot}).fillDown(mixed(ink.middle, 0x101830, 0.35f), ink.dark);
        const Point sun{w / 2, foot * 0.52f};
        for (int i = 0; i < 12; ++i) {
            const float turn = static_cast<float>(i) * 0.5236f;
            const auto at = [&](float angle) { return sun + Point{std::cos(angle), std::sin(angle)} * w; };
            if (sun.y < foot) brush.polygon({sun, at(turn - 0.1f), at(turn + 0.1f)}).fill(ink.light, 0.2f);
        }
        brush.circle(sun, foot * 0.62f).fillOut(0xffffff, ink.light, 0.8f, 0);
        brush.box({0, foot, w, h - foot}).fillDown(0x24344c, 0x111a2a);
        brush.path({{0, foot}, {w, foot}}).line(kGold.dark, 5).line(kGold.middle, 2.5f);
    });
    brush.box({3, 3, w - 6, h - 6}, 14).line(kGold.dark, 5).line(kGold.middle, 2.5f);
    const float size = foot * 0.9f;
    brush.within({(w - size) / 2, foot * 0.07f, size, size}, [&] { subject.row.sign(brush); });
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
        {"tishiwenzidi", panel, 640, 110, &kPaper},
        {"realm/shelf", treasuryShelf, 736, 206},
        {"realm/diamonds", treasureNiche, 238, 226, &kTurquoise, emblem::gem},
        {"realm/souls", treasureNiche, 238, 226, &kAmethyst, emblem::soul},
        {"realm/merit", treasureNiche, 238, 226, &kSapphire, emblem::medal},
        {"market/balance", marketBalance, 680, 400},
        {"market/coins", icon, 200, 200, nullptr, pile<emblem::coin>},
        {"market/grain", icon, 200, 200, nullptr, pile<emblem::grainSack>},
        {"market/iron", icon, 200, 200, nullptr, pile<emblem::ingot>},
    };
}

}  // namespace table
