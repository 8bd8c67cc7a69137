/*
 * Paints farms, herds, orchards and hamlets in the materials of a given Style. The small helpers
 * add trees, beasts and fences to a Diorama, which starts with the style's snow and is painted
 * when it is complete. Smoke goes straight onto the brush, so it has to follow that painting, and
 * its place is set by hand to suit the house beneath it. The hamlet is twice as wide and consists
 * of two such models side by side.
 */
#include "sandbox/painter/land/Farmsteads.h"

#include <utility>

#include "sandbox/painter/Brush.h"

using namespace ink;
using namespace diorama;

namespace land::farmstead {

namespace {

constexpr Matter kWool{{0xffffff, 0xdcd8cc, 0x807868}, Kind::Leaves};
constexpr Matter kBoards{{0xc89868, 0x8a5c38, 0x38200e}, Kind::Planks};
constexpr Matter kHay{{0xffe08a, 0xcc9c48, 0x6a4818}, Kind::Leaves};

/// Lies so high that a castle may stand before it.
constexpr Point kBehind{50, 64};

/// Drifts to the right as it rises.
void smoke(Brush& brush, Point chimney) {
    brush.soft(3, [&] {
        // The puffs climb evenly but drift with the square of their step, which bends the plume.
        // The last, at i = 4, lies 6.4 to the right and 16 up, with a radius of 5.4 and an opacity
        // of 0.26.
        for (int i = 0; i < 5; ++i) {
            const auto up = static_cast<float>(i);
            brush.circle(chimney + Point{0.4f * up * up, -4 * up}, 2.2f + 0.8f * up).fill(0xf6f2ec, 0.62f - 0.09f * up);
        }
    });
}

void trees(Diorama& art, const Style& style, Sizes all) {
    for (const auto& [foot, size] : all) tree(art, foot, size, style.leaves);
}

/// Grazes with its head to the right.
void beast(Diorama& art, Place foot, float size, const Matter& coat, const Matter& head) {
    // All measures are shares of the beast's size, so cattle and sheep come from the same model.
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up} * size; };
    // The legs end at 0.7, inside the body, whose underside lies at about 0.5 there, so no gap
    // shows between them. They share the colour of the head.
    for (const float x : {-0.5f, 0.5f}) art.round(at(x, 0.2f, 0), 0.13f * size, at(x, 0.2f, 0.7f), 0.15f * size, head);
    art.ball(at(0, 0, 1), Place{1, 0.62f, 0.62f} * size, coat);
    art.ball(at(1.1f, 0.3f, 1), Place{0.42f, 0.32f, 0.38f} * size, head);
}

/// Before and behind them, with a gate at the right.
void paddock(Diorama& art) {
    const Place corners[] = {{36, -18, 0}, {-34, -22, 0}, {-44, 14, 0}, {20, 26, 0}};
    // Joins each corner to the one before it and never closes the ring: the open side between the
    // last corner and the first is the gate.
    for (size_t i = 1; i < std::size(corners); ++i) paling(art, corners[i - 1], corners[i]);
}

}  // namespace

void farm(Brush& brush, const Style& style) {
    Diorama art(style.snow);
    house(art, {-16, -10, 0}, {26, 16, 11}, 14, kPlaster, style.roofs[0]);
    // The chimney. Whoever moves it must move the smoke at the end of the method as well, since
    // nothing ties the two together.
    art.block({-22, -12, 12}, {4, 4, 13}, kWall, 14);
    house(art, {21, -4, 0}, {27, 17, 10}, -24, kBoards, style.roofs[1]);
    // A haystack is a stout drum, 4 units high, under a cone that takes over its upper radius of
    // 4.2.
    for (const Place foot : {Place{3, 13, 0}, Place{14, 19, 0}}) {
        art.round(foot, 4.6f, foot + Place{0, 0, 4}, 4.2f, kHay);
        art.round(foot + Place{0, 0, 4}, 4.2f, foot + Place{0, 0, 9}, 0.3f, kHay);
    }
    for (const float x : {-36.0f, -28.0f, -20.0f}) art.block({x, 15, 0}, {4, 16, 2.4f}, style.crop, -8);
    // Both fences share the corner at -42 and 28, and enclose the field strips on the left and in
    // front.
    paling(art, {-44, 6, 0}, {-42, 28, 0});
    paling(art, {-42, 28, 0}, {-8, 30, 0});
    trees(art, style, {{{-36, -16, 0}, 15}, {{40, -16, 0}, 13}, {{41, 12, 0}, 10}});
    art.paint(brush, kBehind);
    smoke(brush, kBehind + Point{-22, -32});
}

