/*
 * Paints the stops of two more chapters, a sunken abbey and an icy coast, and offers each as a
 * list of ten. Functions that take a Diorama only add bodies; the lists wrap them in raised, or in
 * snowy where snow should lie, and these turn and paint. Functions that take a Brush paint for
 * themselves because a glow or a fire has to follow. Where such a function turns its diorama by
 * kAskew, the place of its light must go through turned with the same angle.
 */
#include <array>

#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

// The abbey's common stone: a change here shows in seven of its stops.
constexpr Matter kSunken{{0xf0f0dc, 0xb0bca8, 0x485c5c}, Kind::Stones};
constexpr Matter kWeed{{0x9cc488, 0x44785c, 0x143830}, Kind::Leaves};

void landedBoat(Diorama& art) {
    hull(art, {36, 12, 12}, 1);
    art.round({-4, 0, 4}, 1.6f, {-4, 0, 56}, 1.3f, kTimber);
    art.round({-20, 0, 46}, 1.1f, {14, 0, 52}, 1.1f, kTimber);
    // The furled sail is a row of balls just below the yard. They climb from 46 to 50.5 while the
    // yard climbs beside them, so the two slopes must be changed together.
    for (int i = 0; i < 6; ++i) {
        const float x = -18 + 5.4f * static_cast<float>(i);
        art.ball({x + 1, 1, 46 + 0.9f * static_cast<float>(i)}, {3.8f, 2.6f, 3}, {kCloth});
    }
}

/// Where the sea has drawn back lies what it took.
void lowTide(Diorama& art) {
    art.round({-34, -8, 3}, 6.4f, {8, -16, 5}, 5.8f, kSunken);
    art.round({22, 2, 0}, 7, {24, 2, 30}, 6.2f, kSunken);
    art.block({24, 2, 28}, {20, 17, 5}, kSunken, 20);
    // The weed is not lifted by its half height, so only the upper half of a tuft shows above the
    // ground.
    for (const auto& [foot, size] : Sizes{{{-22, 14, 0}, 8}, {{2, 18, 0}, 6}, {{38, 16, 0}, 7}})
        art.ball(foot, Place{1.2f, 0.9f, 0.6f} * size, kWeed);
    // A great shell.
    ring(9, [&](int, float turn) {
        // Leaving out what lies beyond half a turn makes a fan of the ring. Below, the ring's
        // depth serves as height, so that the fan stands up.
        if (turn > 0.5f) return;
        const Place tip = around(turn, 13, 0);
        art.round({-8, 8, 2}, 1, {-8 + tip.x, 7, 3 + tip.near}, 2.8f, {{0xffe4dc, 0xe8a098, 0x7c4048}});
    });
}

void fishStairs(Diorama& art) {
    constexpr Matter kScales{{0xb8f4e8, 0x48a8a4, 0x103c4c}, Kind::Tiles};
    for (int i = 0; i < 6; ++i) {
        const auto step = static_cast<float>(i);
        // Steps are full blocks from the ground, going back by 5.5 but 6 deep, so they overlap and
        // no gap opens. Heights run from 4 to 27, and the platform behind follows at 30.
        art.block({0, 18 - 5.5f * step, 0}, {44 - 2 * step, 6, 4 + 4.6f * step}, kSunken);
    }
    art.block({0, -20, 0}, {40, 16, 30}, kSunken);
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 31, 12, 0}, {13, 13, 14}, kSunken);
        // Fish of stone stand on their heads.
        art.ball({side * 31, 13, 21}, {6, 5.4f, 8}, kScales);
        // The body gets thinner towards a tail at {27, 11, 40}, bent inwards; the two fins start
        // from that same point.
        art.round({side * 31, 12, 26}, 4, {side * 27, 11, 40}, 1.6f, kScales);
        for (const float fin : {-1.0f, 1.0f})
            art.board({side * 27, 11, 40}, {side * 27 + fin * 6, 11, 47}, {2, 0, 1}, 1, kScales);
        art.ball({side * 31 + 2, 18, 19}, {1.5f, 1, 1.5f}, kHollow);
    }
}

