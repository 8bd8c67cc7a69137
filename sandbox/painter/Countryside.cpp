#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// The castle, the trial tower and the wild land. Farms and smelters stand on fields.
constexpr Site kSites[] = {{{720, 450}, 250}, {{750, 700}, 150}, {{550, 270}, 110}, {{950, 270}, 110},
                           {{550, 420}, 110}, {{600, 720}, 110}, {{950, 720}, 110}, {{950, 470}, 110}};

std::vector<Street> layRoads() {
    return {
        {soften({{0, 545}, {130, 522}, {250, 518}, {400, 535}, {500, 560}, {640, 606}, {735, 600}, {815, 590}}), 22},
        {soften({{815, 590}, {900, 575}, {1000, 560}, {1090, 566}, {1152, 575}}), 22},
        {soften({{796, 508}, {826, 545}, {815, 590}}), 20},
        {soften({{640, 606}, {652, 680}, {655, 760}, {700, 880}, {660, 1024}}), 18},
        {soften({{655, 760}, {560, 850}, {430, 858}, {300, 850}, {150, 858}, {0, 880}}), 16},
        {soften({{500, 560}, {470, 470}, {470, 380}, {500, 190}, {460, 0}}), 18},
        {soften({{500, 190}, {400, 184}, {300, 185}, {150, 190}, {0, 205}}), 14},
        {soften({{860, 582}, {895, 480}, {888, 380}, {868, 280}, {866, 180}, {880, 0}}), 16},
        // To the farms and smelters.
        {soften({{471, 380}, {300, 376}, {50, 382}}), 12},
        {soften({{478, 292}, {300, 288}, {50, 292}}), 12},
        {soften({{500, 560}, {482, 640}, {300, 646}, {50, 648}}), 12},
        {soften({{482, 640}, {475, 745}, {300, 740}, {50, 742}}), 12},
    };
}

/// Ploughed land between four corners.
struct Field {
    std::array<Point, 4> corners;
    const Ink& crop;
    int rows;
};
constexpr Ink kWheat{0xf0d585, 0xd9b455, 0x8f6a24};
constexpr Ink kClover{0xb7cf74, 0x86a94c, 0x4e7030};
constexpr Ink kSoil{0xc39b6d, 0xa1764b, 0x573a22};
constexpr Field kFields[] = {
    {{{{10, 565}, {450, 580}, {455, 838}, {0, 838}}}, kClover, 12},
    {{{{10, 215}, {455, 200}, {450, 482}, {0, 490}}}, kSoil, 0},
    {{{{530, 130}, {690, 120}, {700, 215}, {520, 230}}}, kWheat, 10},
    {{{{880, 640}, {1030, 640}, {1020, 835}, {860, 840}}}, kClover, 0},
    {{{{905, 60}, {1005, 60}, {1040, 190}, {900, 200}}}, kSoil, 10},
    {{{{905, 225}, {1035, 220}, {1015, 360}, {925, 370}}}, kWheat, 10},
    {{{{30, 890}, {260, 875}, {290, 970}, {20, 980}}}, kWheat, 8},
    {{{{320, 875}, {480, 875}, {490, 965}, {330, 970}}}, kSoil, 8},
    {{{{730, 800}, {850, 790}, {860, 880}, {740, 890}}}, kWheat, 9},
    {{{{520, 650}, {630, 650}, {640, 745}, {540, 820}}}, kSoil, 10},
    {{{{520, 260}, {600, 245}, {580, 400}, {500, 420}}}, kClover, 10},
};

void plough(Brush& brush, const Field& field) {
    const auto& [first, second, third, fourth] = field.corners;
    brush.polygon(field.corners).fillDown(field.crop.light, field.crop.middle, 0.9f);
    for (int row = 1; row < field.rows; ++row) {
        const float share = static_cast<float>(row) / static_cast<float>(field.rows);
        const std::array furrow{first + (fourth - first) * share, second + (third - second) * share};
        brush.path(furrow).line(field.crop.dark, 3.5f, 0.4f).line(field.crop.light, 1.2f, 0.6f);
    }
    brush.polygon(field.corners).line(kLeaf.dark, 6, 0.6f).line(kLeaf.middle, 3);
}

const Line& getRiver() {
    static const Line river = soften({{1010, 0}, {1075, 190}, {1040, 380}, {1085, 590}, {1040, 800}, {1090, 1024}});
    return river;
}

