/*
 * Paints the town within its wall, with woods, a moat and hills around it, and leaves room for the
 * player's buildings, which aren't painted here. A Plan is found once: streets, river and wall are
 * laid, woods and houses are thrown with dice onto free ground, and both are sorted by their feet.
 * The town method at the end then paints it all from the back to the front, the far half of the
 * wall before the houses and the near half after them. Many places are told twice, in a table and
 * in a test or a painting step, so moving one often means moving another.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <random>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// The player's buildings, the gate last.
constexpr Site kSites[] = {{{665, 340}, 270}, {{268, 405}, 170}, {{395, 545}, 165}, {{430, 290}, 160},
                           {{740, 530}, 155}, {{576, 562}, 170}, {{770, 698}, 160}, {{150, 592}, 165},
                           {{240, 275}, 150}, {{300, 690}, 150}, {{492, 692}, 150}, {{1005, 500}, 150},
                           {{576, 778}, 170}};

/// The ground around a building, where nothing else grows.
Rect yardOf(const Site& site) {
    // A site's middle is that of the building's picture, while the yard lies around its foot, 0.27
    // sizes lower. For a size of 170 at {576, 562} it is 204 wide and 108.8 high, with its middle
    // at 607.9.
    const Point half{site.size * 0.6f, site.size * 0.32f};
    const Point middle = site.middle + Point{0, site.size * 0.27f};
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

/// The town hall stands above all others, on a hill.
constexpr Point kHill{665, 416};
// Half the width and half the height of the hill's top. The painted edge, the test for free ground
// and the steps all measure from it.
constexpr Size kHillReach{180, 66};
constexpr float kHillHeight = 24;
/// Trees and bushes around its top.
constexpr Thing kHillTrees[] = {
    {Thing::Oak, {505, 402}, 42},    {Thing::Poplar, {529, 386}, 44}, {Thing::Oak, {822, 392}, 44},
    {Thing::Poplar, {800, 378}, 46}, {Thing::Oak, {515, 436}, 30},    {Thing::Bush, {536, 452}, 18},
    {Thing::Bush, {552, 462}, 15},   {Thing::Oak, {828, 430}, 34},    {Thing::Bush, {806, 452}, 19},
    {Thing::Bush, {790, 463}, 15},   {Thing::Bush, {642, 488}, 15},   {Thing::Bush, {668, 490}, 17},
    {Thing::Bush, {700, 486}, 15},   {Thing::Poplar, {845, 412}, 34}};

/// They lead to the town hall from everywhere.
std::vector<Street> layStreets() {
    // The first two have to stay first, as settle lines them with poplars. Streets that meet share
    // a point, such as {576, 610} or {665, 468}; when one of them moves, the others need the same
    // change.
    return {
        {soften({{576, 1024}, {576, 850}, {576, 740}, {576, 610}}), 48},
        {soften({{576, 610}, {610, 540}, {665, 468}}), 44},
        {soften({{665, 468}, {600, 492}, {520, 480}, {470, 450}, {340, 478}, {200, 492}, {60, 470}}), 22},
        {soften({{470, 450}, {430, 405}, {340, 372}, {230, 345}, {130, 345}}), 18},
        {soften({{576, 610}, {470, 628}, {350, 622}, {230, 662}, {140, 690}, {40, 640}}), 26},
        {soften({{140, 690}, {250, 755}, {400, 765}, {576, 745}}), 16},
        {soften({{576, 610}, {660, 608}, {760, 608}, {850, 628}, {930, 690}, {1070, 680}}), 26},
        {soften({{665, 468}, {725, 447}, {800, 444}, {880, 480}, {940, 545}, {1020, 572}, {1120, 535}}), 22},
        {soften({{576, 745}, {720, 775}, {850, 762}}), 16},
        {soften({{712, 420}, {695, 445}, {665, 468}}), 30},
    };
}

/// From the lake to the moat, below both walls.
Street layRiver() {
    // It starts above the wall's upper edge and ends below the wall on the lower right. Only the
    // part within the wall is painted, so both ends may reach beyond it.
    return {soften({{975, 118},
                    {955, 190},
                    {925, 290},
                    {885, 370},
                    {866, 470},
                    {872, 560},
                    {892, 660},
                    {925, 750},
                    {948, 830}}),
            40};
}
/// Where streets cross it, and which way they go there.
constexpr std::pair<Point, Point> kBridges[] = {{{864, 470}, {0.93f, 0.37f}}, {{892, 659}, {0.79f, 0.61f}}};

/// The town wall, from the gate clockwise.
Line layWall() {
    // The numbers in kTowers count these pieces. Another number of pieces would put the towers
    // elsewhere.
    constexpr int kPieces = 64;
    Line line;
    for (int i = 0; i <= kPieces; ++i) {
        // Starts at a quarter turn, which is the lowest point because y grows downwards: {576,
        // 835}, where the gate is. The last corner falls on the first again, so neighbouring pairs
        // go all the way round without a special case.
        const float turn = static_cast<float>(i) * 2 * 3.14159f / kPieces + 3.14159f / 2;
        // A power below 1 pushes the corners outwards, which makes something between an ellipse
        // and a rectangle. An eighth of a turn gives 0.78 in place of 0.71, so that corner is 436
        // from the middle and not 396. The sign is taken off and put back because a negative
        // number has no such power.
        const auto round = [](float value) { return std::copysign(std::pow(std::abs(value), 0.72f), value); };
        line.push_back({576 + 560 * round(std::cos(turn)), 505 + 330 * round(std::sin(turn))});
    }
    return line;
}

/// Blocks of small houses fill the town, with lanes between them.
void buildBlocks(Settlers& settlers, Dice& dice) {
    constexpr float kSize = 54;
    constexpr Point kAlong{0.8f * kSize, -0.4f * kSize};
    constexpr Point kAcross{0.84f * kSize, 0.42f * kSize};
    for (int row = -20; row <= 20; ++row) {
        for (int column = -20; column <= 20; ++column) {
            // Trees and gardens have their share.
            if (dice.share() < 0.3f) continue;
            // Each pair of rows moves on by 0.16 of a step, which leaves a lane after every second
            // row: rows 0 and 1 get nothing, 2 and 3 get 0.16. It is rounded down and not cut off,
            // since -1 would otherwise join row 0 and break the pairs above the middle.
            const auto lanes = static_cast<float>(std::floor(row / 2.0f)) * 0.16f;
            const Point foot = Point{576, 505} + kAlong * static_cast<float>(column) +
                               kAcross * (static_cast<float>(row) + lanes) +
                               Point{dice.between(-3, 3), dice.between(-2, 2)};
            // The grid is larger than the town, so many of these feet lie outside; the test for
            // free ground given to the settlers is there for them.
            settlers.settle(
                {Thing::Cottage, foot, kSize * dice.between(0.94f, 1.08f), (column / 3 + row / 2) % 2 == 0});
        }
    }
}

/// Those who trade, work and play at a place of their own.
constexpr Thing kTraders[] = {
    {Thing::Stall, {474, 622}, 40}, {Thing::Cart, {232, 494}, 36},    {Thing::Cart, {806, 618}, 36},
    {Thing::Cart, {588, 884}, 42},  {Thing::Stall, {628, 724}, 38},   {Thing::Stall, {478, 574}, 42},
    {Thing::Cart, {700, 655}, 38},  {Thing::Cart, {342, 762}, 38},    {Thing::Mill, {920, 640}, 74},

    {Thing::Geese, {462, 532}, 40}, {Thing::Children, {674, 618}, 38}};
/// Between the market and the hall.
constexpr Point kPond{508, 520};

/// Land that is tilled until somebody builds there.
struct Field {
    // The order is that of kPlants, which is read with the crop as its index.
    enum Crop { Wheat, Vines, Cabbages, Lavender };
    Crop crop;
    Point middle;
    Point half;
};
constexpr Field kFields[] = {
    {Field::Vines, {236, 432}, {66, 22}},
    {Field::Cabbages, {318, 572}, {44, 16}},
    {Field::Lavender, {1010, 540}, {50, 18}},
};
/// What grows in rows: half the way between them, how large it is, and in which colours, from the ground to what is
/// ripe.
struct Plant {
    float step;
    float size;
    uint32_t shade;
    uint32_t leaves;
    uint32_t fruit;
};
// The first entry is empty, for wheat is painted as plain lines and doesn't look here.
constexpr Plant kPlants[] = {{},
                             {5.8f, 4.2f, 0x345f2a, 0x739f3c, 0x6a3a7c},
                             {4.6f, 3.3f, 0x3c6b2b, 0x9cc878, 0xd4ecb0},
                             {4.3f, 3.2f, 0x4d6a48, 0x8a7abc, 0xc4b2e6}};

bool isTilled(Point foot) {
    // The fields are tested as upright boxes with 10 units to spare, moved down by 4. Around the
    // vines a foot is refused up to 76 to either side, from 28 above the middle to 36 below it.
    return std::ranges::any_of(kFields, [foot](const Field& field) {
        const Point way = foot - field.middle;
        return std::abs(way.x) < field.half.x + 10 && std::abs(way.y - 4) < field.half.y + 10;
    });
}

std::vector<Thing> settle(std::vector<Street> ways, const Line& wall, Dice& dice) {
    // The list of ways is a copy, so river and bridges keep houses away here without becoming
    // streets that are paved or get lamps.
    ways.push_back(layRiver());
    for (const auto& [middle, way] : kBridges) ways.push_back({{middle - way * 34, middle, middle + way * 34}, 70});
    const auto isOnYard = [](Point foot, float room) {
        return std::any_of(std::begin(kSites), std::end(kSites), [&](const Site& site) {
            const Rect yard = yardOf(site);
            const Point way = foot - Point{0, room * 0.2f} - yard.origin() - Point{yard.width, yard.height} / 2;
            // Tests against an ellipse within the yard, not its whole rectangle, so that something
            // may still grow near the corners. Its half axes grow with what is to stand there: for
            // a yard of 204 by 108.8 and a room of 54 they are 123.6 and 65.2.
            return std::hypot(way.x / (yard.width / 2 + room * 0.4f), way.y / (yard.height / 2 + room * 0.2f)) < 1;
        });
    };
    const auto isGround = [&](Point foot, float room) {
        // All of this has to hold for a foot. Things rise upwards from it, so most tests look at a
        // point somewhat above, and need more distance the larger the thing is. The 30 units below
        // the foot keep things back from the near wall, which is painted later and stands 48 high.
        // The hill's ellipse is moved down by its height, because its slope ends there.
        return isInside(wall, foot - Point{0, room * 0.3f}, room * 0.5f + 10) && isInside(wall, foot + Point{0, 30}) &&
               distance(ways, foot - Point{0, room * 0.35f}) > room * 0.36f &&
               // Who walks there isn't seen on a crown or roof.
               distance(ways, foot - Point{0, room * 0.8f}) > 3 &&
               std::hypot(foot.x - kPond.x, (foot.y - room * 0.4f - kPond.y) * 1.4f) > 42 + room * 0.4f &&
               std::hypot((foot.x - kHill.x) / (kHillReach.width + room * 0.4f),
                          (foot.y - kHillHeight - room * 0.3f - kHill.y) / (kHillReach.height + room * 0.3f)) > 1 &&
               !isTilled(foot) && !isOnYard(foot, room);
    };
    Settlers settlers(dice, {20, 200, 1112, 630}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these two.
    settlers.things = {{Thing::Bakery, {262, 545}, 56}, {Thing::Bakery, {644, 690}, 56}};
    // Traders and the trees on the hill go straight into the list, without the test for free
    // ground; the hill would refuse its own trees.
    settlers.things.insert(settlers.things.end(), std::begin(kTraders), std::end(kTraders));
    settlers.things.insert(settlers.things.end(), std::begin(kHillTrees), std::end(kHillTrees));
    // From here on the order goes roughly from what needs much room to what needs little: orchards
    // and flowers of 84 to 96, cottages around 54, then trees and at last bushes of 11 to 18. The
    // steps share one set of dice, so a change to one also changes those after it.
    settlers.line({ways[0], ways[1]}, Thing::Poplar, 34, 8);
    for (const Thing::Kind kind : {Thing::Orchard, Thing::Flowers}) settlers.scatter(kind, 5, 84, 96);
    buildBlocks(settlers, dice);
    settlers.scatter(Thing::Oak, 500, 34, 54);
    settlers.scatter(Thing::Poplar, 300, 30, 46);
    settlers.scatter(Thing::Oak, 500, 20, 28);
    settlers.scatter(Thing::Bush, 900, 11, 18);
    return settlers.things;
}

/// A stretch of the wall between two places, as high as the gate's.
constexpr Point kWallUp{0, -48};
void rampart(Brush& brush, Point from, Point to, bool isFar) {
    if (!brush.reaches({std::min(from.x, to.x) - 10, std::min(from.y, to.y) - 60, 120, 120})) return;
    const Point way = to - from;
    // The walkway lies on the town's side of the wall. On the far wall that is down the picture,
    // over the face we see, and on the near one it is up, behind the upper edge.
    const Point back{0, isFar ? 13.0f : -12.0f};
    // Where the wall turns away from the light it is darker.
    const float turned = std::clamp((from.x - 576) / 560, 0.0f, 1.0f) * (isFar ? 0.1f : 0.45f);
    brush.polygon({from, to, to + kWallUp, from + kWallUp})
        .fillDown(mixed(0xe2d2b0, kStone.dark, turned), mixed(0xa8967e, kStone.dark, turned));
    for (int row = 1; row < 6; ++row) {
        const float share = static_cast<float>(row) / 6;
        brush.path({from + kWallUp * share, to + kWallUp * share}).line(kStone.dark, 0.9f, 0.4f);
        for (const float along : {0.1f, 0.35f, 0.6f, 0.85f}) {
            // Six courses are 8 units high each, and a joint goes from its line down to the next.
            // Even rows move by 0.12 of the piece; the last joint then is at 0.97 and still within
            // it.
            const Point joint = from + way * (along + (row % 2 == 0 ? 0.12f : 0)) + kWallUp * share;
            brush.path({joint, joint - kWallUp / 6}).line(kStone.dark, 0.8f, 0.35f);
        }
    }
    brush.polygon({from, to, to + kWallUp * 0.14f, from + kWallUp * 0.14f}).fill(0x3c4a24, 0.35f);
    brush.polygon({from + kWallUp, to + kWallUp, to + kWallUp + back, from + kWallUp + back})
        .fill(0xe8dcc0)
        .line(0xe8dcc0, 0.6f);
    for (const Point edge : {kWallUp, kWallUp + back})
        brush.path({from + edge, to + edge}).line(kStone.dark, 0.9f, 0.7f);
    const int teeth = std::max(1, static_cast<int>(way.length() / 13));
    for (int i = 0; i < teeth; ++i) {
        // The teeth stand in the middle of equal shares, so the gaps also fit where two pieces
        // meet. A length of 60 gives four of them, 15 apart.
        const Point at = from + way * ((static_cast<float>(i) + 0.5f) / static_cast<float>(teeth)) + kWallUp;
        brush.box({at.x - 3.8f, at.y - 7, 7.6f, 9}).shade(kStone, 1);
    }
}

void turret(Brush& brush, Point foot) {
    if (!brush.reaches({foot.x - 40, foot.y - 110, 80, 130})) return;
    brush.ellipse(foot + Point{14, 5}, 26, 9).fill(0x1b2140, 0.25f);
    // The parts are stacked by hand: the shaft starts 4 below the foot and is 58 high, so it ends
    // 54 above it. There the upper storey begins, and 8 higher, at 62, the roof. Whoever changes
    // one height has to move all that stands above.
    masonry::tower(brush, foot + Point{0, 4}, 17, 58, kStone);
    masonry::crown(brush, foot - Point{0, 52}, 17, kStone);
    masonry::tower(brush, foot - Point{0, 54}, 10, 8, kStone);
    masonry::cone(brush, foot - Point{0, 62}, 15, 24, kSlate);
    brush.box({foot.x - 2.5f, foot.y - 36, 5, 12}, 2.5f).fill(0x2a1c12);
}

/// Ivy climbs the side that visitors see, and cloths hang there.
void dress(Brush& brush, Point foot, size_t number) {
    if (!brush.reaches({foot.x - 30, foot.y - 50, 60, 60})) return;
    // Of three neighbouring numbers the first gets a cloth, the second ivy and the third nothing.
    // On the far wall the numbers go in steps of three, which leaves the cloths only.
    if (number % 3 == 0) {
        brush.box({foot.x - 6, foot.y - 33, 14, 22}).fill(0x1b2140, 0.25f);
        brush
            .polygon({foot + Point{-7, -34}, foot + Point{7, -34}, foot + Point{7, -14}, foot + Point{0, -9},
                      foot + Point{-7, -14}})
            .shade(kSapphire, 1);
        brush.path({foot + Point{-8, -34}, foot + Point{8, -34}}).line(kGold.middle, 2);
        brush.star(foot - Point{0, 23}, 4, 4.2f, 1.8f).fill(kGold.light);
    } else if (number % 3 == 1) {
        for (const auto& [color, size, shift] :
             {std::tuple{0x2f5434u, 3.0f, 0.6f}, {0x5d8a3eu, 2.2f, 0.0f}, {0x9aba58u, 1.1f, -0.7f}}) {
            brush
                .gather([&] {
                    for (int i = 0; i < 40; ++i) {
                        // Turning by 2.4, a little more than a third of a circle, keeps leaves
                        // from standing in columns. The radius shrinks from 17 to about 3 on the
                        // way up. All three layers use the same turns, so each light leaf sits on
                        // a darker and larger one, moved a bit to the upper left.
                        const float turn = static_cast<float>(i) * 2.4f + static_cast<float>(number);
                        const float up = static_cast<float>(i) * 0.85f;
                        brush.circle(foot + Point{std::cos(turn) * (17 - up * 0.42f) + shift, shift - up}, size);
                    }
                })
                .fill(color);
        }
    }
}

/// The corners of the wall with a tower; none hides a building.
constexpr size_t kTowers[] = {2, 7, 13, 18, 22, 28, 34, 40, 46, 53, 59};

void fortify(Brush& brush, const Line& wall, bool isFar) {
    std::vector<std::pair<Point, Point>> pieces;
    for (size_t i = 0; i + 1 < wall.size(); ++i) {
        // A piece is far when its middle lies above 505, the middle of the town; the sum of both
        // ends is compared with twice that. The calls for far and near thus share out the pieces
        // with none left over or painted twice.
        if ((wall[i].y + wall[i + 1].y < 1010) == isFar) pieces.emplace_back(wall[i], wall[i + 1]);
    }
    // Sorted by height in the picture, so that nearer pieces cover farther ones. The towers are
    // sorted in the same way and come last, over the joints between the pieces.
    std::sort(pieces.begin(), pieces.end(), [](const auto& one, const auto& other) {
        return one.first.y + one.second.y < other.first.y + other.second.y;
    });
    for (const auto& [from, to] : pieces) rampart(brush, from, to, isFar);
    // Only cloths hang on the far side, where houses hide its foot.
    for (size_t i = 0; i < pieces.size(); i += isFar ? 3 : 1) dress(brush, (pieces[i].first + pieces[i].second) / 2, i);
    std::vector<Point> towers;
    for (const size_t i : kTowers) {
        if ((wall[i].y < 505) == isFar) towers.push_back(wall[i]);
    }
    std::sort(towers.begin(), towers.end(), [](Point one, Point other) { return one.y < other.y; });
    for (const Point& at : towers) turret(brush, at);
}

/// A way in, as long as there is no gate.
void breach(Brush& brush) {
    // Lies around {576, 835}, the corner where the wall begins, and meets the road that digMoat
    // lays across the water.
    brush.box({548, 797, 56, 41}, 2).shade(kStone, 1.4f);
    brush.curve({{556, 838}, {556, 838}, {556, 816}, {576, 803}, {596, 816}, {596, 838}, {596, 838}})
        .fillDown(0x1a110a, 0x4a3826)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    for (const float x : {552.0f, 592.0f}) brush.box({x, 812, 8, 27}, 1).shade(kWood, 1.2f);
}

/// Where the sky ends, and the hills begin.
constexpr float kHorizon = 96;

/// Trees around the wall and its moat, the smaller the farther away; the road to the gate stays open.
std::vector<Thing> growWoods(const Line& wall, const Street& river, Dice& dice) {
    std::vector<Thing> trees;
    for (int i = 0; i < 2600; ++i) {
        // Most tries go to the distance, where they stand closer.
        const Point foot{dice.between(-20, 1172), kHorizon + 12 + 960 * std::pow(dice.share(), 1.7f)};
        const float size = std::clamp(18 + (foot.y - kHorizon) * 0.17f, 18.0f, 72.0f) * dice.between(0.88f, 1.12f);
        // Trees below the middle stand before the wall and would hide it. They reach at most 72 *
        // 1.12, about 81 units, so 84 keeps their crowns off it. Those behind may come close, as
        // the wall is painted over them.
        const float clearing = foot.y > 505 ? 84 : 8 + size * 0.4f;
        const auto isNear = [&](Point at) { return (at - foot).length() < clearing; };
        const auto isCrowded = [&](const Thing& other) {
            // Distances up and down count 1.6 times, because the ground is seen at a slant. Two
            // trees may stand closer one behind the other than side by side.
            return std::hypot(other.foot.x - foot.x, (other.foot.y - foot.y) * 1.6f) < size * 0.5f;
        };
        if (std::abs(foot.x - 576) < 60 || distance({river}, foot - Point{0, 20}) < 16 || isInside(wall, foot, 0) ||
            std::any_of(wall.begin(), wall.end(), isNear) || std::any_of(trees.begin(), trees.end(), isCrowded)) {
            continue;
        }
        trees.push_back({dice.share() < 0.8f ? Thing::Oak : Thing::Poplar, foot, size});
    }
    return trees;
}

/// Where everything lies; found once.
struct Plan {
    // These are set up from top to bottom: the woods need wall, river and dice, and the town needs
    // streets, wall and the dice as the woods have left them. Another order would read what isn't
    // there yet, or settle another town.
    Dice dice{11};
    std::vector<Street> streets = layStreets();
    Street river = layRiver();
    Line wall = layWall();
    std::vector<Thing> woods = growWoods(wall, river, dice);
    std::vector<Thing> town = settle(streets, wall, dice);

    Plan() {
        // Sorted by the feet, so that painting the list from its start lets what is nearer cover
        // what is behind it.
        for (auto* things : {&woods, &town}) {
            std::sort(things->begin(), things->end(),
                      [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
        }
    }
};

/// Trodden by many feet, with grass where nobody walks.
void layGround(Brush& brush, const Line& wall, Dice& dice) {
    // Only lays the outline down; everything in the step below is cut off at the wall.
    brush.polygon(wall);
    brush.inside([&] {
        land::relief(brush, land::climateOf(2), {0, 160, 1152, 690});
        for (int i = 0; i < 80; ++i) {
            constexpr uint32_t kPatches[] = {0x4f8038, 0x86a84a, 0xa9b654, 0xc4b068};
            const float size = dice.between(40, 110);
            const uint32_t patch = dice.pick(kPatches);
            brush.ellipse({dice.between(0, 1152), dice.between(170, 840)}, size, size * 0.4f)
                .fillOut(patch, patch, 0.45f, 0);
        }
        // The wall's shadow lies on the first houses.
        Line shade(wall);
        // Moves the whole ring to the lower right, away from the light, so that on the left and at
        // the top the shadow falls into the town.
        for (Point& at : shade) at = at + Point{16, 12};
        brush.path(shade).line(0x14283c, 46, 0.34f);
    });
}

void till(Brush& brush, const Field& field) {
    if (!brush.reaches({field.middle.x - 100, field.middle.y - 50, 200, 100})) return;
    // From places in the field, -1 to 1 each way, to the picture. The field is tilted a little:
    // its right end lies 0.12 half heights above its middle, 2.64 units for the vines, and the
    // rows made with it tilt along.
    const auto at = [&field](float x, float y) {
        return field.middle + Point{field.half.x * (x + y * 0.12f), field.half.y * (y - x * 0.12f)};
    };
    const auto lie = [&]() -> Brush& {
        return brush.curve({at(-1, -0.7f), at(-0.86f, -1), at(0, -1.04f), at(0.86f, -1), at(1, -0.7f), at(1, 0.7f),
                            at(0.86f, 1), at(0, 1.04f), at(-0.86f, 1), at(-1, 0.7f)});
    };
    const bool isWheat = field.crop == Field::Wheat;
    lie().line(0x4d7f2e, 5, 0.5f).fillDown(isWheat ? 0xe9d877 : 0xc3a86c, isWheat ? 0xd3b450 : 0xa98a52);
    // The first row lies one step within the upper edge and the others two steps apart, all in
    // shares of half the height. Vines with a step of 5.8 in a half height of 22 get rows at about
    // -0.74, -0.21, 0.32 and 0.85.
    const auto rows = [&field](float step) { return steps(step / field.half.y - 1, 1, 2 * step / field.half.y); };
    if (isWheat) {
        return brush.inside([&] {
            for (const float y : rows(2.2f)) brush.path({at(-1, y), at(1, y)}).line(0xa98230, 1.1f, 0.45f);
        });
    }
    const Plant& plant = kPlants[field.crop];
    // Plants stand 1.5 sizes apart but are two sizes wide, so they close up to a hedge.
    const std::vector<float> places = steps(-0.9f, 0.92f, 1.5f * plant.size / field.half.x);
    for (const float y : rows(plant.step)) {
        const auto grow = [&](Point shift, float size, uint32_t color) {
            brush
                .gather([&] {
                    for (const float x : places) brush.ellipse(at(x, y) + shift * plant.size, size, size * 0.85f);
                })
                .fill(color);
        };
        brush.path({at(-0.92f, y), at(0.94f, y)}).line(0x3a2f20, plant.size, 0.3f);
        // Three layers from the ground up, each smaller than the one below. The shifts are shares
        // of the plant's size, so small plants keep the same look.
        grow({0, -0.6f}, plant.size, plant.shade);
        grow({-0.15f, -0.85f}, plant.size * 0.7f, plant.leaves);
        grow({0.3f, -0.6f}, plant.size * 0.28f, plant.fruit);
    }
}

/// The paved squares around the fountain and before the town hall.
void adorn(Brush& brush) {
    for (const auto& [middle, reach] : {std::pair{Point{576, 606}, 112.0f}}) {
        brush.ellipse(middle, reach + 3, reach * 0.46f + 3).fill(0x8a6238, 0.55f);
        brush.ellipse(middle, reach, reach * 0.46f).fillDown(0xe9d3a2, 0xcda874);
        for (const float ring : {0.55f, 0.8f})
            brush.ellipse(middle, reach * ring, reach * ring * 0.46f).line(0xb89258, 1.4f, 0.55f);
    }
    // Flower beds border both.
    constexpr std::array<uint32_t, 4> kBeds{0xe8506a, 0xffd24a, 0xf7f3ff, 0x9a6ae0};
    for (const Point bed : {Point{662, 566}, Point{500, 652}, Point{632, 764}}) {
        if (!brush.reaches({bed.x - 30, bed.y - 20, 60, 40})) continue;
        brush.ellipse(bed + Point{2, 3}, 23, 9).fill(0x16302a, 0.25f);
        brush.ellipse(bed, 22, 8.5f).fillDown(0x7cb548, 0x3f7a30).line(0xf3e3b8, 2.2f);
        for (size_t color = 0; color < kBeds.size(); ++color) {
            brush
                .gather([&] {
                    // Each colour takes every fourth of the 28 flowers, seven in all, so that they
                    // can be filled together.
                    for (size_t i = color; i < 28; i += kBeds.size()) {
                        const float turn = static_cast<float>(i) * 2.4f;
                        // The root spreads the flowers evenly over the bed, which would otherwise
                        // be crowded in its middle. The outermost comes to 0.84 of 20 units, and
                        // with its own size stays within the 22 of the bed's width.
                        const float way = std::sqrt(static_cast<float>(i) / 28) * 0.86f;
                        brush.circle(bed + Point{std::cos(turn) * way * 20, std::sin(turn) * way * 7 - 1.5f}, 1.9f);
                    }
                })
                .fill(kBeds[color]);
        }
    }
}

void fillPond(Brush& brush) {
    // This outer rim of 42 is the same number that the test for free ground keeps clear around the
    // pond.
    brush.ellipse(kPond, 42, 19).fill(0x3f4a24, 0.3f);
    brush.ellipse(kPond, 38, 16.5f).fill(0xdcb978);
    brush.ellipse(kPond + Point{0, 1}, 33, 13).fillDown(0x2f6f92, 0x5fb0c8).line(0x1f4a62, 1.4f);
    brush.ellipse(kPond + Point{-10, -2}, 12, 3).fill(0xffffff, 0.35f);
    for (const Point leaf : {Point{12, 5}, Point{18, 2}, Point{4, 8}}) {
        brush.ellipse(kPond + leaf, 3.6f, 1.8f).fill(0x6b9a45).line(0x2f5433, 0.7f);
        brush.circle(kPond + leaf - Point{0, 1}, 1.2f).fill(0xffc4d8);
    }
}

/// The edge of the town hall's hill, from the right over the front; so much larger than it is.
Line hillEdge(float size, Point shift = {}) {
    Line line;
    for (const float turn : steps(0, 6.2832f, 0.0873f)) {
        // The waves have whole numbers of turns, 5 and 9, so the edge meets itself without a jump.
        // They change the size by at most 0.06, and stay in the same places for all sizes, which
        // lets the larger edges follow the smaller.
        const float way = size * (1 + 0.035f * std::sin(turn * 5 + 1) + 0.025f * std::sin(turn * 9));
        line.push_back(kHill + shift +
                       Point{std::cos(turn) * kHillReach.width, std::sin(turn) * kHillReach.height} * way);
    }
    return line;
}

/// Boulders lie where the hill is steep, light on their left.
void strewBoulders(Brush& brush) {
    const Line edge = hillEdge(1.03f, {0, kHillHeight * 0.5f});
    // Dice of its own, so the boulders lie the same each time and don't change what others throw.
    Dice dice(5);
    // The edge starts at the right and goes over the front first, so the first half of its points
    // is the side we see.
    for (size_t i = 1; i < edge.size() / 2; ++i) {
        if (dice.share() < 0.45f) continue;
        const float size = dice.between(4, 9);
        const Point at = edge[i] + Point{dice.between(-4, 4), dice.between(-6, 10)};
        brush.ellipse(at + Point{size * 0.4f, 0}, size * 1.3f, size * 0.5f).fill(0x22304a, 0.35f);
        brush
            .curve({at + Point{-size, 0}, at + Point{-size * 0.7f, -size * 0.7f}, at + Point{0, -size},
                    at + Point{size * 0.8f, -size * 0.5f}, at + Point{size, size * 0.1f}, at + Point{0, size * 0.3f}})
            .fillAlong(at - Point{size, size}, 0xe2d2b4, at + Point{size * 0.8f, 0}, 0x6f6878);
    }
}

/// Broad steps down to the town.
void cutSteps(Brush& brush) {
    const Point top = kHill + Point{-66, kHillReach.height * 0.86f};
    for (int step = 0; step < 9; ++step) {
        const auto share = static_cast<float>(step);
        // The steps go down 4.4 each and also to the left, but by less and less, which bends the
        // stair. The ninth is 16 to the left and 35.2 below the first, and its half width has
        // grown from 22 to 34.
        const Point at = top + Point{-3.2f + 0.15f * share, 4.4f} * share;
        const float half = 22 + share * 1.5f;
        // First the front of the step, then its lighter top over the upper part of it. Each lower
        // step is painted over the one before.
        brush.polygon({at + Point{-half, -3}, at + Point{half, 3}, at + Point{half, 8}, at + Point{-half, 2}})
            .fill(0x8f7a68);
        brush.polygon({at + Point{-half, -3}, at + Point{half, 3}, at + Point{half - 2, 6}, at + Point{-half - 2, 0}})
            .fill(mixed(0xfff0cc, 0xcdb08a, share / 12));
    }
}

/// The town hall stands on a green hill with a paved court.
void raiseHill(Brush& brush) {
    if (!brush.reaches({kHill.x - 280, kHill.y - 130, 640, 320})) return;
    const Point down{0, kHillHeight};
    brush.soft(14, [&] { brush.polygon(hillEdge(1.05f, down + Point{50, 20})).fill(0x1c2450, 0.5f); });
    // The slope is the same edge, a tenth larger and lowered by the hill's height. The top is laid
    // over it, and what remains visible below looks steep.
    brush.polygon(hillEdge(1.1f, down + Point{0, 3}))
        .fillAlong(kHill - Point{kHillReach.width, 0}, 0x8da04a, kHill + Point{kHillReach.width, 0}, 0x2f5044);
    brush.polygon(hillEdge(1))
        .fillAlong(kHill - Point{kHillReach.width, 40}, 0xcfd06e, kHill + Point{kHillReach.width, 40}, 0x5f8a4c);
    brush.inside([&] {
        brush.ellipse(kHill + Point{0, 6}, 150, 62).fillOut(0xead0a0, 0xd8bc86, 1, 0.15f);
        for (int i = 0; i < 120; ++i) {
            const float turn = static_cast<float>(i) * 2.4f;
            const Point way{std::cos(turn) * 140, std::sin(turn) * 56};
            brush.ellipse(kHill + way * std::sqrt(static_cast<float>(i) / 120), 3, 1.4f)
                .fill(i % 2 == 0 ? 0x9a7a54 : 0xfff2d4, 0.35f);
        }
    });
    strewBoulders(brush);
    cutSteps(brush);
}

void digMoat(Brush& brush, const Line& wall) {
    Line moat;
    for (const Point& at : wall) {
        // It comes from beyond the edges.
        const float out = 0.035f + std::max(0.0f, 640 - at.y) * 0.0009f;
        if (at.y > 500) moat.push_back(at + Point{(at.x - 576) * out, 26});
    }
    // One line in several widths, the broadest first: grass, sand, dark and light water. The
    // wall's upper corners are left out, so the line also runs straight across the town between
    // its two ends. layGround covers that later, so the moat has to be dug before it.
    brush.path(moat).line(0x4c6a35, 64, 0.8f).line(0xa89a6c, 54).line(0x2c5f7d, 46).line(0x3f86a6, 34);
    brush.path(moat).line(0x8cc9dc, 8, 0.45f);
    // The road to the gate.
    brush.box({551, 834, 50, 56}).fillDown(0xc7b48d, 0xdfd0ae);
    for (const float y : steps(838, 890, 7)) brush.path({{551, y}, {601, y}}).line(kCobbles.dark, 1, 0.5f);
    for (const float x : {548.0f, 604.0f}) {
        brush.box({x - 4, 832, 8, 60}, 2).shade(kStone, 1.2f);
        for (const float y : {836.0f, 888.0f}) brush.box({x - 5.5f, y - 8, 11, 14}, 2).shade(kStone, 1.2f);
    }
}

void flood(Brush& brush, const Street& river) {
    const float width = river.width;
    const auto aside = [&river](float x) {
        Line line(river.line);
        for (Point& at : line) at.x += x;
        return line;
    };
    brush.path(river.line).line(0x24401f, width + 24, 0.5f).line(0xd8c494, width + 8).line(0x2f6a84, width);
    // The bank on the left shades the water, and the sun glitters on the rest.
    brush.path(aside(width * 0.1f)).line(0x58a2b4, width * 0.76f).line(0x9fd2cc, width * 0.4f, 0.6f);
    brush.path(aside(-width * 0.42f)).line(0x1c3c56, width * 0.2f, 0.4f);
    brush
        .gather([&] {
            for (size_t i = 0; i < river.line.size(); ++i) {
                const float turn = static_cast<float>(i) * 2.4f;
                // One glint for each point of the river's line. The sines scatter them over a
                // third of the width to either side, without dice and thus the same each time.
                const Point at = river.line[i] + Point{width * 0.34f * std::sin(turn), 6 * std::cos(turn * 1.7f)};
                const float half = 3 + 3 * std::abs(std::sin(turn * 3));
                brush.path({at - Point{half, 0}, at + Point{half, 0}});
            }
        })
        .line(0xf4ffff, 1.5f, 0.8f);
}

/// Its road lies on an arch between two low walls.
void bridge(Brush& brush, Point middle, Point way) {
    if (!brush.reaches({middle.x - 60, middle.y - 50, 120, 100})) return;
    constexpr float kHalf = 36;
    // A line along the bridge, moved down by aside and lifted in its middle by up. Shadow, side,
    // road and both walls are such lines, painted from below to above, so the road covers the
    // upper part of its side. The way has to be about one unit long, as it is multiplied by the
    // half length.
    const auto rail = [&](float aside, float up) {
        const Point from = middle - way * kHalf + Point{0, aside};
        const Point to = middle + way * kHalf + Point{0, aside};
        return std::vector<Point>{from, middle + Point{0, aside - up}, to};
    };
    brush.bend(rail(26, 2)).line(0x173a4a, 12, 0.35f);
    brush.bend(rail(15, 8)).line(kStone.dark, 15).line(kStone.middle, 12);
    brush.ellipse(middle + Point{0, 21}, 17, 9).fillDown(0x1c3f50, 0x2f7391);
    brush.bend(rail(0, 8)).line(kStone.dark, 33).line(0xdfbf85, 29).line(0xf3ddaa, 16, 0.6f);
    for (const float aside : {-14.0f, 15.0f}) brush.bend(rail(aside, 10)).line(kStone.dark, 6).line(kStone.light, 3.6f);
}

/// Where the player builds, the ground lies in the sun, and darkens towards the building's foot.
void prepare(Brush& brush, const Site& site) {
    const Rect yard = yardOf(site);
    const Point middle{yard.x + yard.width / 2, yard.y + yard.height / 2};
    if (!brush.reaches({middle.x - site.size, middle.y - site.size, 2 * site.size, 2 * site.size})) return;
    brush.ellipse(middle - Point{site.size * 0.12f, site.size * 0.05f}, site.size * 0.86f, site.size * 0.5f)
        .fillOut(0xffe9a0, 0xffe9a0, 0.22f, 0);
    // Its long shadow falls away from the low sun.
    const auto at = [&](float x, float y) { return middle + Point{x, y} * site.size; };
    brush.soft(site.size * 0.05f, [&] {
        // The shadow starts behind the building's foot and ends about one size to the right,
        // fading from 0.6 to 0.16. It also falls on small things already painted there.
        brush
            .curve(
                {at(-0.3f, 0.06f), at(0.1f, -0.16f), at(0.6f, -0.08f), at(1.05f, 0.14f), at(0.7f, 0.3f), at(0, 0.24f)})
            .fillAlong(at(0, 0), 0x1c2450, at(1.05f, 0.14f), 0x1c2450, 0.6f, 0.16f);
    });
}

/// Lamps burn along the streets already, but not where the player builds, nor behind the wall.
void lightLamps(Brush& brush, const Plan& plan) {
    // An odd number, so that the lamps' places go from odd to even and back: 3, 10, 17. The side
    // is chosen by that, and an even step would put them all on one.
    constexpr size_t kStep = 7;
    const auto isFree = [&plan](Point foot) {
        return isInside(plan.wall, foot + Point{0, 84}) && std::ranges::none_of(kSites, [foot](const Site& site) {
                   const Point way = foot - site.middle;
                   // An ellipse around the building's foot: for a size of 170 it reaches 93.5 to
                   // each side, and about 58 up and down from a point 32 below the site's middle.
                   return std::hypot(way.x, 1.6f * way.y - 0.3f * site.size) < 0.55f * site.size;
               });
    };
    for (const Street& street : plan.streets) {
        for (size_t i = kStep / 2; i + 1 < street.line.size(); i += kStep) {
            const Point along = street.line[i + 1] - street.line[i];
            // Across the street, flattened to 0.62 up and down for the slanted view, and 3 units
            // beyond its edge. It divides by the distance to the next point, so two neighbouring
            // points of a street must not be the same.
            const Point aside = Point{-along.y, along.x * 0.62f} * ((street.width / 2 + 3) / along.length());
            const Point foot = street.line[i] + (i % 2 == 0 ? aside : Point{} - aside);
            if (!brush.reaches({foot.x - 30, foot.y - 40, 60, 60}) || !isFree(foot)) continue;
            const Point lamp = foot - Point{0, 15};
            brush.ellipse(foot + Point{0, 1}, 26, 13).fillOut(0xffc85a, 0xffa030, 0.6f, 0);
            brush.path({foot, lamp}).line(0x241814, 2.2f);
            brush.circle(lamp, 11).fillOut(0xffe9a0, 0xffb040, 0.85f, 0);
            brush.box({lamp.x - 2.2f, lamp.y - 3, 4.4f, 6}, 1).fill(0xfffbe0).line(0x241814, 1);
        }
    }
}

/// Ridges that rise and fall, down to the horizon.
void raiseRidge(Brush& brush, float top, float rise, float wave, uint32_t high, uint32_t low) {
    Line line{{brush.width() + 10, kHorizon + 30}, {-10, kHorizon + 30}};
    for (const float x : steps(-10, brush.width() + 10, 8)) {
        // Three waves of different lengths, which together reach at most 0.96 of the rise. The top
        // also shifts the first one, so ridges of different height don't run alike.
        const float up = std::abs(std::sin(x / wave + top)) * 0.6f + std::abs(std::sin(x / wave * 2.7f + 1)) * 0.3f +
                         std::sin(x / wave * 7.3f) * 0.06f;
        line.push_back({x, top - up * rise});
    }
    line.push_back({brush.width() + 10, top});
    brush.polygon(line).fillAlong({0, top - rise}, high, {0, kHorizon + 12}, low);
}

/// The sky of a golden evening, with mountains and a lake far behind the town. Its upper edge has a single colour, so
/// that the sky can go on there.
void openDistance(Brush& brush) {
    const float width = brush.width();
    if (!brush.reaches({0, 0, width, kHorizon + 40})) return;
    brush.box({0, 0, width, kHorizon + 4}).fillAlong({0, 0}, 0x7aa8e0, {0, kHorizon}, 0xffdca2);
    brush.ellipse({520, kHorizon}, 560, 92).fillOut(0xfff3c4, 0xffd890, 0.9f, 0);
    brush.soft(3, [&] {
        for (const auto& [x, y, reach] : {std::tuple{150.0f, 34.0f, 60.0f},
                                          {430.0f, 24.0f, 74.0f},
                                          {640.0f, 42.0f, 54.0f},
                                          {842.0f, 26.0f, 80.0f},
                                          {1060.0f, 40.0f, 62.0f}}) {
            for (const auto& [aside, up, size] :
                 {std::tuple{-0.5f, 0.0f, 0.5f}, {0.45f, 0.5f, 0.55f}, {0.0f, 4.0f, 0.42f}, {-0.2f, -3.0f, 0.8f}})
                brush.ellipse({x + reach * aside, y - up}, reach * size, reach * size * 0.16f)
                    .fillDown(0xfff8ec, 0xf2b8a0, 0.75f);
        }
    });
    // From the farthest to the nearest: each lies lower, rises less and is greener than the one
    // before, and covers its foot.
    raiseRidge(brush, kHorizon, 62, 120, 0xa9b4dc, 0xf0d4c4);
    raiseRidge(brush, kHorizon + 4, 34, 74, 0x98aec4, 0xe4d6b4);
    raiseRidge(brush, kHorizon + 10, 17, 150, 0xa4bc94, 0xc8cc94);
    brush.ellipse({985, kHorizon + 16}, 96, 8).fillDown(0xfff0cc, 0x8fc0d8);
}

/// The river leaves the town below the wall.
void sluice(Brush& brush, Point at) {
    brush
        .curve({at + Point{-24, 3}, at + Point{-24, 3}, at + Point{-22, -14}, at + Point{0, -25}, at + Point{22, -14},
                at + Point{24, 3}, at + Point{24, 3}})
        .fillDown(0x10222c, 0x2f7391)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    for (const float x : {-12.0f, 0.0f, 12.0f})
        brush.path({at + Point{x, 2}, at + Point{x, -21 + std::abs(x) * 0.4f}}).line(kIron.dark, 1.8f);
}

}  // namespace

// The order matters throughout. Far things come first, and whatever lies flat on the ground, such
// as fields, water, paving and shadows, comes before the houses.
void town(Brush& brush) {
    // Found on the first call and kept. Nothing in it depends on the brush, so each later picture
    // shows the same town at no further cost.
    static const Plan plan;
    // Thrown anew for each picture and apart from the plan's dice, so that ground and paving look
    // the same whenever the town is painted.
    Dice dice(11);
    brush.box(brush.all()).fillDown(0x9ab86a, 0x62964a);
    openDistance(brush);
    digMoat(brush, plan.wall);
    for (const Thing& tree : plan.woods) paint(brush, tree);
    // The woods lie in a haze, thicker with the distance.
    const auto lieInHaze = [&brush](float deep, float opacity) {
        constexpr uint32_t kHaze = 0xf4dcb4;
        brush.box({0, kHorizon - 16, brush.width(), 28})
            .fillAlong({0, kHorizon - 16}, kHaze, {0, kHorizon + 12}, kHaze, 0, opacity);
        brush.box({0, kHorizon + 12, brush.width(), deep})
            .fillAlong({0, kHorizon + 12}, kHaze, {0, kHorizon + deep}, kHaze, opacity, 0);
    };
    lieInHaze(240, 0.5f);
    layGround(brush, plan.wall, dice);
    for (const Field& field : kFields) till(brush, field);
    // Cut off at the wall, since the river's line is longer than its way through the town.
    brush.polygon(plan.wall).inside([&] { flood(brush, plan.river); });
    fortify(brush, plan.wall, true);
    lieInHaze(100, 0.16f);
    pave(brush, plan.streets, dice);
    adorn(brush);
    for (const auto& [middle, way] : kBridges) bridge(brush, middle, way);
    fillPond(brush);
    tread(brush, plan.town);
    throwShadows(brush, plan.town);
    // The hill comes after the paving and covers the ends of the streets that lead to it; its
    // steps take over from there. Its own trees are in the town's list and follow below.
    raiseHill(brush);
    // The small ones keep still beside what the player builds, and fade with the distance.
    brush.lit([&] { std::ranges::for_each(plan.town, [&](const Thing& thing) { paint(brush, thing); }); },
              [&] {
                  brush.box(brush.all()).fillAlong({0, 170}, 0xf2dcb8, {0, 380}, 0xf2dcb8, 0.24f, 0);
                  brush.box(brush.all()).fillAlong({350, 200}, 0xffd08a, {900, 900}, 0x30306c, 0.04f, 0.16f);
              });
    for (const Site& site : kSites) prepare(brush, site);
    // The near wall covers the feet of what stands right behind it. The river's arch and the way
    // in are painted onto it, so they have to wait until now. The arch stands at {946, 792}, where
    // the river's line crosses the wall.
    fortify(brush, plan.wall, false);
    sluice(brush, {946, 792});
    breach(brush);
    shine(brush, {645, 430});
    // Lamps come last, so that nothing covers their glow.
    lightLamps(brush, plan);
}

}  // namespace scenery
