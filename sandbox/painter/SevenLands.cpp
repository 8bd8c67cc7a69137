/*
 * Paints maps of lands in the sea, from tables of coasts, roads, rivers and regions. settle()
 * works out once where cottages and trees stand and keeps it in a Country, which paint() can then
 * draw any number of times. Within paint(), ground() comes first and calls raise() for the cliffs
 * below it, then follow roads, regions, volcanoes and growth. sevenLands() shows all the lands
 * together, landChart() one of the first three with its wonders, and landOfChapters() a land of
 * its own. Dice are seeded with fixed numbers or from the coast, so a map looks the same each
 * time.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

using land::Piece;

/// A part of a land where the weather is another one.
struct Clime {
    // The same ellipse is painted by ground(), full in the middle and fading to nothing at the
    // rim.
    Point middle;
    Size reach;
    uint32_t color;
    Thing::Kind tree;

    // Stops at 0.8 of the reach, since the colour has almost faded beyond. With a middle of 260,
    // 200 and a reach of 480 by 250, the point 600, 200 counts with 0.71, while 260, 410 gives
    // 0.84 and does not.
    bool holds(Point at) const {
        return std::hypot((at.x - middle.x) / reach.width, (at.y - middle.y) / reach.height) < 0.8f;
    }
};

// A region of mountains, hills, fields or a lake; settle() keeps homes and trees off it, and
// paint() fills it.
struct Part {
    Piece::Kind kind;
    Rect area;
};

// The tables name their fields, which C++ accepts only in the order they are declared here.
struct Land {
    // Listed clockwise as seen in the picture and without repeating the first point: gnaw() takes
    // outwards from that direction, and both it and settle() close the line themselves.
    Line coast;
    /// From its north to its south, and the patches in between.
    uint32_t north;
    uint32_t south;
    uint32_t patch;
    Thing::Kind tree;
    /// How much of it is woods, from 0 to 1.
    float woods;
    // Cottages are kept near these, so a land without roads stays without homes.
    std::vector<Line> roads = {};
    // May run out beyond the coast, as ground() paints them only inside it.
    std::vector<Line> rivers = {};
    /// What the region map of this land has, too.
    std::vector<Part> parts = {};
    // The number for land::climateOf(), which gives rock and relief; the colours above replace its
    // ground.
    int climate = 2;
    std::vector<Clime> climes = {};
    // The feet of the mountains, in the measure of the map.
    std::vector<Point> volcanoes = {};
    /// Of another colour than elsewhere.
    const Ink* leaves = nullptr;
};
constexpr Ink kAutumn{0xffc45a, 0xd9702a, 0x5c2410};
constexpr Ink kHeather{0xe3c0f2, 0x9a6bb5, 0x3d2352};

/// The wonders, which have to be seen.
constexpr Point kWonders[] = {{650, 300},  {300, 300},  {350, 550},  {550, 650},  {850, 200},  {800, 500},
                              {1250, 500}, {1050, 300}, {950, 700},  {1250, 750}, {1450, 250}, {1500, 600},
                              {1850, 500}, {1700, 300}, {1650, 800}, {1900, 850}, {2050, 350}, {2100, 700}};

// The order matters: landChart() finds its land among the first three, and kWonders holds six
// places for each of them in the same order. The roads of these three run through their wonders,
// so moving a wonder means moving its road too.
std::vector<Land> listLands() {
    return {
        // Snow, grass and sand: the three large ones, with the wonders.
        {.coast = {{170, 330},
                   {150, 190},
                   {290, 110},
                   {480, 150},
                   {640, 90},
                   {820, 80},
                   {930, 150},
                   {905, 300},
                   {900, 460},
                   {860, 600},
                   {740, 650},
                   {660, 790},
                   {500, 800},
                   {380, 700},
                   {220, 690},
                   {170, 530}},
         .north = 0xf6fafd,
         .south = 0xb9c9b4,
         .patch = 0xdbe8f0,
         .tree = Thing::SnowyPine,
         .woods = 0.42f,
         .roads = {{{300, 300}, {470, 320}, {650, 300}, {750, 230}, {850, 200}},
                   {{300, 300}, {290, 430}, {350, 550}, {440, 620}, {550, 650}},
                   {{650, 300},
                    {643, 337},
                    {645, 373},
                    {655, 407},
                    {674, 439},
                    {699, 465},
                    {730, 484},
                    {764, 496},
                    {800, 500}},
                   {{550, 650}, {670, 560}, {800, 500}, {880, 520}}},
         .rivers = {{{520, 470}, {480, 540}, {500, 620}, {450, 690}, {470, 830}},
                    {{480, 240}, {420, 270}, {400, 380}, {240, 420}, {130, 400}}},
         .parts = {{Piece::Mountains, {385, 110, 270, 180}},
                   {Piece::Mountains, {380, 350, 280, 150}},
                   {Piece::Hills, {215, 545, 190, 130}},
                   {Piece::Lake, {650, 520, 130, 100}},
                   {Piece::Hills, {700, 330, 170, 120}}},
         .climate = 1},
        {.coast = {{1000, 190},
                   {1120, 225},
                   {1250, 215},
                   {1400, 120},
                   {1530, 150},
                   {1550, 300},
                   {1510, 430},
                   {1590, 540},
                   {1560, 700},
                   {1420, 740},
                   {1380, 870},
                   {1200, 890},
                   {1080, 810},
                   {930, 850},
                   {835, 780},
                   {870, 680},
                   {985, 600},
                   {1025, 460},
                   {975, 330}},
         .north = 0xa5c468,
         .south = 0x7fa24c,
         .patch = 0xcfcb78,
         .tree = Thing::Tree,
         .woods = 0.42f,
         .roads = {{{1050, 300}, {1130, 400}, {1250, 500}, {1370, 570}, {1500, 600}, {1580, 600}},
                   {{1250, 500}, {1330, 370}, {1450, 250}},
                   {{890, 700}, {950, 700}, {1090, 620}, {1250, 500}},
                   {{1250, 500}, {1220, 620}, {1250, 750}}},
         .rivers = {{{1215, 330}, {1170, 420}, {1200, 560}, {1120, 660}, {1110, 760}, {1060, 850}},
                    {{1425, 480}, {1400, 560}, {1420, 660}, {1480, 760}}},
         .parts = {{Piece::Mountains, {1080, 195, 250, 170}},
                   {Piece::Mountains, {1345, 340, 190, 150}},
                   {Piece::Fields, {1280, 620, 170, 110}},
                   {Piece::Fields, {1040, 505, 130, 85}}}},
        {.coast = {{1640, 220},
                   {1760, 190},
                   {1880, 260},
                   {2010, 240},
                   {2160, 290},
                   {2180, 430},
                   {2140, 560},
                   {2220, 680},
                   {2190, 820},
                   {2040, 850},
                   {1980, 950},
                   {1820, 945},
                   {1700, 900},
                   {1570, 900},
                   {1555, 790},
                   {1690, 720},
                   {1710, 600},
                   {1650, 470},
                   {1605, 350}},
         .north = 0xe9cf8c,
         .south = 0xd9ac62,
         .patch = 0xf4e2ae,
         .tree = Thing::Cactus,
         .woods = 0.22f,
         .roads = {{{1620, 330}, {1700, 300}, {1760, 420}, {1850, 500}, {1960, 440}, {2050, 350}},
                   {{1850, 500}, {1960, 620}, {2100, 700}},
                   {{1650, 800}, {1790, 810}, {1900, 850}, {2010, 790}, {2100, 700}}},
         .rivers = {{{1900, 370}, {1970, 450}, {1960, 540}, {1900, 640}, {1960, 740}, {1990, 840}, {2060, 880}}},
         .parts = {{Piece::Mountains, {1800, 235, 220, 160}},
                   {Piece::Mountains, {1700, 580, 260, 160}},
                   {Piece::Fields, {1960, 620, 180, 120}},
                   {Piece::Lake, {1730, 400, 110, 80}},
                   {Piece::Hills, {1780, 840, 190, 100}},
                   {Piece::Mountains, {2020, 460, 150, 120}}},
         .climate = 3},
        // Ash, jungle, autumn and heath: the small ones.
        {.coast = {{1880, 125}, {1940, 60}, {2050, 45}, {2160, 85}, {2155, 165}, {2040, 190}, {1930, 180}},
         .north = 0x6d6568,
         .south = 0x4b4347,
         .patch = 0x8a4a38,
         .tree = Thing::Pine,
         .woods = 0,
         .volcanoes = {{1970, 145}, {2090, 150}, {2030, 165}}},
        {.coast = {{1075, 66}, {1135, 26}, {1240, 28}, {1300, 64}, {1236, 100}, {1130, 104}},
         .north = 0x5fa05a,
         .south = 0x3f7d45,
         .patch = 0x8fc46a,
         .tree = Thing::Tree,
         .woods = 0.8f},
        {.coast = {{50, 820}, {120, 745}, {250, 750}, {350, 800}, {370, 880}, {220, 930}, {90, 910}},
         .north = 0xd9a552,
         .south = 0xb06f35,
         .patch = 0xe8c46a,
         .tree = Thing::Tree,
         .woods = 0.75f,
         .parts = {{Piece::Fields, {190, 800, 150, 100}}},
         .leaves = &kAutumn},
        {.coast = {{570, 900}, {640, 850}, {760, 845}, {810, 900}, {760, 965}, {630, 970}},
         .north = 0xa98abf,
         .south = 0x7d6396,
         .patch = 0xcdb0dd,
         .tree = Thing::Tree,
         .woods = 0.7f,
         .leaves = &kHeather},
    };
}

// The fixed seed keeps the sea the same in each painting. Colours and waves are spread over 2304
// by 1024, whatever the brush shows.
void sea(Brush& brush) {
    brush.box(brush.all()).fillDown(0x3f9cc4, 0x0f3f74);
    Dice dice(3);
    for (int i = 0; i < 40; ++i) {
        const Point at{dice.between(0, 2304), dice.between(0, 1024)};
        const uint32_t color = i % 3 == 0 ? 0x7cc3d0 : 0x174a70;
        brush.ellipse(at, dice.between(90, 260), dice.between(30, 80)).fillOut(color, color, 0.35f, 0);
    }
    // Waves come in groups.
    for (int i = 0; i < 34; ++i) {
        // Five short waves are strewn around each middle, at most 46 to the side and 22 up or
        // down, which makes 170 in all.
        const Point middle{dice.between(0, 2304), dice.between(0, 1024)};
        for (int j = 0; j < 5; ++j) {
            const Point at = middle + Point{dice.between(-46, 46), dice.between(-22, 22)};
            const float half = dice.between(8, 17);
            brush
                .bend(std::array{at - Point{half, 0}, at - Point{half * 0.4f, 4}, at + Point{half * 0.3f, 0.5f},
                                 at + Point{half, -3}})
                .line(0xd8f2f6, 1.8f, 0.5f);
        }
    }
}

/// Where ships sail from one land to the next.
void seaways(Brush& brush) {
    const Line ways[] = {{{880, 520}, {930, 600}, {890, 700}},    {{1580, 600}, {1640, 560}, {1650, 420}, {1620, 330}},
                         {{930, 170}, {990, 110}, {1060, 95}},    {{1310, 95}, {1380, 90}, {1400, 125}},
                         {{1760, 195}, {1750, 140}, {1800, 125}}, {{300, 760}, {330, 720}, {300, 695}},
                         {{680, 850}, {640, 820}, {600, 800}},    {{1420, 800}, {1490, 850}, {1570, 850}}};
    for (const Line& way : ways) {
        // The softened line is far denser than the dots have to be, so most of its points can be
        // passed over for an even spacing.
        const Line points = soften(way);
        // Lies far from all the ways, so that the first point of each gets its dot.
        Point last{-100, -100};
        for (const Point at : points) {
            // Measures from the last dot painted, not from the last point, so short steps add up
            // until a gap of 13 is reached.
            if ((at - last).length() < 13) continue;
            last = at;
            brush.circle(at, 2.6f).fill(0xfff4d0, 0.85f);
        }
    }
}

// The smallest box around the given points, which must not be empty. Its y is the upper edge,
// because y grows downwards. Softening and gnawing can push the real coast a little beyond it,
// hence the margins where it is used.
Rect getArea(const Line& coast) {
    const auto [left, right] = std::ranges::minmax(coast, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(coast, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

/// The sea has gnawed at it: capes and bays, all along the line.
Line gnaw(const Line& coast) {
    // Repeating the first point makes soften() draw the last stretch back to the start as well.
    Line closed(coast);
    closed.push_back(coast.front());
    const Line line = soften(closed);
    // The number of points is the same for a given table, and so are the capes and bays, however
    // often the land is painted.
    Dice dice(static_cast<unsigned>(line.size()));
    Line gnawed;
    float way = 0;
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const Point along = line[i + 1] - line[i];
        // The lower bound keeps the division below from zero where two points coincide.
        const float length = std::max(along.length(), 0.1f);
        way += length;
        // Two waves of about 114 and 48 in length and a little chance add up to at most 15. They
        // follow the way along the coast, so neighbouring points move together and form capes
        // instead of a jagged line.
        const float out = 7 * std::sin(way * 0.055f) + 5 * std::sin(way * 0.13f + 1) + dice.between(-3, 3);
        // This turns the direction by a quarter, which points out to sea on a coast listed
        // clockwise: going right along the north, it points up. The closing point is left out, as
        // a polygon closes itself.
        gnawed.push_back(line[i] + Point{along.y, -along.x} * (out / length));
    }
    return gnawed;
}

/// It rises out of the sea on cliffs, which are seen where they look to the south.
void raise(Brush& brush, const Line& coast, const Rect& area, const Ink& rock) {
    // How far the foot of the cliffs lies below the edge of the land. Only where the coast looks
    // south does this strip stay visible once ground() has painted the land over it.
    constexpr float kHeight = 24;
    const auto shifted = [&coast](Point by) {
        Line line(coast);
        for (Point& at : line) at = at + by;
        return line;
    };
    // Shallow water: the widest and faintest band comes first, and the narrower, stronger ones lie
    // on top of it.
    brush.polygon(shifted({0, kHeight * 0.7f}))
        .line(0x6fd0dc, 74, 0.16f)
        .line(0x9be6e4, 44, 0.26f)
        .line(0xc4f6ee, 20, 0.4f);
    brush.soft(16, [&] { brush.polygon(shifted({34, kHeight + 22})).fill(0x04143c, 0.55f); });
    const Line foot = shifted({0, kHeight});
    // The foam is drawn before the rock, so the rock covers its inner half.
    brush.polygon(foot).line(0xffffff, 7, 0.85f).fillAlong({area.x, 0}, rock.light, {area.right(), 0}, rock.dark);
    brush.inside([&] {
        for (const auto& [from, color, opacity] : {std::tuple{0U, rock.dark, 0.5f}, {2U, rock.light, 0.4f}}) {
            brush
                .gather([&] {
                    for (size_t i = from; i + 1 < coast.size(); i += 3 + i * 7 % 4)
                        brush.polygon({coast[i], coast[i + 1], coast[i + 1] + Point{0, kHeight * 0.8f},
                                       coast[i] + Point{2, kHeight * 1.1f}});
                })
                .fill(color, opacity);
        }
    });
}

// Expects to come before roads and things, since it covers the whole land. The box tested first is
// wider to the right and below, where the cliffs and their shadow reach.
void ground(Brush& brush, const Land& land) {
    const Rect area = getArea(land.coast);
    if (!brush.reaches({area.x - 60, area.y - 60, area.width + 140, area.height + 160})) return;
    const Line coast = gnaw(land.coast);
    land::Climate climate = land::climateOf(land.climate);
    // The cliffs go first; the polygon of the land painted afterwards leaves just their southern
    // strip in sight.
    raise(brush, coast, area, climate.rock);
    // The three ground colours run from south to north, with the darkest, mixed with some deep
    // blue, at the southern end.
    climate.ground[0] = mixed(land.south, 0x14304c, 0.22f);
    climate.ground[1] = mixed(land.south, land.north, 0.5f);
    climate.ground[2] = land.north;
    climate.lightBlade = mixed(land.north, 0xffffff, 0.55f);
    brush.polygon(coast).fill(land.north);
    brush.inside([&] {
        // The box is 20 wider on each side, which takes in the capes of up to 15 that gnaw()
        // pushes out.
        land::relief(brush, climate, {area.x - 20, area.y - 20, area.width + 40, area.height + 40});
        Dice dice(static_cast<unsigned>(static_cast<int64_t>(area.x + area.y)));
        for (int i = 0; i < 24; ++i) {
            const Point at{dice.between(area.x, area.right()), dice.between(area.y, area.top())};
            const float size = dice.between(0.05f, 0.14f) * area.width;
            brush.ellipse(at, size, size * 0.45f).fillOut(land.patch, land.patch, 0.5f, 0);
        }
        // The sun lies on the north-west, and the south-east falls into the blue.
        const Rect all{area.x - 30, area.y - 30, area.width + 60, area.height + 60};
        // Light fades from the upper left corner to nothing in the middle, and from there the blue
        // grows towards the lower right, so the two never overlap.
        brush.box(all).fillAlong(area.origin(), 0xfff2b4, area.origin() + Point{area.width, area.height} / 2, 0xfff2b4,
                                 0.3f, 0);
        brush.box(all).fillAlong(area.origin() + Point{area.width, area.height} / 2, 0x14245c,
                                 area.origin() + Point{area.width, area.height}, 0x14245c, 0, 0.36f);
        // These lie over light and shade but under the rivers, which therefore run through snow
        // and sand in their usual colours.
        for (const Clime& clime : land.climes) {
            brush.ellipse(clime.middle, clime.reach.width, clime.reach.height).fillOut(clime.color, clime.color, 1, 0);
        }
        // Light falls on the coast in the north-west.
        Line lit(coast);
        // Moved down and to the right, the line shows inside the land along the north-west, while
        // on the opposite side it falls outside and is cut off.
        for (Point& at : lit) at = at + Point{4, 5};
        brush.polygon(lit).line(0xffffff, 5, 0.35f);
        // From wide to narrow: a dark bank, sand, water and the light on it, each leaving a rim of
        // the one before.
        for (const Line& river : land.rivers) {
            brush.bend(river)
                .line(0x2c3a24, 15, 0.4f)
                .line(0xd9c78e, 12)
                .line(0x2f7fa8, 9.5f)
                .line(0x7cc6dc, 4.5f, 0.8f);
        }
    });
    // Drawn after the part limited to the inside, so that the full width of the line is seen on
    // both sides of the coast.
    brush.polygon(coast).line(0xfff4cc, 3, 0.9f).line(0x3d3626, 1.2f, 0.7f);
}

/// Woods with clearings: they keep off the ways, and off what has to be seen.
std::vector<Thing> growWoods(const Land& land, Dice& dice, const Rect& area, const std::vector<Site>& sites,
                             const std::vector<Street>& ways, const Line& coast) {
    // Also serves as the list for the crowding test, so a tree keeps its distance from those
    // accepted before it.
    std::vector<Thing> trees;
    const auto isWood = [&](Point at) {
        const float waves =
            std::sin(at.x * 0.023f + 2 * std::sin(at.y * 0.013f)) + std::sin(at.y * 0.031f - at.x * 0.011f);
        // The waves lie between -2 and 2, which this brings to a range from 0 to 1. With woods at
        // 0 nothing passes; at 0.8 all but the peaks of the waves do.
        return 0.5f + waves / 4 < land.woods;
    };
    // One attempt for each 130 square units: the first land, 780 by 720, gets 4320. Most of the
    // cost lies here, as many attempts are held against all trees, sites and ways.
    const int tries = static_cast<int>(area.width * area.height / 130);
    for (int i = 0; i < tries; ++i) {
        const Point foot{dice.between(area.x, area.right()), dice.between(area.y, area.top())};
        if (!isWood(foot)) continue;
        const bool isHidden = std::ranges::any_of(sites, [&](const Site& site) {
            const Point way = foot - site.middle;
            // Leaves more room below a site than above, because trees in front would cover it. For
            // a wonder of 90 that is 55.8 to either side, 45 above and 76.5 below.
            return std::abs(way.x) < site.size * 0.62f && way.y > -site.size * 0.5f && way.y < site.size * 0.85f;
        });
        const bool isCrowded = std::ranges::any_of(trees, [&](const Thing& tree) {
            return std::hypot(tree.foot.x - foot.x, 1.5f * (tree.foot.y - foot.y)) < 14;
        });
        // The margin of 22 exceeds the 15 that gnaw() may take away. The coast used here is the
        // smooth one, so without that margin trees could stand in a bay.
        if (isHidden || isCrowded || !isInside(coast, foot, 22) || distance(ways, foot) < 9) continue;
        trees.push_back({land.tree, foot, dice.between(24, 33)});
    }
    // The kind changes only after all places are found, so climes have no influence on where trees
    // stand. Where two climes overlap, the later one wins.
    for (Thing& tree : trees) {
        for (const Clime& clime : land.climes) {
            if (clime.holds(tree.foot)) tree.kind = clime.tree;
        }
    }
    return trees;
}

/// Where people live and trees grow, which takes long to find out.
struct Country {
    // A copy, which lets the country outlive the table it was settled from.
    Land land;
    std::vector<Street> roads;
    // Sorted from far to near, the order in which paint() has to draw them.
    std::vector<Thing> things;
};

// Places homes first and then the trees around them. The sites come as a copy, because regions and
// homes are added to them on the way and must not reach the next land.
Country settle(const Land& land, std::vector<Site> sites) {
    const Rect area = getArea(land.coast);
    Dice dice(static_cast<unsigned>(static_cast<int64_t>(area.x + area.width)));
    Country country{land};
    for (const Line& road : land.roads) country.roads.push_back({soften(road), 7});
    // Copied once the roads are complete; rivers are added to this list alone, since homes should
    // keep off the water but gather near roads.
    std::vector<Street> ways(country.roads);
    for (const Line& river : land.rivers) ways.push_back({soften(river), 14});
    for (const Part& part : land.parts)
        sites.push_back(
            {{part.area.x + part.area.width / 2, part.area.y + part.area.height / 2}, part.area.width * 0.8f});
    Line coast(land.coast);
    coast.push_back(coast.front());
    coast = soften(coast);
    Settlers settlers(dice, area, sites, [&](Point foot, float size) {
        // A cottage of 30 needs 18 to the coast, more than 9 to the edge of any road or river, and
        // less than 30 to a road.
        return isInside(coast, foot, size * 0.6f) && distance(ways, foot) > size * 0.3f &&
               distance(country.roads, foot) < 30;
    });
    // Without roads the distance to them is 1e6 and no place would pass, so the attempts are
    // spared.
    if (!land.roads.empty()) settlers.scatter(Thing::Cottage, 220, 26, 32);
    // Homes become sites only now, after the last of them has settled, so they hold off the trees
    // but not each other.
    for (const Thing& home : settlers.things) sites.push_back({home.foot, 24});
    country.things = growWoods(land, dice, area, sites, ways, coast);
    country.things.insert(country.things.end(), settlers.things.begin(), settlers.things.end());
    // A larger y is nearer to the viewer and has to be painted later, over what stands behind it.
    std::ranges::sort(country.things, {}, [](const Thing& thing) { return thing.foot.y; });
    return country;
}

// The foot comes to about 50, 95 in a frame of 84. The glow lies behind the mountain; shade, lava,
// crater and smoke follow on top of it.
void volcano(Brush& brush, Point foot) {
    brush.within({foot.x - 42, foot.y - 80, 84, 84}, [&] {
        brush.circle({52, 14}, 26).fillOut(0xff9a3a, 0xff5a1a, 0.7f, 0);
        brush.curve({{2, 96}, {2, 96}, {28, 56}, {38, 22}, {38, 22}, {62, 22}, {62, 22}, {74, 58}, {98, 96}, {98, 96}})
            .shade(kIron, 2.5f);
        brush.curve({{62, 22}, {62, 22}, {74, 58}, {98, 96}, {98, 96}, {64, 96}, {56, 50}}).fill(0, 0.35f);
        brush.curve({{40, 22}, {60, 22}, {58, 46}, {66, 70}, {56, 62}, {50, 80}, {47, 52}, {40, 46}})
            .fillDown(0xffe27a, 0xe8531a);
        brush.ellipse({50, 22}, 12, 4).fill(0xfff0b0).line(0x4a1208, 2);
        for (const Point puff : {Point{54, 8}, Point{64, -4}, Point{78, -12}})
            brush.circle(puff, 9).fill(0x6b6268, 0.6f);
    });
}

// Relies on the order settle() gave the things and looks for no places itself, so it can be called
// again at no such cost.
void paint(Brush& brush, const Country& country) {
    const Land& land = country.land;
    ground(brush, land);
    // All the dark edges come before all the light roadways. Painted road by road, the edge of one
    // would cut across the other where they meet.
    for (const Street& road : country.roads) brush.path(road.line).line(0x4f3a20, road.width + 4, 0.5f);
    for (const Street& road : country.roads) brush.path(road.line).line(0xecd9ae, road.width);
    int number = 0;
    // Seen from higher up than on the region map.
    constexpr float kSmaller = 0.62f;
    for (const Part& part : land.parts) {
        // Each region is painted at 0.62 of its usual scale, so its area is divided by the same
        // number to fill the same place: 270 by 180 becomes about 435 by 290.
        brush.within({part.area.x, part.area.y, 100 * kSmaller, 100 * kSmaller}, [&] {
            // A name before :: is looked up only among namespaces and types, so the variable
            // called land does not get in the way here.
            land::paint(brush, land.climate, part.kind, {0, 0, part.area.width / kSmaller, part.area.height / kSmaller},
                        number++);
        });
    }
    for (const Point foot : land.volcanoes) volcano(brush, foot);
    brush
        .gather([&] {
            // Shadows of all things are gathered before the first of them is painted, so that no
            // shadow falls on a neighbour's crown.
            for (const Thing& tree : country.things) brush.ellipse(tree.foot + Point{6, -1}, 15, 7);
        })
        .fill(0x14281c, 0.35f);
    // Woods are lighter where the sun falls on them.
    land::Climate climate = land::climateOf(2);
    // Replaces all the leaf colours at once; without leaves of its own, a land keeps those of
    // climate 2.
    if (land.leaves != nullptr) std::ranges::fill(climate.leaves, *land.leaves);
    for (const Thing& thing : country.things)
        land::grown(brush, climate, thing, 0.5f + 0.5f * std::sin(thing.foot.x * 0.05f + thing.foot.y * 0.04f));
}

/// Sails before the wind.
void ship(Brush& brush, Point at) {
    // The given place lies at about 50, 83 of the frame, close to the waterline. The hull is
    // painted last and covers the foot of the mast.
    brush.within({at.x - 24, at.y - 40, 48, 48}, [&] {
        brush.ellipse({52, 88}, 46, 7).fill(0xffffff, 0.45f);
        brush.path({{50, 74}, {50, 8}}).line(kWood.dark, 4);
        brush.curve({{46, 14}, {46, 14}, {18, 38}, {16, 62}, {16, 62}, {46, 60}, {46, 60}}).shade(kCloth, 2.5f);
        brush.curve({{54, 18}, {54, 18}, {78, 40}, {84, 62}, {84, 62}, {54, 60}, {54, 60}}).shade(kParchment, 2.5f);
        brush.polygon({{50, 8}, {50, 0}, {66, 4}}).fill(kRuby.middle);
        brush.curve({{8, 68}, {8, 68}, {50, 74}, {94, 66}, {94, 66}, {80, 88}, {24, 88}}).shade(kWood, 3);
    });
}

/// Clouds drift between the viewer and the sea, which they darken.
void clouds(Brush& brush) {
    struct Cloud {
        Point at;
        float size;
    };
    constexpr Cloud kClouds[] = {{{40, 80}, 1.3f},    {{960, 20}, 1},     {{30, 560}, 0.9f},    {{930, 960}, 1.2f},
                                 {{470, 1000}, 1.1f}, {{1600, 40}, 1.2f}, {{1480, 1000}, 1.3f}, {{2290, 560}, 1.2f},
                                 {{2270, 960}, 1.4f}, {{2130, 30}, 1}};
    constexpr std::tuple<float, float, float> kPuffs[] = {{-88, 8, 30}, {-50, -8, 42}, {-4, -22, 52}, {46, -8, 44},
                                                          {88, 8, 30},  {10, 10, 44},  {-40, 14, 34}, {52, 16, 32}};
    for (const auto& [at, size] : kClouds) {
        // The box has to take in the shadow too, which falls 50 to the right and 70 below the
        // cloud.
        if (!brush.reaches({at.x - 240, at.y - 140, 560, 380})) continue;
        // Collects the eight puffs as one shape, which the fill() after each call paints. share
        // shrinks the puffs but not their distances, so a small share breaks the cloud up into
        // single tufts of light.
        const auto puffs = [&, at = at, size = size](Point shift, float share) {
            brush.gather([&] {
                for (const auto& [x, y, radius] : kPuffs)
                    brush.ellipse(at + Point{x, y} * size + shift, radius * size * share,
                                  radius * size * share * 0.72f);
            });
        };
        brush.soft(20, [&] {
            puffs({50, 70}, 1);
            brush.fill(0x04143c, 0.3f);
        });
        // Three layers, each smaller and lighter and moved further up and to the left, make the
        // cloud look round and lit from there.
        brush.soft(6, [&] {
            puffs({4, 8}, 1);
            brush.fill(0x8cb4dc, 0.7f);
            puffs({-3, -6}, 0.86f);
            brush.fill(0xe8f4ff, 0.85f);
            puffs({-8, -14}, 0.5f);
            brush.fill(0xffffff, 0.8f);
        });
    }
}

void compass(Brush& brush, Point middle) {
    brush.circle(middle, 46).line(0xfff0c4, 2, 0.7f);
    // The faint star, turned by 45 degrees, goes first, so that the main one covers its middle.
    brush.star(middle, 4, 40, 8, 45).fill(0xfff0c4, 0.5f);
    brush.star(middle, 4, 58, 10).shade(kGold, 1.5f);
    brush.text("N", {middle.x, middle.y - 72}, 22, 30, kParchment);
}

// Settles all lands at the first call and keeps them until the program ends; C++ makes sure that
// this happens just once, even with several threads. The order is that of listLands().
const std::vector<Country>& listCountries() {
    static const std::vector<Country> countries = [] {
        std::vector<Site> sites;
        // Every land gets all the wonders as sites. Those of other lands lie too far away to
        // matter.
        for (const Point& at : kWonders) sites.push_back({at, 90});
        std::vector<Country> settled;
        for (const Land& land : listLands()) settled.push_back(settle(land, sites));
        return settled;
    }();
    return countries;
}

}  // namespace

// Clouds and compass come after the light, so the evening shade does not fall on them. The
// wonders' places are left open here; landChart() is what paints them.
void sevenLands(Brush& brush) {
    sea(brush);
    seaways(brush);
    for (const Country& country : listCountries()) paint(brush, country);
    for (const Point at : {Point{995, 140}, Point{70, 690}, Point{905, 590}, Point{1500, 880}, Point{1625, 120}})
        ship(brush, at);
    brush.sunlit([&] {
        brush.box(brush.all()).fill(0x26347c, 0.5f);
        // The whole map is dimmed first, and then the three large lands are lit again, each by an
        // ellipse that fades out over the sea.
        for (const Point land : {Point{520, 470}, Point{1240, 520}, Point{1860, 560}})
            brush.ellipse(land, 400, 430).fillOut(0xffd070, 0xd0a070, 0.85f, 0);
    });
    clouds(brush);
    compass(brush, {2215, 120});
}

// A number outside 1 to 3 is moved to the nearest of them, so the small lands cannot be shown this
// way.
void landChart(Brush& brush, int land) {
    constexpr size_t kWondersOfALand = 6;
    constexpr float kMargin = 0.055f;
    constexpr float kWonderSize = 130;
    const size_t index = static_cast<size_t>(std::clamp(land, 1, 3) - 1);
    const Country& country = listCountries()[index];
    const Rect area = getArea(country.land.coast);
    // The longer side of the land fills 0.89 of the brush's width, which leaves a margin of 0.055
    // at either end.
    const float scale = (1 - 2 * kMargin) * brush.width() / std::max(area.width, area.height);
    const Point start =
        Point{brush.width(), brush.height()} / 2 - (area.origin() + Point{area.width, area.height} / 2) * scale;
    // A frame counts as 100 units, so one of 100 * scale makes each unit of the map scale wide.
    // Its start is chosen to bring the middle of the land to the middle of the brush.
    brush.within({start.x, start.y, 100 * scale, 100 * scale}, [&] {
        paint(brush, country);
        // Land 2 takes the wonders 6 to 11. The same number picks place and landmark, so kWonders
        // and building::landmarks() have to agree in their order.
        for (size_t i = index * kWondersOfALand; i < (index + 1) * kWondersOfALand; ++i) {
            // Moves the foot 45.5 below the wonder's place, so its square of 130 reaches from 84.5
            // above that place to 45.5 below.
            const Point foot = kWonders[i] + Point{0, 0.35f * kWonderSize};
            brush.within({foot.x - kWonderSize / 2, foot.y - kWonderSize, kWonderSize, kWonderSize},
                         [&] { building::landmarks()[i](brush); });
        }
    });
}

void landOfChapters(Brush& brush) {
    // Where the chapters' signs stand.
    constexpr Point kSigns[] = {{276, 594}, {445, 809},  {952, 451},  {599, 461},  {768, 819},
                                {276, 246}, {1167, 768}, {1183, 297}, {1382, 512}, {860, 174}};
    // The roads begin and end at the signs above, so a sign that moves has to take its roads
    // along. The two climes bring snow to the north-west and sand to the south-east.
    const Land land{.coast = {{46, 205},
                              {307, 72},
                              {645, 123},
                              {952, 51},
                              {1306, 143},
                              {1490, 369},
                              {1413, 635},
                              {1475, 840},
                              {1106, 973},
                              {768, 901},
                              {430, 983},
                              {123, 860},
                              {154, 573}},
                    .north = 0x9dbd62,
                    .south = 0x86a650,
                    .patch = 0xcfcb78,
                    .tree = Thing::Tree,
                    .woods = 0.4f,
                    .roads = {{{276, 594}, {330, 710}, {445, 809}},
                              {{276, 594}, {430, 560}, {599, 461}},
                              {{599, 461}, {780, 500}, {952, 451}},
                              {{952, 451}, {1170, 530}, {1382, 512}},
                              {{1382, 512}, {1320, 670}, {1167, 768}},
                              {{1167, 768}, {960, 760}, {768, 819}},
                              {{768, 819}, {600, 860}, {445, 809}},
                              {{599, 461}, {460, 320}, {276, 246}},
                              {{599, 461}, {760, 330}, {860, 174}},
                              {{860, 174}, {1010, 190}, {1183, 297}},
                              {{1183, 297}, {1330, 380}, {1382, 512}}},
                    .rivers = {{{660, 110}, {690, 230}, {730, 400}, {690, 620}, {600, 760}, {620, 960}}},
                    .parts = {{Piece::Mountains, {960, 215, 240, 170}},
                              {Piece::Hills, {800, 580, 210, 130}},
                              {Piece::Lake, {420, 640, 170, 120}},
                              {Piece::Fields, {600, 560, 170, 120}},
                              {Piece::Hills, {90, 330, 210, 140}},
                              {Piece::Hills, {1230, 600, 190, 120}},
                              {Piece::Fields, {555, 822, 170, 100}},
                              {Piece::Mountains, {130, 700, 210, 150}}},
                    .climes = {{{260, 200}, {480, 250}, 0xf4f8fb, Thing::SnowyPine},
                               {{1230, 850}, {520, 280}, 0xe9cf8c, Thing::Cactus}}};
    // Settled at the first call only. The lambda refers to the local land, which is fine because
    // it runs at once and the Country keeps a copy.
    static const Country country = [&] {
        std::vector<Site> sites;
        // With 170 these sites are nearly twice those of the wonders, so homes and trees leave a
        // wide clearing around each sign.
        for (const Point& at : kSigns) sites.push_back({at, 170});
        return settle(land, sites);
    }();
    sea(brush);
    paint(brush, country);
    ship(brush, {1500, 930});
}

}  // namespace scenery
