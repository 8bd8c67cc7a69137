#include "sandbox/painter/battle/HomeWall.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"

using diorama::Diorama;
using diorama::Matter;

namespace home {

namespace {

/// So many pixels long is a unit of what stands there.
constexpr float kUnit = 2.9f;
constexpr float kFoot = 0.93f;
constexpr float kDown = 12;

void stand(Brush& brush, const Diorama& art) {
    const Rect seen{-0.5f * brush.width() / kUnit, -kFoot * brush.height() / kUnit, brush.width() / kUnit,
                    brush.height() / kUnit};
    brush.box(brush.all()).print(art.drawAlone(seen, kUnit * brush.pixels()), brush.all());
}

void house(Diorama& art, float x, float near, float high, const Matter& roof) {
    constexpr float kWide = 34;
    art.block({x, near, 0}, {kWide, 24, high}, architecture::kLime);
    art.block({x, near, high}, {kWide + 5, 30, 21}, roof, 0, 0.96f, 0.04f);
    art.block({x + 10, near, high + 8}, {4, 4, 18}, architecture::kFoundation);
    for (const float aside : {-9.0f, 9.0f})
        art.block({x + aside, near + 12.2f, high - 12}, {6, 0.8f, 8}, architecture::kWindow);
}

void stakes(Diorama& art, float from, float to) {
    constexpr float kApart = 5;
    constexpr float kHigh = 43;
    for (int i = 0; from + kApart * static_cast<float>(i) <= to; ++i) {
        const float x = from + kApart * static_cast<float>(i);
        const float high = kHigh + static_cast<float>(i * 7 % 5) * 1.3f;
        art.round({x, 0, 0}, 2.7f, {x, 0, high}, 2.5f, diorama::kTimber);
        art.round({x, 0, high}, 2.5f, {x, 0, high + 6}, 0.1f, diorama::kTimber);
    }
    for (const float up : {12.0f, 33.0f}) art.round({from, 3.2f, up}, 1.4f, {to, 3.2f, up}, 1.4f, diorama::kTimber);
}

void tower(Diorama& art, float x) {
    art.block({x, 2, 0}, {27, 24, 52}, architecture::kLimestone);
    art.block({x, 2, 52}, {31, 28, 3}, architecture::kTrim);
    art.block({x, 2, 55}, {30, 27, 14}, architecture::kOak);
    art.block({x, 2, 69}, {36, 33, 22}, architecture::kCrimson, 0, 0.03f, 0.03f);
    art.ball({x, 2, 92}, {1.6f, 1.6f, 1.6f}, diorama::kGilt);
    art.block({x, 14.2f, 26}, {5, 0.8f, 10}, architecture::kWindow);
}

}  // namespace

void town(Brush& brush) {
    Diorama art;
    art.lookDown(kDown);
    const std::array roofs{architecture::kCrimson, architecture::kAzure, architecture::kOchre,  architecture::kCrimson,
                           architecture::kAzure,   architecture::kOchre, architecture::kCrimson};
    for (size_t i = 0; i < roofs.size(); ++i) {
        const auto place = static_cast<float>(i);
        house(art, -138 + 46 * place, i % 2 == 0 ? -44.0f : -58.0f, 36 + 4 * static_cast<float>(i % 3), roofs[i]);
    }
    stand(brush, art);
}

void wall(Brush& brush) {
    constexpr float kEdge = 186;
    constexpr float kTower = 37;
    Diorama art;
    art.lookDown(kDown);
    stakes(art, -kEdge, -kTower - 14);
    stakes(art, kTower + 14, kEdge);
    for (const float side : {-1.0f, 1.0f}) tower(art, side * kTower);
    // Above the way in.
    art.block({0, 2, 46}, {50, 8, 6}, architecture::kBeam);
    art.block({0, 2, 52}, {50, 14, 5}, architecture::kOak);
    for (int i = 0; i < 70; ++i) {
        const float x = -kEdge + 5.4f * static_cast<float>(i);
        if (std::abs(x) > 24) art.ball({x, 14, 0}, {5, 2, static_cast<float>(2 + i * 7 % 5)}, diorama::kGreens);
    }
    stand(brush, art);
}

void gate(Brush& brush, int blows) {
    constexpr float kHigh = 46;
    Diorama art;
    art.lookDown(kDown);
    for (int i = 0; i < 6; ++i) {
        const float x = -20 + 8 * static_cast<float>(i);
        // The worst hit boards are gone at their upper ends.
        const float high = blows > 1 && (i == 2 || i == 3) ? kHigh - 9 - 5 * static_cast<float>(i % 2) : kHigh;
        art.block({x, 0, 0}, {7.6f, 3, high}, architecture::kOak);
    }
    for (const float up : {9.0f, 30.0f}) art.block({0, 1.6f, up}, {48, 1.6f, 4}, architecture::kFoundation);
    stand(brush, art);
    const auto at = [&](float x, float up) {
        return Point{brush.width() / 2 + kUnit * x, kFoot * brush.height() - kUnit * up};
    };
    constexpr uint32_t kGap = 0x160c06;
    if (blows > 0) brush.path({at(-9, 44), at(-4, 35), at(-8, 27), at(-2, 18), at(-5, 11)}).line(kGap, 5);
    if (blows > 1) {
        brush.path({at(12, 42), at(8, 33), at(14, 25), at(9, 15), at(12, 6)}).line(kGap, 6);
        brush.path({at(-4, 35), at(3, 31), at(8, 33)}).line(kGap, 4);
    }
}

}  // namespace home
