#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Props.h"

using namespace ink;
using masonry::Block;
using masonry::chimney;
using masonry::cone;
using masonry::cover;
using masonry::crown;
using masonry::door;
using masonry::Fabric;
using masonry::flag;
using masonry::gable;
using masonry::ivy;
using masonry::paint;
using masonry::Ridge;
using masonry::shadeBelow;
using masonry::teeth;
using masonry::tower;
using masonry::Wall;
using masonry::window;

namespace building {

namespace {

/// Light in a round wall.
void slit(Brush& brush, Point middle, float width) {
    brush.circle(middle, width * 2.4f).fillOut(0xffc45a, 0xffc45a, 0.4f, 0);
    brush.box({middle.x - width / 2, middle.y - width, width, width * 2.2f}, width / 2)
        .fillDown(0xfff3b8, 0xf29b32)
        .rim(0x2b1a0d, 1);
}

void turret(Brush& brush, Point foot, float radius, float height, const Ink& walls, const Ink& roof) {
    tower(brush, foot, radius, height, walls);
    cone(brush, foot - Point{0, height}, radius * 1.3f, radius * 2.1f, roof);
    slit(brush, foot - Point{radius * 0.25f, height * 0.55f}, radius * 0.42f);
}

/// With teeth around its top instead of a roof.
void bastion(Brush& brush, Point foot, float radius, float height, const Ink& walls) {
    tower(brush, foot, radius, height, walls);
    crown(brush, foot - Point{0, height}, radius, walls);
}

/// A low wall with teeth around a place, seen from outside.
void rampart(Brush& brush, const Block& walls, const Ink& ink) {
    paint(brush, walls, ink, Fabric::Stone);
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) teeth(brush, wall, ink);
}

void windows(Brush& brush, const Wall& wall, std::initializer_list<float> places, float up, float width, float height) {
    for (const float along : places) window(brush, wall, along, up, width, height);
}

void redCross(Brush& brush, Point at, float size) {
    brush.circle(at, size * 1.35f).shade(kCloth, 1);
    brush.box({at.x - size * 0.28f, at.y - size, size * 0.56f, size * 2}).fill(kRuby.middle);
    brush.box({at.x - size, at.y - size * 0.28f, size * 2, size * 0.56f}).fill(kRuby.middle);
}

}  // namespace

void marquee(Brush& brush, Point foot, float size, const Ink& cloth, const Ink& trim) {
    const float half = size / 2;
    const Point hem = foot - Point{0, size * 0.34f};
    const Point top = foot - Point{0, size * 0.94f};
    brush.ellipse(foot + Point{size * 0.14f, 1}, half * 1.1f, half * 0.5f).fill(0x1b2140, 0.3f);
    std::vector<Point> drum = masonry::hoop(foot, half * 0.86f);
    drum.push_back(hem + Point{half * 0.86f, 0});
    drum.push_back(hem - Point{half * 0.86f, 0});
    brush.polygon(drum).shade(cloth, 1.1f);
    const std::vector<Point> folds = masonry::hoop(foot, half * 0.86f);
    for (size_t i = 1; i + 1 < folds.size(); ++i)
        brush.path({folds[i], folds[i] - Point{0, size * 0.34f}}).line(cloth.dark, 0.6f, 0.4f);
    brush
        .polygon({foot + Point{-half * 0.32f, half * 0.42f}, foot + Point{-half * 0.05f, -size * 0.26f},
                  foot + Point{half * 0.22f, half * 0.43f}})
        .fill(0x24160c)
        .rim(trim.middle, 1.2f);
    const std::vector<Point> edge = masonry::hoop(hem, half * 1.08f);
    for (size_t i = 0; i + 1 < edge.size(); ++i) {
        const Ink& ink = i / 2 % 2 == 0 ? cloth : trim;
        const float dark = static_cast<float>(i) / static_cast<float>(edge.size());
        const uint32_t color =
            dark < 0.5f ? mixed(ink.light, ink.middle, 0.2f + dark) : mixed(ink.middle, ink.dark, dark - 0.5f);
        brush.polygon({top, edge[i], edge[i + 1]}).fill(color).line(color, 0.3f);
        const Point down{0, size * 0.09f};
        brush
            .polygon({edge[i], edge[i] + down * 0.7f, (edge[i] + edge[i + 1]) / 2 + down, edge[i + 1] + down * 0.7f,
                      edge[i + 1]})
            .fill(mixed(color, trim.dark, 0.15f))
            .rim(ink.dark, 0.6f);
    }
    std::vector<Point> roof = edge;
    roof.push_back(top);
    brush.polygon(roof).rim(cloth.dark, 1.1f);
    // A small tent has a small flag.
    const float share = std::min(size / 42, 1.0f);
    const Point pole = top + Point{0, 1} - Point{50, 50} * share;
    brush.within({pole.x, pole.y, 100 * share, 100 * share}, [&] { flag(brush, {50, 50}, trim); });
}

void stall(Brush& brush, Point foot, const Ink& cloth, const Ink& goods) {
    const Block table{foot, 17, 13, 8};
    shadeBelow(brush, table);
    paint(brush, table, kWood, Fabric::Planks);
    cover(brush, table, kWood);
    for (const float along : {3.0f, 7.0f, 11.0f, 15.0f}) {
        for (const float back : {2.0f, 6.0f}) {
            brush.circle(table.leftWall().at(along, 10) + Point{back, -back / 2}, 2.2f).shade(goods, 0.7f);
        }
    }
    for (const Point pole : {foot, table.leftWall().at(17, 0), table.rightWall().at(13, 0)}) {
        brush.path({pole, pole - Point{0, 22}}).line(kWood.dark, 1.6f).line(kWood.light, 0.6f);
    }
    // The awning falls towards the buyers, in stripes.
    const Point near = foot - Point{0, 19};
    const Point back = table.rightWall().at(13, 26);
    constexpr int kStripes = 6;
    const Point step = Point{-23, -11.5f} / kStripes;
    for (int i = 0; i < kStripes; ++i) {
        const Point from = step * static_cast<float>(i) + Point{2, 1};
        const Ink& ink = i % 2 == 0 ? cloth : kCloth;
        brush.polygon({near + from, near + from + step, back + from + step, back + from}).shade(ink, 0.9f);
        const Point hem = near + from;
        brush.polygon({hem, hem + Point{0, 3}, hem + step / 2 + Point{0, 4.6f}, hem + step + Point{0, 3}, hem + step})
            .fill(mixed(ink.middle, ink.dark, 0.15f))
            .rim(ink.dark, 0.7f);
    }
}

