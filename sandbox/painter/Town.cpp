#include <algorithm>
#include <cmath>
#include <random>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// The player's buildings, the gate last.
constexpr Site kSites[] = {{{665, 363}, 230}, {{268, 405}, 170}, {{395, 545}, 165}, {{430, 290}, 160},
                           {{740, 530}, 155}, {{576, 562}, 170}, {{770, 698}, 160}, {{150, 592}, 165},
                           {{240, 275}, 150}, {{300, 690}, 150}, {{492, 692}, 150}, {{1005, 500}, 150},
                           {{576, 778}, 170}};

constexpr Ink kYard{0xf2d9a0, 0xdcb978, 0x8a6238};
/// The paved ground around a building.
Rect yardOf(const Site& site) {
    const Point half{site.size * 0.6f, site.size * 0.32f};
    const Point middle = site.middle + Point{0, site.size * 0.27f};
    return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

std::vector<Street> layStreets() {
    return {
        {soften({{576, 1024}, {576, 850}, {576, 740}, {576, 610}}), 46},
        {soften({{576, 610}, {610, 540}, {665, 468}}), 40},
        {soften({{665, 468}, {600, 492}, {520, 480}, {470, 450}, {340, 478}, {200, 492}, {60, 470}}), 22},
        {soften({{470, 450}, {430, 405}, {340, 372}, {230, 345}, {130, 345}}), 18},
        {soften({{576, 610}, {470, 628}, {350, 622}, {230, 662}, {140, 690}, {40, 640}}), 24},
        {soften({{60, 470}, {35, 560}, {40, 640}}), 18},
        {soften({{140, 690}, {250, 755}, {400, 765}, {576, 745}}), 18},
        {soften({{576, 610}, {660, 608}, {760, 608}, {850, 628}, {930, 690}, {1070, 680}}), 24},
        {soften({{665, 468}, {725, 447}, {800, 444}, {880, 480}, {940, 545}, {1020, 572}, {1120, 535}}), 22},
        {soften({{1020, 572}, {1080, 600}, {1070, 680}}), 18},
        {soften({{576, 745}, {720, 775}, {870, 765}, {930, 690}}), 18},
        {soften({{800, 444}, {850, 375}, {930, 330}, {1040, 345}}), 16},
        {soften({{930, 330}, {905, 268}, {800, 232}, {680, 224}, {560, 222}, {430, 212}, {330, 222}}), 14},
        // To the doors.
        {soften({{712, 420}, {695, 445}, {665, 468}}), 26},
        {soften({{405, 350}, {400, 392}}), 12},
        {soften({{285, 455}, {280, 486}}), 12},
        {soften({{232, 315}, {228, 343}}), 10},
        {soften({{706, 585}, {692, 606}}), 12},
        {soften({{740, 757}, {728, 774}}), 12},
        {soften({{150, 655}, {150, 685}}), 16},
        {soften({{480, 734}, {477, 758}}), 10},
        {soften({{992, 545}, {985, 564}}), 10},
        {soften({{288, 735}, {285, 758}}), 10},
    };
}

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

/// Small paved squares with a well or an old tree.
constexpr Site kSquares[] = {{{905, 268}, 66}, {{1012, 430}, 54}, {{560, 222}, 56}, {{118, 420}, 54}, {{985, 640}, 50}};
/// Traders along the main street.
constexpr Thing kTraders[] = {{Thing::Stall, {528, 676}, 46}, {Thing::Stall, {626, 668}, 46},
                              {Thing::Cart, {622, 700}, 40},  {Thing::Stall, {880, 300}, 44},
                              {Thing::Stall, {936, 262}, 44}, {Thing::Cart, {1040, 446}, 38},
                              {Thing::Stall, {590, 246}, 42}, {Thing::Cart, {146, 436}, 38}};
/// Between the market and the hall.
constexpr Point kPond{508, 520};

std::vector<Thing> settle(const std::vector<Street>& streets, const Line& wall, Dice& dice) {
    bool onlyWoods = false;
    const auto isOnYard = [](Point foot, float room) {
        return std::any_of(std::begin(kSites), std::end(kSites), [&](const Site& site) {
            const Rect yard = yardOf(site);
            const Point way = foot - Point{0, room * 0.2f} - yard.origin() - Point{yard.width, yard.height} / 2;
            return std::hypot(way.x / (yard.width / 2 + room * 0.4f), way.y / (yard.height / 2 + room * 0.2f)) < 1;
        });
    };
    const auto isGround = [&](Point foot, float room) {
        return isInside(wall, foot - Point{0, room * 0.3f}, room * 0.5f + 10) && isInside(wall, foot + Point{0, 30}) &&
               distance(streets, foot - Point{0, room * 0.35f}) > room * 0.36f &&
               // Who walks there isn't seen on a crown or roof.
               distance(streets, foot - Point{0, room * 0.8f}) > 3 &&
               std::hypot(foot.x - kPond.x, (foot.y - room * 0.4f - kPond.y) * 1.4f) > 42 + room * 0.4f &&
               !isOnYard(foot, room) && (!onlyWoods || isWood(foot, 0.33f));
    };
    Settlers settlers(dice, {20, 200, 1112, 630}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these three.
    settlers.things = {
        {Thing::Bakery, {262, 545}, 56}, {Thing::Bakery, {644, 690}, 56}, {Thing::Bakery, {905, 452}, 56}};
    for (const Site& square : kSquares)
        settlers.settle({dice.share() < 0.5f ? Thing::Well : Thing::Oak, square.middle + Point{0, 12}, 34});
    settlers.things.insert(settlers.things.end(), std::begin(kTraders), std::end(kTraders));
    for (const Thing::Kind kind : {Thing::Orchard, Thing::Fold, Thing::Flowers}) settlers.scatter(kind, 40, 76, 92);
    settlers.line(streets, Thing::Cottage, 54, 44);
    for (const Thing::Kind kind : {Thing::Flowers, Thing::Fold, Thing::Orchard}) settlers.scatter(kind, 300, 64, 76);
    settlers.scatter(Thing::Garden, 300, 46, 58);
    onlyWoods = true;
    settlers.scatter(Thing::Oak, 900, 36, 50);
    onlyWoods = false;
    settlers.scatter(Thing::Oak, 900, 30, 46);
    settlers.scatter(Thing::Poplar, 200, 36, 46);
    settlers.scatter(Thing::Bush, 900, 13, 19);
    return settlers.things;
}

/// Paved ground around a building; its edge lies below the streets, the rest over them.
void pave(Brush& brush, const Site& site, bool isEdge) {
    const Rect yard = yardOf(site);
    if (!brush.reaches({yard.x - 10, yard.y - 10, yard.width + 20, yard.height + 20})) return;
    Dice dice(static_cast<unsigned>(site.middle.x));
    const Point reach{yard.width / 2, yard.height / 2};
    const Point middle = yard.origin() + reach;
    if (isEdge) return;
    // Grass grows in from its edge.
    brush.ellipse(middle, reach.x, reach.y).fillOut(kYard.middle, kYard.middle, 0.75f, 0);
    for (int i = 0; i < static_cast<int>(site.size * 0.6f); ++i) {
        const float turn = dice.between(0, 6.28318f);
        const float way = std::sqrt(dice.share()) * 0.95f;
        brush
            .ellipse(middle + Point{std::cos(turn) * reach.x * way, std::sin(turn) * reach.y * way}, dice.between(2, 4),
                     dice.between(1.2f, 2))
            .fill(i % 2 == 0 ? kYard.dark : 0xfff8e0, 0.28f);
    }
}

/// A stretch of the wall between two places, as high as the gate's.
constexpr Point kWallUp{0, -40};
void rampart(Brush& brush, Point from, Point to, bool isFar) {
    if (!brush.reaches({std::min(from.x, to.x) - 10, std::min(from.y, to.y) - 60, 120, 120})) return;
    const Point way = to - from;
    const Point back{0, isFar ? 7.0f : -7.0f};
    // Where the wall turns away from the light it is darker.
    const float turned = std::clamp((from.x - 576) / 560, 0.0f, 1.0f) * (isFar ? 0.1f : 0.45f);
    brush.polygon({from, to, to + kWallUp, from + kWallUp})
        .fillDown(mixed(0xd2c9b5, kStone.dark, turned), mixed(0x9b9180, kStone.dark, turned));
    for (int row = 1; row < 6; ++row) {
        const float share = static_cast<float>(row) / 6;
        brush.path({from + kWallUp * share, to + kWallUp * share}).line(kStone.dark, 0.9f, 0.4f);
        for (const float along : {0.1f, 0.35f, 0.6f, 0.85f}) {
            const Point joint = from + way * (along + (row % 2 == 0 ? 0.12f : 0)) + kWallUp * share;
            brush.path({joint, joint - kWallUp / 6}).line(kStone.dark, 0.8f, 0.35f);
        }
    }
    brush.polygon({from, to, to + kWallUp * 0.14f, from + kWallUp * 0.14f}).fill(0x3c4a24, 0.35f);
    brush.polygon({from + kWallUp, to + kWallUp, to + kWallUp + back, from + kWallUp + back})
        .fill(0xe4dcc9)
        .line(kStone.dark, 0.9f);
    const int teeth = std::max(1, static_cast<int>(way.length() / 13));
    for (int i = 0; i < teeth; ++i) {
        const Point at = from + way * ((static_cast<float>(i) + 0.5f) / static_cast<float>(teeth)) + kWallUp;
        brush.box({at.x - 3.8f, at.y - 7, 7.6f, 9}).shade(kStone, 1);
    }
}

void turret(Brush& brush, Point foot) {
    if (!brush.reaches({foot.x - 40, foot.y - 110, 80, 130})) return;
    brush.ellipse(foot + Point{14, 5}, 26, 9).fill(0x1b2140, 0.25f);
    masonry::tower(brush, foot + Point{0, 4}, 17, 58, kStone);
    masonry::crown(brush, foot - Point{0, 52}, 17, kStone);
    masonry::tower(brush, foot - Point{0, 54}, 10, 8, kStone);
    masonry::cone(brush, foot - Point{0, 62}, 15, 24, kSlate);
    brush.box({foot.x - 2.5f, foot.y - 36, 5, 12}, 2.5f).fill(0x2a1c12);
}

/// The corners of the wall with a tower; none hides a building.
constexpr size_t kTowers[] = {2, 7, 13, 18, 22, 28, 34, 40, 46, 53, 59};

void fortify(Brush& brush, const Line& wall, bool isFar) {
    std::vector<std::pair<Point, Point>> pieces;
    for (size_t i = 0; i + 1 < wall.size(); ++i) {
        if ((wall[i].y + wall[i + 1].y < 1010) == isFar) pieces.emplace_back(wall[i], wall[i + 1]);
    }
    std::sort(pieces.begin(), pieces.end(), [](const auto& one, const auto& other) {
        return one.first.y + one.second.y < other.first.y + other.second.y;
    });
    for (const auto& [from, to] : pieces) rampart(brush, from, to, isFar);
    std::vector<Point> towers;
    for (const size_t i : kTowers) {
        if ((wall[i].y < 505) == isFar) towers.push_back(wall[i]);
    }
    std::sort(towers.begin(), towers.end(), [](Point one, Point other) { return one.y < other.y; });
    for (const Point& at : towers) turret(brush, at);
}

/// A way in, as long as there is no gate.
void breach(Brush& brush) {
    brush.box({548, 797, 56, 41}, 2).shade(kStone, 1.4f);
    brush.curve({{556, 838}, {556, 838}, {556, 816}, {576, 803}, {596, 816}, {596, 838}, {596, 838}})
        .fillDown(0x1a110a, 0x4a3826)
        .line(kStone.dark, 3)
        .line(kStone.light, 1.4f);
    for (const float x : {552.0f, 592.0f}) brush.box({x, 812, 8, 27}, 1).shade(kWood, 1.2f);
}

/// Trees around the wall and its moat; the road to the gate stays open.
std::vector<Thing> growWoods(const Line& wall, Dice& dice) {
    std::vector<Thing> trees;
    for (int i = 0; i < 1800; ++i) {
        const Point foot{dice.between(-20, 1172), dice.between(20, 1060)};
        const float clearing = foot.y > 505 ? 84 : 26;
        const auto isNear = [&](Point at) { return (at - foot).length() < clearing; };
        const auto isCrowded = [&](const Thing& other) {
            return std::hypot(other.foot.x - foot.x, (other.foot.y - foot.y) * 1.6f) < 35;
        };
        if (std::abs(foot.x - 576) < 60 || isInside(wall, foot, 0) || std::any_of(wall.begin(), wall.end(), isNear) ||
            std::any_of(trees.begin(), trees.end(), isCrowded)) {
            continue;
        }
        trees.push_back({dice.share() < 0.7f ? Thing::Oak : Thing::Poplar, foot, dice.between(58, 76)});
    }
    return trees;
}

/// Where everything lies; found once.
struct Plan {
    Dice dice{11};
    std::vector<Street> streets = layStreets();
    Line wall = layWall();
    std::vector<Thing> woods = growWoods(wall, dice);
    std::vector<Thing> town = settle(streets, wall, dice);

    Plan() {
        for (auto* things : {&woods, &town}) {
            std::sort(things->begin(), things->end(),
                      [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
        }
    }
};

void meadow(Brush& brush, const Line& wall, Dice& dice) {
    brush.polygon(wall).fillDown(0xaecb4e, 0x8fba3c);
    brush.inside([&] {
        for (int i = 0; i < 110; ++i) {
            const float size = dice.between(20, 80);
            const uint32_t shade = i % 3 == 0 ? 0xdcc868 : i % 3 == 1 ? 0x5f9a34 : 0xb9d658;
            brush.ellipse({dice.between(0, 1152), dice.between(170, 840)}, size, size * 0.45f)
                .fillOut(shade, shade, 0.42f, 0);
        }
    });
}

void fillPond(Brush& brush) {
    brush.ellipse(kPond, 42, 19).fill(0x3f4a24, 0.3f);
    brush.ellipse(kPond, 38, 16.5f).fill(kYard.middle).line(kYard.dark, 1.2f);
    brush.ellipse(kPond + Point{0, 1}, 33, 13).fillDown(0x2f6f92, 0x5fb0c8).line(0x1f4a62, 1.4f);
    brush.ellipse(kPond + Point{-10, -2}, 12, 3).fill(0xffffff, 0.35f);
    for (const Point leaf : {Point{12, 5}, Point{18, 2}, Point{4, 8}}) {
        brush.ellipse(kPond + leaf, 3.6f, 1.8f).fill(0x6b9a45).line(0x2f5433, 0.7f);
        brush.circle(kPond + leaf - Point{0, 1}, 1.2f).fill(0xffc4d8);
    }
}

void digMoat(Brush& brush, const Line& wall) {
    Line moat;
    for (const Point& at : wall) {
        // It comes from beyond the edges.
        const float out = 0.035f + std::max(0.0f, 640 - at.y) * 0.0009f;
        if (at.y > 500) moat.push_back(at + Point{(at.x - 576) * out, 26});
    }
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

}  // namespace

void town(Brush& brush) {
    static const Plan plan;
    Dice dice(11);
    brush.box(brush.all()).fillDown(0x74a552, 0x62964a);
    digMoat(brush, plan.wall);
    for (const Thing& tree : plan.woods) paint(brush, tree);
    brush.box(brush.all()).fill(0x12405a, 0.1f);
    meadow(brush, plan.wall, dice);
    fortify(brush, plan.wall, true);
    const auto yards = std::span(kSites).first(std::size(kSites) - 1);
    for (const Site& site : yards) pave(brush, site, true);
    pave(brush, plan.streets, dice);
    for (const Site& site : yards) pave(brush, site, false);
    fillPond(brush);
    tread(brush, plan.town);
    for (const Thing& thing : plan.town) paint(brush, thing);
    shine(brush, {600, 480}, 0.3f);
    fortify(brush, plan.wall, false);
    breach(brush);
}

}  // namespace scenery
