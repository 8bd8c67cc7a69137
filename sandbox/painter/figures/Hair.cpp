#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using Hair = Looks::Hair;
using Beard = Looks::Beard;

void strand(Brush& brush, uint32_t color, std::initializer_list<Point> points, float opacity = 0.55f) {
    brush.bend(std::vector<Point>(points)).line(color, 1.4f, opacity);
}

void longHair(Brush& brush, const Ink& hair) {
    brush
        .curve({{46, 7},
                {66, 9},
                {80, 28},
                {84, 54},
                {92, 84},
                {86, 106},
                {62, 100},
                {34, 100},
                {23, 92},
                {28, 62},
                {27, 34},
                {32, 16}})
        .shade(hair, 1.8f);
    strand(brush, hair.dark, {{76, 44}, {79, 70}, {85, 98}});
    strand(brush, hair.dark, {{71, 56}, {72, 76}, {76, 98}});
    strand(brush, hair.dark, {{31, 58}, {30, 76}, {28, 90}});
    strand(brush, hair.light, {{78, 34}, {82, 58}, {89, 86}});
}

void wildHair(Brush& brush, const Ink& hair) {
    constexpr Point kOutline[] = {{48, 4},   {72, 1},  {72, 7},  {90, 17}, {82, 22}, {99, 41}, {88, 43},
                                  {101, 65}, {88, 65}, {93, 88}, {78, 80}, {72, 99}, {60, 86}, {48, 97},
                                  {40, 84},  {26, 96}, {28, 78}, {13, 82}, {24, 62}, {9, 58},  {24, 42},
                                  {12, 34},  {26, 24}, {20, 11}, {32, 12}, {34, 2}};
    tufts(brush, kOutline).shade(hair, 1.8f);
    strand(brush, hair.dark, {{80, 30}, {86, 46}, {90, 58}});
    strand(brush, hair.dark, {{78, 56}, {84, 68}, {87, 78}});
    strand(brush, hair.light, {{74, 12}, {86, 28}, {92, 38}});
}

void shortHair(Brush& brush, const Ink& hair) {
    brush
        .curve({{33, 37},
                {29.5f, 25},
                {34, 12},
                {47, 5},
                {63, 7},
                {75, 19},
                {78.5f, 38},
                {74.6f, 54},
                {71, 48},
                {69, 37},
                {63, 28},
                {52, 27},
                {42, 22},
                {36, 28}})
        .shade(hair, 1.7f);
    strand(brush, hair.light, {{37, 15}, {48, 10}, {60, 12}, {69, 20}}, 0.7f);
    strand(brush, hair.dark, {{42, 21}, {54, 19}, {66, 25}, {73, 38}});
}

void partedHair(Brush& brush, const Ink& hair) {
    brush
        .curve({{32.6f, 44},
                {29, 28},
                {35, 12},
                {48, 5},
                {63, 7},
                {76, 19},
                {80, 38},
                {78, 60},
                {72, 55},
                {70, 42},
                {63, 30},
                {53, 24},
                {45, 19},
                {39, 26},
                {35, 34}})
        .shade(hair, 1.7f);
    strand(brush, hair.light, {{38, 14}, {48, 9}, {61, 12}, {71, 23}}, 0.7f);
    strand(brush, hair.dark, {{46, 18}, {60, 19}, {71, 32}, {75, 50}});
}

void wildLocks(Brush& brush, const Ink& hair) {
    brush
        .curve({{33, 44}, {29, 26}, {36, 9},  {50, 2},  {66, 4},  {78, 18}, {80, 38}, {78, 60}, {78, 60}, {71, 44},
                {66, 33}, {63, 41}, {63, 41}, {56, 27}, {52, 35}, {52, 35}, {46, 25}, {41, 33}, {41, 33}, {37, 28}})
        .shade(hair, 1.7f);
    strand(brush, hair.light, {{37, 15}, {48, 8}, {62, 10}, {71, 20}}, 0.7f);
    strand(brush, hair.dark, {{46, 20}, {54, 15}, {66, 22}, {74, 40}});
}

