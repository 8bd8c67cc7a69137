#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

constexpr Ink kHorn{0xfffaf0, 0xe2cc9a, 0x6a4a24};

/// A band that follows the forehead.
void band(Brush& brush, const Ink& metal, std::initializer_list<Point> points, float width) {
    brush.bend(std::vector<Point>(points)).line(metal.dark, width).line(metal.middle, width * 0.62f);
    brush.line(metal.light, width * 0.2f, 0.8f);
}

/// From the front, with a crest that runs over it.
void evenHelmet(Brush& brush, const Looks& looks) {
    const Ink& metal = *looks.gear;
    const Ink& trim = &metal == &kGold ? kBronze : kGold;
    brush.curve(evenly({{0, -16}, {8, -12}, {11, 2}, {8, 14}, {0, 14}})).shade(*looks.cloth, 1.8f);
    for (const float x : {50.0f, 54.0f, 58.0f}) brush.path({{x, -10}, {x, 4}}).line(looks.cloth->dark, 1.2f, 0.5f);
    brush.curve(evenly({{0, 1}, {16, 5}, {26, 21}, {27, 46}, {22, 72}, {13, 67}, {16, 50}, {14, 38}, {0, 31}}))
        .shade(metal, 1.9f);
    band(brush, trim, {{28, 42}, {40, 34}, {54, 29.6f}, {68, 34}, {80, 42}}, 4.8f);
    brush.polygon({{50.4f, 29}, {57.6f, 29}, {56.6f, 52}, {54, 57}, {51.4f, 52}}).shade(trim, 1.2f);
    brush.bend({{{34, 24}, {39, 13}, {47, 7}}}).line(0xffffff, 2.2f, 0.75f);
}

void helmet(Brush& brush, const Looks& looks) {
    if (looks.facesUs()) return evenHelmet(brush, looks);
    const Ink& metal = *looks.gear;
    brush.curve({{64, 8}, {76, -6}, {98, 2}, {101, 26}, {91, 54}, {86, 34}, {76, 18}}).shade(*looks.cloth, 1.8f);
    brush.bend({{{70, 8}, {86, 8}, {93, 34}}}).line(looks.cloth->dark, 1.3f, 0.5f);
    brush
        .curve({{31, 37},
                {29, 20},
                {43, 4},
                {62, 3},
                {78, 18},
                {82, 44},
                {77, 69},
                {70, 66},
                {71, 50},
                {66, 36},
                {54, 30},
                {42, 30}})
        .shade(metal, 1.9f);
    band(brush, &metal == &kGold ? kBronze : kGold, {{31, 34}, {46, 28.4f}, {64, 31}, {74, 47}}, 4.8f);
    brush.polygon({{42, 29}, {48.4f, 29}, {46.6f, 50}, {42.6f, 56}, {41, 50}})
        .shade(&metal == &kGold ? kBronze : kGold, 1.2f);
    brush.bend({{{35, 22}, {41, 13}, {50, 9}}}).line(0xffffff, 2.2f, 0.75f);
}

