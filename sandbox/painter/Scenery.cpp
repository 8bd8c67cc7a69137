/*
 * Paints the snowy land of the story as a map at dusk, and a small strip of golden dots. The map
 * grows in layers: meadows, then brook and roads, then the pieces of land, then the evening
 * colours over all of it, and last the besiegers' camp, whose fires must stay bright. Brook and
 * roads are written in cells and have to be scaled to the ground before they are painted, while
 * the other places are in ground units from the start.
 */
#include "sandbox/painter/Scenery.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/LandPieces.h"

using namespace ink;

namespace scenery {

namespace {

constexpr int kSnowyLand = 1;

/// Ranks of the enemy, with their spears.
void ranks(Brush& brush, const Rect& place) {
    // The men are placed once and then gone through four times, for shadows, spears, bodies and
    // heads. So no man's shadow falls on another's coat, and the parts of each stay together.
    std::vector<Point> men;
    for (const float y : steps(place.y, place.top(), 13)) {
        // Each row is pushed right by 0.4 of its way down, 5.2 for one row of 13, and the sines
        // move a man by up to 2 more. The places depend on nothing else, so the ranks stay the
        // same.
        for (const float x : steps(place.x, place.right(), 11))
            men.push_back({x + (y - place.y) * 0.4f + 2 * std::sin(x + y), y + 2 * std::sin(x * 1.7f)});
    }
    // The return type is written out because a lambda would otherwise return a copy; the fill and
    // line that follow must reach this very brush.
    const auto each = [&](const std::function<void(Point)>& shape) -> Brush& {
        return brush.gather([&] { std::ranges::for_each(men, shape); });
    };
    each([&](Point at) { brush.ellipse(at + Point{3, 1}, 6, 2.4f); }).fill(0x14203a, 0.4f);
    each([&](Point at) { brush.path({at + Point{4, -1}, at + Point{5, -19}}); }).line(kWood.dark, 1.3f);
    each([&](Point at) { brush.ellipse(at - Point{0, 5}, 4.2f, 6); }).fill(kRuby.middle).line(kRuby.dark, 1);
    each([&](Point at) { brush.circle(at - Point{0, 12}, 3.2f); }).fill(kSteel.light).line(kIron.dark, 1);
}

/// The camp of those who besiege the tower of the story.
void siege(Brush& brush) {
    brush.soft(14, [&] {
        brush.ellipse({810, 935}, 120, 75).fill(0x8d7c72, 0.75f);
        brush.ellipse({1100, 875}, 48, 60).fill(0x8d7c72, 0.65f);
        brush.ellipse({1000, 905}, 130, 70).fill(0x8d7c72, 0.5f);
    });
    // Smoke rises from the tower.
    brush.soft(12, [&] {
        // The puffs grow from 16 to 34 while they climb and drift to the right.
        for (const auto& [at, size] : {std::pair{Point{1042, 800}, 16.0f},
                                       {Point{1062, 775}, 22.0f},
                                       {Point{1090, 748}, 28.0f},
                                       {Point{1128, 722}, 34.0f}})
            brush.circle(at, size).fill(0x2b2730, 0.45f);
    });
    // Before the tents and engines, which may thus stand in front of the men.
    ranks(brush, {752, 940, 90, 34});
    ranks(brush, {775, 1000, 80, 24});
    ranks(brush, {1076, 872, 46, 34});
    building::marquee(brush, {752, 908}, 50, kRuby, kCoal);
    building::marquee(brush, {806, 892}, 58, kCoal, kRuby);
    building::marquee(brush, {858, 920}, 48, kRuby, kCoal);
    // These two stand left of the smoking tower and are mirrored; the third stands on the right
    // and is not, so they face opposite ways.
    for (const Rect& engine : {Rect{868, 930, 58, 58}, Rect{852, 985, 52, 52}})
        brush.within(engine, [&] { brush.mirrored(50, [&] { emblem::catapult(brush); }); });
    brush.within({1070, 808, 56, 56}, [&] { emblem::catapult(brush); });
    for (const Point at : {Point{780, 925}, Point{1112, 925}, Point{842, 975}}) {
        // The glow fades to nothing at its rim, and the flame is then set over its middle.
        brush.circle(at, 26).fillOut(0xffa040, 0xff7a20, 0.55f, 0);
        brush.within({at.x - 9, at.y - 16, 18, 22}, [&] { emblem::flame(brush); });
    }
}

}  // namespace

void land(Brush& brush) {
    using land::Piece;
    const land::Climate& snow = land::climateOf(kSnowyLand);
    land::meadows(brush, snow);
    // In cells, as the towns of the story.
    std::vector<Point> brook{{13.2f, -0.5f}, {12.4f, 2},     {12.1f, 4.6f},  {11.3f, 7},     {11.4f, 8.6f},
                             {10.9f, 10},    {11.2f, 11.4f}, {11.6f, 12.6f}, {10.4f, 14.1f}, {8.7f, 14.5f},
                             {8.1f, 15.8f},  {8.9f, 17.8f},  {8, 20.5f}};
    // Roads meet in points they share: four of them in {10, 11.4}, and the last one leaves the
    // first at {7, 10.4}. Whoever moves such a point must move it in each road. Ends at -0.5 and
    // 20.5 are meant to run past the outermost cells.
    std::vector<std::vector<Point>> roads{
        {{-0.5f, 9}, {2, 10.4f}, {4.4f, 10.2f}, {7, 10.4f}, {8.6f, 10.9f}, {10, 11.4f}},
        {{10, 11.4f}, {11.1f, 10.8f}, {12.1f, 10.4f}, {12.7f, 9.4f}, {13, 8.4f}, {14.4f, 7}, {15, 6.4f}, {20.5f, 4}},
        {{10, 11.4f}, {11.3f, 11.8f}, {12.2f, 13}, {13, 13.4f}, {16, 13}, {20.5f, 14}},
        {{10, 11.4f},
         {9.7f, 10.4f},
         {10, 9.3f},
         {9.2f, 8.2f},
         {10, 7.4f},
         {9.3f, 5.8f},
         {10, 4.4f},
         {9, 2},
         {10, -0.5f}},
        {{7, 10.4f}, {6.4f, 11.6f}, {5, 12.4f}, {4.3f, 13.4f}, {4, 14.3f}, {4.4f, 15.3f}, {4, 16.4f}, {3, 20.5f}}};
    const auto toGround = [](std::vector<Point>& way) {
        // Changes the points in place, so each way must pass through here exactly once before it
        // is painted.
        for (Point& at : way) at = at * land::kTile;
    };
    toGround(brook);
    std::ranges::for_each(roads, toGround);
    land::ways(brush, snow, brook, 30, roads);
    struct Part {
        Piece::Kind kind;
        Rect area;
    };
    constexpr Part kParts[] = {{Piece::Mountains, {1215, 420, 280, 280}}, {Piece::Wood, {560, 470, 330, 270}},
                               {Piece::Wood, {700, 1140, 260, 230}},      {Piece::Lake, {1240, 1060, 240, 200}},
                               {Piece::Mountains, {470, 1310, 280, 250}}, {Piece::Fields, {190, 1440, 200, 170}},
                               {Piece::Wood, {440, 650, 230, 250}},       {Piece::Wood, {240, 1060, 200, 190}},
                               {Piece::Mountains, {40, 420, 330, 300}},   {Piece::Find, {820, 620, 100, 100}},
                               {Piece::Find, {560, 1060, 100, 100}},      {Piece::Find, {1350, 870, 100, 100}},
                               {Piece::Find, {120, 880, 100, 100}},       {Piece::Find, {1190, 1200, 100, 100}},
                               {Piece::Growth, {1060, 520, 100, 100}},    {Piece::Growth, {880, 1000, 100, 100}},
                               {Piece::Growth, {1040, 1240, 100, 100}},   {Piece::Growth, {560, 930, 100, 100}},
                               {Piece::Growth, {1230, 870, 100, 100}},    {Piece::Mountains, {700, 40, 330, 290}},
                               {Piece::Wood, {60, 60, 480, 300}},         {Piece::Wood, {1500, 760, 420, 360}},
                               {Piece::Lake, {1560, 120, 380, 260}},      {Piece::Mountains, {980, 1500, 420, 310}},
                               {Piece::Wood, {1420, 1420, 480, 340}},     {Piece::Wood, {420, 1660, 380, 260}}};
    // Each piece is told its place in the table. A new row in the middle would change the number
    // of all that follow, so it is gentler to add rows at the end.
    int number = 0;
    for (const Part& part : kParts) land::paint(brush, kSnowyLand, part.kind, part.area, number++);
    // The sun has set in the north-west, behind the mountains.
    brush.box(brush.all()).fill(0x2a2f66, 0.24f);
    // The warm light is strongest at {500, 300} and gone 1100 away, so the far south-east keeps
    // the blue laid just before.
    brush.circle({500, 300}, 1100).fillOut(0xff9a5a, 0xff9a5a, 0.38f, 0);
    siege(brush);
}

void footsteps(Brush& brush) {
    // Two dots, each in the middle of its half: a strip 100 wide gets them at 25 and 75. Their
    // radius follows the height alone.
    const float step = brush.width() / 2;
    for (const float x : steps(step / 2, brush.width(), step)) {
        brush.circle({x, brush.height() / 2}, brush.height() * 0.3f).fill(kGold.light).line(kRuby.dark, 2);
    }
}

}  // namespace scenery
