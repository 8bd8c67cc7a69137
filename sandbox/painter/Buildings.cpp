#include "sandbox/painter/Buildings.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"

using namespace ink;

namespace building {

namespace {

using masonry::Block;
using masonry::chimney;
using masonry::cone;
using masonry::flag;
using masonry::Ridge;
using masonry::shadeBelow;
using masonry::tower;
using masonry::Wall;

void ground(Brush& brush, const Ink& ink = kStone) {
    brush.ellipse({50, 86}, 49, 13).shade(ink, 0);
    brush.ellipse({50, 88}, 40, 8).fill(0, 0.22f);
}

void door(Brush& brush, float x, float bottom, float width) {
    const float high = width * 1.5f;
    brush
        .curve({{x - width / 2, bottom},
                {x - width / 2, bottom - high * 0.7f},
                {x, bottom - high},
                {x + width / 2, bottom - high * 0.7f},
                {x + width / 2, bottom}})
        .shade(kWood, 1.2f);
}

void window(Brush& brush, float x, float y, float size = 5) {
    brush.box({x - size / 2, y - size / 2, size, size * 1.4f}, size / 2).fillDown(0xffe38a, 0xe28b2a).line(0x2b1a0d, 1);
}

void flag(Brush& brush, float x, float y, const Ink& ink) {
    brush.path({{x, y + 12}, {x, y - 4}}).line(kWood.dark, 1.6f);
    brush.polygon({{x, y - 4}, {x + 12, y - 0.5f}, {x, y + 3}}).shade(ink, 1);
}

void roundTower(Brush& brush, float x, float top, float bottom, float width, const Ink& roof) {
    brush.box({x - width / 2, top, width, bottom - top}, 1).shade(kStone, 1.5f);
    brush.polygon({{x - width * 0.68f, top + 2}, {x, top - width * 1.15f}, {x + width * 0.68f, top + 2}})
        .shade(roof, 1.5f);
    brush.ellipse({x, top + 2}, width * 0.68f, width * 0.14f).fill(roof.dark, 0.9f);
    window(brush, x, top + width * 0.6f, width * 0.26f);
}

void battlements(Brush& brush, const Rect& wall, const Ink& ink = kStone) {
    brush.box(wall).shade(ink, 1.5f);
    const float tooth = wall.height * 0.28f;
    for (const float x : steps(wall.x, wall.right() - tooth + 0.1f, tooth * 1.75f)) {
        brush.box({x, wall.y - tooth * 0.8f, tooth, tooth}).shade(ink, 1.2f);
    }
}

void tent(Brush& brush, float x, float bottom, float size, const Ink& cloth) {
    brush.polygon({{x - size / 2, bottom}, {x, bottom - size * 0.85f}, {x + size / 2, bottom}}).shade(cloth, 1.6f);
    brush.polygon({{x - size * 0.1f, bottom}, {x, bottom - size * 0.55f}, {x + size * 0.12f, bottom}}).fill(0x1d120a);
    flag(brush, x, bottom - size * 0.85f - 8, kRuby);
}

void rock(Brush& brush, float x, float bottom, float size, const Ink& ink) {
    brush
        .polygon({{x - size / 2, bottom},
                  {x - size * 0.38f, bottom - size * 0.5f},
                  {x - size * 0.05f, bottom - size * 0.8f},
                  {x + size * 0.32f, bottom - size * 0.5f},
                  {x + size / 2, bottom}})
        .shade(ink, 1.6f);
}

void columns(Brush& brush, const Rect& hall, int count) {
    brush
        .polygon(
            {{hall.x - 5, hall.y}, {hall.x + hall.width / 2, hall.y - hall.width * 0.26f}, {hall.right() + 5, hall.y}})
        .shade(kCloth, 1.6f);
    brush.box({hall.x - 3, hall.y, hall.width + 6, 5}).shade(kCloth, 1.2f);
    brush.box({hall.x, hall.y + 5, hall.width, hall.height - 5}).fill(0x2c2119);
    const float step = hall.width / static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        brush.box({hall.x + step * (static_cast<float>(i) + 0.2f), hall.y + 5, step * 0.6f, hall.height - 5}, 1)
            .shade(kCloth, 1);
    }
    brush.box({hall.x - 6, hall.top() - 2, hall.width + 12, 6}).shade(kStone, 1.2f);
}

/// The houses of a village.
void homes(Brush& brush, const std::array<const Ink*, 4>& roofs, bool isSnowy) {
    constexpr std::array kCorners{Point{54, 58}, Point{24, 76}, Point{78, 78}, Point{48, 96}};
    for (size_t i = 0; i < kCorners.size(); ++i) {
        const Ridge ridge = i % 2 == 0 ? Ridge::ToTheLeft : Ridge::ToTheRight;
        const Block walls{kCorners[i], 19, 19, 12};
        shadeBelow(brush, walls);
        paint(brush, walls, kParchment);
        gable(brush, walls, 13, ridge, *roofs[i], kParchment);
        if (isSnowy) snow(brush, walls, 13, ridge);
        door(brush, walls.leftWall(), 10, 5, 8);
        window(brush, walls.rightWall(), 10, 4, 5, 5);
    }
}
constexpr Rect kGardens[] = {{82, 34, 18, 24}, {2, 80, 16, 20}};

}  // namespace

