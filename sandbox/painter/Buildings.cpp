#include "sandbox/painter/Buildings.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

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

void stall(Brush& brush, Point foot, const Ink& cloth, const Ink& goods) {
    const Block table{foot, 17, 13, 8};
    shadeBelow(brush, table);
    paint(brush, table, kWood);
    cover(brush, table, kWood);
    for (const float along : {3.0f, 7.0f, 11.0f, 15.0f}) {
        for (const float back : {2.0f, 6.0f}) {
            brush.circle(table.leftWall().at(along, 10) + Point{back, -back / 2}, 2.2f).shade(goods, 0.7f);
        }
    }
    for (const Point pole : {foot, table.leftWall().at(17, 0), table.rightWall().at(13, 0)}) {
        brush.path({pole, pole - Point{0, 22}}).line(kWood.dark, 1.4f);
    }
    // The awning falls towards the buyers, in stripes.
    const Point near = foot - Point{0, 19};
    const Point back = table.rightWall().at(13, 26);
    constexpr int kStripes = 5;
    const Point step = Point{-21, -10.5f} / kStripes;
    for (int i = 0; i < kStripes; ++i) {
        const Point from = step * static_cast<float>(i) + Point{2, 1};
        brush.polygon({near + from, near + from + step, back + from + step, back + from})
            .shade(i % 2 == 0 ? cloth : kCloth, 0.9f);
    }
}

void marquee(Brush& brush, Point foot, float size, const Ink& cloth, const Ink& trim) {
    const float half = size / 2;
    brush.ellipse(foot + Point{4, 1}, half * 1.1f, half * 0.5f).fill(0, 0.25f);
    tower(brush, foot, half * 0.85f, size * 0.4f, cloth);
    brush
        .polygon({foot + Point{-half * 0.25f, half * 0.4f}, foot + Point{0, -size * 0.3f},
                  foot + Point{half * 0.25f, half * 0.4f}})
        .fill(0x24160c);
    cone(brush, foot - Point{0, size * 0.36f}, half * 1.05f, size * 0.55f, cloth);
    flag(brush, foot - Point{0, size * 0.88f}, trim);
}

void castle(Brush& brush, const Ink& roof) {
    const auto turret = [&](Point foot, float radius, float height) {
        tower(brush, foot, radius, height, kStone);
        cone(brush, foot - Point{0, height}, radius * 1.3f, radius * 2, roof);
        brush.box({foot.x - radius * 0.45f, foot.y - height * 0.72f, radius * 0.4f, radius * 0.9f}, 1)
            .fill(0xffd873)
            .rim(0x2b1a0d, 0.8f);
    };
    const Block walls{{50, 96}, 42, 42, 15};
    shadeBelow(brush, walls);
    turret({50, 54}, 6, 22);
    // The yard with its keep and houses, behind the two walls in sight.
    brush.polygon({{50, 94}, {8, 73}, {50, 52}, {92, 73}}).fill(kCobbles.middle);
    turret({50, 62}, 9, 38);
    flag(brush, {50, 6}, kGold);
    for (const Point at : {Point{28, 76}, Point{72, 76}, Point{50, 84}}) {
        const Block home{at, 13, 11, 9};
        paint(brush, home, kParchment);
        gable(brush, home, 9, Ridge::ToTheLeft, roof, kParchment);
    }
    paint(brush, walls, kStone);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(9, 36, 5)) {
            paint(brush, Wall{wall.at(along, wall.height), wall.side, 2.8f, 3}, kStone);
        }
    }
    door(brush, walls.rightWall(), 21, 10, 12);
    for (const Point at : {Point{8, 75}, Point{92, 75}, Point{50, 96}}) turret(at, 6.5f, 24);
}

