/*
 * Paints the scenes of the dragon's stair and, at the end, picks the list of stops for a chapter
 * by its number. Scenes with fire, glow, steam or smoke take a Brush: they fill a Diorama, paint
 * it, and only then put the light or haze on top, straight onto the brush. Where the Diorama has
 * been turned, these later effects have to be turned by the same kAskew to stay in their place.
 * Scenes made of solids alone just add to a given Diorama and enter the list through raised.
 */
#include <algorithm>
#include <array>
#include <tuple>

#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

constexpr Matter kAsh{{0xb09488, 0x644c48, 0x1c1010}, Kind::Rock};

void firstStep(Brush& brush) {
    Diorama art;
    for (int i = 0; i < 6; ++i) {
        const auto step = static_cast<float>(i);
        // From 5 high in front to 30 high at the back. Steps are 7 deep but only 6.4 apart, so
        // they overlap and show no gaps.
        art.block({0, 20 - 6.4f * step, 0}, {54 - 2 * step, 7, 5 + 5 * step}, kSoot);
    }
    for (const float x : {-34.0f, 34.0f}) {
        art.block({x, 6, 0}, {12, 12, 20}, kSoot);
        brazier(art, {x, 6, 20});
    }
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // burn knows nothing of art.turn, so the place is turned here by hand. At 33 the flame starts
    // 13 above the foot of its brazier.
    for (const float x : {-34.0f, 34.0f}) burn(brush, turned({x, 6, 33}, kAskew), 10);
}

/// Snow falls, but it never arrives.
void warmStones(Brush& brush) {
    Diorama art;
    art.round({0, 2, 0}, 38, {0, 2, 0.5f}, 38, kEmbers);
    ring(15, [&](int i, float turn) {
        const float size = 13 + 3 * static_cast<float>(i % 3);
        // Stones alternate between an outer circle of 34 and an inner one of 22, while their size
        // runs through 13, 16 and 19. turn counts whole rounds, hence 360 * turn for the angle.
        art.block(around(turn, i % 2 == 0 ? 34.0f : 22.0f, 0, 0.7f), {1.2f * size, size, 0.7f * size}, kAsh, 360 * turn,
                  0.7f, 0.7f);
    });
    // Each lump reaches into the one below: the first ends at 18.2, the second begins at 12. Only
    // the first pair names its type, the others follow it.
    for (const auto& [up, size] : {std::pair{0.0f, 26.0f}, {14.0f, 20.0f}, {26.0f, 14.0f}, {36.0f, 9.0f}})
        art.ball({0, 0, up + 0.3f * size}, {0.6f * size, 0.55f * size, 0.4f * size}, kAsh);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt({0, 8, 3}), 44, 0xff7a20, 0.45f);
}

void scaleSellers(Diorama& art) {
    constexpr std::array kScales{kRuby, kEmerald, kGold, kTurquoise};
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * 24;
        for (const float post : {-16.0f, 16.0f}) art.round({x + post, 6, 0}, 1.2f, {x + post, 6, 27}, 1.2f, kTimber);
        art.board({x, -12, 38}, {x, 12, 26}, {19, 0, 0}, 1.3f, {side < 0 ? kRuby : kAmethyst, Kind::Stripes});
        art.block({x, 4, 0}, {34, 10, 11}, kPlanks);
        // Six scales from x - 13 to x + 13, within the counter's 34. The four colours start again
        // with the fifth, and the remainder keeps at() within its range.
        for (int i = 0; i < 6; ++i)
            art.ball({x - 13 + 5.2f * static_cast<float>(i), 6, 13}, {3.2f, 2, 3.8f},
                     {kScales.at(static_cast<size_t>(i) % 4), Kind::Metal});
    }
    person(art, {-4, 24, 0}, kSapphire);
    person(art, {8, 26, 0}, kOlive);
}

void charredGate(Brush& brush) {
    Diorama art;
    for (const float side : {-1.0f, 1.0f}) {
        // What is left of the gate is uneven: 58 high on one side, 44 on the other.
        art.block({side * 27, -4, 0}, {20, 22, side < 0 ? 58.0f : 44.0f}, kSoot, side * 8, 0.8f, 0.8f);
        art.block({side * 43, 6, 0}, {14, 12, 16}, kAsh, side * 30, 0.6f, 0.6f);
    }
    archway(art, {0, 0, 0}, 16, 30, kSoot, kHollow);
    art.board({-12, 6, 1}, {-15, 14, 30}, {4, 4, 0}, 1.6f, kCharcoal);
    for (const float x : {6.0f, 13.0f}) art.round({x, 4, 0}, 1.5f, {x - 4, 2, 28}, 1, kCharcoal);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    burn(brush, turned({9, 8, 1}, kAskew), 13);
}

