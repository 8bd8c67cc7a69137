/*
 * Plans the town as flat data: streets, river, wall and pavements as lines, houses and plants as a
 * list of things with foot and size. settleTown first fills the ground as if the town were fully
 * grown, then goBackTo removes or changes what a younger town lacks, and last the oaks are sorted
 * into groves. As the filling knows nothing of growth, equal dice give the same plots at every
 * age. growWoods covers the land outside the wall. Y grows downwards, towards the viewer.
 */
#include "sandbox/painter/town/TownPlan.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/outdoors/Scenery.h"

using namespace settlement;

namespace scenery {

namespace {

// One row for each growth from 0 to 4. The share of built houses must not fall from row to row, or
// houses would vanish as the town grows.
constexpr std::array<Age, kGrownTown + 1> kAges{
    {{0.12f, 0, 0}, {0.3f, 0, 2}, {0.5f, 3, 5, true}, {0.74f, 7, 7, true}, {0.78f, 11, 11, true}}};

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
        // The luck comes from the angle, not from the dice, so this growth is the same every time
        // and shifts no later throw.
        const float luck = chance(static_cast<int>(turn * 100), 1, 531);
        // The angles run over the lower half of an ellipse and slightly beyond, which is the
        // hill's front. More luck puts a plant up to 6 lower and makes it larger: 0.5 gives a bush
        // of 23, 0.9 an oak of 29.4.
        const Point foot = kHill + Point{std::cos(turn) * (kHillReach.width + 18),
                                         std::sin(turn) * (kHillReach.height + 10) + kHillHeight + 4 + 6 * luck};
        if (luck > 0.25f && (foot.x < 540 || foot.x > 640) && foot.x < 835)
            things.push_back({luck > 0.8f ? Thing::Oak : Thing::Bush, foot, 15 + 16 * luck});
    }
    return things;
}

/// Houses side by side, between the player's buildings and behind them; they come when the town has grown so often.
struct Terrace {
    // Houses and pavement both go by this number, so they appear together.
    int since;
    std::array<Point, 3> fronts;
};
constexpr Terrace kTerraces[] = {
    // Past the storage to the hall.
    {1, {{{326, 464}, {350, 463}, {366, 461}}}},
    {0, {{{350, 526}, {410, 518}, {462, 500}}}},
    // Below the wall, and behind the hall.
    {1, {{{326, 250}, {400, 234}, {560, 226}}}},
    {2, {{{576, 226}, {680, 230}, {770, 244}}}},
    // Between the camp and the market.
    {2, {{{252, 641}, {275, 635}, {300, 628}}}},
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
    {3, {{{118, 332}, {150, 330}, {180, 332}}}},
    {3, {{{165, 272}, {230, 256}, {300, 240}}}},
    // Beyond the river.
    {3, {{{935, 312}, {1000, 318}, {1080, 330}}}},
    {4, {{{980, 610}, {1040, 610}, {1100, 612}}}}};
constexpr float kHouseInRow = 66;

std::vector<Thing> buildRows() {
    std::vector<Thing> houses;
    for (const auto& [since, fronts] : kTerraces) {
        for (Thing house : layRow({fronts.begin(), fronts.end()}, kHouseInRow)) {
            // goBackTo later drops the houses whose time hasn't come.
            house.since = since;
            houses.push_back(house);
        }
    }
    return houses;
}

/// Rows of small houses stand wall to wall along crooked lanes.
void buildQuarters(Settlers& settlers, Dice& dice) {
    for (int i = 0; i < 300; ++i) {
        // Braces evaluate from left to right, so x is always thrown before y. Another order of
        // throws would change the whole town.
        const Point corner{dice.between(30, 1130), dice.between(190, 800)};
        const float size = dice.between(42, 50);
        // Neighbouring rows go the same way.
        const bool isTurned = std::sin(corner.x * 0.021f + 1) + std::sin(corner.y * 0.034f) > 0;
        // For a size of 50 the next house stands 23 to the side and 11.5 higher. That is less than
        // a house's size, so the row closes up.
        const Point next = Point{isTurned ? 0.46f : -0.46f, -0.23f} * size;
        std::vector<Thing> row;
        // Rows have 2, 3 or 4 houses in turn.
        for (int house = 0; house < 2 + i % 3; ++house)
            row.push_back({Thing::Cottage, corner + next * static_cast<float>(house), size, isTurned});
        settlers.settleRow(row);
    }
}