void scaffold(Brush& brush) {
    // The masons lay stone upon stone, and haven't come equally far everywhere.
    const Block walls{{50, 96}, 40, 40, 0};
    constexpr float kHeights[] = {15, 21, 18, 27, 33};
    constexpr float kStep = 8;
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (size_t i = std::size(kHeights); i-- > 0;) {
            const float along = kStep * static_cast<float>(i);
            const float high = kHeights[wall.side < 0 ? i : (i + 2) % std::size(kHeights)];
            const Point in{wall.side * -4, -2};
            const Point from = wall.at(along, high);
            const Point to = wall.at(along + kStep, high);
            brush.polygon({from, to, to + in, from + in}).fill(kCloth.light).rim(kStone.dark, 0.7f);
            paint(brush, Wall{wall.at(along, 0), wall.side, kStep, high}, kStone, Fabric::Stone);
        }
    }
    // They walk on boards before it.
    const auto pole = [&brush](Point from, Point to, float width) {
        brush.path({from, to}).line(kWood.dark, width).line(kWood.light, width * 0.45f);
    };
    const Block frame{{50, 99}, 46, 46, 44};
    for (const Wall& wall : {frame.leftWall(), frame.rightWall()}) {
        const Point in{wall.side * -6, -3};
        for (const float along : {1.0f, 23.0f, 45.0f}) pole(wall.at(along, 0), wall.at(along, wall.height), 1.9f);
        pole(wall.at(1, 2), wall.at(23, 26), 1.2f);
        brush.polygon({wall.at(0, 27), wall.at(47, 27), wall.at(47, 27) + in, wall.at(0, 27) + in})
            .shade(kThatch, 0.8f);
        pole(wall.at(0, 41), wall.at(46, 41), 1.3f);
    }
    // A ladder leads up, and the next stones lie ready.
    for (const float x : {30.0f, 35.0f}) pole({x, 97}, {x - 5, 60}, 1.4f);
    for (const float y : {66.0f, 72.0f, 78.0f, 84.0f, 90.0f})
        pole({30 - (97 - y) * 0.135f, y}, {35 - (97 - y) * 0.135f, y}, 1.1f);
    for (const Point at : {Point{72, 98}, Point{80, 96}, Point{76, 93}})
        brush.box({at.x - 4, at.y - 4, 8, 4.6f}, 0.8f).shade(kStone, 0.8f);
}

// The town hall.

void firstHall(Brush& brush) {
    prop::yard(brush, kEarth);
    prop::stakes(brush, {6, 74}, {48, 53}, 8);
    prop::stakes(brush, {50, 53}, {92, 73}, 8);
    // From its lookout one sees who comes.
    turret(brush, {25, 68}, 6, 34, kWood, kThatch);
    flag(brush, {25, 21.5f}, kRuby, 1.1f);
    const Block hall{{56, 91}, 36, 24, 15};
    masonry::house(brush, hall, 21, Ridge::ToTheLeft, kThatch, kWood, Fabric::Planks);
    chimney(brush, {43, 46}, 12);
    prop::smoke(brush, {45, 28}, 5);
    windows(brush, hall.leftWall(), {31, 22, 13, 4.5f}, 5, 3.8f, 5.5f);
    window(brush, hall.rightWall(), 12, 21, 4, 5);
    door(brush, hall.rightWall(), 12, 8.5f, 13);
    for (const float along : {4.0f, 20.0f}) prop::banner(brush, hall.rightWall().at(along, 15), 4.6f, 10, kRuby);
    ivy(brush, hall.leftWall(), 35, 7, 12);
    prop::flowers(brush, {{24, 88}, {34, 93}, {66, 96}});
    prop::barrels(brush, {{86, 88}, {91, 85}});
    prop::lantern(brush, {76, 95});
}

void woodenHall(Brush& brush) {
    prop::yard(brush, kEarth);
    prop::stakes(brush, {3, 73}, {48, 50.5f}, 11);
    prop::stakes(brush, {50, 50.5f}, {93, 72}, 11);
    for (const Point foot : {Point{19, 67}, Point{82, 67}}) {
        turret(brush, foot, 8, 36, kWood, kRuby);
        flag(brush, foot - Point{0, 52}, kGold);
    }
    const Block hall{{50, 92}, 34, 31, 27};
    masonry::house(brush, hall, 25, Ridge::ToTheLeft, kTiles, kParchment, Fabric::Timber);
    windows(brush, hall.leftWall(), {28, 17, 6}, 17, 5, 7);
    window(brush, hall.leftWall(), 17, 4, 6, 7);
    door(brush, hall.rightWall(), 15.5f, 11, 15);
    window(brush, hall.rightWall(), 15.5f, 31, 6, 8);
    for (const float along : {5.0f, 26.0f}) prop::banner(brush, hall.rightWall().at(along, 17), 6, 12, kRuby);
    prop::sacks(brush, {{14, 88}, {22, 92}});
    prop::barrels(brush, {{84, 88}, {91, 84}});
}

