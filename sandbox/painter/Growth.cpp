#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

using namespace ink;
using masonry::Block;
using masonry::chimney;
using masonry::cone;
using masonry::door;
using masonry::flag;
using masonry::gable;
using masonry::paint;
using masonry::Ridge;
using masonry::shadeBelow;
using masonry::timber;
using masonry::tower;
using masonry::Wall;
using masonry::window;

namespace building {

namespace {

/// Pointed stakes along the two far edges of a place, or the two near ones.
void stakes(Brush& brush, Point corner, Point from, Point to, float height) {
    for (const Point end : {from, to}) {
        const Point way = end - corner;
        const int count = static_cast<int>(way.length() / 4);
        for (int i = 0; i <= count; ++i) {
            const Point at = corner + way * (static_cast<float>(i) / static_cast<float>(count));
            brush
                .polygon({at, at - Point{0, height}, at + Point{1.8f, -height - 3}, at + Point{3.6f, -height},
                          at + Point{3.6f, 0}})
                .shade(kWood, 0.9f);
        }
    }
}

void turret(Brush& brush, Point foot, float radius, float height, const Ink& walls, const Ink& roof) {
    tower(brush, foot, radius, height, walls);
    cone(brush, foot - Point{0, height}, radius * 1.3f, radius * 2.1f, roof);
    brush.box({foot.x - radius * 0.45f, foot.y - height * 0.7f, radius * 0.4f, radius * 0.9f}, 1)
        .fill(0xffd873)
        .rim(0x2b1a0d, 0.8f);
}

/// A low wall with teeth around a place, seen from outside.
void rampart(Brush& brush, const Block& walls, const Ink& ink) {
    paint(brush, walls, ink);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(3, wall.length - 3, 6))
            paint(brush, Wall{wall.at(along, wall.height), wall.side, 3.4f, 3.2f}, ink);
    }
}

/// Hangs on a wall.
void cloth(Brush& brush, const Wall& wall, float along, float up, const Ink& ink) {
    brush
        .polygon({wall.at(along - 3, up), wall.at(along + 3, up), wall.at(along + 3, up - 12), wall.at(along, up - 15),
                  wall.at(along - 3, up - 12)})
        .shade(ink, 0.9f);
}

void sacks(Brush& brush, std::initializer_list<Point> places) {
    for (const Point at : places) {
        brush.ellipse(at, 6, 5).shade(kParchment, 1.1f);
        brush.path({at + Point{-2, -5}, at + Point{2, -5}}).line(kWood.dark, 1.6f);
    }
}

}  // namespace

void woodenHall(Brush& brush) {
    brush.polygon({{50, 99}, {3, 75}, {50, 51}, {97, 75}}).shade(kEarth, 1.2f);
    stakes(brush, {48, 52}, {4, 74}, {92, 74}, 11);
    turret(brush, {24, 66}, 7, 30, kWood, kThatch);
    const Block hall{{50, 91}, 32, 30, 17};
    shadeBelow(brush, hall);
    paint(brush, hall, kParchment);
    timber(brush, hall.leftWall(), 5);
    timber(brush, hall.rightWall(), 4);
    chimney(brush, {38, 48}, 14);
    gable(brush, hall, 24, Ridge::ToTheLeft, kThatch, kParchment);
    for (const float along : {26.0f, 16.0f, 6.0f}) window(brush, hall.leftWall(), along, 7, 4.5f, 6);
    door(brush, hall.rightWall(), 15, 10, 14);
    window(brush, hall.rightWall(), 15, 22, 6, 7);
    flag(brush, {72, 47}, kRuby);
    sacks(brush, {{20, 89}, {29, 93}});
}

void greatHall(Brush& brush) {
    const Block outer{{50, 99}, 49, 49, 8};
    shadeBelow(brush, outer);
    turret(brush, {50, 48}, 6, 20, kCloth, kGold);
    brush.polygon({{50, 91}, {1, 66.5f}, {50, 42}, {99, 66.5f}}).fill(kCobbles.middle);
    brush.within({13, 8, 74, 74}, [&] { keep(brush, kRuby); });
    rampart(brush, outer, kCloth);
    for (const float along : {12.0f, 30.0f}) cloth(brush, outer.leftWall(), along, 8, kRuby);
    door(brush, outer.rightWall(), 24, 11, 10);
    for (const Point foot : {Point{6, 76}, Point{94, 76}, Point{50, 99}}) {
        turret(brush, foot, 5.6f, 20, kCloth, kGold);
        flag(brush, foot - Point{0, 31}, kRuby);
    }
}

