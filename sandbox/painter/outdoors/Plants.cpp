/*
 * Paints single plants from simple shapes in a square of 100 by 100 units, with y growing
 * downwards. Each starts with a flat shadow on the ground; body, light and snow follow, and later
 * shapes hide the joints of earlier ones. Leafy plants leave their growth to foliage::grow, while
 * the snowy and dry ones are built here from fixed points or, for the dead tree, by a bough that
 * calls itself.
 */
#include "sandbox/painter/outdoors/Plants.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/outdoors/Foliage.h"

using namespace ink;

namespace plant {

namespace {

constexpr Ink kFrosted{0x7fa892, 0x3f6a5c, 0x1c3a35};
constexpr Ink kSnowy{0xffffff, 0xe4edf5, 0x8ba0b5};
constexpr Ink kCactus{0xa9c078, 0x6f8f4c, 0x35481f};
constexpr Ink kDry{0xf0d8a0, 0x8f6b45, 0x4a321c};
constexpr uint32_t kShadowOnSnow = 0x3c5a78;
constexpr uint32_t kShadow = 0x101a14;

// A layer of the snowy pine, told by its lower edge alone: the lower it hangs, the wider it is. A
// foot of 88 gives a half width of 12 + 19.36 = 31.36 and a tip at 46.
struct Tier {
    float foot;

