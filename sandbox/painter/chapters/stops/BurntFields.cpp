/*
 * Builds small scenes of a ravaged land from simple solids, placed by how far they lie sideways,
 * towards the onlooker and up. Most functions only add parts to a Diorama they are given, and
 * raised turns them into entries of the list. The chapel and the black banner take the brush
 * themselves, since their flames go onto the picture after the solids are painted. The functions
 * share nothing but materials and helpers, so a scene can be changed without touching its
 * neighbours. listBurntFields hands them out as one fixed row.
 */
#include <array>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

/// Of stone, with the arms of those who drew the border.
void borderStone(Diorama& art) {
    art.block({0, -2, 0}, {34, 24, 6}, kWall, 8);
    // Starts at 6, where the base ends, and reaches up to 50. At its foot the front lies at 4.5,
    // half of 13 before the middle at -2, so the arms at 5.2 stand out from it.
    art.block({0, -2, 6}, {21, 13, 44}, kWall, 8, 0.8f, 0.8f);
    art.block({1, 5.2f, 26}, {11, 2, 13}, {kRuby}, 8);
    // It fills 20 to 26, right below the upper part of the arms. 188 is the stone's 8 degrees and
    // half a turn more, so its sides still run along with the stone.
    art.block({1, 5.4f, 20}, {11, 2, 6}, {kRuby}, 188, 1, 1);
    stakes(art, {-44, 2, 0}, {-22, -4, 0}, 11);
    stakes(art, {22, -4, 0}, {44, 4, 0}, 11);
}

/// Its doors stand open, and nothing lies behind them.
void emptyBarns(Diorama& art) {
    constexpr Matter kFaded{{0xc8785c, 0x84402e, 0x341410}, Kind::Planks};
    house(art, {22, -16, 0}, {34, 26, 20}, -20, kFaded, kStraw);
    art.block({-12, -4, 0}, {44, 34, 25}, kFaded, 6);
    art.block({-12, -4, 25}, {44, 34, 21}, kFaded, 6, 0.02f, 1);
    for (const float side : {-1.0f, 1.0f})
        art.board(Place{-12, -4, 47} + Place{side * 13, 0, -12}, Place{-12, -4, 47} + Place{side * 13.5f, 1, -12},
                  {side * 14, 0, -13}, 1, kStraw);
    // The barn's middle is at -12, but its front is 17 away from there and turned by 6 degrees,
    // which shifts it by 17 * sin 6, about 1.8. Hence the opening and its doors are centred on
    // -14. Whoever turns the barn has to move them too.
    art.block({-14, 13.4f, 0}, {19, 1, 22}, kHollow, 6);
    for (const float side : {-1.0f, 1.0f}) art.block({-14 + side * 17, 19, 0}, {12, 1.2f, 21}, kPlanks, side * 40);
    barrel(art, {24, 16, 0}, 10);
    art.ball({-32, 24, 1}, {9, 5, 3}, {kThatch});
}

/// It wears somebody's coat.
void scarecrow(Diorama& art, Place foot, float size, const Ink& coat) {
    // Takes measures of a scarecrow of size 1 and scales them around its foot: a head at 41 ends
    // up 29.5 above the foot for size 0.72. Thicknesses don't pass through here and have to be
    // multiplied by the size on their own.
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up} * size; };
    art.round(foot, 1.6f * size, at(0, 0, 34), 1.4f * size, kTimber);
    art.round(at(-20, 1, 31), 1.3f * size, at(20, 1, 33), 1.3f * size, kTimber);
    art.block(at(0, 1, 16), Place{15, 7, 18} * size, {coat}, 0, 0.8f);
    for (const float side : {-1.0f, 1.0f}) {
        art.round(at(side * 6, 1, 32), 3 * size, at(side * 17, 1, 31), 3.4f * size, {coat});
        art.ball(at(side * 20, 1, 31), Place{3, 2, 2} * size, {kThatch});
    }
    art.ball(at(0, 1, 41), Place{6, 5.4f, 6.4f} * size, {kThatch});
    art.round(at(0, 1, 44), 11 * size, at(0, 1, 45.4f), 10 * size, kStraw);
    art.round(at(0, 1, 45), 6 * size, at(1, 1, 55), 3 * size, kStraw);
    // The head's front lies at 1 + 5.4 = 6.4, so eyes around 6 are half sunk into the straw and
    // still show.
    for (const float x : {-2.2f, 2.2f}) art.ball(at(x, 6, 41.6f), Place{1.1f, 1, 1.2f} * size, kHollow);
}