void rebelCamp(Brush& brush) {
    ground(brush, kEarth);
    tent(brush, 30, 72, 38, kLeather);
    tent(brush, 74, 76, 42, kCoal);
    for (const float x : steps(4, 98, 7)) {
        const float y = 86 + 4 * std::sin(x / 100 * 3.1f);
        brush.polygon({{x, y}, {x, y - 16}, {x + 3, y - 21}, {x + 6, y - 16}, {x + 6, y}}).shade(kWood, 1);
    }
    brush.within({40, 40, 22, 22}, [&] { emblem::skull(brush); });
}

void mine(Brush& brush) {
    ground(brush, kEarth);
    rock(brush, 50, 88, 88, kStone);
    brush.curve({{36, 88}, {36, 64}, {50, 54}, {64, 64}, {64, 88}}).fill(0x140d08);
    for (const float x : {35.0f, 61.0f}) brush.box({x, 58, 5, 30}).shade(kWood, 1.2f);
    brush.box({31, 54, 38, 6}, 1).shade(kWood, 1.2f);
    brush.polygon({{70, 78}, {94, 78}, {90, 90}, {74, 90}}).shade(kWood, 1.5f);
    for (const float x : {76.0f, 82.0f, 88.0f}) brush.circle({x, 76}, 4.5f).shade(kSteel, 1);
}

void gemMine(Brush& brush, const Ink& gems) {
    ground(brush, kEarth);
    rock(brush, 34, 88, 60, kStone);
    rock(brush, 74, 88, 44, kStone);
    struct Crystal {
        Point at;
        float size;
        float lean;
    };
    for (const Crystal& crystal :
         {Crystal{{30, 62}, 40, -18}, {{68, 66}, 34, 20}, {{50, 74}, 54, 2}, {{86, 80}, 22, 30}}) {
        brush.turned(crystal.at, crystal.lean, [&] {
            const float half = crystal.size * 0.2f;
            const Point at = crystal.at;
            brush
                .polygon({{at.x, at.y - crystal.size},
                          {at.x + half, at.y - crystal.size * 0.7f},
                          {at.x + half, at.y},
                          {at.x - half, at.y},
                          {at.x - half, at.y - crystal.size * 0.7f}})
                .shade(gems, 1.6f);
            brush
                .polygon({{at.x, at.y - crystal.size},
                          {at.x, at.y},
                          {at.x - half, at.y},
                          {at.x - half, at.y - crystal.size * 0.7f}})
                .fill(0xffffff, 0.35f);
        });
    }
}