void eggChamber(Brush& brush) {
    constexpr Matter kShell{{0xfff4d8, 0xd0a878, 0x5c3420}, Kind::Tiles};
    constexpr Matter kGreenShell{{0xd8f4b0, 0x6ca05c, 0x1c4024}, Kind::Tiles};
    Diorama art;
    ring(26, [&](int i, float turn) {
        const Place foot = around(turn, 33, 1, 0.62f);
        // Each spike leans outwards and on by 0.13 of a round, which is more than three of the 26
        // places, so they cross their neighbours.
        art.round(foot, 2, around(turn + 0.13f, 37, 9 + static_cast<float>(i % 3), 0.62f), 1.4f, kCharcoal);
    });
    // An egg's middle is its size above the foot, but its half height is 1.16 times that, so it
    // sinks a little into the floor: 2.4 for the largest.
    for (const auto& [foot, size] : Sizes{{{-18, -4, 0}, 13}, {{18, -6, 0}, 13}, {{0, -10, 0}, 15}})
        art.ball(foot + Place{0, 0, size}, Place{0.8f, 0.8f, 1.16f} * size, kShell);
    art.ball({2, 10, 13}, {11, 11, 15}, kGreenShell);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt({0, 6, 8}), 38, 0xff9a3a, 0.4f);
}

void sulphurBath(Brush& brush) {
    constexpr Matter kSulphur{{0xfff8a0, 0xe0c43c, 0x6c5010}, Kind::Rock};
    constexpr Matter kHotWater{{0xc8fff0, 0x3cb4a8, 0x0c4c54}};
    Diorama art;
    for (const auto& [middle, reach, up] :
         {std::tuple{Place{-12, -10, 0}, 24.0f, 14.0f}, {Place{17, 10, 0}, 21.0f, 5.0f}}) {
        // The basin narrows upwards to reach, and the water stops 3 short of that. For the first
        // pool this is 28, 24 and 21; the lumps of the ring hide the bare edge.
        art.round(middle, reach + 4, middle + Place{0, 0, up}, reach, kSulphur);
        art.round(middle + Place{0, 0, up}, reach - 3, middle + Place{0, 0, up + 0.5f}, reach - 3, kHotWater);
        // A rim has grown around the water.
        ring(18, [&, rim = middle + Place{0, 0, up}, far = reach](int i, float turn) {
            const float size = 4 + static_cast<float>(i % 3);
            art.ball(rim + around(turn, far, 0), Place{1, 0.8f, 0.7f} * size, kSulphur);
        });
    }
    art.paint(brush, kFoot);
    // The steam drifts as it climbs, from 18 up to 54, and the sine moves it to and fro in depth.
    for (int i = 0; i < 7; ++i) {
        const auto puff = static_cast<float>(i);
        brush.ellipse(seenAt({-16 + 6 * puff, -8 + 4 * std::sin(puff), 18 + 6 * puff}), 14, 8)
            .fillOut(0xfffff0, 0xfff8d0, 0.4f, 0);
    }
}

void hoardsEdge(Brush& brush) {
    Diorama art;
    for (const auto& [middle, reach] :
         {std::pair{Place{-14, -2, 0}, Place{32, 18, 18}}, {Place{22, 4, 0}, Place{24, 15, 11}}}) {
        art.ball(middle, reach, {{0xf8cc5c, 0xb4741c, 0x4c240a}});
        ring(60, [&](int i, float turn) {
            // Runs from 0.15 to 0.85 in eight steps. It must stay below 1, or the root in the next
            // step has no real value.
            const float up = 0.15f + 0.1f * static_cast<float>(i % 8);
            const Place out = around(7 * turn, std::sqrt(1 - up * up), up);
            // out lies on a ball of radius 1; stretching it by reach puts the coin on the skin of
            // the heap. Seven rounds for 60 coins scatter them instead of lining them up.
            const Place coin = middle + Place{out.x * reach.x, out.near * reach.near, out.up * reach.up};
            art.round(coin, 2.3f, coin + out, 2.3f, kGilt);
        });
    }
    art.round({-16, 4, 14}, 3.6f, {-16, 4, 26}, 5.6f, kGilt);
    art.block({26, 6, 8}, {17, 11, 9}, kPlanks, -16);
    art.crystal({4, 14, 4}, {6, 16, 13}, 4, {kRuby, Kind::Ice});
    art.round({-36, 0, 2}, 1.1f, {-30, 0, 40}, 1, kTimber);
    art.round({-30, 0, 40}, 2, {-29, 0, 48}, 0.1f, kIronwork);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt({-6, 4, 12}), 46, 0xffd04a, 0.4f);
}

