#include "sandbox/painter/Steeds.h"

#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace steed {

namespace {

struct Joint {
    Point at;
    float half;
};

/// A leg or an arm, thicker and thinner from joint to joint.
Brush& limb(Brush& brush, std::initializer_list<Joint> joints) {
    std::vector<Point> outline;
    const Joint* const all = joints.begin();
    const size_t last = joints.size() - 1;
    const auto side = [&](size_t i, float which) {
        const Point way = all[std::min(i + 1, last)].at - all[i > 0 ? i - 1 : 0].at;
        outline.push_back(all[i].at + Point{-way.y, way.x} * (which * all[i].half / way.length()));
    };
    for (size_t i = 0; i <= last; ++i) side(i, 1);
    for (size_t i = last + 1; i-- > 0;) side(i, -1);
    return brush.curve(outline);
}

constexpr Ink kCoat{0x9a6a50, 0x5a3834, 0x22141e};

void leg(Brush& brush, std::initializer_list<Joint> joints, bool isFar) {
    limb(brush, joints).fillDown(isFar ? kCoat.dark : kCoat.middle, kCoat.dark);
    const Joint& foot = joints.end()[-1];
    brush
        .polygon({foot.at + Point{-foot.half, -0.5f}, foot.at + Point{foot.half + 0.6f, -0.5f},
                  foot.at + Point{foot.half + 2, 4.4f}, foot.at + Point{-foot.half - 0.2f, 4.4f}})
        .fill(0x140c12);
}

void horse(Brush& brush, const Ink& cloth) {
    leg(brush, {{{31, 60}, 8}, {{33, 71}, 4.6f}, {{28.5f, 80}, 2.8f}, {{30, 90}, 1.7f}, {{31.5f, 95}, 2.1f}}, true);
    leg(brush, {{{73, 58}, 5}, {{82, 68}, 2.8f}, {{83.5f, 71}, 2.7f}, {{79.5f, 80}, 1.6f}, {{78, 84}, 2}}, true);
    // His tail blows in the wind.
    for (const auto& [tip, thick] : {std::pair{Point{-6, 82}, 9.0f}, {Point{-10, 70}, 6.0f}, {Point{2, 88}, 7.0f}})
        brush.sweep({{17, 53}, {8, 55}, {2, 66}, tip}, thick, 0).fill(0x1c1018);
    leg(brush, {{{24, 58}, 10}, {{25.5f, 70}, 5.4f}, {{19, 80}, 3}, {{20, 90}, 1.8f}, {{21.5f, 95}, 2.2f}}, false);
    leg(brush, {{{70, 60}, 6}, {{71, 74}, 3}, {{71, 78}, 3}, {{70.6f, 90}, 1.7f}, {{71.6f, 95}, 2.1f}}, false);
    brush
        .curve({{18, 50},       {27, 46},    {38, 48}, {50, 47},    {58, 42},       {65, 32},    {71, 22},
                {77, 16},       {83, 15.5f}, {88, 20}, {92.5f, 27}, {96.5f, 33.5f}, {96.5f, 38}, {93, 39.6f},
                {88.5f, 36.6f}, {84, 33.4f}, {81, 35}, {79.5f, 44}, {78, 54},       {75, 63},    {68, 69},
                {54, 71},       {40, 69},    {28, 68}, {18, 66},    {14.6f, 57}})
        .fillAlong({50, 20}, kCoat.light, {44, 70}, kCoat.dark);
    brush.polygon({{78.5f, 17}, {79.5f, 9.5f}, {83, 16}}).fill(kCoat.middle);
    brush.polygon({{81.5f, 16.4f}, {84, 9.8f}, {85.6f, 17}}).fill(kCoat.light);
    brush.ellipse({88, 23.6f}, 1, 0.8f).fill(0x08060c);
    brush.ellipse({95, 35.2f}, 0.8f, 0.6f).fill(0x180c10);
    // Mane.
    for (int i = 0; i < 11; ++i) {
        const float down = static_cast<float>(i) / 10;
        const Point root = Point{79.5f, 15} + Point{-21, 27} * down;
        brush.sweep({root, root + Point{-5, 1}, root + Point{-12, 7 - 3 * down}}, 4.4f, 1).fill(0x1c1018);
    }
    // Bridle and reins.
    brush.path({{84, 17}, {86, 34}}).line(kGold.middle, 0.8f);
    brush.path({{90.6f, 24}, {88.6f, 36}}).line(kGold.middle, 0.8f);
    brush.bend({{89, 35}, {76, 40}, {62, 40}}).line(0x2a1410, 0.9f);
    brush.bend({{57, 52}, {68, 56}, {79, 48}}).line(kGold.middle, 1.4f);
    // The cloth over his back.
    brush
        .curve({{16, 51},
                {27, 45.4f},
                {42, 46},
                {55, 44},
                {55, 44},
                {58, 58},
                {54, 73},
                {54, 73},
                {46, 76},
                {38, 74},
                {30, 79},
                {22, 76},
                {12, 80},
                {12, 80},
                {11, 66}})
        .fillAlong({50, 44}, cloth.middle, {24, 80}, cloth.dark);
    brush.inside([&] {
        for (const float x : {20.0f, 29.0f, 38.0f, 47.0f})
            brush.sweep({{x + 4, 50}, {x, 64}, {x - 3, 80}}, 3.4f, 0).fill(cloth.dark, 0.8f);
        brush.bend({{54, 71}, {46, 74}, {38, 72}, {30, 77}, {22, 74}, {12, 78}}).line(kGold.middle, 2.2f);
    });
}

constexpr Ink kArmour{0xc8ccd8, 0x6a7088, 0x24263c};

/// Under a crown, or a helmet whose plume blows away.
void head(Brush& brush, bool isCrowned, const Ink& cloth) {
    if (!isCrowned) {
        brush.sweep({{48, 6}, {42, 2}, {34, 5}, {26, 4}}, 7, 1).fillAlong({48, 4}, cloth.light, {26, 4}, cloth.middle);
        brush
            .curve({{44.4f, 21},
                    {43, 13},
                    {45.4f, 7},
                    {50, 5.4f},
                    {54.6f, 8},
                    {56.4f, 13},
                    {56.4f, 13},
                    {55, 18.6f},
                    {52, 21},
                    {52, 21}})
            .fillAlong({56, 10}, kArmour.light, {45, 15}, kArmour.dark);
        brush.path({{50, 13.2f}, {56, 13.2f}}).line(0x0c0a14, 1.3f);
        brush.bend({{44, 10.6f}, {50, 9.4f}, {55.4f, 10.2f}}).line(kGold.light, 1.1f);
        return;
    }
    constexpr Ink kHair{0xc08048, 0x6a3a20, 0x28120c};
    brush
        .curve({{47, 22},
                {47, 16},
                {46, 9},
                {50, 6.6f},
                {54.6f, 8},
                {55.6f, 11.4f},
                {57.2f, 14.4f},
                {55.8f, 15.2f},
                {56, 17.4f},
                {54.6f, 19.6f},
                {52, 19.8f},
                {52, 23}})
        .fillAlong({57, 12}, kSkin.light, {47, 17}, kSkin.dark);
    brush.path({{53.6f, 12.4f}, {55, 12.4f}}).line(0x2a140c, 0.9f);
    for (const auto& [tip, thick] : {std::pair{Point{32, 17}, 7.0f}, {Point{34, 23}, 7.0f}, {Point{38, 11}, 6.0f}})
        brush.sweep({{51, 8.6f}, {46.6f, 12}, {41, 17}, tip}, thick, 1)
            .fillAlong({52, 8}, kHair.middle, tip, kHair.dark);
    brush.polygon({{45.4f, 10.6f}, {43.6f, 4}, {47.4f, 6.6f}, {49, 2}, {51.4f, 6}, {54.6f, 2.6f}, {55.4f, 9}})
        .fillAlong({56, 4}, 0xfff2b0, {44, 8}, kGold.middle);
}

void rider(Brush& brush, const Ink& cloth, bool isCrowned) {
    brush
        .curve({{44, 21},
                {36, 26},
                {27, 38},
                {12, 46},
                {-8, 47},
                {-8, 47},
                {-3, 56},
                {-10, 66},
                {-10, 66},
                {8, 67},
                {24, 62},
                {36, 60},
                {46, 48},
                {50, 30}})
        .fillAlong({46, 24}, cloth.middle, {0, 64}, cloth.dark);
    brush.inside([&] {
        for (const float by : {0.0f, 7.0f, 14.0f})
            brush.sweep({{42, 26 + by}, {26, 42 + by}, {4, 49 + by}, {-10, 50 + by}}, 3, 0).fill(cloth.dark, 0.7f);
    });
    limb(brush, {{{46, 47}, 5}, {{57, 54}, 4}, {{58.5f, 58}, 3.6f}, {{55.5f, 68}, 2.6f}, {{54.5f, 73}, 2}})
        .fillAlong({60, 50}, kArmour.light, {50, 66}, kArmour.dark);
    brush.curve({{52.4f, 72}, {56, 71.4f}, {62, 74}, {62, 75.6f}, {53, 75.6f}}).fill(kArmour.dark);
    limb(brush, {{{46, 48}, 6}, {{46.4f, 40}, 5.2f}, {{47, 30}, 6.8f}, {{47.4f, 23}, 6.4f}, {{48, 20}, 3}})
        .fillAlong({54, 30}, kArmour.light, {41, 36}, kArmour.dark);
    brush.path({{41, 42}, {52, 42}}).line(kGold.middle, 1.8f);
    head(brush, isCrowned, cloth);
    brush.ellipse({46, 24.6f}, 4.6f, 3.8f).fillAlong({50, 22}, kArmour.light, {42, 27}, kArmour.dark);
}

/// The hand that holds a tool, on its way up.
void arm(Brush& brush) {
    limb(brush, {{{46.4f, 26}, 3}, {{53, 36}, 2.6f}, {{56, 36.6f}, 2.4f}, {{64.6f, 31}, 1.9f}})
        .fillAlong({60, 28}, 0xaab0c4, {50, 40}, 0x2c2e48);
    brush.circle({65.4f, 30.4f}, 2.5f).fill(0x3a2a2c);
}

void banner(Brush& brush, const Ink& cloth) {
    brush.path({{63.4f, 52}, {69.4f, -56}}).line(0x2a1812, 1.8f).line(0x9a6a40, 0.8f);
    brush.polygon({{69, -56}, {70.4f, -63}, {71, -56}}).fill(kGold.light);
    const std::array edge{Point{69.2f, -53}, Point{69.2f, -53}, Point{56, -57}, Point{40, -51},    Point{24, -55},
                          Point{6, -50},     Point{6, -50},     Point{14, -37}, Point{4, -22},     Point{4, -22},
                          Point{22, -25},    Point{38, -20},    Point{54, -26}, Point{67.4f, -21}, Point{67.4f, -21}};
    // The sun shines through.
    brush.curve(edge).fillAlong({68, -40}, cloth.light, {14, -36}, cloth.middle);
    brush.inside([&] {
        for (const float x : {24.0f, 54.0f})
            brush.sweep({{x + 4, -60}, {x, -38}, {x + 3, -14}}, 9, 0).fill(cloth.dark, 0.4f);
        brush.star({41, -38}, 12, 11, 6.6f).fill(0xffd860);
        brush.circle({41, -38}, 5.2f).fill(0xfff0b0);
    });
    brush.curve(edge).line(kGold.middle, 1.6f);
}

}  // namespace

void ride(Brush& brush, const Rider& who) {
    horse(brush, who.cloth);
    rider(brush, who.cloth, who.isCrowned);
    if (who.tool == Rider::Banner) {
        banner(brush, who.cloth);
    } else {
        brush.path({{63.6f, 50}, {69, -34}}).line(0x2a1812, 1.8f).line(0x9a6a40, 0.7f);
        brush.polygon({{67, -34}, {69.8f, -45}, {71.4f, -34}}).fill(0xdfe7ef);
    }
    arm(brush);
}

}  // namespace steed
