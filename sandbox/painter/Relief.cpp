/*
 * Turns a rule for brightness into a film of light and shadow over what is already painted. Each
 * material gives lay a function that tells, for a point, how much brighter or darker it is than 0,
 * summed from the tone of its piece, its grain, its joints and, except for floorboards, its
 * rounded edges. Walls are measured straight on the page; floors first pass through lieDown, which
 * turns the page into depth.
 */
#include "sandbox/painter/Relief.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Hills.h"

namespace relief {

namespace {

/// From -1 to 1, with soft spots about as long as 1.
float rough(float x, float y) {
    // Built at the first call and then shared. As x and y are divided by the count, callers set
    // the size of the spots by scaling: 9 * x gives finer ones than 2.6 * x.
    constexpr int kCount = 64;
    static const Hills hills(kCount, kCount, 5);
    return hills.at(x / kCount, y / kCount);
}

/// Lays light where it tells more than 0, and darkness where it tells less. Lines thinner than a pixel need several
/// looks at each, from its upper edge to its lower one.
template <int kLooks = 1, class LightAt>
void lay(Brush& brush, const Rect& area, const LightAt& lightAt) {
    constexpr uint32_t kLit = 0xffe8c4;
    constexpr uint32_t kDark = 0x0c0810;
    brush.pixelwise(area, [&](const Affine& toBrush, Grain& picture) {
        for (int row = 0; row < picture.height; ++row) {
            for (int column = 0; column < picture.width; ++column) {
                const Point at =
                    toBrush.apply(Point{static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f});
                if (!area.contains(at)) continue;
                float sum = 0;
                for (int look = 0; look < kLooks; ++look) {
                    // One look falls on the middle of the pixel, at 0; four fall at -0.375,
                    // -0.125, 0.125 and 0.375 of its height.
                    const float down = (static_cast<float>(look) + 0.5f) / kLooks - 0.5f;
                    sum += lightAt(at + Point{toBrush.c * down, toBrush.d * down});
                }
                // The bounds keep the film from ever hiding the colour beneath it.
                const float light = std::clamp(sum / kLooks, -0.9f, 0.7f);
                const float cover = std::abs(light);
                const auto alpha = static_cast<uint32_t>(255 * cover);
                // The colour is scaled by the same cover as the alpha: a light of 0.5 gives alpha
                // 127 and half of each channel of kLit.
                picture.pixels[static_cast<size_t>(row * picture.width + column)] =
                    alpha << 24 | mixed(0, light > 0 ? kLit : kDark, cover);
            }
        }
    });
}

Point unit(Point way) {
    // The lower bound avoids a division by zero where the point is the lamp itself.
    return way * (1 / std::max(std::hypot(way.x, way.y), 0.001f));
}

/// How far it is to the edges of a stone or a board, on the left, above, on the right and below.
struct Edges {
    float left;
    float top;
    float right;
    float foot;

