#include "sandbox/painter/Chapters.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Settlement.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;
using settlement::Dice;

namespace chapters {

namespace {

using Thing = void (*)(Brush&);

// What grows and lies about, each in 100 by 100 units and standing on the lower edge.

void rock(Brush& brush) {
    brush.ellipse({52, 92}, 42, 7).fill(0, 0.25f);
    brush.polygon({{12, 92}, {20, 62}, {44, 48}, {70, 56}, {90, 92}}).shade(kStone, 2.5f);
    brush.polygon({{44, 48}, {70, 56}, {90, 92}, {56, 92}}).fill(kStone.dark, 0.35f);
}

void boulder(Brush& brush) {
    brush.ellipse({52, 92}, 42, 7).fill(0, 0.3f);
    brush.polygon({{12, 92}, {22, 58}, {46, 46}, {74, 58}, {90, 92}}).shade(kIron, 2.5f);
}

/// A ridge parts the light from the shade, and snow reaches down in tongues.
void peak(Brush& brush) {
    constexpr Ink kSunny{0xe6dbc6, 0xb5a68d, 0x453d35};
    brush.polygon({{2, 96}, {17, 68}, {24, 52}, {37, 30}, {48, 5}, {62, 30}, {71, 54}, {86, 74}, {98, 96}})
        .fill(kSunny.middle)
        .rim(kSunny.dark, 4);
    brush.polygon({{2, 96}, {17, 68}, {24, 52}, {37, 30}, {48, 5}, {55, 28}, {46, 47}, {60, 70}, {55, 96}})
        .fillDown(kSunny.light, kSunny.middle);
    brush.polygon({{46, 47}, {32, 96}, {14, 96}}).fill(0x7c7480, 0.35f);
    brush.polygon({{60, 70}, {46, 96}, {34, 96}}).fill(0x7c7480, 0.3f);
    brush.polygon({{48, 5}, {62, 30}, {71, 54}, {86, 74}, {98, 96}, {55, 96}, {60, 70}, {46, 47}, {55, 28}})
        .fillDown(0x847c8a, 0x55565c);
    brush.polygon({{55, 28}, {78, 78}, {66, 62}}).fill(kSunny.middle, 0.45f);
    brush.polygon({{48, 5}, {37, 30}, {31, 41}, {38, 39}, {36, 52}, {44, 38}, {48, 44}, {55, 28}}).fill(0xfdfefe);
    brush.polygon({{48, 5}, {62, 30}, {66, 41}, {61, 38}, {60, 48}, {55, 28}}).fill(0xc9d2e0);
}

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

void ice(Brush& brush) {
    brush.ellipse({50, 92}, 40, 7).fill(kWater.dark, 0.3f);
    brush.polygon({{14, 92}, {26, 50}, {36, 70}, {50, 18}, {64, 62}, {76, 42}, {88, 92}}).shade(kWater, 2);
    brush.polygon({{50, 18}, {64, 62}, {58, 92}, {46, 92}}).fill(0xffffff, 0.5f);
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

/// Of robbers who found no room within their stakes.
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

/// Their roofs have faded.
constexpr Ink kOldTiles{0xd0a184, 0xa26c52, 0x4a2c20};
/// Of those who have come back to the old town.
void townHouse(Brush& brush) {
    building::house(brush, kOldTiles);
}

void chapel(Brush& brush) {
    brush.ellipse({50, 92}, 50, 8).fillOut(0xdff4ff, 0xdff4ff, 0.9f, 0);
    building::ruin(brush);
}

/// Darker than the way's marks.
constexpr Ink kAshenStone{0x9a7c68, 0x64493c, 0x1c100c};
/// A way that is seen between grey rocks.
constexpr Ink kClay{0xf4c283, 0xcf8a4a, 0x6b3c1c};

struct Chapter;
/// The large thing that the way leads around, over or through.
using Shape = void (*)(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates);

/// What its gates are named after, or what its master's home needs around it.
struct Landmark {
    Thing thing;
    /// In cells.
    Point foot;
    /// In widths of the ground.
    float size;
};

/// A chapter of the copies: the land that it lies in, and where its master lives.
struct Chapter {
    land::Climate land;
    /// The first one is the most frequent.
    Thing things[3];
    /// So many groups of them.
    int groups;
    Thing home;
    /// Where its gates lie, in cells of the ground, as the tables tell; the last one is the master's.
    std::vector<Point> gates;
    Shape shape;
    /// From the last gate to the foot of its master's home, in cells.
    Point yard;
    /// A lake, a fjord or a crater, in cells; nothing stands there.
    std::vector<Point> basin = {};
    std::vector<Point> brook = {};
    bool isSea = false;
    /// Of the home, in widths of the ground.
    float size = 0.36f;
    std::vector<Landmark> landmarks = {};
    /// Flows through its shape, in cells; nothing stands there either.
    std::vector<Point> stream = {};
};

constexpr float kCell = 50;

/// Behind the last gate or beside it, so that its sign hides nothing.
Point getHome(const Chapter& chapter) {
    return (chapter.gates.back() + chapter.yard) * kCell;
}
/// Below the signs' legend.
constexpr float kSky = 58;
float getHomeSize(const Chapter& chapter, float width) {
    return std::min(chapter.size * width, getHome(chapter).y - kSky);
}

std::vector<Point> toGround(std::vector<Point> cells) {
    for (Point& cell : cells) cell = cell * kCell;
    return cells;
}

/// Woods close around the way: it lies in the light.
void glade(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    brush.box(brush.all()).fill(chapter.land.shadow, 0.3f);
    for (const auto& [width, opacity] : {std::pair{230.0f, 0.3f}, {150.0f, 0.45f}})
        brush.soft(30, [&] { brush.path(gates).line(chapter.land.ground[2], width, opacity); });
}

constexpr land::Slope kLava{0xffd257, 0xe8531a};

/// Where the crust has burst, the fire below it shines through.
void crack(Brush& brush, Point from, float length, Dice& dice) {
    std::vector<Point> way{from};
    float turn = dice.between(0, 6.3f);
    for (int i = 0; i < 5; ++i) {
        turn += dice.between(-0.8f, 0.8f);
        way.push_back(way.back() + Point{std::cos(turn), 0.55f * std::sin(turn)} * (length / 5));
    }
    const std::array branch{way[2],
                            way[2] + Point{std::cos(turn + 1.3f), 0.5f * std::sin(turn + 1.3f)} * (length * 0.3f)};
    brush.soft(5, [&] { brush.path(way).line(kLava.bottom, 12, 0.22f); });
    // Dimmer than the way and all its signs.
    for (const auto& [color, width, opacity] :
         {std::tuple{0x0d0606U, 7.0f, 0.8f}, {kLava.bottom, 3.0f, 0.5f}, {kLava.top, 1.1f, 0.35f}}) {
        brush.path(way).line(color, width, opacity);
        brush.path(branch).line(color, width * 0.7f, opacity);
    }
}

/// Broken edges along a smooth line.
std::vector<Point> breakUp(const std::vector<Point>& shore, float depth, Dice& dice) {
    std::vector<Point> closed(shore);
    closed.push_back(shore.front());
    std::vector<Point> edge;
    for (const Point at : settlement::soften(closed)) {
        if (edge.empty() || (edge.back() - at).length() > 1.6f * depth)
            edge.push_back(at + Point{dice.between(-depth, depth), dice.between(-depth, depth) * 0.7f});
    }
    return edge;
}

/// Where the fire was worst, the ground is black and still glows through its cracks.
void embers(Brush& brush, const Chapter& chapter, const std::vector<Point>&) {
    Dice dice(11);
    const std::vector<Point> edge = breakUp(toGround(chapter.basin), 26, dice);
    brush.soft(16, [&] { brush.polygon(edge).line(0x120a08, 40, 0.4f).fill(0x120a08, 0.8f); });
    const Point home = getHome(chapter);
    brush.ellipse(home - Point{0, 40}, 420, 360).fillOut(0xffa04a, 0xd9601e, 0.62f, 0);
    brush.ellipse(home - Point{0, 30}, 230, 150).fillOut(kLava.top, kLava.bottom, 0.6f, 0);
    for (int i = 0; i < 16; ++i) {
        const float turn = static_cast<float>(i) * 2.4f;
        const float way = 45 * std::sqrt(static_cast<float>(i) + 1);
        crack(brush, home + Point{std::cos(turn) * way, std::sin(turn) * way * 0.9f - 20}, dice.between(80, 150), dice);
    }
    for (int i = 0; i < 9; ++i) {
        const Point from = edge[static_cast<size_t>(i) * edge.size() / 9];
        for (int puff = 0; puff < 4; ++puff) {
            const float up = static_cast<float>(puff);
            brush.circle(from + Point{9 * up, -24 * up}, 15 + 7 * up)
                .fillOut(0xb7a79c, 0xb7a79c, 0.26f - 0.05f * up, 0);
        }
    }
}

/// A frozen fjord has burst open: its edge is broken, and floes drift on the water.
void fjord(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    const land::Climate& land = chapter.land;
    Dice dice(5);
    const std::vector<Point> edge = breakUp(toGround(chapter.basin), 20, dice);
    brush.polygon(edge).line(0xffffff, 26, 0.9f).fillDown(land.water.top, land.water.bottom);
    brush.inside([&] {
        // The ice is thick, and its side stands in the shade.
        std::vector<Point> foot(edge);
        for (Point& at : foot) at = at + Point{0, 8};
        brush.polygon(foot).line(0x5fa3cf, 30, 0.85f);
        brush.polygon(edge).line(0xd5effb, 12);
        const auto floe = [&](Point middle, float size) {
            std::vector<Point> ice;
            for (const float turn : steps(0, 6.2f, 0.78f))
                ice.push_back(middle +
                              Point{std::cos(turn), 0.55f * std::sin(turn)} * (size * dice.between(0.75f, 1.1f)));
            std::vector<Point> side(ice);
            for (Point& at : side) at = at + Point{0, 9};
            brush.polygon(side).fill(0x4f97c4);
            brush.polygon(ice).fillDown(0xffffff, 0xd3eaf8).line(0x9cc9e4, 1.5f);
        };
        for (const auto& [x, y, size] : {std::tuple{5.6f, 9.4f, 34.0f},
                                         {7.4f, 7.2f, 40.0f},
                                         {9.6f, 8.4f, 30.0f},
                                         {6.6f, 8.4f, 20.0f},
                                         {5.4f, 12.2f, 26.0f},
                                         {5.6f, 16.2f, 44.0f},
                                         {7.6f, 17.4f, 30.0f},
                                         {10.2f, 16.4f, 46.0f},
                                         {11.2f, 17.8f, 32.0f},
                                         {8.8f, 16.6f, 20.0f}})
            floe(Point{x, y} * kCell, size);
        floe(getHome(chapter) - Point{0, 6}, 150);
        floe(gates.back() + Point{0, 20}, 100);
    });
}

/// Water or salt fills the land's hollow.
void hollow(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    const land::Climate& land = chapter.land;
    const std::vector<Point> shore = toGround(chapter.basin);
    brush.soft(14, [&] { brush.curve(shore).line(land.shadow, 46, 0.35f); });
    brush.curve(shore).line(land.shore, 22).line(land.shadow, 4, 0.4f).fillDown(land.water.top, land.water.bottom);
    Point middle;
    for (const Point at : shore) middle = middle + at * (1 / static_cast<float>(shore.size()));
    std::vector<Point> deep(shore);
    for (Point& at : deep) at = middle + (at - middle) * 0.62f;
    brush.inside([&] {
        brush.soft(10, [&] { brush.curve(shore).line(land.water.top, 56, 0.7f); });
        // Its bank throws a shade, it is deep in its middle, and the sky shines on it.
        brush.soft(6, [&] { brush.curve(shore).line(land.shadow, 24, 0.35f); });
        brush.curve(shore).line(land.water.top, 70, 0.3f);
        brush.soft(16, [&] { brush.curve(deep).fill(land.water.bottom, 0.8f); });
        for (const auto& [off, half] : {std::pair{Point{-70, -14}, 46.0f},
                                        {Point{-30, 0}, 62.0f},
                                        {Point{34, 12}, 40.0f},
                                        {Point{-96, 26}, 30.0f}})
            brush.sweep({middle + off - Point{half, 0}, middle + off - Point{0, 4}, middle + off + Point{half, 0}}, 5)
                .fill(0xffffff, 0.6f);
        Dice dice(7);
        for (int i = 0; i < 26; ++i) {
            const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
            const float half = dice.between(9, 24);
            brush.bend(std::array{at - Point{half, 0}, at - Point{0, 3}, at + Point{half, 0}})
                .line(0xffffff, 2.2f, 0.4f);
        }
    });
    // Its master may live on an island.
    std::vector<Point> border(shore);
    border.push_back(shore.front());
    if (!settlement::isInside(border, gates.back())) return;
    for (const auto& [color, wider] : {std::pair{land.shore, 18.0f}, {land.ground[1], 0.0f}}) {
        for (const auto& [middle, reach] :
             {std::pair{getHome(chapter) - Point{0, 16}, Size{148, 66}}, {gates.back(), Size{92, 62}}})
            brush.ellipse(middle, reach.width + wider / 2, reach.height + wider / 2).fill(color);
    }
    // Mist lies over the water.
    brush.soft(16, [&] {
        for (const auto& [middle, half] : {std::pair{Point{12.6f, 4.4f}, 150.0f},
                                           {Point{8, 11.4f}, 190.0f},
                                           {Point{13, 11.6f}, 150.0f},
                                           {Point{6.6f, 9.6f}, 110.0f}})
            brush.ellipse(middle * kCell, half, 17).fill(0xe4f1ea, 0.34f);
    });
}

/// Rock between two levels of the land, from left to right; it runs out where it ends on the ground.
void cliff(Brush& brush, const Ink& rock, float left, float right, float y) {
    constexpr float kRunOut = 90;
    std::vector<Point> edge;
    for (const float x : steps(left, right, 31)) edge.push_back({x, y + 9 * std::sin(x * 0.021f + y)});
    const auto depthAt = [&](size_t i) {
        const float end =
            std::min(edge[i].x - std::max(left, -kRunOut), std::min(right, brush.width() + kRunOut) - edge[i].x);
        return (i % 3 == 0 ? 46.0f : 38.0f) * std::clamp(end / kRunOut, 0.06f, 1.0f);
    };
    std::vector<Point> side(edge);
    for (size_t i = edge.size(); i-- > 0;) side.push_back(edge[i] + Point{0, depthAt(i)});
    brush.soft(12, [&] { brush.polygon(side).line(0, 20, 0.35f); });
    brush.polygon(side).fillDown(rock.middle, rock.dark);
    for (size_t i = 1; i + 1 < edge.size(); ++i) {
        const Point down{i % 2 == 0 ? 6.0f : -4.0f, 0.8f * depthAt(i)};
        brush.path({edge[i], edge[i] + down}).line(rock.dark, 3, 0.7f);
        if (i % 2 == 0) brush.polygon({edge[i], edge[i] + down, edge[i + 1]}).fill(rock.light, 0.3f);
    }
    brush.path(edge).line(rock.light, 4);
}

void stairs(Brush& brush, Point top) {
    for (int step = 0; step < 7; ++step)
        brush.box({top.x - 38, top.y + 8 * static_cast<float>(step), 76, 9}, 1).shade(kAshenStone, 1.4f);
}

/// Water or fire in strands between rocks, and its spray at their foot.
void waterfall(Brush& brush, const land::Slope& water, uint32_t foam, Thing bank, Point top) {
    brush.polygon({top + Point{-18, -6}, top + Point{18, -6}, top + Point{23, 52}, top + Point{-23, 52}})
        .fillDown(water.top, water.bottom);
    for (const float x : steps(-15, 17, 6)) {
        const float sway = 2 * std::sin(x);
        brush.bend({top + Point{x, -6}, top + Point{x * 1.1f + sway, 20}, top + Point{x * 1.3f, 52}})
            .line(foam, 3.2f, 0.75f);
    }
    for (const auto& [aside, size] : {std::pair{-34.0f, 44.0f}, {34.0f, 38.0f}})
        brush.within({top.x + aside - size / 2, top.y + 58 - size, size, size}, [&] { bank(brush); });
    for (const auto& [at, size] : {std::pair{Point{-20, 52}, 15.0f}, {Point{0, 56}, 19.0f}, {Point{20, 52}, 14.0f}})
        brush.ellipse(top + at, size * 1.5f, size * 0.7f).fillOut(foam, foam, 0.95f, 0);
}

/// The way winds up over ledges, past a waterfall.
void mountain(Brush& brush, const Chapter& chapter, const std::vector<Point>&) {
    constexpr Ink kRock{0xe3d8c2, 0xa49883, 0x4a4541};
    const float end = brush.width() + 40;
    // Snow lies on the higher ground, and its shade is blue.
    for (const auto& [y, opacity] : {std::pair{11.5f, 0.35f}, {8.4f, 0.6f}, {6.2f, 0.85f}})
        brush.soft(20, [&, snow = opacity] {
            brush.box({-40, -40, end + 40, y * kCell + 40}).fillDown(0xffffff, 0xcfe2f4, snow);
        });
    const Point fall{13.5f * kCell, 11.5f * kCell};
    for (const std::vector<Point>& stream :
         {std::vector{fall + Point{0, 4}, fall + Point{8, -40}, fall + Point{60, -74}, fall + Point{150, -90}},
          std::vector{fall + Point{0, 46}, fall + Point{-14, 100}, fall + Point{20, 170}, fall + Point{110, 230}}})
        brush.bend(stream)
            .line(chapter.land.shore, 44)
            .line(chapter.land.water.bottom, 34)
            .line(chapter.land.water.top, 14, 0.7f);
    cliff(brush, kRock, 9.2f * kCell, end, 6.1f * kCell);
    cliff(brush, kRock, -40, 6.2f * kCell, 8.35f * kCell);
    cliff(brush, kRock, -40, end, 11.4f * kCell);
    cliff(brush, kRock, -40, 4.6f * kCell, 14.9f * kCell);
    // Where one ends, boulders and firs lean on it.
    for (const Point foot : {Point{9.4f, 6.9f}, Point{6.1f, 9.1f}, Point{4.5f, 15.7f}}) {
        for (const auto& [thing, aside, size] : {std::tuple{Thing{plant::pine}, Point{-26, -12}, 62.0f},
                                                 {Thing{plant::pine}, Point{20, -14}, 50.0f},
                                                 {Thing{rock}, Point{0, 0}, 56.0f},
                                                 {Thing{rock}, Point{30, 4}, 34.0f}}) {
            const Point at = foot * kCell + aside;
            brush.within({at.x - size / 2, at.y - size, size, size}, [&, paint = thing] { paint(brush); });
        }
    }
    waterfall(brush, chapter.land.water, 0xffffff, rock, fall);
    stairs(brush, {3.95f * kCell, 11.2f * kCell});
}

/// Between the rows of islands the walls of a drowned cloister lie deep below the water; only a few pillars reach up.
void reefs(Brush& brush, const Chapter& chapter, const std::vector<Point>&) {
    Dice dice(3);
    for (const auto& [x, from, to] : {std::tuple{5.1f, 7.6f, 18.0f}, {10.1f, 0.0f, 11.8f}}) {
        for (float y = from * kCell; y < to * kCell; y += dice.between(70, 120)) {
            const Point at{x * kCell + dice.between(-16, 16), y};
            const float turn = dice.between(-24, 24);
            const float length = dice.between(26, 52);
            brush.soft(5, [&] {
                brush.turned(at, turn, [&] {
                    brush.box({at.x - 15, at.y - length / 2, 30, length}, 5).fill(chapter.land.water.top, 0.22f);
                });
            });
        }
    }
}

/// Halls and galleries in the rock.
void caves(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    brush.box(brush.all()).fill(0x0a1220, 0.62f);
    for (const auto& [color, wider] :
         {std::pair{0x050a14U, 34.0f}, {0x6d8699U, 14.0f}, {chapter.land.ground[1], 0.0f}}) {
        brush.path(gates).line(color, 78 + wider);
        brush
            .gather([&, more = wider / 2] {
                for (const Point gate : gates) brush.ellipse(gate + Point{0, 18}, 88 + more, 72 + more);
            })
            .fill(color);
    }
}

/// Three cliffs, each with a flight of steps where the way climbs it.
void terraces(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    constexpr Ink kCliff{0xa98a80, 0x5f413f, 0x170a0a};
    const std::vector<Point> river = toGround(chapter.stream);
    const auto flow = [&] {
        brush.soft(16, [&] { brush.bend(river).line(kLava.bottom, 96, 0.45f); });
        brush.bend(river).line(0x170a0a, 54).line(0xc23a12, 44).line(0xff8a24, 32).line(kLava.top, 14);
        brush.bend(river).line(0xfff6c0, 4, 0.8f);
    };
    std::vector<float> ledges;
    for (size_t i = 1; i < gates.size(); ++i) {
        if (gates[i - 1].y - gates[i].y < 2 * kCell) continue;
        const float x = (gates[i].x + gates[i - 1].x) / 2;
        const float y = gates[i].y + 1.72f * kCell;
        brush.box({0, y - 130, brush.width(), 130}).fillDown(chapter.land.ground[2], chapter.land.ground[2], 0.1f);
        cliff(brush, kCliff, -40, brush.width() + 40, y);
        stairs(brush, {x, y - 10});
        ledges.push_back(y);
    }
    // It comes from the dragon, and falls over each of them.
    flow();
    const settlement::Line course = settlement::soften(river);
    for (const float y : ledges) {
        const auto fall = std::ranges::find_if(course, [y](Point at) { return at.y > y && at.x > 10 * kCell; });
        if (fall != course.end()) waterfall(brush, kLava, 0xfff0a0, boulder, {fall->x, y - 4});
    }
}

/// Waves as high as hills, around a lake of salt.
void dunes(Brush& brush, const Chapter& chapter, const std::vector<Point>& gates) {
    for (const Point crest : {Point{11.6f, 4.6f}, Point{2.6f, 9.6f}, Point{12, 11}, Point{6.4f, 13}, Point{1, 17.4f}}) {
        const auto at = [crest](float x, float y) { return (crest + Point{x, y}) * kCell; };
        brush.soft(6, [&] {
            brush.curve({at(-3.4f, 0.7f), at(-1.6f, -0.5f), at(0.4f, -1), at(2, -0.3f), at(3.4f, 0.9f), at(1, 0.7f)})
                .fillDown(0xfff6d6, 0xeec27c);
            brush.curve({at(0.4f, -1), at(2, -0.3f), at(3.4f, 0.9f), at(1.6f, 0.9f), at(0.9f, 0)})
                .fill(0xa9642c, 0.42f);
        });
        brush.sweep({at(-3.2f, 0.6f), at(-1.6f, -0.45f), at(0.4f, -0.98f), at(2, -0.28f), at(3.2f, 0.8f)}, 4)
            .fill(0xfffbe6, 0.9f);
    }
    hollow(brush, chapter, gates);
}

/// The old wall, with the king's gate before the throne.
void cityWall(Brush& brush, const Chapter&, const std::vector<Point>& gates) {
    constexpr Ink kWall{0xf4ead0, 0xcbb98f, 0x6f5d3c};
    const Point gate{gates.back().x, 11.25f * kCell};
    // A broad avenue, paved in rows.
    const float top = gates.back().y - 40;
    const Rect avenue{gate.x - 44, top, 88, gate.y + 130 - top};
    brush.box(avenue, 6).shadow(10, 0.4f).fillDown(0xe9d8a8, 0xc4ab78).line(kWall.dark, 5, 0.8f);
    brush.inside([&] {
        int row = 0;
        for (const float y : steps(avenue.y, avenue.top(), 15)) {
            brush.path({{avenue.x, y}, {avenue.right(), y}}).line(0x8c7348, 1.5f, 0.5f);
            for (const float x : steps(avenue.x + (row++ % 2 == 0 ? 11 : 0), avenue.right(), 22))
                brush.path({{x, y}, {x, y + 15}}).line(0x8c7348, 1.5f, 0.4f);
        }
        for (const float x : {avenue.x + 5, avenue.right() - 5})
            brush.path({{x, avenue.y}, {x, avenue.top()}}).line(kWall.light, 6, 0.8f);
    });
    const auto wall = [&](std::initializer_list<Point> line) {
        brush.path(line).line(0x2a2214, 44, 0.3f);
        std::vector<Point> top(line);
        for (Point& at : top) at = at - Point{0, 16};
        brush.path(line).line(kWall.dark, 36).line(kWall.middle, 31);
        brush.path(top).line(kWall.dark, 16).line(kWall.light, 12);
    };
    const float left = 0.7f * kCell;
    const float right = 11.2f * kCell;
    wall({{left, -20}, {left, gate.y}, gate - Point{48, 0}});
    wall({gate + Point{48, 0}, {right, gate.y}, {right, -20}});
    for (const Point foot :
         {gate - Point{62, -22}, gate + Point{62, 22}, Point{left, gate.y + 22}, Point{right, gate.y + 22}})
        brush.within({foot.x - 46, foot.y - 92, 92, 92}, [&] { building::tower(brush); });
}

/// Ground from hollows to rises, what flows through it, and the road.
constexpr land::Climate landOf(uint32_t low, uint32_t middle, uint32_t high, const land::Slope& water, uint32_t shore,
                               const Ink& road, uint32_t shadow, bool hasGrass = true) {
    return {.hasGrass = hasGrass,
            .ground = {low, middle, high},
            .lightBlade = high,
            .darkBlade = low,
            .flowers = {high, high, high},
            .shadow = shadow,
            .water = water,
            .shore = shore,
            .road = road};
}
constexpr Ink kTrail{0xeed7a4, 0xd0b27a, 0x4f3a20};
constexpr Ink kAshen{0xb8a58e, 0x8d7a66, 0x1d1410};
/// In the light of a fire, or where much else is pale.
constexpr Ink kEmberWay{0xffd08a, 0xd98a45, 0x2a120a};
constexpr Ink kKingsRoad{0xd99a5c, 0xa5622f, 0x43200c};
constexpr Ink kCavern{0xa9c0cc, 0x6d8899, 0x101c28};
constexpr Ink kTrodden{0xe9d3ac, 0xbf9f74, 0x56698c};
constexpr land::Slope kBrook{0x6fc0d8, 0x2f7fa8};

const Chapter kChapters[] = {
    {landOf(0x3f6d33, 0x5f8f3e, 0x93b452, kBrook, 0xc8b57a, kTrail, 0x10240f),
     {plant::pine, plant::tree, rock},
     17,
     building::rebelCamp,
     {{3, 15}, {10, 14}, {4, 10}, {9, 6}},
     glade,
     {3.3f, 0.7f},
     {},
     {{-1, 9.6f}, {2, 11.4f}, {5, 11.6f}, {7.4f, 12.2f}, {10.4f, 10.6f}, {13, 11.2f}, {16, 9.4f}},
     false,
     0.42f,
     {{building::waterMill, {1.7f, 11.3f}, 0.22f},
      {tent, {9.6f, 3.9f}, 0.13f},
      {tent, {7.6f, 4.6f}, 0.11f},
      {campfire, {11.2f, 8.4f}, 0.09f},
      {tent, {13.6f, 9.3f}, 0.13f}}},
    {landOf(0x47644f, 0x6c8660, 0x9aa870, {0xc6e6d6, 0x5f9f9a}, 0xd8cf94, kTrail, 0x12211c),
     {reeds, plant::deadTree, plant::tree},
     14,
     building::hideout,
     {{11, 15}, {6, 15}, {3, 12}, {3, 8}, {6, 5}, {9, 8}},
     hollow,
     {3.1f, 0.3f},
     {{7, 6.6f}, {10, 3.4f}, {14, 3}, {17, 6}, {16, 11}, {13.6f, 12.8f}, {9, 12.8f}, {5.6f, 11.4f}, {5.2f, 8.8f}}},
    {landOf(0x5d8f44, 0x86b052, 0xc2d48c, kBrook, 0xb7ab92, kClay, 0x24344e),
     {peak, plant::pine, rock},
     15,
     building::tower,
     {{6, 16}, {11, 14}, {7, 13}, {3, 13}, {5, 10}, {9, 10}, {12, 8}, {8, 7}, {4, 6}, {8, 4}},
     mountain,
     {2.8f, 1}},
    {landOf(0x3a2a2c, 0x67503f, 0xa07a4c, kLava, 0x1c1310, kEmberWay, 0x120a10, false),
     {plant::deadTree, boulder, plant::thorns},
     12,
     building::burntTown,
     {{5, 16}, {2, 13}, {2, 10}, {3, 7}, {6, 4}, {10, 4}, {13, 7}, {13, 10}, {12, 13}, {7, 11}},
     embers,
     {0, -0.9f},
     {{4.2f, 8.6f},
      {6, 6.5f},
      {9, 6.2f},
      {11, 7.8f},
      {11.2f, 10.6f},
      {10, 13.4f},
      {7, 14},
      {4.6f, 12.6f},
      {3.8f, 10.6f}},
     {},
     false,
     0.34f,
     {{building::burntTown, {4.9f, 9.6f}, 0.2f},
      {building::burntTown, {10.1f, 9.5f}, 0.21f},
      {building::burntTown, {7.2f, 7.1f}, 0.2f}}},
    {landOf(0x2c6f93, 0x4d93b3, 0x86c3d2, {0x9fdbe2, 0x5ba9bf}, 0xe7f4f2, kTrail, 0x0d3450, false),
     {pillar, reeds, rock},
     8,
     chapel,
     {{3, 16}, {2, 13}, {3, 10}, {3, 7}, {7, 5}, {8, 8}, {7, 11}, {8, 14}, {12, 14}, {12, 8}},
     reefs,
     {0, -0.9f},
     {},
     {},
     true},
    {landOf(0xa8cbee, 0xdcecfa, 0xffffff, {0x8fdcf4, 0x2f8fc9}, 0xffffff, kTrodden, 0x2c5c9a),
     {plant::snowyPine, ice, rock},
     14,
     longship,
     {{2, 16}, {3, 13}, {2, 10}, {3, 7}, {5, 4}, {9, 4}, {12, 6}, {13, 9}, {12, 12}, {8, 14}},
     fjord,
     {0, -0.9f},
     {{4.4f, 19},
      {4.8f, 14},
      {4, 10.6f},
      {5, 8},
      {6.4f, 6.4f},
      {8.2f, 6.2f},
      {10, 7.6f},
      {11, 10},
      {10.4f, 12.6f},
      {11.6f, 14.6f},
      {12.6f, 19}}},
    {landOf(0xcd9a58, 0xe6c383, 0xf8e4b2, {0xc9f4ec, 0x4fb9b6}, 0xfffdf2, kTrail, 0x5a3420, false),
     {plant::cactus, rock, plant::deadTree},
     11,
     pyramid,
     {{2, 3}, {6, 3}, {10, 3}, {12, 6}, {9, 8}, {6, 10}, {3, 12}, {3, 15}, {7, 15}, {11, 15}},
     dunes,
     {0, -0.9f},
     {{0.4f, 6.2f}, {3, 5}, {7, 5.2f}, {9.6f, 5.4f}, {9, 6.4f}, {6, 7.6f}, {3.4f, 9.4f}, {1, 9}},
     {},
     false,
     0.29f,
     {{palm, {1.2f, 6.3f}, 0.2f},
      {palm, {2.5f, 5.6f}, 0.15f},
      {palm, {9.4f, 6.6f}, 0.13f},
      {palm, {1.3f, 9.9f}, 0.17f},
      {reeds, {4.2f, 9.2f}, 0.09f},
      {reeds, {5.4f, 8.6f}, 0.08f},
      {reeds, {7.2f, 5.6f}, 0.07f},
      {reeds, {0.5f, 8.4f}, 0.09f}}},
    {landOf(0x1c2a3a, 0x35465a, 0x577083, {0x7df0ee, 0x1f8a98}, 0x15303b, kCavern, 0x060a16, false),
     {crystal, boulder, lamp},
     14,
     forgeHall,
     {{3, 3}, {3, 6}, {7, 6}, {11, 5}, {12, 8}, {8, 9}, {4, 10}, {3, 13}, {7, 14}, {12, 15}},
     caves,
     {0, -0.9f}},
    {landOf(0x241618, 0x4c302f, 0x73504a, kLava, 0x180c0c, kAshen, 0x0c0505, false),
     {boulder, plant::deadTree, rock},
     12,
     hoard,
     {{12, 16}, {8, 16}, {4, 16}, {3, 13}, {7, 13}, {7, 10}, {11, 10}, {11, 7}, {7, 6}, {3, 7}},
     terraces,
     {0, -0.9f},
     {},
     {},
     false,
     0.36f,
     {},
     {{4.6f, 5.6f},
      {6, 4.2f},
      {9, 3.7f},
      {12, 4.3f},
      {13.4f, 6.6f},
      {13.3f, 10},
      {13.5f, 13},
      {13.8f, 15.2f},
      {16, 16.6f}}},
    {landOf(0x6f9440, 0xa9b460, 0xd9cf94, kBrook, 0xd8cba9, kKingsRoad, 0x3a2f1c),
     {plant::tree, townHouse, pillar},
     9,
     building::throne,
     {{13, 6}, {13, 9}, {13, 12}, {12, 15}, {8, 16}, {4, 16}, {3, 13}, {7, 13}, {7, 9}, {7, 6}},
     cityWall,
     {0, -0.8f},
     {},
     {},
     false,
     0.36f},
};

const Chapter& getChapter(int number) {
    return kChapters[static_cast<size_t>(std::clamp(number, 1, static_cast<int>(std::size(kChapters))) - 1)];
}

constexpr int kOldCapital = 10;

/// Nearly straight between the gates, as those walk who follow it.
std::vector<Point> pave(const std::vector<Point>& path) {
    std::vector<Point> paved;
    for (size_t i = 0; i < path.size(); ++i) {
        if (i > 0) {
            const Point way = path[i] - path[i - 1];
            const Point aside = Point{-way.y, way.x} * (6 / way.length());
            for (const float share : {0.25f, 0.5f, 0.75f})
                paved.push_back(path[i - 1] + way * share + aside * std::sin(share * 12 + static_cast<float>(i)));
        }
        paved.push_back(path[i]);
    }
    return paved;
}

/// Planks on posts, from island to island.
void jetty(Brush& brush, const std::vector<Point>& way) {
    brush.path(way).line(0x0d3450, 42, 0.3f).line(kWood.dark, 34).line(0xb98450, 29);
    float along = 0;
    for (size_t i = 1; i < way.size(); ++i) {
        const Point leg = way[i] - way[i - 1];
        const Point across = Point{-leg.y, leg.x} * (15 / leg.length());
        for (; along < leg.length(); along += 11) {
            const Point at = way[i - 1] + leg * (along / leg.length());
            brush.path({at - across, at + across}).line(kWood.dark, 2, 0.8f);
        }
        along -= leg.length();
    }
}

/// A gate's island in the sea, with the surf around it: sand, a floor of the old cloister, or a green rock.
void island(Brush& brush, Point gate, size_t number) {
    constexpr Ink kGrounds[] = {
        {0xfff0bd, 0xe6bf74, 0xb98a48}, {0xe9eee2, 0xb9c4b4, 0x5c7470}, {0xc5d98a, 0x86a85a, 0x5a6a44}};
    const size_t kind = number % std::size(kGrounds);
    const Ink& ground = kGrounds[kind];
    const Point middle = gate + Point{0, 18};
    Dice dice(static_cast<unsigned>(7 * number + 1));
    std::vector<float> reaches;
    for (int i = 0; i < 9; ++i) reaches.push_back(dice.between(0.84f, 1.14f));
    const auto shore = [&](float size, float down) {
        std::vector<Point> points;
        for (size_t i = 0; i < reaches.size(); ++i) {
            const float turn = 0.698f * static_cast<float>(i);
            points.push_back(middle + Point{std::cos(turn) * 74, std::sin(turn) * 41 + down} * (reaches[i] * size));
        }
        return points;
    };
    brush.ellipse(middle, 98, 60).fillOut(0xc8f4ea, 0x9fe0dc, 0.9f, 0);
    brush.curve(shore(1.1f, 3)).fill(0xffffff, 0.85f);
    brush.curve(shore(1, 7)).fill(ground.dark);
    brush.curve(shore(1, 0)).fillDown(ground.light, ground.middle).line(ground.dark, 1.6f);
    if (kind == 1) {
        brush.inside([&] {
            for (const float x : steps(-90, 90, 26))
                brush.path({middle + Point{x - 24, -60}, middle + Point{x + 24, 60}}).line(ground.dark, 1.4f, 0.5f);
            for (const float y : steps(-42, 44, 17))
                brush.path({middle + Point{-90, y}, middle + Point{90, y}}).line(ground.dark, 1.4f, 0.5f);
        });
    } else {
        for (const Point shell : {Point{-50, 6}, Point{46, 12}, Point{-20, 28}, Point{30, 26}})
            brush.ellipse(middle + shell, 3.4f, 2).fill(0xfffaf0).line(ground.dark, 1);
    }
    // What has stayed there stands behind the gate's sign.
    constexpr Thing kRemains[] = {rock, pillar, reeds};
    for (const auto& [foot, size] : {std::pair{Point{-56, -8}, 46.0f}, {Point{58, -4}, kind == 1 ? 54.0f : 34.0f}})
        brush.within({middle.x + foot.x - size / 2, middle.y + foot.y - size, size, size},
                     [&] { kRemains[kind](brush); });
}

/// What is left of a town: grass grows over the foundations of its houses.
void townPlan(Brush& brush, float w, float h, Dice& dice) {
    constexpr Ink kOldStone{0xefe3c4, 0xcdbd98, 0x7c6b48};
    for (int i = 0; i < 14; ++i) {
        const Point at{dice.between(0, w), dice.between(0, h)};
        const float wide = dice.between(34, 64);
        const float deep = dice.between(30, 52);
        const Point left{-wide, -wide * 0.4f};
        const Point right{deep, -deep * 0.45f};
        brush.polygon({at, at + left, at + left + right, at + right})
            .fill(0x8f7c56, 0.3f)
            .line(kOldStone.dark, 8, 0.5f)
            .line(kOldStone.middle, 5, 0.7f);
        const Point wall = at + left * dice.between(0.3f, 0.6f);
        brush.path({wall, wall + right}).line(kOldStone.dark, 6, 0.5f).line(kOldStone.middle, 3, 0.7f);
    }
}

}  // namespace

const std::vector<Point>& getGates(int chapter) {
    return getChapter(chapter).gates;
}

/// Sparks rise over burning land, and smoke drifts away from its middle.
void smoulder(Brush& brush, Point home, float size, Dice& dice) {
    brush.soft(18, [&] {
        for (int i = 0; i < 9; ++i) {
            const float way = static_cast<float>(i) / 8;
            const Point at =
                home + Point{size * (0.15f + 0.55f * way + dice.between(-0.1f, 0.1f)), -size * (0.75f + 0.5f * way)};
            brush.ellipse(at, size * (0.1f + 0.13f * way), size * (0.07f + 0.07f * way)).fill(0x1c1414, 0.3f);
        }
    });
    for (int i = 0; i < 80; ++i) {
        const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
        const float spark = dice.between(1, 2.6f);
        light::glow(brush, at, spark * 5, 0xff7a20, 0.5f);
        brush.circle(at, spark).fill(0xffe08a, 0.9f);
    }
}

/// The sun stands in the upper left, and the farthest corners lie in the shade.
void lightUp(Brush& brush, const Chapter& chapter) {
    const float w = brush.width();
    const float h = brush.height();
    const bool isDark = !chapter.land.hasGrass;
    brush.circle({w * 0.25f, h * 0.36f}, h * 0.46f).fillOut(0xffe8a8, 0xffe8a8, isDark ? 0.1f : 0.22f, 0);
    // The signs' legend lies along the upper edge.
    brush.box({0, 0, w, 2 * kSky})
        .fillAlong({0, kSky / 2}, chapter.land.shadow, {0, 2 * kSky}, chapter.land.shadow, 0.36f, 0);
    brush.circle({w, h}, h * 0.8f).fillOut(chapter.land.shadow, chapter.land.shadow, 0.42f, 0);
}

/// All of its land: a path leads over it to the home of its master.
void paintGround(Brush& brush, const Subject& subject) {
    const Chapter& chapter = getChapter(subject.number);
    const float w = brush.width();
    const float h = brush.height();
    Dice dice(static_cast<unsigned>(subject.number + 20));
    land::meadows(brush, chapter.land);
    const std::vector<Point> path = toGround(chapter.gates);
    const bool isBurning = chapter.land.water.top == kLava.top;
    for (int i = 0; isBurning && i < 15; ++i)
        crack(brush, {dice.between(0, w), dice.between(0.05f * h, h)}, dice.between(0.12f, 0.3f) * w, dice);
    // Each gate has its place beside the way; in the sea it is an island.
    const auto clear = [&](Size reach, uint32_t color, float opacity) {
        brush
            .gather([&] {
                for (const Point gate : path) brush.ellipse(gate + Point{0, 16}, reach.width, reach.height);
            })
            .fill(color, opacity);
    };
    if (subject.number == kOldCapital) townPlan(brush, w, h, dice);
    chapter.shape(brush, chapter, path);
    const std::vector<Point> brook = toGround(chapter.brook);
    if (!chapter.isSea) {
        brush.soft(6, [&] { clear({62, 35}, chapter.land.road.middle, 0.42f); });
        // Over water the last of it leads on planks.
        const bool endsOnWater = chapter.shape == fjord || chapter.shape == hollow;
        land::ways(brush, chapter.land, brook, 44, {pave({path.begin(), path.end() - (endsOnWater ? 1 : 0)})});
        if (endsOnWater) jetty(brush, {path[path.size() - 2], path.back()});
    }

    // Its edges lie in the shade, and its master's home in the light, at the end of the way.
    brush.box(brush.all()).fillOut(chapter.land.shadow, chapter.land.shadow, 0, 0.45f);
    const Point home = getHome(chapter);
    const float size = getHomeSize(chapter, w);
    brush.circle(home - Point{0, size * 0.4f}, size * 0.85f)
        .fillOut(chapter.land.ground[2], chapter.land.ground[2], 0.75f, 0);
    if (chapter.isSea) {
        jetty(brush, path);
        for (size_t i = 0; i < path.size(); ++i) island(brush, path[i], i);
    }
    struct Stand {
        Thing thing;
        Point foot;
        float size;
    };
    std::vector<Stand> stands{{chapter.home, home, size}};
    for (const Landmark& mark : chapter.landmarks) stands.push_back({mark.thing, mark.foot * kCell, mark.size * w});
    const size_t fixed = stands.size();
    if (chapter.things[2] == lamp || chapter.shape == hollow) {
        for (size_t i = 1; i < path.size(); ++i)
            stands.push_back({lamp, (path[i - 1] + path[i]) / 2 - Point{0, 20}, 62});
    }
    std::vector<Point> basin = toGround(chapter.basin);
    if (!basin.empty()) basin.push_back(basin.front());
    settlement::Line wet;
    for (const std::vector<Point>& flow : {brook, toGround(chapter.stream)}) {
        if (flow.empty()) continue;
        const settlement::Line soft = settlement::soften(flow);
        wet.insert(wet.end(), soft.begin(), soft.end());
    }
    const auto isFree = [&](Point foot, float size) {
        // Nothing hides the gates, their names or the way.
        for (size_t i = 0; i < path.size(); ++i) {
            const Point way = foot - path[i];
            if (std::abs(way.x) < 88 + size / 2 && way.y > -50 && way.y < 84 + size) return false;
            if (i == 0) continue;
            const Point along = path[i] - path[i - 1];
            const float share = std::clamp(((foot.x - path[i - 1].x) * along.x + (foot.y - path[i - 1].y) * along.y) /
                                               (along.length() * along.length()),
                                           0.0f, 1.0f);
            const Point off = foot - (path[i - 1] + along * share);
            if (std::abs(off.x) < 18 + size / 2 && off.y > -14 && off.y < size) return false;
        }
        if (settlement::isInside(basin, foot - Point{0, size * 0.2f})) return false;
        if (std::any_of(stands.begin() + 1, stands.begin() + static_cast<ptrdiff_t>(fixed), [&](const Stand& mark) {
                const Point way = foot - mark.foot;
                return std::abs(way.x) < (mark.size + size) / 2 && way.y > -0.8f * mark.size && way.y < size;
            }))
            return false;
        if (std::ranges::any_of(wet, [&](Point at) { return (at - foot).length() < 40 + size / 3; })) return false;
        const Point off = foot - home;
        return std::abs(off.x) > 0.45f * (0.37f * w + size) || off.y < -0.3f * w || off.y > size * 0.8f;
    };
    // Large things at its sides frame it.
    for (const Point at : {Point{-0.01f, 1.03f}, Point{0.1f, 1.07f}, Point{0.99f, 1.05f}, Point{0.9f, 1.09f},
                           Point{1.02f, 0.9f}, Point{-0.03f, 0.6f}, Point{1.03f, 0.5f}, Point{0.97f, 0.16f}}) {
        // No half houses.
        const Thing thing = chapter.things[at.x > 0.5f || subject.number == kOldCapital ? 0 : 1];
        stands.push_back({thing, {at.x * w, at.y * h}, dice.between(0.19f, 0.25f) * w});
    }
    // Groups, the largest thing in their middle, with rests between them.
    int groups = 0;
    for (int tries = 0; tries < 400 && groups < chapter.groups; ++tries) {
        const Point middle{dice.between(-0.02f, 1.02f) * w, dice.between(0.04f, 1.06f) * h};
        const float largest = dice.between(0.09f, 0.19f) * w;
        const bool isCrowded = std::ranges::any_of(stands, [&](const Stand& other) {
            return other.size > 0.1f * w && (other.foot - middle).length() < 0.17f * w;
        });
        const size_t kind = groups % 3 == 2 ? 1 : 0;
        const bool isCut = chapter.things[kind] == townHouse && std::abs(middle.x - w / 2) > 0.3f * w;
        if (isCrowded || isCut || !isFree(middle, largest)) continue;
        ++groups;
        stands.push_back({chapter.things[kind], middle, largest});
        // Only a few pillars reach out of the sea.
        for (int i = 0; i < (chapter.isSea ? 2 : 8); ++i) {
            const Point foot = middle + Point{dice.between(-0.11f, 0.11f) * w, dice.between(-0.05f, 0.05f) * h};
            const float small = largest * dice.between(0.3f, 0.85f);
            if (isFree(foot, small)) stands.push_back({chapter.things[i % 4 == 3 ? 2 : kind], foot, small});
        }
    }
    // Those in front hide those behind.
    std::ranges::sort(stands, {}, [](const Stand& stand) { return stand.foot.y; });
    for (const Stand& one : stands) {
        brush.ellipse(one.foot + Point{one.size * 0.14f, -one.size * 0.06f}, one.size * 0.55f, one.size * 0.15f)
            .fillOut(chapter.land.shadow, chapter.land.shadow, 0.5f, 0);
        // No two old pillars lean the same way.
        const float lean = one.thing == pillar ? 17 * std::sin(one.foot.x + 2 * one.foot.y) : 0;
        brush.turned(one.foot, lean, [&] {
            brush.within({one.foot.x - one.size / 2, one.foot.y - one.size, one.size, one.size},
                         [&] { one.thing(brush); });
        });
    }
    lightUp(brush, chapter);
    if (isBurning || chapter.home == building::burntTown) smoulder(brush, home, size, dice);
}

/// Its master's home and what grows there.
void paintSign(Brush& brush, const Subject& subject) {
    const Chapter& chapter = getChapter(subject.number);
    const float w = brush.width();
    const float h = brush.height();
    const float size = 0.85f * h;
    brush.soft(5, [&] {
        brush.ellipse({w * 0.53f, h * 0.86f}, w * 0.44f, h * 0.11f).fill(0x101a14, 0.5f);
        brush.ellipse({w / 2, h * 0.82f}, w * 0.45f, h * 0.13f)
            .fillDown(chapter.land.ground[2], chapter.land.ground[1]);
    });
    const float small = 0.4f * h;
    brush.within({w * 0.02f, h * 0.86f - small, small, small}, [&] { chapter.things[0](brush); });
    brush.within({w / 2 - size / 2, h * 0.92f - size, size, size}, [&] { chapter.home(brush); });
    brush.within({w * 0.98f - small, h * 0.93f - small, small, small}, [&] { chapter.things[1](brush); });
}

}  // namespace chapters

void kind::chapterGround(Brush& brush, const Subject& subject) {
    chapters::paintGround(brush, subject);
}

void kind::chapterSign(Brush& brush, const Subject& subject) {
    chapters::paintSign(brush, subject);
}
