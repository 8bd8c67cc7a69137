#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Shared.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Masonry.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/town/HillWall.h"
#include "sandbox/painter/town/Settlement.h"
#include "sandbox/painter/town/TownGround.h"
#include "sandbox/painter/town/TownWall.h"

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
    const Point half{site.size * 0.6f, site.size * 0.32f};
    const Point middle = site.middle + Point{0, site.size * 0.27f};
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

/// The town hall stands above all others, on a hill.
constexpr Point kHill{665, 416};
constexpr Size kHillReach{180, 66};
constexpr float kHillHeight = 24;
/// What differs while the town grows.
struct Age {
    /// Of all houses, so many stand.
    float built;
    /// Of its streets, from the main one on: where stones lie, and where lamps burn.
    size_t pavedStreets;
    size_t litStreets;
};
constexpr std::array<Age, kGrownTown + 1> kAges{
    {{0.12f, 0, 0}, {0.3f, 0, 2}, {0.5f, 3, 5}, {0.74f, 7, 7}, {0.78f, 11, 11}}};
bool hasGreatWall(int growth) {
    return growth == kGrownTown;
}

/// Trees and bushes around its top.
constexpr Thing kHillTrees[] = {
    {Thing::Oak, {505, 402}, 42},    {Thing::Poplar, {529, 386}, 44}, {Thing::Oak, {822, 392}, 44},
    {Thing::Poplar, {800, 378}, 46}, {Thing::Oak, {515, 436}, 30},    {Thing::Bush, {536, 452}, 18},
    {Thing::Bush, {552, 462}, 15},   {Thing::Oak, {828, 430}, 34},    {Thing::Bush, {806, 452}, 19},
    {Thing::Bush, {790, 463}, 15},   {Thing::Bush, {642, 488}, 15},   {Thing::Bush, {668, 490}, 17},
    {Thing::Bush, {700, 486}, 15},   {Thing::Poplar, {845, 412}, 34}};

/// What grows at its foot, but not beside the steps.
std::vector<Thing> growAroundHill() {
    std::vector<Thing> things;
    for (const float turn : steps(-0.3f, 3.5f, 0.11f)) {
        const float luck = chance(static_cast<int>(turn * 100), 1, 531);
        const Point foot = kHill + Point{std::cos(turn) * (kHillReach.width + 18),
                                         std::sin(turn) * (kHillReach.height + 10) + kHillHeight + 4 + 6 * luck};
        if (luck > 0.25f && (foot.x < 540 || foot.x > 640) && foot.x < 835)
            things.push_back({luck > 0.8f ? Thing::Oak : Thing::Bush, foot, 15 + 16 * luck});
    }
    return things;
}

/// They lead to the town hall from everywhere, the first ones first.
std::vector<Street> layStreets() {
    return {
        {soften({{576, 1024}, {576, 850}, {576, 740}, {576, 610}}), 48},
        {soften({{576, 610}, {610, 540}, {665, 468}}), 44},
        {soften({{665, 468}, {600, 492}, {520, 480}, {470, 450}, {340, 478}, {200, 492}, {60, 470}}), 22},
        {soften({{340, 372}, {338, 320}, {350, 262}, {430, 238}, {576, 232}, {700, 238}, {800, 262}}), 20},
        {soften({{576, 610}, {470, 628}, {350, 622}, {230, 662}, {140, 690}, {40, 640}}), 26},
        {soften({{576, 610}, {660, 608}, {760, 608}, {850, 628}, {930, 690}, {1070, 680}}), 26},
        {soften({{470, 450}, {430, 405}, {340, 372}, {230, 345}, {130, 345}}), 18},
        {soften({{140, 690}, {250, 755}, {400, 765}, {576, 745}}), 16},
        {soften({{665, 468}, {725, 447}, {800, 444}, {880, 480}, {940, 545}, {1020, 572}, {1120, 535}}), 22},
        {soften({{576, 745}, {720, 775}, {850, 762}}), 16},
        {soften({{712, 420}, {695, 445}, {665, 468}}), 30},
    };
}

