#include "sandbox/painter/story/WayHome.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/story/VarnsRide.h"

using namespace ink;
using diorama::Diorama;

namespace siege {

namespace {

constexpr float kSkyline = 400;
constexpr Point kTower{600, kSkyline + 24};
/// Of those who wait before the village.
constexpr Point kTorches{200, 660};

/// The sun has gone, and snow keeps the last of its light.
constexpr battlefield::Ground kSnowyEvening{
    {0x0e1434, 0x3a3468, 0xe09080}, 0xffb488, 0.7f, 0xb088a8, {0x7c6490, 0x2a2450}, 0xc8b4dc, 0x46549f,
    {0xe8e4ff, 0x7c88c0, 0x2c3470}, true};

/// Its windows are lit.
void village(Brush& brush) {
    using architecture::Hall;
    using architecture::Side;
    constexpr float kUnit = 3.9f;
    constexpr Point kSquare{206, 580};
    constexpr Rect kRoom{kSquare.x - 50 * kUnit, kSquare.y - 62 * kUnit, 100 * kUnit, 100 * kUnit};
    Diorama art(diorama::kSnow);
    // Whoever looks stands on a hill.
    art.standBefore(210, {30, 42});
    const architecture::Plot plot(art);
    const Hall chapel{{18, -16, 0}, {32, 20, 14}, 16};
    const Hall home{{-30, -2, 0}, {28, 20, 12}, 14};
    const Hall barn{{-14, -30, 0}, {24, 18, 11}, 13};
    const Hall stable{{-56, 16, 0}, {24, 18, 10}, 13};
    constexpr diorama::Place kSteeple{-6, -16, 0};
    plot.raise(chapel, architecture::kLimestone, architecture::kCrimson);
    plot.block(kSteeple, {13, 13, 36}, architecture::kLimestone);
    plot.pyramid(kSteeple + diorama::Place{0, 0, 36}, 15, 26, architecture::kCrimson);
    plot.plate(kSteeple + diorama::Place{0, 6.5f, 24}, Side::Long, {4, 0.8f, 7}, diorama::kWindow);
    plot.frame(home, architecture::kOchre);
    plot.frame(barn, architecture::kReed);
    plot.frame(stable, architecture::kReed);
    plot.chimney({-36, -4, 14}, 13);
    for (const Hall& house : {chapel, home, stable}) {
        plot.windows(house, Side::Long, {-9, 9}, 4.6f, {4, 3.6f});
        plot.windows(house, Side::Gable, {-4, 4}, 4.6f, {3.4f, 3});
        plot.door(house.on(Side::Long, 0, 0), Side::Long, {5, 6});
    }
    // It shows them the way.
    for (const diorama::Place foot : {diorama::Place{-38, 24, 0}, {-6, 12, 0}, {40, 2, 0}}) plot.lantern(foot);
    plot.stakes({-30, 30, 0}, {2, 30, 0}, 5);
    brush.lit([&] { brush.within(kRoom, [&] {
                        art.paint(brush, {50, 62});
                    }); },
              [&] {
                  brush.box(kRoom).fill(0x28306c, 0.22f);
                  brush.gleam({1.4f, -1}, 0xffc890, 0.6f);
              });
}

/// Many feet have gone there: from the tower, and around to the village. The client's `WayHome` lets them walk on it.
void trail(Brush& brush) {
    brush.soft(2, [&] {
        brush.gather([&] {
            for (float far = 14; far > 1.15f; far *= 0.985f) {
                const float bend = 600 / (far * far * far) - 70 * std::sin(1.7f * far) / far * (1 - 1 / far);
                brush.ellipse({kTower.x - bend, kSkyline + 400 / far}, 40 / far, 9 / far);
            }
        });
        brush.fill(0x4c4c94, 0.5f);
    });
}

/// Near, and heavy with snow: the village lies between them.
void snowyFirs(Brush& brush) {
    const auto grow = [&](const Rect& area, float high, unsigned seed) {
        outdoors::wood(brush, area,
                       {.seed = seed,
                        .light = 0xd8ccf0,
                        .dark = 0x282654,
                        .haze = 0x6a64a8,
                        .high = high,
                        .count = 4,
                        .areFirs = true});
    };
    grow({660, 770, 130, 110}, 330, 5);
    grow({-60, 900, 150, 90}, 290, 8);
}

}  // namespace

void wayHome(Brush& brush) {
    battlefield::paint(brush, {kSnowyEvening, kSkyline, 150});
    outdoors::wood(
        brush, {-30, kSkyline, 830, 34},
        {.seed = 9, .light = 0xb8a4d0, .dark = 0x28264e, .haze = 0x9478a0, .high = 74, .count = 70, .areFirs = true});
    // What they have left behind.
    light::glow(brush, kTower - Point{0, 44}, 150, 0xff7a30, 0.8f);
    towerInFlames(brush, kTower, 120);
    trail(brush);
    light::glow(brush, kTorches, 300, 0xff9a40, 0.5f);
    village(brush);
    snowyFirs(brush);
    brush.stir(Stir::Kind::Snow, {0, 0, 768, 1000}, {384, 0});
}

}  // namespace siege