// The hill is 12 high in its middle and falls off to its sides, to about 10 where the left
// scarecrow stands. Each foot lies a little below the slope, at 8 or 10, so that no pole floats
// above the ground.
void scarecrowHill(Diorama& art) {
    constexpr Matter kField{{0xd0a868, 0x8c6a3c, 0x402c18}, Kind::Straw};
    art.ball({0, 2, 0}, {46, 22, 12}, kField);
    scarecrow(art, {-24, -2, 8}, 0.72f, kSapphire);
    scarecrow(art, {26, -3, 8}, 0.66f, kOlive);
    scarecrow(art, {1, 8, 10}, 1.06f, kWine);
}

// Fills a diorama, turns it, paints it and only then lights the fire. The flames are no part of
// the diorama, so they would stay behind when it turns; their place is turned by the same kAskew.
void burnedChapel(Brush& brush) {
    Diorama art;
    art.block({0, -8, 0}, {52, 4, 26}, kSoot, 0, 0.9f);
    for (const auto& [x, high] : {std::pair{-25.0f, 30.0f}, {25.0f, 18.0f}})
        art.block({x, 4, 0}, {4, 26, high}, kSoot, 0, 1, 0.7f);
    // Only its gable still stands upright, around a window without glass.
    art.block({-14, 16, 0}, {16, 4, 27}, kSoot);
    art.block({14, 16, 0}, {16, 4, 21}, kSoot, 0, 0.7f);
    archway(art, {0, 17, 0}, 7, 15, kSoot, kHollow);
    art.block({-25, -4, 0}, {15, 15, 46}, kSoot);
    art.block({-25, -4, 46}, {17, 17, 22}, kCharcoal, 0, 0, 0);
    // The spire ends at 46 + 22 = 68; the rod begins at 66, inside its tip, so that no gap shows
    // between them.
    art.round({-25, -4, 66}, 0.8f, {-25, -4, 78}, 0.8f, kIronwork);
    art.round({-29, -4, 74}, 0.8f, {-21, -4, 74}, 0.8f, kIronwork);
    for (const float x : {-12.0f, 2.0f, 15.0f}) art.round({x, 10, 0}, 1.5f, {x + 9, -5, 27}, 1.2f, kCharcoal);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    burn(brush, turned({8, 0, 2}, kAskew), 11);
}

void redWindmill(Diorama& art) {
    constexpr Matter kRedSails{{0xff9c80, 0xc4382c, 0x4c100c}, Kind::Tiles};
    windmill(art, {0, -6, 0}, 1.22f, kRedSails, 0.55f);
    for (const auto& [foot, size] : Sizes{{{-26, 12, 0}, 8}, {{27, 14, 0}, 9}})
        art.round(foot, size, foot + Place{0, 0, 1.3f * size}, 0.2f * size, kStraw);
}

/// Spears wait in it.
void longDitch(Diorama& art) {
    constexpr Matter kEarthen{{0xa48464, 0x644a36, 0x281c14}, Kind::Rock};
    for (int i = 0; i < 9; ++i) {
        // Runs from -40 to 40 in steps of 10. The blocks are wider than a step, so the banks have
        // no holes.
        const float x = -40 + 10 * static_cast<float>(i);
        // The far bank is 9, 11 or 13 high and the near one just 4 or 5, which lets one look over
        // it into the ditch. The turns follow from x, so the blocks look uneven but come out the
        // same each time.
        art.block({x, -12, 0}, {15, 12, 9 + 2 * static_cast<float>(i % 3)}, kEarthen, 9 * x, 0.6f, 0.6f);
        art.block({x + 3, 16, 0}, {14, 9, 4 + static_cast<float>(i % 2)}, kEarthen, 7 * x, 0.6f, 0.6f);
        art.round({x, -6, 4}, 1.1f, {x + 6, 12, 28}, 0.9f, kTimber);
        art.round({x + 6, 12, 28}, 1.9f, {x + 8, 15, 35}, 0.1f, kIronwork);
    }
    // The dark bottom reaches from -6 to 10, between the far bank's edge at -6 and the near one's
    // at 11.5.
    art.block({0, 2, 0}, {92, 16, 0.6f}, kHollow);
}

