/*
 * Paints small things around buildings straight onto the brush, from back to front, so the order
 * of the calls decides what covers what. Most measures are shares of a size that the caller gives,
 * counted from the place where a thing stands or hangs. The campfire is the exception: its stones
 * and sticks are a small Diorama, fitted into a box. Things that move end by telling the brush
 * through stir which box they fill and from which point they start.
 */
#include "sandbox/painter/buildings/Props.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace ink;

namespace prop {

void fire(Brush& brush, Point at, float size) {
    constexpr int kStones = 11;
    brush.ellipse(at, 2.4f * size, 0.8f * size).fillOut(0xffb04a, 0xff8a2a, 0.6f, 0);
    diorama::Diorama hearth;
    // The ring is built around 0 in fixed measures, and the box below brings it to size. Even
    // numbers also get a stick, six in all, which leans inwards from 25 to 4 beyond the middle, so
    // that the sticks cross at the top.
    for (int i = 0; i < kStones; ++i) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kStones;
        hearth.ball({30 * std::cos(turn), 30 * std::sin(turn), 2}, {8, 7, 7}, {kStone});
        if (i % 2 == 0)
            hearth.round({25 * std::cos(turn), 25 * std::sin(turn), 4}, 4.6f,
                         {-4 * std::cos(turn), -4 * std::sin(turn), 22}, 3.8f, diorama::kTimber);
    }
    brush.within({at.x - size, at.y - size, 2 * size, 2 * size}, [&] { hearth.paint(brush, {50, 50}); });
    light::fire(brush, at - Point{0, 0.1f * size}, 0.8f * size, 2 * size);
}

void fence(Brush& brush, Point from, Point to) {
    const Point way = to - from;
    // This counts the gaps, so there is one post more. A way of 20 gives 3 gaps and 4 posts, 6.7
    // apart. At least one gap keeps the division below from being by zero.
    const int posts = std::max(1, static_cast<int>(way.length() / 6));
    for (const float up : {2.5f, 5.0f})
        brush.path({from - Point{0, up}, to - Point{0, up}}).line(kWood.dark, 1.5f).line(kWood.light, 0.7f);
    for (int i = 0; i <= posts; ++i) {
        const Point at = from + way * (static_cast<float>(i) / static_cast<float>(posts));
        brush.path({at, at - Point{0, 6.5f}}).line(kWood.dark, 2).line(kWood.light, 0.9f);
    }
}

void stakes(Brush& brush, Point from, Point to, float height) {
    const Point way = to - from;
    const int count = static_cast<int>(way.length() / 3.9f);
    for (int i = 0; i <= count; ++i) {
        const Point at = from + way * (static_cast<float>(i) / static_cast<float>(count));
        brush
            .polygon({at, at - Point{0, height}, at + Point{1.9f, -height - 3.4f}, at + Point{3.8f, -height},
                      at + Point{3.8f, 0}})
            .shade(kWood, 0.9f);
    }
    // Each stake reaches 3.8 to the right of its place, so the bar must go that much beyond the
    // end to hold the last one.
    brush.path({from - Point{0, height * 0.6f}, to + Point{3.8f, -height * 0.6f}}).line(kWood.dark, 1.2f, 0.8f);
}

void banner(Brush& brush, Point top, float width, float length, const Ink& cloth) {
    const float half = width / 2;
    brush
        .polygon({top + Point{-half, 0}, top + Point{half, 0}, top + Point{half, length},
                  top + Point{0, length * 0.82f}, top + Point{-half, length}})
        .shade(cloth, 0.9f);
    brush.path({top - Point{half + 0.8f, 0}, top + Point{half + 0.8f, 0}})
        .line(kGold.dark, 1.8f)
        .line(kGold.light, 0.9f);
    brush.star(top + Point{0, length * 0.42f}, 5, width * 0.28f, width * 0.12f).fill(kGold.light);
    brush.stir(Stir::Kind::Cloth, {top.x - half, top.y, width, length}, top);
}

