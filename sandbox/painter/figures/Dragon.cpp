#include "sandbox/painter/Glow.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Tress.h"

using namespace ink;

namespace figure {

namespace {

constexpr Ink kScales{0x9adf9a, 0x2f7a55, 0x0a2a1e};
constexpr Ink kBelly{0xf6e0a0, 0xb98a4a, 0x4a2c14};
constexpr Ink kTooth{0xfff6dc, 0xc9ac7c, 0x4a3420};

/// Scales over the chosen shape, smaller towards the snout.
void scales(Brush& brush, const Rect& area, float size) {
    bool isOdd = false;
    for (const float y : steps(area.y, area.top(), size * 0.8f)) {
        brush
            .gather([&] {
                for (const float x : steps(area.x + (isOdd ? size / 2 : 0), area.right(), size))
                    brush.bend({{x - size * 0.5f, y},
                                {x - size * 0.3f, y + size * 0.5f},
                                {x, y + size * 0.66f},
                                {x + size * 0.3f, y + size * 0.5f},
                                {x + size * 0.5f, y}});
            })
            .line(kScales.dark, size * 0.12f, 0.55f);
        isOdd = !isOdd;
    }
}

/// Bends from its thick root to its tip.
void horn(Brush& brush, std::initializer_list<Point> way, float thick) {
    brush.sweep(way, thick, 1).shade(kTooth, 1.5f);
}

void neck(Brush& brush) {
    for (const Point at : {Point{20, 58}, Point{11, 76}, Point{5, 96}, Point{2, 116}})
        brush
            .curve({at + Point{8, -8}, at + Point{8, -8}, at + Point{-6, -7}, at + Point{-14, -10},
                    at + Point{-14, -10}, at + Point{-6, 4}, at + Point{6, 10}, at + Point{6, 10}})
            .shade(kRuby, 1.5f);
    const auto outline = [&]() -> Brush& {
        return brush.curve({{28, 38},
                            {20, 56},
                            {12, 78},
                            {6, 104},
                            {2, 140},
                            {2, 140},
                            {78, 140},
                            {78, 140},
                            {72, 112},
                            {62, 92},
                            {54, 78},
                            {50, 60}});
    };
    outline().fillAlong({10, 60}, kScales.light, {64, 110}, kScales.dark).rim(kScales.dark, 2.4f);
    brush.inside([&] {
        scales(brush, {0, 44, 70, 96}, 7.6f);
        brush.curve({{46, 76}, {56, 92}, {60, 112}, {60, 140}, {90, 140}, {76, 100}, {60, 74}})
            .fillAlong({52, 80}, kBelly.light, {80, 130}, kBelly.dark)
            .rim(kScales.dark, 1.6f);
        for (const float y : steps(82, 140, 8))
            brush.bend({{{48, y}, {62, y + 5}, {84, y + 3}}}).line(kBelly.dark, 1.5f, 0.8f);
        // The scar that gave him his name.
        brush.soft(0.5f, [&] { brush.sweep({{18, 82}, {30, 90}, {46, 108}}, 4).fill(0xff9a80); });
        for (const Point at : {Point{24, 86}, Point{31, 92}, Point{38, 99}})
            brush.path({at + Point{-3, 4}, at + Point{4, -4}}).line(0xa83a2c, 1.3f);
    });
}

void jaws(Brush& brush) {
    // Fire waits in his throat.
    brush.curve({{40, 58}, {66, 52}, {94, 50}, {90, 70}, {62, 78}, {42, 72}})
        .fillAlong({44, 64}, 0xffe07a, {88, 62}, 0x8a1408);
    brush.curve({{50, 72}, {62, 68}, {78, 69}, {84, 66}, {80, 74}, {64, 77}}).shade(kRuby, 1);
    for (const Point at : {Point{60, 71}, Point{68, 73.6f}, Point{76, 74}, Point{86, 73}})
        brush.polygon({at + Point{-2.4f, 5}, at + Point{0.6f, -5}, at + Point{2.8f, 5}}).shade(kTooth, 0.9f);
    brush.curve({{36, 60}, {46, 69}, {60, 76}, {76, 78}, {90, 74}, {94, 77}, {88, 85}, {70, 90}, {50, 86}, {36, 76}})
        .fillAlong({44, 66}, mixed(kScales.middle, kScales.light, 0.4f), {70, 92}, kScales.dark)
        .rim(kScales.dark, 2.2f);
    brush.inside([&] { scales(brush, {34, 62, 60, 28}, 5); });
}

void skull(Brush& brush) {
    for (const Point at : {Point{78, 55}, Point{70, 57}, Point{62, 59}})
        brush.polygon({at + Point{-2.6f, -4}, at + Point{0, 6.6f}, at + Point{2.8f, -4}}).shade(kTooth, 0.9f);
    brush.curve({{84, 50}, {84, 50}, {86, 62}, {91, 68}, {91, 68}, {93, 60}, {93, 49}, {93, 49}}).shade(kTooth, 1);
    brush
        .curve({{24, 48},
                {28, 34},
                {40, 24},
                {54, 21},
                {64, 28},
                {76, 33},
                {86, 32},
                {96, 38},
                {99, 48},
                {94, 55},
                {82, 54},
                {68, 57},
                {54, 63},
                {42, 70},
                {30, 66}})
        .fillAlong({40, 22}, kScales.light, {66, 66}, mixed(kScales.middle, kScales.dark, 0.6f))
        .rim(kScales.dark, 2.4f);
    brush.inside([&] {
        scales(brush, {22, 24, 50, 48}, 5);
        brush.soft(1.6f, [&] {
            brush.sweep({{50, 50}, {68, 50}, {92, 46}}, 6).fill(kScales.dark, 0.55f);
            brush.sweep({{62, 30}, {76, 35}, {92, 36}}, 3).fill(0xffffff, 0.5f);
        });
    });
    brush.ellipse({91, 41}, 2.6f, 1.7f).fill(0x06140e);
    // Below a heavy brow, his eye glows.
    light::glow(brush, {57, 38}, 13, 0xffc83a, 0.75f);
    brush.curve({{48, 35}, {48, 35}, {58, 35}, {67, 41}, {67, 41}, {58, 45}, {50, 42}})
        .fillOut(0xfff6a0, 0xff9a1c)
        .rim(0x06140e, 1.8f);
    brush.ellipse({58, 39.4f}, 1.4f, 4.4f).fill(0x120604);
    brush.curve({{40, 28}, {52, 27}, {64, 33}, {71, 41}, {71, 41}, {60, 36}, {46, 35}}).shade(kScales, 1.5f);
}

}  // namespace

void dragon(Brush& brush) {
    horn(brush, {{46, 30}, {30, 12}, {12, 2}, {-8, 4}}, 9);
    neck(brush);
    horn(brush, {{46, 72}, {32, 82}, {18, 84}}, 8);
    horn(brush, {{40, 60}, {24, 67}, {8, 64}}, 9);
    horn(brush, {{40, 50}, {20, 51}, {4, 42}}, 9);
    horn(brush, {{44, 40}, {24, 25}, {4, 20}, {-16, 26}}, 13);
    jaws(brush);
    skull(brush);
}

}  // namespace figure
