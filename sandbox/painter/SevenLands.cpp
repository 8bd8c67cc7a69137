#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// A part of a land where the weather is another one.
struct Clime {
    Point middle;
    Size reach;
    uint32_t color;
    Thing::Kind tree;

    bool holds(Point at) const {
        return std::hypot((at.x - middle.x) / reach.width, (at.y - middle.y) / reach.height) < 0.8f;
    }
};

struct Land {
    Line coast;
    /// From its north to its south, and the patches in between.
    uint32_t north;
    uint32_t south;
    uint32_t patch;
    Thing::Kind tree;
    int trees;
    std::vector<Line> roads = {};
    std::vector<Line> rivers = {};
    std::vector<Point> mountains = {};
    const Ink& rock = kStone;
    uint32_t peak = 0xffffff;
    std::vector<Clime> climes = {};
};

/// The wonders, which have to be seen.
constexpr Point kWonders[] = {{650, 300},  {300, 300},  {350, 550},  {550, 650},  {850, 200},  {800, 500},
                              {1250, 500}, {1050, 300}, {950, 700},  {1250, 750}, {1450, 250}, {1500, 600},
                              {1850, 500}, {1700, 300}, {1650, 800}, {1900, 850}, {2050, 350}, {2100, 700}};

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
         .trees = 900,
         .roads = {{{300, 300}, {470, 320}, {650, 300}, {750, 230}, {850, 200}},
                   {{300, 300}, {290, 430}, {350, 550}, {440, 620}, {550, 650}},
                   {{650, 300}, {690, 410}, {800, 500}},
                   {{550, 650}, {670, 560}, {800, 500}, {880, 520}}},
         .rivers = {{{520, 470}, {480, 540}, {500, 620}, {450, 690}, {470, 830}},
                    {{480, 240}, {420, 270}, {400, 380}, {240, 420}, {130, 400}}},
         .mountains = {{430, 215}, {480, 235}, {535, 210}, {500, 440}, {555, 465}, {450, 470}, {600, 445}}},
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
         .trees = 900,
         .roads = {{{1050, 300}, {1130, 400}, {1250, 500}, {1370, 570}, {1500, 600}, {1580, 600}},
                   {{1250, 500}, {1330, 370}, {1450, 250}},
                   {{890, 700}, {950, 700}, {1090, 620}, {1250, 500}},
                   {{1250, 500}, {1220, 620}, {1250, 750}}},
         .rivers = {{{1215, 330}, {1170, 420}, {1200, 560}, {1120, 660}, {1110, 760}, {1060, 850}},
                    {{1425, 480}, {1400, 560}, {1420, 660}, {1480, 760}}},
         .mountains = {{1205, 300}, {1255, 325}, {1160, 330}, {1400, 460}, {1445, 480}}},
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
         .trees = 260,
         .roads = {{{1620, 330}, {1700, 300}, {1760, 420}, {1850, 500}, {1960, 440}, {2050, 350}},
                   {{1850, 500}, {1960, 620}, {2100, 700}},
                   {{1650, 800}, {1790, 810}, {1900, 850}, {2010, 790}, {2100, 700}}},
         .rivers = {{{1900, 370}, {1970, 450}, {1960, 540}, {1900, 640}, {1960, 740}, {1990, 840}, {2060, 880}}},
         .mountains = {{1880, 340}, {1925, 360}, {1780, 680}, {1830, 700}, {2030, 560}},
         .rock = kTiles,
         .peak = 0xf1c99a},
        // Ash, jungle, autumn and heath: the small ones.
        {.coast = {{1790, 125}, {1860, 60}, {1980, 45}, {2090, 85}, {2085, 165}, {1960, 190}, {1850, 180}},
         .north = 0x6d6568,
         .south = 0x4b4347,
         .patch = 0x8a4a38,
         .tree = Thing::Pine,
         .trees = 16,
         .mountains = {{1900, 125}, {2020, 130}, {1960, 140}},
         .rock = kIron,
         .peak = 0xff7a2e},
        {.coast = {{1050, 95}, {1130, 40}, {1250, 45}, {1320, 95}, {1240, 150}, {1120, 155}},
         .north = 0x5fa05a,
         .south = 0x3f7d45,
         .patch = 0x8fc46a,
         .tree = Thing::Tree,
         .trees = 130},
        {.coast = {{50, 820}, {120, 745}, {250, 750}, {350, 800}, {370, 880}, {220, 930}, {90, 910}},
         .north = 0xd9a552,
         .south = 0xb06f35,
         .patch = 0xe8c46a,
         .tree = Thing::Hay,
         .trees = 40,
         .mountains = {{170, 810}, {215, 825}}},
        {.coast = {{570, 900}, {640, 850}, {760, 845}, {810, 900}, {760, 965}, {630, 970}},
         .north = 0xa98abf,
         .south = 0x7d6396,
         .patch = 0xcdb0dd,
         .tree = Thing::Bush,
         .trees = 60},
    };
}