void moustache(Brush& brush, const Ink& hair) {
    brush
        .curve({{43, 58.6f},
                {49, 59},
                {55, 62.6f},
                {58, 67},
                {52, 66.4f},
                {43.6f, 63},
                {38, 66.4f},
                {33, 66.6f},
                {36, 62},
                {39.4f, 59}})
        .shade(hair, 1.2f);
}

}  // namespace

Brush& tufts(Brush& brush, std::span<const Point> points) {
    // A place that is passed twice becomes a corner.
    std::vector<Point> outline;
    for (size_t i = 0; i < points.size(); ++i) outline.insert(outline.end(), i % 2 == 0 ? 1 : 2, points[i]);
    return brush.curve(outline);
}

void hairBehind(Brush& brush, const Looks& looks) {
    if (looks.headgear == Looks::Headgear::Hood) {
        brush.curve({{46, 4}, {72, 20}, {78, 52}, {74, 92}, {52, 98}, {32, 90}, {29, 52}, {30, 20}})
            .fillDown(looks.gear->middle, looks.gear->dark);
    }
    if (looks.hair == Hair::Long) longHair(brush, *looks.hairInk);
    if (looks.hair == Hair::Wild) wildHair(brush, *looks.hairInk);
    if (looks.hair == Hair::Bun) {
        brush.circle({77, 15}, 11).shade(*looks.hairInk, 1.8f);
        strand(brush, looks.hairInk->dark, {{70, 14}, {77, 10}, {84, 16}});
    }
}

void hairInFront(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    switch (looks.hair) {
        case Hair::Bald:
            brush.curve({{72, 30}, {75, 38}, {74, 46}, {71, 42}, {68, 46}, {67, 38}}).shade(hair, 1.2f);
            brush.ellipse({looks.looksRight() ? 56.0f : 47.0f, 20}, 9, 4).fillOut(0xffffff, 0xffffff, 0.6f, 0);
            break;
        case Hair::Wild:
            wildLocks(brush, hair);
            break;
        default:
            looks.isWoman() ? partedHair(brush, hair) : shortHair(brush, hair);
    }
}

void beard(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    if (looks.beard == Beard::Shaven) return;
    if (looks.beard != Beard::Moustache) {
        const float tip = looks.beard == Beard::Trimmed ? 80.0f : looks.beard == Beard::Full ? 92.0f : 110.0f;
        const float broad = looks.build == Looks::Build::Broad ? 3.0f : 0.0f;
        brush
            .curve({{71, 44},
                    {69, 54},
                    {60, 58},
                    {52, 60.6f},
                    {45, 59.6f},
                    {38, 61},
                    {34.6f, 58},
                    {33.4f, 66},
                    {36, 74},
                    {40, tip - 5},
                    {45, tip},
                    {54, tip - 6},
                    {63 + broad, 73},
                    {71 + broad, 60}})
            .shade(hair, 1.7f);
        strand(brush, hair.dark, {{62, 62}, {57, 70}, {50, tip - 5}});
        strand(brush, hair.light, {{38, 67}, {39, 72}, {43, tip - 6}}, 0.7f);
        const float corners = looks.mood == Looks::Mood::Firm ? 64.6f : 62.6f;
        brush.curve({{39.4f, corners}, {45, 64}, {51.6f, corners}, {48.4f, 67.4f}, {42.4f, 67.4f}}).fill(0x5a1f18);
        if (looks.beard == Beard::Flowing) {
            for (const float y : {92.0f, 98.0f}) brush.box({39.6f, y, 10.4f, 3.6f}, 1.6f).shade(kGold, 1);
        }
    }
    if (looks.beard != Beard::Trimmed) moustache(brush, hair);
}

}  // namespace figure