void smallBarn(Brush& brush) {
    const Block barn{{48, 92}, 32, 28, 15};
    shadeBelow(brush, barn);
    paint(brush, barn, kWood);
    gable(brush, barn, 20, Ridge::ToTheLeft, kThatch, kWood);
    door(brush, barn.rightWall(), 14, 12, 13);
    sacks(brush, {{80, 92}, {88, 87}});
}

void granary(Brush& brush) {
    turret(brush, {80, 64}, 12, 34, kParchment, kAmber);
    const Block store{{46, 93}, 42, 38, 26};
    shadeBelow(brush, store);
    paint(brush, store, kStone);
    for (const float along : {34.0f, 21.0f, 8.0f}) window(brush, store.leftWall(), along, 13, 5, 8);
    gable(brush, store, 25, Ridge::ToTheLeft, kAmber, kStone);
    door(brush, store.rightWall(), 19, 16, 20);
    window(brush, store.rightWall(), 19, 30, 7, 7);
    sacks(brush, {{72, 97}, {84, 95}, {90, 89}, {80, 90}});
    for (const Point at : {Point{14, 97}, Point{26, 100}, Point{20, 91}}) {
        paint(brush, Block{at, 7, 7, 8}, kWood);
        cover(brush, Block{at, 7, 7, 8}, kWood);
    }
}

void hut(Brush& brush) {
    const Block home{{47, 93}, 30, 26, 15};
    shadeBelow(brush, home);
    paint(brush, home, kParchment);
    timber(brush, home.leftWall(), 3);
    timber(brush, home.rightWall(), 2);
    window(brush, home.leftWall(), 21, 7, 5, 5);
    door(brush, home.leftWall(), 8, 7, 11);
    gable(brush, home, 20, Ridge::ToTheLeft, kThatch, kParchment);
    window(brush, home.rightWall(), 13, 8, 5, 5);
}

void manor(Brush& brush) {
    turret(brush, {80, 76}, 9, 46, kParchment, kSapphire);
    const Block home{{44, 95}, 38, 32, 32};
    shadeBelow(brush, home);
    paint(brush, home, kParchment);
    timber(brush, home.leftWall(), 5);
    timber(brush, home.rightWall(), 4);
    for (const float up : {5.0f, 20.0f}) {
        for (const float along : {32.0f, 22.0f}) window(brush, home.leftWall(), along, up, 5, 7);
    }
    window(brush, home.leftWall(), 8, 20, 5, 7);
    door(brush, home.leftWall(), 8, 8, 13);
    for (const float along : {9.0f, 23.0f}) window(brush, home.rightWall(), along, 20, 5, 7);
    chimney(brush, {22, 38}, 18);
    gable(brush, home, 24, Ridge::ToTheLeft, kRuby, kParchment);
    window(brush, home.rightWall(), 16, 36, 6, 7);
}

void chapel(Brush& brush) {
    const Block school{{50, 95}, 32, 34, 16};
    shadeBelow(brush, school);
    paint(brush, school, kStone);
    gable(brush, school, 21, Ridge::ToTheRight, kSlate, kStone);
    window(brush, school.leftWall(), 16, 20, 7, 8);
    door(brush, school.leftWall(), 16, 8, 13);
    for (const float along : {9.0f, 18.0f, 27.0f}) window(brush, school.rightWall(), along, 5, 4, 7);
}

void academy(Brush& brush) {
    for (const Point foot : {Point{14, 74}, Point{86, 70}}) turret(brush, foot, 7.5f, 40, kStone, kSapphire);
    brush.within({6, 14, 86, 86}, [&] { seminary(brush); });
    // The observatory's dome, open for a telescope.
    brush.curve({{36, 34}, {36, 34}, {39, 22}, {49, 16}, {59, 22}, {62, 34}, {62, 34}, {49, 38}}).shade(kGold, 1.4f);
    brush.polygon({{47, 30}, {48, 17}, {54, 18}, {54, 31}}).fill(kNight.dark);
    brush.polygon({{49, 28}, {53, 9}, {57, 10}, {54, 29}}).shade(kBronze, 1);
}

