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

/// Parted in the middle, for a face that is turned to us.
void evenHair(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    if (looks.isWoman()) {
        brush
            .curve(evenly({{0, 7}, {15, 8}, {25, 24}, {26, 44}, {23.4f, 64}, {20, 54}, {19.6f, 40}, {13, 27}, {0, 18}}))
            .shade(hair, 1.7f);
        strand(brush, hair.dark, {{54, 8}, {54.4f, 18}});
        strand(brush, hair.dark, {{58, 14}, {70, 26}, {77, 46}});
    } else {
        brush
            .curve({{33.4f, 50},
                    {30, 34},
                    {34, 14},
                    {50, 5},
                    {68, 8},
                    {78, 24},
                    {77, 48},
                    {73.4f, 40},
                    {70, 29},
                    {60, 25},
                    {50, 28},
                    {42, 25},
                    {37.4f, 31},
                    {35.6f, 42}})
            .shade(hair, 1.7f);
        strand(brush, hair.dark, {{46, 25}, {56, 18}, {70, 22}});
    }
    strand(brush, hair.light, {{35, 22}, {42, 13}, {52, 9}}, 0.7f);
}

/// A braid that falls over the shoulder.
void braid(Brush& brush, const Ink& hair, float x) {
    for (int i = 0; i < 6; ++i) {
        const float y = 62 + static_cast<float>(i) * 7.4f;
        const float half = 5.6f - static_cast<float>(i) * 0.3f;
        brush
            .curve({{x - half, y - 2},
                    {x, y - 5},
                    {x + half, y - 2},
                    {x + half * 0.7f, y + 4},
                    {x, y + 6},
                    {x - half * 0.7f, y + 4}})
            .shade(hair, 1.4f);
        brush.bend({{{x - half * 0.6f, y - 1}, {x, y + 2}, {x + half * 0.2f, y + 5}}}).line(hair.dark, 1, 0.6f);
    }
    brush.box({x - 4.4f, 104, 8.8f, 4}, 1.6f).shade(kGold, 1);
    brush.curve({{x - 3.6f, 108}, {x + 3.6f, 108}, {x + 4.4f, 114}, {x, 120}, {x - 4.4f, 114}}).shade(hair, 1.3f);
}

void moustache(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    if (looks.facesUs()) {
        brush.curve(evenly({{0, 60}, {4, 58.6f}, {11, 61.6f}, {16, 67.4f}, {9, 66.6f}, {0, 63.4f}})).shade(hair, 1.2f);
        return;
    }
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
    if (looks.hair == Hair::Braids) {
        braid(brush, hair, 78);
        if (looks.facesUs()) braid(brush, hair, 30);
    }
    switch (looks.hair) {
        case Hair::Bald: {
            const auto side = [&](float x) {
                brush.curve({{x, 30}, {x + 3, 38}, {x + 2, 46}, {x - 1, 42}, {x - 4, 46}, {x - 5, 38}})
                    .shade(hair, 1.2f);
            };
            side(looks.facesUs() ? 75.0f : 72.0f);
            if (looks.facesUs()) brush.mirrored(kMiddle, [&] { side(75); });
            brush.ellipse({looks.isHeadMirrored() ? 56.0f : 47.0f, 20}, 9, 4).fillOut(0xffffff, 0xffffff, 0.6f, 0);
            break;
        }
        case Hair::Wild:
            wildLocks(brush, hair);
            break;
        default:
            if (looks.facesUs()) return evenHair(brush, looks);
            looks.isWoman() ? partedHair(brush, hair) : shortHair(brush, hair);
    }
}

void beard(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    if (looks.beard == Beard::Shaven) return;
    if (looks.beard != Beard::Moustache) {
        const Features f = featuresOf(looks);
        const float jaw = f.jaw * 0.9f;
        const float tip = f.chin * 0.7f + (looks.beard == Beard::Trimmed ? 80.0f
                                           : looks.beard == Beard::Full  ? 92.0f
                                                                         : 110.0f);
        const float corners = looks.mood == Looks::Mood::Firm ? 64.6f : 62.6f;
        if (looks.facesUs()) {
            brush
                .curve(evenly({{0, 61},
                               {9, 59.4f},
                               {15, 57},
                               {19.6f, 44},
                               {21, 57},
                               {17.6f + jaw, 70},
                               {9 + jaw * 0.6f, tip - 7},
                               {0, tip}}))
                .shade(hair, 1.7f);
            strand(brush, hair.dark, {{67, 62}, {64, 70}, {58, tip - 6}});
            strand(brush, hair.dark, {{54, 70}, {54, tip - 5}});
            strand(brush, hair.light, {{40, 64}, {43, 71}, {49, tip - 7}}, 0.7f);
        } else {
            brush
                .curve({{71, 44},
                        {69, 54},
                        {60, 58},
                        {52, 60.6f},
                        {45, 59.6f},
                        {38, 61},
                        {34.6f - jaw * 0.3f, 58},
                        {33.4f - jaw * 0.3f, 66},
                        {36 - jaw * 0.3f, 74},
                        {40, tip - 5},
                        {45, tip},
                        {54, tip - 6},
                        {63 + jaw, 73},
                        {71 + jaw, 60}})
                .shade(hair, 1.7f);
            strand(brush, hair.dark, {{62, 62}, {57, 70}, {50, tip - 5}});
            strand(brush, hair.light, {{38, 67}, {39, 72}, {43, tip - 6}}, 0.7f);
        }
        const float middle = looks.facesUs() ? kMiddle : 45;
        if (looks.mood == Looks::Mood::Fierce) {
            brush.box({middle - 6.4f, 62.4f, 13, 5.6f}, 2.4f).fill(0xfffaf0).rim(0x4a1210, 1.3f);
            brush.path({{middle - 6, 65.2f}, {middle + 6.2f, 65.2f}}).line(0x6a1a18, 1);
        } else {
            brush
                .curve({{middle - 5.8f, corners},
                        {middle, 64},
                        {middle + 6.4f, corners},
                        {middle + 3.4f, 67.4f},
                        {middle - 2.6f, 67.4f}})
                .fill(0x5a1f18);
        }
        if (looks.beard == Beard::Flowing) {
            for (const float y : {92.0f, 98.0f}) brush.box({middle - 5.4f, y, 10.4f, 3.6f}, 1.6f).shade(kGold, 1);
        }
    }
    if (looks.beard != Beard::Trimmed) moustache(brush, looks);
}

}  // namespace figure
