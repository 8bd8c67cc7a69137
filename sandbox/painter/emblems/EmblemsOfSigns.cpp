/*
 * Paints signs such as arrows, stars, crosses, crowns and symbols for play, pause and search, on a
 * field of 100 by 100 units with y growing downwards. Signs that differ in colour, direction or
 * place share one helper, so a change to that helper shows in each of them. Several signs are
 * built from others: the branches of experience frame arrowUp, and fans puts heart above people.
 * Layers go from back to front, with highlights and small details mostly at the end, and nothing
 * is kept between calls except what the Brush holds.
 */
#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

/// An arrow that points up, turned clockwise.
void arrow(Brush& brush, float turn) {
    // Turning about (50, 50) keeps the directions in step: at 90 the tip moves from (50, 8) to
    // (92, 50).
    brush.turned({50, 50}, turn, [&] {
        brush.polygon({{50, 8}, {90, 52}, {66, 52}, {66, 90}, {34, 90}, {34, 52}, {10, 52}}).shade(kGold, 4);
    });
}

void crownOf(Brush& brush, const Ink& ink) {
    brush.polygon({{8, 26}, {30, 50}, {50, 12}, {70, 50}, {92, 26}, {84, 78}, {16, 78}}).shade(ink, 3.5f);
    // Shades and highlights are trimmed to the crown's outline, so they may run loosely up to its
    // edges. The balls on the tips stick out beyond it and therefore come after this block.
    brush.inside([&] {
        // Each tip has a side in the light and one in the shade.
        for (const auto& [tip, foot] : {std::pair{Point{8, 26}, 24.0f}, {Point{50, 12}, 50.0f}, {Point{92, 26}, 76.0f}})
            brush.polygon({tip, {foot + 16, 78}, {foot + 2, 78}}).fill(ink.dark, 0.3f);
        brush.sweep({{15, 36}, {21, 54}, {23, 70}}, 5).fill(0xffffff, 0.75f);
        brush.sweep({{49, 24}, {42, 48}, {41, 68}}, 5).fill(0xffffff, 0.7f);
    });
    // The band reaches from 72 to 86 and covers the lower edge of the crown at 78, with the ends
    // of the shading.
    brush.box({14, 72, 72, 14}, 4).shade(ink);
    brush.path({{18, 75}, {62, 75}}).line(0xffffff, 2, 0.8f);
    for (const Point at : {Point{8, 24}, Point{50, 11}, Point{92, 24}}) brush.circle(at, 6).shade(kRuby, 2);
    for (const float x : {30.0f, 50.0f, 70.0f}) brush.circle({x, 79}, 4).shade(x == 50 ? kRuby : kSapphire, 1.5f);
}

// The centre is at 54, not 50, because a star with five rays reaches further up than down: its
// tips lie between about 6 and 93, which puts it in the middle of the field.
void starOf(Brush& brush, const Ink& ink) {
    brush.star({50, 54}, 5, 48, 21).shade(ink, 4);
    // Each ray has an edge, which parts light from shade.
    constexpr float kRadians = 0.0174533f;
    // Degrees count clockwise from straight up, so sine goes to x and cosine is taken away from y:
    // at(0, 45) is (50, 9) and at(90, 45) is (95, 54).
    const auto at = [](float degrees, float far) {
        return Point{50 + far * std::sin(degrees * kRadians), 54 - far * std::cos(degrees * kRadians)};
    };
    // Each ray is split along its middle into two triangles that meet at the centre. Ray 1 has its
    // tip at 72 and its notches at 36 and 108. The radii 45 and 19.6 stay a little inside the
    // star's 48 and 21, which leaves its outline free.
    for (int i = 0; i < 5; ++i) {
        const float ray = 72.0f * static_cast<float>(i);
        // Rays 2 and 3 point downwards, at 144 and 216 degrees, so their light side is fainter and
        // their dark side stronger.
        const bool isLow = i == 2 || i == 3;
        brush.polygon({{50, 54}, at(ray, 45), at(ray - 36, 19.6f)})
            .fill(mixed(ink.light, 0xffffff, 0.3f), isLow ? 0.2f : 0.6f);
        brush.polygon({{50, 54}, at(ray, 45), at(ray + 36, 19.6f)}).fill(ink.dark, isLow ? 0.3f : 0.14f);
    }
}