void plot(Brush& brush) {
    brush.polygon({{50, 98}, {6, 76}, {50, 54}, {94, 76}}).fillDown(0xb38b58, 0x96703f).line(kEarth.dark, 1.6f);
    brush.polygon({{50, 92}, {18, 76}, {50, 60}, {82, 76}}).fill(0x7d5c36, 0.75f);
    prop::logs(brush, {34, 82});
    const Block stones{{68, 87}, 12, 12, 7};
    paint(brush, stones, kStone, masonry::Fabric::Stone);
    cover(brush, stones, kStone);
    for (const Point at : {Point{50, 54}, Point{6, 76}, Point{94, 76}, Point{50, 98}})
        brush.path({at, at - Point{0, 11}}).line(kWood.dark, 3).line(kWood.light, 1.3f);
}

void land(Brush& brush) {
    brush.curve({{-6, 78}, {16, 62}, {50, 56}, {84, 62}, {106, 78}, {84, 96}, {50, 101}, {16, 96}}).shade(kGrass, 2.5f);
    const auto mountain = [&](float x, float top, float half) {
        brush.polygon({{x - half, 74}, {x, top}, {x + half, 74}}).shade(kStone, 3);
        const float snow = (74 - top) * 0.36f;
        const float edge = half * 0.36f;
        brush
            .polygon({{x, top},
                      {x + edge, top + snow},
                      {x + edge * 0.3f, top + snow * 0.8f},
                      {x - edge * 0.2f, top + snow * 1.2f},
                      {x - edge, top + snow}})
            .fill(0xffffff);
    };
    mountain(74, 18, 30);
    mountain(36, -2, 40);
    brush.within({-4, 62, 30, 30}, [&] { plant::pine(brush); });
    brush.within({14, 68, 30, 30}, [&] { plant::pine(brush); });
    brush.within({48, 50, 48, 48}, [&] { castle(brush, kRuby); });
}

void village(Brush& brush) {
    homes(brush, {&kTiles, &kThatch, &kSlate, &kTiles}, false);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::tree(brush); });
}

void snowyVillage(Brush& brush) {
    homes(brush, {&kTiles, &kThatch, &kSlate, &kTiles}, true);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::snowyPine(brush); });
}

void desertVillage(Brush& brush) {
    homes(brush, {&kThatch, &kThatch, &kThatch, &kThatch}, false);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::cactus(brush); });
}

void ruin(Brush& brush) {
    ground(brush);
    brush.polygon({{12, 86}, {12, 46}, {20, 40}, {24, 52}, {32, 48}, {34, 86}}).shade(kStone, 1.8f);
    for (const float x : {44.0f, 62.0f})
        brush.box({x, x < 50 ? 34.0f : 52.0f, 9, x < 50 ? 52.0f : 34.0f}, 1).shade(kCloth, 1.5f);
    brush.box({42, 30, 14, 6}).shade(kCloth, 1.5f);
    brush.turned({82, 84}, 78, [&] { brush.box({78, 62, 9, 34}, 1).shade(kCloth, 1.5f); });
    for (const Point at : {Point{22, 84}, Point{58, 88}, Point{38, 90}}) rock(brush, at.x, at.y, 11, kStone);
    brush.curve({{14, 60}, {24, 50}, {30, 66}, {22, 80}}).fill(kLeaf.middle, 0.7f);
}

void burntTown(Brush& brush) {
    ground(brush, kIron);
    brush.polygon({{10, 86}, {10, 58}, {18, 50}, {26, 60}, {34, 46}, {40, 86}}).shade(kIron, 1.8f);
    brush.polygon({{54, 86}, {56, 40}, {64, 34}, {70, 46}, {76, 42}, {78, 60}, {90, 64}, {90, 86}}).shade(kIron, 1.8f);
    for (const Rect& at : {Rect{20, 38, 26, 34}, Rect{62, 26, 26, 36}, Rect{42, 62, 20, 26}}) {
        brush.within(at, [&] { emblem::flame(brush); });
    }
}

void tomb(Brush& brush) {
    ground(brush);
    brush.curve({{12, 88}, {20, 52}, {50, 34}, {80, 52}, {88, 88}}).shade(kLeaf, 1.5f);
    brush.polygon({{32, 88}, {34, 54}, {66, 54}, {68, 88}}).shade(kStone, 1.8f);
    brush.polygon({{28, 56}, {50, 40}, {72, 56}}).shade(kStone, 1.8f);
    brush.box({42, 62, 16, 26}).fill(0x130d09);
    for (const float x : {12.0f, 88.0f}) {
        brush.curve({{x - 6, 92}, {x - 6, 76}, {x, 71}, {x + 6, 76}, {x + 6, 92}}).shade(kStone, 1.5f);
    }
}