void sea(Brush& brush) {
    brush.box(brush.all()).fillDown(0x5f9fbc, 0x2f668a);
    Dice dice(3);
    for (int i = 0; i < 60; ++i) {
        const Point at{dice.between(0, 2304), dice.between(0, 1024)};
        brush.ellipse(at, dice.between(80, 220), dice.between(30, 70)).fillOut(0x2a5f86, 0x2a5f86, 0.3f, 0);
    }
    for (int i = 0; i < 260; ++i) {
        const Point at{dice.between(0, 2304), dice.between(0, 1024)};
        const float length = dice.between(7, 13);
        brush.arc(at, length, 200, 340).line(0xffffff, 1.6f, 0.28f);
        brush.arc({at.x + 1.8f * length, at.y}, length, 200, 340).line(0xffffff, 1.6f, 0.28f);
    }
}

/// Where ships sail from one land to the next.
void seaways(Brush& brush) {
    const Line ways[] = {{{880, 520}, {930, 600}, {890, 700}},    {{1580, 600}, {1640, 560}, {1650, 420}, {1620, 330}},
                         {{930, 170}, {990, 110}, {1060, 95}},    {{1310, 95}, {1380, 90}, {1400, 125}},
                         {{1760, 195}, {1750, 140}, {1800, 125}}, {{300, 760}, {330, 720}, {300, 695}},
                         {{680, 850}, {640, 820}, {600, 800}},    {{1420, 800}, {1490, 850}, {1570, 850}}};
    for (const Line& way : ways) {
        const Line points = soften(way);
        Point last{-100, -100};
        for (const Point at : points) {
            if ((at - last).length() < 13) continue;
            last = at;
            brush.circle(at, 2.6f).fill(0xfff4d0, 0.85f);
        }
    }
}

void mountain(Brush& brush, const Land& land, Point foot) {
    const auto [x, y] = foot;
    brush.ellipse({x + 8, y}, 44, 9).fillOut(0x000000, 0x000000, 0.3f, 0);
    brush.polygon({{x - 38, y}, {x - 14, y - 38}, {x, y - 58}, {x + 17, y - 34}, {x + 40, y}}).shade(land.rock, 1.5f);
    brush.polygon({{x, y - 58}, {x + 17, y - 34}, {x + 40, y}, {x + 6, y}, {x + 10, y - 28}})
        .fill(land.rock.dark, 0.4f);
    brush.polygon({{x - 12, y - 40}, {x, y - 58}, {x + 14, y - 38}, {x + 5, y - 42}, {x - 2, y - 33}}).fill(land.peak);
}

void ground(Brush& brush, const Land& land, Dice& dice, const Rect& area) {
    brush.curve(land.coast).line(0xbfe6ef, 46, 0.16f).line(0xcdeef4, 28, 0.3f).line(0xf3ead0, 12, 0.9f);
    brush.fillDown(land.north, land.south);
    brush.inside([&] {
        for (int i = 0; i < 50; ++i) {
            const Point at{dice.between(area.x, area.right()), dice.between(area.y, area.top())};
            const float size = dice.between(0.05f, 0.12f) * area.width;
            const uint32_t color = i % 3 == 0 ? land.south : land.patch;
            brush.ellipse(at, size, size * 0.5f).fillOut(color, color, 0.55f, 0);
        }
        for (const Clime& clime : land.climes) {
            brush.ellipse(clime.middle, clime.reach.width, clime.reach.height).fillOut(clime.color, clime.color, 1, 0);
        }
        for (const Line& river : land.rivers) {
            brush.bend(river).line(0x4c4630, 14, 0.35f).line(0x3f86ad, 10).line(0x8cc6dd, 4, 0.7f);
        }
    });
    brush.curve(land.coast).line(0x4c4630, 2.2f, 0.8f);
}