/// Roses of coral between low walls.
void drownedGarden(Diorama& art) {
    // These are inks; a Matter is made of one below. The 3 in the index must stay the number of
    // inks.
    constexpr std::array kCorals{kRuby, kAmber, kAmethyst};
    for (const float near : {-19.0f, 19.0f}) art.block({0, near, 0}, {82, 4, 6}, kSunken, 0, 0.98f);
    for (const float x : {-40.0f, 40.0f}) art.block({x, 0, 0}, {4, 38, 6}, kSunken);
    for (int i = 0; i < 8; ++i) {
        // Eight roses in two rows of four, at x -28, -9, 10 and 29. Colours go round in threes, so
        // the second row starts with another colour and no two roses behind each other match.
        const Place foot{-28 + 19 * static_cast<float>(i % 4), i < 4 ? -9.0f : 9.0f, 0};
        const Matter coral{kCorals.at(static_cast<size_t>(i % 3))};
        ring(5, [&](int branch, float turn) {
            // A branch bends at a height of 11 to 15, one higher than the last, so the five tips
            // are uneven. The upper part goes on from the bend in the same direction but steeper.
            const Place bend = foot + around(turn, 4, 11 + static_cast<float>(branch));
            art.round(foot, 1.6f, bend, 1.3f, coral);
            art.round(bend, 1.3f, bend + around(turn, 2, 8), 1, coral);
            art.ball(bend + around(turn, 2, 9), {2.2f, 2.2f, 2}, coral);
        });
    }
}

void cloister(Diorama& art) {
    art.block({0, -2, 0}, {84, 40, 3}, kSunken);
    const auto arcade = [&](float near) {
        for (int i = 0; i < 6; ++i) {
            const float x = -35 + 14 * static_cast<float>(i);
            column(art, {x, near, 3}, 2.2f, 19, kMarble);
            // Arches stand between columns, 7 to the right of one, half the spacing of 14. Six
            // columns have five gaps, so the last gets none.
            if (i < 5) archway(art, {x + 7, near, 15}, 5, 3, kSunken, {{0x5c7c74, 0x3c5c5c, 0x1c3038}});
        }
        art.block({0, near, 25}, {80, 7, 4}, kSunken);
        art.block({0, near, 29}, {82, 10, 8}, kBlueTiles, 0, 1, 0);
    };
    // Only the back has an arcade and the sides have plain columns; the front stays open, so that
    // the fountain can be seen.
    arcade(-17);
    for (const float x : {-36.0f, 36.0f}) {
        art.block({x, 0, 25}, {7, 34, 4}, kSunken);
        // The columns stand on the floor at 3 and are 22 high, which brings them to the beam at
        // 25.
        for (const float near : {-6.0f, 6.0f, 16.0f}) column(art, {x, near, 3}, 2.2f, 22, kMarble);
    }
    art.round({0, 6, 3}, 9, {0, 6, 8}, 9, kMarble);
    art.round({0, 6, 8}, 7.4f, {0, 6, 8.4f}, 7.4f, kRiver);
    column(art, {0, 6, 8}, 1.6f, 9, kMarble);
}

/// Its books are larger than its roof.
void library(Diorama& art) {
    constexpr std::array kCovers{kRuby, kSapphire, kEmerald, kAmethyst, kSaffron};
    art.block({0, -14, 0}, {68, 8, 40}, kSunken, 0, 0.94f);
    for (const float side : {-1.0f, 1.0f})
        art.block({side * 33, -2, 0}, {6, 30, side < 0 ? 38.0f : 24.0f}, kSunken, 0, 1, 0.6f);
    for (int shelf = 0; shelf < 2; ++shelf) {
        // Books stand at 3 and at 20, each row on a board 2 thick.
        const float up = 3 + 17 * static_cast<float>(shelf);
        art.block({0, -7, up - 2}, {58, 9, 2}, kPlanks);
        for (int i = 0; i < 12; ++i) {
            // Heights 10, 12 and 14 take turns, and the second row begins one further on. From one
            // row to the board above it there are 15, so a book higher than that would run through
            // it.
            const float high = 10 + 2 * static_cast<float>((i * 7 + shelf) % 3);
            // A step of 3 through five covers meets all of them before one returns, and the
            // remainder keeps the index below 5, the number of covers.
            art.block({-25 + 4.6f * static_cast<float>(i), -6, up}, {4, 8, high},
                      {kCovers.at(static_cast<size_t>(i * 3 + shelf) % 5)});
        }
    }
    // One lies open.
    for (const float side : {-1.0f, 1.0f}) {
        art.board({side * 1, 15, 3}, {side * 17, 15, 5}, {0, 9, 0}, 2.4f, {kCloth});
        // The cover is a second pair of boards, lower and a little wider than the pages, so that
        // it shows around them.
        art.board({side * 1, 15, 1.4f}, {side * 18, 15, 3}, {0, 10, 0}, 1, {kRuby});
    }
}

