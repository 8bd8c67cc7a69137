/*
 * Paints the ground that a camp stands on. wilds covers green land with bushes, rocks and flowers,
 * while blight picks one of four spoiled grounds by its band. Both seed their dice from the number
 * they are given, so the scatter follows from it. Flat things go straight onto the brush, but
 * upright pieces gather in a Diorama until art.paint: what is drawn before that call lies beneath
 * them, what comes after lies on top. On the spoiled grounds upright pieces are centred 29 units
 * or more to the left or right of kMiddle, which leaves room for the camp.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace ink;
using namespace diorama;

namespace building {

namespace {

/// Where those who camp there stand, on a ground of 100 by 90 units: what lies around them is seen.
constexpr Point kMiddle{50, 66};

constexpr Matter kGranite{{0xc4c0b4, 0x84807a, 0x34343c}, Kind::Rock};
constexpr Matter kSlab{{0xe4dcc0, 0xa69c84, 0x48443a}, Kind::Stones};
constexpr Matter kCutWood{{0xf0cc90, 0xc49458, 0x5c3c1c}};
constexpr Matter kDeadWood{{0x94806c, 0x5c4c40, 0x201a1a}};
constexpr Matter kBones{{0xfffaea, 0xdcd0b4, 0x6a5c48}};

/// Soil that has lost its grass, with a ragged edge.
void bare(Brush& brush, uint32_t soil, uint32_t middle, Dice& dice) {
    // The blots are centred 29 to 36 units out and reach 9 to 15 further, so at the sides the soil
    // ends somewhere between 38 and 51 units from the middle. That makes the edge ragged; the
    // large ellipse after them closes the ground inside the ring.
    brush.soft(1.6f, [&] {
        ring(17, [&](int, float turn) {
            const Place at = around(turn, dice.between(29, 36), 0, 0.5f);
            brush.ellipse(kMiddle + Point{at.x, at.near}, dice.between(9, 15), dice.between(5, 8)).fill(soil, 0.6f);
        });
        brush.ellipse(kMiddle, 36, 19).fill(soil, 0.9f);
    });
    // Fades from 0.9 in its centre to nothing at its rim, so that the two earth colours meet
    // without a line.
    brush.ellipse(kMiddle + Point{0, 3}, 36, 18).fillOut(middle, middle, 0.9f, 0);
}

// The dark ellipse goes down first, shifted by 0.3 units, so that a rim of it shows beside the
// bright stone as its shadow.
void pebbles(Brush& brush, uint32_t bright, uint32_t dark, int count, Dice& dice) {
    for (int i = 0; i < count; ++i) {
        const Place at = around(dice.share(), dice.between(24, 43), 0, 0.5f);
        const Point foot = kMiddle + Point{at.x, at.near};
        const float size = dice.between(0.4f, 1.1f);
        brush.ellipse(foot + Point{0.3f, 0.3f}, size, 0.7f * size).fill(dark, 0.7f);
        brush.ellipse(foot, size, 0.7f * size).fill(bright);
    }
}

/// Grass grows between the slabs of a court, and its columns have fallen.
void court(Brush& brush, Dice& dice) {
    bare(brush, 0x9c9a64, 0xc4b48c, dice);
    for (int row = -4; row <= 4; ++row) {
        for (int column = -7; column <= 7; ++column) {
            // Slabs of 5.1 by 3.7 units lie 5.6 by 4.2 apart, which leaves half a unit for the
            // grass. A row starts 1.8 further right than the one behind it, matching the slant of
            // the slabs' own sides.
            const Point at = Point{5.6f * static_cast<float>(column) + 1.8f * static_cast<float>(row),
                                   4.2f * static_cast<float>(row) + 2};
            // Within 0.6 of the oval a slab can be lost to the second throw alone, beyond 1.15
            // none is laid. Column 7 of row 0 lies at 39.2 and 2, which gives about 0.985, so it
            // stays when the first throw is no lower than that. The second throw is skipped once
            // the first has dropped the slab, so swapping the two tests changes everything thrown
            // later.
            if (std::hypot(at.x / 40, at.y / 20) > dice.between(0.6f, 1.15f) || dice.share() < 0.12f) continue;
            const Point foot = kMiddle + at;
            brush.polygon({foot, foot + Point{5.1f, 0}, foot + Point{6.7f, 3.7f}, foot + Point{1.6f, 3.7f}})
                .fill(mixed(0xccc49c, 0xa4a07c, dice.share()), 0.8f)
                .line(0x6c7444, 0.5f, 0.6f);
        }
    }
    Diorama art;
    // The first entry spells out its type and the bare braces after it follow that type, so it
    // must stay first and keep its float suffixes.
    for (const auto& [foot, tip] :
         {std::pair{Place{-42, 20, 2.4f}, Place{-32, 28, 2.4f}}, {{35, 22, 2.2f}, {41, 14, 2.2f}}})
        art.round(foot, 2.4f, tip, 2.4f, kSlab);
    column(art, {-43, -6, 0}, 2.4f, 13, kMarble);
    column(art, {44, -12, 0}, 2.2f, 7, kMarble);
    art.block({42, 2, 0}, {6, 5, 4}, kSlab, 20);
    for (const auto& [foot, size] :
         {std::pair{Place{-37, -16, 2}, 4.0f}, {{39, 26, 1.6f}, 3.2f}, {{-46, 8, 1.6f}, 3.0f}})
        art.crown(foot, Place{1, 0.8f, 0.8f} * size, kGreens);
    art.paint(brush, kMiddle);
}

/// Old graves, where mist never quite goes away.
void graveyard(Brush& brush, Dice& dice) {
    bare(brush, 0x5c6250, 0x787468, dice);
    pebbles(brush, 0x98948c, 0x2c2c34, 30, dice);
    Diorama art;
    for (const auto& [foot, size, turn] : {std::tuple{Place{-42, -8, 0}, 7.0f, -8.0f},
                                           {{-37, 10, 0}, 6.0f, 14.0f},
                                           {{-44, 24, 0}, 7.4f, 6.0f},
                                           {{-30, 34, 0}, 5.6f, -12.0f},
                                           {{38, 0, 0}, 6.4f, 12.0f},
                                           {{43, 16, 0}, 7.4f, -10.0f},
                                           {{34, 30, 0}, 6.0f, 8.0f}}) {
        // The low mound lies 4 units before the stone, towards the viewer.
        art.block(foot + Place{0, 4, 0}, {0.8f * size, 7, 1}, {{0x84745c, 0x5c4c3c, 0x241c18}}, turn);
        art.block(foot, {0.7f * size, 1.6f, 0.8f * size}, kGranite, turn);
        // Rounds off the top: its radius of 0.35 is half the stone's width of 0.7. A stone of size
        // 7 is 4.9 wide and 5.6 high, and the ball sits at 5.6 with a radius of 2.45.
        art.ball(foot + Place{0, 0, 0.8f * size}, {0.35f * size, 0.8f, 0.35f * size}, kGranite);
    }
    // Nothing has grown on it for a hundred years.
    const Place tree{44, -16, 0};
    // The trunk ends at 13 but the branches start at 11, inside it, so that no gap shows where
    // they part. Their tips are measured from the tree's foot.
    art.round(tree, 1.8f, tree + Place{-1, 0, 13}, 1.1f, kDeadWood);
    for (const Place tip : {Place{-8, 0, 21}, {5, 0, 23}, {9, 0, 16}, {-2, 0, 26}})
        art.round(tree + Place{-1, 0, 11}, 1, tree + tip, 0.3f, kDeadWood);
    art.paint(brush, kMiddle);
    // Comes after art.paint, because the mist has to drift before the stones and not beneath them.
    brush.soft(2.4f, [&] {
        for (const auto& [at, size] :
             {std::pair{Point{-36, 10}, 12.0f}, {{-24, 19}, 13}, {{30, 17}, 13}, {{40, 6}, 10}})
            brush.ellipse(kMiddle + at, size, 0.22f * size).fill(0xe4f0f4, 0.5f);
    });
}

/// The edge of a wood that feeds their fires.
void clearing(Brush& brush, Dice& dice) {
    bare(brush, 0x8c7448, 0xb4925c, dice);
    // Carts with loot have come from both sides.
    brush.soft(0.5f, [&] {
        // Two wheel tracks, the second 3.4 units nearer.
        for (const float down : {0.0f, 3.4f})
            brush
                .bend({kMiddle + Point{-47, 10 + down}, kMiddle + Point{-26, 14 + down}, kMiddle + Point{2, 17 + down},
                       kMiddle + Point{28, 13 + down}, kMiddle + Point{47, 15 + down}})
                .line(0x644c2c, 1.1f, 0.6f);
        // Burnt patches: pale ash covers the inner 0.6 of the dark scorch, which leaves a black
        // rim.
        for (const auto& [at, size] : {std::pair{Point{-33, 1}, 6.0f}, {{35, 4}, 5}, {{19, 21}, 5}}) {
            brush.ellipse(kMiddle + at, size, 0.5f * size).fill(0x2c2624, 0.75f);
            brush.ellipse(kMiddle + at, 0.6f * size, 0.3f * size).fill(0x98908c, 0.7f);
        }
    });
    Diorama art;
    for (const Place foot :
         {Place{-43, -9, 0}, {-40, 5, 0}, {-45, 22, 0}, {-33, 31, 0}, {41, 16, 0}, {35, 30, 0}, {45, -2, 0}}) {
        art.round(foot, 2.6f, foot + Place{0, 0, 3}, 2, kTimber);
        // A thin disc, slightly narrower than the stump's top of 2, so that a ring of bark stays
        // around the fresh cut.
        art.round(foot + Place{0, 0, 3}, 1.9f, foot + Place{0, 0, 3.3f}, 1.9f, kCutWood);
    }
    // Two logs lie side by side and the third rests in the hollow between them. With a radius of
    // 1.5 they need 3 units from centre to centre: the lower two have 3.4, and the upper one is
    // about 3.1 from both.
    for (const auto& [near, up] : {std::pair{0.0f, 1.4f}, {3.4f, 1.4f}, {1.7f, 4}})
        art.round({-44, 34 + near, up}, 1.5f, {-35, 38 + near, up}, 1.5f, kTimber);
    firs(art, {{{-44, -24, 0}, 24}, {{-37, -30, 0}, 20}, {{43, -24, 0}, 25}, {{37, -31, 0}, 19}, {{47, -14, 0}, 17}});
    art.paint(brush, kMiddle);
}

/// Rubble below a den, with what is left of those who lost their way.
void rubble(Brush& brush, Dice& dice) {
    bare(brush, 0x8c8470, 0xb0a488, dice);
    pebbles(brush, 0xd4ccb8, 0x3c3834, 70, dice);
    Diorama art;
    for (const auto& [foot, size, turn] : {std::tuple{Place{-43, -10, 0}, Place{9, 8, 12}, 20.0f},
                                           {{-46, 6, 0}, {7, 6, 6}, -14.0f},
                                           {{-38, 28, 0}, {6, 5, 4}, 30.0f},
                                           {{43, -12, 0}, {10, 8, 13}, -24.0f},
                                           {{46, 5, 0}, {7, 6, 7}, 12.0f},
                                           {{39, 27, 0}, {6, 5, 4}, -8.0f},
                                           {{-36, -20, 0}, {7, 7, 9}, 5.0f}})
        art.block(foot, size, kGranite, turn, 0.6f, 0.55f);
    // Four ribs, 2.4 units apart, that lean away from the viewer as they rise. They and the skull
    // lie at 36 and 37, in front of the rocks.
    for (int i = 0; i < 4; ++i) {
        const Place foot{29 + 2.4f * static_cast<float>(i), 37, 0};
        art.round(foot, 0.6f, foot + Place{0.4f, -2.4f, 4}, 0.4f, kBones);
    }
    art.ball({-30, 36, 1.6f}, {1.9f, 1.6f, 1.7f}, kBones);
    art.paint(brush, kMiddle);
}

}  // namespace

// Numbers 0 to 2 give leafy ground, and from 3 on it is rocky. The number must not be negative,
// since its remainder picks from kBushes: on ground 4 the first bush has look 1, the second look
// 2.
void wilds(Brush& brush, int number) {
    constexpr int kLooks = 3;
    constexpr Matter kBushes[] = {{{0xc2d668, 0x6a9640, 0x234422}, Kind::Leaves},
                                  {{0x9cbc64, 0x4c7c42, 0x1a3826}, Kind::Leaves},
                                  {{0xd8cc70, 0x94903c, 0x3c4420}, Kind::Leaves}};
    constexpr uint32_t kBlossoms[] = {0xfff4e0, 0xffd860, 0xf09cb0};
    const bool isRocky = number >= kLooks;
    Dice dice(static_cast<unsigned>(number + 11));
    brush.ellipse(kMiddle, 44, 20).fillOut(0x2c5426, 0x2c5426, 0.3f, 0);
    Diorama art;
    const auto spread = [&](int count, float least, const auto& stand) {
        for (int i = 0; i < count; ++i) {
            // Deals the circle out in equal slots and shifts a piece by up to 0.6 of its own slot,
            // so that neighbours don't gather on one side. Of four pieces, the one with i = 1
            // lands between 0.25 and 0.4 of a turn.
            const float turn = (static_cast<float>(i) + 0.6f * dice.share()) / static_cast<float>(count);
            stand(i, around(turn, dice.between(least, 36), 0, 0.8f));
        }
    };
    spread(isRocky ? 2 : 4, 16, [&](int i, Place foot) {
        const float size = dice.between(8, 14);
        art.crown(foot + Place{0, 0, 0.5f * size}, Place{1.1f, 1, 0.85f} * size, kBushes[(number + i) % kLooks]);
    });
    // Rocky ground gets more rocks and larger ones, up to 15 instead of 8, but may have them just
    // as close to the middle, from 6 units on.
    spread(isRocky ? 6 : 2, 6, [&](int, Place foot) {
        const float size = dice.between(5, isRocky ? 15 : 8);
        art.ball(foot, Place{0.7f * size, 0.6f * size, 0.7f * size}, kGranite);
    });
    art.paint(brush, kMiddle);
    // Flowers follow art.paint, so they also show on top of bushes and stones. Rocky ground has
    // none.
    for (int i = 0; i < 14 && !isRocky; ++i) {
        const Place at = around(dice.share(), dice.between(10, 42), 0, 0.5f);
        brush.ellipse(kMiddle + Point{at.x, at.near + 6}, 1.3f, 1.1f).fill(kBlossoms[i % 3]);
    }
}

void blight(Brush& brush, int band) {
    constexpr std::array kGrounds{court, graveyard, clearing, rubble};
    Dice dice(static_cast<unsigned>(band + 5));
    // The remainder keeps the index within the list for larger bands too: band 6 gives the
    // clearing, as band 2 does, but with seed 11 instead of 7 its soil is frayed differently.
    kGrounds[static_cast<size_t>(band) % kGrounds.size()](brush, dice);
}

}  // namespace building
