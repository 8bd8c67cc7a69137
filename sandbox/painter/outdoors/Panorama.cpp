#include "sandbox/painter/outdoors/Panorama.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/outdoors/Outdoors.h"

namespace panorama {

void cloud(Brush& brush, Point sun, unsigned seed, Point foot, float size, const Light& light) {
    outdoors::cloud(brush, foot, 1.7f * size, {light.shady, light.shady, sun, light.sunny}, seed);
}

void meadow(Brush& brush, const Meadow& meadow) {
    const std::vector<Point>& crest = meadow.crest;
    const auto heightAt = [&](float x) {
        const auto next = std::ranges::upper_bound(crest, x, {}, &Point::x);
        if (next == crest.begin()) return crest.front().y;
        if (next == crest.end()) return crest.back().y;
        const Point from = *(next - 1);
        return std::lerp(from.y, next->y, smooth(from.x, next->x, x));
    };
    const float top = std::ranges::min_element(crest, {}, &Point::y)->y;
    outdoors::soil(brush, {0, top - 2, kWidth, brush.height() - top + 2},
                   {meadow.far, meadow.near, heightAt, meadow.depth, kWidth / 2});
}

void range(Brush& brush, Point sun, const Range& range) {
    const auto& [peaks, foot, light, air] = range;
    const float top = std::ranges::min_element(peaks, {}, &Point::y)->y;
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
    brush.mirrored(kWidth / 2, paint);
}

void morning(Brush& brush) {
    constexpr Point kMorningSun{180, 372};
    brush.box({0, 0, kWidth, 250}).fillDown(0x3a74c8, 0x9cc4ec);
    brush.box({0, 249, kWidth, 231}).fillDown(0x9cc4ec, 0xffe8b0);
    light::glow(brush, kMorningSun, 520, 0xfff0b8, 0.8f);
    unsigned seed = 40;
    for (const auto& [foot, size] : {std::pair{Point{120, 190}, 170.0f},
                                     {Point{690, 130}, 190.0f},
                                     {Point{400, 90}, 100.0f},
                                     {Point{30, 320}, 120.0f},
                                     {Point{740, 300}, 130.0f}})
        cloud(brush, kMorningSun, ++seed, foot, size, {0xfffaf0, 0x98a8d4});
    light::sunbeams(brush, {kMorningSun, 0xffffe0, 0xfff0b0, 0.4f, 300});
    light::glow(brush, kMorningSun, 200, 0xffffe0, 0.95f);
    brush.circle(kMorningSun, 40).fillOut(0xffffff, 0xfff8d0);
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

void fir(Brush& brush, Point sun, Point foot, float high, const Light& light) {
    constexpr int kTiers = 10;
    std::vector<Point> outline{foot - Point{0, high}};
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
                  brush.gleam({sun.x < foot.x ? -2.0f : 2.0f, -1}, light.sunny, 0.35f);
              });
}

}  // namespace panorama
