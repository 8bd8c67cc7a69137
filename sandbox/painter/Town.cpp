#include <algorithm>
#include <cmath>
#include <random>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

constexpr Site kTownSites[] = {{{665, 363}, 211}, {{268, 405}, 132}, {{395, 545}, 141},
                               {{430, 290}, 141}, {{740, 530}, 136}, {{576, 562}, 150},
                               {{770, 698}, 141}, {{576, 778}, 158}, {{150, 592}, 150}};
constexpr Site kHomes[] = {{{240, 275}, 101}, {{300, 690}, 101}, {{492, 692}, 101}, {{1005, 500}, 101}};

std::vector<Street> layStreets() {
    return {
        {soften({{576, 1024}, {576, 850}, {576, 740}, {576, 610}}), 34},
        {soften({{576, 610}, {610, 540}, {665, 468}}), 30},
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

std::vector<Thing> settle(const std::vector<Street>& streets, const Line& wall, Dice& dice) {
    std::vector<Site> sites(std::begin(kTownSites), std::end(kTownSites));
    sites.insert(sites.end(), std::begin(kHomes), std::end(kHomes));
    const auto isGround = [&](Point foot, float room) {
        return isInside(wall, foot, room * 0.5f + 8) && distance(streets, foot - Point{0, room * 0.35f}) > room * 0.4f;
    };
    Settlers settlers(dice, {20, 200, 1112, 630}, sites, isGround);
    // Smoke rises from these three.
    settlers.things = {
        {Thing::Bakery, {412, 711}, 78}, {Thing::Bakery, {258, 631}, 78}, {Thing::Bakery, {541, 460}, 78}};
    settlers.scatter(Thing::Cottage, 3000, 58, 68);
    settlers.scatter(Thing::Garden, 500, 50, 64);
    settlers.scatter(Thing::Well, 20, 30, 32);
    settlers.scatter(Thing::Tree, 600, 34, 46);
    settlers.scatter(Thing::Hay, 40, 22, 26);
    settlers.scatter(Thing::Bush, 1200, 13, 22);
    return settlers.things;
}

/// Ground where a house may be built.
void stakeOut(Brush& brush, const Site& site) {
    brush.within({site.middle.x - site.size / 2, site.middle.y - site.size / 2, site.size, site.size}, [&] {
        brush.polygon({{46, 96}, {10, 78}, {40, 63}, {76, 81}}).fill(0xa9824f, 0.9f).line(0x7a5c36, 2);
        for (const Point at : {Point{40, 63}, Point{10, 78}, Point{76, 81}, Point{46, 96}}) {
            brush.path({at, at - Point{0, 9}}).line(kWood.dark, 3);
        }
    });
}

/// A stretch of the wall between two places, as high as the gate's.
void rampart(Brush& brush, Point from, Point to, bool isFar) {
    constexpr Point kUp{0, -34};
    const Point back{0, isFar ? 6.0f : -6.0f};
    if (isFar) {
        brush.polygon({from, to, to + kUp, from + kUp}).fillDown(0xc9c1ae, 0x9a917e);
    } else {
        brush.polygon({from, to, to + kUp, from + kUp}).fillDown(0xb9b09c, 0x857c6b);
    }
    for (const float share : {0.25f, 0.5f, 0.75f})
        brush.path({from + kUp * share, to + kUp * share}).line(kStone.dark, 0.8f, 0.35f);
    brush.polygon({from + kUp, to + kUp, to + kUp + back, from + kUp + back}).fill(0xddd6c4).line(kStone.dark, 0.9f);
    brush.path({from, to}).line(kStone.dark, 1.5f);
    const Point way = to - from;
    const int teeth = std::max(1, static_cast<int>(way.length() / 12));
    for (int i = 0; i < teeth; ++i) {
        const Point at = from + way * ((static_cast<float>(i) + 0.5f) / static_cast<float>(teeth)) + kUp;
        brush.box({at.x - 3.2f, at.y - 6, 6.4f, 7}).shade(kStone, 1);
    }
}

void turret(Brush& brush, Point foot) {
    masonry::tower(brush, foot + Point{0, 3}, 15, 52, kStone);
    masonry::cone(brush, foot - Point{0, 47}, 19, 24, kTiles);
    brush.box({foot.x - 2, foot.y - 34, 4, 9}, 2).fill(0x2a1c12);
}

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
    for (size_t i = 4; i + 1 < wall.size(); i += 6) {
        if ((wall[i].y < 505) == isFar) towers.push_back(wall[i]);
    }
    std::sort(towers.begin(), towers.end(), [](Point one, Point other) { return one.y < other.y; });
    for (const Point& at : towers) turret(brush, at);
}

/// Trees around the wall; the road to the gate stays open.
std::vector<Thing> growWoods(const Line& wall, Dice& dice) {
    std::vector<Thing> trees;
    for (int i = 0; i < 1600; ++i) {
        const Point foot{dice.between(-20, 1172), dice.between(20, 1060)};
        const float clearing = foot.y > 505 ? 62 : 24;
        const auto isNear = [&](Point at) { return (at - foot).length() < clearing; };
        const auto isCrowded = [&](const Thing& other) {
            return std::hypot(other.foot.x - foot.x, (other.foot.y - foot.y) * 1.6f) < 30;
        };
        if (std::abs(foot.x - 576) < 60 || isInside(wall, foot, 0) || std::any_of(wall.begin(), wall.end(), isNear) ||
            std::any_of(trees.begin(), trees.end(), isCrowded)) {
            continue;
        }
        trees.push_back({dice.share() < 0.4f ? Thing::Tree : Thing::Pine, foot, dice.between(50, 66)});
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
    brush.polygon(wall).fillDown(0x9db562, 0x86a34e);
    brush.inside([&] {
        for (int i = 0; i < 90; ++i) {
            const float size = dice.between(20, 70);
            const uint32_t shade = i % 2 == 0 ? 0xc9b57c : 0x6f9444;
            brush.ellipse({dice.between(0, 1152), dice.between(170, 840)}, size, size * 0.5f)
                .fillOut(shade, shade, 0.4f, 0);
        }
    });
}

}  // namespace

void town(Brush& brush) {
    static const Plan plan;
    Dice dice(11);
    brush.box(brush.all()).fillDown(0x86a855, 0x6d9345);
    for (const Thing& tree : plan.woods) paint(brush, tree);
    meadow(brush, plan.wall, dice);
    fortify(brush, plan.wall, true);
    pave(brush, plan.streets, dice);
    for (const Site& home : kHomes) stakeOut(brush, home);
    for (const Thing& thing : plan.town) paint(brush, thing);
    // What the player has built himself stands out.
    brush.polygon(plan.wall).fill(0x93ad59, 0.24f);
    fortify(brush, plan.wall, false);
}

}  // namespace scenery
