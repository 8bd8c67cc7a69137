/*
 * Works out height and colour for places in the open country and prints them with trees on top.
 * paint hands getSpot to a Terrain; there plough has the first say, and growGrass takes what it
 * turns down, while plant sets the trees afterwards. Fields and the clearing are compared on bent
 * ground, so both must go through bend, and clear has to come before paint to have an effect on
 * it. Chances are drawn from wrapped numbers, so that fields and trees repeat with the size.
 */
#include "sandbox/painter/land/LandGround.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/land/LandModels.h"

namespace land {

namespace {

constexpr int kHighest = 64;

/// The remainder that is never below 0.
int wrap(int value, int count) {
    // A plain % keeps the sign: -1 of 10 leaves -1, which becomes 9 here.
    return (value % count + count) % count;
}

}  // namespace

void Ground::clear(Point middle, Size reach) {
    const Point bent = bend(middle);
    // Reach counts from the middle to each side, so 50 by 40 clears 100 by 80. The box lies on
    // bent ground, where plough looks it up; a second call replaces the first.
    m_oClearing = {bent.x - reach.width, bent.y - reach.height, 2 * reach.width, 2 * reach.height};
}

Point Ground::bend(Point at) const {
    return at + Point{46 * wave(m_oBends, at + Point{300, 0}) + 90 * wave(m_oFolds, at),
                      50 * wave(m_oFolds, at + Point{0, 400}) + 26 * wave(m_oBends, at)};
}

// False leaves the spot untouched, so that growGrass starts from the same ground.
bool Ground::plough(Point at, Terrain::Spot& spot) const {
    constexpr int kRows = 13;
    constexpr int kColumns = 10;
    const Point bent = bend(at);
    const float y = bent.y * kRows / m_oSize.height;
    const int row = static_cast<int>(std::floor(y));
    const float x = bent.x * kColumns / m_oSize.width + chance(wrap(row, kRows), 0, 51);
    // Borders lie up to half a column late, so one step back is enough below: x = 4.2 before a
    // border at 4.3 belongs to column 3.
    const auto borderOf = [row](int column) {
        return static_cast<float>(column) + 0.5f * chance(wrap(column, kColumns), wrap(row, kRows), 52);
    };
    int column = static_cast<int>(std::floor(x));
    if (x < borderOf(column)) --column;
    // One place answers for the whole field, so it is farmed entirely or not at all.
    const Point middle{(static_cast<float>(column) + 0.7f) * m_oSize.width / kColumns,
                       (static_cast<float>(row) + 0.5f) * m_oSize.height / kRows};
    // With farmed at 0 the wave must reach 0.04, with -0.24 it must reach 0.28, and fewer fields
    // pass.
    if (wave(m_oFarms, middle) < 0.04f - m_oClimate.farmed || m_oClearing.contains(middle)) return false;
    const int field = wrap(column, kColumns) + kColumns * wrap(row, kRows);
    const float across = std::min(x - borderOf(column), borderOf(column + 1) - x) * m_oSize.width / kColumns;
    const float down = std::min(y - std::floor(y), std::ceil(y) - y) * m_oSize.height / kRows;
    // A hedge begins 2.6 from the border and has its full height from 1 on; each field adds its
    // own side.
    if (const float hedge = 2.6f - std::min(across, down); hedge > 0) {
        // Bushes side by side, here low and there high.
        const float tuft = 0.5f + 0.5f * std::sin(0.8f * at.x) * std::sin(0.9f * at.y);
        spot.height += (2.6f + 2.4f * tuft) * smooth(0, 1.6f, hedge);
        spot.color = mixed(m_oClimate.hedge.dark, m_oClimate.hedge.middle, tuft);
        return true;
    }
    const Slope& crop = m_oClimate.crops[static_cast<size_t>(chance(field, 1, 54) * 3.99f)];
    const bool isAcross = chance(field, 2, 54) < 0.4f;
    const float furrow = std::sin((isAcross ? bent.y : bent.x) * 1.25f);
    const float ripe = 0.5f + 0.35f * furrow + 0.5f * wave(m_oPatches, at);
    spot.color = mixed(spot.color, mixed(crop.bottom, crop.top, std::clamp(ripe, 0.0f, 1.0f)), 0.62f);
    spot.height += 0.3f * furrow;
    return true;
}

void Ground::growGrass(Point at, Terrain::Spot& spot) const {
    // One kind ends where the next one begins.
    const float dry = wave(m_oMoisture, at) + 0.2f * wave(m_oPatches, at) + 0.06f * wave(m_oRagged, at);
    const float high = smooth(0.26f, 0.29f, dry);
    const float damp = smooth(-0.26f, -0.29f, dry);
    const float blade = wave(m_oBlades, at);
    spot.height += 0.2f * blade;
    spot.color = mixed(spot.color, m_oClimate.country[2], 0.6f * high);
    spot.color = mixed(spot.color, m_oClimate.country[0], std::clamp(0.5f * damp + 0.12f * blade + 0.06f, 0.0f, 1.0f));
    // Here and there something blooms.
    const int x = static_cast<int>(at.x / 2);
    const int y = static_cast<int>(at.y / 2);
    // Colours change after 60 across, since x counts in twos: 130 gives 65, then 2. Without abs a
    // negative place would give a negative index.
    if (m_oClimate.blooms && chance(x, y, 55) > 0.9f && wave(m_oPatches, at + Point{99, 55}) > 0.34f)
        spot.color = m_oClimate.flowers[static_cast<size_t>(std::abs(x) / 30 % 3)];
}

Terrain::Spot Ground::getSpot(Point at) const {
    Terrain::Spot spot{.height = 10 + 12 * wave(m_oFolds, at) + 14 * wave(m_oPlateaus, at),
                       .color = m_oClimate.country[1]};
    if (m_oClimate.farmed <= -1 || !plough(at, spot)) growGrass(at, spot);
    return spot;
}

void Ground::plant(Terrain& terrain, const Rect& area) const {
    constexpr int kApart = 13;
    const int columns = static_cast<int>(m_oSize.width) / kApart;
    const int rows = static_cast<int>(m_oSize.height) / kApart;
    // Whole steps from edge to edge, or the trees at the seams would be cut.
    const Size apart{m_oSize.width / static_cast<float>(columns), m_oSize.height / static_cast<float>(rows)};
    // Trees whose feet stand outside can still reach in, so the steps begin 8 early and end 8
    // beyond the top, but 2 beyond the right.
    const auto first = [](float at, float step) { return static_cast<int>(std::floor(at / step)) - 8; };
    for (int row = first(area.y, apart.height); row < first(area.top(), apart.height) + 16; ++row) {
        for (int column = first(area.x, apart.width); column < first(area.right(), apart.width) + 10; ++column) {
            const int x = wrap(column, columns);
            const int y = wrap(row, rows);
            const Point at{(static_cast<float>(column) + chance(x, y, 61)) * apart.width,
                           (static_cast<float>(row) + chance(x, y, 62)) * apart.height};
            const float wood = wave(m_oWoods, at) + 0.5f * wave(m_oPatches, at);
            const float luck = chance(x, y, 63);
            // In a copse 85 of 100 steps bear a tree, elsewhere 6 of 1000.
            if (luck > (wood > 0.42f ? 0.85f : 0.006f)) continue;
            const float size = 0.8f + 0.4f * chance(x, y, 64);
            const bool isPointed = wave(m_oSteepness, at) + 0.3f * chance(x, y, 65) > 0.3f;
            terrain.grow(model::tree(m_oClimate, at, size, isPointed, chance(x, y, 66)));
        }
    }
}

void Ground::paint(Brush& brush, const Rect& area) const {
    Terrain terrain(
        area, kHighest, [this](Point at) { return getSpot(at); }, Terrain::finenessFor(brush.pixels()));
    // Trees have to be grown before look makes the picture.
    plant(terrain, area);
    brush.box(area).print(terrain.look(m_oClimate.light), area);
}

}  // namespace land
