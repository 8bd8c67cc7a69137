#include <array>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

using namespace ink;
using masonry::Block;
using masonry::cone;
using masonry::flag;
using masonry::paint;
using masonry::tower;

namespace building {

namespace {

/// Things of several sizes.
struct Spot {
    Point at;
    float size;
};

constexpr Ink kIce{0xf2fcff, 0x9fd6ee, 0x3c7ea3};
constexpr Ink kSnowfield{0xffffff, 0xdce8f2, 0x8ba0b5};
constexpr Ink kSand{0xf3dfae, 0xd9b676, 0x8d6334};
constexpr Ink kMarble{0xfffdf6, 0xe9e2d2, 0x8a8272};

/// Blends with any land, and lies in the shade away from the light.
void ground(Brush& brush, const Ink& ink) {
    brush.ellipse({50, 86}, 50, 15).fillOut(ink.light, ink.middle, 1, 0).fillOut(ink.light, ink.middle, 1, 0);
    brush.ellipse({62, 89}, 38, 10).fillOut(0x101a24, 0x101a24, 0.5f, 0);
    for (const Point at : {Point{10, 84}, Point{22, 94}, Point{84, 92}, Point{91, 82}, Point{70, 97}})
        brush.ellipse(at, 3.4f, 2).shade(kStone, 0.7f);
}

/// A cut stone that stands on its foot, one side in the light.
void crystal(Brush& brush, Point foot, float width, float height, float lean, const Ink& ink) {
    brush.turned(foot, lean, [&] {
        const Point top = foot - Point{0, height};
        const float half = width / 2;
        const float neck = height * 0.72f;
        brush
            .polygon({top, foot + Point{half, -neck}, foot + Point{half * 0.8f, 0}, foot - Point{half * 0.8f, 0},
                      foot + Point{-half, -neck}})
            .shade(ink, 1.1f);
        brush.polygon({top, foot + Point{half * 0.15f, -neck}, foot - Point{0, 1}, foot + Point{-half, -neck}})
            .fill(0xffffff, 0.45f);
    });
}

/// A pointed arch through which the land is seen.
void arch(Brush& brush, const Rect& place, float thick, const Ink& ink) {
    const auto outline = [](const Rect& at) {
        return std::array{Point{at.x, at.top()},
                          Point{at.x, at.top()},
                          Point{at.x, at.y + at.height * 0.4f},
                          Point{at.x + at.width / 2, at.y},
                          Point{at.x + at.width / 2, at.y},
                          Point{at.right(), at.y + at.height * 0.4f},
                          Point{at.right(), at.top()},
                          Point{at.right(), at.top()}};
    };
    brush.curve(outline(place)).shade(ink, 1.3f);
    brush
        .curve(outline({place.x + thick, place.y + thick * 1.3f, place.width - thick * 2, place.height - thick * 1.3f}))
        .fillDown(0x24304a, 0x101520)
        .line(ink.dark, 1);
}

void crownOfIce(Brush& brush) {
    ground(brush, kSnowfield);
    brush.circle({50, 50}, 46).fillOut(0xc9f2ff, 0xc9f2ff, 0.6f, 0);
    for (const float x : {30.0f, 50.0f, 70.0f}) crystal(brush, {x, 74}, 15, 52, (x - 50) * 0.5f, kIce);
    tower(brush, {50, 86}, 36, 12, kMarble);
    for (int i = 0; i < 5; ++i) {
        const float x = 18 + 16 * static_cast<float>(i);
        crystal(brush, {x, i % 4 == 0 ? 80.0f : 90.0f}, 14, i % 2 == 0 ? 46.0f : 32.0f, (x - 50) * 0.4f, kIce);
    }
    for (const float x : {26.0f, 50.0f, 74.0f}) brush.circle({x, 91}, 3.4f).shade(kGold, 0.8f);
}

void frostGate(Brush& brush) {
    ground(brush, kSnowfield);
    arch(brush, {20, 10, 60, 76}, 15, kIce);
    brush.ellipse({50, 66}, 14, 22).fillOut(0xe8fbff, 0x8fd8ff, 0.9f, 0.1f);
    for (const float x : {18.0f, 82.0f}) crystal(brush, {x, 90}, 13, 34, (x - 50) * 0.3f, kIce);
    brush.star({50, 18}, 6, 8, 2.5f).shade(kMarble, 0.8f);
}

void wolfShrine(Brush& brush) {
    constexpr Ink kFur{0xc3ccd8, 0x6d7a8c, 0x1d2430};
    ground(brush, kSnowfield);
    brush.circle({58, 30}, 29).fillOut(0xffffff, 0xbfe2f5, 0.95f, 0.5f);
    const Block step{{50, 95}, 32, 32, 12};
    paint(brush, step, kStone);
    cover(brush, step, kStone);
    // He sits and howls at the moon.
    brush.curve({{38, 76}, {24, 78}, {15, 68}, {17, 56}, {24, 60}, {28, 68}, {40, 66}}).shade(kFur, 1.4f);
    brush
        .curve({{34, 76}, {33, 60}, {40, 46}, {45, 36}, {44, 27}, {38, 17}, {38, 17}, {49, 20}, {56, 13},
                {65, 2},  {65, 2},  {70, 5},  {67, 14}, {67, 14}, {71, 12}, {71, 17}, {64, 25}, {65, 36},
                {66, 50}, {64, 62}, {65, 78}, {65, 78}, {55, 78}, {55, 78}, {53, 66}})
        .shade(kFur, 1.7f);
    brush.curve({{34, 78}, {34, 62}, {44, 56}, {53, 64}, {52, 78}, {52, 78}, {36, 80}}).shade(kFur, 1.5f);
    // The mane on his chest.
    for (const Point at : {Point{58, 34}, Point{56, 44}, Point{57, 54}})
        brush.path({at, at + Point{4, 6}, at + Point{5, 0}}).line(0xe9eff6, 1.8f, 0.9f);
    brush.circle({55, 21}, 1.5f).fill(0xffd25a);
    for (const float x : {14.0f, 86.0f}) brush.within({x - 10, 60, 20, 27}, [&] { emblem::flame(brush); });
}

void hallOfWinds(Brush& brush) {
    ground(brush, kSnowfield);
    tower(brush, {50, 88}, 36, 6, kMarble);
    brush.ellipse({50, 60}, 26, 22).fill(0x2d4b6b, 0.5f);
    for (const float x : {20.0f, 35.0f, 50.0f, 65.0f, 80.0f}) {
        const float foot = 84 + 7 * (1 - std::abs(x - 50) / 34);
        tower(brush, {x, foot}, 3.6f, 40, kMarble);
    }
    tower(brush, {50, 46}, 37, 6, kMarble);
    cone(brush, {50, 40}, 38, 24, kSapphire);
    for (const Point at : {Point{2, 60}, Point{8, 30}, Point{70, 20}})
        brush.bend(std::array{at, at + Point{14, -5}, at + Point{22, 2}, at + Point{30, -4}})
            .line(0xffffff, 2.6f, 0.8f);
    flag(brush, {50, 17}, kGold);
}

void starWell(Brush& brush) {
    ground(brush, kSnowfield);
    brush.polygon({{34, 72}, {66, 72}, {84, 4}, {16, 4}}).fillDown(0xbfe9ff, 0xffffff, 0.35f);
    tower(brush, {50, 84}, 27, 17, kStone);
    brush.ellipse({50, 67}, 20, 8.5f).fillDown(0x1b3f88, 0x6fd7ff).line(kStone.dark, 1);
    brush.star({50, 36}, 5, 20, 8).shade(kGold, 1.5f);
    for (const Point at : {Point{28, 26}, Point{74, 22}, Point{68, 54}}) brush.star(at, 4, 5, 1.4f).fill(0xffffff);
}

void dawnTower(Brush& brush) {
    ground(brush, kSnowfield);
    brush.ellipse({50, 18}, 38, 24).fillOut(0xffe9a0, 0xff9a4a, 0.85f, 0);
    tower(brush, {50, 92}, 25, 6, kMarble);
    tower(brush, {50, 87}, 20, 6, kMarble);
    tower(brush, {50, 80}, 13.5f, 42, kMarble);
    for (const float y : {70.0f, 47.0f})
        brush.bend({{36.5f, y}, {42, y + 5}, {50, y + 6.7f}, {58, y + 5}, {63.5f, y}})
            .line(kGold.dark, 4.4f)
            .line(kGold.middle, 3)
            .line(kGold.light, 0.8f);
    for (const Point at : {Point{42, 55}, Point{51, 57}}) {
        brush.box({at.x, at.y, 4.6f, 10}, 2.3f).fillDown(0xffe9a0, 0xe89a3a).line(0x4a2a12, 1);
    }
    brush.box({45.5f, 78, 9, 13}, 4.5f).fillDown(kWood.middle, kWood.dark).line(kGold.dark, 1.2f);
    for (const float x : {31.0f, 69.0f}) {
        tower(brush, {x, 87}, 5, 22, kMarble);
        cone(brush, {x, 65}, 6.6f, 13, kAmber);
    }
    // The sun rises from a gallery.
    tower(brush, {50, 39}, 17.5f, 5, kMarble);
    for (const float x : {35.0f, 42.5f, 50.0f, 57.5f, 65.0f})
        tower(brush, {x, 33.5f + 6 * (1 - std::abs(x - 50) / 17)}, 1.6f, 8, kGold);
    brush.star({50, 15}, 16, 21, 14).shade(kGold, 1.3f);
    brush.circle({50, 15}, 11).shade(kAmber, 1);
    brush.ellipse({46, 11}, 4.5f, 3).fill(0xfff3c4, 0.7f);
}

void goldenOak(Brush& brush) {
    ground(brush, kGrass);
    brush.ellipse({50, 38}, 54, 42).fillOut(0xfff0a8, 0xffd25a, 0.7f, 0);
    brush
        .curve({{32, 92},
                {43, 80},
                {43, 58},
                {28, 46},
                {33, 41},
                {47, 52},
                {60, 40},
                {70, 43},
                {57, 60},
                {57, 79},
                {69, 92},
                {58, 88},
                {51, 95},
                {44, 88}})
        .shade(kWood, 1.8f);
    // Each ball of leaves has light above and shade below.
    for (const auto& [at, size] : {Spot{{50, 14}, 16},
                                   {{30, 22}, 17},
                                   {{70, 21}, 17},
                                   {{16, 40}, 15},
                                   {{85, 40}, 15},
                                   {{50, 32}, 20},
                                   {{33, 46}, 15},
                                   {{67, 46}, 15}}) {
        brush.circle(at, size).shade(kGold, 1.8f);
        brush.ellipse(at + Point{0.2f, 0.45f} * size, size * 0.7f, size * 0.4f).fill(kBronze.middle, 0.35f);
        for (const Point leaf : {Point{-0.45f, -0.4f}, Point{-0.05f, -0.55f}, Point{-0.3f, -0.02f}, Point{0.3f, -0.2f}})
            brush.ellipse(at + leaf * size, size * 0.19f, size * 0.13f).fill(0xfff6c8, 0.9f);
    }
    for (int i = 0; i < 8; ++i) {
        const float x = 16 + 10 * static_cast<float>(i);
        brush.box({x - 2.5f, 88 + 3 * std::sin(x * 0.031f), 5, 7}, 1.5f).shade(kMarble, 0.8f);
    }
}

void riverThrone(Brush& brush) {
    ground(brush, kGrass);
    brush.ellipse({50, 87}, 42, 9).shade(kWater, 0.8f);
    const Block step{{50, 92}, 26, 26, 8};
    paint(brush, step, kMarble);
    cover(brush, step, kMarble);
    brush.curve({{32, 72}, {32, 72}, {31, 26}, {50, 4}, {50, 4}, {69, 26}, {68, 72}, {68, 72}}).shade(kStone, 1.6f);
    brush.curve({{38, 66}, {38, 66}, {37, 30}, {50, 16}, {63, 30}, {62, 66}, {62, 66}}).shade(kSapphire, 1);
    const Block seat{{50, 82}, 20, 20, 14};
    paint(brush, seat, kStone);
    cover(brush, seat, kSapphire);
    brush.circle({50, 12}, 4.5f).shade(kGold, 1);
    for (const float x : {26.0f, 74.0f}) tower(brush, {x, 76}, 4, 26, kStone);
}

void bell(Brush& brush) {
    ground(brush, kGrass);
    tower(brush, {50, 90}, 26, 22, kStone);
    for (const float x : {28.0f, 72.0f}) tower(brush, {x, 70}, 4.5f, 34, kStone);
    brush.curve({{32, 66}, {32, 66}, {39, 56}, {41, 40}, {50, 34}, {59, 40}, {61, 56}, {68, 66}, {68, 66}, {50, 70}})
        .shade(kGold, 1.6f);
    brush.circle({50, 70}, 4).shade(kBronze, 1);
    cone(brush, {50, 37}, 32, 28, kRuby);
    flag(brush, {50, 11}, kGold);
}

void longBridge(Brush& brush) {
    brush.ellipse({50, 80}, 50, 17).shade(kWater, 1);
    for (const float x : {6.0f, 94.0f}) brush.ellipse({x, 78}, 16, 11).shade(kGrass, 0.8f);
    brush.curve({{2, 74}, {2, 74}, {2, 58}, {2, 58}, {50, 42}, {98, 58}, {98, 58}, {98, 74}, {98, 74}, {50, 80}})
        .shade(kStone, 1.5f);
    for (const auto& [x, half] : {Size{24, 9}, Size{50, 12}, Size{76, 9}})
        brush
            .curve({{x - half, 86},
                    {x - half, 86},
                    {x - half, 70},
                    {x, 60},
                    {x + half, 70},
                    {x + half, 86},
                    {x + half, 86}})
            .fillDown(0x1b3b50, 0x4a93b8)
            .line(kStone.dark, 1.4f);
    for (const float x : {12.0f, 88.0f}) {
        tower(brush, {x, 74}, 7, 36, kStone);
        cone(brush, {x, 38}, 9, 18, kRuby);
    }
}

void hundredMills(Brush& brush) {
    ground(brush, kGrass);
    for (const auto& [foot, size] : {Spot{{24, 66}, 0.72f}, {{78, 70}, 0.8f}, {{50, 92}, 1.1f}}) {
        const Point hub = foot - Point{0, 40 * size};
        tower(brush, foot, 11 * size, 38 * size, kParchment);
        cone(brush, foot - Point{0, 38 * size}, 13 * size, 14 * size, kTiles);
        for (const float turn : {25.0f, 115.0f})
            brush.turned(hub, turn, [&] {
                brush.box({hub.x - 25 * size, hub.y - 3 * size, 50 * size, 6 * size}, 1).shade(kCloth, 1.1f);
            });
        brush.circle(hub, 2.6f * size).shade(kWood, 0.8f);
    }
}

void queensGarden(Brush& brush) {
    brush.ellipse({50, 70}, 49, 27).shade(kLeaf, 1.4f);
    brush.ellipse({50, 68}, 41, 21).shade(kCobbles, 1);
    for (int i = 0; i < 10; ++i) {
        const float turn = static_cast<float>(i) * 0.6283f + 0.3f;
        const Point at{50 + std::cos(turn) * 33, 68 + std::sin(turn) * 16};
        brush.circle(at, 5.5f).shade(kLeaf, 0.9f);
        for (const Point rose : {Point{-2.4f, -1}, Point{1, -3}, Point{2.5f, 1.5f}})
            brush.circle(at + rose, 1.6f).fill(i % 2 == 0 ? 0xff8fb0 : 0xffffff);
    }
    arch(brush, {35, 18, 30, 54}, 5, kMarble);
    for (int i = 0; i < 9; ++i) {
        const float share = static_cast<float>(i) / 8;
        const Point at{34 + 32 * share, 22 + 52 * std::abs(share - 0.5f)};
        brush.circle(at, 4.4f).shade(kLeaf, 0.8f);
        brush.circle(at + Point{0.6f, -0.6f}, 1.8f).fill(0xff6f98);
    }
    tower(brush, {50, 78}, 10, 5, kMarble);
    brush.ellipse({50, 73}, 8, 3.4f).shade(kWater, 0.7f);
}

void eyeOfTheSun(Brush& brush) {
    ground(brush, kSand);
    brush.circle({50, 22}, 40).fillOut(0xfff3b0, 0xffb340, 0.8f, 0);
    brush.polygon({{4, 88}, {50, 28}, {50, 100}}).fillDown(kSand.light, kSand.middle).rim(kSand.dark, 1.4f);
    brush.polygon({{50, 28}, {96, 88}, {50, 100}}).fillDown(kSand.middle, 0xa77b45).rim(kSand.dark, 1.4f);
    for (const float share : {0.3f, 0.5f, 0.7f, 0.88f}) {
        const Point foot{50, 28 + 72 * share};
        brush.path({{50 - 46 * share, 28 + 60 * share}, foot, {50 + 46 * share, 28 + 60 * share}})
            .line(kSand.dark, 1, 0.5f);
    }
    brush.star({50, 22}, 16, 23, 15).shade(kGold, 1.2f);
    brush.curve({{34, 22}, {34, 22}, {50, 12}, {66, 22}, {66, 22}, {50, 32}}).fill(0xfffdf0).line(kGold.dark, 1.2f);
    brush.circle({50, 22}, 6.5f).shade(kAmber, 0.8f);
    brush.circle({50, 22}, 2.8f).fill(0x1a0d04);
}

void saltPalace(Brush& brush) {
    ground(brush, kSand);
    const auto dome = [&](Point at, float radius) {
        brush
            .curve({at - Point{radius, 0}, at - Point{radius, 0}, at + Point{-radius * 0.95f, -radius * 0.8f},
                    at - Point{0, radius * 1.6f}, at + Point{radius * 0.95f, -radius * 0.8f}, at + Point{radius, 0},
                    at + Point{radius, 0}, at + Point{0, radius * 0.4f}})
            .shade(kTurquoise, 1.1f);
        brush.circle(at - Point{0, radius * 1.7f}, radius * 0.16f + 0.8f).shade(kGold, 0.6f);
    };
    for (const float x : {14.0f, 86.0f}) {
        tower(brush, {x, 80}, 5.5f, 44, kMarble);
        dome({x, 36}, 6.5f);
    }
    const Block hall{{50, 95}, 30, 30, 24};
    paint(brush, hall, kMarble);
    cover(brush, hall, kMarble);
    tower(brush, {50, 60}, 16, 8, kMarble);
    dome({50, 52}, 17);
    for (const float along : {8.0f, 20.0f}) {
        masonry::door(brush, hall.leftWall(), along, 7, 15);
        masonry::door(brush, hall.rightWall(), along, 7, 15);
    }
}

void glassDesert(Brush& brush) {
    constexpr Ink kGlass{0xeafff6, 0x7fd8bf, 0x1f6f66};
    ground(brush, kSand);
    brush.ellipse({50, 84}, 36, 8).fill(0x9ff0da, 0.6f);
    crystal(brush, {36, 82}, 17, 58, -14, kGlass);
    crystal(brush, {64, 80}, 20, 72, 9, kGlass);
    crystal(brush, {50, 90}, 15, 44, -2, kGlass);
    crystal(brush, {82, 88}, 11, 26, 26, kGlass);
    crystal(brush, {18, 88}, 11, 28, -24, kGlass);
}

void caravanStar(Brush& brush) {
    ground(brush, kSand);
    brush.circle({50, 16}, 26).fillOut(0xfff3b0, 0xffd25a, 0.8f, 0);
    brush.polygon({{43, 84}, {46, 28}, {50, 22}, {54, 28}, {57, 84}, {50, 88}}).shade(kSand, 1.4f);
    brush.polygon({{50, 22}, {54, 28}, {57, 84}, {50, 88}}).fill(kSand.dark, 0.35f);
    brush.star({50, 14}, 8, 17, 6).shade(kGold, 1.1f);
    marquee(brush, {20, 86}, 26, kRuby, kGold);
    marquee(brush, {80, 86}, 26, kSapphire, kGold);
}

void tombOfKings(Brush& brush) {
    ground(brush, kSand);
    brush.curve({{4, 90}, {4, 90}, {12, 46}, {30, 22}, {56, 14}, {80, 30}, {96, 90}, {96, 90}}).shade(kTiles, 1.5f);
    brush.polygon({{28, 90}, {31, 42}, {69, 42}, {72, 90}}).shade(kSand, 1.4f);
    brush.polygon({{26, 43}, {50, 28}, {74, 43}}).shade(kSand, 1.4f);
    brush.box({43, 58, 14, 33}, 1).fill(0x1d1209);
    for (const float x : {35.5f, 64.5f}) {
        // Kings of stone, with their hands on their knees.
        brush.box({x - 5, 70, 10, 21}, 2).shade(kSand, 1.1f);
        brush.box({x - 4, 58, 8, 14}, 2.5f).shade(kSand, 1.1f);
        brush.circle({x, 54}, 4).shade(kSand, 1);
        brush.polygon({{x - 4, 52}, {x - 4, 46}, {x, 49}, {x + 4, 46}, {x + 4, 52}}).shade(kGold, 0.7f);
    }
}

void singingDunes(Brush& brush) {
    brush.curve({{-2, 90}, {-2, 90}, {20, 64}, {44, 52}, {60, 70}, {102, 90}, {102, 90}, {50, 99}}).shade(kSand, 1.3f);
    brush.curve({{44, 52}, {44, 52}, {60, 70}, {102, 90}, {102, 90}, {56, 92}, {50, 74}}).fill(kSand.dark, 0.3f);
    for (int i = 0; i < 5; ++i) {
        const float x = 22 + 14 * static_cast<float>(i);
        const float top = 40 - 8 * static_cast<float>(i % 3) - (i == 2 ? 4.0f : 0.0f);
        tower(brush, {x, 86}, 5, 86 - top, kSand);
        brush.ellipse({x, top}, 3, 1.5f).fill(0x2a1808);
        brush.ellipse({x - 0.5f, top + 16}, 1.6f, 3).fill(0x2a1808);
    }
    for (const Point at : {Point{14, 16}, Point{60, 4}, Point{86, 20}}) {
        brush.path({at, at + Point{0, -11}, at + Point{7, -9}}).line(0xfff3c4, 2);
        brush.ellipse(at - Point{2.5f, 0}, 3.4f, 2.6f).fill(0xfff3c4);
    }
}

}  // namespace

std::span<void (*const)(Brush&)> landmarks() {
    static constexpr std::array<void (*)(Brush&), 18> kLandmarks{
        crownOfIce,  frostGate,   wolfShrine,  hallOfWinds, starWell,     dawnTower,
        goldenOak,   riverThrone, bell,        longBridge,  hundredMills, queensGarden,
        eyeOfTheSun, saltPalace,  glassDesert, caravanStar, tombOfKings,  singingDunes};
    return kLandmarks;
}

}  // namespace building