/// From the lake to the moat, below both walls.
Street layRiver() {
    return {soften({{975, 118},
                    {980, 186},
                    {926, 262},
                    {894, 336},
                    {880, 400},
                    {864, 470},
                    {890, 560},
                    {892, 659},
                    {908, 742},
                    {948, 830}}),
            40};
}
/// Where it has washed out its banks, and how far.
constexpr std::pair<Point, float> kPools[] = {{{962, 216}, 32}, {{888, 372}, 27}, {{890, 574}, 29}, {{910, 730}, 31}};
/// Where streets cross it, and which way they go there.
constexpr std::pair<Point, Point> kBridges[] = {{{864, 470}, {0.93f, 0.37f}}, {{892, 659}, {0.79f, 0.61f}}};

/// The town wall, from the gate clockwise.
Line layWall() {
    constexpr int kPieces = 64;
    Line line;
    for (int i = 0; i <= kPieces; ++i) {
        const float turn = static_cast<float>(i) * 2 * 3.14159f / kPieces + 3.14159f / 2;
        const auto round = [](float value) { return std::copysign(std::pow(std::abs(value), 0.72f), value); };
        line.push_back({576 + 560 * round(std::cos(turn)), 505 + 330 * round(std::sin(turn))});
    }
    return line;
}

/// Houses side by side, between the player's buildings and behind them; they come when the town has grown so often.
struct Terrace {
    int since;
    std::array<Point, 3> fronts;
};
constexpr Terrace kTerraces[] = {
    // Past the storage to the hall.
    {1, {{{352, 462}, {400, 455}, {452, 436}}}},
    {1, {{{350, 526}, {410, 518}, {462, 500}}}},
    // Below the wall, and behind the hall.
    {2, {{{326, 250}, {400, 234}, {560, 226}}}},
    {2, {{{576, 226}, {680, 230}, {770, 244}}}},
    {3, {{{505, 294}, {560, 292}, {610, 292}}}},
    // Between the camp and the market.
    {2, {{{222, 648}, {255, 640}, {300, 628}}}},
    {2, {{{222, 588}, {255, 582}, {290, 578}}}},
    // Around the main street.
    {2, {{{684, 694}, {720, 690}, {850, 694}}}},
    {3, {{{612, 748}, {650, 752}, {690, 756}}}},
    {3, {{{355, 692}, {390, 692}, {430, 690}}}},
    {3, {{{366, 746}, {390, 748}, {426, 748}}}},
    {3, {{{178, 700}, {200, 714}, {232, 732}}}},
    {3, {{{808, 592}, {830, 597}, {852, 604}}}},
    // Along the wall in the west.
    {1, {{{58, 455}, {120, 466}, {180, 478}}}},
    {3, {{{62, 404}, {110, 406}, {160, 410}}}},
    {3, {{{118, 332}, {150, 330}, {180, 332}}}},
    {3, {{{165, 272}, {230, 256}, {300, 240}}}},
    // Beyond the river.
    {2, {{{930, 404}, {1000, 410}, {1085, 420}}}},
    {3, {{{935, 312}, {1000, 318}, {1080, 330}}}},
    {3, {{{965, 670}, {1030, 668}, {1095, 666}}}},
    {4, {{{980, 610}, {1040, 610}, {1100, 612}}}}};
constexpr float kHouseInRow = 56;
/// Before and below them.
constexpr float kPavement = 22;

std::vector<Thing> buildRows() {
    std::vector<Thing> houses;
    for (const auto& [since, fronts] : kTerraces) {
        for (Thing house : layRow({fronts.begin(), fronts.end()}, kHouseInRow)) {
            house.since = since;
            houses.push_back(house);
        }
    }
    return houses;
}

/// Rows of small houses stand wall to wall along crooked lanes.
void buildQuarters(Settlers& settlers, Dice& dice) {
    for (int i = 0; i < 300; ++i) {
        const Point corner{dice.between(30, 1130), dice.between(190, 800)};
        const float size = dice.between(42, 50);
        // Neighbouring rows go the same way.
        const bool isTurned = std::sin(corner.x * 0.021f + 1) + std::sin(corner.y * 0.034f) > 0;
        const Point next = Point{isTurned ? 0.46f : -0.46f, -0.23f} * size;
        std::vector<Thing> row;
        for (int house = 0; house < 2 + i % 3; ++house)
            row.push_back({Thing::Cottage, corner + next * static_cast<float>(house), size, isTurned});
        settlers.settleRow(row);
    }
}

