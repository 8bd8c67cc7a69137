#include <algorithm>
#include <cmath>
#include <random>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Scenery.h"

using namespace ink;

namespace scenery {

namespace {

/// Where the player's buildings stand, and how large their pictures are.
struct Site {
    Point middle;
    float size;
};
constexpr Site kSites[] = {{{665, 345}, 211}, {{268, 405}, 132}, {{395, 545}, 141},
                           {{430, 290}, 141}, {{740, 530}, 136}, {{576, 562}, 150},
                           {{758, 698}, 141}, {{576, 778}, 158}, {{150, 592}, 150}};
constexpr Site kHomes[] = {{{240, 275}, 101}, {{300, 690}, 101}, {{492, 692}, 101}, {{1005, 500}, 101}};

using Line = std::vector<Point>;

/// The same soft bend that the brush draws, as short pieces.
Line soften(const Line& points) {
    constexpr int kPieces = 12;
    const auto last = static_cast<int>(points.size()) - 1;
    const auto at = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, last))]; };
    Line line;
    for (int i = 0; i < last; ++i) {
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        for (int piece = 0; piece < kPieces; ++piece) {
            const float t = static_cast<float>(piece) / kPieces;
            const float s = 1 - t;
            line.push_back(at(i) * (s * s * s) + leave * (3 * s * s * t) + arrive * (3 * s * t * t) +
                           at(i + 1) * (t * t * t));
        }
    }
    line.push_back(at(last));
    return line;
}

struct Street {
    Line line;
    float width;
};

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
        {soften({{728, 757}, {718, 774}}), 12},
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

bool isInside(const Line& wall, Point at, float margin) {
    bool inside = false;
    for (size_t i = 0; i + 1 < wall.size(); ++i) {
        const Point a = wall[i];
        const Point b = wall[i + 1];
        if ((a - at).length() < margin) return false;
        if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

float distance(const std::vector<Street>& streets, Point from) {
    float shortest = 1e6f;
    for (const Street& street : streets) {
        for (const Point& at : street.line) {
            const Point way = at - from;
            // Depth looks half as long.
            shortest = std::min(shortest, std::hypot(way.x, way.y * 1.6f) - street.width / 2);
        }
    }
    return shortest;
}

class Dice {
public:
    explicit Dice(unsigned seed) : m_oRandom(seed) {}
    float share() { return std::uniform_real_distribution<float>(0, 1)(m_oRandom); }
    float between(float low, float high) { return low + (high - low) * share(); }
    template <class T, size_t Count>
    const T& pick(const T (&choices)[Count]) {
        return choices[static_cast<size_t>(share() * Count) % Count];
    }

private:
    std::minstd_rand m_oRandom;
};

void pave(Brush& brush, const std::vector<Street>& streets, Dice& dice) {
    for (const Street& street : streets) brush.path(street.line).line(0x5d5a2c, street.width + 7, 0.45f);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.dark, street.width + 2);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.middle, street.width);
    for (const Street& street : streets) brush.path(street.line).line(kCobbles.light, street.width * 0.55f, 0.5f);
    for (const Street& street : streets) {
        for (const Point& at : street.line) {
            for (int i = 0; i < 4; ++i) {
                const Point stone = at + Point{dice.between(-0.42f, 0.42f) * street.width,
                                               dice.between(-0.42f, 0.42f) * street.width * 0.8f};
                brush.ellipse(stone, dice.between(1.6f, 3), dice.between(1.1f, 1.7f))
                    .fill(i % 2 == 0 ? kCobbles.dark : 0xf6e8c6, 0.35f);
            }
        }
    }
}

/// With a hearth it stands so that the smoke leaves at (42, 24).
void cottage(Brush& brush, Dice& dice, bool hasHearth) {
    using namespace masonry;
    constexpr const Ink* kRoofs[] = {&kThatch, &kTiles, &kTiles, &kSlate};
    constexpr const Ink* kWalls[] = {&kParchment, &kCloth, &kStone};
    const Ink& roof = *dice.pick(kRoofs);
    const Ink& walls = *dice.pick(kWalls);
    const bool turned = !hasHearth && dice.share() < 0.5f;
    const Block home{{turned ? 42.0f : 54.0f, 95}, turned ? 28.0f : 40.0f, turned ? 40.0f : 28.0f, 20};
    brush.ellipse({62, 82}, 44, 17).fill(0, 0.16f);
    paint(brush, home, walls);
    if (dice.share() < 0.5f) {
        timber(brush, home.leftWall(), 4);
        timber(brush, home.rightWall(), 4);
    }
    const Wall front = turned ? home.rightWall() : home.leftWall();
    const Wall side = turned ? home.leftWall() : home.rightWall();
    for (const float along : {8.0f, 32.0f}) window(brush, front, along, 8, 6, 7);
    door(brush, front, 20, 8, 14);
    window(brush, side, 14, 8, 6, 7);
    gable(brush, home, 22, turned ? Ridge::ToTheRight : Ridge::ToTheLeft, roof, walls);
    if (hasHearth || dice.share() < 0.4f) chimney(brush, {turned ? 56.0f : 42.0f, 44}, 18);
}