void keep(Brush& brush, const Ink& roof) {
    const Block terrace{{50, 98}, 47, 47, 4};
    shadeBelow(brush, terrace);
    paint(brush, terrace, kStone);
    cover(brush, terrace, kStone);
    tower(brush, {50, 58}, 9, 40, kCloth);
    cone(brush, {50, 18}, 11, 22, roof);
    flag(brush, {50, -3}, kGold);
    const Block hall{{50, 87}, 34, 34, 24};
    paint(brush, hall, kCloth);
    gable(brush, hall, 21, Ridge::ToTheLeft, roof, kCloth);
    for (const float along : {24.0f, 13.0f}) window(brush, hall.leftWall(), along, 11, 5, 8);
    window(brush, hall.rightWall(), 17, 25, 5, 8);
    door(brush, hall.rightWall(), 17, 11, 17);
    for (const Point foot : {Point{14, 72}, Point{86, 72}, Point{50, 90}}) {
        tower(brush, foot, 7.5f, 32, kCloth);
        cone(brush, foot - Point{0, 32}, 9.5f, 16, roof);
        flag(brush, foot - Point{0, 47}, kGold);
        brush.box({foot.x - 3, foot.y - 22, 3, 6}, 1.5f).fill(0xffd873).line(0x2b1a0d, 0.8f);
    }
}

void house(Brush& brush, const Ink& roof) {
    const Block home{{46, 94}, 34, 28, 22};
    shadeBelow(brush, home);
    paint(brush, home, kParchment);
    timber(brush, home.leftWall(), 4);
    timber(brush, home.rightWall(), 3);
    for (const float along : {28.0f, 17.0f}) window(brush, home.leftWall(), along, 13, 5, 6);
    door(brush, home.leftWall(), 6, 7, 13);
    window(brush, home.rightWall(), 14, 13, 5, 6);
    chimney(brush, {26, 42}, 20);
    gable(brush, home, 22, Ridge::ToTheLeft, roof, kParchment);
    window(brush, home.rightWall(), 14, 26, 5, 6);
}

void storehouse(Brush& brush) {
    const Block barn{{46, 92}, 40, 34, 22};
    shadeBelow(brush, barn);
    paint(brush, barn, kWood);
    for (const float along : steps(3, 40, 5)) {
        const Wall wall = barn.leftWall();
        brush.path({wall.at(along, 0), wall.at(along, wall.height)}).line(kWood.dark, 0.8f, 0.6f);
    }
    gable(brush, barn, 24, Ridge::ToTheLeft, kAmber, kWood);
    door(brush, barn.rightWall(), 17, 16, 19);
    window(brush, barn.rightWall(), 17, 26, 6, 6);
    for (const Point at : {Point{74, 94}, Point{88, 90}, Point{82, 98}}) {
        brush.ellipse(at, 7, 6).shade(kParchment, 1.2f);
        brush.path({at + Point{-2.5f, -6}, at + Point{2.5f, -6}}).line(kWood.dark, 1.8f);
    }
    for (const Point at : {Point{16, 96}, Point{27, 99}}) {
        paint(brush, Block{at, 7, 7, 8}, kWood);
        cover(brush, Block{at, 7, 7, 8}, kWood);
    }
}

void market(Brush& brush) {
    brush.polygon({{50, 100}, {2, 76}, {50, 52}, {98, 76}}).shade(kEarth, 1.2f);
    stall(brush, {50, 68}, kSapphire, kGold);
    stall(brush, {26, 80}, kRuby, kAmber);
    stall(brush, {74, 80}, kEmerald, kRuby);
    stall(brush, {50, 93}, kAmber, kEmerald);
}

void seminary(Brush& brush) {
    const Block school{{52, 95}, 40, 40, 18};
    shadeBelow(brush, school);
    paint(brush, school, kStone);
    gable(brush, school, 21, Ridge::ToTheRight, kSapphire, kStone);
    window(brush, school.leftWall(), 20, 20, 8, 9);
    door(brush, school.leftWall(), 20, 9, 15);
    for (const float along : {10.0f, 20.0f, 30.0f}) window(brush, school.rightWall(), along, 6, 4, 8);
    tower(brush, {50, 62}, 11, 40, kStone);
    for (const float x : {43.0f, 50.0f}) brush.box({x, 36, 3.5f, 9}, 1.7f).fill(0x9ff3ff).line(0x17364a, 0.9f);
    cone(brush, {50, 22}, 14, 19, kSapphire);
}