namespace {

/// Slate on the highest roofs, as the sky is reflected in it.
constexpr Ink kSpire{0xa9c0da, 0x4d7099, 0x1e3250};
/// Old red tiles.
constexpr Ink kCrimson{0xf0a080, 0xb23f2e, 0x52160f};

/// A slender tower with lights in two storeys.
void spire(Brush& brush, Point foot, float radius, float height, const Ink& roof) {
    tower(brush, foot, radius, height, kCloth);
    for (const float share : {0.42f, 0.76f}) slit(brush, foot - Point{radius * 0.25f, height * share}, radius * 0.34f);
    // The roof rests on a wider storey.
    const Point top = foot - Point{0, height};
    tower(brush, top + Point{0, 1.2f}, radius * 1.16f, 3.4f, kCloth);
    cone(brush, top - Point{0, 2.2f}, radius * 1.42f, radius * 3.1f, roof);
}

/// Where the lord lives: a great hall between two towers.
void residence(Brush& brush, const Ink& roof) {
    spire(brush, {24, 68}, 6, 32, kSpire);
    const Block hall{{54, 87}, 32, 25, 22};
    paint(brush, hall, kCloth, Fabric::Stone);
    gable(brush, hall, 21, Ridge::ToTheLeft, roof, kCloth, Fabric::Stone);
    // Dormers look out of the roof.
    for (const Point at : {Point{36, 49}, Point{47, 54.5f}}) {
        const Block dormer{at, 5, 4, 4};
        paint(brush, dormer, kCloth);
        gable(brush, dormer, 4, Ridge::ToTheRight, roof, kCloth);
        window(brush, dormer.leftWall(), 2.5f, 0.8f, 2, 2.6f);
    }
    windows(brush, hall.leftWall(), {27, 20, 13, 6}, 9, 3.4f, 7.5f);
    windows(brush, hall.rightWall(), {9, 16}, 25, 3.4f, 7);
    door(brush, hall.rightWall(), 12.5f, 9, 14);
    for (const float along : {4.0f, 21.0f}) prop::banner(brush, hall.rightWall().at(along, 19), 4.6f, 12, roof);
    ivy(brush, hall.leftWall(), 29, 9, 17);
    spire(brush, {81, 74}, 5, 25, kSpire);
}

/// The square tower above all others.
void greatTower(Brush& brush, const Ink& roof) {
    const Block keep{{61, 66}, 13, 13, 38};
    paint(brush, keep, kCloth, Fabric::Stone);
    for (const float up : {20.0f, 30.0f}) {
        windows(brush, keep.leftWall(), {4, 9}, up, 2.6f, 5);
        windows(brush, keep.rightWall(), {4, 9}, up, 2.6f, 5);
    }
    const Block top{{61, 29.4f}, 14.5f, 14.5f, 3};
    paint(brush, top, kCloth, Fabric::Stone);
    masonry::pyramid(brush, top, 16, roof);
    flag(brush, {61, 3.6f}, kGold, 0.6f);
}

/// Grass and bushes hide where walls meet the ground.
void green(Brush& brush, const Block& walls) {
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        for (const float along : steps(4, wall.length, 13)) ivy(brush, wall, along, 8, 3.4f);
    }
}

}  // namespace

void keep(Brush& brush, const Ink& roof) {
    const Block terrace{{50, 98}, 46, 46, 4};
    shadeBelow(brush, terrace);
    paint(brush, terrace, kStone, Fabric::Stone);
    cover(brush, terrace, kCobbles);
    residence(brush, roof);
    prop::bushes(brush, {{12, 76}, {21, 80.5f}, {30, 85}});
    green(brush, terrace);
}

void stronghold(Brush& brush) {
    greatTower(brush, kCrimson);
    keep(brush, kCrimson);
}

void greatHall(Brush& brush) {
    const Block outer{{50, 99}, 47, 47, 9};
    shadeBelow(brush, outer);
    spire(brush, {40, 56}, 4.4f, 37, kSpire);
    spire(brush, {78, 60}, 4.6f, 33, kCrimson);
    greatTower(brush, kSpire);
    brush.polygon({{50, 92}, {3, 68.5f}, {50, 45}, {97, 68.5f}}).fill(kCobbles.middle);
    brush.within({4, 1, 91, 91}, [&] { residence(brush, kCrimson); });
    prop::bushes(brush, {{14, 74}, {22, 78}, {30, 82}, {66, 84}, {87, 73}});
    rampart(brush, outer, kCloth);
    for (const float along : {12.0f, 24.0f, 36.0f}) prop::banner(brush, outer.leftWall().at(along, 9), 4.4f, 8, kRuby);
    green(brush, outer);
    for (const Point foot : {Point{4, 76}, Point{96, 76}, Point{50, 98}}) spire(brush, foot, 4.2f, 15, kCrimson);
    // The gate between its two towers.
    door(brush, outer.rightWall(), 25, 9, 10.5f);
    for (const float along : {32.0f, 18.0f}) spire(brush, outer.rightWall().at(along, 0), 3.4f, 13, kSpire);
}

// The storage.

void firstBarn(Brush& brush) {
    prop::yard(brush, kEarth, 44);
    // Nothing but a roof on posts.
    const Block shed{{46, 92}, 30, 28, 17};
    shadeBelow(brush, shed);
    const Point left = shed.leftWall().at(30, 0);
    const Point right = shed.rightWall().at(28, 0);
    brush.polygon({shed.corner, left, left + right - shed.corner, right}).fill(0x4b3520, 0.75f);
    prop::crates(brush, {{34, 76}, {60, 78}});
    prop::sacks(brush, {{46, 76}, {28, 82}, {38, 86}, {53, 87}, {63, 82}});
    for (const Point post : {left, shed.corner, right})
        brush.path({post, post - Point{0, 17}}).line(kWood.dark, 3).line(kWood.light, 1.4f);
    gable(brush, shed, 18, Ridge::ToTheLeft, kAmber, kWood, Fabric::Planks);
    prop::barrels(brush, {{84, 93}});
    prop::hay(brush, {{14, 97}});
}