/// Those who trade, work and play at a place of their own.
constexpr Thing kTraders[] = {
    {Thing::Stall, {474, 622}, 40}, {Thing::Cart, {232, 494}, 36},  {Thing::Cart, {806, 618}, 36},
    {Thing::Cart, {588, 884}, 42},  {Thing::Stall, {628, 724}, 38}, {Thing::Stall, {478, 574}, 42},
    {Thing::Cart, {700, 655}, 38},  {Thing::Cart, {342, 762}, 38},  {Thing::Mill, {920, 640}, 74},
    {Thing::Cart, {384, 628}, 36},  {Thing::Cart, {150, 482}, 34},  {Thing::Cart, {566, 700}, 38},
    {Thing::Stall, {548, 512}, 36}, {Thing::Cart, {1000, 688}, 38}, {Thing::Geese, {462, 532}, 32}};
/// Behind the rows.
constexpr Thing kGardens[] = {{.kind = Thing::Washing, .foot = {542, 336}, .size = 54, .since = 2},
                              {.kind = Thing::Beds, .foot = {512, 352}, .size = 48, .since = 3},
                              {.kind = Thing::Beds, .foot = {752, 288}, .size = 52, .since = 2},
                              {.kind = Thing::Washing, .foot = {98, 434}, .size = 48, .since = 3},
                              {.kind = Thing::Beds, .foot = {392, 720}, .size = 48, .since = 3},
                              {.kind = Thing::Washing, .foot = {316, 300}, .size = 48, .since = 2},
                              {.kind = Thing::Beds, .foot = {988, 352}, .size = 54, .since = 2}};
/// Between the market and the hall.
constexpr Point kPond{508, 520};
/// Trodden by those who drill, forge and trade there.
constexpr Point kSquares[] = {{822, 326}, {800, 254}, {432, 450}};
constexpr Size kSquareReach{46, 18};

/// Trees of a kind keep together, the finest ones where the soil is best.
void plantGroves(std::vector<Thing>& things, Thing::Kind finest) {
    for (Thing& tree : things) {
        if (tree.kind != Thing::Oak) continue;
        const float soil =
            std::sin(0.021f * tree.foot.x + 0.4f) + std::sin(0.034f * tree.foot.y + 0.009f * tree.foot.x);
        if (soil < -0.7f) {
            tree.kind = Thing::Fir;
        } else if (soil > 1.2f) {
            tree.kind = finest;
        } else if (soil > 0.5f) {
            tree.kind = Thing::Birch;
        }
    }
}