void kitchen(Brush& brush) {
    constexpr Matter kBrew{{0xd4ff90, 0x7cdc4c, 0x2c6c20}, Kind::Plain, 0.7f};
    Diorama art;
    art.block({0, -18, 0}, {62, 9, 30}, kSunken, 0, 0.9f);
    art.block({18, -16, 0}, {20, 14, 52}, kSunken, 0, 0.6f, 0.8f);
    // The tenth of a turn shifts the three legs around the kettle; they meet at the top, and the
    // chain hangs from just below.
    ring(3, [&](int, float turn) { art.round(around(turn + 0.1f, 20, 0), 1.4f, {0, 4, 44}, 1.2f, kTimber); });
    art.round({0, 4, 42}, 0.5f, {0, 4, 26}, 0.5f, kIronwork);
    art.ball({0, 4, 16}, {15, 14, 12}, kIronwork);
    art.round({0, 4, 22}, 14, {0, 4, 26}, 15, kIronwork);
    // The brew is a thin disc on the kettle, 2 narrower than its upper edge, which stays visible
    // as a rim.
    art.round({0, 4, 26}, 13, {0, 4, 26.6f}, 13, kBrew);
    art.round({6, 6, 24}, 1, {17, 10, 42}, 1, kTimber);
    for (const float x : {-34.0f, 35.0f}) barrel(art, {x, 12, 0}, 13);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // seenAt knows nothing of the turn, so the place is turned by hand. Without it the light would
    // hang beside the kettle.
    light::glow(brush, seenAt(turned({0, 4, 28}, kAskew)), 28, 0x9cf060, 0.6f);
}

/// The lid lies beside the grave.
void crypt(Brush& brush) {
    Diorama art;
    art.block({0, -16, 0}, {56, 14, 30}, kSunken);
    art.block({0, -16, 30}, {64, 20, 17}, kSunken, 0, 0, 1);
    archway(art, {0, -8, 0}, 10, 17, kMarble, kHollow);
    for (const float side : {-1.0f, 1.0f}) column(art, {side * 24, -7, 0}, 2.8f, 28, kMarble);
    art.block({-16, 14, 0}, {30, 13, 9}, kMarble, -8);
    // The open grave is a dark slab on the stone one. Both have the same angle, and an edge of 2.5
    // is left all round.
    art.block({-16, 14, 9}, {25, 8, 0.6f}, kHollow, -8);
    art.board({4, 20, 2}, {30, 14, 10}, {2, 7, 0}, 2.4f, kMarble);
    art.turn(kAskew);
    art.paint(brush, kFoot);
    light::glow(brush, seenAt(turned({-16, 14, 10}, kAskew)), 20, 0x7cf0e0, 0.7f);
    light::glow(brush, seenAt(turned({0, -8, 12}, kAskew)), 16, 0x7cf0e0, 0.5f);
}

void warmHarbour(Diorama& art) {
    house(art, {-20, -12, 0}, {36, 24, 22}, 14, kPlaster, kRedTiles);
    // Eight piles end at 9, inside the deck, which spans 8 to 10.4.
    for (const float x : {4.0f, 18.0f, 32.0f, 44.0f}) {
        for (const float near : {4.0f, 16.0f}) art.round({x, near, 0}, 1.4f, {x, near, 9}, 1.4f, kTimber);
    }
    art.block({24, 10, 8}, {46, 14, 2.4f}, kPlanks);
    barrel(art, {14, 8, 10}, 9);
    barrel(art, {24, 11, 10}, 8);
    art.round({42, 8, 10}, 1, {42, 8, 34}, 0.9f, kTimber);
    art.ball({42, 9, 35}, {3.6f, 3.6f, 4.4f}, kLamp);
    banner(art, {-40, 12, 0}, 44, kSapphire);
}

/// Blocks have been cut out of it, and somebody fishes through the hole.
void firstIce(Diorama& art) {
    art.round({0, 2, 0}, 40, {0, 2, 3}, 38, kPaleIce);
    // The hole is a thin dark disc on the ice, not a cut through it.
    art.round({4, 6, 3}, 13, {4, 6, 3.4f}, 13, {{0x2c6c9c, 0x143c64, 0x081c34}});
    for (const auto& [foot, size] :
         Sizes{{{-24, -8, 3}, 15}, {{-10, -14, 3}, 13}, {{-20, -9, 17}, 11}, {{30, -8, 3}, 11}})
        art.block(foot, {size, 0.8f * size, 0.8f * size}, kDeepIce, 3 * size);
    person(art, {20, 2, 3}, kWine);
    // Rod and line share the point {7, 7, 20}. The line ends at {6, 7, 3}, on the ice's surface
    // and well within the hole.
    art.round({19, 4, 10}, 0.6f, {7, 7, 20}, 0.5f, kTimber);
    art.round({7, 7, 20}, 0.3f, {6, 7, 3}, 0.3f, {kCloth});
}