void crossOf(Brush& brush, const Ink& ink) {
    for (const float turn : {45.0f, -45.0f}) {
        brush.turned({50, 50}, turn, [&] { brush.box({6, 40, 88, 20}, 6).shade(ink, 4); });
    }
    // The second bar leaves its outline across the first. This strip, which has no outline, runs
    // through the crossing and ties the two bars into one piece.
    brush.turned({50, 50}, 45, [&] { brush.box({12, 43, 76, 9}, 4).fill(ink.middle); });
}

// It points to the right and has a fixed height; left and right alone set its place and length.
void triangle(Brush& brush, float left, float right) {
    brush.polygon({{left, 18}, {right, 50}, {left, 82}}).shade(kGold, 4);
}

}  // namespace

void star(Brush& brush) {
    starOf(brush, kGold);
}
void silverStar(Brush& brush) {
    starOf(brush, kSilver);
}

void sparkle(Brush& brush) {
    brush.circle({50, 50}, 48).fillOut(0xffffff, kGold.light, 0.8f, 0);
    brush.star({50, 50}, 4, 50, 9).fill(0xffffff);
    // The last argument turns the small star by 45 degrees, half the 90 between its rays, so that
    // they show between the large ones.
    brush.star({50, 50}, 4, 26, 7, 45).fill(kGold.light, 0.9f);
}

void experience(Brush& brush) {
    const auto branch = [&] {
        brush.bend({{{50, 94}, {20, 80}, {10, 50}, {20, 16}}}).line(kLeaf.dark, 5);
        // Each pair holds the middle of a leaf and its lean in degrees. The lean is negated below,
        // so 70 tips the upright ellipse anticlockwise about its own middle.
        for (const auto& [at, turn] :
             {std::pair{Point{35, 89}, 70.0f}, std::pair{Point{17, 76}, 40.0f}, std::pair{Point{8, 57}, 10.0f},
              std::pair{Point{8, 36}, -10.0f}, std::pair{Point{17, 16}, -35.0f}}) {
            brush.turned(at, -turn, [&] { brush.ellipse(at, 8, 13).shade(kEmerald, 2.5f); });
        }
    };
    branch();
    // The same lambda runs again, reflected at x 50: the leaf at (35, 89) appears at (65, 89).
    // Changing one branch changes both.
    brush.mirrored(50, branch);
    brush.within({12, 2, 76, 76}, [&] { arrowUp(brush); });
}

void check(Brush& brush) {
    brush.path({{16, 52}, {40, 78}, {86, 22}})
        .line(kEmerald.dark, 22)
        .line(kEmerald.middle, 15)
        .line(kEmerald.light, 5);
}
void cross(Brush& brush) {
    crossOf(brush, kRuby);
}
void close(Brush& brush) {
    crossOf(brush, kGold);
}
void plus(Brush& brush) {
    // One outline with twelve corners, not two crossed boxes, so no line runs through the middle.
    // The arms are 24 wide, from 38 to 62.
    brush
        .polygon({{38, 8},
                  {62, 8},
                  {62, 38},
                  {92, 38},
                  {92, 62},
                  {62, 62},
                  {62, 92},
                  {38, 92},
                  {38, 62},
                  {8, 62},
                  {8, 38},
                  {38, 38}})
        .shade(kEmerald, 4);
}
void question(Brush& brush) {
    brush.text("?", {50, 50}, 100, 90, kGold);
}

