#include "sandbox/painter/Buildings.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace building {

namespace {

void ground(Brush& brush, const Ink& ink = kGrass) {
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

/// A wall with a pointed roof.
void hut(Brush& brush, const Rect& wall, const Ink& walls, const Ink& roof, float rise) {
    brush.box(wall).shade(walls, 1.5f);
    brush.polygon({{wall.x - 4, wall.y + 2}, {wall.x + wall.width / 2, wall.y - rise}, {wall.right() + 4, wall.y + 2}})
        .shade(roof, 1.8f);
    for (const float y : steps(wall.y - rise * 0.6f, wall.y, 5)) {
        const float half = (wall.width / 2 + 4) * (1 - (wall.y - y) / rise) * 0.9f;
        brush.path({{wall.x + wall.width / 2 - half, y}, {wall.x + wall.width / 2 + half, y}})
            .line(roof.dark, 0.9f, 0.5f);
    }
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

void crops(Brush& brush, float left, float right, float top, float bottom) {
    for (const float y : steps(top, bottom, 5)) {
        brush.path({{left - (y - top) * 0.5f, y}, {right + (y - top) * 0.3f, y}})
            .line(kGold.dark, 3.6f)
            .line(kGold.middle, 2.2f);
    }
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

}  // namespace

void castle(Brush& brush, const Ink& roof) {
    ground(brush);
    roundTower(brush, 32, 36, 70, 13, roof);
    roundTower(brush, 68, 36, 70, 13, roof);
    roundTower(brush, 50, 26, 72, 20, roof);
    flag(brush, 50, -2, roof);
    battlements(brush, {14, 60, 72, 24});
    roundTower(brush, 14, 54, 88, 14, roof);
    roundTower(brush, 86, 54, 88, 14, roof);
    door(brush, 50, 85, 14);
}

void keep(Brush& brush, const Ink& roof) {
    ground(brush);
    hut(brush, {22, 44, 56, 42}, kStone, roof, 26);
    roundTower(brush, 20, 34, 88, 16, roof);
    roundTower(brush, 80, 34, 88, 16, roof);
    hut(brush, {40, 30, 20, 20}, kStone, roof, 22);
    flag(brush, 50, -2, kGold);
    for (const float x : {36.0f, 64.0f}) window(brush, x, 58, 7);
    window(brush, 50, 40, 6);
    door(brush, 50, 87, 16);
}

void house(Brush& brush, const Ink& roof) {
    ground(brush);
    brush.box({66, 22, 9, 26}).shade(kStone, 1.5f);
    hut(brush, {22, 52, 56, 34}, kParchment, roof, 32);
    for (const float x : {26.0f, 50.0f, 74.0f}) brush.path({{x, 54}, {x, 86}}).line(kWood.dark, 2.5f);
    brush.path({{23, 68}, {77, 68}}).line(kWood.dark, 2.5f);
    window(brush, 38, 60, 8);
    window(brush, 62, 60, 8);
    door(brush, 62, 86, 13);
}

void storehouse(Brush& brush) {
    ground(brush);
    hut(brush, {14, 50, 60, 36}, kWood, kLeather, 30);
    for (const float x : steps(20, 74, 8)) brush.path({{x, 52}, {x, 86}}).line(kWood.dark, 1.2f, 0.7f);
    door(brush, 44, 86, 22);
    for (const Point at : {Point{80, 84}, Point{90, 88}, Point{84, 72}}) {
        brush.ellipse(at, 8, 7).shade(kParchment, 1.5f);
        brush.path({at + Point{-3, -7}, at + Point{3, -7}}).line(kWood.dark, 2);
    }
}

void market(Brush& brush) {
    ground(brush, kEarth);
    for (const float x : {10.0f, 52.0f}) {
        brush.box({x, 56, 38, 30}).fill(0x3a2717);
        for (const float pole : {x, x + 35}) brush.box({pole, 46, 3, 42}).shade(kWood, 1);
        for (int stripe = 0; stripe < 5; ++stripe) {
            const float left = x - 4 + static_cast<float>(stripe) * 9.2f;
            brush.polygon({{left + 3, 34}, {left + 10, 34}, {left + 9.2f, 52}, {left, 52}})
                .shade(stripe % 2 == 0 ? kRuby : kCloth, 1);
        }
        brush.box({x - 1, 70, 40, 16}, 1).shade(kWood, 1.5f);
        for (const float fruit : steps(x + 5, x + 36, 7))
            brush.circle({fruit, 68}, 4).shade(fruit < x + 20 ? kAmber : kEmerald, 1);
    }
}

void seminary(Brush& brush) {
    ground(brush);
    hut(brush, {18, 58, 64, 28}, kStone, kSapphire, 20);
    roundTower(brush, 50, 24, 86, 22, kSapphire);
    brush.circle({50, -1}, 9).fillOut(kTurquoise.light, kTurquoise.middle, 0.9f, 0);
    for (const float x : {28.0f, 72.0f}) window(brush, x, 70, 8);
    brush.star({50, 52}, 6, 7, 3.4f).shade(kGold, 1);
    door(brush, 50, 87, 12);
}

void infirmary(Brush& brush) {
    ground(brush);
    hut(brush, {18, 48, 64, 38}, kCloth, kEmerald, 28);
    brush.circle({50, 38}, 9).shade(kCloth, 1.5f);
    brush.box({48, 32, 4, 12}).fill(kRuby.middle);
    brush.box({44, 36, 12, 4}).fill(kRuby.middle);
    for (const float x : {30.0f, 70.0f}) window(brush, x, 62, 9);
    door(brush, 50, 87, 15);
}

void plaza(Brush& brush) {
    brush.ellipse({50, 76}, 49, 22).shade(kStone, 2);
    brush.ellipse({50, 74}, 36, 15).line(kStone.dark, 1.5f, 0.6f);
    brush.ellipse({50, 72}, 26, 11).shade(kCloth, 1.5f);
    brush.ellipse({50, 70}, 22, 8).shade(kWater, 1);
    brush.box({46, 38, 8, 32}, 2).shade(kCloth, 1.5f);
    brush.ellipse({50, 42}, 14, 5).shade(kCloth, 1.5f);
    for (const float side : {-1.0f, 1.0f}) {
        brush.path({{50, 26}, {50 + side * 9, 30}, {50 + side * 13, 44}, {50 + side * 16, 66}})
            .line(0xdff6ff, 2.4f, 0.85f);
    }
    brush.within({38, 6, 24, 24}, [&] { emblem::eagle(brush); });
}

void tavern(Brush& brush) {
    ground(brush, kEarth);
    brush.box({20, 20, 10, 30}).shade(kStone, 1.5f);
    hut(brush, {14, 46, 64, 40}, kParchment, kRuby, 30);
    for (const float x : {16.0f, 36.0f, 56.0f, 76.0f}) brush.path({{x, 48}, {x, 86}}).line(kWood.dark, 2.5f);
    brush.path({{15, 64}, {77, 64}}).line(kWood.dark, 2.5f);
    for (const float x : {26.0f, 46.0f, 66.0f}) window(brush, x, 54, 8);
    door(brush, 46, 86, 15);
    brush.path({{78, 50}, {96, 50}}).line(kWood.dark, 3);
    brush.box({80, 54, 16, 18}, 3).shade(kAmber, 1.5f);
    brush.box({83, 51, 10, 5}, 2).fill(0xffffff);
}

void cityWall(Brush& brush) {
    ground(brush);
    battlements(brush, {4, 52, 92, 34});
    for (const float x : {24.0f, 76.0f}) battlements(brush, {x - 12, 34, 24, 54});
    door(brush, 50, 87, 22);
    for (const float x : {24.0f, 76.0f}) flag(brush, x, 14, kRuby);
}

void camp(Brush& brush) {
    ground(brush, kEarth);
    tent(brush, 28, 74, 40, kCloth);
    tent(brush, 76, 76, 38, kSapphire);
    tent(brush, 50, 88, 50, kRuby);
    for (const float x : {8.0f, 94.0f}) brush.path({{x, 88}, {x, 56}}).line(kWood.dark, 3);
}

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

void farm(Brush& brush) {
    ground(brush);
    hut(brush, {50, 40, 34, 26}, kWood, kRuby, 22);
    door(brush, 67, 66, 11);
    crops(brush, 22, 78, 68, 92);
    brush.box({24, 32, 4, 34}).shade(kWood, 1);
    brush.turned({26, 34}, 20, [&] {
        for (const float turn : {0.0f, 90.0f}) {
            brush.turned({26, 34}, turn, [&] { brush.box({6, 31, 40, 6}).shade(kCloth, 1); });
        }
    });
}

void smelter(Brush& brush) {
    ground(brush, kEarth);
    brush.curve({{70, 24}, {78, 8}, {92, 4}, {90, 16}, {80, 26}}).fill(0x777777, 0.6f);
    brush.polygon({{62, 86}, {64, 26}, {80, 26}, {84, 86}}).shade(kStone, 1.8f);
    hut(brush, {14, 54, 48, 32}, kStone, kLeather, 20);
    brush.curve({{26, 86}, {26, 70}, {36, 63}, {46, 70}, {46, 86}}).fillDown(0xffe27a, 0xd8431a).line(kStone.dark, 2);
    brush.within({62, 68, 34, 26}, [&] { emblem::ingot(brush); });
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
    brush.ellipse({50, 60}, 48, 27).shade(kEarth, 2);
    brush.ellipse({50, 60}, 40, 21).line(kEarth.dark, 2, 0.5f);
    for (int i = 0; i < 8; ++i) {
        const double angle = i * 3.14159 / 4;
        const Point at{50 + 44 * static_cast<float>(std::cos(angle)), 60 + 24 * static_cast<float>(std::sin(angle))};
        brush.box({at.x - 2, at.y - 10, 4, 12}, 1).shade(kWood, 1);
    }
    brush.within({32, 34, 36, 36}, [&] { emblem::hammer(brush); });
}

void village(Brush& brush) {
    ground(brush);
    hut(brush, {10, 52, 28, 20}, kParchment, kAmber, 18);
    hut(brush, {62, 50, 28, 22}, kParchment, kRuby, 18);
    hut(brush, {34, 62, 34, 24}, kParchment, kBronze, 22);
    door(brush, 51, 86, 9);
    for (const Point at : {Point{24, 62}, Point{76, 60}}) window(brush, at.x, at.y, 6);
    brush.within({80, 58, 20, 30}, [&] { tree(brush); });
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
    ground(brush);
    brush.polygon({{30, 88}, {34, 30}, {66, 30}, {70, 88}}).shade(kStone, 2);
    for (const float y : {44.0f, 58.0f, 72.0f}) brush.path({{32, y}, {68, y}}).line(kStone.dark, 1.2f, 0.6f);
    battlements(brush, {26, 20, 48, 14});
    hut(brush, {38, 8, 24, 10}, kStone, kAmethyst, 18);
    for (const float y : {40.0f, 56.0f}) window(brush, 50, y, 7);
    door(brush, 50, 88, 14);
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
    ground(brush, kStone);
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

void tree(Brush& brush) {
    brush.ellipse({50, 94}, 30, 5).fill(0, 0.25f);
    brush.box({43, 60, 14, 34}, 3).shade(kWood, 2.5f);
    for (const Point at : {Point{30, 48}, Point{70, 48}, Point{50, 30}}) brush.circle(at, 25).shade(kLeaf, 2);
    brush.circle({44, 26}, 11).fill(kLeaf.light, 0.5f);
}

void pine(Brush& brush) {
    brush.ellipse({50, 95}, 24, 4).fill(0, 0.25f);
    brush.box({45, 78, 10, 18}, 2).shade(kWood, 2);
    for (const float y : {88.0f, 66.0f, 44.0f}) {
        const float half = 12 + y * 0.22f;
        brush.polygon({{50 - half, y}, {50, y - 42}, {50 + half, y}}).shade(kLeaf, 2);
    }
}

}  // namespace building
