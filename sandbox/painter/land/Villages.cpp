/*
 * Paints the villages of three lands, and a single house for two of them. The land chooses the
 * earth, the snow and one of three builders; the trade chooses the large building in front and the
 * goods beside it. Ground and lane go straight onto the brush, then the builder, the goods and the
 * fences fill one Diorama, which may be mirrored and is painted last. Builders place houses around
 * an open middle, and leave the right front free when there are goods to lie there. Their houses
 * take a foot, a size and a turn, so that the same few shapes serve everywhere.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using namespace ink;
using namespace diorama;

namespace building {

namespace {

/// The green of a village, and the lane that leads out of it to us.
void lane(Brush& brush, uint32_t earth) {
    // The paths are the land's own earth, made paler, so they suit snow and sand alike.
    const uint32_t worn = mixed(earth, 0xfff0cc, 0.45f);
    brush.ellipse(kFoot - Point{0, 1}, 40, 13).fillOut(worn, worn, 0.95f, 0);
    // The green ends 12 below kFoot, and this one ends at 8 + 10 = 18, so the lane runs out 6
    // further towards us.
    brush.ellipse(kFoot + Point{1, 8}, 15, 10).fillOut(worn, worn, 0.8f, 0);
}

/// Where people meet.
void addWell(Diorama& art, const Matter& roof) {
    art.round({0, 1, 0}, 3.6f, {0, 1, 3}, 3.6f, kWall);
    for (const float x : {-3.0f, 3.0f}) art.round({x, 1, 0}, 0.5f, {x, 1, 8}, 0.5f, kTimber);
    // The last two numbers narrow the top: 1 keeps its length and 0 closes its depth, which leaves
    // a ridge from post to post.
    art.block({0, 1, 8}, {9, 6, 3.4f}, roof, 0, 1, 0);
}

// What a village lives by stands before its houses, so large that one sees it from afar. What it makes lies beside it.

void addBlocks(Diorama& art) {
    // Blocks are 8 high, so the third lies at 8, across the gap between the two below.
    for (const Place at : {Place{22, 16, 0}, {33, 14, 0}, {28, 15, 8}}) art.block(at, {10, 9, 8}, kMarble, -12);
}

void addSheaves(Diorama& art) {
    constexpr Matter kCorn{{0xffe490, 0xe0b040, 0x7c5a22}, Kind::Leaves};
    for (const float x : {12.0f, 21.0f, 30.0f}) art.block({x, 16, 0}, {7.6f, 20, 7}, kCorn, -12);
}

void addIron(Diorama& art) {
    constexpr Matter kIron{{0xf0f6ff, 0x9cb0c8, 0x3c4c64}, Kind::Metal};
    // Bars are 5 high and lie in rows of three, two and one. Each upper bar lies halfway between
    // two lower ones, as 21.5 does between 17 and 26.
    for (const Place at : {Place{17, 18, 0}, {26, 17, 0}, {35, 16, 0}, {21.5f, 17, 5}, {30.5f, 16, 5}, {26, 16, 10}})
        art.block(at, {8, 11, 5}, kIron, -8, 0.7f, 0.8f);
}

/// Of plaster and tiles, around a bell that hangs above all roofs.
void greenVillage(Diorama& art, Trade trade) {
    constexpr std::array kRoofs{kRedTiles, kStraw, kBlueTiles};
    struct Home {
        Place foot;
        Place size;
        float turn;
    };
    // Counts the homes, to give them the roofs in turn: red, straw, blue, red, straw. The
    // remainder keeps the index within the array however many homes are added.
    size_t number = 0;
    for (const auto& [foot, size, turn] : {Home{{-38, -11, 0}, {19, 13, 9}, 28},
                                           {{-17, -27, 0}, {17, 12, 8}, 8},
                                           {{30, -25, 0}, {18, 12, 9}, -16},
                                           {{41, -4, 0}, {17, 13, 8}, -34},
                                           {{-33, 14, 0}, {20, 13, 10}, -24}})
        house(art, foot, size, turn, kPlaster, kRoofs.at(number++ % kRoofs.size()));
    house(art, {11, -20, 0}, {24, 14, 13}, -8, kWall, kRedTiles);
    // The tower is 34 high and its roof 19, so it ends at 53. The dark opening below sits at
    // -13.2, just before the front wall at -18 + 4.5 = -13.5, or the wall would cover it.
    art.block({-4, -18, 0}, {9, 9, 34}, kWall, -8);
    art.block({-4, -18, 34}, {11, 11, 19}, kRedTiles, -8, 0.02f, 0.02f);
    art.block({-3.4f, -13.2f, 25}, {3, 0.8f, 5}, kHollow, -8);
    // Without a trade, a house and a well fill the front. That house stands where the goods would
    // lie, which is why it belongs to this case alone.
    switch (trade) {
        case Trade::None:
            house(art, {31, 18, 0}, {19, 13, 9}, 26, kPlaster, kBlueTiles);
            addWell(art, kStraw);
            break;
        case Trade::Walls:
            bastion(art, {-1, 10, 0}, 13, 40, kWall);
            break;
        case Trade::Grain:
            windmill(art, {-8, 8, 0}, 1.1f, kRedTiles, 0.5f);
            break;
        case Trade::Iron:
            art.block({-5, 8, 0}, {28, 20, 22}, kWall, 0, 0.7f, 0.7f);
            // The chimney starts at 20, within the block that is 22 high, so no gap shows at its
            // foot.
            art.round({-5, 6, 20}, 6, {-5, 6, 44}, 4.6f, kWall);
            archway(art, {-5, 18, 0}, 6, 11, kWall, kWindow);
            break;
    }
    trees(art, {{{-41, 3, 0}, 14},
                {{39, 9, 0}, 14},
                {{-28, -19, 0}, 13},
                {{-19, 23, 0}, 10},
                {{44, -20, 0}, 15},
                {{17, 27, 0}, 9}});
}

constexpr Matter kLogs{{0xd09c64, 0x8a5c36, 0x34200f}, Kind::Planks};
constexpr Matter kShingles{{0xb08a78, 0x6c4438, 0x2a1814}, Kind::Tiles};

/// Its roof comes down to the ground, so that snow slides off; boards cross above its gable.
void steepHouse(Diorama& art, Place foot, float size, float turn) {
    // Finds a place on the house from its own measure: x and near are scaled and turned with it,
    // while up is only scaled and added afterwards. So doors and boards stay on the gable at any
    // size and turn.
    const auto at = [&](float x, float near, float up) {
        return foot + turned({x * size, near * size, 0}, turn) + Place{0, 0, up * size};
    };
    art.block(foot, Place{15, 20, 22} * size, kLogs, turn, 0, 1);
    // The roof is 17 deep and the logs are 20, so the wooden gable stands out by 1.5 at both ends.
    // It starts at 1.5 and ends at 25.5, above the logs at 22.
    art.block(foot + Place{0, 0, 1.5f * size}, Place{20, 17, 24} * size, kShingles, turn, 0, 1);
    art.block(at(0, 10.2f, 0), Place{4, 0.8f, 8} * size, kWindow, turn);
    // Each board starts low on one side and ends at 30 on the other. They cross in the middle at
    // about 24.4, and their ends stick out above the ridge at 25.5.
    for (const float side : {-1.0f, 1.0f})
        art.round(at(side * 10, 10, 1), 0.9f * size, at(-side * 2.4f, 10, 30), 0.8f * size, kTimber);
}

/// Of logs, in the shelter of firs.
void northernVillage(Diorama& art, Trade trade) {
    for (const auto& [foot, size, turn] : {std::tuple{Place{-36, -8, 0}, 0.95f, 24.0f},
                                           {Place{-14, -24, 0}, 1.0f, 6.0f},
                                           {Place{14, -26, 0}, 1.25f, -8.0f},
                                           {Place{38, -10, 0}, 1.0f, -28.0f}})
        steepHouse(art, foot, size, turn);
    // The houses above keep to the back and the sides, so each case has the middle of the front
    // for itself.
    switch (trade) {
        case Trade::None:
            steepHouse(art, {-26, 16, 0}, 0.85f, 20);
            steepHouse(art, {30, 16, 0}, 0.9f, -22);
            campfire(art, {0, 8, 0});
            break;
        case Trade::Walls:
            // A lookout on four posts, behind pointed logs.
            art.block({-4, 6, 0}, {24, 20, 34}, kLogs, 8, 0.8f, 0.8f);
            art.block({-4, 6, 34}, {27, 23, 7}, kLogs, 8);
            // The box ends at 41 and the roof starts at 44. The gap of 3 is the lookout, and the
            // posts from 40 to 46 bridge it.
            art.block({-4, 6, 44}, {29, 25, 16}, kShingles, 8, 0, 0);
            for (const float x : {-11.0f, 11.0f}) art.round({x - 5, 15, 40}, 1, {x - 5, 15, 46}, 1, kTimber);
            stakes(art, {-34, 20, 0}, {8, 26, 0}, 12);
            break;
        case Trade::Grain:
            // It stays dry on its legs, and no mouse climbs up.
            for (const float x : {-17.0f, 7.0f}) {
                // The legs reach up to 10 and the store begins at 9, so they end inside its floor.
                for (const float near : {2.0f, 17.0f}) art.round({x, near, 0}, 1.8f, {x, near, 10}, 1.8f, kTimber);
            }
            // Its walls widen to 1.12 at the top, which makes 31 into 34.7. The roof is 40 wide
            // and still hangs over them.
            art.block({-5, 9, 9}, {31, 21, 16}, kLogs, 0, 1.12f, 1);
            art.block({-5, 9, 25}, {40, 27, 17}, kShingles, 0, 1, 0);
            art.block({-5, 20, 11}, {8, 0.8f, 10}, kWindow);
            break;
        case Trade::Iron:
            // The furnace is a hill of stones with fire in it.
            art.round({-5, 7, 0}, 19, {-5, 7, 20}, 13, kCrag);
            art.round({-5, 7, 20}, 13, {-5, 7, 31}, 5, kCrag);
            art.round({-5, 7, 31}, 4, {-5, 7, 33}, 4, kWindow);
            // The hill slopes, so the arch stands between two fronts: the stones reach 7 + 19 = 26
            // at the ground and about 23.3 at a height of 9.
            archway(art, {-5, 24.4f, 0}, 6, 9, kWall, kWindow);
            break;
    }
    firs(art, {{{-43, 6, 0}, 13},
               {{42, 6, 0}, 14},
               {{-27, -24, 0}, 15},
               {{-40, 18, 0}, 9},
               {{31, -27, 0}, 14},
               {{44, -22, 0}, 12}});
}

constexpr Matter kClay{{0xfff0cc, 0xe4bc88, 0x7c4c2c}};
constexpr Matter kGlazed{{0x9cf0e4, 0x2ca4a4, 0x0c444c}, Kind::Tiles};

/// Flat, with a dark door and a small window.
void clayHouse(Diorama& art, Place foot, Place size, float turn) {
    // The walls lean in to 0.94 of their size, and the slab on top keeps the full size, so it juts
    // out as a rim.
    art.block(foot, size, kClay, turn, 0.94f, 0.94f);
    art.block(foot + Place{0, 0, size.up}, {size.x, size.near, 1.6f}, kClay, turn);
    // Door and window are shares of the house and turn with it. A house of 54, 38 and 38 gets a
    // door 10.8 wide and 21.3 high, 10.8 to the left of its middle.
    art.block(foot + turned({-0.2f * size.x, 0.5f * size.near, 0}, turn), {0.2f * size.x, 1, 0.56f * size.up}, kHollow,
              turn);
    art.block(foot + turned({0.2f * size.x, 0.5f * size.near, 0}, turn) + Place{0, 0, 0.5f * size.up},
              {0.16f * size.x, 1, 0.22f * size.up}, kWindow, turn);
}

// The ball sits with its middle on the rim of the drum, so only its upper half shows. With a foot
// at 16, a thickness of 10 and a height of 3, the drum ends at 19 and the ball at 29.5; the gilded
// tip starts at 29, inside the ball, and ends at 34.
void dome(Diorama& art, Place foot, float thick, float height, const Matter& roof) {
    art.round(foot, thick, foot + Place{0, 0, height}, thick, kClay);
    art.ball(foot + Place{0, 0, height}, {thick, thick, 1.05f * thick}, roof);
    art.round(foot + Place{0, 0, height + thick}, 0.8f, foot + Place{0, 0, height + 1.5f * thick}, 0.2f, kGilt);
}

/// Of clay, below domes and palms.
void southernVillage(Diorama& art, Trade trade) {
    for (const auto& [foot, size, turn] : {std::tuple{Place{-36, -8, 0}, Place{18, 15, 13}, 14.0f},
                                           {Place{-20, -24, 0}, Place{20, 14, 19}, 4.0f},
                                           {Place{26, -25, 0}, Place{22, 14, 14}, -8.0f},
                                           {Place{36, -6, 0}, Place{17, 15, 18}, -18.0f},
                                           {Place{-31, 14, 0}, Place{17, 13, 9}, -10.0f}})
        clayHouse(art, foot, size, turn);
    art.block({4, -22, 0}, {24, 18, 16}, kClay);
    // Its foot must be the height of the block below, which is 16.
    dome(art, {4, -22, 16}, 10, 3, kGlazed);
    switch (trade) {
        case Trade::None:
            clayHouse(art, {30, 16, 0}, {18, 13, 11}, 12);
            addWell(art, kStraw);
            break;
        case Trade::Walls:
            // Beams stick out of its walls, on which masons climb.
            art.block({-2, 8, 0}, {30, 24, 42}, kClay, 10, 0.7f, 0.7f);
            // The tower narrows as it rises, so the upper beams end further back: at 22 - 0.14 *
            // 16 = 19.76 below and at 18.08 above.
            for (const float up : {16.0f, 28.0f}) {
                for (const float x : {-6.0f, 0.0f, 6.0f})
                    art.round({x - 3, 12, up}, 0.9f, {x - 4, 22 - 0.14f * up, up}, 0.9f, kTimber);
            }
            // The teeth stand on the top at 42. Their offsets are turned by 10 before they are
            // moved there, as the tower is, or they would slip off its edges.
            for (const float x : {-8.0f, 0.0f, 8.0f}) {
                for (const float near : {-7.0f, 7.0f})
                    art.block(Place{-2, 8, 42} + turned({x, near, 0}, 10), {4.4f, 3.4f, 5}, kClay, 10);
            }
            break;
        case Trade::Grain:
            // The middle of each ball lies on the ground, so three times the thickness is the
            // height we see: 33 and 27.
            for (const auto& [foot, thick] : Sizes{{{-14, 4, 0}, 11}, {{4, 10, 0}, 9}}) {
                art.ball(foot, {thick, thick, 3 * thick}, kClay);
                art.block(foot + Place{0, 0.93f * thick, 5}, {0.6f * thick, 1.4f, 8}, kHollow);
            }
            break;
        case Trade::Iron:
            art.block({-5, 7, 0}, {30, 22, 12}, kClay);
            art.ball({-5, 7, 12}, {13, 11, 13}, kClay);
            art.round({-14, 0, 12}, 3.4f, {-14, 0, 44}, 2.6f, kClay);
            archway(art, {-5, 18.4f, 0}, 6, 9, kSandstone, kWindow);
            break;
    }
    palm(art, {-38, 3, 0}, 26);
    palm(art, {31, 7, 0}, 22);
    palm(art, {-8, -33, 0}, 36);
}

}  // namespace

// Lands are told by number: 1 is the north, 3 the south, and any other gets the green village. The
// ground must come before the diorama, which would otherwise be covered by it.
void village(Brush& brush, int land, Trade trade, bool isMirrored) {
    constexpr int kNorth = 1;
    constexpr int kSouth = 3;
    const uint32_t earth = land == kNorth ? 0xdfe8f0 : land == kSouth ? 0xe0bc80 : kBareEarth;
    trodden(brush, earth);
    lane(brush, earth);
    Diorama art(land == kNorth ? kSnow : 0);
    (land == kNorth ? northernVillage : land == kSouth ? southernVillage : greenVillage)(art, trade);
    if (trade == Trade::Walls) addBlocks(art);
    if (trade == Trade::Grain) addSheaves(art);
    if (trade == Trade::Iron) addIron(art);
    // The south has no wooden fences.
    if (land != kSouth) {
        paling(art, {-40, 22, 0}, {-20, 26, 0});
        paling(art, {20, 28, 0}, {39, 22, 0});
    }
    // Mirrored once everything is in place, so that houses, goods and fences change sides
    // together. The ground is already on the brush and stays as it is.
    if (isMirrored) art.mirror();
    art.paint(brush, kFoot);
}

// Here 1 gives the steep house, and every other land the one of clay. Both are far larger than in
// a village: a steep house of 2.5 has its ridge at 25.5 * 2.5 = 63.75.
void houseOfVillage(Brush& brush, int land) {
    Diorama art(land == 1 ? kSnow : 0);
    if (land == 1) {
        steepHouse(art, {-4, 0, 0}, 2.5f, 24);
        firs(art, {{{34, -10, 0}, 34}, {{-36, -12, 0}, 26}});
    } else {
        clayHouse(art, {-6, 0, 0}, {54, 38, 38}, 20);
        // The dome starts at 38, the height of the walls, and the rim of 1.6 hides its foot.
        dome(art, {-8, -6, 38}, 15, 3, kGlazed);
        palm(art, {27, 6, 0}, 44);
    }
    architecture::standBefore(brush, {0, 0, 100, 100}, [&] { art.paint(brush, {50, 88}); });
}

// Land 2 is neither north nor south, so this is the green village with its well.
void village(Brush& brush) {
    village(brush, 2, Trade::None);
}

void desertVillage(Brush& brush) {
    village(brush, 3, Trade::None);
}

}  // namespace building