std::vector<Thing> fillGround(std::vector<Street> ways, const Line& wall, Dice& dice) {
    ways.push_back(layRiver());
    for (const auto& [middle, way] : kBridges) ways.push_back({{middle - way * 34, middle, middle + way * 34}, 70});
    const auto isOnYard = [](Point foot, float room) {
        return std::any_of(std::begin(kSites), std::end(kSites), [&](const Site& site) {
            const Rect yard = yardOf(site);
            const Point way = foot - Point{0, room * 0.2f} - yard.origin() - Point{yard.width, yard.height} / 2;
            return std::hypot(way.x / (yard.width / 2 + room * 0.4f), way.y / (yard.height / 2 + room * 0.2f)) < 1;
        });
    };
    const auto isOnSquare = [](Point foot, float room) {
        return std::ranges::any_of(kSquares, [&](Point square) {
            const Point way = foot - Point{0, room * 0.3f} - square;
            return std::hypot(way.x / (kSquareReach.width + room * 0.4f), way.y / (kSquareReach.height + room * 0.5f)) <
                   1;
        });
    };
    const auto isGround = [&](Point foot, float room) {
        return isInside(wall, foot - Point{0, room * 0.3f}, room * 0.5f + 10) && isInside(wall, foot + Point{0, 30}) &&
               distance(ways, foot - Point{0, room * 0.35f}) > room * 0.36f &&
               // Who walks there isn't seen on a crown or roof.
               distance(ways, foot - Point{0, room * 0.8f}) > 3 &&
               std::hypot(foot.x - kPond.x, (foot.y - room * 0.4f - kPond.y) * 1.4f) > 42 + room * 0.4f &&
               std::hypot((foot.x - kHill.x) / (kHillReach.width + room * 0.4f),
                          (foot.y - kHillHeight - room * 0.3f - kHill.y) / (kHillReach.height + room * 0.3f)) > 1 &&
               !isOnYard(foot, room) && !isOnSquare(foot, room);
    };
    Settlers settlers(dice, {20, 200, 1112, 630}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these two.
    settlers.things = {{Thing::Bakery, {262, 545}, 56}, {Thing::Bakery, {644, 690}, 56}};
    settlers.things.insert(settlers.things.end(), std::begin(kTraders), std::end(kTraders));
    settlers.things.insert(settlers.things.end(), std::begin(kHillTrees), std::end(kHillTrees));
    std::ranges::copy(growAroundHill(), std::back_inserter(settlers.things));
    std::ranges::copy(buildRows(), std::back_inserter(settlers.things));
    settlers.things.insert(settlers.things.end(), std::begin(kGardens), std::end(kGardens));
    settlers.line({ways[0], ways[1]}, Thing::Poplar, 34, 8);
    for (const Thing::Kind kind : {Thing::Orchard, Thing::Flowers}) settlers.scatter(kind, 5, 84, 96);
    buildQuarters(settlers, dice);
    settlers.scatter(Thing::Oak, 500, 34, 54);
    settlers.scatter(Thing::Poplar, 300, 30, 46);
    settlers.scatter(Thing::Oak, 500, 20, 28);
    settlers.scatter(Thing::Bush, 900, 11, 18);
    return settlers.things;
}

/// Where nobody has built yet, trees stand; the first houses lie below straw.
void goBackTo(std::vector<Thing>& town, int growth) {
    const float built = kAges.at(static_cast<size_t>(growth)).built;
    std::erase_if(town, [&](Thing& thing) {
        if (thing.since > growth) return true;
        if (thing.kind == Thing::Stall || thing.kind == Thing::Cart) return growth == 0;
        if (thing.kind != Thing::Cottage) return false;
        const auto luck = [&thing](int seed) {
            return chance(static_cast<int>(thing.foot.x), static_cast<int>(thing.foot.y), seed);
        };
        const bool isOld = luck(551) < kAges[1].built;
        if (isOld && growth < 3) thing.kind = Thing::Hut;
        if (luck(551) < built) return false;
        thing.kind = luck(552) < 0.6f ? Thing::Oak : Thing::Poplar;
        return luck(553) < 0.45f;
    });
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
        const float clearing = foot.y > 505 ? 84 : 8 + size * 0.4f;
        const auto isNear = [&](Point at) { return (at - foot).length() < clearing; };
        const auto isCrowded = [&](const Thing& other) {
            return std::hypot(other.foot.x - foot.x, (other.foot.y - foot.y) * 1.6f) < size * 0.5f;
        };
        if (std::abs(foot.x - 576) < 60 || distance({river}, foot - Point{0, 20}) < 16 || isInside(wall, foot, 0) ||
            std::any_of(wall.begin(), wall.end(), isNear) || std::any_of(trees.begin(), trees.end(), isCrowded)) {
            continue;
        }
        trees.push_back({dice.share() < 0.8f ? Thing::Oak : Thing::Poplar, foot, size});
    }
    plantGroves(trees, Thing::Birch);
    return trees;
}

/// From the right over the gate to the left; it comes from beyond the edges.
Line layMoat(const Line& wall) {
    Line moat;
    for (size_t i = 0; i < wall.size(); ++i) {
        const Point& at = wall[(i + wall.size() / 2) % wall.size()];
        const float out = 0.035f + std::max(0.0f, 640 - at.y) * 0.0009f;
        if (at.y > 500) moat.push_back(at + Point{(at.x - 576) * out, 26});
    }
    return moat;
}

/// The parts of a chart's colours.
constexpr uint32_t kPaved = 0xff0000;
constexpr uint32_t kTrodden = 0x00ff00;
constexpr uint32_t kWet = 0x0000ff;

