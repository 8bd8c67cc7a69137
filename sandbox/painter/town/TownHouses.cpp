/*
 * Draws dwellings, a tavern and the growing stages of the seminary and the infirmary, each from a
 * short list of parts. A public function hands build a lie, a factor and a lambda that receives
 * the Plot to draw on. Most lambdas describe a Hall, raise it, and hang windows, doors and signs
 * on it through on(side, along, up), where along counts from the middle of that side. Flowers,
 * bushes, trees and barrels take the plot's own coordinates instead, so they stay where they are
 * when a hall is moved.
 */
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"

using namespace architecture;
using diorama::kGilt;

/// Where people live, drink, learn and are healed.
namespace building {

namespace {

using Lie = Plot::Lie;

constexpr Ink kScarlet{0xff8c78, 0xd02c28, 0x5c0e10};

// For size 3 the disc has a radius of 4.2 and the bars measure 6 by 1.8 and 1.8 by 6. Their
// corners lie about 3.1 from the middle, so the cross keeps inside the disc at any size.
void redCross(const Plot& plot, Place middle, float size) {
    plot.disc(middle, Side::Gable, 1.4f * size, 1, {{0xfffdf4, 0xf0e6d4, 0x8c7c6c}});
    // A plate is placed by its lower edge, so each bar goes down by half its own height, for size
    // 3 by 0.9 and by 3. Otherwise they wouldn't cross in the middle.
    for (const Size bar : {Size{2 * size, 0.6f * size}, Size{0.6f * size, 2 * size}})
        plot.plate(middle - Place{0, 0, bar.height / 2}, Side::Gable, {bar.width, 3, bar.height}, {kScarlet});
}

/// A mug of beer, as high as a man.
void mug(const Plot& plot, Place foot) {
    constexpr Matter kBeer{{0xffd078, 0xe08a20, 0x6c3408}, Kind::Planks, 0.3f};
    constexpr Matter kFoam{{0xffffff, 0xf4ead8, 0xa89880}};
    plot.post(foot, 2.6f, 5.6f, kBeer);
    // The hoops are 0.2 wider than the beer, so they show around it. The upper one ends at 4.6 +
    // 0.7 = 5.3, just below the rim at 5.6.
    for (const float up : {0.4f, 4.6f}) plot.post(foot + Place{0, 0, up}, 2.8f, 0.7f, kGilt);
    // These balls reach from 4.6 to 7.4 and so dip below the rim, which leaves no gap between beer
    // and foam. The one in the middle rises to 8.4, the full height of the mug.
    diorama::ring(6, [&](int, float turn) { plot.ball(foot + diorama::around(turn, 1.7f, 6), 1.4f, kFoam); });
    plot.ball(foot + Place{0, 0, 6.6f}, 1.8f, kFoam);
    // Its handle.
    for (const float up : {1.4f, 3.8f}) plot.block(foot + Place{3, -1, up}, {3, 0.9f, 0.9f}, kGilt);
    // The grip starts with the lower arm at 1.4 and ends at 4.7, where the upper arm ends too (3.8
    // + 0.9).
    plot.block(foot + Place{4.2f, -1, 1.4f}, {0.9f, 0.9f, 3.3f}, kGilt);
}

}  // namespace

void firstHut(Brush& brush) {
    // From this hut to the manor the factor falls while the houses gain parts: 1.36, 1.28, 1.16,
    // 1.1, 1.08.
    build(brush, Lie::LongSide, 1.36f, [](const Plot& plot) {
        // A hall is its foot, then length, depth and height of the walls, then the rise of the
        // roof. Here the walls end at 12 and the ridge lies at 12 + 19 = 31.
        const Hall home{{0, 0, 0}, {32, 23, 12}, 19};
        const Matter roof = tilesOf(kTeal);
        plot.frame(home, roof);
        // It starts inside the roof and ends at 14 + 19 = 33, above the ridge at 31. A steeper
        // roof needs a taller chimney.
        plot.chimney({-9, -4, 14}, 19);
        plot.windows(home, Side::Long, {-11}, 4.4f, {4, 4});
        plot.door(home.on(Side::Long, 2, 0), Side::Long, {5, 6});
        plot.windows(home, Side::Gable, {0}, 4.4f, {4, 4});
        plot.barrels({{21, 6, 0}});
        plot.flowers({{-13, 15, 0}, {11, 15, 0}});
        plot.bushes({{{-22, 6, 0}, 3}});
    });
}

void hut(Brush& brush) {
    build(brush, Lie::LongSide, 1.28f, [](const Plot& plot) {
        const Hall home{{0, 0, 0}, {36, 25, 14}, 21};
        const Matter roof = tilesOf(kTeal);
        plot.frame(home, roof);
        plot.chimney({-11, -4, 16}, 22);
        plot.windows(home, Side::Long, {-13, -5}, 5, {4, 4.6f});
        plot.door(home.on(Side::Long, 8, 0), Side::Long, {5.4f, 6.4f});
        // At 17 the dormer sits 3 above the walls. The roof has gone back by 12.5 * 3 / 21, about
        // 1.8, up there, so the dormer moves back by 2 to stay on the slope.
        plot.dormer(home.on(Side::Long, -3, 17) - Place{0, 2, 0}, 5, kLime, roof);
        plot.windows(home, Side::Gable, {-6, 6}, 5, {4, 4.6f});
        // The walls end at 14, so a window at 18 belongs to the gable under the roof.
        plot.windows(home, Side::Gable, {0}, 18, {3.4f, 3});
        plot.trees({{{25, -8, 0}, 16}});
        plot.flowers({{-14, 17, 0}, {-5, 17, 0}, {17, 17, 0}});
    });
}

// The lambda holds roof by reference, so it may only run while this call lasts.
void house(Brush& brush, const Ink& roof) {
    build(brush, Lie::LongSide, 1.16f, [&](const Plot& plot) {
        const Matter tiles = tilesOf(roof);
        // The hall that comes back is the upper floor, and heights on it count from 11 above the
        // ground. Ground floor parts therefore have negative heights: the windows at -7 are 4
        // above the ground, the door at -11 stands on it. Whoever changes the 11 must change these
        // too.
        const Hall home = plot.frameAbove({{-4, -2, 0}, {34, 26, 25}, 21}, 11, tiles);
        plot.chimney({-14, -6, 26}, 24);
        plot.windows(home, Side::Long, {-12, 0, 12}, 4, {4, 5});
        // The place at 11 stays free for the door.
        plot.windows(home, Side::Long, {-11, 0}, -7, {3.6f, 3.8f});
        plot.door(home.on(Side::Long, 11, -11), Side::Long, {5.4f, 5.6f});
        plot.dormer(home.on(Side::Long, -2, 17) - Place{0, 2.4f, 0}, 5.4f, kLime, tiles);
        plot.windows(home, Side::Gable, {-7, 7}, 4, {4, 5});
        plot.windows(home, Side::Gable, {0}, 17, {3.6f, 4});
        // The workshop came later.
        const Hall shed{{20, 3, 0}, {13, 15, 9}, 9};
        plot.raise(shed, kOak, tiles);
        plot.windows(shed, Side::Long, {0}, 3.6f, {4, 2.6f});
        plot.door(shed.on(Side::Gable, 0, 0), Side::Gable, {5, 4.4f});
        plot.barrels({{-25, 8, 0}, {-25, 3, 0}});
        plot.flowers({{-12, 16, 0}, {-3, 16, 0}, {21, 16, 0}});
    });
}

void townhouse(Brush& brush) {
    build(brush, Lie::LongSide, 1.1f, [](const Plot& plot) {
        const Matter roof = tilesOf(kTeal);
        const Hall home = plot.frameAbove({{-9, 2, 0}, {32, 26, 25}, 22}, 11, roof);
        plot.chimney({-18, -3, 26}, 25);
        plot.windows(home, Side::Long, {-11, 0, 11}, 4, {4, 5});
        // Only two windows here, as the door takes the middle.
        plot.windows(home, Side::Long, {-11, 11}, -7, {3.6f, 3.8f});
        plot.door(home.on(Side::Long, 0, -11), Side::Long, {5.4f, 5.6f});
        for (const float along : {-8.0f, 6.0f})
            plot.dormer(home.on(Side::Long, along, 17) - Place{0, 2.4f, 0}, 5, kLime, roof);
        plot.windows(home, Side::Gable, {-7, 7}, 4, {4, 5});
        plot.windows(home, Side::Gable, {0}, 17, {3.6f, 4});
        // The neighbour's gable looks into the sun.
        const Plot beside(plot.art(), Lie::GableSide);
        const Hall next = beside.frameAbove({{-3, 19, 0}, {30, 18, 20}, 17}, 10, kCrimson);
        beside.windows(next, Side::Gable, {-4, 4}, 3, {3.4f, 4});
        beside.windows(next, Side::Gable, {0}, 13, {3, 3});
        beside.windows(next, Side::Long, {-9, 0, 9}, 3, {3.6f, 4});
        beside.door(next.on(Side::Gable, 0, -10), Side::Gable, {4.6f, 5});
        plot.flowers({{-18, 19, 0}, {-2, 19, 0}, {16, 16, 0}});
        plot.bushes({{{-29, 8, 0}, 3}, {{-29, 1, 0}, 2.6f}});
    });
}

void manor(Brush& brush) {
    build(brush, Lie::LongSide, 1.08f, [](const Plot& plot) {
        const Matter roof = tilesOf(kTeal);
        plot.spire({25, -14, 0}, 6, 36, roof);
        // The flag repeats the spire's first two coordinates; move both together.
        plot.flag({25, -14, 62}, 8, ink::kGold);
        const Hall home = plot.frameAbove({{2, -5, 0}, {44, 24, 26}, 22}, 12, roof);
        plot.chimney({-10, -9, 28}, 24);
        // The hall reaches from -22 to 22, yet the row starts at 2, because the wing stands before
        // the other half.
        plot.windows(home, Side::Long, {2, 10, 18}, 4, {4, 5});
        plot.windows(home, Side::Long, {2, 18}, -8, {3.6f, 4});
        plot.door(home.on(Side::Long, 10, -12), Side::Long, {5.4f, 6});
        for (const float along : {3.0f, 14.0f})
            plot.dormer(home.on(Side::Long, along, 17) - Place{0, 2.4f, 0}, 5, kLime, roof);
        plot.windows(home, Side::Gable, {-7, 7}, 4, {4, 5});
        plot.windows(home, Side::Gable, {-7, 0, 7}, -8, {3.6f, 4});
        plot.windows(home, Side::Gable, {0}, 18, {4, 4});
        // A wing stands towards the street.
        const Plot across(plot.art(), Lie::GableSide);
        // Its ground floor is 12 high like that of the main hall, so the floors of both are level.
        const Hall wing = across.frameAbove({{8, -12, 0}, {26, 18, 24}, 17}, 12, roof);
        across.windows(wing, Side::Gable, {-4.4f, 4.4f}, 3.6f, {3.6f, 4.4f});
        across.windows(wing, Side::Gable, {0}, 14, {3.4f, 3.4f});
        across.windows(wing, Side::Gable, {-4.4f, 4.4f}, -8, {3.4f, 3.6f});
        across.windows(wing, Side::Long, {7}, 3.6f, {4, 4.4f});
        plot.flowers({{5, 12, 0}, {22, 12, 0}, {-18, 25, 0}, {-6, 25, 0}});
        plot.trees({{{18, 20, 0}, 13}});
        plot.bushes({{{-27, 14, 0}, 3}, {{-27, 6, 0}, 2.6f}});
    });
}

void tavern(Brush& brush) {
    build(brush, Lie::GableSide, 1.1f, [](const Plot& plot) {
        const Matter roof = tilesOf(kPlum);
        const Hall inn = plot.frameAbove({{-6, -3, 0}, {40, 30, 26}, 23}, 11, roof);
        plot.chimney({-16, 4, 27}, 24);
        plot.windows(inn, Side::Long, {-13, -3, 7, 16}, 4, {4.4f, 5.4f});
        // These windows are 6 wide. The one at 2 ends at 5, well before the door, which begins at
        // 10.5.
        plot.windows(inn, Side::Long, {-10, 2}, -7.4f, {6, 3.4f});
        plot.door(inn.on(Side::Long, 13, -11), Side::Long, {5, 5.6f});
        plot.windows(inn, Side::Gable, {-10, 10}, 4, {4.4f, 5.4f});
        plot.windows(inn, Side::Gable, {0}, 19, {4.4f, 4.4f});
        // The taproom, with its sign above the door.
        const Hall room{{20, -5, 0}, {14, 20, 13}, 13};
        // The inn ends at -6 + 20 = 14 and the taproom starts at 20 - 7 = 13, so they overlap by 1
        // and no gap opens between them.
        plot.frame(room, roof);
        plot.door(room.on(Side::Gable, 0, 0), Side::Gable, {6, 6});
        plot.windows(room, Side::Gable, {-7, 7}, 4.6f, {3.4f, 4});
        plot.windows(room, Side::Long, {0}, 4.6f, {5, 4});
        plot.block(room.on(Side::Gable, 0, 18), {10, 1, 1}, kBeam);
        // Four outwards is more than the 2.8 of the mug's hoops, so it hangs clear of the wall.
        // Beam and mug both start from the taproom's gable and move with it.
        mug(plot, room.on(Side::Gable, 0, 17) + Place{4, 0, 0});
        plot.barrels({{8, 17, 0}, {13, 17, 0}, {10, 21, 0}});
        plot.lantern({30, 8, 0});
        plot.lantern({30, -17, 0});
        plot.bushes({{{-20, 18, 0}, 2.6f}});
    });
}

// The seminary.

void firstChapel(Brush& brush) {
    build(brush, Lie::GableSide, 1.26f, [](const Plot& plot) {
        const Matter roof = tilesOf(kIndigo);
        // Its round tower tells it from all houses.
        plot.spire({-2, -17, 0}, 6, 33, roof);
        const Hall school{{0, 2, 0}, {34, 23, 14}, 20};
        // Unlike frame, raise is told what the walls are made of, here limestone.
        plot.raise(school, kLimestone, roof);
        plot.door(school.on(Side::Gable, 0, 0), Side::Gable, {5.4f, 6.4f});
        plot.windows(school, Side::Gable, {0}, 15, {4, 5});
        plot.windows(school, Side::Long, {-11, 0, 11}, 4, {4, 6});
        plot.bushes({{{20, -12, 0}, 3}, {{12, 17, 0}, 2.4f}});
    });
}

void chapel(Brush& brush) {
    build(brush, Lie::GableSide, 1.16f, [](const Plot& plot) {
        const Matter roof = tilesOf(kIndigo);
        const Hall school{{0, 0, 0}, {42, 27, 17}, 23};
        plot.spire({-10, -19, 0}, 5.4f, 38, roof);
        plot.raise(school, kLimestone, roof);
        plot.door(school.on(Side::Gable, 0, 0), Side::Gable, {6, 7});
        plot.windows(school, Side::Gable, {-5, 0, 5}, 17, {3.4f, 6});
        plot.windows(school, Side::Long, {-15, -5, 5, 15}, 4.4f, {4, 7.4f});
        // The bell hangs over the gable.
        const Place bell = school.on(Side::Gable, -3, 41);
        plot.block(bell, {5, 7, 8}, kLimestone);
        // Half the block's depth of 5 puts the opening on its front face; the bell itself stands
        // out a little further.
        plot.disc(bell + Place{2.5f, 0, 4}, Side::Gable, 2, 0.4f, diorama::kHollow);
        plot.ball(bell + Place{3, 0, 3.4f}, 1.4f, kGilt);
        // The little roof begins at 8, the height of the block.
        plot.pyramid(bell + Place{0, 0, 8}, 5, 8, roof);
        plot.bushes({{{24, -11, 0}, 3}, {{24, 11, 0}, 2.6f}, {{8, 17, 0}, 2.4f}});
    });
}

namespace {

/// Scholars read in it by day and night.
void school(const Plot& plot, const Matter& roof) {
    // The seminary and the academy share this hall and set their towers by its bounds, x from -21
    // to 25 and y from -10 to 18. The seminary's tower, at y -18 with a radius of 8, just touches
    // its back.
    const Hall hall{{2, 4, 0}, {46, 28, 18}, 22};
    plot.raise(hall, kLimestone, roof);
    plot.door(hall.on(Side::Gable, 0, 0), Side::Gable, {6, 7});
    plot.windows(hall, Side::Gable, {-9.5f, 9.5f}, 5, {4, 7});
    plot.windows(hall, Side::Gable, {-4.4f, 0, 4.4f}, 19, {3, 6});
    plot.windows(hall, Side::Long, {-17, -8.5f, 0, 8.5f, 17}, 4.6f, {4.4f, 7.6f});
    // Each buttress stands midway between two windows, such as 4.2 between 0 and 8.5. They end at
    // 14, below the top of the walls at 18.
    for (const float along : {-12.7f, -4.2f, 4.2f, 12.7f})
        plot.block(hall.on(Side::Long, along, 0), {1.4f, 3.4f, 14}, kTrim, 1, 0.5f);
    plot.bushes({{{28, -9, 0}, 3}, {{28, 13, 0}, 2.6f}, {{10, 21, 0}, 2.4f}, {{-8, 21, 0}, 2.2f}});
}

}  // namespace

void seminary(Brush& brush) {
    build(brush, Lie::GableSide, 1.1f, [](const Plot& plot) {
        const Matter roof = tilesOf(kIndigo);
        plot.spire({-4, -18, 0}, 8, 38, roof);
        school(plot, roof);
    });
}

void academy(Brush& brush) {
    build(brush, Lie::GableSide, 1.08f, [](const Plot& plot) {
        constexpr Matter kCopper{{0xc4f0dc, 0x5ca890, 0x1c4a44}, Kind::Metal};
        const Matter roof = tilesOf(kIndigo);
        plot.spire({-24, 22, 0}, 5.4f, 36, roof);
        school(plot, roof);
        // The observatory's copper dome, with a telescope in its slit.
        constexpr Place kTower{0, -17, 0};
        // The 40 is the height of the tower's post. The dome is a whole ball of the same radius,
        // 11, around this point, so its lower half vanishes in the tower.
        const Place top = kTower + Place{0, 0, 40};
        plot.post(kTower, 12, 3, kFoundation);
        plot.post(kTower, 11, 40, kLimestone);
        for (const float up : {24.0f, 38.6f}) plot.post(kTower + Place{0, 0, up}, 11.8f, 1.6f, kTrim);
        // The windows follow the curve, but each can face only one of two sides: the first two
        // take the gable side, those at 0.18 and 0.27 the long side. At 10.9 they sit just within
        // the wall's radius of 11.
        for (const float turn : {0.0f, 0.09f, 0.18f, 0.27f}) {
            const Place out = diorama::around(turn - 0.01f, 10.9f, 28);
            plot.window(kTower + out, turn > 0.1f ? Side::Long : Side::Gable, {2.6f, 5});
        }
        plot.ball(top, 11, kCopper);
        // Here the art is drawn on directly, so at() first turns the plot's place into one of the
        // art. The offsets added afterwards follow the art's axes, not the plot's.
        plot.art().board(plot.at(top) + Place{-1, 6, 1}, plot.at(top) + Place{-1, 3.2f, 11}, {2, 0, 0}, 2.4f,
                         diorama::kHollow);
        const Place lens = plot.at(top) + Place{-1, 2, 5};
        plot.art().round(lens, 1.6f, lens + Place{-9, 7, 12}, 2, diorama::kBrass);
        // The gilt ring lies on the same line as the tube. It begins at about nine tenths of its
        // length and reaches a little past its end.
        plot.art().round(lens + Place{-8, 6.2f, 10.7f}, 2.5f, lens + Place{-9.4f, 7.3f, 12.6f}, 2.5f, kGilt);
    });
}

// The infirmary.

void firstInfirmary(Brush& brush) {
    build(brush, Lie::GableSide, 1.3f, [](const Plot& plot) {
        plot.tent({0, 0, 0}, 19, kFern);
        // A tent gives no hall to hang things on, so the cross has plain coordinates and must be
        // moved by hand with the tent.
        redCross(plot, {18, 0, 14}, 3);
        plot.crates({{10, 22, 0}});
        diorama::campfire(plot.art(), plot.at({24, -16, 0}));
        plot.flowers({{20, 12, 0}});
    });
}

void smallInfirmary(Brush& brush) {
    build(brush, Lie::GableSide, 1.24f, [](const Plot& plot) {
        const Hall ward{{0, 0, 0}, {38, 26, 15}, 21};
        plot.frame(ward, tilesOf(kFern));
        plot.door(ward.on(Side::Gable, 0, 0), Side::Gable, {5.6f, 6.4f});
        // With a radius of 4.2 the disc spans 16.8 to 25.2, above the walls, which end at 15.
        redCross(plot, ward.on(Side::Gable, 0, 21), 3);
        plot.windows(ward, Side::Gable, {-8, 8}, 5, {3.6f, 4.6f});
        plot.windows(ward, Side::Long, {-13, -4, 5, 14}, 5, {4, 5});
        plot.flowers({{22, -10, 0}, {22, 10, 0}, {0, 17, 0}, {10, 17, 0}});
    });
}

namespace {

// Infirmary and hospital both draw this, the hospital with two towers added, so a change shows in
// both.
void hospice(const Plot& plot, const Matter& roof) {
    const Hall ward = plot.frameAbove({{0, 2, 0}, {46, 28, 23}, 22}, 10, roof);
    redCross(plot, ward.on(Side::Gable, 0, 20), 3.4f);
    plot.windows(ward, Side::Gable, {-8, 8}, 4, {4, 5});
    plot.windows(ward, Side::Long, {-18, -9, 0, 9, 18}, 4, {4, 5});
    // The upper row has a window at 0, this one leaves that place to the door.
    plot.windows(ward, Side::Long, {-18, -9, 9, 18}, -6.4f, {4, 3.4f});
    plot.door(ward.on(Side::Long, 0, -10), Side::Long, {5, 5});
    // A porch for those who are carried in.
    const Hall porch{{27, 2, 0}, {10, 15, 10}, 10};
    // The porch begins at 27 - 5 = 22, 1 inside the ward's front at 23. Its walls are 10 high,
    // like the ground floor behind it.
    plot.raise(porch, kLimestone, roof);
    plot.door(porch.on(Side::Gable, 0, 0), Side::Gable, {6, 5});
    plot.flowers({{26, -10, 0}, {26, 14, 0}, {12, 20, 0}, {-2, 20, 0}, {-14, 20, 0}});
}

}  // namespace

void infirmary(Brush& brush) {
    build(brush, Lie::GableSide, 1.14f, [](const Plot& plot) { hospice(plot, tilesOf(kFern)); });
}

void hospital(Brush& brush) {
    build(brush, Lie::GableSide, 1.08f, [](const Plot& plot) {
        const Matter roof = tilesOf(kFern);
        plot.spire({-22, 21, 0}, 6, 31, roof);
        plot.spire({8, -19, 0}, 5.4f, 31, roof);
        hospice(plot, roof);
    });
}

}  // namespace building