/// Over a gorge, on somebody's back.
void boneBridge(Diorama& art) {
    constexpr int kJoints = 12;
    const auto at = [](int joint) {
        // Runs from -1 through 0 at joint 6 to 1 at joint 12. The square makes an arch, 26 high in
        // the middle and 14 at its ends, just below the top of the rocks at 15.
        const float share = 2 * static_cast<float>(joint) / kJoints - 1;
        return Place{42 * share, 0, 26 - 12 * share * share};
    };
    // Twelve bones sit between thirteen points, so at(i + 1) may reach kJoints.
    for (int i = 0; i < kJoints; ++i) {
        const Place middle = (at(i) + at(i + 1)) * 0.5f;
        art.ball(middle, {3.8f, 6, 3.4f}, kBone);
        for (const float side : {-1.0f, 1.0f}) {
            art.round(middle, 1.5f, middle + Place{0, side * 13, 7}, 1.3f, kBone);
            art.round(middle + Place{0, side * 13, 7}, 1.3f, middle + Place{0, side * 10, 17}, 0.5f, kBone);
        }
    }
    for (const float side : {-1.0f, 1.0f}) art.block({side * 44, 0, 0}, {18, 28, 15}, kAsh, side * 20, 0.8f, 0.8f);
}

void smokeGallery(Brush& brush) {
    Diorama art;
    for (const auto& [x, size] : {std::pair{-26.0f, 40.0f}, {2.0f, 52.0f}, {28.0f, 38.0f}})
        art.block({x, -8, 0}, {0.9f * size, 30, size}, kAsh, x, 0.6f, 0.6f);
    for (const float x : {-24.0f, 1.0f, 26.0f}) archway(art, {x, 8, 0}, 8, 12, kSoot, x == 1 ? kEmbers : kHollow);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    brush.soft(2, [&] {
        for (int i = 0; i < 15; ++i) {
            // Whole division first: three puffs share each height, one above each archway at -24,
            // 1 and 26. The topmost are at 58, wider, and faded to 0.22.
            const auto puff = static_cast<float>(i / 3);
            const float from = -24 + 25 * static_cast<float>(i % 3);
            brush.ellipse(seenAt(turned({from + 4 * puff, 8, 14 + 11 * puff}, kAskew)), 7 + 2 * puff, 5 + 1.4f * puff)
                .fill(0x3c3434, 0.5f - 0.07f * puff);
        }
    });
}

}  // namespace

std::span<const Thing> listStair() {
    static constexpr std::array<Thing, 10> kStops{
        firstStep,   warmStones, raised<scaleSellers>, charredGate,  eggChamber,
        sulphurBath, hoardsEdge, raised<boneBridge>,   smokeGallery, chapters::hoard};
    return kStops;
}

// Chapters count from 1. Numbers outside the range get the nearest chapter: 0 gives listForest, 12
// gives listCapital. The lists differ in length, so go by the size of the span.
std::span<const Thing> list(int chapter) {
    // The place in this array is the chapter's number less one, so a new chapter has to go in at
    // its own place.
    constexpr std::array kLists{listForest, listMarsh,  listPass,    listBurntFields, listAbbey,
                                listCoast,  listDesert, listTunnels, listStair,       listCapital};
    // max has to come before the cast: a negative number would become a huge size_t and end up at
    // the last chapter instead of the first.
    return kLists.at(std::clamp<size_t>(static_cast<size_t>(std::max(chapter, 1)), 1, kLists.size()) - 1)();
}

}  // namespace stops