void smallBarn(Brush& brush) {
    prop::yard(brush, kEarth);
    const Block barn{{46, 93}, 34, 30, 17};
    masonry::house(brush, barn, 23, Ridge::ToTheLeft, kAmber, kWood, Fabric::Planks);
    door(brush, barn.rightWall(), 15, 14, 15);
    window(brush, barn.rightWall(), 15, 22, 6, 6);
    prop::sacks(brush, {{76, 95}, {85, 91}});
    prop::crates(brush, {{18, 95}, {28, 99}});
}

void storehouse(Brush& brush) {
    prop::yard(brush, kCobbles);
    const Block barn{{46, 93}, 41, 36, 25};
    masonry::house(brush, barn, 27, Ridge::ToTheLeft, kAmber, kWood, Fabric::Planks);
    windows(brush, barn.leftWall(), {33, 21, 9}, 12, 5, 6);
    door(brush, barn.rightWall(), 18, 18, 21);
    window(brush, barn.rightWall(), 18, 31, 7, 7);
    // Sacks are pulled up to the loft.
    const Point beam = barn.rightWall().at(18, 47);
    brush.path({beam, beam + Point{10, 5}}).line(kWood.dark, 3).line(kWood.light, 1.4f);
    brush.path({beam + Point{9, 5}, beam + Point{9, 22}}).line(kWood.dark, 0.9f);
    prop::sacks(brush, {beam + Point{9, 31}, {72, 98}, {81, 95}});
    prop::barrels(brush, {{90, 92}, {92, 84}});
    prop::crates(brush, {{12, 92}, {20, 97}, {13, 86}});
}

void depot(Brush& brush) {
    tower(brush, {84, 74}, 13, 44, kParchment);
    cone(brush, {84, 30}, 16, 16, kAmber);
    storehouse(brush);
    prop::cart(brush, {58, 101}, kThatch);
}

void granary(Brush& brush) {
    prop::yard(brush, kCobbles);
    for (const Point silo : {Point{62, 64}, Point{85, 72}}) {
        tower(brush, silo, 12, 34, kParchment);
        cone(brush, silo - Point{0, 34}, 15, 15, kAmber);
    }
    const Block store{{44, 94}, 41, 38, 25};
    masonry::house(brush, store, 22, Ridge::ToTheLeft, kAmber, kStone, Fabric::Stone);
    windows(brush, store.leftWall(), {34, 22, 10}, 13, 5.5f, 8);
    door(brush, store.rightWall(), 19, 18, 21);
    window(brush, store.rightWall(), 19, 29, 7, 7);
    prop::sacks(brush, {{66, 97}, {74, 94}, {70, 100}});
    prop::cart(brush, {92, 92}, kThatch);
    prop::crates(brush, {{9, 91}, {17, 96}, {10, 84}});
    prop::barrels(brush, {{27, 99}});
}

// Where people live.

void firstHut(Brush& brush) {
    prop::yard(brush, kEarth, 40);
    const Block home{{46, 92}, 31, 26, 14};
    masonry::house(brush, home, 22, Ridge::ToTheLeft, kTeal, kParchment, Fabric::Plaster);
    chimney(brush, {31, 52}, 13);
    window(brush, home.leftWall(), 22, 6, 5, 5.5f);
    door(brush, home.leftWall(), 9, 8, 12);
    prop::logs(brush, {77, 95});
}

void hut(Brush& brush) {
    prop::yard(brush, kEarth, 46);
    const Block home{{46, 93}, 33, 28, 17};
    masonry::house(brush, home, 24, Ridge::ToTheLeft, kTeal, kParchment, Fabric::Timber);
    chimney(brush, {29, 50}, 13);
    windows(brush, home.leftWall(), {26, 17}, 8, 5, 6);
    door(brush, home.leftWall(), 7, 7.5f, 12);
    window(brush, home.rightWall(), 14, 8, 5.5f, 6);
    prop::fence(brush, {56, 99}, {84, 85});
    prop::flowers(brush, {{64, 91}, {73, 87}});
}

void house(Brush& brush, const Ink& roof) {
    prop::yard(brush, kEarth);
    const Block home{{43, 93}, 36, 32, 31};
    masonry::house(brush, home, 24, Ridge::ToTheLeft, roof, kParchment, Fabric::Timber);
    chimney(brush, {25, 37}, 15);
    windows(brush, home.leftWall(), {28, 18, 8}, 19, 5, 7);
    window(brush, home.leftWall(), 27, 5, 5, 7);
    door(brush, home.leftWall(), 10, 8, 13);
    windows(brush, home.rightWall(), {9, 22}, 20, 5, 7);
    window(brush, home.rightWall(), 16, 35, 5.5f, 7);
    // The workshop came later.
    const Block shed{{74, 95}, 17, 16, 12};
    masonry::house(brush, shed, 13, Ridge::ToTheLeft, roof, kWood, Fabric::Planks);
    door(brush, shed.rightWall(), 8, 8, 11);
    window(brush, shed.leftWall(), 8, 4, 5, 5);
    prop::flowers(brush, {{50, 97}});
    prop::barrels(brush, {{95, 92}});
}

void townhouse(Brush& brush) {
    prop::yard(brush, kCobbles);
    const Block neighbour{{78, 82}, 26, 20, 30};
    masonry::house(brush, neighbour, 18, Ridge::ToTheRight, kTiles, kParchment, Fabric::Timber);
    windows(brush, neighbour.rightWall(), {6, 14}, 18, 4.5f, 6);
    brush.within({-4, 4, 92, 94}, [&] { house(brush, kTeal); });
    prop::flowers(brush, {{70, 99}, {84, 92}});
    prop::bushes(brush, {{8, 92}});
}