void garden(Brush& brush, Dice& dice) {
    constexpr uint32_t kCrops[] = {0x7fb04a, 0xd9c04e, 0x5f9440, 0xcf6f4c};
    brush.polygon({{50, 98}, {6, 76}, {50, 54}, {94, 76}}).fill(0x8a6540).line(kWood.middle, 2.5f);
    for (int row = 0; row < 5; ++row) {
        const float back = 5 + static_cast<float>(row) * 8.5f;
        const Point from{50 - 40 + back, 76 + back / 2 - 1};
        const uint32_t crop = dice.pick(kCrops);
        for (int plant = 0; plant < 6; ++plant) {
            brush.circle(from + Point{6.5f, -3.25f} * static_cast<float>(plant), 3.4f).fill(crop).line(0x2f4a1e, 0.8f);
        }
    }
}

void well(Brush& brush) {
    using namespace masonry;
    tower(brush, {50, 84}, 20, 16, kStone);
    brush.ellipse({50, 68}, 14, 7).fill(kWater.dark);
    for (const float x : {32.0f, 68.0f}) brush.path({{x, 70}, {x, 34}}).line(kWood.dark, 4);
    cone(brush, {50, 40}, 27, 20, kThatch);
}

void haystack(Brush& brush) {
    brush.ellipse({52, 86}, 40, 12).fill(0, 0.2f);
    brush.curve({{14, 84}, {24, 50}, {50, 32}, {76, 50}, {86, 84}, {50, 94}}).shade(kThatch, 2);
}

void bush(Brush& brush) {
    brush.ellipse({54, 88}, 42, 11).fill(0, 0.22f);
    for (const Point at : {Point{28, 72}, Point{70, 72}, Point{50, 58}}) brush.circle(at, 23).shade(kLeaf, 3);
}

/// What fills the town between its streets and the buildings to come.
struct Thing {
    enum Kind { Cottage, Bakery, Garden, Tree, Pine, Bush, Well, Hay };
    Kind kind;
    Point foot;
    float size;
};

void paint(Brush& brush, const Thing& thing) {
    const Rect place{thing.foot.x - thing.size / 2, thing.foot.y - thing.size * 0.95f, thing.size, thing.size};
    // Shadows fall a little beyond it.
    if (!brush.reaches({place.x - 20, place.y, place.width + 40, place.height + 20})) return;
    Dice dice(static_cast<unsigned>(thing.foot.x * thing.foot.y));
    brush.within(place, [&] {
        switch (thing.kind) {
            case Thing::Cottage:
                return cottage(brush, dice, false);
            case Thing::Bakery:
                return cottage(brush, dice, true);
            case Thing::Garden:
                return garden(brush, dice);
            case Thing::Tree:
                return building::tree(brush);
            case Thing::Pine:
                return building::pine(brush);
            case Thing::Bush:
                return bush(brush);
            case Thing::Well:
                return well(brush);
            case Thing::Hay:
                return haystack(brush);
        }
    });
}

/// Whether something of this size can stand there without hiding the foot of a building or being hidden by it.
bool isClearOf(const Site& site, Point foot, float size) {
    const float reach = site.size * 0.47f + size * 0.42f;
    const float aside = std::abs(foot.x - site.middle.x);
    if (aside >= reach) return true;
    const float share = 1 - aside / reach;
    const float inFront = foot.y - (site.middle.y + site.size * 0.25f);
    return inFront < -(site.size * 0.3f) || inFront > (site.size * 0.24f + size * 0.85f) * share + 6;
}

std::vector<Thing> settle(const std::vector<Street>& streets, const Line& wall, Dice& dice) {
    // Smoke rises from these three.
    std::vector<Thing> things{
        {Thing::Bakery, {412, 711}, 78}, {Thing::Bakery, {258, 631}, 78}, {Thing::Bakery, {541, 460}, 78}};
    const auto isFree = [&](Point foot, float room) {
        const auto isClear = [&](const Site& site) { return isClearOf(site, foot, room); };
        if (!std::all_of(std::begin(kSites), std::end(kSites), isClear)) return false;
        if (!std::all_of(std::begin(kHomes), std::end(kHomes), isClear)) return false;
        for (const Thing& thing : things) {
            const Point way = thing.foot - foot;
            if (std::hypot(way.x, way.y * 1.5f) < (thing.size + room) * 0.43f) return false;
        }
        return isInside(wall, foot, room * 0.5f + 8) && distance(streets, foot - Point{0, room * 0.35f}) > room * 0.4f;
    };
    const auto scatter = [&](Thing::Kind kind, int tries, float low, float high) {
        for (int i = 0; i < tries; ++i) {
            const Point foot{dice.between(20, 1132), dice.between(200, 830)};
            const float size = dice.between(low, high);
            if (isFree(foot, size)) things.push_back({kind, foot, size});
        }
    };
    scatter(Thing::Cottage, 3000, 68, 80);
    scatter(Thing::Garden, 500, 50, 64);
    scatter(Thing::Well, 20, 30, 32);
    scatter(Thing::Tree, 600, 34, 46);
    scatter(Thing::Hay, 40, 22, 26);
    scatter(Thing::Bush, 1200, 13, 22);
    return things;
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
    fortify(brush, plan.wall, false);
}

}  // namespace scenery
