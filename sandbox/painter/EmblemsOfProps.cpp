/*
 * Paints emblems of seals, hats, tools and gear in a field of about 100 units, with parts that may
 * stick out of it. Several emblems are made from others: the guest's seal adds an hourglass to the
 * plain seal, and the hat appears alone, on a shield and pierced by an arrow. A change to the hat
 * or the seal therefore shows in those too. Parts that lean are drawn upright inside a turn, which
 * keeps their coordinates simple.
 */
#include <cmath>
#include <string>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

void shieldOfLight(Brush& brush) {
    brush.circle({50, 50}, 54).fillOut(kTurquoise.light, kTurquoise.middle, 0.8f, 0);
    brush.curve({{50, 4}, {70, 12}, {90, 13}, {88, 52}, {72, 80}, {50, 97}, {28, 80}, {12, 52}, {10, 13}, {30, 12}})
        .fillOut(kTurquoise.middle, kTurquoise.dark)
        .line(kTurquoise.dark, 9)
        .line(kTurquoise.light, 5);
}

}  // namespace

void seal(Brush& brush, int level) {
    // The ribbons come first; the star and the disc then hide their upper ends.
    brush.polygon({{30, 56}, {50, 64}, {38, 100}, {30, 90}, {18, 94}}).shade(kRuby, 3);
    brush.polygon({{70, 56}, {50, 64}, {62, 100}, {70, 90}, {82, 94}}).shade(kRuby, 3);
    brush.star({50, 42}, 14, 42, 36).shade(kAmethyst, 3);
    brush.circle({50, 42}, 27).shade(kAmethyst, 2.5f).line(kGold.middle, 2.5f);
    brush.text("VIP", {50, 30}, 14, 40, kGold);
    // The number is written as it stands, without a limit, so a long one has to fit the same width
    // of disc.
    brush.text(std::to_string(level), {50, 49}, 26, 40, kGold);
}
void guestSeal(Brush& brush, int level) {
    seal(brush, level);
    // The hourglass lies over the lower right of the seal and sticks out to 106.
    brush.within({60, 54, 46, 46}, [&] { hourglass(brush); });
}

void rune(Brush& brush) {
    brush.circle({50, 50}, 52).fillOut(kTurquoise.light, kTurquoise.light, 0.9f, 0);
    brush.circle({50, 50}, 44).shade(kTurquoise, 3);
    brush.circle({50, 50}, 35).fillDown(kTurquoise.dark, 0x1a7478).line(0xffffff, 3.5f);
    brush.polygon({{50, 20}, {76, 65}, {24, 65}}).line(0xffffff, 4.5f);
    brush.circle({50, 51}, 6.5f).fill(0xffffff);
}
void hatShield(Brush& brush) {
    shieldOfLight(brush);
    brush.within({22, 18, 56, 56}, [&] { wizardHat(brush); });
}

void wizardHat(Brush& brush) {
    brush.curve({{22, 70}, {34, 38}, {50, 10}, {78, -2}, {70, 16}, {72, 42}, {80, 70}, {50, 76}}).shade(kAmethyst, 3);
    brush.curve({{0, 80}, {22, 66}, {50, 71}, {78, 66}, {100, 80}, {76, 90}, {50, 92}, {24, 90}}).shade(kAmethyst, 3);
    brush.bend({{{23, 66}, {50, 72}, {79, 66}}}).line(kGold.dark, 9).line(kGold.middle, 5.5f);
    brush.star({52, 42}, 5, 11, 5).shade(kGold, 1.5f);
}

void piercedHat(Brush& brush) {
    wizardHat(brush);
    brush.turned({50, 50}, -28, [&] {
        // The arrow is 122 units long, from -12 to 110, and lies wholly above the hat, since the
        // hat is painted before it.
        brush.path({{-4, 50}, {92, 50}}).line(kWood.dark, 9).line(kParchment.light, 4.5f);
        brush.polygon({{110, 50}, {86, 38}, {86, 62}}).shade(kSilver, 3);
        brush.polygon({{2, 50}, {-12, 38}, {6, 38}, {18, 50}, {6, 62}, {-12, 62}}).shade(kRuby, 3);
    });
}

void anvil(Brush& brush) {
    brush.polygon({{24, 98}, {30, 84}, {42, 76}, {40, 64}, {68, 64}, {66, 76}, {78, 84}, {84, 98}}).shade(kIron, 3);
    brush.curve({{2, 48}, {26, 46}, {96, 45}, {96, 60}, {72, 67}, {36, 67}, {22, 58}}).shade(kSteel, 3);
    // The hammer is drawn upright and then turned as one piece about a point in its head.
    brush.turned({60, 30}, 62, [&] {
        brush.box({56, 26, 9, 58}, 4).shade(kWood, 3);
        brush.box({42, 8, 37, 23}, 4).shade(kSteel, 3);
    });
    for (const Point at : {Point{24, 36}, Point{12, 26}, Point{30, 20}}) brush.star(at, 4, 8, 2.5f).fill(kAmber.light);
}

