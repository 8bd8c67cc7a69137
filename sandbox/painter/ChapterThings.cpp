/*
 * Paints the things that stand on the chapters' grounds, from reeds and lamps to the masters'
 * homes, each in units of a picture about 100 wide. Some are drawn flat with the brush, where
 * whatever comes later covers what came before, so the order of the calls sets the depth. Others
 * gather solid parts in a Diorama and paint them in one go at the end. Glows and shadows on the
 * ground come first in most of them, so that the thing itself stands before its light.
 */
#include "sandbox/painter/ChapterThings.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/DioramaParts.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;
using namespace diorama;

namespace chapters {

namespace {

/// His neck rises out of the cave, and the fire in it lights him from below.
void scarneck(Brush& brush) {
    // Ends at -24 + 121 = 97, the line on which the cave's mouth stands, so the neck is cut off
    // there and doesn't hang out below the ground.
    const Rect around{-24, -24, 150, 121};
    brush.box(around).inside([&] {
        brush.lit(
            [&] {
                brush.within({11, 1, 77, 77}, [&] { figure::dragon(brush); });
            },
            [&] {
                // The colour is the same at both ends, and just its cover grows from 0 to 0.6: the
                // neck sinks into the dark towards its foot.
                brush.box(around).fillAlong({40, 44}, 0x38100c, {30, 98}, 0x38100c, 0, 0.6f);
                brush.ellipse({56, 98}, 52, 34).fillOut(0xff9a30, 0xff6a18, 0.55f, 0);
                brush.gleam({1.1f, 0.5f}, 0xffb04a, 0.8f);
            });
    });
}

}  // namespace

void reeds(Brush& brush) {
    brush.ellipse({50, 92}, 34, 7).fill(kWater.dark, 0.5f);
    for (const float x : steps(22, 80, 9)) {
        // Stems spread like a fan, and the more they lean, the lower they end. One at x = 22 leans
        // by -11.2, so its tip lies at 10.8 across and 53.2 down, while an upright one would reach
        // 42.
        const float lean = (x - 50) * 0.4f;
        brush.path({{x, 92}, {x + lean, 42 + std::abs(lean)}}).line(kLeaf.dark, 4).line(kGrass.middle, 2.4f);
        brush.ellipse({x + lean, 42 + std::abs(lean)}, 3, 9).fill(kWood.middle);
    }
}

void pillar(Brush& brush) {
    Diorama art;
    art.block({0, 0, 0}, {36, 30, 8}, kMarble, 20);
    // The shaft goes up to 66 but the capital begins at 64, so the two overlap and no gap opens
    // between them.
    art.round({0, 0, 8}, 12, {0, 0, 66}, 10, kMarble);
    art.block({1, 0, 64}, {30, 26, 8}, kMarble, 34, 0.8f, 0.7f);
    art.block({-32, 12, 0}, {16, 12, 8}, kWall, 50);
    art.paint(brush, kFoot);
}

void crystal(Brush& brush) {
    constexpr Matter kGlowing{{0xd8fff8, 0x34b8b4, 0x0a4450}, Kind::Ice};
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
    brush.path({{50, 94}, {50, 40}}).line(kWood.dark, 9).line(kWood.light, 4);
    brush.box({38, 16, 24, 30}, 4).fillDown(0xfff3b0, 0xffb03a).line(kIron.dark, 4);
    brush.polygon({{32, 17}, {50, 4}, {68, 17}}).shade(kIron, 2);
}

void pyramid(Brush& brush) {
    constexpr float kTurn = 32;
    trodden(brush, 0xe0bc80);
    Diorama art;
    art.block({0, 0, 0}, {66, 66, 76}, kSandstone, kTurn, 0.02f, 0.02f);
    // A little wider than the stone it covers. The pyramid narrows from 66 to 0.02 of that over a
    // height of 76, which leaves about 11.5 at a height of 64, against 12.4 for the gilt. Its tip
    // reaches 78.4, so the stone's own tip stays hidden.
    art.block({0, 0, 64}, {12.4f, 12.4f, 14.4f}, kGilt, kTurn, 0.02f, 0.02f);
    // The porch is 14 deep around 30, so its front lies at 37. The dark doorway is centred on that
    // very front and stands out by 0.4, or the stone would hide it.
    art.block(turned({0, 30, 0}, kTurn), {17, 14, 20}, kSandstone, kTurn);
    art.block(turned({0, 37, 0}, kTurn), {9, 0.8f, 14}, kHollow, kTurn);
    for (const auto& [foot, size] : Sizes{{{34, 22, 0}, 9}, {{42, 14, 0}, 6}, {{-44, 12, 0}, 7}})
        art.block(foot, {size, size, 0.7f * size}, kSandstone, 12 * size);
    art.paint(brush, kFoot - Point{0, 2});
}

/// Stuck in the ice, with a dragon at its stem and shields along its side.
void longship(Brush& brush) {
    constexpr Matter kPlanks{{0xc89058, 0x84542c, 0x301a0c}};
    constexpr Matter kDeck{{0xe0b888, 0xa87c50, 0x4a3018}};
    brush.ellipse(kFoot, 50, 16).fillOut(0xdff0fa, 0xdff0fa, 0.8f, 0);
    Diorama art;
    // Its sides rise towards both of its ends.
    constexpr int kRibs = 21;
    const auto bow = [](float share) { return share * share * share * share; };
    for (int i = 0; i < kRibs; ++i) {
        // Runs from stem to stern without reaching -1 or 1, thanks to the half step, so the root
        // below stays above zero and the ends keep some width. The first rib has a share of
        // -0.952, which makes it about 4 to each side and 22.7 high; the middle one has 0, which
        // makes it 13 and 12.
        const float share = 2 * (static_cast<float>(i) + 0.5f) / kRibs - 1;
        const float half = 13 * std::sqrt(1 - share * share);
        const float high = 12 + 13 * bow(share);
        const Place middle{44 * share, 0, 0};
        // Ribs follow one another at 88 / 21, about 4.2, and are 4.4 long, so they overlap and the
        // hull has no gaps.
        art.block(middle, {4.4f, 2 * half, high - 4}, kDeck);
        for (const float side : {-1.0f, 1.0f})
            art.block(middle + Place{0, side * half, 0}, {4.4f, 2.4f, high}, kPlanks);
        // Shields hang on the near side at ribs 4, 7, 10, 13 and 16; ribs 1 and 19 are too close
        // to the ends, with shares of 0.857 either way. As these numbers are even and odd by
        // turns, the colours alternate.
        if (i % 3 == 1 && std::abs(share) < 0.8f)
            art.round(middle + Place{0, half + 1, high - 2}, 5, middle + Place{0, half + 2.6f, high - 2.4f}, 4.6f,
                      {i % 2 == 0 ? kRuby : kGold});
    }
    // The sail is full of wind.
    art.round({0, 0, 4}, 1.8f, {0, 0, 92}, 1.3f, kTimber);
    art.round({-31, 0, 84}, 1.3f, {31, 0, 84}, 1.3f, kTimber);
    constexpr int kRows = 8;
    // Height falls evenly from 84 to 34 while the sine pushes the middle forward: row 0 lies 3
    // before the mast, row 4 lies 12 before it, and row 8 is back at 3.
    const auto cloth = [](float x, int row) {
        const float share = static_cast<float>(row) / kRows;
        return Place{x, 3 + 9 * std::sin(std::numbers::pi_v<float> * share), 84 - 50 * share};
    };
    for (int stripe = 0; stripe < 6; ++stripe) {
        const float x = -25 + 10 * static_cast<float>(stripe);
        for (int row = 0; row < kRows; ++row)
            art.board(cloth(x, row), cloth(x, row + 1), {5, 0, 0}, 0.8f, {stripe % 2 == 0 ? kRuby : kCloth});
    }
    // A dragon at its stem, and a curl behind.
    constexpr std::array kNeck{Place{42, 0, 20}, Place{48, 0, 34}, Place{46, 0, 46}, Place{50, 0, 54}};
    for (size_t i = 1; i < kNeck.size(); ++i) art.round(kNeck[i - 1], 3, kNeck[i], 2.8f, kGilt);
    art.ball({51, 0, 55}, {5, 3.4f, 4}, kGilt);
    art.round({52, 0, 54}, 2.8f, {59, 0, 52}, 1.6f, kGilt);
    for (const float near : {-2.0f, 2.0f}) art.round({50, near, 57}, 1, {45, near * 1.6f, 63}, 0.2f, kGilt);
    art.round({-42, 0, 20}, 2.6f, {-49, 0, 38}, 2, kGilt);
    art.ball({-47, 0, 40}, {4, 2.4f, 4}, kGilt);
    art.paint(brush, kFoot);
}

void hoard(Brush& brush) {
    constexpr Ink kAsh{0x9b8a90, 0x544750, 0x1b1218};
    const std::array rocks{Point{-8, 97}, Point{2, 66}, Point{12, 52}, Point{18, 22}, Point{30, 32}, Point{44, -6},
                           Point{60, 20}, Point{74, 6}, Point{86, 44}, Point{98, 58}, Point{108, 97}};
    brush.polygon(rocks).shade(kAsh, 2.2f);
    // Holds to the shape drawn just before, here the rocks, so ridges and cracks can't run out
    // over the outline. Another shape drawn in between would become the bound instead.
    brush.inside([&] {
        for (const auto& [top, foot, aside] : {std::tuple{Point{44, -6}, Point{54, 60}, Point{60, 20}},
                                               {Point{18, 22}, Point{22, 80}, Point{30, 32}},
                                               {Point{74, 6}, Point{82, 80}, Point{108, 97}}})
            brush.polygon({top, aside, foot}).fill(kAsh.dark, 0.55f);
        for (const auto& [from, to] :
             {std::pair{Point{12, 52}, Point{8, 84}}, {Point{44, -6}, Point{36, 34}}, {Point{86, 44}, Point{92, 84}}})
            brush.path({from, to}).line(kAsh.light, 1.6f, 0.6f);
    });
    // Both feet are listed twice, which pulls the curve into corners where it meets the ground.
    const std::array mouth{Point{16, 97}, Point{16, 97}, Point{20, 62}, Point{36, 40},
                           Point{64, 40}, Point{80, 62}, Point{86, 97}, Point{86, 97}};
    brush.curve(mouth).fillDown(0x120707, 0x5a1c0c).line(0xff8a3a, 1.6f, 0.5f);
    brush.inside([&] { brush.ellipse({50, 88}, 48, 34).fillOut(0xffc45a, 0xd9541c, 0.95f, 0); });
    // After the glow of the cave, which would otherwise cover him, and before the heap of gold,
    // which hides the cut end of his neck.
    scarneck(brush);
    brush.curve({{2, 98}, {2, 98}, {18, 88}, {34, 83}, {52, 87}, {70, 82}, {86, 88}, {100, 98}, {100, 98}})
        .shade(kGold, 1.5f);
    brush.inside([&] {
        for (const float x : steps(8, 98, 7))
            brush.ellipse({x, 92 + 2 * std::sin(x)}, 3, 1.8f).fill(kGold.light).line(kGold.dark, 0.8f);
    });
    for (const Point gem : {Point{26, 89}, Point{76, 90}})
        brush.polygon({gem + Point{-4, 0}, gem + Point{0, -5}, gem + Point{4, 0}, gem + Point{0, 4}})
            .shade(kTurquoise, 1.2f);
    brush.ellipse({50, 74}, 52, 40).fillOut(0xff8a2a, 0xff5a10, 0.22f, 0);
}

void tent(Brush& brush) {
    Diorama art;
    // The Diorama argument selects the helper of the diorama parts, not this function again.
    tent(art, {0, 0, 0}, 34, {0xd87c68, 0x8c2c28, 0x380e10});
    art.paint(brush, kFoot);
}

void campfire(Brush& brush) {
    brush.circle({50, 70}, 60).fillOut(0xffb04a, 0xff8a2a, 0.5f, 0);
    Diorama art;
    campfire(art, {0, 0, 0});
    // Enlarges the fire two and a half times around the middle: what lies at 50 across stays
    // there, since -75 + 2.5 * 50 = 50.
    brush.within({-75, -130, 250, 250}, [&] { art.paint(brush, kFoot); });
}

/// By the water of the desert.
void palm(Brush& brush) {
    constexpr Ink kFrond{0xb9d45c, 0x4f8c34, 0x1a3a1a};
    brush.ellipse({56, 94}, 30, 5).fill(0x5a3420, 0.35f);
    brush.sweep({{46, 96}, {50, 74}, {58, 50}, {54, 34}}, 8, 5).fill(kThatch.dark);
    brush.sweep({{46, 96}, {50, 74}, {58, 50}, {54, 34}}, 5, 3).fill(kThatch.middle);
    for (const Point tip :
         {Point{12, 30}, Point{96, 32}, Point{20, 58}, Point{90, 60}, Point{26, 8}, Point{82, 10}, Point{54, 2}}) {
        const Point root{54, 34};
        const Point middle = (root + tip) / 2 - Point{0, 11};
        const Point way = tip - root;
        // Square to the frond and 7 long, whatever the frond's length, so all of them are equally
        // broad. For the tip at (96, 32) the way is (42, -2), which gives about (0.3, 7). A tip on
        // the root itself would divide by zero.
        const Point aside = Point{-way.y, way.x} * (7 / way.length());
        brush.curve({root, middle + aside, tip, tip, middle - aside}).shade(kFrond, 1.8f);
        brush.bend({root, middle, tip}).line(kFrond.dark, 1.2f, 0.6f);
    }
    for (const Point nut : {Point{49, 38}, Point{58, 40}}) brush.circle(nut, 4).shade(kWood, 1.4f);
}

/// A hall within the mountain: its furnace lights the pillars, and molten iron lies before it.
void forgeHall(Brush& brush) {
    constexpr Ink kDeepRock{0x75889a, 0x3b4b5c, 0x0a121c};
    brush.ellipse({50, 60}, 80, 66).fillOut(0xff9a3a, 0xff6a1a, 0.6f, 0);
    brush.curve({{-2, 97}, {-2, 97}, {-4, 50}, {10, 18}, {34, 4}, {66, 4}, {90, 18}, {104, 50}, {102, 97}, {102, 97}})
        .shade(kDeepRock, 2.5f);
    brush.curve({{9, 97}, {9, 97}, {8, 52}, {22, 24}, {50, 14}, {78, 24}, {92, 52}, {91, 97}, {91, 97}})
        .fillDown(0x2a0f0c, 0xa8441a)
        .line(kDeepRock.dark, 2.5f);
    brush.inside([&] {
        brush.ellipse({50, 74}, 48, 48).fillOut(0xffd068, 0xff7a1e, 0.9f, 0);
        brush.box({0, 84, 100, 16}).fillDown(0x8a5236, 0x4a2a20);
    });
    // The furnace, with its chimney and its fire.
    brush.polygon({{38, 50}, {42, 12}, {58, 12}, {62, 50}}).shade(kIron, 2);
    brush.curve({{26, 88}, {26, 88}, {28, 58}, {50, 42}, {72, 58}, {74, 88}, {74, 88}}).shade(kStone, 2.4f);
    brush.curve({{36, 88}, {36, 88}, {38, 68}, {50, 60}, {62, 68}, {64, 88}, {64, 88}})
        .fillDown(0xffa02a, 0xfff6c0)
        .line(kCoal.dark, 3);
    brush.ellipse({50, 91}, 17, 4).fill(0xff8a1e).line(kCoal.dark, 1.5f);
    brush.ellipse({50, 90.5f}, 11, 2.2f).fill(0xfff0a0);
    for (const float x : {12.0f, 76.0f}) {
        brush.box({x, 30, 12, 62}, 1).shade(kDeepRock, 2);
        brush.box({x - 2, 27, 16, 7}, 1).shade(kDeepRock, 1.8f);
        brush.box({x - 2, 88, 16, 8}, 1).shade(kDeepRock, 1.8f);
        // Light falls on the edge that faces the furnace: on the left pillar, from 12 to 24, the
        // strip covers 21 to 24, and on the right one, from 76 to 88, it covers 76 to 79.
        brush.box({x < 50 ? x + 9 : x, 35, 3, 52}).fill(0xffb45a, 0.85f);
    }
    prop::anvil(brush, {30, 98});
    prop::smith(brush, {74, 98}, kRuby);
}

void townRow(Brush& brush) {
    Diorama art;
    int number = 0;
    for (const float x : {-33.0f, -11.0f, 11.0f, 33.0f}) {
        // Roofs repeat after three houses and heights after two, so no house in the row looks like
        // its neighbour.
        const Matter& roof = number % 3 == 0 ? kStraw : number % 3 == 1 ? kRedTiles : kBlueTiles;
        const float high = 17 + 4 * static_cast<float>(number % 2);
        house(art, turned({x, 0, 0}, -24), {21, 20, high}, -24, kPlaster, roof);
        ++number;
    }
    art.paint(brush, kFoot);
}

void townHouses(Brush& brush) {
    Diorama art;
    house(art, {-20, -14, 0}, {36, 26, 24}, 26, kPlaster, kRedTiles);
    house(art, {22, 6, 0}, {34, 24, 20}, -28, kWall, kStraw);
    art.paint(brush, kFoot);
}

void chapel(Brush& brush) {
    brush.ellipse({50, 92}, 50, 8).fillOut(0xdff4ff, 0xdff4ff, 0.9f, 0);
    building::ruin(brush);
}

}  // namespace chapters