void infirmary(Brush& brush) {
    const Block ward{{44, 94}, 38, 42, 20};
    shadeBelow(brush, ward);
    paint(brush, ward, kCloth);
    gable(brush, ward, 21, Ridge::ToTheRight, kEmerald, kCloth);
    const Wall front = ward.leftWall();
    door(brush, front, 19, 10, 14);
    for (const float along : {32.0f, 6.0f}) window(brush, front, along, 7, 5, 8);
    for (const float along : {9.0f, 21.0f, 33.0f}) window(brush, ward.rightWall(), along, 7, 5, 8);
    const Point sign = front.at(19, 25);
    brush.circle(sign, 6.5f).shade(kCloth, 1.2f);
    brush.box({sign.x - 1.4f, sign.y - 4.5f, 2.8f, 9}).fill(kRuby.middle);
    brush.box({sign.x - 4.5f, sign.y - 1.4f, 9, 2.8f}).fill(kRuby.middle);
}

void plaza(Brush& brush) {
    brush.ellipse({50, 76}, 49, 24).shade(kStone, 1.6f);
    for (const float share : {0.85f, 0.68f})
        brush.ellipse({50, 75}, 49 * share, 24 * share).line(kStone.dark, 1, 0.45f);
    for (int i = 0; i < 16; ++i) {
        const float turn = static_cast<float>(i) * 3.14159f / 8;
        const Point way{std::cos(turn) * 49, std::sin(turn) * 24};
        brush.path({Point{50, 75} + way * 0.68f, Point{50, 75} + way * 0.97f}).line(kStone.dark, 1, 0.4f);
    }
    tower(brush, {50, 75}, 27, 6, kCloth);
    brush.ellipse({50, 69}, 23.5f, 11).shade(kWater, 1);
    tower(brush, {50, 69}, 4, 22, kCloth);
    tower(brush, {50, 49}, 14, 3, kCloth);
    brush.ellipse({50, 46}, 11.5f, 5).shade(kWater, 1);
    for (const float side : {-1.0f, 1.0f}) {
        for (const float reach : {13.0f, 17.0f}) {
            brush
                .bend(std::array{Point{50 + side * 6, 44}, Point{50 + side * reach, 50},
                                 Point{50 + side * (reach + 2), 68}})
                .line(0xe6f8ff, 2, 0.85f);
        }
    }
    brush.within({37, 14, 26, 30}, [&] { emblem::eagle(brush); });
}

void tavern(Brush& brush) {
    const Block inn{{44, 94}, 36, 42, 26};
    shadeBelow(brush, inn);
    paint(brush, inn, kParchment);
    timber(brush, inn.leftWall(), 4);
    timber(brush, inn.rightWall(), 5);
    for (const float along : {6.0f, 30.0f}) window(brush, inn.leftWall(), along, 16, 5, 7);
    door(brush, inn.leftWall(), 18, 10, 14);
    for (const float along : {6.0f, 16.0f, 26.0f, 36.0f}) window(brush, inn.rightWall(), along, 16, 5, 7);
    for (const float along : {11.0f, 31.0f}) window(brush, inn.rightWall(), along, 4, 7, 7);
    chimney(brush, {66, 34}, 16);
    gable(brush, inn, 22, Ridge::ToTheRight, kRuby, kParchment);
    window(brush, inn.leftWall(), 18, 29, 6, 8);
    // A mug hangs over the door.
    brush.path({{28, 58}, {14, 62}}).line(kWood.dark, 2);
    brush.box({11, 64, 11, 12}, 2).shade(kAmber, 1.2f);
    brush.box({12.5f, 61.5f, 8, 4}, 2).fill(0xffffff);
    for (const Point at : {Point{70, 96}, Point{80, 92}}) {
        brush.box({at.x - 4, at.y - 10, 8, 10}, 2.5f).shade(kWood, 1.2f);
        brush.path({at + Point{-4, -5}, at + Point{4, -5}}).line(kIron.dark, 1);
    }
}