    float nearest() const { return std::min({left, top, right, foot}); }
    /// Round edges look to their own sides, as far as they reach in.
    float facing(Point light, float reach) const {
        // Each term is 1 at its edge and 0 from reach inwards. The signs make an edge bright when
        // the light lies on its side, and dark on the opposite one.
        const float across = smooth(reach, 0, right) - smooth(reach, 0, left);
        const float down = smooth(reach, 0, foot) - smooth(reach, 0, top);
        return across * light.x + down * light.y;
    }
};

float joint(const Edges& edges, float width) {
    // Darkest up to 0.3 of the width from the edge, then fading out until the full width.
    return -0.75f * smooth(width, 0.3f * width, edges.nearest());
}

}  // namespace

void stones(Brush& brush, const Rect& area, float course, Point light) {
    constexpr float kLong = 1.9f;
    lay(brush, area, [=](Point at) {
        const float high = (at.y - area.y) / course + 0.05f * rough(0.9f * at.x / course, 0.9f * at.y / course);
        const float row = std::floor(high);
        const float x = at.x / (kLong * course) + 0.5f * row + 40;
        // No two stones are equally long.
        const auto edgeAt = [row](float stone) {
            // An edge moves by at most a quarter of a stone. It depends on its number and row
            // alone, so both neighbours agree on it.
            return stone + 0.5f * (chance(static_cast<int>(stone), static_cast<int>(row), 3) - 0.5f);
        };
        float stone = std::floor(x);
        // As edges move so little, the first guess is wrong by one at most: at x 7.1 with edge 7
        // moved to 7.2, the point belongs to stone 6.
        stone += x < edgeAt(stone) ? -1.0f : x >= edgeAt(stone + 1) ? 1.0f : 0.0f;
        // Lengths are turned back into course heights, so upright and level joints look equally
        // thick.
        const Edges edges{(x - edgeAt(stone)) * kLong, high - row, (edgeAt(stone + 1) - x) * kLong, row + 1 - high};
        const float tone = 0.3f * (chance(static_cast<int>(stone), static_cast<int>(row), 7) - 0.5f);
        const float pits = 0.1f * rough(2.6f * at.x / course, 3.4f * at.y / course) +
                           0.08f * rough(9 * at.x / course, 11 * at.y / course);
        return tone + pits + 0.34f * edges.facing(unit(light - at), 0.2f) + joint(edges, 0.07f);
    });
}

void panels(Brush& brush, const Rect& area, float board, Point light) {
    lay(brush, area, [=](Point at) {
        const float x = (at.x - area.x) / board;
        const float number = std::floor(x);
        // Boards have no ends here: a 1 is too far away to make a joint or a rounded edge.
        const Edges edges{x - number, 1, number + 1 - x, 1};
        // Shifts the grain, so that neighbouring boards do not continue each other's.
        const float own = 9 * chance(static_cast<int>(number), 0, 4);
        const float bend = rough(x * 0.8f + own, 0.12f * at.y / board);
        const float fibres = 0.13f * std::sin(17 * x + 7 * bend + own) + 0.14f * rough(14 * x, 0.5f * at.y / board);
        const float tone = 0.26f * (chance(static_cast<int>(number), 1, 4) - 0.5f);
        return tone + fibres + 0.3f * edges.facing(unit(light - at), 0.1f) + joint(edges, 0.06f);
    });
}

namespace {

/// How a level ground is seen that ends far away: what lies across it is so far aside, and what runs away so deep.
Point lieDown(Point at, const Rect& area, Point end, float unit) {
    // Is 1 at the lower edge of the area and 0 at the height of the end, which must lie above the
    // area, or this divides by zero. At 0.5 a board is half as broad and the depth is 4.8 instead
    // of 2.4.
    const float near = (at.y - end.y) / (area.top() - end.y);
    return {(at.x - end.x) / (near * unit), 2.4f / near};
}

}  // namespace

void floorboards(Brush& brush, const Rect& area, Point end, float board) {
    lay(brush, area, [=](Point at) {
        const Point place = lieDown(at, area, end, board);
        const float number = std::floor(place.x);
        const float own = chance(static_cast<int>(number) + 90, 2, 4);
        // Each board is shifted by its own share, so the ends of the pieces do not form one line
        // across the floor.
        const float along = place.y * 0.8f + 3 * own;
        const float piece = std::floor(along);
        const Edges edges{place.x - number, 3 * (piece + 1 - along), number + 1 - place.x, 3 * (along - piece)};
        const float fibres = 0.1f * std::sin(13 * place.x + 5 * rough(place.x, 2 * place.y) + 9 * own) +
                             0.12f * rough(12 * place.x, 3 * place.y);
        const float tone = 0.26f * (chance(static_cast<int>(number) + 90, static_cast<int>(piece), 4) - 0.5f);
        return tone + fibres + joint(edges, 0.05f);
    });
}

void slabs(Brush& brush, const Rect& area, Point end, float slab) {
    // Depth is squeezed more and more towards the end, so the cross joints there get thinner than
    // a pixel and need four looks.
    lay<4>(brush, area, [=](Point at) {
        const Point place = lieDown(at, area, end, slab);
        const float deep = place.y * 1.1f;
        const float row = std::floor(deep);
        const float x = place.x + 0.5f * row;
        const float number = std::floor(x);
        const Edges edges{x - number, row + 1 - deep, number + 1 - x, deep - row};
        const float tone = 0.24f * (chance(static_cast<int>(number) + 90, static_cast<int>(row), 6) - 0.5f);
        const float pits = 0.12f * rough(4 * x, 4 * deep) + 0.08f * rough(15 * x, 15 * deep);
        return tone + pits + 0.2f * edges.facing({-0.6f, -0.8f}, 0.1f) + joint(edges, 0.05f);
    });
}

}  // namespace relief