void hideout(Brush& brush) {
    ground(brush, kEarth);
    rock(brush, 36, 88, 70, kStone);
    rock(brush, 74, 88, 50, kStone);
    brush.curve({{28, 88}, {28, 66}, {40, 58}, {52, 66}, {52, 88}}).fill(0x140d08);
    brush.within({56, 30, 34, 34}, [&] { emblem::skull(brush); });
    brush.within({64, 64, 26, 28}, [&] { emblem::chest(brush); });
    brush.within({8, 68, 18, 24}, [&] { emblem::flame(brush); });
}

void tower(Brush& brush) {
    brush.ellipse({54, 88}, 40, 11).fill(0, 0.25f);
    masonry::tower(brush, {50, 88}, 25, 14, kStone);
    masonry::tower(brush, {50, 76}, 18, 48, kStone);
    for (const float y : {45.0f, 60.0f}) window(brush, 46, y, 7);
    masonry::tower(brush, {50, 30}, 22, 7, kStone);
    masonry::tower(brush, {50, 25}, 12, 8, kStone);
    cone(brush, {50, 17}, 16, 20, kAmethyst);
    door(brush, 46, 95, 13);
}

void fortress(Brush& brush) {
    ground(brush, kEarth);
    for (const float x : {20.0f, 80.0f}) battlements(brush, {x - 13, 32, 26, 56}, kIron);
    battlements(brush, {34, 22, 32, 56}, kIron);
    battlements(brush, {16, 58, 68, 28}, kIron);
    door(brush, 50, 87, 18);
    brush.within({41, 32, 18, 18}, [&] { emblem::swords(brush); });
    flag(brush, 50, 2, kRuby);
}

void wonder(Brush& brush) {
    ground(brush);
    columns(brush, {20, 46, 60, 38}, 5);
    brush.circle({50, 24}, 17).shade(kGold, 2);
    brush.box({46, -2, 8, 12}, 2).shade(kGold, 1.5f);
}

void greatWonder(Brush& brush) {
    ground(brush);
    for (int step = 0; step < 4; ++step) {
        const float inset = static_cast<float>(step) * 11;
        brush.box({6 + inset, 74 - static_cast<float>(step) * 13, 88 - inset * 2, 14}, 1).shade(kParchment, 1.8f);
    }
    brush.polygon({{44, 88}, {46, 34}, {54, 34}, {56, 88}}).shade(kRuby, 1.5f);
    columns(brush, {39, 16, 22, 20}, 3);
    for (const float x : {14.0f, 86.0f}) brush.within({x - 9, 54, 18, 20}, [&] { emblem::flame(brush); });
}

void throne(Brush& brush) {
    brush.circle({50, 46}, 50).fillOut(kGold.light, kGold.middle, 0.55f, 0);
    ground(brush);
    castle(brush, kAmethyst);
    roundTower(brush, 50, 16, 70, 18, kGold);
    brush.within({40, 42, 20, 20}, [&] { emblem::crown(brush); });
}

void portal(Brush& brush) {
    ground(brush);
    brush.ellipse({50, 52}, 28, 36)
        .fillOut(0xffffff, kAmethyst.middle, 0.95f, 0.8f)
        .line(kStone.dark, 13)
        .line(kStone.middle, 9);
    for (int i = 0; i < 7; ++i) {
        const double angle = 3.5 + i * 0.95;
        const Point at{50 + 28 * static_cast<float>(std::cos(angle)), 52 + 36 * static_cast<float>(std::sin(angle))};
        brush.circle(at, 3).shade(kTurquoise, 1);
    }
    for (const float x : {20.0f, 80.0f}) brush.box({x - 7, 74, 14, 14}, 2).shade(kStone, 1.5f);
}

}  // namespace building
