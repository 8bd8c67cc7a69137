/*
 * Works out how much lighter or darker a surface is at one place, as a small number around 0.
 * unroll turns a place in space into flat measures along and up the surface, and roughen hands
 * them to the pattern of the matter. The patterns mix a tone for each cell from odd with softer
 * changes from grain. Leaves take the place itself instead of the flat measures.
 */
#include "sandbox/painter/buildings/Patterns.h"

#include <cmath>

#include "sandbox/painter/Numbers.h"

namespace diorama {

float odd(float x, float y, int seed) {
    return chance(static_cast<int>(std::floor(x)), static_cast<int>(std::floor(y)), seed) - 0.5f;
}

float rest(float value) {
    return value - std::floor(value);
}

float grain(float x, float y, int seed) {
    // Values sit at the four whole-numbered corners. Neighbouring cells share them, so the blend
    // has no seams.
    const float column = std::floor(x);
    const float row = std::floor(y);
    const float across = smooth(0, 1, x - column);
    const float upper = std::lerp(odd(column, row, seed), odd(column + 1, row, seed), across);
    const float lower = std::lerp(odd(column, row + 1, seed), odd(column + 1, row + 1, seed), across);
    return std::lerp(upper, lower, smooth(0, 1, y - row));
}

namespace {

/// Hewn stones with joints in between: the light catches their upper edges.
float layStones(Point at) {
    constexpr Size kStone{4.2f, 2.3f};
    const float row = std::floor(at.y / kStone.height);
    // Each row shifts by half a stone and a little more by chance, so that joints don't run
    // through.
    const float column = at.x / kStone.width + 0.5f * row + 0.3f * odd(row, 0, 5);
    const float up = rest(at.y / kStone.height);
    const float along = rest(column);
    const float tone = 0.13f * odd(column, row, 7) + 0.08f * grain(at.x, at.y, 2);
    // Joints take 0.12 of a height of 2.3 and 0.06 of a width of 4.2, about 0.27 and 0.25, so both
    // look equally broad.
    if (up < 0.12f || along < 0.06f) return tone - 0.17f;
    return tone + (up > 0.84f ? 0.07f : 0) - (up < 0.26f ? 0.05f : 0);
}

/// Each row of tiles ends in round edges, which shade the row below.
float layTiles(Point at) {
    constexpr Size kTile{1.7f, 1.6f};
    const auto edge = [&](float row) {
        const float along = 2 * rest(at.x / kTile.width + 0.5f * row) - 1;
        return row + 0.3f * along * along;
    };
    float row = std::floor(at.y / kTile.height);
    const float high = at.y / kTile.height;
    // Between two tiles the edge lies 0.3 higher than in their middles, and what is under it
    // belongs to the row below. At 3.2 beside a tile of row 3 the edge is 3.3, so row 2 is taken.
    if (high < edge(row)) row -= 1;
    const float column = at.x / kTile.width + 0.5f * row;
    const float up = high - edge(row);
    const float tone = 0.26f * odd(column, row, 7) + 0.26f * grain(at.x / 8, at.y / 6, 4);
    return tone + 0.1f * smooth(0.35f, 0.05f, up) - 0.24f * smooth(0.62f, 0.95f, up);
}

float layPlanks(Point at) {
    constexpr float kPlank = 1.5f;
    const float tone = 0.16f * odd(at.x / kPlank, 0, 8) + 0.1f * grain(at.x * 3, at.y / 3, 6);
    return rest(at.x / kPlank) < 0.13f ? tone - 0.2f : tone;
}

/// Bundles in thick rows, whose ends hang over.
float layStraw(Point at) {
    constexpr float kRow = 4;
    const float up = rest((at.y + 0.5f * grain(at.x, 0, 3)) / kRow);
    return 0.5f * grain(at.x * 2.4f, at.y * 0.5f, 6) + 0.12f * smooth(0.3f, 0, up) - 0.3f * smooth(0.6f, 1, up);
}

/// Leaves stand out from each other in tufts.
float growLeaves(Diorama::Place at) {
    // Its rows lean, so that no leaf lies above another.
    const Point flat{0.94f * at.x + 0.34f * at.up + 0.35f * at.near, 0.94f * at.up - 0.34f * at.x + 0.3f * at.near};
    return 0.3f * grain(0.7f * flat.x, 0.7f * flat.y, 5) + 0.5f * odd(1.5f * flat.x, 1.9f * flat.y, 11);
}

}  // namespace

Point unroll(Diorama::Place at, Diorama::Place out, float thick) {
    const float level = std::hypot(out.x, out.near);
    // What looks almost straight up has no direction to measure along, and its level is too small
    // to divide by.
    if (level < 0.1f) return {at.x, at.near};
    // Round bodies measure the arc, flat ones the horizontal distance. A slope is longer than it
    // is high, hence the division below: at a level of 0.6, a height of 3 becomes 5.
    const float along = thick > 0 ? std::atan2(out.near, out.x) * thick : (at.near * out.x - at.x * out.near) / level;
    return {along, at.up / level};
}

float roughen(Diorama::Matter::Kind kind, Place at, Point flat) {
    using enum Diorama::Matter::Kind;
    switch (kind) {
        case Stones:
            return layStones(flat);
        case Tiles:
            return layTiles(flat);
        case Straw:
            return layStraw(flat);
        case Planks:
            return layPlanks(flat);
        case Leaves:
            return growLeaves(at);
        case Rock:
            return 0.07f * std::sin(at.up * 0.7f + 1.3f * std::sin(at.x * 0.21f)) +
                   0.12f * odd(at.x * 0.35f + at.up * 0.1f, at.up * 0.2f, 9) +
                   0.3f * grain(0.9f * flat.x, 0.3f * flat.y, 7) + 0.2f * grain(2.2f * flat.x, 0.9f * flat.y, 8);
        case Plain:
            return 0.07f * grain(at.x / 3 + at.near / 4, at.up / 3, 3);
        default:
            return 0;
    }
}

bool isLead(Point flat) {
    // Upright strips reach 0.1 of a pane to either side of its border, 0.22 in total, which
    // matches 0.16 of the height of 1.4.
    return std::abs(rest(flat.x / kPane.width) - 0.5f) > 0.4f || rest(flat.y / kPane.height) < 0.16f;
}

bool isGap(Point flat) {
    return rest(flat.x / kRafter) > 0.26f && rest(flat.y / 4.6f) > 0.14f;
}

}  // namespace diorama
