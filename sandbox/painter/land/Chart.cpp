/*
 * Draws a plan of the land whose colours are data, and reads it back at single places. Chart lets
 * a callback paint the plan once and keeps the bitmap; at then blends neighbouring pixels into
 * shares from 0 to 1. drawRoofs writes heights into red through builtUpTo, and drawYards lays a
 * plain colour around the same houses. shadeTrees and homeland serve the painted land itself, with
 * shadows and with its colours.
 */
#include "sandbox/painter/land/Chart.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"

using settlement::Thing;

namespace scenery {

Chart::Chart(const std::function<void(Brush&)>& draw) {
    Brush brush(1280, 1024);
    // Black everywhere first, so that a place the callback leaves alone reads as 0 in all three
    // shares.
    brush.box(brush.all()).fill(0);
    draw(brush);
    m_oDrawn = brush.take();
}

Chart::Shares Chart::at(Point place) const {
    // Stopping 1.01 short of the size keeps the pixel to the right and the row below inside the
    // bitmap. At a width of 1280 the largest x is 1278.99, so column 1278 and its neighbour 1279
    // are read.
    const float x = std::clamp(place.x, 0.0f, static_cast<float>(m_oDrawn.width) - 1.01f);
    const float y = std::clamp(place.y, 0.0f, static_cast<float>(m_oDrawn.height) - 1.01f);
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const float right = x - static_cast<float>(column);
    const float down = y - static_cast<float>(row);
    const uint8_t* above = m_oDrawn.at(column, row);
    const uint8_t* below = m_oDrawn.at(column, row + 1);
    const auto mean = [&](int i) {
        // A pixel takes four bytes, so i + 4 is the same colour one pixel further right. At x =
        // 10.25, column 10 counts for 0.75 and column 11 for 0.25.
        const auto mix = [&](const uint8_t* pixel) {
            return static_cast<float>(pixel[i]) * (1 - right) + static_cast<float>(pixel[i + 4]) * right;
        };
        return (mix(above) * (1 - down) + mix(below) * down) / 255;
    };
    return {mean(0), mean(1), mean(2)};
}

// The height must lie between 0 and kHighest, or red spills out of its eight bits. A height of 32
// gives 127, thus 0x7fff00. Green is full at any height, which tells even a height of 0 from empty
// ground.
uint32_t builtUpTo(float height) {
    return static_cast<uint32_t>(255 * height / kHighest) << 16 | 0xff00;
}

void drawRoofs(Brush& brush, const std::vector<Thing>& things) {
    for (const Thing& thing : things) {
        // Relies on the order of the kinds: houses come first and Bakery is the last of them.
        if (thing.kind > Thing::Bakery) continue;
        const auto at = [&thing](float x, float y) {
            // Corners are given as shares of the house's size from its foot, with negative y
            // further up the picture. A turned house is mirrored.
            return thing.foot + Point{thing.isTurned ? -x : x, y} * (0.95f * thing.size);
        };
        // From the eaves on both sides up to the ridge.
        const uint32_t eaves = builtUpTo(0.24f * thing.size);
        const uint32_t ridge = builtUpTo(0.5f * thing.size);
        if (thing.kind == Thing::InRow) {
            // Shears the roof along a slanting row: a corner moves down by rise times its x. The
            // whole roof gets one height, 0.36 of the size.
            const float rise = 0.53f * std::tan(static_cast<float>(thing.turn) * std::numbers::pi_v<float> / 180);
            brush
                .polygon({at(-0.18f, -0.11f - 0.18f * rise), at(0.22f, -0.11f + 0.22f * rise),
                          at(0.3f, -0.28f + 0.3f * rise), at(-0.3f, -0.28f - 0.3f * rise)})
                .fill(builtUpTo(0.36f * thing.size));
            continue;
        }
        // The two slopes share the ridge from (-0.29, -0.295) to (0.15, -0.075). Red climbs across
        // each from its eaves, so halfway up it stands for 0.37 of the size.
        brush.polygon({at(0, 0), at(-0.44f, -0.22f), at(-0.29f, -0.295f), at(0.15f, -0.075f)})
            .fillAlong(at(0, 0), eaves, at(0.15f, -0.075f), ridge);
        brush.polygon({at(0.3f, -0.15f), at(-0.14f, -0.37f), at(-0.29f, -0.295f), at(0.15f, -0.075f)})
            .fillAlong(at(0.3f, -0.15f), eaves, at(0.15f, -0.075f), ridge);
    }
}

void drawYards(Brush& brush, const std::vector<Thing>& things, uint32_t color) {
    for (const Thing& thing : things) {
        if (thing.kind > Thing::Bakery) continue;
        brush.ellipse(thing.foot - Point{0, thing.size * 0.15f}, thing.size * 0.62f, thing.size * 0.38f).fill(color);
    }
}

bool isTree(const Thing& thing) {
    // Also relies on the order of the kinds, from Oak to Cherry; bushes stand outside that range.
    return (thing.kind >= Thing::Oak && thing.kind <= Thing::Cherry) || thing.kind == Thing::Bush;
}

void shadeTrees(Brush& brush, const std::vector<Thing>& things) {
    constexpr uint32_t kShade = 0x1c4648;
    // The sun stands on the left: a crown's shadow lies beside its foot, and is darkest there.
    const auto lay = [&](float aside, Size reach, float opacity) {
        brush.soft(2, [&] {
            // The shadows are gathered into one shape and filled once, so that they don't darken
            // each other where crowns overlap.
            brush
                .gather([&] {
                    for (const Thing& thing : things) {
                        const float size = thing.size * (thing.kind == Thing::Poplar ? 0.6f : 1);
                        const Point middle = thing.foot + Point{aside, -0.03f} * size;
                        // The tested box reaches a full size to each side, well beyond the
                        // shadow's 0.36, so a tree just outside the picture still casts its soft
                        // edge into it.
                        if (isTree(thing) && brush.reaches({middle.x - size, middle.y - size, 2 * size, 2 * size}))
                            brush.ellipse(middle, reach.width * size, reach.height * size);
                    }
                })
                .fill(kShade, opacity);
        });
    };
    lay(0.2f, {0.36f, 0.13f}, 0.34f);
    lay(0.07f, {0.18f, 0.07f}, 0.3f);
}

land::Climate homeland(float farmed) {
    constexpr uint32_t kGrass[] = {0x42703a, 0x6c9446, 0x9aa454};
    constexpr land::Slope kCrops[] = {
        {0xd0b868, 0xa89450}, {0x8cb054, 0x648c40}, {0x947850, 0x6c5840}, {0x74985c, 0x4c7444}};
    // Whatever is not replaced below stays as climate 2 has it.
    land::Climate climate = land::climateOf(2);
    climate.farmed = farmed;
    // It has larger flowers of its own.
    climate.blooms = false;
    std::ranges::copy(kGrass, climate.country);
    std::ranges::copy(kCrops, climate.crops);
    return climate;
}

}  // namespace scenery