void manor(Brush& brush) {
    prop::yard(brush, kCobbles);
    turret(brush, {83, 74}, 10, 36, kParchment, kTeal);
    flag(brush, {83, 18}, kGold);
    const Block home{{50, 90}, 42, 30, 33};
    masonry::house(brush, home, 24, Ridge::ToTheLeft, kTeal, kParchment, Fabric::Timber);
    chimney(brush, {41, 35}, 15);
    window(brush, home.leftWall(), 37, 20, 5, 7);
    windows(brush, home.rightWall(), {8, 21}, 20, 5, 7);
    window(brush, home.rightWall(), 15, 36, 6, 7);
    windows(brush, home.rightWall(), {8, 21}, 5, 5, 7);
    // A wing stands towards the street.
    const Block wing{{27, 95}, 20, 17, 25};
    masonry::house(brush, wing, 17, Ridge::ToTheRight, kTeal, kParchment, Fabric::Timber);
    windows(brush, wing.leftWall(), {5.5f, 14.5f}, 14, 4.5f, 6);
    door(brush, wing.leftWall(), 10, 7, 11);
    window(brush, wing.rightWall(), 8, 10, 5, 7);
    prop::flowers(brush, {{60, 95}, {70, 90.5f}});
    prop::bushes(brush, {{50, 98}, {82, 88}});
}

// The seminary.

void firstChapel(Brush& brush) {
    prop::yard(brush, kEarth, 42);
    const Block school{{50, 93}, 27, 33, 15};
    // Its round tower tells it from all houses.
    tower(brush, {27, 74}, 9, 39, kStone);
    cone(brush, {27, 34}, 12, 21, kIndigo);
    masonry::house(brush, school, 21, Ridge::ToTheRight, kIndigo, kStone, Fabric::Stone);
    door(brush, school.leftWall(), 13.5f, 8, 12);
    windows(brush, school.rightWall(), {8, 17, 26}, 5, 4, 7);
    prop::bushes(brush, {{18, 95}});
}

void chapel(Brush& brush) {
    prop::yard(brush, kEarth);
    const Block school{{50, 95}, 30, 36, 18};
    masonry::house(brush, school, 23, Ridge::ToTheRight, kIndigo, kStone, Fabric::Stone);
    window(brush, school.leftWall(), 15, 21, 7, 9);
    door(brush, school.leftWall(), 15, 9, 14);
    windows(brush, school.rightWall(), {9, 19, 29}, 5, 4.5f, 9);
    // The bell hangs over the gable.
    const Point bell = school.leftWall().at(15, 42);
    brush
        .path({bell + Point{-4, 3}, bell + Point{-4, -10}, bell + Point{0, -14}, bell + Point{4, -10},
               bell + Point{4, 1}})
        .line(kWood.dark, 2.4f)
        .line(kWood.light, 1);
    brush.polygon({bell + Point{-3, 0}, bell + Point{-1.5f, -7}, bell + Point{1.5f, -7}, bell + Point{3, 0}})
        .shade(kGold, 0.8f);
    prop::bushes(brush, {{18, 94}, {28, 99}});
}

void seminary(Brush& brush) {
    prop::yard(brush, kCobbles);
    const Block school{{50, 95}, 38, 42, 21};
    masonry::house(brush, school, 24, Ridge::ToTheRight, kIndigo, kStone, Fabric::Stone);
    door(brush, school.leftWall(), 19, 10, 15);
    windows(brush, school.leftWall(), {7, 31}, 6, 5, 9);
    windows(brush, school.rightWall(), {8, 18, 28, 37}, 6, 4.5f, 10);
    tower(brush, {47, 64}, 10, 35, kStone);
    for (const float x : {41.0f, 47.0f, 53.0f}) slit(brush, {x, 38}, 2.4f);
    cone(brush, {47, 29}, 13.5f, 26, kIndigo);
    prop::bushes(brush, {{10, 92}, {60, 100}});
}

void academy(Brush& brush) {
    prop::yard(brush, kCobbles);
    for (const Point foot : {Point{12, 70}, Point{88, 66}}) turret(brush, foot, 8, 38, kStone, kIndigo);
    const Block school{{50, 96}, 40, 42, 22};
    masonry::house(brush, school, 22, Ridge::ToTheRight, kIndigo, kStone, Fabric::Stone);
    door(brush, school.leftWall(), 20, 11, 16);
    windows(brush, school.leftWall(), {8, 32}, 6, 5, 9);
    windows(brush, school.rightWall(), {8, 18, 28, 37}, 6, 4.5f, 11);
    // The observatory's copper dome, with a telescope in its slit.
    constexpr Ink kCopper{0xc6e6d2, 0x6aa792, 0x244a42};
    tower(brush, {48, 62}, 13, 30, kStone);
    for (const float x : {39.0f, 44.0f, 49.0f, 54.0f}) slit(brush, {x, 47}, 2.2f);
    tower(brush, {48, 34}, 14.5f, 2.6f, kStone);
    const Point dome{48, 31};
    brush
        .curve({dome + Point{-13, 0}, dome + Point{-13, 0}, dome + Point{-12, -9}, dome + Point{0, -18},
                dome + Point{12, -9}, dome + Point{13, 0}, dome + Point{13, 0}, dome + Point{0, 6}})
        .fillAlong(dome - Point{13, 8}, kCopper.light, dome + Point{13, 0}, mixed(kCopper.middle, kCopper.dark, 0.5f))
        .rim(kCopper.dark, 0.9f);
    for (const float x : {-8.0f, -3.0f, 9.0f})
        brush.bend({dome - Point{0, 18}, dome + Point{x * 1.1f, -9}, dome + Point{x, 5.5f - std::abs(x) * 0.2f}})
            .line(kCopper.dark, 0.6f, 0.6f);
    brush.polygon({dome + Point{2, 2}, dome + Point{1, -17}, dome + Point{5, -16}, dome + Point{6.5f, 2}})
        .fill(kNight.dark);
    brush.path({dome + Point{4, -8}, dome + Point{12, -24}}).line(kBronze.dark, 3.6f).line(kBronze.light, 2);
}

// The infirmary.