void smallInfirmary(Brush& brush) {
    const Block ward{{46, 94}, 32, 32, 14};
    shadeBelow(brush, ward);
    paint(brush, ward, kCloth);
    gable(brush, ward, 19, Ridge::ToTheRight, kThatch, kCloth);
    const Wall front = ward.leftWall();
    door(brush, front, 16, 9, 12);
    for (const float along : {10.0f, 23.0f}) window(brush, ward.rightWall(), along, 4, 5, 7);
    const Point sign = front.at(16, 20);
    brush.box({sign.x - 1.3f, sign.y - 4, 2.6f, 8}).fill(kRuby.middle);
    brush.box({sign.x - 4, sign.y - 1.3f, 8, 2.6f}).fill(kRuby.middle);
}

void hospital(Brush& brush) {
    turret(brush, {78, 62}, 9, 40, kCloth, kEmerald);
    turret(brush, {18, 66}, 7, 32, kCloth, kEmerald);
    infirmary(brush);
    for (const Point at : {Point{58, 100}, Point{72, 97}, Point{86, 91}}) {
        brush.ellipse(at - Point{0, 3}, 6, 4).shade(kLeaf, 1);
        for (const Point bloom : {Point{-3, -4}, Point{0, -6}, Point{3, -3}})
            brush.circle(at + bloom, 1.2f).fill(0xffb6d0);
    }
}

void smallMarket(Brush& brush) {
    brush.polygon({{50, 97}, {10, 77}, {50, 57}, {90, 77}}).shade(kEarth, 1.2f);
    stall(brush, {42, 78}, kRuby, kAmber);
    stall(brush, {64, 90}, kSapphire, kGold);
    sacks(brush, {{24, 82}, {32, 87}});
}

void marketHall(Brush& brush) {
    const Block hall{{50, 70}, 40, 40, 16};
    shadeBelow(brush, hall);
    paint(brush, hall, kParchment);
    timber(brush, hall.leftWall(), 5);
    timber(brush, hall.rightWall(), 5);
    gable(brush, hall, 20, Ridge::ToTheLeft, kRuby, kParchment);
    window(brush, hall.rightWall(), 20, 19, 8, 8);
    market(brush);
    for (const float x : {8.0f, 92.0f}) flag(brush, {x, 72}, kGold);
}

void firstCamp(Brush& brush) {
    brush.polygon({{50, 98}, {8, 77}, {50, 56}, {92, 77}}).shade(kEarth, 1.2f);
    marquee(brush, {34, 76}, 26, kCloth, kSapphire);
    marquee(brush, {68, 80}, 26, kCloth, kRuby);
    brush.within({42, 80, 18, 18}, [&] { emblem::flame(brush); });
}

void barracks(Brush& brush) {
    camp(brush);
    const Block quarters{{72, 76}, 40, 22, 16};
    shadeBelow(brush, quarters);
    paint(brush, quarters, kStone);
    gable(brush, quarters, 14, Ridge::ToTheLeft, kRuby, kStone);
    for (const float along : {34.0f, 24.0f, 14.0f}) window(brush, quarters.leftWall(), along, 6, 4.5f, 6);
    door(brush, quarters.leftWall(), 5, 6, 11);
    turret(brush, {20, 68}, 7, 34, kStone, kRuby);
    flag(brush, {20, 18}, kGold);
    marquee(brush, {34, 88}, 22, kCloth, kSapphire);
    marquee(brush, {66, 92}, 20, kCloth, kSapphire);
    for (const float x : {12.0f, 86.0f}) brush.within({x - 7, 80, 18, 18}, [&] { emblem::swords(brush); });
}

void lowGate(Brush& brush) {
    brush.within({10, 18, 80, 80}, [&] { cityWall(brush); });
}

void highGate(Brush& brush) {
    const Block house{{50, 66}, 22, 22, 26};
    paint(brush, house, kStone);
    gable(brush, house, 16, Ridge::ToTheLeft, kRuby, kStone);
    cityWall(brush);
    for (const float x : {23.0f, 77.0f}) {
        cone(brush, {x, 37}, 14, 26, kRuby);
        flag(brush, {x, 13}, kGold);
    }
}

