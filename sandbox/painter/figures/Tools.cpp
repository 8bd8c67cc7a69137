#include <array>

#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

void shaft(Brush& brush, float x, float top) {
    brush.box({x - 2.3f, top, 4.6f, 140 - top}, 2).shade(kWood, 1.3f);
    brush.path({{x - 0.8f, top + 3}, {x - 0.8f, 138}}).line(kWood.light, 0.9f, 0.8f);
}

void sword(Brush& brush, const Looks&) {
    brush.polygon({{82, 3}, {87, 14}, {86.6f, 88}, {77.4f, 88}, {77, 14}}).shade(kSilver, 1.5f);
    brush.polygon({{82, 5}, {82, 88}, {78.4f, 88}, {78, 14}}).fill(0xffffff, 0.55f);
    brush.path({{82, 14}, {82, 86}}).line(kSilver.dark, 0.9f, 0.5f);
    brush.box({79.4f, 90, 5.2f, 32}, 2).shade(kLeather, 1.1f);
    brush
        .curve({{67, 84},
                {72, 87.4f},
                {82, 88.4f},
                {92, 87.4f},
                {97, 84},
                {97, 89},
                {90, 93},
                {82, 93.6f},
                {74, 93},
                {67, 89}})
        .shade(kGold, 1.3f);
    brush.circle({82, 90.6f}, 2.6f).shade(kRuby, 0.9f);
    brush.circle({82, 123}, 3.8f).shade(kGold, 1.2f);
}

void spear(Brush& brush, const Looks&) {
    shaft(brush, 86, 26);
    brush.curve({{86, 2}, {91, 12}, {93.6f, 21}, {89, 31}, {83, 31}, {78.4f, 21}, {81, 12}}).shade(kSilver, 1.5f);
    brush.polygon({{86, 5}, {86, 30}, {80.4f, 21}}).fill(0xffffff, 0.6f);
    brush.box({82.4f, 30, 7.2f, 5}, 1.6f).shade(kGold, 1.1f);
}

void shield(Brush& brush, const Looks& looks) {
    brush.within({2, 80, 56, 56}, [&] { emblem::houseShield(brush, *looks.cloth, 3); });
}

void banner(Brush& brush, const Looks& looks) {
    brush
        .curve(
            {{86, 3}, {74, 7}, {62, 3}, {50, 6}, {40, 2}, {45, 20}, {39, 38}, {50, 41}, {62, 37}, {74, 41}, {86, 37}})
        .shade(*looks.cloth, 1.7f);
    brush.bend({{43, 8}, {50, 10}, {62, 7}, {74, 11}, {83, 8}}).line(kGold.middle, 1.6f);
    brush.bend({{43, 34}, {50, 37}, {62, 33}, {74, 37}, {83, 33}}).line(kGold.middle, 1.6f);
    brush.within({51, 10, 24, 24},
                 [&] { looks.beast != nullptr ? looks.beast(brush, kGold) : emblem::lion(brush, kGold); });
    shaft(brush, 86, 0);
    brush.circle({86, -1}, 3.6f).shade(kGold, 1.2f);
}

void axe(Brush& brush, const Looks&) {
    const auto blade = [&] {
        brush.curve({{89, 18}, {78, 13}, {71, 4}, {71, 4}, {66, 25}, {71, 46}, {71, 46}, {78, 37}, {89, 32}})
            .shade(kSilver, 1.5f);
        brush.bend({{{71, 9}, {68.4f, 25}, {71, 41}}}).line(0xffffff, 1.6f, 0.9f);
    };
    blade();
    brush.mirrored(89, blade);
    shaft(brush, 89, 4);
    brush.box({85.4f, 17, 7.2f, 16}, 1.8f).shade(kGold, 1.2f);
}

void hammer(Brush& brush, const Looks&) {
    brush.turned({72, 103}, -22, [&] { brush.within({52.7f, 34, 84, 84}, [&] { emblem::hammer(brush); }); });
}

void staff(Brush& brush, const Looks&) {
    brush.circle({85, 22}, 21).fillOut(kTurquoise.light, kTurquoise.middle, 0.75f, 0);
    shaft(brush, 85, 34);
    brush.curve({{80, 40}, {74, 26}, {77, 12}, {79, 26}, {85, 33}, {91, 26}, {93, 12}, {96, 26}, {90, 40}})
        .shade(kGold, 1.3f);
    brush.circle({85, 22}, 7.4f).shade(kTurquoise, 1.3f);
    brush.circle({82.6f, 19.4f}, 2).fill(0xffffff, 0.85f);
}

void bow(Brush& brush, const Looks&) {
    brush.path({{80, 7}, {83, 72}, {80, 137}}).line(kCloth.dark, 1.9f, 0.8f).line(kCloth.light, 1.1f);
    brush.bend({{{79, 6}, {85, 16}, {93, 42}, {95, 72}, {93, 102}, {85, 128}, {79, 138}}})
        .line(kWood.dark, 6.4f)
        .line(kThatch.middle, 4.2f)
        .line(kThatch.light, 1.3f);
}

void book(Brush& brush, const Looks&) {
    brush.within({46, 82, 42, 42}, [&] { emblem::book(brush); });
}