void firstInfirmary(Brush& brush) {
    prop::yard(brush, kEarth, 42);
    marquee(brush, {48, 80}, 48, kCloth, kFern);
    redCross(brush, {34, 60}, 5);
    prop::crates(brush, {{82, 91}});
    prop::fire(brush, {20, 96}, 11);
}

void smallInfirmary(Brush& brush) {
    prop::yard(brush, kEarth);
    const Block ward{{44, 94}, 29, 36, 16};
    masonry::house(brush, ward, 22, Ridge::ToTheRight, kFern, kCloth, Fabric::Plaster);
    door(brush, ward.leftWall(), 14.5f, 8, 12);
    windows(brush, ward.rightWall(), {9, 19, 29}, 6, 5, 7);
    redCross(brush, ward.leftWall().at(14.5f, 22), 4.2f);
    prop::flowers(brush, {{60, 98}, {72, 93}});
}

void infirmary(Brush& brush) {
    prop::yard(brush, kCobbles);
    const Block ward{{42, 95}, 36, 44, 24};
    masonry::house(brush, ward, 25, Ridge::ToTheRight, kFern, kCloth, Fabric::Timber);
    door(brush, ward.leftWall(), 18, 10, 15);
    windows(brush, ward.leftWall(), {6, 30}, 8, 5, 8);
    windows(brush, ward.rightWall(), {7, 18, 29, 39}, 8, 5.5f, 9);
    redCross(brush, ward.leftWall().at(18, 28), 5.4f);
    prop::flowers(brush, {{56, 99}, {68, 93.5f}, {80, 87.5f}});
}

void hospital(Brush& brush) {
    prop::yard(brush, kCobbles);
    turret(brush, {82, 60}, 10, 34, kCloth, kFern);
    turret(brush, {16, 68}, 8, 34, kCloth, kFern);
    infirmary(brush);
    // A porch for those who are carried in.
    const Block porch{{27, 97}, 15, 11, 13};
    masonry::house(brush, porch, 12, Ridge::ToTheRight, kFern, kCloth, Fabric::Stone);
    door(brush, porch.leftWall(), 7.5f, 8, 12);
    redCross(brush, porch.leftWall().at(7.5f, 18), 2.8f);
    prop::bushes(brush, {{50, 100}, {90, 85}});
}

// The market.

void firstMarket(Brush& brush) {
    prop::yard(brush, kEarth, 44);
    brush.within({-16, -22, 130, 130}, [&] { stall(brush, {52, 84}, kRuby, kAmber); });
    prop::sacks(brush, {{20, 87}, {28, 92}});
    prop::cart(brush, {86, 92}, kThatch);
}

void smallMarket(Brush& brush) {
    prop::yard(brush, kCobbles);
    stall(brush, {54, 70}, kEmerald, kGold);
    stall(brush, {34, 86}, kRuby, kAmber);
    stall(brush, {74, 88}, kSapphire, kGold);
    prop::sacks(brush, {{46, 95}, {54, 98}});
}

void market(Brush& brush) {
    prop::pavement(brush, kCobbles);
    stall(brush, {50, 68}, kSapphire, kGold);
    stall(brush, {27, 80}, kRuby, kAmber);
    stall(brush, {75, 80}, kEmerald, kRuby);
    stall(brush, {50, 93}, kAmber, kEmerald);
    prop::barrels(brush, {{86, 78}});
    prop::sacks(brush, {{70, 88}, {30, 90}});
}

void marketHall(Brush& brush) {
    prop::pavement(brush, kCobbles);
    // Under the great canopy the guilds sell what is dear.
    marquee(brush, {50, 70}, 57, kCloth, kRuby);
    stall(brush, {22, 80}, kSapphire, kAmber);
    stall(brush, {81, 81}, kEmerald, kRuby);
    stall(brush, {52, 95}, kAmber, kEmerald);
    prop::barrels(brush, {{71, 90}, {78, 87}});
    prop::sacks(brush, {{26, 89}, {34, 93}});
    for (const Point at : {Point{5, 76}, Point{95, 76}}) flag(brush, at, kGold);
}

void plaza(Brush& brush) {
    brush.ellipse({52, 78}, 49, 23).fill(0x1b2140, 0.25f);
    for (const auto& [share, color] :
         {std::pair{1.0f, kStone.middle}, {0.97f, kCobbles.light}, {0.8f, kCobbles.middle}, {0.62f, kCobbles.light}})
        brush.ellipse({50, 75}, 49 * share, 23.5f * share).fill(color).rim(kCobbles.dark, 0.9f);
    for (int i = 0; i < 24; ++i) {
        const float turn = static_cast<float>(i) * 3.14159f / 12;
        const Point way{std::cos(turn) * 49, std::sin(turn) * 23.5f};
        brush.path({Point{50, 75} + way * 0.62f, Point{50, 75} + way * 0.97f}).line(kCobbles.dark, 0.8f, 0.45f);
    }
    for (const Point bed : {Point{12, 72}, Point{88, 72}, Point{27, 89}, Point{73, 89}}) prop::flowers(brush, {bed});
    tower(brush, {50, 75}, 28, 7, kCloth);
    brush.ellipse({50, 68}, 24.5f, 11.4f).shade(kWater, 1);
    brush.ellipse({45, 66}, 14, 4.6f).fill(0xffffff, 0.25f);
    tower(brush, {50, 69}, 4.5f, 21, kCloth);
    tower(brush, {50, 50}, 15, 3.5f, kCloth);
    brush.ellipse({50, 46.5f}, 12.5f, 5.4f).shade(kWater, 1);
    for (const float side : {-1.0f, 1.0f}) {
        for (const float reach : {13.0f, 17.5f}) {
            brush
                .bend(std::array{Point{50 + side * 6, 44}, Point{50 + side * reach, 50},
                                 Point{50 + side * (reach + 2), 68}})
                .line(0xe6f8ff, 2.2f, 0.85f);
        }
    }
    // Fortune's wheel.
    tower(brush, {50, 46}, 2.2f, 11, kGold);
    const Point hub{50, 22};
    brush.circle(hub, 22).fillOut(0xfff0a0, 0xffd860, 0.5f, 0);
    for (int i = 0; i < 8; ++i) {
        const float turn = 0.39f + static_cast<float>(i) * 0.7854f;
        const Point way{std::cos(turn), std::sin(turn)};
        brush.path({hub, hub + way * 15}).line(kGold.dark, 2).line(kGold.light, 1);
        brush.circle(hub + way * 15, 1.7f).fillDown(kGold.light, kGold.middle).rim(kGold.dark, 0.8f);
    }
    brush.circle(hub, 11).line(kGold.dark, 4).line(kGold.middle, 2.8f);
    brush.arc(hub, 11.4f, 170, 290).line(0xfffbe0, 1.2f);
    brush.circle(hub, 3.6f).fillDown(0xfff7c8, 0xe0a030).rim(kGold.dark, 0.9f);
}