void settle(Brush& brush, const Land& land, Dice& dice, const Rect& area, std::vector<Site> sites) {
    std::vector<Street> roads;
    for (const Line& road : land.roads) roads.push_back({soften(road), 7});
    for (const Street& road : roads) brush.path(road.line).line(0x5f4526, road.width + 3, 0.6f);
    for (const Street& road : roads) brush.path(road.line).line(0xecd9ae, road.width);

    std::vector<Street> ways(roads);
    for (const Line& river : land.rivers) ways.push_back({soften(river), 14});

    for (const Point& at : land.mountains) sites.push_back({{at.x, at.y - 25}, 70});
    Line coast(land.coast);
    coast.push_back(coast.front());
    coast = soften(coast);
    Settlers settlers(dice, area, sites, [&](Point foot, float size) {
        return isInside(coast, foot, size * 0.6f) && distance(ways, foot) > size * 0.3f;
    });
    settlers.scatter(Thing::Cottage, land.roads.empty() ? 4 : 45, 26, 32);
    settlers.scatter(land.tree, land.trees, 22, 36);
    std::ranges::sort(settlers.things, {}, [](const Thing& thing) { return thing.foot.y; });
    for (const Point& at : land.mountains) mountain(brush, land, at);
    for (Thing& thing : settlers.things) {
        for (const Clime& clime : land.climes) {
            if (thing.kind == land.tree && clime.holds(thing.foot)) thing.kind = clime.tree;
        }
        paint(brush, thing);
    }
}

Rect getArea(const Line& coast) {
    const auto [left, right] = std::ranges::minmax(coast, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(coast, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

void compass(Brush& brush, Point middle) {
    brush.circle(middle, 46).line(0xfff0c4, 2, 0.7f);
    brush.star(middle, 4, 40, 8, 45).fill(0xfff0c4, 0.5f);
    brush.star(middle, 4, 58, 10).shade(kGold, 1.5f);
    brush.text("N", {middle.x, middle.y - 72}, 22, 30, kParchment);
}

}  // namespace

void sevenLands(Brush& brush) {
    sea(brush);
    seaways(brush);
    Dice dice(11);
    std::vector<Site> sites;
    for (const Point& at : kWonders) sites.push_back({at, 90});
    for (const Land& land : listLands()) {
        const Rect area = getArea(land.coast);
        ground(brush, land, dice, area);
        settle(brush, land, dice, area, sites);
    }
    compass(brush, {2215, 120});
}

void landOfChapters(Brush& brush) {
    // Where the chapters' signs stand.
    constexpr Point kSigns[] = {{276, 594}, {445, 809},  {952, 451},  {599, 461},  {768, 819},
                                {276, 246}, {1167, 768}, {1183, 297}, {1382, 512}, {860, 174}};
    const Land land{
        .coast = {{46, 205},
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
        .trees = 1500,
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
        .mountains = {{1010, 330}, {1060, 350}, {1045, 590}, {860, 590}, {1000, 610}, {905, 610}, {950, 635}},
        .climes = {{{260, 200}, {480, 250}, 0xf4f8fb, Thing::SnowyPine},
                   {{1230, 850}, {520, 280}, 0xe9cf8c, Thing::Cactus}}};
    sea(brush);
    Dice dice(5);
    const Rect area = getArea(land.coast);
    ground(brush, land, dice, area);
    std::vector<Site> sites;
    for (const Point& at : kSigns) sites.push_back({at, 170});
    settle(brush, land, dice, area, sites);
}

}  // namespace scenery
