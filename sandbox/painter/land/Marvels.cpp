/*
 * Paints three marvels as models: a ruin, a waterfall and a giant's skeleton. Each gathers its
 * pieces in a Diorama that is given the snow value, and paints it at the common foot point. None
 * of them lays ground of its own, so what the brush already holds stays visible around them. Only
 * the waterfall draws on afterwards, in the brush's units, and those strokes have to be kept in
 * line with the model by hand.
 */
#include "sandbox/painter/land/Marvels.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace diorama;

namespace land::marvel {

namespace {

constexpr Matter kWeathered{{0xe8dcc0, 0xa4987e, 0x403a34}, Kind::Stones};
constexpr Matter kOldBone{{0xfff8e4, 0xe0d0ac, 0x6e5c46}};

/// A rib of three pieces, from the ground to the spine.
void rib(Diorama& art, float x, float side, float high) {
    // The sign of side chooses the flank, and all widths are shares of it. With 17 and a height of
    // 34 the rib bulges to about 19 halfway up, comes in to about 12 at 29 and ends in the middle
    // at 34. Pieces that meet share place and thickness, so no joint shows.
    const Place foot{x - 4, side, 0};
    const Place bend{x - 1, 1.12f * side, 0.5f * high};
    const Place shoulder{x + 1, 0.72f * side, 0.86f * high};
    const Place spine{x + 2, 0, high};
    art.round(foot, 1.3f, bend, 2.1f, kOldBone);
    art.round(bend, 2.1f, shoulder, 2.1f, kOldBone);
    art.round(shoulder, 2.1f, spine, 2.3f, kOldBone);
}

/// It lies on its jaw and looks to us.
void giantsSkull(Diorama& art, Place at, float size) {
    art.ball(at + Place{0, 0, 0.8f * size}, Place{1, 0.95f, 0.9f} * size, kOldBone);
    art.block(at + Place{0, 0.45f * size, 0}, Place{1.15f, 0.9f, 0.62f} * size, kOldBone, 0, 1.2f);
    // The sockets reach forward to 1.06 of the size, beyond the skull's 0.95, and so show as dark
    // hollows instead of vanishing inside it.
    for (const float side : {-0.42f, 0.42f})
        art.ball(at + Place{side * size, 0.8f * size, 0.82f * size}, Place{0.3f, 0.26f, 0.28f} * size, kHollow);
    art.ball(at + Place{0, 0.95f * size, 0.5f * size}, Place{0.12f, 0.14f, 0.16f} * size, kHollow);
}

}  // namespace

void lostCastle(Brush& brush, uint32_t snow) {
    Diorama art(snow);
    constexpr float kTower = 62;
    constexpr Place kKeep{-10, -4, 0};
    art.round(kKeep, 15, kKeep + Place{0, 0, kTower}, 13, kWeathered);
    // Its crown has broken away on one side.
    ring(9, [&](int i, float turn) {
        // The sine rises and falls once around the tower, so the wall is high on one side and low
        // on the other, between 4 and 20. Every second stone is 3 higher, which leaves
        // battlements.
        const float high = 4 + 13 * std::abs(std::sin(2.6f * turn + 0.4f)) + static_cast<float>(i % 2) * 3;
        // The stones start one unit inside the tower's top. A quarter turn more than their place
        // in the ring lays their long side along the wall.
        art.block(kKeep + around(turn, 10.5f, kTower - 1), {8.5f, 5, high}, kWeathered, 360 * turn + 90);
    });
    archway(art, kKeep + Place{0, 14, 0}, 4, 13, kWeathered, kHollow);
    // The tower is about 13.8 thick at this height, and the window reaches to 15, so that it
    // stands out of the round wall.
    art.block(kKeep + Place{1, 14, 38}, {5, 2, 9}, kLamp);
    // What was a hall leans on it.
    for (const auto& [x, high] :
         {std::pair{8.0f, 36.0f}, {15.0f, 25.0f}, {22.0f, 31.0f}, {29.0f, 17.0f}, {36.0f, 22.0f}})
        art.block({x, -8, 0}, {7.4f, 5, high}, kWeathered);
    for (const auto& [near, high] : {std::pair{-2.0f, 15.0f}, {4.0f, 9.0f}, {10.0f, 12.0f}})
        art.block({37, near, 0}, {5, 6.4f, high}, kWeathered);
    // The size also gives the turn, 240, 176 and 200 degrees, so that the fallen stones lie at
    // different angles.
    for (const auto& [foot, size] : Sizes{{{12, 14, 0}, 6}, {{20, 8, 0}, 4.4f}, {{-30, 10, 0}, 5}})
        art.block(foot, {1.4f * size, size, 0.8f * size}, kWeathered, 40 * size);
    for (const auto& [foot, size] : Sizes{{{-23, 4, 3}, 5},
                                          {{-22, 6, 11}, 4.2f},
                                          {{-20, 7, 19}, 3.4f},
                                          {{-19, 7, 26}, 2.6f},
                                          {{12, -4, 3}, 4.6f},
                                          {{26, -4, 2}, 4}})
        art.ball(foot, Place{1, 0.8f, 1} * size, kGreens);
    firs(art, {{{-33, -8, 0}, 14}, {{46, -10, 0}, 11}});
    art.paint(brush, kFoot);
}

void waterfall(Brush& brush, uint32_t snow) {
    Diorama art(snow);
    constexpr float kHigh = 44;
    constexpr float kHalf = 7;
    // The cliff stands in a bow around it: crags that lean on one another.
    for (const auto& [foot, wide, high, turn] : {std::tuple{Place{-41, 5, 0}, 17.0f, 13.0f, 20.0f},
                                                 {Place{-32, -1, 0}, 23.0f, 30.0f, -25.0f},
                                                 {Place{-20, -9, 0}, 27.0f, 49.0f, 12.0f},
                                                 {Place{-13, -1, 0}, 15.0f, 33.0f, 38.0f},
                                                 {Place{0, -15, 0}, 30.0f, kHigh - 4, 0.0f},
                                                 {Place{14, -2, 0}, 16.0f, 27.0f, -30.0f},
                                                 {Place{20, -10, 0}, 27.0f, 53.0f, -14.0f},
                                                 {Place{33, -2, 0}, 23.0f, 26.0f, 30.0f},
                                                 {Place{42, 6, 0}, 14.0f, 10.0f, -10.0f}})
        art.block(foot, {wide, 0.9f * wide, high}, kCrag, turn, 0.55f, 0.5f);
    art.block({0, -8, kHigh - 4}, {2 * kHalf, 24, 2}, kRiver);
    // The falling water ends at 42, level with the river's surface, and overlaps its front edge.
    // It is 17 wide at the foot and about 13 at the top, close to the river's 14.
    art.block({0, 4, 0}, {2 * kHalf + 3, 4, kHigh - 2}, kRiver, 0, 0.78f);
    for (const auto& [foot, size] : Sizes{{{-20, -9, 49}, 7},
                                          {{20, -10, 53}, 7},
                                          {{-33, -1, 29}, 6},
                                          {{34, -2, 25}, 6},
                                          {{-13, 2, 31}, 4},
                                          {{15, 2, 25}, 4}})
        art.ball(foot, Place{1.2f, 1, 0.5f} * size, kGreens);
    art.paint(brush, kFoot);
    // It turns white as it falls, and more so below.
    constexpr float kTop = 46;
    // These are the brush's units and not the model's: kTop does not follow kHigh, so both have to
    // be changed together. The strokes start up to 3 lower than kTop, each at its own height, and
    // spread by 6 in 100 on their way down.
    for (const float x : {-5.6f, -3.2f, -1.0f, 1.6f, 3.8f, 5.8f}) {
        const float from = kTop + 3 * std::abs(std::sin(5 * x));
        brush.path({{kFoot.x + x, from}, {kFoot.x + 1.06f * x, kFoot.y + 2}}).line(0xffffff, 1.3f, 0.7f);
    }
    // Foam and spray fade to nothing at their rims and cover the ends of the strokes.
    brush.ellipse(kFoot + Point{0, 3}, 15, 5.5f).fillOut(0xffffff, 0xe8fbff, 0.95f, 0);
    brush.ellipse(kFoot + Point{0, -3}, 11, 9).fillOut(0xffffff, 0xffffff, 0.5f, 0);
}

void giantsBones(Brush& brush, uint32_t snow) {
    Diorama art(snow);
    constexpr float kFirst = -8;
    constexpr float kApart = 10;
    constexpr int kRibs = 5;
    for (int i = 0; i < kRibs; ++i) {
        // From 0 to 1 over the ribs, which needs at least two of them. The chest is widest in the
        // middle: the sizes go from about 0.8 up to 1 and back to 0.78.
        const float along = static_cast<float>(i) / (kRibs - 1);
        const float large = 0.62f + 0.38f * std::sin(0.5f + 2.2f * along);
        for (const float side : {-17.0f, 17.0f})
            rib(art, kFirst + kApart * static_cast<float>(i), side * large, 34 * large);
    }
    for (int i = 0; i < 12; ++i) {
        const float along = static_cast<float>(i) / 11;
        // This curve has to meet the tops of the ribs: at 14, where the middle rib ends at 34, it
        // is at almost 35. It falls to about 20 towards the skull and 16 at the tail.
        art.ball({-14 + 54 * along, 0, 8 + 27 * std::sin(0.45f + 2.4f * along)}, {3, 3, 3.2f}, kOldBone);
    }
    giantsSkull(art, {-29, 6, 0}, 13);
    // His sword still stands where he has left it.
    art.block({40, 12, 0}, {5, 1.6f, 40}, {{0xdfe6ee, 0x8e9aa8, 0x3c4654}, Kind::Metal}, 0, 1.1f);
    art.block({40, 12, 40}, {19, 3, 3.4f}, kBrass);
    art.round({40, 12, 43}, 1.7f, {40, 12, 54}, 1.7f, kTimber);
    art.ball({40, 12, 56}, {3, 3, 3}, kBrass);
    for (const auto& [foot, size] : Sizes{{{-42, 12, 0}, 5}, {{4, 17, 0}, 4}, {{24, -14, 0}, 5}, {{45, 16, 0}, 3.4f}})
        art.ball(foot + Place{0, 0, 0.4f * size}, Place{1.2f, 0.9f, 0.8f} * size, kGreens);
    art.paint(brush, kFoot);
}

}  // namespace land::marvel