void menu(Brush& brush) {
    // Bars 16 high at steps of 24 leave gaps of 8 and fill 18 to 82, evenly around the middle.
    for (const float y : {18.0f, 42.0f, 66.0f}) brush.box({10, y, 80, 16}, 6).shade(kGold, 4);
}
void arrowUp(Brush& brush) {
    arrow(brush, 0);
}
void arrowRight(Brush& brush) {
    arrow(brush, 90);
}
void arrowDown(Brush& brush) {
    arrow(brush, 180);
}
void arrowLeft(Brush& brush) {
    arrow(brush, 270);
}
void play(Brush& brush) {
    triangle(brush, 24, 84);
}
void pause(Brush& brush) {
    // The bars share the height of triangle, 18 to 82, so play and pause look equally tall.
    for (const float x : {22.0f, 58.0f}) brush.box({x, 18, 20, 64}, 4).shade(kGold, 4);
}
void forward(Brush& brush) {
    triangle(brush, 12, 52);
    // It starts at 48, before the first tip at 52, and so covers the last 4 units of it.
    triangle(brush, 48, 88);
}

void magnifier(Brush& brush) {
    // The handle begins 28.3 units from the lens centre, under the rim's band from 24 to 36. The
    // rim has to come later to hide the joint.
    brush.path({{62, 62}, {90, 90}}).line(kWood.dark, 18).line(kWood.middle, 12);
    brush.circle({42, 42}, 30).fillOut(0xffffff, 0x9fd4ea, 0.9f, 0.8f).line(kGold.dark, 12).line(kGold.middle, 8);
    brush.arc({42, 42}, 20, 190, 260).line(0xffffff, 5, 0.9f);
}

void lock(Brush& brush) {
    brush.arc({50, 40}, 22, 180, 360).line(kSteel.dark, 15).line(kSteel.light, 9);
    brush.box({16, 42, 68, 50}, 8).shade(kGold);
    brush.circle({50, 62}, 7).fill(kGold.dark);
    // The slot starts at the centre of the round hole in the same colour, so the two merge into
    // one keyhole.
    brush.polygon({{47, 62}, {53, 62}, {56, 80}, {44, 80}}).fill(kGold.dark);
}

void crown(Brush& brush) {
    crownOf(brush, kGold);
}
void silverCrown(Brush& brush) {
    crownOf(brush, kSilver);
}

void skull(Brush& brush) {
    brush.curve({{50, 6}, {82, 16}, {90, 46}, {74, 68}, {70, 90}, {50, 94}, {30, 90}, {26, 68}, {10, 46}, {18, 16}})
        .shade(kCloth, 3.5f);
    for (const float x : {33.0f, 67.0f}) brush.ellipse({x, 46}, 12, 13).fill(0x1c1612);
    brush.polygon({{50, 56}, {57, 70}, {43, 70}}).fill(0x1c1612);
    for (const float x : {41.0f, 50.0f, 59.0f}) brush.path({{x, 80}, {x, 92}}).line(0x1c1612, 3);
}

void flame(Brush& brush) {
    brush.curve({{52, 2}, {60, 26}, {84, 44}, {84, 76}, {50, 96}, {16, 76}, {18, 46}, {32, 54}, {36, 28}})
        .shade(kRuby, 3);
    brush.curve({{52, 30}, {70, 54}, {70, 78}, {50, 92}, {30, 78}, {32, 62}, {42, 62}}).shade(kAmber, 0);
    // These streaks lie on the red outer flame; the pale core comes after them, inside the amber
    // one.
    brush.sweep({{26, 52}, {22, 66}, {29, 82}}, 5).fill(0xffc08a, 0.8f);
    brush.sweep({{53, 10}, {56, 26}, {70, 42}}, 4.4f).fill(0xffc08a, 0.7f);
    brush.curve({{50, 52}, {62, 72}, {50, 90}, {38, 74}}).fillDown(0xffe070, 0xfffbe0);
}

void gear(Brush& brush) {
    brush.star({50, 50}, 10, 47, 34, 9).shade(kSteel, 3);
    // A disc just inside the tooth roots at 34 gives the hub a shading of its own, and its width
    // of 0 adds no ring around it.
    brush.circle({50, 50}, 33).shade(kSteel, 0);
    brush.circle({50, 50}, 14).fill(kIron.dark).line(kSteel.dark, 3);
}