void road(Brush& brush) {
    brush.curve({{-4, 62}, {20, 40}, {50, 34}, {80, 40}, {104, 62}, {98, 92}, {50, 99}, {2, 92}}).shade(kGrass, 3);
    // The road's curve runs on to 104, past the foot of the grass at 99; the clip cuts it there.
    // The signpost stands outside the clip, so its board may reach beyond the meadow.
    brush.inside([&] {
        brush
            .curve(
                {{14, 104}, {40, 76}, {64, 64}, {44, 52}, {48, 32}, {58, 32}, {60, 50}, {88, 64}, {70, 82}, {66, 104}})
            .shade(kCobbles, 3);
    });
    brush.box({18, 2, 8, 70}, 2).shade(kWood, 2.5f);
    brush.polygon({{8, 8}, {48, 8}, {58, 17}, {48, 26}, {8, 26}}).shade(kThatch, 3);
    brush.polygon({{40, 30}, {8, 30}, {-2, 38}, {8, 46}, {40, 46}}).shade(kThatch, 3);
}

void faster(Brush& brush) {
    // The second arrowhead starts at 46, before the first one ends at 54, and its white border of
    // 22 keeps the two apart.
    for (const float x : {4.0f, 46.0f}) {
        brush.polygon({{x, 12}, {x + 50, 50}, {x, 88}}).line(0xffffff, 22).line(kEmerald.dark, 12).shade(kEmerald, 0);
    }
}

void horseshoe(Brush& brush) {
    // From 130 to 410 are 280 degrees, which leaves an opening of 80 at the foot. The ends lie
    // near 29 and 71, where the two heels are set.
    brush.arc({50, 42}, 32, 130, 410).line(kSteel.dark, 25).line(kSteel.middle, 19);
    brush.arc({50, 42}, 37, 160, 250).line(0xffffff, 3, 0.6f);
    for (const float side : {-1.0f, 1.0f}) {
        brush.box({50 + side * 24 - 13, 68, 26, 12}, 3).shade(kSteel, 2.5f);
        // Here x is a distance from the middle, taken to both sides, while y is a plain height: 31
        // gives nails at 19 and 81.
        for (const Point at : {Point{31, 30}, Point{31, 50}, Point{16, 14}})
            brush.circle({50 + side * at.x, at.y}, 3.4f).fill(kSteel.dark);
    }
}

void quiver(Brush& brush) {
    brush.turned({50, 50}, 24, [&] {
        for (const float x : {36.0f, 50.0f, 64.0f}) {
            // The shafts end at 40, behind the quiver, which starts at 30 and is painted after
            // them.
            brush.path({{x, 40}, {x, 4}}).line(kWood.dark, 4);
            brush.polygon({{x - 6, -8}, {x, -2}, {x + 6, -8}, {x + 6, 16}, {x, 22}, {x - 6, 16}})
                .shade(x == 50 ? kRuby : kCloth, 2.2f);
        }
        brush.polygon({{26, 32}, {74, 32}, {66, 98}, {34, 98}}).shade(kLeather, 3);
        brush.polygon({{25, 30}, {75, 30}, {74, 41}, {26, 41}}).shade(kGold, 2.5f);
        brush.polygon({{32, 80}, {68, 80}, {67, 89}, {33, 89}}).shade(kGold, 2.5f);
    });
}

void gauntlet(Brush& brush) {
    brush.polygon({{30, 60}, {70, 60}, {78, 98}, {22, 98}}).shade(kSteel, 3);
    brush.box({24, 56, 52, 11}, 5).shade(kGold, 2.5f);
    brush.curve({{22, 30}, {30, 12}, {50, 6}, {72, 10}, {82, 28}, {78, 52}, {50, 58}, {26, 52}}).shade(kSteel, 3);
    for (const float x : {36.0f, 50.0f, 64.0f}) brush.path({{x, 11}, {x, 34}}).line(kSteel.dark, 3);
    brush.curve({{18, 36}, {34, 30}, {56, 34}, {58, 44}, {38, 46}, {22, 50}}).shade(kSteel, 2.8f);
}

void stakes(Brush& brush) {
    brush.curve({{2, 80}, {26, 72}, {74, 72}, {98, 80}, {74, 95}, {26, 95}}).shade(kEarth, 3);
    for (const float x : {16.0f, 38.0f, 60.0f, 82.0f}) {
        // Turned about its own foot, so a stake leans without leaving its place in the row.
        brush.turned({x, 86}, 12, [&] {
            brush.polygon({{x - 8, 86}, {x - 8, 26}, {x, 4}, {x + 8, 26}, {x + 8, 86}}).shade(kWood, 3);
            brush.polygon({{x - 7, 26}, {x, 6}, {x + 7, 26}}).fill(kThatch.light);
        });
    }
    brush.path({{8, 56}, {96, 50}}).line(kThatch.dark, 7).line(kThatch.middle, 4);
}

}  // namespace emblem