/// From each door and square a path leads to the nearest street, or to a neighbour who has one.
void treadPaths(Brush& brush, const std::vector<Street>& streets, const std::vector<Thing>& town) {
    constexpr float kBroad = 9;
    std::vector<Point> ways;
    for (const Street& street : streets) ways.insert(ways.end(), street.line.begin(), street.line.end());
    const auto getNearest = [&ways](Point door) {
        return *std::ranges::min_element(ways, {}, [door](Point at) { return (at - door).length(); });
    };
    std::vector<std::pair<float, Point>> doors;
    for (const Thing& house : town) {
        if (house.kind <= Thing::Bakery) doors.emplace_back((getNearest(house.foot) - house.foot).length(), house.foot);
    }
    for (const Point square : kSquares) doors.emplace_back((getNearest(square) - square).length(), square);
    std::ranges::sort(doors, {}, &std::pair<float, Point>::first);
    for (const auto& [far, door] : doors) {
        const Point way = getNearest(door) - door;
        brush.bend({door, door + way * 0.5f + Point{-way.y, way.x} * 0.14f, door + way}).line(kTrodden, kBroad);
        ways.push_back(door);
    }
}

Chart drawSurface(const std::vector<Street>& streets, int growth, const Street& river, const Line& wall,
                  const std::vector<Thing>& town) {
    const size_t pavedStreets = kAges.at(static_cast<size_t>(growth)).pavedStreets;
    return Chart([&](Brush& brush) {
        brush.soft(5, [&] {
            drawYards(brush, town, kTrodden);
            treadPaths(brush, streets, town);
            for (const Point square : kSquares)
                brush.ellipse(square, kSquareReach.width, kSquareReach.height).fill(kTrodden);
            for (const Street& street : streets) brush.path(street.line).line(kTrodden, street.width + 8);
        });
        brush.soft(2, [&] {
            for (const Street& street : std::span(streets).first(pavedStreets))
                brush.path(street.line).line(kPaved, street.width);
            const uint32_t ground = pavedStreets > 0 ? kPaved : kTrodden;
            brush.ellipse({576, 606}, 118, 55).fill(ground);
            for (const auto& [since, fronts] : kTerraces)
                if (since <= growth) brush.path({fronts.begin(), fronts.end()}).line(ground, kPavement);
        });
        brush.soft(5, [&] {
            brush.path(river.line).line(kWet, river.width + 2);
            // It is wider where it turns.
            for (const auto& [bend, reach] : kPools) brush.ellipse(bend, reach, 0.8f * reach).fill(kWet);
            brush.path(layMoat(wall)).line(kWet, 46);
            brush.ellipse(kPond + Point{0, 3}, 38, 17).fill(kWet);
        });
    });
}

/// What throws a shadow besides the trees, and the lawns of the player's buildings.
Chart drawBuilt(const Line& wall, float wallHeight, const std::vector<Thing>& town) {
    return Chart([&](Brush& brush) {
        brush.polygon(wall).fill(0x00ff00);
        brush.soft(8, [&] {
            for (const Site& site : kSites) {
                const Rect yard = yardOf(site);
                const Point half{yard.width / 2, yard.height / 2};
                brush.ellipse(yard.origin() + half, half.x, half.y).fill(0x00ffff);
            }
        });
        drawRoofs(brush, town);
        Line middle(wall);
        for (Point& at : middle) at.y -= 6;
        brush.path(middle).line(builtUpTo(wallHeight), 10);
    });
}