void tavern(Brush& brush) {
    prop::yard(brush, kCobbles);
    const Block inn{{52, 90}, 36, 40, 30};
    masonry::house(brush, inn, 24, Ridge::ToTheRight, kPlum, kParchment, Fabric::Timber);
    chimney(brush, {76, 36}, 14);
    windows(brush, inn.rightWall(), {7, 17, 27, 36}, 19, 5, 7);
    windows(brush, inn.rightWall(), {11, 24}, 4, 8, 8);
    windows(brush, inn.leftWall(), {8, 28}, 19, 5, 7);
    window(brush, inn.leftWall(), 18, 34, 6, 8);
    // The taproom.
    const Block room{{30, 96}, 22, 20, 17};
    masonry::house(brush, room, 17, Ridge::ToTheRight, kPlum, kParchment, Fabric::Timber);
    door(brush, room.leftWall(), 11, 9, 13);
    windows(brush, room.rightWall(), {10}, 4, 9, 8);
    brush.path({room.leftWall().at(11, 28), room.leftWall().at(11, 28) + Point{-12, 2}}).line(kIron.dark, 1.8f);
    const Point mug = room.leftWall().at(11, 28) + Point{-11, 4};
    brush.circle(mug + Point{-5.4f, 6}, 3).line(kAmber.dark, 2.6f).line(kAmber.middle, 1.2f);
    brush.box({mug.x - 5, mug.y, 11, 12.5f}, 2).shade(kAmber, 1.2f);
    for (const float x : {-3.5f, 0.5f, 4.0f}) brush.circle(mug + Point{x, 0}, 3).fill(0xffffff).rim(kCloth.dark, 0.7f);
    brush.box({mug.x - 4, mug.y, 9, 3}).fill(0xffffff);
    prop::barrels(brush, {{62, 98}, {71, 95}, {66, 90}});
    prop::lantern(brush, {52, 98});
}

// The gate: on both sides the town's wall goes on, its foot at 80 and its top at 58.

namespace {

void passage(Brush& brush) {
    brush.ellipse({53, 85}, 50, 9).fill(0x1b2140, 0.25f);
    constexpr Rect kWall{0, 58, 100, 22};
    brush.box(kWall).fillDown(0xc9c0ac, 0x948a79);
    int row = 0;
    for (const float y : steps(kWall.y + 3.6f, kWall.top(), 3.6f)) {
        brush.path({{0, y}, {100, y}}).line(kStone.dark, 0.5f, 0.4f);
        for (const float x : steps(row++ % 2 == 0 ? 2 : 5, 100, 6))
            brush.path({{x, y}, {x, y - 3.6f}}).line(kStone.dark, 0.45f, 0.35f);
    }
    brush.box({0, 56, 100, 3.4f}).fill(0xe4dcc9).line(kStone.dark, 0.5f);
    for (const float x : steps(1, 98, 7)) brush.box({x, 54, 4.1f, 4.8f}).shade(kStone, 0.6f);
    brush.path({{0, 80}, {100, 80}}).line(kStone.dark, 0.8f);
}

void arch(Brush& brush, const Ink& wall, float top) {
    brush.curve({{37, 88}, {37, 88}, {37, top + 13}, {50, top}, {63, top + 13}, {63, 88}, {63, 88}})
        .fillDown(0x130b07, 0x3a2717)
        .line(wall.dark, 5)
        .line(wall.light, 3);
    brush.inside([&] {
        for (const float x : {40.0f, 45.0f, 50.0f, 55.0f, 60.0f}) {
            brush.path({{x, top}, {x, top + 14}}).line(kIron.dark, 2).line(kIron.light, 0.9f);
            brush.polygon({{x - 1, top + 14}, {x, top + 17}, {x + 1, top + 14}}).fill(kIron.middle);
        }
        for (const float y : {top + 5, top + 11})
            brush.path({{37, y}, {63, y}}).line(kIron.dark, 1.8f).line(kIron.light, 0.8f);
        // The road leads in.
        brush.polygon({{42, 92}, {46, 78}, {54, 78}, {58, 92}}).fill(kCobbles.light, 0.5f);
    });
}

}  // namespace

void firstGate(Brush& brush) {
    passage(brush);
    for (const float x : {30.0f, 70.0f}) {
        brush.box({x - 5, 40, 10, 47}, 2).shade(kWood, 1.4f);
        brush.polygon({{x - 7, 42}, {x, 31}, {x + 7, 42}}).shade(kThatch, 1.2f);
    }
    brush.box({26, 46, 48, 8}, 1).shade(kWood, 1.3f);
    brush.box({36, 54, 28, 34}).fillDown(0x130b07, 0x3a2717);
    for (const float x : {36.0f, 58.0f}) brush.box({x, 56, 6, 33}).shade(kWood, 1.1f);
    prop::banner(brush, {50, 49}, 10, 15, kRuby);
}