void rebelMarket(Diorama& art) {
    constexpr std::array kAwnings{kRuby, kOlive, kSaffron};
    for (int i = 0; i < 3; ++i) {
        const float x = -29 + 29 * static_cast<float>(i);
        // The middle stall stands 12 further back than its neighbours; all its parts are placed
        // from this value.
        const float near = i == 1 ? -10.0f : 2.0f;
        for (const float side : {-11.0f, 11.0f})
            art.round({x + side, near + 8, 0}, 1, {x + side, near + 8, 22}, 1, kTimber);
        art.board({x, near - 6, 31}, {x, near + 13, 22}, {13, 0, 0}, 1.2f,
                  {kAwnings.at(static_cast<size_t>(i)), Kind::Stripes});
        art.block({x, near + 5, 0}, {22, 8, 9}, kPlanks);
        for (const float good : {-6.0f, 0.0f, 6.0f})
            art.ball({x + good, near + 6, 11}, {2.6f, 2.4f, 2.4f}, i == 1 ? kIronwork : kStraw);
    }
    person(art, {-14, 24, 0}, kWine);
    person(art, {14, 26, 0}, kOlive);
    banner(art, {42, 14, 0}, 42, kWine);
}

/// The only green far and wide.
void lastOrchard(Diorama& art) {
    constexpr Matter kBright{{0xd4e878, 0x74a83c, 0x245020}, Kind::Leaves};
    for (const auto& [foot, size] :
         Sizes{{{-26, -12, 0}, 36}, {{4, -16, 0}, 40}, {{32, -8, 0}, 34}, {{-10, 12, 0}, 34}, {{22, 14, 0}, 32}}) {
        tree(art, foot, size, kBright);
        ring(7, [&](int i, float turn) {
            // Leaves out the far half of the ring, where the crown would hide the fruit. It ends
            // this call only, and the ring goes on.
            if (turn > 0.5f) return;
            art.ball(foot + around(turn, 0.33f * size, (0.5f + 0.05f * static_cast<float>(i % 4)) * size),
                     {1.9f, 1.9f, 1.9f}, {kRuby});
        });
    }
    for (const float x : {-40.0f, 40.0f}) barrel(art, {x, 16, 0}, 8);
}

/// Black cloth and silver thread over a lady's tents.
void varnsBanner(Brush& brush) {
    constexpr Ink kBlack{0x6c6a84, 0x2c2a3c, 0x0a0a12};
    constexpr Matter kThread{{0xf4f8ff, 0xa8b4cc, 0x4c586c}, Kind::Plain, 0.3f};
    Diorama art;
    stakes(art, {-46, 0, 0}, {-18, -26, 0}, 15);
    stakes(art, {18, -26, 0}, {46, 0, 0}, 15);
    pavilion(art, {-26, -2, 0}, 19, kBlack);
    pavilion(art, {28, -4, 0}, 17, kWine);
    // A great one hangs from a beam; a star is sewn onto it.
    art.round({0, -8, 0}, 1.7f, {0, -8, 82}, 1.4f, kTimber);
    art.round({-17, -6, 76}, 1.2f, {17, -6, 76}, 1.2f, kTimber);
    art.board({0, -5, 75}, {0, -3, 36}, {15, 0, 0}, 0.8f, {kBlack});
    for (const float side : {-1.0f, 1.0f}) {
        // The threads and the star lie slightly nearer than the cloth, or it would cover them.
        art.board({side * 14, -4.4f, 75}, {side * 14, -2.2f, 36}, {0.9f, 0, 0}, 1, kThread);
        art.board({side * 8, -2.4f, 37}, {side * 8, -1.6f, 28}, {5, 0, 0}, 0.8f, {kBlack});
    }
    for (int i = 0; i < 4; ++i) {
        // Four lines at 0, 45, 90 and 135 degrees, each drawn through the middle to both sides,
        // make a star of eight rays.
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 4;
        const Place ray{9 * std::cos(angle), 0, 9 * std::sin(angle)};
        art.round(Place{0, -3, 57} - ray, 0.8f, Place{0, -3, 57} + ray, 0.8f, kThread);
    }
    campfire(art, {2, 22, 0});
    art.paint(brush, kFoot);
    // This diorama isn't turned, so the flames take the campfire's own place, one cell higher.
    burn(brush, {2, 22, 1}, 13);
}

}  // namespace

// The array is static, so the span stays valid after the return. Its size is written out: an entry
// too many won't compile, but one too few would leave a blank at its end.
std::span<const Thing> listBurntFields() {
    static constexpr std::array<Thing, 10> kStops{
        raised<borderStone>, building::ashes<2>, raised<emptyBarns>,  raised<scarecrowHill>, burnedChapel,
        raised<redWindmill>, raised<longDitch>,  raised<rebelMarket>, raised<lastOrchard>,   varnsBanner};
    return kStops;
}

}  // namespace stops