void cityWall(Brush& brush) {
    brush.ellipse({50, 88}, 50, 10).fill(0, 0.2f);
    brush.box({0, 58, 100, 30}).shade(kStone, 1.4f);
    for (const float y : {65.0f, 72.0f, 79.0f}) brush.path({{0, y}, {100, y}}).line(kStone.dark, 0.9f, 0.5f);
    for (const float x : steps(1, 99, 8)) brush.box({x, 54, 5, 6}).shade(kStone, 1);
    brush.curve({{38, 90}, {38, 70}, {50, 59}, {62, 70}, {62, 90}})
        .fill(0x1a100a)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    for (const float x : {42.0f, 46.0f, 50.0f, 54.0f, 58.0f}) brush.path({{x, 62}, {x, 76}}).line(kIron.middle, 1.2f);
    brush.path({{39, 70}, {61, 70}}).line(kIron.middle, 1.2f);
    for (const float x : {23.0f, 77.0f}) {
        tower(brush, {x, 90}, 14, 50, kStone);
        for (int i = 0; i < 6; ++i) {
            const float turn = 3.14159f * (1 - static_cast<float>(i) / 5);
            const Point at{x + std::cos(turn) * 13, 40 + std::sin(turn) * 6.5f};
            brush.box({at.x - 2.2f, at.y - 5, 4.4f, 5.5f}).shade(kStone, 1);
        }
        brush.box({x - 2, 54, 4, 10}, 2).fill(0x1a100a);
        flag(brush, {x, 40}, kRuby);
        brush.polygon({{x - 5, 68}, {x + 5, 68}, {x + 5, 82}, {x, 86}, {x - 5, 82}}).shade(kRuby, 1);
    }
}

void camp(Brush& brush) {
    brush.polygon({{50, 100}, {2, 76}, {50, 52}, {98, 76}}).shade(kEarth, 1.2f);
    for (const float share : steps(0, 1, 0.09f)) {
        for (const float side : {-1.0f, 1.0f}) {
            const Point at{50 + side * 46 * share, 54 + 23 * share};
            brush.polygon({at, at - Point{0, 9}, at + Point{1.6f, -12}, at + Point{3.2f, -9}, at + Point{3.2f, 0}})
                .shade(kWood, 0.9f);
        }
    }
    marquee(brush, {26, 82}, 22, kCloth, kSapphire);
    marquee(brush, {74, 82}, 22, kCloth, kSapphire);
    marquee(brush, {50, 78}, 32, kRuby, kGold);
    brush.within({40, 82, 18, 18}, [&] { emblem::flame(brush); });
    for (const float x : {12.0f, 84.0f}) brush.within({x - 7, 80, 18, 18}, [&] { emblem::swords(brush); });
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
    brush.polygon({{50, 99}, {2, 75}, {50, 51}, {98, 75}}).shade(kEarth, 1.5f);
    for (int row = 0; row < 9; ++row) {
        const Point from{7 + static_cast<float>(row) * 4.8f, 75 + static_cast<float>(row) * 2.4f};
        brush.path({from, from + Point{24, -12}})
            .line(kGold.dark, 4)
            .line(row % 3 == 2 ? kLeaf.middle : kGold.middle, 2.6f);
    }
    const Block barn{{66, 82}, 26, 24, 18};
    paint(brush, barn, kParchment);
    gable(brush, barn, 18, Ridge::ToTheLeft, kRuby, kParchment);
    door(brush, barn.leftWall(), 13, 12, 14);
    window(brush, barn.rightWall(), 12, 8, 6, 6);
    tower(brush, {24, 62}, 9, 26, kCloth);
    cone(brush, {24, 36}, 11, 10, kThatch);
    for (const float turn : {20.0f, 110.0f}) {
        brush.turned({27, 36}, turn, [&] { brush.box({4, 33.5f, 46, 5}, 1).shade(kCloth, 1.2f); });
    }
    brush.circle({27, 36}, 2.5f).shade(kWood, 1);
}

void smelter(Brush& brush) {
    brush.polygon({{50, 99}, {2, 75}, {50, 51}, {98, 75}}).shade(kIron, 1.5f);
    brush.curve({{70, 20}, {78, 6}, {92, 2}, {90, 14}, {80, 22}}).fill(0x777777, 0.6f);
    const Block stack{{72, 74}, 11, 11, 44};
    paint(brush, stack, kStone);
    cover(brush, stack, kCoal);
    const Block forge{{48, 92}, 34, 32, 20};
    paint(brush, forge, kStone);
    gable(brush, forge, 17, Ridge::ToTheRight, kLeather, kStone);
    const Wall front = forge.leftWall();
    brush
        .polygon(
            {front.at(9, 0), front.at(9, 12), front.at(13, 17), front.at(21, 17), front.at(25, 12), front.at(25, 0)})
        .fillDown(0xffe27a, 0xd8431a)
        .line(kStone.dark, 2);
    window(brush, forge.rightWall(), 16, 7, 8, 7);
    brush.within({66, 72, 30, 24}, [&] { emblem::ingot(brush); });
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
