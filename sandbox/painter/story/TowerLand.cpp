/*
 * Paints a tall strip of snowy land with a brook, a road through a gate to a tower, and tents.
 * createLand() lays out the plot once; towerLand() then paints the visible part of it and puts
 * tents, shadow, haze and firelight on top.
 */
#include "sandbox/painter/story/TowerLand.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/land/LandPlot.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kSnowyLand = 1;
constexpr Point kTower{420, 591};
constexpr Point kGate{420, 981};
/// Of the arch through which the river leaves the land.
constexpr Point kVault{625, 944};

land::Plot createLand(const Size& size) {
    // It runs below the wall.
    const settlement::Line brook{{730, -60}, {700, 160},  {740, 360},  {700, 600}, {632, 800},
                                 {629, 980}, {640, 1120}, {560, 1290}, {590, 1500}};
    const settlement::Line toTower{{400, 1500}, {380, 1300}, {430, 1120}, kGate, {390, 840}, kTower};
    const settlement::Line beyond{kTower, {300, 470}, {330, 300}, {240, 120}, {260, -60}};
    land::Lie lie{.streams = {{settlement::soften(brook), 84}}, .woods = 0.4f};
    // Each half is softened by itself, then both are joined in order. The second starts at kTower,
    // where the first ends, so the way stays unbroken.
    for (const settlement::Line& road : {toTower, beyond}) {
        const settlement::Line way = settlement::soften(road);
        lie.way.insert(lie.way.end(), way.begin(), way.end());
    }
    lie.sites = {{kTower, 400},      {{420, 800}, 420}, {{200, 850}, 400}, {kGate, 420},
                 {{420, 1080}, 420}, {{130, 620}, 300}, {{190, 1200}, 240}};
    // A copy, so the change below stays with this land.
    land::Climate climate = land::climateOf(kSnowyLand);
    climate.farmed = -1;
    return {climate, lie, size};
}

/// Of those who besiege the tower, and of the player's men behind the wall.
void tents(Brush& brush) {
    building::marquee(brush, {104, 586}, 88, kWine, kCoal);
    building::marquee(brush, {196, 560}, 104, kWine, kCoal);
    building::marquee(brush, {206, 1206}, 110, kSapphire, kGold);
}

}  // namespace

void towerLand(Brush& brush) {
    // Built at the first call, from that brush's size, and kept for all later ones.
    static const land::Plot plot = createLand(brush.all().size());
    const Rect sight = brush.sight();
    // Full width, but only the rows in sight, widened to whole units: 100.4 to 612.3 becomes 100
    // to 613, a height of 513.
    const Rect seen{0, std::floor(sight.y), brush.width(), std::ceil(sight.top()) - std::floor(sight.y)};
    plot.paint(brush, seen);
    tents(brush);
    brush.soft(7, [&] { brush.ellipse(kVault, 52, 34).fill(0x040a20, 0.85f); });
    brush.ellipse({420, 790}, 640, 1120).fillOut(0x4868a8, 0x20407c, 0, 0.36f);
    // After the blue haze, which would otherwise dull it.
    light::glow(brush, kTower, 330, 0xffb060, 0.3f);
}

}  // namespace scenery