void potion(Brush& brush, const Looks&) {
    brush.circle({82, 88}, 22).fillOut(kEmerald.light, kEmerald.light, 0.4f, 0);
    brush.within({62, 66, 40, 40}, [&] { emblem::potion(brush); });
}

void falcon(Brush& brush, const Looks&) {
    brush.within({-9, 46, 48, 48}, [&] {
        brush.curve({{44, 70}, {56, 72}, {62, 104}, {52, 108}, {44, 100}}).shade(kSlate, 2.2f);
        brush.curve({{34, 16}, {52, 14}, {62, 28}, {66, 54}, {60, 82}, {46, 92}, {34, 82}, {28, 54}, {30, 32}})
            .shade(kCloth, 2.4f);
        for (const Point at : {Point{36, 46}, Point{42, 54}, Point{35, 60}, Point{42, 68}, Point{38, 76}})
            brush.path({at, at + Point{0, 4}}).line(kSlate.dark, 2.4f, 0.7f);
        brush.curve({{54, 30}, {68, 44}, {74, 72}, {66, 98}, {54, 84}, {48, 56}}).shade(kSlate, 2.4f);
        for (const float x : {56.0f, 62.0f})
            brush.bend({{{x, 50}, {x + 4, 68}, {x + 4, 84}}}).line(kSlate.dark, 1.7f, 0.6f);
        brush.curve({{30, 30}, {30, 12}, {44, 4}, {58, 12}, {62, 32}, {50, 26}, {38, 28}}).shade(kSlate, 2.4f);
        brush.curve({{32, 16}, {20, 20}, {21, 32}, {27, 27}, {34, 26}}).shade(kGold, 2);
        brush.circle({40, 18}, 4.4f).fill(0xffd23a).line(kLeather.dark, 1.8f);
        brush.circle({39.4f, 18}, 2).fill(0x120904);
        for (const float x : {40.0f, 49.0f}) brush.path({{x, 90}, {x, 100}}).line(kGold.dark, 5).line(kGold.middle, 3);
    });
}

void sun(Brush& brush, const Looks&) {
    const Point middle{11, 71};
    brush.circle(middle, 32).fillOut(0xffe9a0, 0xffb84a, 0.8f, 0);
    brush.star(middle, 12, 19, 12).fill(0xffd45a).rim(kAmber.middle, 1.2f);
    brush.circle(middle, 10.5f).fillOut(0xffffff, 0xffe488);
}

/// In the order of the tools.
constexpr std::array kGrips{
    Grip{.hand = {88, 138}},
    Grip{.hand = {82, 108}, .held = sword},
    Grip{.hand = {86, 107}, .held = spear},
    Grip{.hand = {86, 107}, .held = spear, .before = shield},
    Grip{.hand = {86, 107}, .behind = banner},
    Grip{.hand = {89, 107}, .held = axe},
    Grip{.hand = {72, 103}, .behind = hammer, .isBare = true},
    Grip{.hand = {85, 107}, .held = staff, .isBare = true},
    Grip{.hand = {94, 102}, .held = bow},
    Grip{.hand = {82, 114}, .held = book, .isBare = true},
    Grip{.hand = {82, 108}, .held = potion, .isBare = true},
    Grip{.hand = {20, 98}, .before = falcon},
    Grip{.hand = {20, 101}, .before = sun, .isBare = true},
};
static_assert(kGrips.size() == static_cast<size_t>(Looks::Tool::Sun) + 1);

}  // namespace

void quiver(Brush& brush) {
    brush.turned({74, 80}, 16, [&] {
        for (const float x : {69.0f, 75.0f, 81.0f}) {
            brush.path({{x, 72}, {x, 54}}).line(kWood.dark, 2).line(kWood.light, 1);
            brush.polygon({{x - 2.6f, 46}, {x, 49}, {x + 2.6f, 46}, {x + 2.6f, 58}, {x, 61}, {x - 2.6f, 58}})
                .shade(kRuby, 1);
        }
        brush.box({65, 66, 20, 50}, 4).shade(kLeather, 1.5f);
        brush.box({64, 66, 22, 6}, 2).shade(kGold, 1.1f);
    });
}

void spell(Brush& brush, const Ink& light, Point at) {
    brush.circle(at, 36).fillOut(light.light, light.middle, 0.8f, 0);
    const auto flame = [&](float size, uint32_t low, uint32_t high) {
        const auto by = [&](float x, float y) { return at + Point{x, y} * size; };
        brush
            .curve({by(0, 11), by(-11, 6), by(-11, -5), by(-4, -15), by(3, -34), by(3, -34), by(5, -18), by(11, -6),
                    by(11, 6)})
            .fillDown(high, low);
    };
    brush.soft(1, [&] {
        flame(1.25f, light.middle, light.light);
        flame(0.9f, light.light, 0xffffff);
    });
    brush.circle(at, 9).fillOut(0xffffff, light.light);
    brush
        .gather([&] {
            for (const Point spark : {Point{-15, -13}, Point{14, -17}, Point{-6, -27}, Point{18, -2}, Point{-19, 3}})
                brush.star(at + spark, 4, 3, 0.8f);
        })
        .fill(0xffffff);
}

const Grip& gripOf(Looks::Tool tool) {
    return kGrips[static_cast<size_t>(tool)];
}

}  // namespace figure