void cattle(Brush& brush, const Style& style) {
    constexpr Matter kRed{{0xd08c5c, 0x944e30, 0x40200f}};
    constexpr Matter kPied{{0xfffaf0, 0xe0d2c0, 0x80705e}};
    Diorama art(style.snow);
    paddock(art);
    tree(art, {-24, -14, 0}, 17, style.leaves);
    // The coat differs from beast to beast, but head and legs are red on the pied ones too.
    for (const auto& [foot, coat] : {std::pair{Place{2, -10, 0}, kPied},
                                     {{24, -3, 0}, kRed},
                                     {{-26, 6, 0}, kRed},
                                     {{-3, 9, 0}, kPied},
                                     {{17, 16, 0}, kRed}})
        beast(art, foot, 6.4f, coat, kRed);
    art.paint(brush, kBehind);
}

void flock(Brush& brush, const Style& style) {
    Diorama art(style.snow);
    for (const Place foot : {Place{-30, -12, 0},
                             {-12, -20, 0},
                             {-15, -4, 0},
                             {4, -9, 0},
                             {22, -17, 0},
                             {-28, 10, 0},
                             {-5, 11, 0},
                             {13, 6, 0},
                             {30, 2, 0},
                             {19, 21, 0}})
        beast(art, foot, 4.8f, kWool, {kCoal});
    tree(art, {40, -18, 0}, 15, style.leaves);
    art.paint(brush, kBehind);
}

void orchard(Brush& brush, const Style& style) {
    constexpr Matter kApples{{0xff8a68, 0xd03a28, 0x5c120c}};
    Diorama art(style.snow);
    for (const float near : {-20.0f, 0.0f, 20.0f}) {
        for (const float x : {-34.0f, -14.0f, 6.0f, 26.0f}) {
            // Rows are shifted by their nearness, so the orchard stands aslant: the rear row
            // begins at -38.8, the front row at -29.2.
            const Place foot{x + 0.24f * near, near, 0};
            tree(art, foot, 13, style.leaves);
            // Three apples hang 5.6 units before the trunk, where the leaves don't hide them. The
            // factor of 0.6 lifts them from left to right: at -3.6 one hangs 6.84 high, at 4 it is
            // 11.4.
            for (const float side : {-3.6f, 0.6f, 4.0f})
                art.ball(foot + Place{1.3f * side, 5.6f, 9 + 0.6f * side}, {1.2f, 1.2f, 1.2f}, kApples);
        }
    }
    art.paint(brush, kBehind);
}

void hamlet(Brush& brush, const Style& style) {
    Diorama barn(style.snow);
    for (const auto& [foot, size] : {std::pair{Place{-26, 16, 0}, Place{32, 20, 3}}, {{12, 20, 0}, {30, 16, 3}}})
        barn.block(foot, size, style.crop, -6);
    house(barn, {2, -10, 0}, {36, 22, 15}, -12, kBoards, style.roofs[0]);
    trees(barn, style, {{{-34, -10, 0}, 17}, {{-20, -20, 0}, 13}, {{30, 4, 0}, 9}});
    paling(barn, {-4, 31, 0}, {30, 31, 0});
    // The barn's model is painted before the homes, so where the two pictures meet, the homes lie
    // on top.
    barn.paint(brush, kFoot);

    Diorama homes(style.snow);
    house(homes, {-28, -16, 0}, {22, 14, 10}, 10, kPlaster, style.roofs[0]);
    house(homes, {0, -20, 0}, {19, 13, 9}, -8, kPlaster, style.roofs[1]);
    house(homes, {25, -10, 0}, {22, 14, 10}, -26, kPlaster, style.roofs[0]);
    house(homes, {-6, 10, 0}, {21, 14, 9}, 20, kBoards, style.roofs[1]);
    homes.block({31, 17, 0}, {22, 18, 3}, style.crop, 8);
    trees(homes, style, {{{43, -16, 0}, 15}, {{14, 12, 0}, 9}});
    // The second model stands 92 units further right, which fills the other half of the double
    // width. Both plumes are measured from this foot, so they move along with the homes.
    const Point foot = kFoot + Point{92, 0};
    homes.paint(brush, foot);
    smoke(brush, foot + Point{-32, -36});
    smoke(brush, foot + Point{29, -32});
}

}  // namespace land::farmstead
