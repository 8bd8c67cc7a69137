/*
 * Draws plants with a Brush in a space about 100 units wide, with y growing downwards, the stem
 * near x = 50 and the ground at about y = 90. No state is kept between calls, so what covers what
 * depends on the order of the brush calls alone: first the shadow on the ground, then wood, then
 * leaves or snow. Leafy trees and bushes share one routine for their foliage, while the snowy pine
 * stacks triangles and caps them one by one. The overloads without an ink pass on kLeaf.
 */
#include "sandbox/painter/Plants.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace plant {

namespace {

constexpr Ink kFrosted{0x7fa892, 0x3f6a5c, 0x1c3a35};
constexpr Ink kSnowy{0xffffff, 0xe4edf5, 0x8ba0b5};
constexpr Ink kCactus{0xa9c078, 0x6f8f4c, 0x35481f};
constexpr Ink kDry{0xf0d8a0, 0x8f6b45, 0x4a321c};
constexpr uint32_t kShadowOnSnow = 0x3c5a78;
constexpr uint32_t kShadow = 0x101a14;

/// Leaves in many small clumps that fill an ellipse: those towards the sun are light, and the lowest lie in the shade
/// of the others.
void crown(Brush& brush, Point middle, Size reach, const Ink& leaves) {
    brush.keepPlain();
    // Small trees have fewer of them.
    const int clumps = std::clamp(static_cast<int>(reach.width * reach.height * brush.pixels() * 0.05f), 18, 320);
    // Clumps shrink as their number grows, so their summed area stays about three times that of
    // the ellipse: 18 clumps get a size of 0.41, 320 get 0.098.
    const float size = 1.75f / std::sqrt(static_cast<float>(clumps));
    const uint32_t sunny = mixed(mixed(leaves.light, 0xfff0a0, 0.35f), leaves.middle, 0.2f);
    const struct {
        /// Only clumps that are so light get this colour.
        float least;
        // Scales the clumps of a layer. It falls from layer to layer, so a darker rim of the layer
        // beneath stays visible around each lighter clump.
        float share;
        uint32_t color;
    } layers[]{{-2, 1.06f, mixed(leaves.dark, 0x1c2a48, 0.25f)},
               {-0.62f, 1, mixed(leaves.dark, leaves.middle, 0.5f)},
               {-0.2f, 0.88f, leaves.middle},
               {0.16f, 0.74f, mixed(leaves.middle, leaves.light, 0.6f)},
               {0.44f, 0.5f, sunny}};
    // Layers must run from dark to light, as each is painted over the one before.
    for (const auto& layer : layers) {
        brush
            .gather([&] {
                for (int i = 0; i < clumps; ++i) {
                    // Turning by 2.4 radians, close to the golden angle, keeps successive clumps
                    // from lining up in spokes. The square root below spreads them evenly over the
                    // area instead of crowding them in the middle.
                    const float turn = static_cast<float>(i) * 2.4f;
                    const float out = std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(clumps));
                    const Point way{std::cos(turn) * out, std::sin(turn) * out};
                    // Up and to the left counts as light, and the sine adds some irregularity. The
                    // sum stays within about -1.23 and 1.23, so the first layer's limit of -2 lets
                    // every clump through. At the very top it is at least 0.45, which reaches even
                    // the sunny layer.
                    const float light = 0.3f * std::sin(static_cast<float>(i) * 1.7f) - 0.55f * way.x - 0.75f * way.y;
                    // The value doesn't depend on the layer, so a clump that passes here was also
                    // painted in all darker layers and never floats without shade beneath it.
                    if (light < layer.least) continue;
                    const float wide = size * layer.share * (1 + 0.2f * std::sin(static_cast<float>(i) * 3.1f));
                    // What is lighter lies nearer to the sun.
                    const Point lift = Point{-0.25f, -0.35f} * (size * (1 - layer.share));
                    brush.ellipse(middle + Point{(way.x + lift.x) * reach.width, (way.y + lift.y) * reach.height},
                                  wide * reach.width, wide * reach.height * 0.9f);
                }
            })
            .fill(layer.color);
    }
}

// A triangle 42 high. A lower foot makes it wider: a foot at 88 gives a half width of 31.36, one
// at 44 gives 21.68.
struct Tier {
    float foot;

    float half() const { return 12 + foot * 0.22f; }
    Point top() const { return {50, foot - 42}; }
};
// Lowest first, so that each tier is painted over the tip of the one below. Feet are 22 apart and
// tiers 42 high, which makes neighbours overlap by 20.
constexpr std::array kTiers{Tier{88}, Tier{66}, Tier{44}};