void horns(Brush& brush, const Looks& looks) {
    const Ink& metal = *looks.gear;
    if (looks.facesUs()) {
        const auto horn = [&] {
            brush.curve({{77, 27}, {91, 24}, {99, 9}, {94, -11}, {104, 0}, {108, 18}, {99, 35}, {79, 38}})
                .shade(kHorn, 1.7f);
            brush.bend({{{88, 27}, {91, 35}}}).line(kHorn.dark, 1.2f, 0.5f);
        };
        horn();
        brush.mirrored(kMiddle, horn);
        brush.curve(evenly({{0, 3}, {16, 7}, {26, 23}, {27, 42}, {14, 34}, {0, 31.6f}})).shade(metal, 1.9f);
        brush.bend({{{35, 22}, {41, 13}, {50, 9}}}).line(0xffffff, 2.2f, 0.6f);
        band(brush, metal, {{27, 42}, {40, 34.6f}, {54, 32}, {68, 34.6f}, {81, 42}}, 6.4f);
        for (const Point rivet : {Point{40, 34.6f}, Point{54, 32}, Point{68, 34.6f}})
            brush.circle(rivet, 1.2f).fill(metal.dark);
        return;
    }
    brush.curve({{32, 27}, {18, 25}, {9, 11}, {12, -8}, {3, 2}, {1, 20}, {10, 35}, {30, 37}}).shade(kHorn, 1.7f);
    brush.curve({{74, 26}, {90, 24}, {98, 9}, {91, -10}, {102, 0}, {107, 18}, {98, 35}, {77, 38}}).shade(kHorn, 1.7f);
    brush.bend({{{24, 27}, {20, 33}}}).line(kHorn.dark, 1.2f, 0.5f);
    brush.bend({{{86, 27}, {89, 35}}}).line(kHorn.dark, 1.2f, 0.5f);
    brush.curve({{30, 38}, {30, 20}, {42, 6}, {58, 4}, {74, 14}, {80, 42}, {66, 33}, {48, 29}}).shade(metal, 1.9f);
    brush.bend({{{35, 22}, {41, 14}, {50, 10}}}).line(0xffffff, 2.2f, 0.6f);
    band(brush, metal, {{30, 36}, {47, 30}, {66, 33}, {80, 42}}, 6.4f);
    for (const Point rivet : {Point{38, 32.6f}, Point{52, 30.4f}, Point{66, 33.4f}})
        brush.circle(rivet, 1.2f).fill(metal.dark);
}

void pointedHat(Brush& brush, const Looks& looks) {
    const Ink& cloth = *looks.gear;
    brush.curve({{30, 31}, {36, 12}, {48, -4}, {64, -15}, {84, -12}, {72, -6}, {69, 4}, {74, 18}, {79, 34}, {56, 36}})
        .shade(cloth, 1.9f);
    brush.bend({{{68, 2}, {60, 5}, {54, 12}}}).line(cloth.dark, 1.4f, 0.6f);
    brush.bend({{{38, 18}, {46, 4}, {56, -6}}}).line(cloth.light, 2, 0.8f);
    band(brush, kGold, {{31, 27}, {54, 31}, {77, 29}}, 6);
    brush.curve({{4, 37}, {22, 29}, {52, 33}, {80, 32}, {103, 43}, {82, 44}, {54, 39}, {26, 39}}).shade(cloth, 1.9f);
}

void featherCap(Brush& brush, const Looks& looks) {
    const Ink& cloth = *looks.gear;
    brush.curve({{66, 20}, {74, 3}, {92, -8}, {109, -2}, {104, 12}, {90, 22}, {76, 26}}).shade(kRuby, 1.8f);
    brush.bend({{{70, 21}, {86, 7}, {102, 2}}}).line(kRuby.light, 1.4f, 0.9f);
    brush.path({{84, 9}, {87, 18}}).line(kRuby.dark, 1.1f, 0.6f);
    brush.path({{92, 5}, {96, 13}}).line(kRuby.dark, 1.1f, 0.6f);
    brush.curve({{24, 33}, {31, 13}, {48, 3}, {66, 6}, {78, 20}, {80, 35}, {60, 27}, {42, 27}}).shade(cloth, 1.9f);
    brush.bend({{{34, 17}, {46, 8}, {60, 9}}}).line(cloth.light, 1.8f, 0.8f);
    brush.curve({{15, 37}, {30, 27}, {52, 24}, {72, 28}, {83, 38}, {66, 35}, {46, 32}, {28, 36}}).shade(cloth, 1.8f);
}