void lowGate(Brush& brush) {
    passage(brush);
    arch(brush, kStone, 60);
    for (const float x : {24.0f, 76.0f}) {
        tower(brush, {x, 84}, 12, 32, kStone);
        cone(brush, {x, 52}, 15.5f, 20, kThatch);
        brush.box({x - 1.6f, 62, 3.2f, 9}, 1.6f).fill(0x1a100a);
    }
    brush.box({34, 53, 32, 7}, 1).shade(kWood, 1.2f);
    prop::banner(brush, {50, 54}, 9, 13, kRuby);
}

void cityWall(Brush& brush) {
    passage(brush);
    const Rect house{33, 42, 34, 42};
    brush.box(house).fillDown(kStone.light, kStone.middle).rim(kStone.dark, 1.2f);
    for (const float y : steps(47, 84, 5)) brush.path({{33, y}, {67, y}}).line(kStone.dark, 0.7f, 0.4f);
    for (const float x : steps(34, 66, 7)) brush.box({x, 36.5f, 4.4f, 7}).shade(kStone, 1);
    arch(brush, kStone, 58);
    brush.within({43, 43, 14, 14}, [&] { emblem::shield(brush); });
    for (const float x : {22.0f, 78.0f}) {
        bastion(brush, {x, 85}, 14, 48, kStone);
        flag(brush, {x, 31}, kRuby);
        brush.box({x - 2, 44, 4, 10}, 2).fill(0x1a100a);
        prop::banner(brush, {x, 58}, 11, 19, kRuby);
    }
}

void highGate(Brush& brush) {
    passage(brush);
    const Rect house{31, 34, 38, 50};
    brush.box(house).fillDown(kStone.light, kStone.middle).rim(kStone.dark, 1.2f);
    for (const float y : steps(39, 84, 5)) brush.path({{31, y}, {69, y}}).line(kStone.dark, 0.7f, 0.4f);
    for (const float x : {39.0f, 50.0f, 61.0f}) slit(brush, {x, 43}, 4.2f);
    // The roof of the gatehouse.
    brush.polygon({{28, 36}, {36, 17}, {64, 17}, {72, 36}}).fillDown(kRuby.light, kRuby.middle).rim(kRuby.dark, 1.6f);
    brush.inside([&] {
        for (const float y : {21.0f, 25.5f, 30.0f, 34.5f}) {
            for (const float x : steps(26 + (y > 24 && y < 31 ? 2.5f : 0), 74, 5))
                brush.arc({x, y - 2}, 2.6f, 0, 180).line(kRuby.dark, 0.8f, 0.6f);
        }
        brush.polygon({{50, 14}, {66, 14}, {76, 38}, {56, 38}}).fill(kRuby.dark, 0.2f);
    });
    brush.path({{36, 17}, {64, 17}}).line(kGold.dark, 2.8f).line(kGold.light, 1.4f);
    arch(brush, kStone, 57);
    brush.within({42.5f, 46, 15, 15}, [&] { emblem::shield(brush); });
    for (const float x : {18.0f, 82.0f}) {
        tower(brush, {x, 86}, 15, 46, kStone);
        crown(brush, {x, 41}, 14.5f, kStone);
        tower(brush, {x, 38}, 10, 8, kStone);
        cone(brush, {x, 31}, 13.5f, 18, kRuby);
        flag(brush, {x, 15}, kGold);
        slit(brush, {x, 52}, 4);
        prop::banner(brush, {x, 61}, 12, 20, kRuby);
    }
}

// The military camp.

void recruits(Brush& brush) {
    prop::yard(brush, kEarth, 44);
    marquee(brush, {48, 77}, 44, kCloth, kRuby);
    prop::fire(brush, {76, 95}, 13);
    prop::spears(brush, {22, 94});
}

void firstCamp(Brush& brush) {
    prop::yard(brush, kEarth);
    marquee(brush, {30, 72}, 34, kCloth, kRuby);
    marquee(brush, {70, 76}, 34, kCloth, kRuby);
    prop::fire(brush, {46, 95}, 14);
    prop::target(brush, {88, 97});
    prop::spears(brush, {18, 93});
}

void camp(Brush& brush) {
    prop::yard(brush, kEarth);
    prop::stakes(brush, {2, 74}, {48, 51}, 13);
    prop::stakes(brush, {50, 51}, {95, 73}, 13);
    marquee(brush, {20, 80}, 26, kCloth, kSteel);
    marquee(brush, {81, 80}, 26, kCloth, kSteel);
    marquee(brush, {50, 74}, 48, kRuby, kGold);
    prop::fire(brush, {50, 99}, 13);
    prop::spears(brush, {28, 97});
    prop::target(brush, {74, 99});
}

void stockade(Brush& brush) {
    for (const Point foot : {Point{14, 66}, Point{86, 66}}) {
        turret(brush, foot, 8, 33, kWood, kRuby);
        flag(brush, foot - Point{0, 49}, kGold);
    }
    camp(brush);
    prop::spears(brush, {88, 95});
}

void barracks(Brush& brush) {
    prop::yard(brush, kEarth);
    prop::stakes(brush, {50, 50}, {95, 72}, 13);
    bastion(brush, {20, 62}, 11, 42, kStone);
    flag(brush, {20, 15}, kRuby);
    const Block quarters{{60, 82}, 42, 28, 24};
    masonry::house(brush, quarters, 19, Ridge::ToTheLeft, kIron, kStone, Fabric::Stone);
    windows(brush, quarters.leftWall(), {36, 6}, 10, 5, 7);
    for (const float along : {14.0f, 28.0f}) prop::banner(brush, quarters.leftWall().at(along, 23), 8, 17, kRuby);
    door(brush, quarters.leftWall(), 21, 9, 14);
    windows(brush, quarters.rightWall(), {14}, 9, 6, 8);
    brush.within({66, 40, 14, 14}, [&] { emblem::swords(brush); });
    marquee(brush, {85, 86}, 26, kRuby, kGold);
    prop::target(brush, {16, 97});
    prop::target(brush, {30, 100});
    prop::spears(brush, {60, 98});
}

}  // namespace building
