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

namespace chapters {

namespace {

/// Their roofs have faded.
constexpr Ink kOldTiles{0xd0a184, 0xa26c52, 0x4a2c20};

/// His neck rises out of the cave, and the fire in it lights him from below.
void scarneck(Brush& brush) {
    const Rect around{-24, -24, 150, 121};
    brush.box(around).inside([&] {
        brush.lit(
            [&] {
                brush.within({11, 1, 77, 77}, [&] { figure::dragon(brush); });
            },
            [&] {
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
        const float lean = (x - 50) * 0.4f;
        brush.path({{x, 92}, {x + lean, 42 + std::abs(lean)}}).line(kLeaf.dark, 4).line(kGrass.middle, 2.4f);
        brush.ellipse({x + lean, 42 + std::abs(lean)}, 3, 9).fill(kWood.middle);
    }
}

void pillar(Brush& brush) {
    brush.ellipse({50, 93}, 26, 5).fill(0, 0.25f);
    brush.box({38, 26, 24, 64}, 2).shade(kCloth, 2.5f);
    for (const float x : {46.0f, 54.0f}) brush.path({{x, 34}, {x, 84}}).line(kCloth.dark, 1.5f, 0.6f);
    brush.box({31, 84, 38, 10}, 2).shade(kStone, 2);
    brush.polygon({{32, 30}, {36, 18}, {48, 24}, {60, 14}, {68, 30}}).shade(kStone, 2);
}

void crystal(Brush& brush) {
    brush.circle({50, 66}, 95).fillOut(0x4ff0e6, 0x2bc8c8, 0.32f, 0);
    brush.ellipse({50, 92}, 36, 6).fillOut(kTurquoise.middle, kTurquoise.middle, 0.7f, 0);
    brush.polygon({{24, 92}, {18, 54}, {30, 40}, {42, 58}, {42, 92}}).shade(kTurquoise, 2);
    brush.polygon({{38, 92}, {40, 34}, {54, 14}, {66, 36}, {66, 92}}).shade(kTurquoise, 2);
    brush.polygon({{64, 92}, {68, 60}, {78, 50}, {86, 92}}).shade(kTurquoise, 2);
}

void lamp(Brush& brush) {
    brush.circle({50, 34}, 90).fillOut(0xffc65a, 0xff9a3a, 0.5f, 0);
    brush.ellipse({50, 94}, 16, 4).fill(0, 0.4f);
    brush.path({{50, 94}, {50, 40}}).line(kWood.dark, 9).line(kWood.light, 4);
    brush.box({38, 16, 24, 30}, 4).fillDown(0xfff3b0, 0xffb03a).line(kIron.dark, 4);
    brush.polygon({{32, 17}, {50, 4}, {68, 17}}).shade(kIron, 2);
}

void pyramid(Brush& brush) {
    brush.polygon({{46, 97}, {98, 88}, {124, 98}, {62, 104}}).fill(0x5a3420, 0.35f);
    brush.polygon({{40, 12}, {98, 88}, {46, 98}}).fillDown(0xc08a4c, 0x7a5128).rim(kThatch.dark, 2.5f);
    brush.polygon({{40, 12}, {46, 98}, {2, 84}}).fillDown(0xfbe3a8, 0xe0b36c).rim(kThatch.dark, 2.5f);
    // Courses of stone; some have fallen.
    for (const float share : steps(0.2f, 1, 0.1f)) {
        const Point near = Point{40, 12} + Point{6, 86} * share;
        brush.path({Point{40, 12} + Point{-38, 72} * share, near, Point{40, 12} + Point{58, 76} * share})
            .line(kThatch.dark, 1, 0.45f);
        // Their joints don't lie above one another.
        for (const float along : steps(std::fmod(share * 30, 2) < 1 ? 0.12f : 0.24f, 0.98f, 0.24f)) {
            for (const Point far : {Point{-38, 72}, Point{58, 76}}) {
                const Point joint = near + (Point{40, 12} + far * share - near) * along;
                brush.path({joint, joint + Point{0.4f, 7 * share}}).line(kThatch.dark, 0.8f, 0.4f);
            }
        }
    }
    brush.polygon({{40, 12}, {48.1f, 22.6f}, {40.8f, 24}, {34.7f, 22}}).shade(kGold, 1.5f);
    brush.polygon({{17, 88.6f}, {17.5f, 70}, {23, 66}, {29, 72}, {29, 92.5f}}).fill(kCoal.dark).rim(kThatch.dark, 2);
    for (const Point at : {Point{66, 97}, Point{76, 94}, Point{8, 95}})
        brush.polygon({at, at + Point{-7, -3}, at + Point{-5, -9}, at + Point{4, -8}, at + Point{7, -2}})
            .shade(kThatch, 1.5f);
}

/// Stuck in the ice, with a dragon at its stem and shields along its side.
void longship(Brush& brush) {
    brush.ellipse({50, 91}, 50, 9).fillDown(0xe8f6fb, 0x7fb6d4).line(0xffffff, 1.5f);
    brush.ellipse({52, 90}, 44, 5).fill(0x1d4a68, 0.5f);
    brush.path({{51, 74}, {51, 4}}).line(kWood.dark, 5).line(kWood.light, 1.6f);
    brush.path({{20, 15}, {82, 15}}).line(kWood.dark, 4.5f);
    for (const Point end : {Point{20, 15}, Point{82, 15}}) brush.path({end, {51, 6}}).line(kWood.dark, 1);
    // The sail is full of wind.
    const std::array sail{Point{23, 17}, Point{23, 17}, Point{51, 19}, Point{79, 17}, Point{79, 17}, Point{84, 38},
                          Point{79, 57}, Point{79, 57}, Point{51, 62}, Point{23, 57}, Point{23, 57}, Point{28, 38}};
    brush.curve(sail).shade(kCloth, 2);
    brush.inside([&] {
        for (const float x : {18.0f, 42.0f, 66.0f})
            brush
                .curve({{x, 10},
                        {x, 10},
                        {x + 12, 10},
                        {x + 12, 10},
                        {x + 16, 38},
                        {x + 12, 68},
                        {x + 12, 68},
                        {x, 68},
                        {x, 68},
                        {x + 4, 38}})
                .fillDown(0xd8433a, 0x8f1c18);
        brush.box({64, 10, 24, 60}).fill(0x2a0c0a, 0.18f);
    });
    brush.curve(sail).rim(kWine.dark, 2);
    brush
        .curve({{4, 40},
                {4, 40},
                {6, 60},
                {20, 70},
                {50, 73},
                {80, 70},
                {93, 56},
                {95, 34},
                {95, 34},
                {99, 58},
                {86, 84},
                {50, 92},
                {14, 84},
                {1, 60}})
        .shade(kWood, 2.2f);
    for (const float down : {5.0f, 10.0f})
        brush.bend({{9, 66 + down}, {24, 74 + down}, {50, 77 + down}, {76, 74 + down}, {91, 64 + down}})
            .line(kWood.dark, 1.1f, 0.7f);
    for (int i = 0; i < 7; ++i) {
        const float x = 19 + 10.4f * static_cast<float>(i);
        const Point at{x, 75.5f - 0.0042f * (x - 50) * (x - 50)};
        brush.circle(at, 5.4f).shade(i % 2 == 0 ? kRuby : kGold, 1.4f);
        brush.circle(at, 1.5f).fill(kSilver.light).rim(kSteel.dark, 0.7f);
    }
    brush.curve({{95, 42}, {92, 32}, {86, 31}, {80, 27}, {88, 24}, {91, 17}, {97, 20}, {101, 30}, {99, 44}})
        .shade(kGold, 1.6f);
    brush.circle({92, 25}, 1.4f).fill(kRuby.dark);
    brush.bend({{4, 42}, {2, 32}, {8, 27}, {12, 32}, {8, 35}}).line(kGold.dark, 4.4f).line(kGold.middle, 2.8f);
}

void hoard(Brush& brush) {
    constexpr Ink kAsh{0x9b8a90, 0x544750, 0x1b1218};
    const std::array rocks{Point{-8, 97}, Point{2, 66}, Point{12, 52}, Point{18, 22}, Point{30, 32}, Point{44, -6},
                           Point{60, 20}, Point{74, 6}, Point{86, 44}, Point{98, 58}, Point{108, 97}};
    brush.polygon(rocks).shade(kAsh, 2.2f);
    brush.inside([&] {
        for (const auto& [top, foot, aside] : {std::tuple{Point{44, -6}, Point{54, 60}, Point{60, 20}},
                                               {Point{18, 22}, Point{22, 80}, Point{30, 32}},
                                               {Point{74, 6}, Point{82, 80}, Point{108, 97}}})
            brush.polygon({top, aside, foot}).fill(kAsh.dark, 0.55f);
        for (const auto& [from, to] :
             {std::pair{Point{12, 52}, Point{8, 84}}, {Point{44, -6}, Point{36, 34}}, {Point{86, 44}, Point{92, 84}}})
            brush.path({from, to}).line(kAsh.light, 1.6f, 0.6f);
    });
    const std::array mouth{Point{16, 97}, Point{16, 97}, Point{20, 62}, Point{36, 40},
                           Point{64, 40}, Point{80, 62}, Point{86, 97}, Point{86, 97}};
    brush.curve(mouth).fillDown(0x120707, 0x5a1c0c).line(0xff8a3a, 1.6f, 0.5f);
    brush.inside([&] { brush.ellipse({50, 88}, 48, 34).fillOut(0xffc45a, 0xd9541c, 0.95f, 0); });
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
    building::marquee(brush, {50, 92}, 80, kWine, kGold);
}

void campfire(Brush& brush) {
    brush.circle({50, 70}, 90).fillOut(0xffb04a, 0xff8a2a, 0.5f, 0);
    prop::fire(brush, {50, 92}, 60);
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
        brush.box({x < 50 ? x + 9 : x, 35, 3, 52}).fill(0xffb45a, 0.85f);
    }
    prop::anvil(brush, {30, 98});
    prop::smith(brush, {74, 98}, kRuby);
}

void townRow(Brush& brush) {
    using namespace diorama;
    Diorama art;
    int number = 0;
    for (const float x : {-33.0f, -11.0f, 11.0f, 33.0f}) {
        const Matter& roof = number % 3 == 0 ? kStraw : number % 3 == 1 ? kRedTiles : kBlueTiles;
        const float high = 17 + 4 * static_cast<float>(number % 2);
        house(art, turned({x, 0, 0}, -24), {21, 20, high}, -24, kPlaster, roof);
        ++number;
    }
    art.paint(brush, kFoot);
}

void townHouses(Brush& brush) {
    using namespace diorama;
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