/// Its dragon has lost a tooth, and its mast broke.
void strandedShip(Diorama& art) {
    hull(art, {44, 14, 16}, 3);
    art.round({0, 0, 4}, 2.2f, {2, 0, 30}, 2, kTimber);
    // The broken piece starts where the stump ends and falls forward over the side, with the sail
    // along it.
    art.round({2, 0, 30}, 1.8f, {32, 10, 12}, 1.3f, kTimber);
    art.board({10, 6, 24}, {34, 12, 12}, {2, 10, -8}, 0.8f, {kRuby, Kind::Stripes});
    art.round({42, 0, 18}, 2.8f, {47, 0, 38}, 2.4f, kGilt);
    art.ball({50, 0, 40}, {5.4f, 3, 3.4f}, kGilt);
    art.block({-20, 17, 0}, {20, 12, 9}, kPaleIce, 24, 0.7f, 0.7f);
    art.block({22, 18, 0}, {24, 11, 7}, kPaleIce, -14, 0.7f, 0.7f);
}

void seal(Diorama& art, Place foot, float side) {
    constexpr Matter kHide{{0xb4bcc8, 0x5c6878, 0x1c2430}};
    art.ball(foot + Place{0, 0, 6}, {12, 6, 6}, kHide);
    // Side is 1 or -1 and turns the seal to the right or left; only x is mirrored.
    art.round(foot + Place{side * 7, 0, 7}, 5, foot + Place{side * 12, 1, 17}, 3.8f, kHide);
    art.ball(foot + Place{side * 13, 2, 19}, {4.6f, 4, 4}, kHide);
    art.ball(foot + Place{side * 17, 3, 18.6f}, {1.3f, 1.2f, 1.1f}, kHollow);
    art.board(foot + Place{-side * 10, 0, 5}, foot + Place{-side * 18, 0, 10}, {0, 4, 0}, 1.6f, kHide);
}

void sealRocks(Diorama& art) {
    art.block({-18, -8, 0}, {42, 28, 20}, kCrag, 18, 0.7f, 0.7f);
    art.block({20, -4, 0}, {38, 26, 13}, kCrag, -24, 0.75f, 0.7f);
    // The first two rest at 19 and 12, one below the tops of their rocks at 20 and 13, so that
    // they lie on them without a gap.
    seal(art, {-18, -6, 19}, 1);
    seal(art, {24, -2, 12}, -1);
    seal(art, {0, 18, 0}, 1);
}

/// Two ribs, as high as a house.
void whaleGate(Diorama& art) {
    for (const float side : {-1.0f, 1.0f}) {
        const Place points[] = {
            {side * 26, 2, 0}, {side * 33, 1, 24}, {side * 29, 0, 46}, {side * 16, 0, 62}, {side * 1, 0, 67}};
        // Pieces join neighbouring points. A piece ends as thick as the next begins, from 4.4 at
        // the foot to 1.6 at the tip, so the bone narrows evenly. The tips are 1 from the middle
        // and meet there. A further point would leave 0.9.
        for (size_t i = 1; i < std::size(points); ++i)
            art.round(points[i - 1], 4.4f - 0.7f * static_cast<float>(i - 1), points[i],
                      4.4f - 0.7f * static_cast<float>(i), kBone);
        art.block({side * 27, 2, 0}, {16, 14, 8}, kCrag, side * 20, 0.7f, 0.7f);
        banner(art, {side * 42, 10, 0}, 34, kRuby);
    }
    art.round({0, 0, 66}, 0.4f, {0, 1, 52}, 0.4f, kTimber);
    art.ball({0, 1, 50}, {3.4f, 3.4f, 4.2f}, kLamp);
}

void fireBeacon(Brush& brush) {
    // Snow is asked for here, because snowy would leave no chance to light the fire after
    // painting. Nothing is turned, so burn gets the plain place.
    Diorama art(kSnow);
    art.block({0, -2, 0}, {40, 32, 12}, kCrag, 20, 0.8f, 0.8f);
    for (const float x : {-13.0f, 13.0f}) {
        // The legs start at 8, inside the rock that is 12 high, and lean in from 13 to 7.8.
        for (const float near : {-10.0f, 10.0f}) art.round({x, near, 8}, 2, {0.6f * x, 0.6f * near, 48}, 1.6f, kTimber);
        art.round({x, 10, 12}, 1.1f, {-0.7f * x, 7, 40}, 1.1f, kTimber);
    }
    art.block({0, 0, 47}, {26, 22, 3}, kPlanks);
    art.round({0, 0, 50}, 6, {0, 0, 57}, 11, kIronwork);
    art.paint(brush, kFoot);
    // The flames start at 56, just inside the bowl, whose edge is at 57.
    burn(brush, {0, 0, 56}, 21);
}

