/*
 * Paints the single things that stand in one chapter or another: plants, ruins in the sea, a ship,
 * a dragon's cave, houses of a town. Some are flat shapes drawn straight on the brush, others are
 * solids gathered in a Diorama and painted at kFoot in one go. Ruins in the water and the ship
 * call surf first, so that shade and foam lie beneath them. The hoard is put together from several
 * painters, whose order decides what covers what. Dice get their seed from a constant, a size or
 * the caller, so adding or dropping a throw changes what is thrown after it.
 */
#include "sandbox/painter/chapters/ChapterThings.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;
using namespace diorama;

namespace chapters {

namespace {

/// His neck rises out of the cave, and the fire in it lights him from below.
void scarneck(Brush& brush) {
    // Wider than the 100 units, so that the head may reach out at the sides and above, but its
    // lower edge is at -24 + 115 = 91, and there the neck is cut off.
    const Rect around{-24, -24, 150, 115};
    brush.box(around).inside([&] {
        brush.lit(
            [&] {
                brush.within({11, 1, 77, 77}, [&] { figure::dragon(brush); });
            },
            [&] {
                // Goes from clear to 0.6 on the way down, so that the neck sinks into the dark of
                // the cave.
                brush.box(around).fillAlong({40, 44}, 0x38100c, {30, 98}, 0x38100c, 0, 0.6f);
                brush.ellipse({56, 98}, 52, 34).fillOut(0xff9a30, 0xff6a18, 0.55f, 0);
                // The sun's gleam elsewhere points to {-1.2, -0.9}, up and to the left; this one
                // points down and to the right, to the fire.
                brush.gleam({1.1f, 0.5f}, 0xffb04a, 0.8f);
            });
    });
}

}  // namespace

void reeds(Brush& brush) {
    brush.ellipse({50, 92}, 34, 7).fill(kWater.dark, 0.5f);
    for (const float x : steps(22, 80, 9)) {
        // Stalks fan out from the middle, and those that lean more are shorter: at x 22 the lean
        // is -11.2 and the tip at {10.8, 53.2}, while one at 50 would stand upright up to 42. The
        // cob below has to use the same tip.
        const float lean = (x - 50) * 0.4f;
        brush.path({{x, 92}, {x + lean, 42 + std::abs(lean)}}).line(kLeaf.dark, 4).line(kGrass.middle, 2.4f);
        brush.ellipse({x + lean, 42 + std::abs(lean)}, 3, 9).fill(kWood.middle);
    }
}

namespace {

/// Foam where the sea breaks on something that wide, and the rest of it below.
void surf(Brush& brush, Size reach) {
    // Reach is measured from the middle to the edge. The dark water goes beyond it: for a reach of
    // 20 by 9 it is 24 by 14.4.
    brush.ellipse(kFoot + Point{2, 5}, 1.2f * reach.width, 1.6f * reach.height).fillOut(0x0c3c58, 0x0c3c58, 0.6f, 0);
    // It breaks in pieces, which drift away.
    brush.soft(1.4f, [&] {
        // The width is the seed, so things of different widths get different foam, and the same
        // thing is given the same seed each time.
        Dice dice(static_cast<unsigned>(reach.width));
        for (int i = 0; i < 16; ++i) {
            const float out = dice.between(0.96f, 1.18f);
            // The last number presses the circle flat, so that the pieces follow the ellipse of
            // the reach: 9 / 20 = 0.45 for the pillar.
            const Place at = around(static_cast<float>(i) / 16, out * reach.width, 0, reach.height / reach.width);
            // Pieces farther out are fainter, from 0.54 at 0.96 down to 0.32 at 1.18.
            brush.ellipse(kFoot + Point{at.x, at.near + 1}, dice.between(2.5f, 6), 1.5f).fill(0xf0fffc, 1.5f - out);
        }
    });
}

}  // namespace

void pillar(Brush& brush) {
    surf(brush, {20, 9});
    Diorama art;
    // Begins below 0, the level of the water, so that no gap opens between the shaft and its foam.
    art.round({0, 0, -8}, 12, {0, 0, 58}, 10, kMarble);
    art.block({1, 0, 56}, {30, 26, 8}, kMarble, 34, 0.8f, 0.7f);
    art.block({-26, 6, -4}, {16, 12, 8}, kWall, 50);
    art.paint(brush, kFoot);
}

void fallenPillar(Brush& brush) {
    surf(brush, {44, 18});
    Diorama art;
    art.round({-26, -10, -8}, 10, {-24, -10, 20}, 9, kMarble);
    // The fallen shaft slopes from 9 down to -4, so one end of it dips under the water.
    art.round({-10, 4, 9}, 9, {22, 12, -4}, 9, kMarble);
    art.block({-32, 10, -3}, {14, 10, 8}, kWall, 24);
    art.paint(brush, kFoot);
}

/// A row of columns that still bears a part of its beam.
void colonnade(Brush& brush) {
    surf(brush, {50, 17});
    Diorama art;
    for (const auto& [x, high] :
         {std::pair{-40.0f, 20.0f}, {-20.0f, 44.0f}, {0.0f, 44.0f}, {20.0f, 44.0f}, {40.0f, 13.0f}})
        column(art, {x, 0.3f * x, -3}, 4.6f, high, kMarble);
    // The three inner columns reach from -3 to 41, where the beam begins; the outer ones are
    // broken off far below it. Its turn of 17 degrees follows their row, which comes 0.3 nearer
    // for each unit to the right.
    art.block({0, 0, 41}, {52, 11, 7}, kMarble, 17);
    art.block({-5, -1.5f, 48}, {30, 9, 5}, kWall, 17, 0.7f);
    art.paint(brush, kFoot);
}

/// Only its uppermost floor is dry.
void bellTower(Brush& brush) {
    surf(brush, {23, 11});
    Diorama art;
    art.block({0, 0, -6}, {30, 30, 28}, kWall, 24);
    for (const float x : {-11.0f, 11.0f}) {
        // A block's own turn doesn't move its foot, so the corners are turned by the same 24
        // degrees first. The posts fill the storey from 22, the top of the walls, to 44, where the
        // slab lies.
        for (const float near : {-11.0f, 11.0f}) art.block(turned({x, near, 22}, 24), {6, 6, 22}, kMarble, 24);
    }
    art.round({0, 0, 28}, 6.4f, {0, 0, 37}, 3, kGilt);
    art.block({0, 0, 44}, {34, 34, 4}, kMarble, 24);
    art.block({0, 0, 48}, {32, 32, 26}, kBlueTiles, 24, 0, 0);
    art.paint(brush, kFoot);
}

/// Of a house whose people have fled up to it, once.
void sunkenRoof(Brush& brush) {
    constexpr Matter kMossy{{0xd8a078, 0x8c6c50, 0x2c3828}, Kind::Tiles};
    surf(brush, {40, 17});
    Diorama art;
    // With its foot at -16, most of the 20 units of the house's height are below the water.
    house(art, {0, 0, -16}, {50, 30, 20}, -22, kWall, kMossy);
    art.paint(brush, kFoot);
}

void brokenArch(Brush& brush) {
    surf(brush, {38, 13});
    Diorama art;
    // This pier ends at 52 and carries what is left of the arch, whose lowest stone begins at 50.
    // The other one ends at 40 and carries nothing.
    art.block({-24, 0, -4}, {16, 16, 56}, kWall, 6, 0.9f);
    art.block({24, 0, -4}, {16, 16, 44}, kWall, 6, 0.9f);
    // Its crown has fallen into the water.
    for (const auto& [x, up, turn] : {std::tuple{-21.0f, 50.0f, 4.0f}, {-13.0f, 59.0f, 10.0f}, {-2.0f, 64.0f, 16.0f}})
        art.block({x, 0, up}, {14, 14, 11}, kMarble, turn);
    art.block({4, 8, -2}, {14, 11, 7}, kMarble, 40);
    art.paint(brush, kFoot);
}

void crystal(Brush& brush) {
    constexpr Matter kGlowing{{0xd8fff8, 0x34b8b4, 0x0a4450}, Kind::Ice};
    // The shine reaches far beyond the 100 units and fades to nothing; it comes first, so that it
    // stays behind the crystals.
    brush.circle({50, 66}, 95).fillOut(0x4ff0e6, 0x2bc8c8, 0.28f, 0);
    Diorama art;
    art.crystal({0, 0, 0}, {5, 0, 84}, 13, kGlowing);
    art.crystal({-18, 6, 0}, {-32, 8, 54}, 9, kGlowing);
    art.crystal({20, 6, 0}, {34, 8, 44}, 8, kGlowing);
    art.crystal({4, 16, 0}, {8, 22, 26}, 6, kGlowing);
    art.paint(brush, kFoot);
}

void lamp(Brush& brush) {
    brush.circle({50, 34}, 90).fillOut(0xffc65a, 0xff9a3a, 0.5f, 0);
    brush.ellipse({50, 94}, 16, 4).fill(0, 0.4f);
    // The post runs up to 40, behind the lantern, which covers 16 to 46 and is drawn after it.
    brush.path({{50, 94}, {50, 40}}).line(kWood.dark, 9).line(kWood.light, 4);
    brush.box({38, 16, 24, 30}, 4).fillDown(0xfff3b0, 0xffb03a).line(kIron.dark, 4);
    brush.polygon({{32, 17}, {50, 4}, {68, 17}}).shade(kIron, 2);
}

namespace {

/// Full of wind, in broad stripes.
void setSail(Diorama& art) {
    constexpr int kRows = 30;
    art.round({0, 0, 4}, 1.8f, {0, 0, 92}, 1.3f, kTimber);
    art.round({-31, 0, 84}, 1.3f, {31, 0, 84}, 1.3f, kTimber);
    // A point of the sail at a given row. It hangs from the yard at 84 down to 32, and the sine
    // lets it swell: near is about 1 at the yard, 8.2 halfway and 9.8 at the lower edge.
    const auto cloth = [](float x, int row) {
        const float share = static_cast<float>(row) / kRows;
        const float belly = 13 * std::sin(std::numbers::pi_v<float> * (0.1f + 0.46f * share));
        return Place{x, belly - 3, 84 - 52 * share};
    };
    for (int stripe = 0; stripe < 5; ++stripe) {
        const Ink& ink = stripe % 2 == 0 ? kRuby : kCloth;
        const float x = -24 + 12 * static_cast<float>(stripe);
        // Each board joins a row to the next, so the last one asks for row kRows itself, the lower
        // edge. More rows make the curve smoother and not longer.
        for (int row = 0; row < kRows; ++row)
            art.board(cloth(x, row), cloth(x, row + 1), {6, 0, 0}, 0.8f, {ink, Kind::Stripes, 0, ink});
    }
}

}  // namespace

/// With a dragon at its stem and shields along its side.
void longship(Brush& brush) {
    surf(brush, {48, 14});
    Diorama art;
    hull(art, {46, 14, 13}, 3);
    for (const float x : {-26.0f, -13.0f, 0.0f, 13.0f, 26.0f}) {
        // 2116 is 46 squared, the hull's half length, so the shields follow its outline, 1 in
        // front of it: near is 15 at x 0 and about 12.5 at 26. Beyond 46 the root would be of a
        // negative number.
        const Place shield{x, 14 * std::sqrt(1 - x * x / 2116) + 1, 8};
        art.round(shield, 4.6f, shield + Place{0, 1.4f, 0}, 4.2f, {std::abs(x) == 13 ? kGold : kRuby});
    }
    setSail(art);
    constexpr std::array kNeck{Place{44, 0, 21}, Place{49, 0, 36}, Place{47, 0, 47}, Place{50, 0, 54}};
    // Starts at 1, as each piece joins a point to the one before it.
    for (size_t i = 1; i < kNeck.size(); ++i) art.round(kNeck[i - 1], 3, kNeck[i], 2.8f, kGilt);
    art.ball({51, 0, 55}, {5, 3.4f, 4}, kGilt);
    art.round({52, 0, 54}, 2.8f, {59, 0, 52}, 1.6f, kGilt);
    for (const float near : {-2.0f, 2.0f}) art.round({50, near, 57}, 1, {45, near * 1.6f, 63}, 0.2f, kGilt);
    art.round({-45, 0, 21}, 2.6f, {-50, 0, 40}, 2, kGilt);
    art.ball({-48, 0, 42}, {4, 2.4f, 4}, kGilt);
    // Its stem points to the shore.
    art.turn(24);
    // The surf went straight to the brush, so it lies level while the ship is turned.
    art.paint(brush, kFoot + Point{-4, 4});
}

namespace {

/// Rocks lean on one another around its mouth, where it is hot.
void cave(Brush& brush) {
    constexpr Matter kAsh{{0xa8887a, 0x5c4440, 0x1a0e0e}, Kind::Rock};
    constexpr Matter kHeat{{0xffc860, 0xe8601c, 0x701808}, Kind::Plain, 0.5f};
    Diorama art;
    Dice dice(12);
    for (int i = 0; i < 34; ++i) {
        // Two rows of 17 rocks stand on the same half circle, from right to left; the half step
        // keeps them off its very ends.
        const float turn = std::numbers::pi_v<float> * (static_cast<float>(i % 17) + 0.5f) / 17;
        const float out = i < 17 ? 45.0f : 54.0f;
        // Highest in the middle, where the inner row has 30 + 62 = 92 before the dice and the
        // outer one 60, and low at the sides, which gives the cave its arch.
        const float high = (i < 17 ? 30 + 62 * std::sin(turn) : 16 + 44 * std::sin(turn)) * dice.between(0.85f, 1.1f);
        const float wide = dice.between(14, 20);
        art.block({out * std::cos(turn), -8 - 22 * std::sin(turn) + (i < 17 ? 0 : -8), 0}, {wide, wide, high}, kAsh,
                  dice.between(0, 90), dice.between(0.5f, 0.75f), dice.between(0.5f, 0.75f));
    }
    // Boulders have rolled down from them.
    for (int i = 0; i < 14; ++i) {
        const float turn = static_cast<float>(i) / 13;
        const float size = dice.between(6, 15);
        art.block({-58 + 116 * turn, dice.between(-14, 6), -2}, {size, size, 0.8f * size}, kAsh, dice.between(0, 90),
                  0.6f, 0.6f);
    }
    // The glowing wall stands at -22, in front of the rocks in the middle of the back, which are
    // at -30 and -38.
    art.block({0, -22, 0}, {58, 4, 52}, kHeat, 0, 0.6f);
    art.paint(brush, kFoot);
}

void gold(Brush& brush) {
    Diorama art;
    Dice dice(5);
    constexpr Matter kHeap{{0xf4c050, 0xa8681c, 0x44200a}};
    for (const auto& [middle, reach] : {std::pair{Place{-22, 0, 0}, Place{27, 15, 11}},
                                        {Place{8, 1, 0}, Place{30, 16, 8}},
                                        {Place{32, 0, 0}, Place{18, 12, 12}}}) {
        art.ball(middle, reach, kHeap);
        for (int i = 0; i < 60; ++i) {
            const float up = dice.share();
            // A point on the upper half of a ball of radius 1: with up at 0.6 it is 0.8 away from
            // the axis. Stretched by the heap's reach it lies on its surface, and the coin is laid
            // along the same direction, facing outwards.
            const Place out = around(dice.share(), std::sqrt(1 - up * up), up);
            const Place coin = middle + Place{out.x * reach.x, out.near * reach.near, out.up * reach.up};
            art.round(coin, 1.9f, coin + out, 1.9f, kGilt);
        }
    }
    for (const auto& [foot, ink] : {std::pair{Place{-24, 8, 9}, kTurquoise}, {Place{18, 10, 6}, kRuby}})
        art.crystal(foot, foot + Place{1, 0, 6}, 2.6f, {ink, Kind::Ice});
    art.paint(brush, kFoot + Point{0, 6});
}

}  // namespace

// From back to front: shade, rocks, firelight in the cave, the dragon, then the gold, which hides
// where his neck is cut off. The last ellipse is a thin veil of warm light over all of them.
void hoard(Brush& brush) {
    brush.ellipse(kFoot - Point{0, 8}, 74, 30).fillOut(0x1a0e0e, 0x1a0e0e, 0.8f, 0);
    cave(brush);
    brush.ellipse({50, 66}, 40, 34).fillOut(0xffb04a, 0xff6a18, 0.6f, 0);
    scarneck(brush);
    gold(brush);
    brush.ellipse({50, 74}, 52, 40).fillOut(0xff8a2a, 0xff5a10, 0.16f, 0);
}

void tent(Brush& brush) {
    Diorama art;
    // This takes a Diorama, so it is another function of the same name and no call of itself.
    tent(art, {0, 0, 0}, 34, {0xd87c68, 0x8c2c28, 0x380e10});
    art.paint(brush, kFoot);
}

/// By the water of the desert.
void palm(Brush& brush) {
    constexpr Ink kFrond{0xb9d45c, 0x4f8c34, 0x1a3a1a};
    brush.ellipse({56, 94}, 30, 5).fill(0x5a3420, 0.35f);
    brush.bend({{46, 95}, {49, 74}, {57, 52}, {54, 34}}).line(kThatch.dark, 7).line(kThatch.middle, 4);
    for (const Point tip :
         {Point{12, 30}, Point{96, 32}, Point{20, 58}, Point{90, 60}, Point{26, 8}, Point{82, 10}, Point{54, 2}}) {
        const Point root{54, 34};
        // Lifted by 11 above halfway, so that the frond arches: for the tip at {12, 30} it is {33,
        // 21}.
        const Point middle = (root + tip) / 2 - Point{0, 11};
        const Point way = tip - root;
        // Square to the frond and 7 long, whatever its length; a tip on the root itself would
        // divide by zero.
        const Point aside = Point{-way.y, way.x} * (7 / way.length());
        brush.curve({root, middle + aside, tip, tip, middle - aside}).shade(kFrond, 1.8f);
        brush.bend({root, middle, tip}).line(kFrond.dark, 1.2f, 0.6f);
    }
    for (const Point nut : {Point{49, 38}, Point{58, 40}}) brush.circle(nut, 4).shade(kWood, 1.4f);
}

void quarter(Brush& brush, unsigned seed) {
    constexpr std::array kRoofs{kRedTiles, kBlueTiles, kRedTiles, kStraw, kPlumTiles};
    Diorama art;
    Dice dice(seed);
    // One turn for the whole quarter, so that its houses keep to the same streets.
    const float turn = dice.between(-34, 34);
    for (int i = 0; i < 6; ++i) {
        const Place foot{26 * static_cast<float>(i % 3) - 26 + dice.between(-3, 3),
                         i < 3 ? -15 : 13 + dice.between(-3, 3), 0};
        // Some have fallen down, and grass grows there.
        if (dice.share() < 0.2f) {
            // The tree takes the place of a house and skips its throws, so the houses after it
            // come out differently too.
            tree(art, turned(foot, turn), 15);
            continue;
        }
        const float aside = dice.share() < 0.35f ? 90 : 0;
        // Cut down to a whole number, 4.99 gives 4 at most, the last of the five roofs. Red tiles
        // are listed twice and so come up twice as often.
        house(art, turned(foot, turn), {dice.between(19, 25), dice.between(16, 20), dice.between(13, 24)}, turn + aside,
              dice.share() < 0.5f ? kPlaster : kMarble, kRoofs[static_cast<size_t>(dice.between(0, 4.99f))]);
    }
    // Of the seeds in the table, 1, 3 and 8, just the last one gets a turret.
    if (seed % 2 == 0) turret(art, turned({0, -2, 0}, turn), 5, 36, kMarble, kPlumTiles);
    art.paint(brush, kFoot);
}

/// Four wings around a garden.
void villa(Brush& brush) {
    constexpr float kTurn = 20;
    Diorama art;
    const auto wing = [&](Place foot, Size size, float aside) {
        house(art, turned(foot, kTurn), {size.width, size.height, 15}, kTurn + aside, kPlaster, kRedTiles);
    };
    wing({0, -20, 0}, {66, 15}, 0);
    // Turned by 90, its length of 32 runs from -14 to 18 in depth and so meets the wing at the
    // back, which reaches to -12.5.
    wing({-27, 2, 0}, {32, 13}, 90);
    wing({27, 2, 0}, {32, 13}, 90);
    trees(art, {{turned({-9, 2, 0}, kTurn), 17}, {turned({11, -2, 0}, kTurn), 14}});
    art.round(turned({2, 13, 0}, kTurn), 7, turned({2, 13, 3}, kTurn), 7, kMarble);
    // Narrower than the basin by 1.4 all around, which leaves a rim of marble.
    art.round(turned({2, 13, 3}, kTurn), 5.6f, turned({2, 13, 3.4f}, kTurn), 5.6f, kRiver);
    art.paint(brush, kFoot);
}

void temple(Brush& brush) {
    constexpr float kTurn = -14;
    Diorama art;
    // The storeys are stacked by hand: steps up to 4 and 7, columns of 24 up to 31, the beam up to
    // 35, then the roof. A change to one height moves all feet above it.
    art.block({0, 0, 0}, {68, 46, 4}, kMarble, kTurn);
    art.block({0, 0, 4}, {62, 40, 3}, kMarble, kTurn);
    art.block(turned({0, -4, 7}, kTurn), {46, 22, 24}, kPlaster, kTurn);
    for (const float x : {-25.0f, -15.0f, -5.0f, 5.0f, 15.0f, 25.0f})
        column(art, turned({x, 14, 7}, kTurn), 2.4f, 24, kMarble);
    art.block({0, 0, 31}, {60, 38, 4}, kMarble, kTurn);
    art.block({0, 0, 35}, {62, 40, 15}, kBlueTiles, kTurn, 1, 0);
    art.paint(brush, kFoot);
}

void chapel(Brush& brush) {
    // A pale shine on the ground that fades outwards, laid down before the ruin so that it stays
    // beneath it.
    brush.ellipse({50, 92}, 50, 8).fillOut(0xdff4ff, 0xdff4ff, 0.9f, 0);
    building::ruin(brush);
}

}  // namespace chapters