void standard(Brush& brush, Point foot, float high, const Ink& cloth, emblem::Beast beast) {
    const float top = foot.y - high;
    const float wide = high * 0.42f;
    const float tall = high * 0.36f;
    // The outline is needed twice: to fill the cloth, and later to keep the folds within it.
    const auto shape = [&]() -> Brush& {
        return brush.curve({{foot.x, top},
                            {foot.x + wide * 0.35f, top + tall * 0.12f},
                            {foot.x + wide * 0.7f, top - tall * 0.06f},
                            {foot.x + wide, top + tall * 0.08f},
                            {foot.x + wide, top + tall * 0.08f},
                            {foot.x + wide * 0.78f, top + tall * 0.5f},
                            {foot.x + wide, top + tall},
                            {foot.x + wide, top + tall},
                            {foot.x + wide * 0.6f, top + tall * 0.92f},
                            {foot.x + wide * 0.3f, top + tall * 1.08f},
                            {foot.x, top + tall}});
    };
    shape().shade(cloth, 1.4f);
    if (beast != nullptr) {
        // The wolf is black, so that from afar nobody takes it for a lion. Gold would not be seen on the eagle's
        // orange.
        const float size = tall * 0.84f;
        // The cloth is compared by its address, so just kCorvane itself gets the pale animal. A
        // copy with the same colours would get a gold one.
        const Ink& ink = beast == emblem::wolf ? kCoal : &cloth == &kCorvane ? kCloth : kGold;
        brush.within({foot.x + wide * 0.44f - size / 2, top + tall * 0.5f - size / 2, size, size},
                     [&] { beast(brush, ink); });
    } else {
        // The sun belongs to everybody.
        const Point sun{foot.x + wide * 0.44f, top + tall * 0.5f};
        brush.star(sun, 12, tall * 0.36f, tall * 0.2f).shade(kGold, 0.8f);
        brush.circle(sun, tall * 0.17f).fill(kGold.light);
    }
    // The wind lays it in folds.
    shape().inside([&] {
        // Dark and light stripes take turns from the pole to the free end. The first entry names
        // the tuple, and the others take their type from it.
        for (const auto& [x, color, opacity] : {std::tuple{0.2f, 0x100818u, 0.3f},
                                                {0.36f, 0xfff4d8u, 0.3f},
                                                {0.56f, 0x100818u, 0.34f},
                                                {0.74f, 0xfff4d8u, 0.34f},
                                                {0.95f, 0x100818u, 0.36f}})
            brush.ellipse({foot.x + x * wide, top + 0.5f * tall}, 0.13f * wide, 0.9f * tall)
                .fillOut(color, color, opacity, 0);
    });
    brush.stir(Stir::Kind::Flag, {foot.x, top, wide, tall}, {foot.x, top});
    // Up to a height of 190 the pole keeps its least width of 3.4; at 380 it is 6.8. It comes
    // after the cloth and covers the edge where that is fastened.
    const float thick = std::max(high / 190, 1.0f);
    brush.path({foot, {foot.x, top - 2}}).line(kWood.dark, 3.4f * thick).line(kWood.light, 1.4f * thick);
    brush.circle({foot.x, top - 3 * thick}, 2.6f * thick).shade(kGold, 0.8f);
}

void smoke(Brush& brush, Point from, float size) {
    float grown = size * 0.3f;
    Point at = from;
    for (int i = 0; i < 4; ++i) {
        brush.circle(at, grown * 1.4f).fillOut(0xf1ece4, 0xd8d2cc, 0.55f, 0);
        grown *= 1.4f;
        at = at + Point{grown * 0.7f, -grown * 0.9f};
    }
    // By now the place is one step beyond the last puff, which gives the box room above it. With a
    // size of 10 the steps add up to about 21 aside and 27 up.
    brush.stir(Stir::Kind::Smoke, {from.x, at.y, at.x - from.x, from.y - at.y}, from);
}

void candle(Brush& brush, Point foot, float high) {
    candlestick(brush, foot, high);
    light::glow(brush, foot - Point{0, high * 1.2f}, high * 2.2f, 0xffb25a, 0.6f);
    // With a height of 10 the flame is 6 high and stands on the wick at 9.6, while the glow has
    // its middle at 12. The box that moves is half as broad as the one it is painted in.
    const float flame = high * 0.6f;
    brush.within({foot.x - flame / 2, foot.y - high * 0.96f - flame, flame, flame}, [&] { emblem::flame(brush); });
    const Point wick = foot - Point{0, high * 0.96f};
    brush.stir(Stir::Kind::Flame, {wick.x - flame / 4, wick.y - flame, flame / 2, flame}, wick);
}

void sheep(Brush& brush, Point at, float side) {
    brush.ellipse(at + Point{1, 0.4f}, 6, 2).fill(0x1b2140, 0.26f);
    // Legs come before the wool, which hides their upper ends. The head comes last, on the side
    // that the sheep looks to.
    for (const float x : {-3.0f, 3.0f}) brush.path({at + Point{x, 0}, at + Point{x, -3}}).line(kCoal.middle, 1.4f);
    for (const Point curl : {Point{-3, -5}, Point{0, -6.4f}, Point{3, -5}, Point{0, -4}})
        brush.circle(at + curl, 3).shade(kCloth, 0.6f);
    brush.ellipse(at + Point{side * 6, -6.4f}, 2, 1.6f).fill(kCoal.middle);
}

}  // namespace prop
