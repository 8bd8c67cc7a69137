/*
 * Draws trees and bushes as small models of trunks and balls of leaves, and prints them into a box
 * of 100 by 100. The named functions choose a form and its colours and pass them to grow. That
 * looks for a finished picture under a key made of form, colours, sharpness and season, and gives
 * draw as the way to make one. So whatever changes the look of a tree must be part of that key.
 */
#include "sandbox/painter/outdoors/Foliage.h"

#include <fmt/format.h>

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Models.h"

using namespace diorama;

namespace foliage {

namespace {

// Light, middle and dark, in this order.
constexpr Ink kLeaves[] = {{0xb4d452, 0x62983a, 0x20442a},
                           {0x98c44e, 0x4c8838, 0x183c28},
                           {0xd8c04c, 0x92942e, 0x384420},
                           {0x84b84e, 0x3e7c38, 0x143626}};
constexpr Matter kBark{{0xb88c60, 0x74502f, 0x2c1a10}, Kind::Rock};
/// Where they stand.
constexpr Point kGround{50, 95};

const Ink& leavesOf(int number) {
    // Numbers beyond the last start over, so 5 gives the same leaves as 1. A negative one stays in
    // range too, since -1 gives the last.
    return kLeaves[static_cast<size_t>(number) % std::size(kLeaves)];
}

void growBroad(Diorama& art, const Matter& leaves) {
    art.round({0, 0, 0}, 4.6f, {-1, 0, 40}, 3, kBark);
    // Two boughs leave the trunk at a height of 26 and end at 54 inside the outer balls of leaves,
    // which would otherwise seem to float.
    for (const float x : {-17.0f, 16.0f}) art.round({0, 0, 26}, 2.4f, {x, 2, 54}, 1, kBark);
    for (const auto& [at, size] :
         Sizes{{{0, -6, 78}, 25}, {{-21, 0, 62}, 19}, {{21, 0, 64}, 19}, {{-7, 12, 58}, 18}, {{11, 12, 55}, 16}})
        art.crown(at, Place{1, 0.9f, 0.82f} * size, leaves);
}

void growSlender(Diorama& art, const Matter& leaves) {
    art.round({0, 0, 0}, 2.6f, {0, 0, 30}, 2, kBark);
    // Stretched to 1.3 of their width, the balls overlap and make one column: the first ends at
    // about 53, and the second begins below 37.
    for (const auto& [at, size] : Sizes{{{0, 0, 36}, 13}, {{1, 0, 56}, 15}, {{-1, 0, 76}, 12}, {{0, 0, 94}, 7}})
        art.crown(at, Place{1, 1, 1.3f} * size, leaves);
}

void growBush(Diorama& art, const Matter& leaves) {
    // It needs no trunk, because the lowest leaves reach the ground: 14 - 0.8 * 20 = -2.
    for (const auto& [at, size] : Sizes{{{-18, -8, 14}, 20}, {{17, -8, 13}, 20}, {{0, -12, 24}, 22}, {{2, -2, 12}, 18}})
        art.crown(at, Place{1, 0.8f, 0.8f} * size, leaves);
}

/// Its boughs hang down in tiers.
void growFir(Diorama& art, const Matter& leaves) {
    art.round({0, 0, 0}, 3.4f, {0, 0, 22}, 2.6f, kBark);
    constexpr int kTiers = 7;
    for (int i = 0; i < kTiers; ++i) {
        const float share = static_cast<float>(i) / kTiers;
        // The lowest tier is 33 wide to each side. The share ends at 6/7 and not at 1, so the top
        // one still has about 5.
        const float wide = 31 * std::pow(1 - share, 1.2f) + 2;
        art.crown({0, 0, 18 + 88 * share}, {wide, wide, 5 + 6 * share}, leaves);
    }
}

/// Light and loose, on a thin white trunk.
void growBirch(Diorama& art, const Matter& leaves) {
    constexpr Matter kWhiteBark{{0xfff8ec, 0xdcd0c4, 0x84787c}};
    art.round({0, 0, 0}, 3, {2, 0, 78}, 1.6f, kWhiteBark);
    // Short dark rings, a little thicker than the tapering trunk at their height, so they show as
    // marks on the white bark.
    for (const float up : {9.0f, 19.0f, 30.0f}) art.round({0.6f, 0.6f, up}, 3, {0.6f, 0.6f, up + 2}, 2.9f, kBark);
    for (const auto& [at, size] :
         Sizes{{{-11, 0, 46}, 12}, {{12, 2, 52}, 13}, {{-9, 4, 66}, 13}, {{9, -2, 74}, 13}, {{0, 0, 88}, 12}})
        art.crown(at, Place{1, 0.9f, 1.1f} * size, leaves);
}

Grain draw(const Brush& brush, Form form, const Ink& ink, float pixels) {
    Diorama art;
    art.followSeason(brush);
    const Matter leaves{{mixed(ink.light, 0xfff08c, 0.3f), ink.middle, ink.dark}, Kind::Leaves};
    switch (form) {
        case Form::Broad:
            growBroad(art, leaves);
            break;
        case Form::Slender:
            growSlender(art, leaves);
            break;
        case Form::Bush:
            growBush(art, leaves);
            break;
        case Form::Fir:
            growFir(art, leaves);
            break;
        case Form::Birch:
            growBirch(art, leaves);
            break;
    }
    // Puts the foot of the trunk at kGround within the box.
    return art.drawAlone({-kGround.x, -kGround.y, 100, 100}, pixels);
}

}  // namespace

void grow(Brush& brush, Form form, const Ink& inSummer) {
    constexpr Ink kFrost{0xf4f8ff, 0xc4d2e8, 0x7488b0};
    // Firs keep their needles in winter. All others turn to frost whatever their colours were, so
    // kinds that differ by colour alone then share one picture.
    const Ink& leaves = brush.isWinter() && form != Form::Fir ? kFrost : inSummer;
    constexpr float kFinest = 4;
    // Doubles until it is enough, up to 4: a brush with 1.3 gets 2, and one with 10 gets 4. Using
    // the brush's own number would need a new picture for each zoom.
    float pixels = 0.5f;
    while (pixels < brush.pixels() && pixels < kFinest) pixels *= 2;
    // Woods have many alike, at few sizes.
    const auto tree = models::find(fmt::format("tree {} {} {} {} {} {}", static_cast<int>(form), leaves.light,
                                               leaves.middle, leaves.dark, pixels, brush.isWinter()),
                                   [&] { return draw(brush, form, leaves, pixels); });
    brush.keepPlain();
    brush.box({0, 0, 100, 100}).print(*tree, {0, 0, 100, 100});
}

void broad(Brush& brush, int number) {
    grow(brush, Form::Broad, leavesOf(number));
}

void slender(Brush& brush, int number) {
    grow(brush, Form::Slender, leavesOf(number));
}

void bush(Brush& brush, int number) {
    grow(brush, Form::Bush, leavesOf(number));
}

void fir(Brush& brush) {
    grow(brush, Form::Fir, {0x74a468, 0x346c50, 0x123434});
}

void birch(Brush& brush) {
    grow(brush, Form::Birch, {0xd4e078, 0x94b048, 0x405c30});
}

void cherry(Brush& brush) {
    // The broad tree with blossoms for leaves, so in winter it looks just like that one.
    grow(brush, Form::Broad, {0xfff0ec, 0xeebcc0, 0x946078});
}

}  // namespace foliage
