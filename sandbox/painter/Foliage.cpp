/*
 * Paints trees and bushes from crowns that are worked out pixel by pixel. Each crown is a heap of
 * round tufts lit from the upper left; the first call for a shape makes its pictures, and later
 * calls only print them. A trunk, where there is one, is painted as a plain shape before the crown
 * that hides its upper end.
 */
#include "sandbox/painter/Foliage.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Hills.h"

using namespace ink;

namespace foliage {

namespace {

/// From the side in the sun to the one away from it.
constexpr Ink kLeaves[] = {{0xc2c860, 0x6c8c40, 0x24412e},
                           {0xa4b858, 0x55803e, 0x1d3a2c},
                           {0xd2bc5c, 0x8a8a3c, 0x35432a},
                           {0x88a858, 0x46703e, 0x18342a}};
// Taken from the table, so a new kind of leaves needs only a new row above.
constexpr int kKinds = static_cast<int>(std::size(kLeaves));

/// A tuft of leaves, in shares of the crown it belongs to; the last way goes towards the viewer.
struct Tuft {
    // Counted from the middle of the crown, whose edges lie at -1 and 1.
    Point middle;
    float near;
    float radius;
};

std::vector<Tuft> growTufts(int count, int seed) {
    std::vector<Tuft> tufts;
    for (int i = 0; i < count; ++i) {
        // Each tuft is 2.4 radians further round than the last, close to the golden angle, so they
        // never line up. The root in the next line spreads them evenly over the disc: of 14 tufts
        // the first is 0.13 from the middle, the last 0.69.
        const float turn = static_cast<float>(i) * 2.4f + static_cast<float>(seed);
        const float out = 0.7f * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
        tufts.push_back({{std::cos(turn) * out, std::sin(turn) * out},
                         0.8f * std::sqrt(1 - out * out),
                         0.2f + 0.1f * chance(i, seed, 1)});
    }
    return tufts;
}

uint32_t colorOf(const Ink& leaves, float light) {
    const std::array colors{mixed(leaves.dark, 0x141c38, 0.4f), leaves.dark, leaves.middle, leaves.light,
                            mixed(leaves.light, 0xfff0a8, 0.6f)};
    // Staying below 1 keeps low at 3 or less, so that low + 1 is still one of the five colours. A
    // light of 0.5 gives exactly leaves.middle.
    const float at = std::clamp(light, 0.0f, 0.999f) * (colors.size() - 1);
    const auto low = static_cast<size_t>(at);
    return mixed(colors[low], colors[low + 1], at - static_cast<float>(low));
}

/// A crown that fills so many pixels.
Grain model(int width, int height, int tufts, int kind) {
    constexpr Point kSun{-0.62f, -0.6f};
    constexpr float kSunNear = 0.5f;
    const std::vector<Tuft> all = growTufts(tufts, kind);
    Grain picture{width, height, {}};
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const Point at{2 * (static_cast<float>(x) + 0.5f) / static_cast<float>(width) - 1,
                           2 * (static_cast<float>(y) + 0.5f) / static_cast<float>(height) - 1};
            // Halving the whole numbers gives four neighbouring pixels the same value. It frays
            // the edges of the tufts and also varies their brightness.
            const float leaf = chance(x / 2, y / 2, kind) - 0.5f;
            float nearest = -1;
            float light = 0;
            float cover = 0;
            for (const Tuft& tuft : all) {
                const Point way = (at - tuft.middle) / (tuft.radius * (1 + 0.35f * leaf));
                const float out = way.x * way.x + way.y * way.y;
                if (out >= 1) continue;
                // Its edge runs through pixels.
                cover = std::max(cover, (1 - std::sqrt(out)) * tuft.radius * static_cast<float>(width) / 2);
                const float bulge = std::sqrt(1 - out);
                const float near = tuft.near + tuft.radius * bulge;
                // Of overlapping tufts the one nearest to the viewer gives the light. The cover is
                // taken before this, so that hidden tufts still count towards it.
                if (near <= nearest) continue;
                nearest = near;
                light = way.x * kSun.x + way.y * kSun.y + bulge * kSunNear;
            }
            // All of it is round, too, and between the tufts it is dark.
            const float whole = at.x * kSun.x + at.y * kSun.y;
            const float deep = std::max(0.95f - nearest, 0.0f);
            const uint32_t color =
                colorOf(kLeaves[kind], 0.36f + 0.26f * light + 0.34f * whole - 0.3f * deep + 0.2f * leaf);
            const auto alpha = static_cast<uint32_t>(255 * std::min(cover, 1.0f));
            // The colour is scaled by its own alpha before it is stored, and the rows go from top
            // to bottom.
            picture.pixels.push_back(alpha << 24 | mixed(0, color, static_cast<float>(alpha) / 255));
        }
    }
    return picture;
}

/// Of each kind one for trees that are painted large, and one for small ones.
template <int width, int height, int tufts>
void print(Brush& brush, const Rect& area, int number) {
    // Each set of template arguments has its own pictures, made at its first use: two sizes of
    // every kind.
    static const std::array crowns = [] {
        std::array<std::array<Grain, kKinds>, 2> made;
        for (int kind = 0; kind < kKinds; ++kind) {
            made[0][static_cast<size_t>(kind)] = model(width / 2, height / 2, tufts / 2, kind);
            made[1][static_cast<size_t>(kind)] = model(width, height, tufts, kind);
        }
        return made;
    }();
    // The large picture is taken once the area is wider than 0.6 of it on the screen: for 112 that
    // is above 67.2 pixels. The number must not be negative, as its remainder becomes an index.
    const bool isLarge = area.width * brush.pixels() > width * 0.6f;
    brush.box(area).print(crowns[isLarge ? 1 : 0][static_cast<size_t>(number % kKinds)], area);
}

void trunk(Brush& brush, float top) {
    brush.polygon({{46, top}, {54, top}, {55, 88}, {60, 96}, {50, 94}, {40, 96}, {45, 88}})
        .fillAlong({43, 0}, 0xa8784c, {57, 0}, 0x3a2420);
}

}  // namespace

void broad(Brush& brush, int number) {
    // The crown reaches down to y = 80, so the trunk's upper end at 60 is well hidden in it. The
    // slender crown ends at 90 and its trunk begins at 80.
    trunk(brush, 60);
    print<112, 96, 34>(brush, {6, 4, 88, 76}, number);
}

void slender(Brush& brush, int number) {
    trunk(brush, 80);
    print<48, 110, 30>(brush, {31, 0, 38, 90}, number);
}

void bush(Brush& brush, int number) {
    print<72, 48, 14>(brush, {6, 38, 88, 58}, number);
}

}  // namespace foliage