    float half() const { return 12 + foot * 0.22f; }
    Point top() const { return {50, foot - 42}; }
};
// From the lowest up, as they are painted: the tier at 66 has to cover the tip of the one at 88,
// which reaches up to 46.
constexpr std::array kTiers{Tier{88}, Tier{66}, Tier{44}};

void tier(Brush& brush, const Tier& tier, const Ink& ink) {
    brush.polygon({{50 - tier.half(), tier.foot}, tier.top(), {50 + tier.half(), tier.foot}}).shade(ink, 2);
}

/// Its hem hangs in waves over the upper two thirds.
void cap(Brush& brush, const Tier& tier) {
    // A tier is 42 high, so 26 below its tip it has 26 / 42, about 0.62, of its half width. That
    // puts the right corner of the snow on the slope; change both numbers together.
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
    brush.ellipse({62, 94}, 40, 7).fillOut(kShadow, kShadow, 0.55f, 0);
    foliage::grow(brush, foliage::Form::Broad, leaves);
}

void pine(Brush& brush, const Ink& leaves) {
    brush.ellipse({60, 95}, 32, 5).fillOut(kShadow, kShadow, 0.55f, 0);
    foliage::grow(brush, foliage::Form::Fir, leaves);
}

void bush(Brush& brush, const Ink& leaves) {
    brush.ellipse({58, 92}, 46, 8).fillOut(kShadow, kShadow, 0.5f, 0);
    foliage::grow(brush, foliage::Form::Bush, leaves);
}

void bareTree(Brush& brush) {
    constexpr Branch kBranches[] = {{{50, 94}, {50, 48}, 6}, {{50, 60}, {24, 36}, 4},    {{50, 54}, {74, 28}, 4},
                                    {{50, 48}, {47, 14}, 4}, {{37, 48}, {32, 26}, 2.5f}, {{62, 41}, {82, 44}, 2.5f}};
    brush.ellipse({52, 94}, 28, 5).fill(kShadowOnSnow, 0.3f);
    // All dark edges come before all the wood, or the edge of a later branch would cut across the
    // fork it grows from.
    for (const Branch& branch : kBranches) brush.path({branch.from, branch.to}).line(kWood.dark, branch.width + 2);
    for (const Branch& branch : kBranches) brush.path({branch.from, branch.to}).line(kWood.middle, branch.width);
    for (const Branch& branch : kBranches) {
        // The trunk is told by its width, so another branch of 6 would get no snow either.
        if (branch.width == 6) continue;
        const Point above{-0.3f * branch.width, -0.5f * branch.width};
        brush.path({branch.from + (branch.to - branch.from) * 0.2f + above, branch.to + above})
            .line(0xffffff, branch.width / 2);
    }
}

void snowyPine(Brush& brush) {
    brush.ellipse({52, 95}, 28, 5).fill(kShadowOnSnow, 0.3f);
    brush.box({45, 78, 10, 18}, 2).shade(kWood, 2);
    for (const Tier& one : kTiers) {
        tier(brush, one, kFrosted);
        cap(brush, one);
    }
}

void snowyBush(Brush& brush) {
    brush.ellipse({54, 88}, 42, 11).fill(kShadowOnSnow, 0.25f);
    for (const Point at : {Point{28, 72}, Point{70, 72}, Point{50, 58}}) brush.circle(at, 23).shade(kSnowy, 3);
}

namespace {

/// It bends, gets thinner and forks, up to its twigs. `Way` is its angle from the upright, and all of it is drawn so
/// much broader on both sides.
void bough(Brush& brush, Point from, float way, float length, float wide, float edge) {
    constexpr float kThinnest = 1.3f;
    const auto ahead = [](float angle) { return Point{std::sin(angle), -std::cos(angle)}; };
    // No two of them are alike.
    const float chance = std::sin(5.3f * from.x + 3.7f * from.y);
    // The bend hangs on the place alone and not on the edge, so both passes of deadTree grow the
    // same boughs.
    const float bent = way + 0.5f * chance;
    const Point knee = from + ahead(way) * (0.5f * length);
    const Point end = knee + ahead(bent) * (0.5f * length);
    const auto beside = [edge](float angle, float half) {
        return Point{std::cos(angle), std::sin(angle)} * (half + edge);
    };
    const Point foot = from - ahead(way) * (0.3f * wide);
    const Point atFoot = beside(way, 0.5f * wide);
    const Point atKnee = beside(0.5f * (way + bent), 0.42f * wide);
    const Point atEnd = beside(bent, 0.32f * wide);
    brush.polygon({foot - atFoot, knee - atKnee, end - atEnd, end + atEnd, knee + atKnee, foot + atFoot});
    // Tested after drawing, so the last twigs are painted too. The shrinking width ends the
    // recursion: along the wider side 9 becomes 5.76, 3.69, 2.36, 1.51 and 0.97.
    if (wide < kThinnest) return;
    bough(brush, end, bent - 0.5f + 0.2f * chance, 0.72f * length, 0.6f * wide, edge);
    bough(brush, end, bent + 0.45f + 0.25f * chance, 0.8f * length, 0.64f * wide, edge);
}

}  // namespace

void deadTree(Brush& brush) {
    brush.ellipse({54, 94}, 26, 5).fill(kDry.dark, 0.35f);
    // The first pass is 0.7 broader on both sides and stays visible as a dark rim around the
    // second.
    for (const auto& [color, edge] : {std::pair{kDry.dark, 0.7f}, {kDry.middle, 0.0f}})
        brush.gather([&, edge = edge] { bough(brush, {48, 95}, 0.06f, 30, 9, edge); }).fill(color);
}

void cactus(Brush& brush) {
    constexpr std::array kArms{std::array{Point{46, 66}, Point{24, 64}, Point{22, 38}},
                               std::array{Point{54, 54}, Point{76, 52}, Point{78, 24}}};
    brush.ellipse({56, 95}, 30, 5).fill(kDry.dark, 0.35f);
    // The arms begin at 46 and 54, within the trunk from 41 to 59, which is painted later and
    // hides their ends.
    for (const auto& arm : kArms) brush.bend(arm).line(kCactus.dark, 14).line(kCactus.middle, 10.5f);
    for (const auto& arm : kArms) brush.bend(arm).line(kCactus.light, 2, 0.7f);
    brush.box({41, 14, 18, 82}, 9).shade(kCactus, 2);
    for (const float x : {46.0f, 52.0f}) {
        for (const float y : steps(22, 88, 14)) brush.path({{x, y}, {x, y + 8}}).line(kCactus.light, 1.8f, 0.8f);
    }
}

void thorns(Brush& brush) {
    constexpr int kStrokes = 9;
    brush.ellipse({54, 90}, 40, 8).fill(kDry.dark, 0.3f);
    for (int i = 0; i < kStrokes; ++i) {
        // From -44 to 44. The last stroke runs from (50, 90) over (76.4, 74.8) to (94, 74.8),
        // while the middle one rises straight up to 44.
        const float lean = (static_cast<float>(i) - 4) * 11;
        brush.path({{50, 90}, {50 + lean * 0.6f, 66 + std::abs(lean) * 0.2f}, {50 + lean, 44 + std::abs(lean) * 0.7f}})
            .line(i % 2 == 0 ? kDry.middle : 0xc99a5c, 5);
    }
}

}  // namespace plant