void croft(Brush& brush) {
    brush.polygon({{50, 97}, {10, 77}, {50, 57}, {90, 77}}).shade(kEarth, 1.5f);
    for (int row = 0; row < 6; ++row) {
        const Point from{16 + static_cast<float>(row) * 5, 77 + static_cast<float>(row) * 2.5f};
        brush.path({from, from + Point{20, -10}}).line(kLeaf.dark, 4).line(kLeaf.middle, 2.6f);
    }
    const Block home{{66, 84}, 20, 18, 12};
    paint(brush, home, kParchment);
    gable(brush, home, 16, Ridge::ToTheLeft, kThatch, kParchment);
    door(brush, home.leftWall(), 10, 8, 10);
}

void estate(Brush& brush) {
    const Block barn{{76, 62}, 30, 20, 18};
    paint(brush, barn, kWood);
    gable(brush, barn, 18, Ridge::ToTheLeft, kAmber, kWood);
    turret(brush, {90, 66}, 7, 30, kParchment, kAmber);
    farm(brush);
    for (const Point at : {Point{84, 84}, Point{92, 79}}) brush.ellipse(at, 6, 5).shade(kThatch, 1.4f);
}

void forge(Brush& brush) {
    brush.polygon({{50, 97}, {10, 77}, {50, 57}, {90, 77}}).shade(kIron, 1.5f);
    const Block stack{{66, 76}, 8, 8, 26};
    paint(brush, stack, kStone);
    cover(brush, stack, kCoal);
    const Block house{{48, 92}, 28, 26, 15};
    paint(brush, house, kWood);
    gable(brush, house, 15, Ridge::ToTheRight, kThatch, kWood);
    const Wall front = house.leftWall();
    brush.polygon({front.at(7, 0), front.at(7, 9), front.at(14, 13), front.at(21, 9), front.at(21, 0)})
        .fillDown(0xffe27a, 0xd8431a)
        .line(kStone.dark, 2);
}

void foundry(Brush& brush) {
    for (const Point foot : {Point{30, 66}, Point{50, 60}}) {
        const Block stack{foot, 10, 10, 46};
        paint(brush, stack, kTiles);
        cover(brush, stack, kCoal);
    }
    smelter(brush);
}

void woodenCastle(Brush& brush, const Ink& roof) {
    brush.polygon({{50, 97}, {6, 75}, {50, 53}, {94, 75}}).shade(kEarth, 1.2f);
    stakes(brush, {48, 54}, {6, 75}, {90, 75}, 12);
    turret(brush, {50, 64}, 9, 32, kWood, roof);
    flag(brush, {50, 14}, kGold);
    for (const Point at : {Point{30, 80}, Point{72, 80}}) {
        const Block home{at, 15, 13, 9};
        paint(brush, home, kParchment);
        gable(brush, home, 11, Ridge::ToTheLeft, kThatch, kParchment);
    }
    stakes(brush, {48, 98}, {6, 77}, {90, 77}, 12);
    for (const Point at : {Point{8, 77}, Point{92, 77}, Point{50, 98}}) turret(brush, at, 5.5f, 20, kWood, roof);
}

void greatCastle(Brush& brush, const Ink& roof) {
    const Block outer{{50, 99}, 49, 49, 9};
    shadeBelow(brush, outer);
    turret(brush, {50, 50}, 6, 20, kStone, roof);
    brush.polygon({{50, 90}, {1, 65.5f}, {50, 41}, {99, 65.5f}}).fill(kCobbles.middle);
    for (const Point at : {Point{16, 70}, Point{88, 70}, Point{74, 60}, Point{27, 62}}) {
        const Block home{at, 9, 8, 6};
        paint(brush, home, kParchment);
        gable(brush, home, 7, Ridge::ToTheLeft, roof, kParchment);
    }
    brush.within({17, 8, 66, 72}, [&] { castle(brush, roof); });
    rampart(brush, outer, kStone);
    door(brush, outer.rightWall(), 24, 11, 11);
    for (const Point foot : {Point{6, 77}, Point{94, 77}, Point{50, 99}}) {
        turret(brush, foot, 6, 20, kStone, roof);
        if (foot.x != 50) flag(brush, foot - Point{0, 32}, kGold);
    }
}

}  // namespace building
