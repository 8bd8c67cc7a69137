/*
 * Draws whole lands from tables of coasts, roads, rivers and colours: seven on one map, one of the
 * three large ones by itself, or the land with the chapters' signs. Finding the places for
 * cottages, bridges and trees is slow, so settle does it once and the results stay in function
 * statics for later drawings. Painting then asks the atlas for one picture of ground and sea, and
 * lays roads, lakes, bridges, smoke and cottages over it. The dice are seeded from the coast, so
 * the order of draws is part of how a land looks.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/land/Atlas.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/land/SevenSeas.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

using land::Piece;

/// A part of a land where the weather is another one.
struct Clime {
    Point middle;
    Size reach;
    /// Where it is like that everywhere.
    int land;

    // Tests an ellipse after dividing each axis by its reach, and stops at 0.8 of it: a reach of
    // 480 by 250 holds trees up to 384 to the side and 200 up or down. A reach of 0 would divide
    // by zero.
    bool holds(Point at) const {
        return std::hypot((at.x - middle.x) / reach.width, (at.y - middle.y) / reach.height) < 0.8f;
    }
};

// Mountains are handed on to the isle and lakes are painted by furnish; whatever the kind, the
// middle of the area also becomes a site that growWoods keeps clear.
struct Part {
    Piece::Kind kind;
    Rect area;
};

struct Land {
    // A ring whose first point is not repeated at its end; settle closes it before softening. It
    // must not be empty, as getArea and settle read its points unasked.
    Line coast;
    /// From its north to its south, and the patches in between.
    uint32_t north;
    uint32_t south;
    uint32_t patch;
    Thing::Kind tree;
    /// How much of it is woods, from 0 to 1.
    float woods;
    // Rough points, which settle softens. Without a road a land gets no cottages.
    std::vector<Line> roads = {};
    std::vector<Line> rivers = {};
    /// What the region map of this land has, too.
    std::vector<Part> parts = {};
    // Passed to land::climateOf, whose result getClimate recolours; a land that names none gets 2.
    int climate = 2;
    // Where two of them overlap, the first in the list decides about a tree.
    std::vector<Clime> climes = {};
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

// The order matters: landChart takes the first three by their place in the list. Roads run through
// the same points as kWonders, for example (650, 300), so a wonder that moves needs its roads
// moved too.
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
         .north = 0xc6d4e6,
         .south = 0x9cb4c8,
         .patch = 0xd2dce8,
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
         .north = 0x9cb65c,
         .south = 0x547f40,
         .patch = 0xc0b468,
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
         .north = 0xe4c890,
         .south = 0xc49a64,
         .patch = 0xecd8ac,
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
         .volcanoes = {{1962, 118}, {2096, 118}, {2030, 130}}},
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

Rect getArea(const Line& coast) {
    // Minmax with a projection gives whole points, the one furthest left and the one furthest
    // right, so one member of each is read. An empty coast has no such points and must not get
    // here.
    const auto [left, right] = std::ranges::minmax(coast, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(coast, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

/// Woods with clearings: they keep off the ways, and off what has to be seen.
std::vector<Thing> growWoods(const Land& land, Dice& dice, const Rect& area, const std::vector<Site>& sites,
                             const std::vector<Street>& ways, const Line& coast) {
    std::vector<Thing> trees;
    // The two sines add up to between -2 and 2, so the left side runs from 0 to 1 and is compared
    // with the share of woods: 0 grows nothing, and 0.8 leaves clearings where the waves reach 1.2
    // or more.
    const auto isWood = [&](Point at) {
        const float waves =
            std::sin(at.x * 0.023f + 2 * std::sin(at.y * 0.013f)) + std::sin(at.y * 0.031f - at.x * 0.011f);
        return 0.5f + waves / 4 < land.woods;
    };
    // One try for 60 square units, so a bounding box of 780 by 720 gets 9360. A try that fails is
    // not repeated, which makes this an upper limit for the trees.
    const int tries = static_cast<int>(area.width * area.height / 60);
    for (int i = 0; i < tries; ++i) {
        const Point foot{dice.between(area.x, area.right()), dice.between(area.y, area.top())};
        if (!isWood(foot)) continue;
        // Y grows downwards, and the box around a site reaches further down than up: for a size of
        // 90 no tree stands within 55.8 to either side, 45 above or 76.5 below.
        const bool isHidden = std::ranges::any_of(sites, [&](const Site& site) {
            const Point way = foot - site.middle;
            return std::abs(way.x) < site.size * 0.62f && way.y > -site.size * 0.5f && way.y < site.size * 0.85f;
        });
        // Heights count one and a half times, so trees may stand closer behind each other than
        // side by side: 10 apart in a row, but about 6.7 in depth. Each try may look at all trees
        // so far, so the work grows much faster than the area.
        const bool isCrowded = std::ranges::any_of(trees, [&](const Thing& tree) {
            return std::hypot(tree.foot.x - foot.x, 1.5f * (tree.foot.y - foot.y)) < 10;
        });
        if (isHidden || isCrowded || !isInside(coast, foot, 22) || distance(ways, foot) < 9) continue;
        trees.push_back({land.tree, foot, dice.between(24, 33)});
    }
    return trees;
}

/// A bridge, and where the road leads on it.
struct Crossing {
    Point middle;
    Point way;
};

// Solves for the point where two segments meet, for each pair of a road's and a river's. With a
// road from (0, 0) to (10, 0) and a river from (4, -5) to (4, 5), turn is 100, onWay 0.4 and
// onFlow 0.5, so the bridge stands at (4, 0) and its way is (1, 0).
void addCrossings(std::vector<Crossing>& all, const Line& road, const Line& river) {
    const auto cross = [](Point one, Point other) { return one.x * other.y - one.y * other.x; };
    for (size_t i = 1; i < road.size(); ++i) {
        const Point way = road[i] - road[i - 1];
        for (size_t j = 1; j < river.size(); ++j) {
            const Point flow = river[j] - river[j - 1];
            const Point between = river[j - 1] - road[i - 1];
            const float turn = cross(way, flow);
            // Parallel segments, or one without length, have no single meeting point, and the
            // divisions below would be by zero. A way that gets past this has a length, so it can
            // be divided by it later.
            if (turn == 0) continue;
            const float onWay = cross(between, flow) / turn;
            const float onFlow = cross(between, way) / turn;
            // The end of a segment counts as the start of the next, so a river that crosses right
            // at a bend gives one bridge and not two.
            if (onWay < 0 || onWay >= 1 || onFlow < 0 || onFlow >= 1) continue;
            all.push_back({road[i - 1] + way * onWay, way / way.length()});
        }
    }
}

/// Where people live and trees grow, which takes long to find out.
struct SettledLand {
    Land land;
    // The softened lines, on which the bridges were found; with the rough ones a bridge could
    // stand beside its road.
    std::vector<Street> roads;
    std::vector<Crossing> bridges;
    std::vector<Thing> homes;
    atlas::Isle isle;
};

/// What the region map shows of the land, in the colours of this one.
land::Climate getClimate(const Land& land) {
    // Recolours a copy, so one climate number can serve lands of different colours.
    land::Climate climate = land::climateOf(land.climate);
    climate.country[0] = land.south;
    climate.country[1] = mixed(land.south, land.north, 0.5f);
    climate.country[2] = land.patch;
    climate.cap = 0xd8dce4;
    const bool isFarmed = land.woods > 0 && land.tree != Thing::SnowyPine;
    // A land without woods and a land of snowy pines get -1, the value getWilds uses for ground
    // without fields; the others get a little less than their climate has.
    climate.farmed = isFarmed ? climate.farmed - 0.12f : -1;
    // From so high up hedges are no more than a shade.
    climate.hedge.dark = mixed(climate.hedge.dark, climate.country[1], 0.4f);
    climate.hedge.middle = mixed(climate.hedge.middle, climate.country[1], 0.4f);
    if (land.leaves != nullptr) std::ranges::fill(climate.leaves, *land.leaves);
    return climate;
}

/// The land of sand.
constexpr int kSand = 3;

/// Where nobody has a field.
land::Ground getWilds(int land) {
    // A clime takes the colours of its own climate and not those of the land around it; sand is
    // also paled by a good third.
    land::Climate climate = land::climateOf(land);
    climate.farmed = -1;
    if (land == kSand)
        for (uint32_t& color : climate.country) color = mixed(color, 0xffecc0, 0.36f);
    return {climate, {1200, 1000}};
}

// Puts a land together in an order that later steps rely on: ways first, then the parts to keep
// clear, then cottages beside the roads, and trees last, as they avoid all of these. Sites come by
// value, because each land adds its own parts and homes to the list it is given.
SettledLand settle(const Land& land, std::vector<Site> sites) {
    const Rect area = getArea(land.coast);
    // The seed is the coast's right edge, 930 for the first land, so moving that edge changes its
    // cottages and trees. Going through int64_t keeps the conversion defined for an edge below
    // zero.
    Dice dice(static_cast<unsigned>(static_cast<int64_t>(area.x + area.width)));
    std::vector<Street> roads;
    for (const Line& road : land.roads) roads.push_back({soften(road), 5});
    // Ways gathers roads and rivers, which are to be kept free; roads stays apart, because a
    // cottage must also be near one of them.
    std::vector<Street> ways(roads);
    std::vector<Line> rivers;
    for (const Line& river : land.rivers) {
        rivers.push_back(soften(river));
        ways.push_back({rivers.back(), 14});
    }
    std::vector<Crossing> bridges;
    for (const Street& road : roads) {
        for (const Line& river : rivers) addCrossings(bridges, road.line, river);
    }
    std::vector<Rect> mountains;
    for (const Part& part : land.parts) {
        if (part.kind == Piece::Mountains) mountains.push_back(part.area);
        // Trees keep clear of a part as they do of a wonder: mountains at {385, 110, 270, 180}
        // become a site at (520, 200) of size 216.
        sites.push_back(
            {{part.area.x + part.area.width / 2, part.area.y + part.area.height / 2}, part.area.width * 0.8f});
    }
    // The first point is repeated, so that the softened line also runs along the last stretch of
    // the coast; without it the ring would stay open there.
    Line coast(land.coast);
    coast.push_back(coast.front());
    coast = soften(coast);
    // A cottage stands on land, off roads and rivers by 0.3 of its size, and less than 30 from a
    // road. The lambda refers to coast, ways and roads, so these must be complete before scatter
    // runs.
    Settlers settlers(dice, area, sites, [&](Point foot, float size) {
        return isInside(coast, foot, size * 0.6f) && distance(ways, foot) > size * 0.3f && distance(roads, foot) < 30;
    });
    if (!land.roads.empty()) settlers.scatter(Thing::Cottage, 160, 20, 25);
    // After scattering and before the woods grow, so that trees leave room for each cottage: a
    // size of 24 keeps about 15 to either side free.
    for (const Thing& home : settlers.things) sites.push_back({home.foot, 24});
    const land::Climate climate = getClimate(land);
    std::vector<Terrain::Crown> trees;
    for (const Thing& tree : growWoods(land, dice, area, sites, ways, coast)) {
        const auto clime = std::ranges::find_if(land.climes, [&](const Clime& one) { return one.holds(tree.foot); });
        // Own must refer to climate itself and not to a copy, as the next line compares addresses
        // to tell the land's weather from a clime's.
        const land::Climate& own = clime != land.climes.end() ? land::climateOf(clime->land) : climate;
        // A share is drawn here for Thing::Tree alone; other kinds are pointed without a draw.
        // Adding or dropping a draw changes the look of the trees after it, though not their
        // places, which growWoods has settled before the loop.
        const bool isPointed = tree.kind != Thing::Tree || dice.share() < (&own == &climate ? 0.3f : own.firs);
        // Little grows there.
        const bool isBare = clime != land.climes.end() && clime->land == kSand && dice.share() < 0.7f;
        const float choice = dice.share();
        if (!isBare) trees.push_back(land::model::tree(own, tree.foot, tree.size / 40, isPointed, choice));
    }
    std::vector<atlas::Clime> climes;
    for (const Clime& clime : land.climes) climes.push_back({clime.middle, clime.reach, getWilds(clime.land)});
    return {land, roads, bridges, settlers.things, {coast, climate, mountains, land.volcanoes, climes, trees, rivers}};
}

/// Smoke in the light of its fire.
void smokeOf(Brush& brush, Point volcano) {
    // Y grows downwards, so the crater is 42 above the foot.
    const Point crater = volcano - Point{0, 42};
    brush.circle(crater, 34).fillOut(0xffa84a, 0xff5a1a, 0.75f, 0);
    // Each puff goes 7 further right and up, wider and fainter than the last: the first is 6 by 5
    // at half opacity, the sixth 21 by 13 at 0.2.
    brush.soft(5, [&] {
        for (int i = 0; i < 6; ++i) {
            const float up = static_cast<float>(i);
            brush.ellipse(crater + Point{7 * up, -10 - 7 * up}, 6 + 3 * up, 5 + 1.6f * up)
                .fill(0xb8a8a8, 0.5f - 0.06f * up);
        }
    });
}

/// What people have made of a land.
void furnish(Brush& brush, const SettledLand& country) {
    // Has to follow the printing of the ground, which would cover all this. The shadows of the
    // homes are thrown before a home is painted, so none falls on a neighbour's wall.
    const Land& land = country.land;
    const land::Climate& climate = country.isle.getClimate();
    for (const Street& road : country.roads)
        brush.path(road.line).line(climate.road.dark, road.width, 0.45f).line(climate.road.light, road.width - 2);
    int number = 0;
    // Seen from higher up than on the region map.
    constexpr float kSmaller = 0.62f;
    for (const Part& part : land.parts) {
        if (part.kind != Piece::Lake) continue;
        // A hundred units inside are 62 outside, so the lake gets finer detail and still fills its
        // area: 130 by 100 is handed over as about 210 by 161.
        brush.within({part.area.x, part.area.y, 100 * kSmaller, 100 * kSmaller}, [&] {
            land::paint(brush, land.climate, part.kind, {0, 0, part.area.width / kSmaller, part.area.height / kSmaller},
                        number++);
        });
    }
    constexpr float kBridge = 46;
    for (const Crossing& crossing : country.bridges) {
        // The picture's origin lies on the crossing and the bridge is drawn at that origin, with
        // way to turn it along the road.
        brush.within({crossing.middle.x, crossing.middle.y, kBridge, kBridge},
                     [&] { bridge(brush, {}, crossing.way); });
    }
    for (const Point foot : land.volcanoes) smokeOf(brush, foot);
    throwShadows(brush, country.homes, 0.4f);
    for (const Thing& home : country.homes) paint(brush, home);
}

void paint(Brush& brush, const std::vector<const SettledLand*>& countries, bool hasSea) {
    const Rect sight = brush.sight();
    // Water mirrors what lies a little behind it.
    constexpr float kMirrored = 50;
    // Rounded down to whole units, then moved up so that water at the upper edge has something to
    // mirror: a sight from y = 120.4 starts at 70.
    const Point start{std::floor(sight.x), std::floor(sight.y) - kMirrored};
    const Rect seen{start.x, start.y, std::ceil(sight.right() - start.x), std::ceil(sight.top() - start.y)};
    std::vector<const atlas::Isle*> isles;
    for (const SettledLand* country : countries) {
        if (brush.reaches(country->isle.getArea())) isles.push_back(&country->isle);
    }
    brush.box(seen).print(
        atlas::look(seen, isles, hasSea, brush.pixels() > 1.5f ? 2 : Terrain::finenessFor(brush.pixels())), seen);
    // A second pass, because the printed picture holds all isles at once and would hide what was
    // furnished before it.
    for (const SettledLand* country : countries) {
        if (brush.reaches(country->isle.getArea())) furnish(brush, *country);
    }
}

// Settles the lands on the first call and keeps them; the language guards the static, so a second
// thread waits until it is ready. Callers may keep pointers to the elements, as the vector does
// not change afterwards.
const std::vector<SettledLand>& listCountries() {
    static const std::vector<SettledLand> countries = [] {
        std::vector<Site> sites;
        // Below most of them their names are read.
        for (const Point& at : kWonders) sites.insert(sites.end(), {{at, 90}, {at + Point{0, 70}, 90}});
        std::vector<SettledLand> settled;
        for (const Land& land : listLands()) settled.push_back(settle(land, sites));
        return settled;
    }();
    return countries;
}

}  // namespace

void sevenLands(Brush& brush) {
    std::vector<const SettledLand*> countries;
    for (const SettledLand& country : listCountries()) countries.push_back(&country);
    paint(brush, countries, true);
    sevenSeas(brush);
}

void landChart(Brush& brush, int land) {
    constexpr float kMargin = 0.055f;
    // Land counts from 1, and the clamp keeps it on the three large ones: 0 gives the first and 7
    // the third.
    const SettledLand& country = listCountries()[static_cast<size_t>(std::clamp(land, 1, 3) - 1)];
    const Rect area = getArea(country.land.coast);
    // The longer side gets 0.89 of the picture's width, so a land of 780 by 720 is scaled by about
    // 0.114 on a width of 100. The picture's height plays no part, so this expects one at least as
    // high as wide.
    const float scale = (1 - 2 * kMargin) * brush.width() / std::max(area.width, area.height);
    // Takes the land's scaled middle from the picture's middle, which gives the place where the
    // land's own origin comes to lie.
    const Point start =
        Point{brush.width(), brush.height()} / 2 - (area.origin() + Point{area.width, area.height} / 2) * scale;
    brush.within({start.x, start.y, 100 * scale, 100 * scale}, [&] { paint(brush, {&country}, false); });
}

void landOfChapters(Brush& brush) {
    // Where the chapters' signs stand.
    constexpr Point kSigns[] = {{276, 594}, {445, 809},  {952, 451},  {599, 461},  {768, 819},
                                {276, 246}, {1167, 768}, {1183, 297}, {1382, 512}, {860, 174}};
    // The longship lies in a bay.
    const Land land{.coast = {{118, 395},  {180, 345},  {320, 338}, {410, 300}, {395, 230},  {280, 196},  {130, 205},
                              {110, 140},  {307, 66},   {645, 123}, {952, 51},  {1306, 143}, {1490, 369}, {1413, 635},
                              {1475, 840}, {1106, 973}, {768, 901}, {430, 983}, {123, 860},  {154, 573}},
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
                              {{599, 461}, {500, 350}, {416, 290}},
                              {{599, 461}, {760, 330}, {860, 174}},
                              {{860, 174}, {1010, 190}, {1183, 297}},
                              {{1183, 297}, {1330, 380}, {1382, 512}}},
                    .rivers = {{{660, 110}, {690, 230}, {730, 400}, {690, 620}, {600, 760}, {620, 960}}},
                    .parts = {{Piece::Mountains, {960, 215, 240, 170}},
                              {Piece::Hills, {800, 580, 210, 130}},
                              {Piece::Lake, {420, 640, 170, 120}},
                              {Piece::Fields, {600, 560, 170, 120}},
                              {Piece::Hills, {150, 400, 190, 120}},
                              {Piece::Hills, {1230, 600, 190, 120}},
                              {Piece::Fields, {555, 822, 170, 100}},
                              {Piece::Mountains, {130, 700, 210, 150}}},
                    .climes = {{{260, 200}, {480, 250}, 1}, {{1230, 850}, {520, 280}, 3}}};
    // The lambda reads the local land by reference, which holds because it runs at once, during
    // the first call; settle keeps a copy. Later calls build the table again but do not settle it.
    static const SettledLand country = [&] {
        std::vector<Site> sites;
        for (const Point& at : kSigns) sites.push_back({at, 170});
        return settle(land, sites);
    }();
    paint(brush, {&country}, true);
    ship(brush, {1500, 930});
}

}  // namespace scenery