/// Where everything lies.
struct Plan {
    explicit Plan(int howGrown) : growth(howGrown) {
        for (auto* things : {&woods, &town}) {
            std::sort(things->begin(), things->end(),
                      [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
        }
    }

    int growth;
    const Age& age = kAges.at(static_cast<size_t>(growth));
    Dice dice{11};
    std::vector<Street> streets = layStreets();
    Street river = layRiver();
    Line wall = layWall();
    std::vector<Thing> woods = growWoods(wall, river, dice);
    std::vector<Thing> town = settle();
    TownGround ground{{.horizon = kHorizon,
                       .hill = {kHill + Point{0, kHillHeight}, kHillReach, kHillHeight, age.pavedStreets > 0},
                       .surface = drawSurface(streets, growth, river, wall, town),
                       .built = drawBuilt(wall, hasGreatWall(growth) ? 46 : 12, town)}};

private:
    std::vector<Thing> settle() {
        std::vector<Thing> things = fillGround(streets, wall, dice);
        goBackTo(things, growth);
        plantGroves(things, Thing::Cherry);
        return things;
    }
};

/// Rings and rays of darker stones around the fountain, and flower beds beside the streets.
void adorn(Brush& brush) {
    constexpr Point kFountain{576, 606};
    const auto around = [&](float turn, float way) {
        return kFountain + Point{std::cos(turn) * way, std::sin(turn) * way * 0.46f};
    };
    for (const float reach : {62.0f, 88.0f, 114.0f})
        brush.ellipse(kFountain, reach, reach * 0.46f).line(0x5c4a40, 2.6f, 0.42f).line(0xe8d4b0, 1, 0.4f);
    brush
        .gather([&] {
            for (const float turn : steps(0.2f, 6.2f, 0.5236f)) brush.path({around(turn, 62), around(turn, 113)});
        })
        .line(0x5c4a40, 1.6f, 0.34f);
    constexpr std::array<uint32_t, 4> kBeds{0xd8506a, 0xf0c04a, 0xf0ecf4, 0x8a62cc};
    for (const Point bed : {Point{662, 566}, Point{500, 652}, Point{632, 764}}) {
        if (!brush.reaches({bed.x - 30, bed.y - 20, 60, 40})) continue;
        brush.ellipse(bed + Point{4, 4}, 24, 9).fill(0x1b2140, 0.35f);
        brush.ellipse(bed + Point{0, 1.5f}, 22, 8.5f).fill(0x1e3c28);
        brush.ellipse(bed, 22, 8.5f).fillAlong(bed - Point{20, 8}, 0x7ca04a, bed + Point{20, 8}, 0x2c5434);
        brush.ellipse(bed, 18.5f, 6.4f).fill(0x2c4a2c);
        for (size_t color = 0; color < kBeds.size(); ++color) {
            brush
                .gather([&] {
                    for (size_t i = color; i < 44; i += kBeds.size()) {
                        const float turn = static_cast<float>(i) * 2.4f;
                        const float way = std::sqrt(static_cast<float>(i) / 44) * 0.88f;
                        brush.circle(bed + Point{std::cos(turn) * way * 19, std::sin(turn) * way * 6.6f - 1}, 1.3f);
                    }
                })
                .fill(kBeds[color]);
        }
    }
}

void growLilies(Brush& brush) {
    for (const Point leaf : {Point{12, 5}, Point{18, 2}, Point{4, 8}}) {
        brush.ellipse(kPond + leaf, 3.6f, 1.8f).fill(0x6b9a45).line(0x2f5433, 0.7f);
        brush.circle(kPond + leaf - Point{0, 1}, 1.2f).fill(0xffc4d8);
    }
}

/// Broad steps between two low walls lead down to the town.
void cutSteps(Brush& brush) {
    constexpr int kSteps = 9;
    const Point top = kHill + Point{-66, kHillReach.height * 0.86f};
    const auto at = [&](float step, float side) {
        return top + Point{-3.2f + 0.15f * step, 4.4f} * step + Point{22 + step * 1.5f, 3} * side;
    };
    if (!brush.reaches({top.x - 70, top.y - 20, 130, 80})) return;
    brush.soft(3, [&] { brush.polygon({at(0, 1), at(kSteps, 1.5f), at(kSteps + 0.5f, -1)}).fill(0x1c2040, 0.5f); });
    for (int i = 0; i < kSteps; ++i) {
        const auto step = static_cast<float>(i);
        const Point down{0, 5.4f};
        brush.polygon({at(step, -1), at(step, 1), at(step, 1) + down, at(step, -1) + down})
            .fillAlong(at(step, -1), 0x94806c, at(step, 1), 0x5c5058);
        brush.polygon({at(step, -1), at(step, 1), at(step, 1) + down * 0.52f, at(step, -1) + down * 0.52f})
            .fillAlong(at(step, -1), 0xe8d0a8, at(step, 1), 0xb49c84);
    }
    for (const float side : {-1.0f, 1.0f}) {
        const Point high{0, -6};
        const Point foot = at(kSteps, side) + Point{0, 3};
        brush.polygon({at(0, side) + high, foot + high, foot, at(0, side) + Point{0, 3}})
            .fillDown(0xb09c88, 0x6c6064)
            .line(0x443a40, 0.7f);
        brush.path({at(0, side) + high, foot + high}).line(0x54464a, 4).line(0xe8d8b8, 2.6f);
        brush.box({foot.x - 3.5f, foot.y - 11, 7, 12}, 1).fillDown(0xe0ceb0, 0x80706c).line(0x443a40, 0.8f);
    }
}

/// The road to the gate crosses the moat.
void crossMoat(Brush& brush) {
    brush.box({551, 834, 50, 56}).fillAlong({551, 0}, 0xb48858, {601, 0}, 0x7c5840);
    brush
        .gather([&] {
            for (const float y : steps(838, 890, 5)) brush.path({{551, y}, {601, y}});
        })
        .line(0x38241c, 1, 0.6f);
    for (const float x : {548.0f, 604.0f}) {
        brush.box({x - 4, 832, 8, 60}, 2).shade(kStone, 1.2f);
        for (const float y : {836.0f, 888.0f}) brush.box({x - 5.5f, y - 8, 11, 14}, 2).shade(kStone, 1.2f);
    }
}

/// The hill and the rocks below its edge.
bool isOnHill(Point at) {
    constexpr float kRocks = 12;
    return std::hypot((at.x - kHill.x) / (kHillReach.width + kRocks),
                      (at.y - kHill.y - kHillHeight) / (kHillReach.height + kRocks)) < 1;
}

/// Lamps burn along the streets already, but not where the player builds, on his hill nor behind the wall.
void lightLamps(Brush& brush, const Plan& plan) {
    constexpr size_t kStep = 7;
    const auto isFree = [&plan](Point foot) {
        if (isOnHill(foot)) return false;
        return isInside(plan.wall, foot + Point{0, 84}) && std::ranges::none_of(kSites, [foot](const Site& site) {
                   const Point way = foot - site.middle;
                   return std::hypot(way.x, 1.6f * way.y - 0.3f * site.size) < 0.55f * site.size;
               });
    };
    for (const Street& street : std::span(plan.streets).first(plan.age.litStreets)) {
        for (size_t i = kStep / 2; i + 1 < street.line.size(); i += kStep) {
            const Point along = street.line[i + 1] - street.line[i];
            const Point aside = Point{-along.y, along.x * 0.62f} * ((street.width / 2 + 3) / along.length());
            const Point foot = street.line[i] + (i % 2 == 0 ? aside : Point{} - aside);
            if (!brush.reaches({foot.x - 30, foot.y - 40, 60, 60}) || !isFree(foot)) continue;
            const Point lamp = foot - Point{0, 14};
            brush.ellipse(foot + Point{0, 1}, 26, 13).fillOut(0xffc85a, 0xffa030, 0.6f, 0);
            brush.path({foot, lamp}).line(0x30221c, 1.5f);
            brush.circle(lamp, 11).fillOut(0xffe08a, 0xffb040, 0.85f, 0);
            brush
                .polygon(
                    {lamp + Point{-2, -2}, lamp + Point{2, -2}, lamp + Point{1.3f, 2.4f}, lamp + Point{-1.3f, 2.4f}})
                .fill(0xffe898)
                .line(0x30221c, 0.7f);
            brush.path({lamp + Point{-2.4f, -2.4f}, lamp - Point{0, 4.6f}, lamp + Point{2.4f, -2.4f}})
                .line(0x30221c, 1.1f);
        }
    }
}

/// The sky of a golden evening, with mountains and a lake far behind the town. Its upper edge has a single colour, so
/// that the sky can go on there.
void openDistance(Brush& brush) {
    const float width = brush.width();
    if (!brush.reaches({0, 0, width, kHorizon + 40})) return;
    brush.box({0, 0, width, kHorizon + 4}).fillAlong({0, 0}, 0x7aa8e0, {0, kHorizon}, 0xffdca2);
    brush.ellipse({520, kHorizon}, 560, 92).fillOut(0xfff3c4, 0xffd890, 0.9f, 0);
    brush.soft(2.5f, [&] {
        for (int cloud = 0; cloud < 7; ++cloud) {
            const auto luck = [cloud](int seed) { return chance(cloud, seed, 541); };
            const Point middle{60 + 170 * static_cast<float>(cloud) + 60 * luck(1), 14 + 30 * luck(2)};
            for (int puff = 0; puff < 14; ++puff) {
                const float along = 2 * chance(cloud, puff, 542) - 1;
                const float size = (1 - 0.7f * std::abs(along)) * (6 + 5 * chance(cloud, puff, 543));
                const Point at = middle + Point{along * (36 + 26 * luck(3)), -0.3f * size};
                brush.ellipse(at, 1.6f * size, 0.62f * size).fillDown(0xfff4e0, 0xe8a8a0, 0.55f);
            }
        }
    });
    // Peaks in the last sun, and lower ones behind them.
    const auto range = [&brush](float top, float high, int number, float haze) {
        const land::Climate& climate = land::climateOf(2);
        const Rect area{0, top, brush.width(), high};
        brush.lit(
            [&] {
                brush.box(area).print(land::model::mountains(climate, {1152, 150}, number), area);
            },
            [&] {
                brush.box(area).fillAlong({0, top}, 0xc8b8dc, {0, top + high}, 0xf4dcb8, haze, 0.9f);
            });
    };
    range(kHorizon - 66, 80, 7, 0.7f);
    range(kHorizon - 44, 64, 4, 0.45f);
    brush.ellipse({985, kHorizon + 16}, 96, 8).fillDown(0xfff0cc, 0x8fc0d8);
}

}  // namespace

void town(Brush& brush, int growth) {
    const auto shared = shareWhilePainting<Plan>(growth);
    const Plan& plan = *shared;
    const auto enclose = [&](bool isFar) {
        hasGreatWall(growth) ? fortify(brush, plan.wall, isFar) : fence(brush, plan.wall, isFar, growth);
    };
    openDistance(brush);
    plan.ground.paint(brush);
    crossMoat(brush);
    shadeTrees(brush, plan.woods);
    for (const Thing& tree : plan.woods) paint(brush, tree);
    // The woods lie in a haze, thicker with the distance.
    const auto lieInHaze = [&brush](float deep, float opacity) {
        constexpr uint32_t kHaze = 0xf4dcb4;
        brush.box({0, kHorizon - 16, brush.width(), 28})
            .fillAlong({0, kHorizon - 16}, kHaze, {0, kHorizon + 12}, kHaze, 0, opacity);
        brush.box({0, kHorizon + 12, brush.width(), deep})
            .fillAlong({0, kHorizon + 12}, kHaze, {0, kHorizon + deep}, kHaze, opacity, 0);
    };
    lieInHaze(160, 0.5f);
    enclose(true);
    lieInHaze(100, 0.16f);
    if (plan.age.pavedStreets > 0) adorn(brush);
    faceHill(brush, plan.ground.getHill());
    for (const auto& [middle, way] : kBridges) bridge(brush, middle, way);
    growLilies(brush);
    cutSteps(brush);
    shadeTrees(brush, plan.town);
    // The small ones keep still beside what the player builds, and fade with the distance.
    brush.lit([&] { std::ranges::for_each(plan.town, [&](const Thing& thing) { paint(brush, thing); }); },
              [&] {
                  brush.box(brush.all()).fill(0x4c4048, 0.06f);
                  brush.box(brush.all()).fillAlong({0, 170}, 0xf2dcb8, {0, 380}, 0xf2dcb8, 0.24f, 0);
                  brush.box(brush.all()).fillAlong({350, 200}, 0xffd08a, {900, 900}, 0x30306c, 0.04f, 0.16f);
              });
    enclose(false);
    if (hasGreatWall(growth)) {
        sluice(brush, {946, 792});
        breach(brush);
    }
    shine(brush, {645, 430});
    lightLamps(brush, plan);
}

}  // namespace scenery