/// Those who trade, work and play at a place of their own.
constexpr Thing kTraders[] = {
    {Thing::Stall, {474, 622}, 40}, {Thing::Cart, {232, 494}, 36},  {Thing::Cart, {806, 618}, 36},
    {Thing::Cart, {588, 884}, 42},  {Thing::Stall, {478, 574}, 42}, {Thing::Cart, {700, 655}, 38},
    {Thing::Cart, {342, 762}, 38},  {Thing::Mill, {938, 632}, 74},  {Thing::Cart, {384, 628}, 36},
    {Thing::Cart, {150, 482}, 34},  {Thing::Cart, {566, 700}, 38},  {Thing::Cart, {1000, 688}, 38}};
/// Behind the rows.
constexpr Thing kYards[] = {{.kind = Thing::Beds, .foot = {756, 300}, .size = 84},
                            {.kind = Thing::Washing, .foot = {704, 296}, .size = 66},
                            {.kind = Thing::Washing, .foot = {298, 306}, .size = 48},
                            {.kind = Thing::Beds, .foot = {988, 352}, .size = 54, .since = 2},
                            {.kind = Thing::Beds, .foot = {640, 276}, .size = 84}};
/// Trees of a kind keep together, the finest ones where the soil is best.
void plantGroves(std::vector<Thing>& things, Thing::Kind finest) {
    // Only oaks are changed, and the soil depends on nothing but the foot, so neighbours mostly
    // become the same kind. At {0, 0} it is sin(0.4), about 0.39, and the oak stays an oak.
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

/// A house there would seem to be a part of the hall.
bool isAtHallsBack(const Thing& thing) {
    // The first site has to stay the hall. Negative y is behind it.
    const Point way = thing.foot - kSites[0].middle;
    return thing.kind == Thing::Cottage && std::abs(way.x) < 130 && way.y > -90 && way.y < 0;
}

std::vector<Thing> fillGround(std::vector<Street> ways, const Line& wall, Dice& dice) {
    // The copy of the streets takes in river and bridges, so that one distance test keeps things
    // off all of them. They go to the end because the first two streets are used by index below;
    // the caller must pass at least two.
    ways.push_back(layRiver());
    for (const auto& [middle, way] : kBridges) ways.push_back({{middle - way * 34, middle, middle + way * 34}, 70});
    const auto isOnYard = [](Point foot, float room) {
        return std::any_of(std::begin(kSites), std::end(kSites), [&](const Site& site) {
            const Rect yard = yardOf(site);
            // The test is an ellipse within the yard, widened by the thing's own room. For a site
            // of size 100 and a room of 50 its half axes are 60 + 20 and 32 + 10. The point tested
            // lies a little above the foot, in the body of the thing.
            const Point way = foot - Point{0, room * 0.2f} - yard.origin() - Point{yard.width, yard.height} / 2;
            return std::hypot(way.x / (yard.width / 2 + room * 0.4f), way.y / (yard.height / 2 + room * 0.2f)) < 1;
        });
    };
    const auto isOnAny = [](std::span<const Point> places, Size reach, Point foot, float room) {
        return std::ranges::any_of(places, [&](Point place) {
            const Point way = foot - Point{0, room * 0.3f} - place;
            return std::hypot(way.x / (reach.width + room * 0.4f), way.y / (reach.height + room * 0.5f)) < 1;
        });
    };
    const auto isGround = [&](Point foot, float room) {
        // The margins grow with the room. For 50 it takes 35 to the wall, 18 to the ways and 62 to
        // the middle of the pond, where heights count 1.4 times. The second point, 30 below the
        // foot, keeps more space towards the lower wall.
        return isInside(wall, foot - Point{0, room * 0.3f}, room * 0.5f + 10) && isInside(wall, foot + Point{0, 30}) &&
               distance(ways, foot - Point{0, room * 0.35f}) > room * 0.36f &&
               // Who walks there isn't seen on a crown or roof.
               distance(ways, foot - Point{0, room * 0.8f}) > 3 &&
               std::hypot(foot.x - kPond.x, (foot.y - room * 0.4f - kPond.y) * 1.4f) > 42 + room * 0.4f &&
               std::hypot((foot.x - kHill.x) / (kHillReach.width + room * 0.4f),
                          (foot.y - kHillHeight - room * 0.3f - kHill.y) / (kHillReach.height + room * 0.3f)) > 1 &&
               !isOnYard(foot, room) && !isOnAny(kSquares, kSquareReach, foot, room) &&
               !isOnAny(kGardens, kGardenReach, foot, room);
    };
    Settlers settlers(dice, {20, 200, 1112, 630}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these two.
    settlers.things = {{Thing::Bakery, {262, 545}, 56}, {Thing::Bakery, {644, 690}, 56}};
    settlers.things.insert(settlers.things.end(), std::begin(kTraders), std::end(kTraders));
    settlers.things.insert(settlers.things.end(), std::begin(kHillTrees), std::end(kHillTrees));
    std::ranges::copy(growAroundHill(), std::back_inserter(settlers.things));
    std::ranges::copy(buildRows(), std::back_inserter(settlers.things));
    settlers.things.insert(settlers.things.end(), std::begin(kYards), std::end(kYards));
    // In layStreets the first two are the main street and its way on to the hill, the widest of
    // all.
    settlers.line({ways[0], ways[1]}, Thing::Poplar, 34, 8);
    for (const Thing::Kind kind : {Thing::Orchard, Thing::Flowers}) settlers.scatter(kind, 5, 84, 96);
    buildQuarters(settlers, dice);
    std::erase_if(settlers.things, isAtHallsBack);
    // Sizes fall from call to call, so small trees and bushes come when the large trees already
    // stand.
    settlers.scatter(Thing::Oak, 500, 34, 54);
    settlers.scatter(Thing::Poplar, 300, 30, 46);
    settlers.scatter(Thing::Oak, 500, 20, 28);
    settlers.scatter(Thing::Bush, 900, 11, 18);
    return settlers.things;
}

/// Where nobody has built yet, trees stand; the first houses lie below straw.
void goBackTo(std::vector<Thing>& town, int growth) {
    // A growth outside the table makes at() throw std::out_of_range.
    const float built = kAges.at(static_cast<size_t>(growth)).built;
    std::erase_if(town, [&](Thing& thing) {
        // A thing stands from since up to, but not including, until.
        if (thing.since > growth || thing.until <= growth) return true;
        // At growth 0 nobody trades yet, though the mill and the bakeries aren't touched by this.
        if (thing.kind == Thing::Stall || thing.kind == Thing::Cart) return growth == 0;
        if (thing.kind != Thing::Cottage) return false;
        const auto luck = [&thing](int seed) {
            // The luck hangs on the foot alone, so a house meets the same luck at every growth.
            // With 0.2 its plot is wild at growth 0, holds a hut at 1 and 2, and a cottage from 3
            // on; with 0.9 it is never built.
            return chance(static_cast<int>(thing.foot.x), static_cast<int>(thing.foot.y), seed);
        };
        const bool isOld = luck(551) < kAges[1].built;
        if (isOld && growth < 3) thing.kind = Thing::Hut;
        if (luck(551) < built) return false;
        thing.kind = luck(552) < 0.6f ? Thing::Oak : Thing::Poplar;
        // Of the plots not yet built on, about 45 in 100 stay empty; the others keep a tree in
        // place of the house.
        return luck(553) < 0.45f;
    });
}

}  // namespace

Rect yardOf(const Site& site) {
    // A size of 100 gives a yard 120 wide and 64 high, from 5 above the site's middle to 59 below
    // it.
    const Point half{site.size * 0.6f, site.size * 0.32f};
    const Point middle = site.middle + Point{0, site.size * 0.27f};
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

const Age& ageOf(int growth) {
    // The reference points into the constant table and stays valid. A negative growth turns into a
    // huge index, so at() throws for it too.
    return kAges.at(static_cast<size_t>(growth));
}

// Each street is a softened line with its width. Streets that meet repeat the same point, such as
// {576, 610} or {665, 468}, so a crossing must be moved in each of them.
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

Line layWall() {
    constexpr int kPieces = 64;
    Line line;
    for (int i = 0; i <= kPieces; ++i) {
        const float turn = static_cast<float>(i) * 2 * 3.14159f / kPieces + 3.14159f / 2;
        // A power below 1 pushes the ellipse out towards its corners: at 45 degrees 0.707 becomes
        // 0.78, and x is 1012 instead of 972. The sign is taken off and put back because a
        // negative number has no such power.
        const auto round = [](float value) { return std::copysign(std::pow(std::abs(value), 0.72f), value); };
        // The line starts at the bottom middle, about {576, 835}, and its last point falls on the
        // first again, which closes the wall.
        line.push_back({576 + 560 * round(std::cos(turn)), 505 + 330 * round(std::sin(turn))});
    }
    return line;
}

std::vector<Line> layPavements(int growth) {
    std::vector<Line> pavements;
    for (const auto& [since, fronts] : kTerraces)
        if (since <= growth) pavements.emplace_back(fronts.begin(), fronts.end());
    return pavements;
}

std::vector<Thing> settleTown(std::vector<Street> streets, const Line& wall, Dice& dice, int growth) {
    std::vector<Thing> things = fillGround(std::move(streets), wall, dice);
    // This must come before the groves, since it plants oaks on empty plots that are then sorted
    // by soil like the rest.
    goBackTo(things, growth);
    plantGroves(things, Thing::Cherry);
    return things;
}

std::vector<Thing> growWoods(const Line& wall, const Street& river, Dice& dice) {
    std::vector<Thing> trees;
    for (int i = 0; i < 2600; ++i) {
        // Most tries go to the distance, where they stand closer.
        const Point foot{dice.between(-20, 1172), kHorizon + 12 + 960 * std::pow(dice.share(), 1.7f)};
        const float size = std::clamp(18 + (foot.y - kHorizon) * 0.17f, 18.0f, 72.0f) * dice.between(0.88f, 1.12f);
        // Below the wall's middle at y 505 the trees keep 84 away from its points, above it only a
        // little more than their own width needs.
        const float clearing = foot.y > 505 ? 84 : 8 + size * 0.4f;
        const auto isNear = [&](Point at) { return (at - foot).length() < clearing; };
        const auto isCrowded = [&](const Thing& other) {
            return std::hypot(other.foot.x - foot.x, (other.foot.y - foot.y) * 1.6f) < size * 0.5f;
        };
        // The strip of 60 on both sides of x 576 stays open, where the main street leaves the
        // town.
        if (std::abs(foot.x - 576) < 60 || distance({river}, foot - Point{0, 20}) < 16 || isInside(wall, foot, 0) ||
            std::any_of(wall.begin(), wall.end(), isNear) || std::any_of(trees.begin(), trees.end(), isCrowded)) {
            continue;
        }
        // The kind is thrown only for a tree that stays, so a change to wall or river also shifts
        // the throws of all later trees.
        trees.push_back({dice.share() < 0.8f ? Thing::Oak : Thing::Poplar, foot, size});
    }
    // With birch as the finest kind, both upper bands of soil give birches, and no cherries grow
    // in the woods.
    plantGroves(trees, Thing::Birch);
    return trees;
}

}  // namespace scenery