void flow(Brush& brush) {
    brush.path(getRiver()).line(0xcdbb85, 46, 0.8f).line(kWater.dark, 38).line(kWater.middle, 33);
    brush.path(getRiver()).line(kWater.light, 12, 0.35f).line(0xffffff, 2, 0.4f);
}

void bridge(Brush& brush, Point middle, float length) {
    brush.box({middle.x - length / 2, middle.y - 14, length, 28}, 3).shade(kWood, 2);
    for (const float x : steps(middle.x - length / 2 + 5, middle.x + length / 2, 7)) {
        brush.path({{x, middle.y - 12}, {x, middle.y + 12}}).line(kWood.dark, 1.2f, 0.7f);
    }
}

void orePit(Brush& brush, Point at) {
    brush.ellipse(at, 34, 13).shade(kEarth, 2);
    brush.ellipse(at + Point{0, 3}, 24, 8).fill(kEarth.dark, 0.8f);
    brush.ellipse(at + Point{32, 8}, 12, 8).shade(kIron, 1.5f);
}

void sheep(Brush& brush, Point at) {
    brush.ellipse(at + Point{0, 6}, 10, 3).fill(0, 0.2f);
    brush.ellipse(at, 9, 6).shade(kCloth, 1.2f);
    brush.circle(at + Point{9, -2}, 3.2f).fill(kCoal.middle);
}

/// Hamlets along the roads, and trees wherever nobody ploughs.
std::vector<Thing> settle(const std::vector<Street>& roads, Dice& dice) {
    const std::vector<Street> river{{getRiver(), 46}};
    float farthest = 0;
    const auto isGround = [&](Point foot, float size) {
        for (const Field& field : kFields) {
            Line border(field.corners.begin(), field.corners.end());
            border.push_back(border.front());
            for (const float side : {-0.4f, 0.0f, 0.4f}) {
                if (isInside(border, foot + Point{side * size, -size * 0.15f})) return false;
            }
        }
        const float way = distance(roads, foot - Point{0, size * 0.35f});
        return way > size * 0.4f && way < farthest && distance(river, foot) > size * 0.3f;
    };
    Settlers settlers(dice, {0, 60, 1152, 980}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these three.
    settlers.things = {
        {Thing::Bakery, {300, 503}, 58}, {Thing::Bakery, {850, 638}, 58}, {Thing::Bakery, {815, 150}, 58}};
    farthest = 60;
    settlers.scatter(Thing::Cottage, 600, 54, 62);
    settlers.scatter(Thing::Garden, 300, 40, 50);
    settlers.scatter(Thing::Well, 20, 24, 26);
    farthest = 1000;
    settlers.scatter(Thing::Tree, 700, 34, 50);
    settlers.scatter(Thing::Pine, 400, 34, 50);
    settlers.scatter(Thing::Hay, 60, 20, 26);
    settlers.scatter(Thing::Bush, 1500, 12, 22);
    for (const Point at : {Point{345, 812}, Point{385, 800}, Point{410, 824}, Point{640, 205}}) {
        settlers.things.push_back({Thing::Hay, at, 38});
    }
    std::sort(settlers.things.begin(), settlers.things.end(),
              [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
    return settlers.things;
}

void meadow(Brush& brush, Dice& dice) {
    brush.box(brush.all()).fillDown(0x9db562, 0x86a34e);
    for (int i = 0; i < 130; ++i) {
        const float size = dice.between(20, 80);
        const uint32_t shade = i % 3 == 0 ? 0xc9c07c : 0x6f9444;
        brush.ellipse({dice.between(0, 1152), dice.between(0, 1024)}, size, size * 0.5f).fillOut(shade, shade, 0.4f, 0);
    }
}

}  // namespace

void countryside(Brush& brush) {
    static const std::vector<Street> roads = layRoads();
    static const std::vector<Thing> things = [] {
        Dice dice(5);
        return settle(roads, dice);
    }();
    Dice dice(5);
    meadow(brush, dice);
    for (const Field& field : kFields) plough(brush, field);
    flow(brush);
    pave(brush, roads, dice);
    bridge(brush, {1080, 565}, 66);
    for (const Point at : {Point{345, 440}, Point{405, 460}, Point{365, 470}}) orePit(brush, at);
    for (const Point at : {Point{910, 690}, Point{1000, 765}, Point{905, 780}, Point{960, 810}, Point{1005, 680}}) {
        sheep(brush, at);
    }
    for (const Thing& thing : things) paint(brush, thing);
}

}  // namespace scenery