void speech(Brush& brush) {
    // The tail goes first because its flat top at y 66 has to vanish under the bubble, which
    // reaches down to 70.
    brush.polygon({{26, 66}, {52, 66}, {22, 94}}).shade(kCloth);
    brush.box({6, 12, 88, 58}, 20).shade(kCloth);
    for (const float x : {30.0f, 50.0f, 70.0f}) brush.circle({x, 41}, 6).fill(kWood.middle);
}

void hand(Brush& brush) {
    // It points at what lies at its lower left corner, and comes out of a sleeve.
    constexpr Ink kFist{0xfff0dc, 0xf3c9a2, 0x6f3a1c};
    // The hand is drawn with its finger up and turned 225 degrees clockwise, which takes the
    // fingertip from (39, -8) to about (17, 99).
    brush.turned({50, 50}, 225, [&] {
        brush.polygon({{34, 84}, {74, 84}, {77, 104}, {31, 104}}).shade(kSapphire, 3.5f);
        brush.curve({{34, 52}, {22, 42}, {12, 44}, {16, 56}, {28, 74}, {42, 82}, {50, 66}}).shade(kFist, 3.5f);
        brush.curve({{34, 50}, {42, 40}, {80, 44}, {82, 66}, {74, 88}, {38, 88}, {32, 70}}).shade(kFist, 3.5f);
        // The fingers go from right to left, each 15 wide at steps of 12, so each covers 3 units
        // of the one before.
        for (const float x : {76.0f, 64.0f, 52.0f}) brush.box({x - 7, 34, 15, 32}, 7).shade(kFist, 3.2f);
        brush.box({31, -8, 16, 68}, 8).shade(kFist, 3.5f);
        // The pointing finger ends at y 60 with an outline across the palm; this plain patch, from
        // 46 to 62, wipes it out so that finger and fist join.
        brush.box({33, 46, 13, 16}).fill(kFist.middle);
        brush.box({26, 80, 56, 13}, 5).shade(kGold, 3);
    });
}

void thumbUp(Brush& brush) {
    brush.box({2, 46, 22, 46}, 5).shade(kRuby, 3.5f);
    brush.curve({{24, 52}, {40, 40}, {46, 8}, {60, 4}, {67, 18}, {62, 42}, {74, 50}, {72, 88}, {40, 92}, {24, 84}})
        .shade(kSkin, 3.5f);
    // The test picks just the top finger, at 40, and makes it 2 units longer. The fingers are 15
    // high at steps of 13 and overlap by 2.
    for (const float y : {40.0f, 53.0f, 66.0f, 79.0f})
        brush.box({54, y, y < 45 ? 40.0f : 38.0f, 15}, 7).shade(kSkin, 3);
}

void eye(Brush& brush) {
    brush.curve({{0, 52}, {24, 26}, {50, 18}, {76, 26}, {100, 52}, {76, 76}, {50, 83}, {24, 76}}).shade(kCloth, 4);
    brush.circle({50, 50}, 24).shade(kLeather, 3);
    brush.circle({50, 50}, 11).fill(0x120a04);
    // The glint sits up and to the left, across the pupil's edge, and comes last so that it covers
    // pupil and iris alike.
    brush.circle({42, 41}, 6).fill(0xffffff);
}

void calendar(Brush& brush) {
    brush.box({8, 14, 84, 80}, 8).shade(kPaper, 4);
    brush.box({8, 14, 84, 25}, 8).shade(kSapphire, 4);
    for (const float x : {28.0f, 72.0f}) brush.box({x - 5, 3, 10, 22}, 5).shade(kSteel, 3);
    brush.star({50, 67}, 5, 23, 10).shade(kAmber, 3);
}

void warBook(Brush& brush) {
    // One half of the open book, cover first and paper over it. Its inner edge lies at x 50, the
    // axis of the mirroring, so both halves meet without a gap.
    const auto half = [&] {
        brush.polygon({{50, 30}, {0, 24}, {0, 90}, {50, 97}}).shade(kSapphire, 3.5f);
        brush.curve({{50, 30}, {38, 20}, {20, 17}, {6, 20}, {6, 82}, {22, 80}, {40, 84}, {50, 91}}).shade(kPaper, 3);
        for (const float y : {34.0f, 46.0f, 58.0f, 70.0f})
            brush.path({{14, y - 3}, {40, y + 2}}).line(kWood.dark, 3, 0.5f);
    };
    half();
    brush.mirrored(50, half);
    brush.within({22, 2, 56, 80}, [&] { swords(brush); });
}