void hood(Brush& brush, const Looks& looks) {
    const Ink& cloth = *looks.gear;
    if (looks.facesUs()) {
        brush
            .curve(evenly({{0, -2},
                           {19, 4},
                           {30, 25},
                           {32, 56},
                           {39, 94},
                           {24, 100},
                           {11, 88},
                           {18, 66},
                           {21, 44},
                           {15, 25},
                           {0, 17}}))
            .shade(cloth, 1.9f);
        brush.bend({{{27, 60}, {28, 28}, {38, 12}, {50, 6}}}).line(cloth.light, 2, 0.7f);
        brush.bend({{{70, 14}, {80, 32}, {81, 58}, {86, 88}}}).line(cloth.dark, 1.4f, 0.5f);
        return;
    }
    brush
        .curve({{46, -1}, {66, 4},  {80, 24}, {84, 52}, {91, 94}, {74, 100}, {62, 88}, {70, 66}, {71, 40}, {62, 22},
                {48, 17}, {36, 24}, {32, 40}, {32, 62}, {38, 84}, {30, 96},  {21, 90}, {25, 56}, {25, 26}, {33, 7}})
        .shade(cloth, 1.9f);
    brush.bend({{{29, 56}, {29, 28}, {38, 12}, {50, 8}}}).line(cloth.light, 2, 0.7f);
    brush.bend({{{66, 12}, {76, 30}, {78, 56}, {82, 86}}}).line(cloth.dark, 1.4f, 0.5f);
}

void crown(Brush& brush, const Looks& looks) {
    if (looks.facesUs()) {
        brush.polygon(evenly({{0, -10}, {10, 13}, {26, 2}, {24, 33}, {12, 29.4f}, {0, 28.4f}})).shade(kGold, 1.8f);
        for (const Point tip : {Point{28, 1}, Point{54, -11}, Point{80, 1}}) brush.circle(tip, 3).shade(kGold, 1.1f);
        brush.bend({{{31, 26}, {54, 22}, {77, 26}}}).line(kGold.dark, 1.2f, 0.7f);
        brush.circle({54, 12}, 3.6f).shade(kRuby, 1.1f);
        for (const float x : {41.0f, 67.0f}) brush.circle({x, 18}, 2).shade(kSapphire, 0.9f);
        return;
    }
    brush.polygon({{30, 31}, {26, 4}, {37, 15}, {46, -9}, {58, 13}, {77, 3}, {77, 32}, {62, 28}, {46, 27}})
        .shade(kGold, 1.8f);
    for (const Point tip : {Point{26, 3}, Point{46, -10}, Point{77, 2}}) brush.circle(tip, 3).shade(kGold, 1.1f);
    brush.bend({{{31, 25}, {46, 21.6f}, {62, 22.6f}, {76, 26}}}).line(kGold.dark, 1.2f, 0.7f);
    brush.circle({45, 13}, 3.6f).shade(kRuby, 1.1f);
    for (const Point at : {Point{34, 20}, Point{60, 18}}) brush.circle(at, 2).shade(kSapphire, 0.9f);
}

void circlet(Brush& brush, const Looks& looks) {
    const float x = looks.facesUs() ? kMiddle : 41;
    if (looks.facesUs()) {
        band(brush, kGold, {{31, 38}, {42, 31}, {54, 29}, {66, 31}, {77, 38}}, 4);
    } else {
        band(brush, kGold, {{33, 31}, {42, 29}, {60, 31}, {76, 39}}, 4);
    }
    brush.polygon({{x, 21}, {x + 3.6f, 27.6f}, {x, 34.4f}, {x - 3.6f, 27.6f}}).shade(kRuby, 1.2f);
    brush.polygon({{x, 23}, {x, 27.6f}, {x - 2.4f, 27.6f}}).fill(0xffffff, 0.6f);
}

}  // namespace

void headgear(Brush& brush, const Looks& looks) {
    using enum Looks::Headgear;
    switch (looks.headgear) {
        case Bare:
            return;
        case Helmet:
            return helmet(brush, looks);
        case Horns:
            return horns(brush, looks);
        case PointedHat:
            return pointedHat(brush, looks);
        case FeatherCap:
            return featherCap(brush, looks);
        case Hood:
            return hood(brush, looks);
        case Crown:
            return crown(brush, looks);
        case Circlet:
            return circlet(brush, looks);
    }
}

}  // namespace figure