void fishingVillage(Diorama& art) {
    constexpr std::array kRoofs{kRedTiles, kBlueTiles, kStraw};
    house(art, {-26, -10, 0}, {28, 20, 16}, 18, kPlanks, kRoofs[0]);
    house(art, {6, -17, 0}, {30, 20, 17}, -10, kPlanks, kRoofs[1]);
    house(art, {32, -4, 0}, {24, 19, 14}, -28, kPlanks, kRoofs[2]);
    // Fish dry in the wind.
    for (const float x : {-24.0f, 8.0f}) art.round({x, 16, 0}, 1.1f, {x, 16, 22}, 1, kTimber);
    art.round({-26, 16, 20}, 0.8f, {10, 16, 20}, 0.8f, kTimber);
    // Seven fish hang from x -21 to 6.6, between the posts at -24 and 8, and end just below the
    // rail at 20.
    for (int i = 0; i < 7; ++i) art.ball({-21 + 4.6f * static_cast<float>(i), 17, 14}, {1.4f, 1, 4.4f}, kIronwork);
    barrel(art, {24, 18, 0}, 10);
}

/// Built in one night.
void snowWall(Diorama& art) {
    constexpr Matter kBlocks{{0xfafdff, 0xc0d8ec, 0x5c84b0}, Kind::Stones};
    for (int i = 0; i < 9; ++i) {
        const auto piece = static_cast<float>(i);
        // The square bends the wall: the middle block stands at near -8, the ends at -1.6. Blocks
        // are 11 broad but 10 apart, so they overlap, and heights of 26 and 30 in turn give
        // battlements.
        art.block({-40 + 10 * piece, -8 + 0.4f * std::abs(piece - 4) * std::abs(piece - 4), 0},
                  {11, 10, 26 + 4 * static_cast<float>(i % 2)}, kBlocks, 0, 0.94f);
    }
    // The towers stand at the x of the first and last block and close off the wall.
    for (const float x : {-40.0f, 40.0f}) bastion(art, {x, 0, 0}, 10, 34, kBlocks);
    archway(art, {0, -1.5f, 0}, 8, 10, kPaleIce, kHollow);
    for (const float x : {-24.0f, 24.0f}) banner(art, {x, -4, 26}, 28, kRuby);
}

void meadHall(Brush& brush) {
    Diorama art(kSnow);
    house(art, {0, -6, 0}, {74, 36, 19}, 0, kPlanks, kStraw);
    archway(art, {0, 13, 0}, 7, 11, kTimber, kLamp);
    // Dragons look down from both ends of its roof.
    for (const float side : {-1.0f, 1.0f}) {
        art.round({side * 36, -6, 38}, 2, {side * 46, -6, 50}, 1.6f, kGilt);
        art.ball({side * 48, -6, 51}, {4.4f, 2.6f, 2.8f}, kGilt);
        barrel(art, {side * 24, 22, 0}, 11);
        brazier(art, {side * 13, 24, 0});
    }
    art.turn(kAskew);
    art.paint(brush, kFoot);
    // Height 13 is the upper edge of the bowls that brazier builds, and 24 their depth above. If
    // either changes, this must follow. The place is turned like the hall itself.
    for (const float x : {-13.0f, 13.0f}) burn(brush, turned({x, 24, 13}, kAskew), 7);
}

}  // namespace

std::span<const Thing> listAbbey() {
    // Three entries paint with a Brush by themselves or come from chapters, and need no wrapper;
    // the others do. The static array has to outlive the span.
    static constexpr std::array<Thing, 10> kStops{raised<landedBoat>,    raised<lowTide>,  raised<fishStairs>,
                                                  raised<drownedGarden>, raised<cloister>, chapters::bellTower,
                                                  raised<library>,       kitchen,          crypt,
                                                  chapters::chapel};
    return kStops;
}

std::span<const Thing> listCoast() {
    // The choice of wrapper decides on snow: firstIce and snowWall go without it, while fireBeacon
    // and meadHall ask for it themselves.
    static constexpr std::array<Thing, 10> kStops{
        snowy<warmHarbour>, raised<firstIce>,      snowy<strandedShip>, snowy<sealRocks>, snowy<whaleGate>,
        fireBeacon,         snowy<fishingVillage>, raised<snowWall>,    meadHall,         chapters::longship};
    return kStops;
}

}  // namespace stops