void tier(Brush& brush, const Tier& tier, const Ink& ink) {
    brush.polygon({{50 - tier.half(), tier.foot}, tier.top(), {50 + tier.half(), tier.foot}}).shade(ink, 2);
}

/// Its hem hangs in waves over the upper two thirds.
void cap(Brush& brush, const Tier& tier) {
    // The hem starts 26 below the tip of a 42 high triangle, where the slope has reached 26 / 42 =
    // 0.62 of the half width. Change one of these numbers and the corners of the snow leave the
    // edge of the tier.
    const float half = tier.half() * 0.62f;
    const float hem = tier.top().y + 26;
    brush
        .polygon({tier.top(),
                  {50 + half, hem},
                  {50 + half * 0.6f, hem + 4},
                  {50 + half * 0.25f, hem - 3},
                  {50 - half * 0.15f, hem + 5},
                  {50 - half * 0.55f, hem - 2},
                  {50 - half, hem + 2}})
        .fillDown(0xffffff, 0xe4edf5);
}

struct Branch {
    Point from;
    Point to;
    float width;
};

}  // namespace

void tree(Brush& brush) {
    tree(brush, kLeaf);
}

void pine(Brush& brush) {
    pine(brush, kLeaf);
}

void bush(Brush& brush) {
    bush(brush, kLeaf);
}

void tree(Brush& brush, const Ink& leaves) {
    brush.ellipse({62, 93}, 40, 7).fillOut(kShadow, kShadow, 0.55f, 0);
    brush.curve({{45, 60}, {46, 80}, {38, 95}, {38, 95}, {50, 92}, {62, 95}, {62, 95}, {55, 80}, {56, 60}})
        .fillAlong({42, 0}, kWood.light, {58, 0}, kWood.dark);
    // Comes after the trunk, whose upper end at y = 60 disappears behind the leaves reaching down
    // to about 75.
    crown(brush, {50, 42}, {38, 33}, leaves);
}

void pine(Brush& brush, const Ink& leaves) {
    brush.keepPlain();
    brush.ellipse({60, 94}, 32, 6).fillOut(kShadow, kShadow, 0.55f, 0);
    brush.box({46, 80, 8, 15}, 2).fillAlong({46, 0}, kWood.light, {54, 0}, kWood.dark);
    // Branches hang down in tiers, each over the one below it.
    constexpr int kBoughs = 6;
    // Counts down from 5 to 0, thus from the widest bough with its foot at 88 to the smallest with
    // its foot at 28.
    for (int i = kBoughs; i-- > 0;) {
        const float share = (static_cast<float>(i) + 1) / kBoughs;
        const float half = 7 + 24 * share;
        const float foot = 16 + 72 * share;
        const Point top{50, foot - 20 - 10 * share};
        std::vector<Point> hem{top};
        constexpr int kTips = 8;
        for (int tip = 0; tip <= kTips; ++tip) {
            const float x = 2 * static_cast<float>(tip) / kTips - 1;
            // The hem sags towards the middle, and even steps hang lower than odd ones, which
            // gives the jagged edge. The middle point ends at foot + 4, the two outer ones at foot
            // - 1. kTips has to be even for both ends to match.
            const float down = 5 * (1 - x * x) + (tip % 2 == 0 ? 3.0f : -2.5f);
            hem.push_back({50 + half * x, foot + down - 4});
        }
        brush.polygon(hem).fillAlong({50 - half, 0}, mixed(leaves.light, leaves.middle, 0.45f), {50 + half * 0.8f, 0},
                                     mixed(leaves.dark, 0x1c2a48, 0.2f));
        // A second coat over the same shape darkens it near the top, where the next bough
        // overhangs, and fades out towards the hem.
        brush.polygon(hem).fillAlong({0, top.y + 4}, leaves.dark, {0, foot - 4}, leaves.dark, 0.5f, 0);
    }
}

void bush(Brush& brush, const Ink& leaves) {
    brush.ellipse({58, 88}, 46, 10).fillOut(kShadow, kShadow, 0.5f, 0);
    crown(brush, {50, 66}, {42, 24}, leaves);
}

