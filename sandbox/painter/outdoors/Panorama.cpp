/*
 * Puts whole views together from the painters in outdoors, and turns short lists of points into
 * the functions of x these ask for. For an hour, sky() takes one fixed set of colours, points and
 * a sun, and paints from back to front: air, glow, clouds, beams, the sun itself, then two ranges.
 * The same sun is handed to its clouds and ranges, so that their light agrees.
 */
#include "sandbox/painter/outdoors/Panorama.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/outdoors/Outdoors.h"

namespace panorama {

void cloud(Brush& brush, Point sun, unsigned seed, Point foot, float size, const Light& light) {
    // The shady colour stands for both top and horizon of the air, so a mix of these two gives it
    // back unchanged.
    outdoors::cloud(brush, foot, 1.7f * size, {light.shady, light.shady, sun, light.sunny}, seed);
}

void meadow(Brush& brush, const Meadow& meadow) {
    const std::vector<Point>& crest = meadow.crest;
    // The points must be sorted by x, and there must be at least one. Before the first and after
    // the last the line stays level. In between, next lies strictly to the right of x, so the
    // stretch is never of zero width.
    const auto heightAt = [&](float x) {
        const auto next = std::ranges::upper_bound(crest, x, {}, &Point::x);
        if (next == crest.begin()) return crest.front().y;
        if (next == crest.end()) return crest.back().y;
        const Point from = *(next - 1);
        return std::lerp(from.y, next->y, smooth(from.x, next->x, x));
    };
    const float top = std::ranges::min_element(crest, {}, &Point::y)->y;
    // Starts 2 units above the highest point, which leaves room for the soft edge of the crest,
    // and ends at the foot of the picture.
    outdoors::soil(brush, {0, top - 2, kWidth, brush.height() - top + 2},
                   {meadow.far, meadow.near, heightAt, meadow.depth, kWidth / 2});
}

void range(Brush& brush, Point sun, const Range& range) {
    const auto& [peaks, foot, light, air] = range;
    const float top = std::ranges::min_element(peaks, {}, &Point::y)->y;
    // Gives heights as shares of the tallest peak, which gets 1, so the foot must lie below it.
    // With foot 500 and top 270, halfway between peaks at 300 and 400 the line is at 350, and the
    // share is 150 / 230, about 0.65.
    const auto reachAt = [&](float x) {
        const auto next = std::ranges::upper_bound(peaks, x, {}, &Point::x);
        if (next == peaks.begin()) return (foot - peaks.front().y) / (foot - top);
        if (next == peaks.end()) return (foot - peaks.back().y) / (foot - top);
        const Point from = *(next - 1);
        return (foot - from.y - (next->y - from.y) * (x - from.x) / (next->x - from.x)) / (foot - top);
    };
    const auto paint = [&] {
        // The number of peaks is the seed, so one more peak changes the rocks as well as the
        // outline.
        outdoors::range(brush, {peaks.front().x, top, peaks.back().x - peaks.front().x, foot - top},
                        {static_cast<unsigned>(peaks.size()), light.sunny, mixed(air, light.shady, 0.55f), reachAt});
    };
    // Its slopes are lit from the left.
    if (sun.x < kWidth / 2) return paint();
    // With the sun in the right half, the same painting runs mirrored about the middle, which
    // brings its light from the right.
    brush.mirrored(kWidth / 2, paint);
}

namespace {

/// What an hour's light does with the sky and the mountains.
struct Day {
    Point sun;
    uint32_t top;
    uint32_t middle;
    uint32_t low;
    uint32_t glow;
    uint32_t rays;
    Light clouds;
    Light rocks;
    Light hills;
    uint32_t air;
    // Both lists must go from left to right, as range() searches them by x. The slopes are painted
    // later and stand in front of the peaks.
    std::vector<Point> peaks;
    std::vector<Point> slopes;
};

const Day& dayOf(Hour hour) {
    static const Day kDays[] = {
        {.sun = {180, 372},
         .top = 0x3a74c8,
         .middle = 0x9cc4ec,
         .low = 0xffe8b0,
         .glow = 0xfff0b8,
         .rays = 0xfff0b0,
         .clouds = {0xfffaf0, 0x98a8d4},
         .rocks = {0xf4f0ff, 0x98a8d4},
         .hills = {0xd8dcb8, 0x7c9cb0},
         .air = 0xffecc0,
         .peaks = {{-20, 420}, {90, 330}, {200, 430}, {330, 300}, {470, 400}, {640, 270}, {790, 380}},
         .slopes = {{-20, 450}, {150, 420}, {300, 460}, {520, 400}, {690, 440}, {790, 390}}},
        {.sun = {610, 130},
         .top = 0x1c60c0,
         .middle = 0x64aef0,
         .low = 0xd4f0ff,
         .glow = 0xf4fcff,
         .rays = 0xffffff,
         .clouds = {0xffffff, 0xa8c0e4},
         .rocks = {0xdce8f4, 0x7c9cc8},
         .hills = {0x9cc890, 0x4c8894},
         .air = 0xc8e4f4,
         .peaks = {{-20, 400}, {130, 410}, {290, 350}, {430, 420}, {600, 400}, {790, 420}},
         .slopes = {{-20, 400}, {110, 370}, {330, 450}, {480, 440}, {640, 410}, {790, 430}}},
        {.sun = {590, 330},
         .top = 0x241c58,
         .middle = 0xb04c64,
         .low = 0xffb860,
         .glow = 0xff9a48,
         .rays = 0xffc070,
         .clouds = {0xffb880, 0x6c3c64},
         .rocks = {0xe89478, 0x60406c},
         .hills = {0xb87858, 0x4c3458},
         .air = 0xff9c5c,
         .peaks = {{-20, 290}, {120, 360}, {260, 280}, {400, 410}, {620, 420}, {790, 330}},
         .slopes = {{-20, 400}, {200, 430}, {380, 410}, {560, 460}, {790, 420}}}};
    // The hour's number picks the row, so rows must stand in the order of Hour, and a new hour
    // needs one of its own.
    return kDays[static_cast<size_t>(hour)];
}

}  // namespace

void sky(Brush& brush, Hour hour) {
    const Day& day = dayOf(hour);
    brush.box({0, 0, kWidth, 250}).fillDown(day.top, day.middle);
    // Begins one unit above the end of the first fill, so no gap opens between them.
    brush.box({0, 249, kWidth, 231}).fillDown(day.middle, day.low);
    light::glow(brush, day.sun, 520, day.glow, 0.8f);
    // Each hour has its own run of seeds: 41 to 45 for the first, 81 to 85 for the second.
    unsigned seed = 40 * (1 + static_cast<unsigned>(hour));
    for (const auto& [foot, size] : {std::pair{Point{120, 190}, 170.0f},
                                     {Point{690, 130}, 190.0f},
                                     {Point{400, 90}, 100.0f},
                                     {Point{30, 320}, 120.0f},
                                     {Point{740, 300}, 130.0f}})
        cloud(brush, day.sun, ++seed, foot, size, day.clouds);
    light::sunbeams(brush, {day.sun, 0xffffe0, day.rays, 0.4f, 300});
    light::glow(brush, day.sun, 200, 0xffffe0, 0.95f);
    brush.circle(day.sun, 40).fillOut(0xffffff, 0xfff8d0);
    // The ranges come last, so they can hide a low sun and its glow.
    range(brush, day.sun, {day.peaks, 500, day.rocks, day.air});
    range(brush, day.sun, {day.slopes, 500, day.hills, day.air});
}

void morning(Brush& brush) {
    sky(brush, Hour::Morning);
}

void fir(Brush& brush, Point sun, Point foot, float high, const Light& light) {
    constexpr int kTiers = 10;
    std::vector<Point> outline{foot - Point{0, high}};
    const auto side = [&](float which) {
        for (int i = 1; i <= kTiers; ++i) {
            // The right side runs from the tip down and the left one from the ground up, so the
            // outline goes round once without crossing over. For the same reason the left side
            // adds each root before its tip.
            const auto tier = static_cast<float>(which > 0 ? i : kTiers + 1 - i) / kTiers;
            // The side also shifts the sine, so left and right boughs differ in length.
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