void homePin(Brush& brush) {
    // A shadow on the ground, black at 0.4; the pin's point at y 98 stands in it.
    brush.ellipse({50, 94}, 22, 6).fill(0, 0.4f);
    brush.curve({{50, 98}, {36, 76}, {14, 52}, {12, 28}, {28, 6}, {50, 0}, {72, 6}, {88, 28}, {86, 52}, {64, 76}})
        .shade(kRuby, 4);
    brush.polygon({{50, 14}, {78, 38}, {70, 38}, {70, 60}, {30, 60}, {30, 38}, {22, 38}}).shade(kCloth, 2.5f);
    brush.box({44, 43, 12, 17}, 1).fill(kRuby.dark);
}

void fans(Brush& brush) {
    brush.within({8, 24, 84, 84}, [&] { people(brush); });
    brush.within({29, -4, 42, 42}, [&] { heart(brush); });
}

void heart(Brush& brush) {
    brush.curve({{50, 28}, {66, 12}, {88, 18}, {90, 44}, {70, 70}, {50, 90}, {30, 70}, {10, 44}, {12, 18}, {34, 12}})
        .shade(kRuby, 3.5f);
    brush.ellipse({30, 30}, 7, 10).fill(0xffffff, 0.5f);
}

void moon(Brush& brush) {
    brush.curve({{62, 6}, {30, 14}, {14, 48}, {30, 84}, {64, 94}, {46, 70}, {44, 34}}).shade(kSilver, 3);
    brush.star({74, 34}, 5, 14, 6).shade(kGold, 2);
}

void snore(Brush& brush) {
    // One path through four corners makes the letter: along the top, slanting back down, along the
    // bottom. For size 40 at (8, 48) they are (8, 48), (48, 48), (8, 92) and (48, 92). With thick
    // 15 the strokes are 19.5 and 10.5, so 4.5 units of blue edge remain on each side.
    const auto letter = [&](Point at, float size, float thick) {
        const Point right{size, 0};
        const Point down{0, 1.1f * size};
        brush.path({at, at + right, at + down, at + down + right}).line(kSapphire.dark, 1.3f * thick);
        brush.path({at, at + right, at + down, at + down + right}).line(0xffffff, 0.7f * thick);
    };
    letter({8, 48}, 40, 15);
    letter({64, 12}, 26, 12);
}

void lantern(Brush& brush) {
    brush.path({{50, 0}, {50, 14}}).line(kGold.dark, 4);
    brush.circle({50, 50}, 48).fillOut(0xffe08a, 0xffb040, 0.6f, 0);
    brush.curve({{32, 18}, {68, 18}, {88, 44}, {68, 76}, {32, 76}, {12, 44}}).shade(kRuby, 3.5f);
    brush.ellipse({50, 47}, 20, 27).fillOut(0xfff6c0, 0xffb040, 0.95f, 0.2f);
    // Here x is an offset from the middle. The outer ribs swing from 10.2 units at the ends to
    // 25.5 halfway, following the round body, while 0 gives a straight rib.
    for (const float x : {-17.0f, 0.0f, 17.0f})
        brush.bend({{{50 + x * 0.6f, 18}, {50 + x * 1.5f, 47}, {50 + x * 0.6f, 76}}}).line(kRuby.dark, 2.2f, 0.7f);
    // The caps hide the body's edges at 18 and 76, and the tassels start at 83, where the lower
    // cap ends.
    for (const float y : {11.0f, 73.0f}) brush.box({32, y, 36, 10}, 3).shade(kGold, 2.5f);
    for (const float x : {42.0f, 50.0f, 58.0f})
        brush.path({{x, 83}, {x, 98}}).line(kGold.dark, 4.5f).line(kGold.middle, 2.4f);
}

}  // namespace emblem