void bareTree(Brush& brush) {
    constexpr Branch kBranches[] = {{{50, 94}, {50, 48}, 6}, {{50, 60}, {24, 36}, 4},    {{50, 54}, {74, 28}, 4},
                                    {{50, 48}, {47, 14}, 4}, {{37, 48}, {32, 26}, 2.5f}, {{62, 41}, {82, 44}, 2.5f}};
    brush.ellipse({52, 94}, 28, 5).fill(kShadowOnSnow, 0.3f);
    for (const Branch& branch : kBranches) brush.path({branch.from, branch.to}).line(kWood.dark, branch.width + 2);
    // A separate pass after all the wider dark lines, so no outline cuts across the joints. The
    // extra width of 2 leaves a rim of 1 on either side.
    for (const Branch& branch : kBranches) brush.path({branch.from, branch.to}).line(kWood.middle, branch.width);
    for (const Branch& branch : kBranches) {
        // The width of 6 marks the upright trunk, which carries no snow. This must follow if the
        // trunk's width in the table changes.
        if (branch.width == 6) continue;
        // Moves the snow to the upper left side of the branch: by 1.2 and 2 for a width of 4. It
        // begins a fifth of the way along, clear of the joint.
        const Point above{-0.3f * branch.width, -0.5f * branch.width};
        brush.path({branch.from + (branch.to - branch.from) * 0.2f + above, branch.to + above})
            .line(0xffffff, branch.width / 2);
    }
}

void snowyPine(Brush& brush) {
    brush.ellipse({52, 95}, 28, 5).fill(kShadowOnSnow, 0.3f);
    brush.box({45, 78, 10, 18}, 2).shade(kWood, 2);
    // Each cap goes on before the next tier, which then hides its tip and leaves only the lower
    // part of the snow in view.
    for (const Tier& one : kTiers) {
        tier(brush, one, kFrosted);
        cap(brush, one);
    }
}

void snowyBush(Brush& brush) {
    brush.ellipse({54, 88}, 42, 11).fill(kShadowOnSnow, 0.25f);
    // The upper ball comes last and covers the seam between the lower two, whose centres are 42
    // apart with a radius of 23.
    for (const Point at : {Point{28, 72}, Point{70, 72}, Point{50, 58}}) brush.circle(at, 23).shade(kSnowy, 3);
}

void deadTree(Brush& brush) {
    constexpr std::array kTrunk{Point{46, 94}, Point{50, 72}, Point{44, 52}, Point{52, 30}};
    constexpr std::array kBranches{std::array{Point{46, 58}, Point{28, 48}, Point{26, 30}, Point{14, 20}},
                                   std::array{Point{48, 68}, Point{68, 56}, Point{70, 42}, Point{84, 34}},
                                   std::array{Point{50, 38}, Point{40, 24}, Point{42, 12}, Point{36, 4}},
                                   std::array{Point{52, 32}, Point{62, 22}, Point{60, 12}, Point{70, 6}}};
    brush.ellipse({54, 94}, 26, 5).fill(kDry.dark, 0.35f);
    // The dark pass for the whole tree precedes the lighter one, so branches and trunk merge
    // without lines between them.
    for (const auto& [color, more] : {std::pair{kDry.dark, 3.0f}, {kDry.middle, 0.0f}}) {
        for (const auto& branch : kBranches) brush.path(branch).line(color, 3.6f + more);
        brush.bend(kTrunk).line(color, 8 + more);
    }
}

void cactus(Brush& brush) {
    constexpr std::array kArms{std::array{Point{46, 66}, Point{24, 64}, Point{22, 38}},
                               std::array{Point{54, 54}, Point{76, 52}, Point{78, 24}}};
    brush.ellipse({56, 95}, 30, 5).fill(kDry.dark, 0.35f);
    for (const auto& arm : kArms) brush.bend(arm).line(kCactus.dark, 14).line(kCactus.middle, 10.5f);
    for (const auto& arm : kArms) brush.bend(arm).line(kCactus.light, 2, 0.7f);
    // Painted after the arms to hide their inner ends at x = 46 and 54, which lie inside the
    // body's span from 41 to 59.
    brush.box({41, 14, 18, 82}, 9).shade(kCactus, 2);
    for (const float x : {46.0f, 52.0f}) {
        for (const float y : steps(22, 88, 14)) brush.path({{x, y}, {x, y + 8}}).line(kCactus.light, 1.8f, 0.8f);
    }
}

void thorns(Brush& brush) {
    constexpr int kStrokes = 9;
    brush.ellipse({54, 90}, 40, 8).fill(kDry.dark, 0.3f);
    for (int i = 0; i < kStrokes; ++i) {
        // Runs from -44 to 44 with the middle stroke upright; the 4 is half of kStrokes - 1. The
        // more a stroke leans, the lower it ends: at y = 44 in the middle, at 74.8 on the outside.
        const float lean = (static_cast<float>(i) - 4) * 11;
        brush.path({{50, 90}, {50 + lean * 0.6f, 66 + std::abs(lean) * 0.2f}, {50 + lean, 44 + std::abs(lean) * 0.7f}})
            .line(i % 2 == 0 ? kDry.middle : 0xc99a5c, 5);
    }
}

}  // namespace plant
