/*
 * Paints pictures of objects such as a pot of fire, a drum, a coil of rope and a crane onto a
 * Brush, mostly on a field of 100 by 100 units with y growing downwards. The functions keep no
 * state of their own and work from back to front: what is drawn later covers what came before, so
 * the order of calls is part of each picture. The hat and the stone on its hook are helpers that
 * two pictures each share. Emblems such as flame, swords and hourglass are reused whole, at full
 * size or fitted into a smaller box through within.
 */
#include <cmath>
#include <string>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

constexpr Ink kCrust{0xf6c98a, 0xc7823c, 0x5c3010};

// The point (x, y) is the upper end of the rope, and the rest hangs from it: the stone takes x -
// 17 to x + 17 and y + 23 to y + 45. From (80, 14) that is 63 to 97 across and 37 to 59 down.
void hookAndStone(Brush& brush, float x, float y) {
    // The wide dark stroke goes first and the narrow light one over it, which leaves (4 - 2) / 2 =
    // 1 unit of dark on either side as an edge. In the other order the dark stroke would hide the
    // light one.
    brush.path({{x, y}, {x, y + 12}}).line(kThatch.dark, 4).line(kThatch.light, 2);
    brush.polygon({{x - 15, y + 24}, {x, y + 11}, {x + 15, y + 24}}).line(kThatch.dark, 2.5f);
    brush.box({x - 17, y + 23, 34, 22}, 2).shade(kStone, 2.5f);
}

void shieldOfLight(Brush& brush) {
    // The glow fades from 0.8 to nothing at radius 54, and has to be painted before the shield
    // that stands in it.
    brush.circle({50, 50}, 54).fillOut(kTurquoise.light, kTurquoise.middle, 0.8f, 0);
    brush.curve({{50, 4}, {70, 12}, {90, 13}, {88, 52}, {72, 80}, {50, 97}, {28, 80}, {12, 52}, {10, 13}, {30, 12}})
        .fillOut(kTurquoise.middle, kTurquoise.dark)
        .line(kTurquoise.dark, 9)
        .line(kTurquoise.light, 5);
}

}  // namespace

void firePot(Brush& brush) {
    // The flame gets the box from 22 to 78 across and -10 to 52 down. It comes first so that the
    // rim, at 39 to 51, hides its foot.
    brush.within({22, -10, 56, 62}, [&] { flame(brush); });
    brush.curve({{22, 46}, {10, 66}, {18, 88}, {36, 96}, {64, 96}, {82, 88}, {90, 66}, {78, 46}, {50, 51}})
        .shade(kTiles, 3);
    brush.box({18, 39, 64, 12}, 6).shade(kTiles, 3);
    brush.bend({{{18, 68}, {50, 75}, {82, 68}}}).line(kTiles.dark, 3.5f, 0.7f);
}

void waterBucket(Brush& brush) {
    // Angles run clockwise from the right, so 180 to 360 is the upper half. The handle ends at
    // (16, 42) and (84, 42), where the water painted later covers it.
    brush.arc({50, 42}, 34, 180, 360).line(kIron.dark, 7).line(kSteel.middle, 3.5f);
    brush.polygon({{12, 40}, {88, 40}, {78, 94}, {22, 94}}).shade(kWood, 3);
    // The seams lean inwards with the sides: the one at 32 ends at 50 - 18 * 0.8 = 35.6, while the
    // middle one stays upright.
    for (const float x : {32.0f, 50.0f, 68.0f})
        brush.path({{x, 46}, {50 + (x - 50) * 0.8f, 92}}).line(kWood.dark, 2, 0.7f);
    brush.polygon({{14, 54}, {86, 54}, {85, 62}, {15, 62}}).shade(kSteel, 2);
    brush.polygon({{19, 78}, {81, 78}, {80, 86}, {20, 86}}).shade(kSteel, 2);
    brush.ellipse({50, 40}, 38, 10).shade(kWater, 3);
    brush.ellipse({42, 38}, 16, 3).fill(0xffffff, 0.7f);
}

void signalHorn(Brush& brush) {
    // The lowest point of the loop is 48 + 23 = 71, the height at which the pipe below runs, so
    // that the two join into one tube.
    brush.circle({44, 48}, 23).line(kGold.dark, 15).line(kGold.middle, 9.5f).line(kGold.light, 3, 0.8f);
    brush.path({{6, 71}, {48, 71}, {72, 70}}).line(kGold.dark, 15).line(kGold.middle, 9.5f).line(kGold.light, 3, 0.8f);
    brush.curve({{66, 63}, {82, 58}, {97, 46}, {97, 96}, {82, 82}, {66, 78}}).shade(kGold, 3);
    brush.ellipse({96, 71}, 4.5f, 24).shade(kBronze, 2.5f);
    brush.bend({{{20, 76}, {28, 94}, {46, 88}, {56, 76}}}).line(kRuby.dark, 6).line(kRuby.middle, 3.5f);
}

void trumpet(Brush& brush) {
    // The trumpet is drawn level and then tilted as a whole. A negative turn goes anticlockwise,
    // so the mouth at (103, 42) rises to about (91, 15).
    brush.turned({50, 50}, -32, [&] {
        brush.curve({{18, 46}, {72, 46}, {70, 88}, {58, 80}, {44, 92}, {30, 80}, {19, 88}}).shade(kRuby, 3);
        brush.star({45, 64}, 5, 11, 5).shade(kGold, 1.5f);
        brush.box({-4, 36, 84, 12}, 5).shade(kGold, 3);
        brush.curve({{72, 36}, {90, 30}, {104, 16}, {104, 68}, {90, 54}, {72, 48}}).shade(kGold, 3);
        brush.ellipse({103, 42}, 4.5f, 25).shade(kBronze, 2.5f);
        brush.box({-8, 32, 9, 20}, 3).shade(kBronze, 2.5f);
    });
}

void drum(Brush& brush) {
    // The sticks cross: for side 1 one runs from (92, 0) to (46, 24), and side -1 mirrors it. They
    // come before the drum, whose rim covers the lower part of their heads.
    for (const float side : {-1.0f, 1.0f}) {
        brush.path({{50 + side * 42, 0}, {50 - side * 4, 24}}).line(kWood.dark, 7).line(kWood.light, 3.5f);
        brush.circle({50 - side * 5, 25}, 5).shade(kCloth, 2);
    }
    brush.curve({{10, 40}, {14, 82}, {30, 94}, {50, 97}, {70, 94}, {86, 82}, {90, 40}, {50, 52}}).shade(kRuby, 3);
    // The zigzag sits lower in the middle than at the sides, 60 against 52 above and 93 against 84
    // below, so it seems to bend around the drum.
    brush.path({{12, 52}, {22, 84}, {31, 58}, {41, 93}, {50, 60}, {59, 93}, {69, 58}, {78, 84}, {88, 52}})
        .line(kRuby.dark, 6)
        .line(kCloth.light, 3.2f);
    brush.bend({{{14, 82}, {30, 92}, {50, 95}, {70, 92}, {86, 82}}}).line(kGold.dark, 8).line(kGold.middle, 4.5f);
    brush.ellipse({50, 38}, 42, 15).shade(kGold, 3);
    // The skin lies 2 units higher than the rim's centre, so 3 units of gold show at the back and
    // 7 at the front, as if seen from above.
    brush.ellipse({50, 36}, 34, 10).shade(kCloth, 2);
}
void hourglassDrum(Brush& brush) {
    for (const float side : {-1.0f, 1.0f}) {
        brush.path({{50 - side * 46, 94}, {50 + side * 43, 10}}).line(kWood.dark, 8).line(kWood.light, 4.5f);
        brush.circle({50 + side * 43, 10}, 8).shade(kCloth, 2);
    }
    hourglass(brush);
    // Both bands go over the hourglass. Their zigzags are placed from y, between y + 4 and y + 13,
    // and so stay inside the height of 17 when a band is moved.
    for (const float y : {5.0f, 79.0f}) {
        brush.box({17, y, 66, 17}, 5).shade(kRuby, 3);
        brush.path({{24, y + 13}, {33, y + 4}, {42, y + 13}, {50, y + 4}, {58, y + 13}, {67, y + 4}, {76, y + 13}})
            .line(kCloth.light, 2.8f);
    }
}
void bread(Brush& brush) {
    brush.curve({{5, 60}, {10, 40}, {28, 26}, {50, 22}, {72, 26}, {90, 40}, {95, 60}, {86, 78}, {50, 82}, {14, 78}})
        .shade(kCrust, 3);
    // Each cut reaches from x - 9 to x + 8, so a step of 20 leaves 3 units of crust between
    // neighbours.
    for (const float x : {30.0f, 50.0f, 70.0f}) {
        brush.curve({{x - 9, 58}, {x - 4, 44}, {x + 8, 34}, {x + 5, 48}}).shade(kParchment, 1.8f);
    }
}

void whiteFlag(Brush& brush) {
    brush.box({6, 2, 8, 98}, 3).shade(kWood, 2.5f);
    brush.circle({10, 3}, 6).shade(kGold, 2);
    brush.curve({{14, 9}, {40, 14}, {68, 7}, {99, 12}, {91, 38}, {99, 68}, {70, 63}, {42, 71}, {14, 65}})
        .shade(kCloth, 3);
    // The dove of peace carries a twig.
    brush.bend({{{36, 34}, {28, 38}, {22, 46}}}).line(kLeaf.dark, 3);
    for (const Point at : {Point{31, 41}, Point{22, 38}, Point{21, 48}}) brush.ellipse(at, 4, 3).fill(kLeaf.middle);
    brush
        .curve({{34, 33},
                {40, 27},
                {48, 31},
                {56, 39},
                {70, 40},
                {88, 32},
                {84, 42},
                {88, 50},
                {72, 50},
                {58, 57},
                {46, 52},
                {41, 40}})
        .shade(kSapphire, 0);
    // The wing has the same ink as the body, which is shaded with width 0; the width of 1.5 here
    // is what sets the wing apart.
    brush.curve({{50, 40}, {54, 24}, {70, 14}, {76, 18}, {72, 30}, {66, 42}, {56, 47}}).shade(kSapphire, 1.5f);
}
void redBanner(Brush& brush) {
    brush.box({46, 0, 8, 100}, 3).shade(kWood, 2.5f);
    brush.polygon({{14, 12}, {86, 12}, {86, 86}, {68, 74}, {50, 88}, {32, 74}, {14, 86}}).shade(kRuby, 3);
    // The gold line repeats the outline 7 units further in at the top and the sides; a change to
    // the banner's corners has to be made here too.
    brush.polygon({{21, 19}, {79, 19}, {79, 74}, {68, 66}, {50, 79}, {32, 66}, {21, 74}}).line(kGold.middle, 2.4f);
    brush.box({8, 7, 84, 9}, 4).shade(kWood, 2.5f);
    for (const float x : {8.0f, 92.0f}) brush.circle({x, 11.5f}, 6).shade(kGold, 2);
    brush.within({29, 24, 42, 42}, [&] { swords(brush); });
}

void rope(Brush& brush) {
    // Coiled up and tied together at the top; one end hangs out.
    const auto twist = [&](Point from, Point to) { brush.path({from, to}).line(kThatch.dark, 2.2f); };
    // The rings have radii 41 and 29 and strokes 15 wide, so they overlap by 3 units, from 33.5 to
    // 36.5, and leave no gap in the coil.
    for (const float radius : {41.0f, 29.0f}) {
        brush.ellipse({48, 50}, radius, radius + 3).line(kThatch.dark, 15).line(kThatch.middle, 10.5f);
        brush.ellipse({48, 49}, radius + 1, radius + 4).line(kThatch.light, 2.5f, 0.8f);
        // The smaller ring takes a larger angle so that the strands lie about equally far apart:
        // 15 degrees at radius 41 is 10.7 units, 20 degrees at radius 29 is 10.1.
        for (const float turn : steps(0, 360, radius > 35 ? 15.0f : 20.0f)) {
            const float angle = turn * 3.14159f / 180;
            // Dividing by the radius turns 6 units along the ring into an angle, so the strands
            // slant alike on both rings.
            const float next = angle + 6 / radius;
            // The rings are 3 units taller than wide. Hence y takes radius - 2 and radius + 8
            // where x takes radius - 5 and radius + 5: both reach 5 units to either side of the
            // stroke's middle.
            twist({48 + (radius - 5) * std::cos(angle), 50 + (radius - 2) * std::sin(angle)},
                  {48 + (radius + 5) * std::cos(next), 50 + (radius + 8) * std::sin(next)});
        }
    }
    brush.path({{72, 26}, {90, 66}, {88, 92}}).line(kThatch.dark, 15).line(kThatch.light, 10.5f);
    // The marks follow the upper leg of the loose end: 0.1 gives (73.8, 30.2), and 1 would give
    // (90, 68), close to the bend at (90, 66).
    for (const float along : steps(0.1f, 1, 0.16f)) {
        const Point at{72 + along * 18, 26 + along * 42};
        twist(at + Point{-4, 5}, at + Point{5, -3});
    }
    brush.box({81, 88, 15, 10}, 3).shade(kRuby, 2.2f);
    // The binding spans -2 to 30 and so covers the tops of both rings.
    brush.box({36, -2, 24, 32}, 5).shade(kThatch, 3);
    for (const float y : {6.0f, 14.0f, 22.0f}) brush.path({{37, y}, {59, y}}).line(kThatch.dark, 2.5f);
}

void pulley(Brush& brush) {
    // It hangs from a hook; the rope runs over its wheel, and holds a stone.
    brush.path({{84, 38}, {84, 98}}).line(kThatch.dark, 10).line(kThatch.light, 6);
    // From 150 to 400 is 250 degrees, past the full circle; the opening, from 40 to 150, faces
    // down.
    brush.arc({50, -2}, 8, 150, 400).line(kIron.dark, 7).line(kSteel.light, 3.5f);
    // The steel disc covers this one up to radius 29, and the 9 units left over look like rope
    // around the wheel. Their middle is near 17 on the left and 84 on the right, where the two
    // ropes hang.
    brush.circle({50, 40}, 38).shade(kThatch, 3);
    brush.circle({50, 40}, 29).shade(kSteel, 3);
    for (const float turn : steps(0, 360, 60)) {
        brush.turned({50, 40}, turn, [&] { brush.circle({50, 23}, 5.5f).fill(kIron.dark); });
    }
    // The block goes over the wheel and hides the topmost hole, while the axle is painted on top
    // of it.
    brush.box({42, 2, 16, 48}, 8).shade(kWood, 3);
    brush.circle({50, 40}, 5).shade(kGold, 2.5f);
    hookAndStone(brush, 17, 46);
}

void crane(Brush& brush) {
    brush.polygon({{10, 96}, {24, 60}, {34, 60}, {52, 96}}).line(kWood.dark, 9).line(kWood.middle, 5);
    brush.path({{29, 96}, {29, 22}}).line(kWood.dark, 12).line(kWood.middle, 7.5f);
    brush.path({{6, 40}, {92, 8}}).line(kWood.dark, 12).line(kWood.light, 7);
    brush.path({{29, 66}, {60, 22}}).line(kWood.dark, 8).line(kWood.middle, 4.5f);
    // At x 80 the beam's middle is at about y 12.5, so a rope fixed at 14 starts within its
    // stroke.
    hookAndStone(brush, 80, 14);
}

void seal(Brush& brush, int level) {
    brush.polygon({{30, 56}, {50, 64}, {38, 100}, {30, 90}, {18, 94}}).shade(kRuby, 3);
    brush.polygon({{70, 56}, {50, 64}, {62, 100}, {70, 90}, {82, 94}}).shade(kRuby, 3);
    brush.star({50, 42}, 14, 42, 36).shade(kAmethyst, 3);
    brush.circle({50, 42}, 27).shade(kAmethyst, 2.5f).line(kGold.middle, 2.5f);
    brush.text("VIP", {50, 30}, 14, 40, kGold);
    // The level is written as plain decimal digits, so 0 shows as 0 and is not left out.
    brush.text(std::to_string(level), {50, 49}, 26, 40, kGold);
}
void guestSeal(Brush& brush, int level) {
    seal(brush, level);
    // The hourglass comes last, over the right ribbon, and its box reaches to 106, beyond the
    // field's edge.
    brush.within({60, 54, 46, 46}, [&] { hourglass(brush); });
}

namespace {

void wizardHat(Brush& brush) {
    brush.curve({{22, 70}, {34, 38}, {50, 10}, {78, -2}, {70, 16}, {72, 42}, {80, 70}, {50, 76}}).shade(kAmethyst, 3);
    brush.curve({{0, 80}, {22, 66}, {50, 71}, {78, 66}, {100, 80}, {76, 90}, {50, 92}, {24, 90}}).shade(kAmethyst, 3);
    brush.bend({{{23, 66}, {50, 72}, {79, 66}}}).line(kGold.dark, 9).line(kGold.middle, 5.5f);
    brush.star({52, 42}, 5, 11, 5).shade(kGold, 1.5f);
}

}  // namespace

void hatShield(Brush& brush) {
    shieldOfLight(brush);
    brush.within({22, 18, 56, 56}, [&] { wizardHat(brush); });
}

void piercedHat(Brush& brush) {
    wizardHat(brush);
    // The arrow lies over the hat and is turned about the centre, which brings its tip from (110,
    // 50) to about (103, 22).
    brush.turned({50, 50}, -28, [&] {
        brush.path({{-4, 50}, {92, 50}}).line(kWood.dark, 9).line(kParchment.light, 4.5f);
        brush.polygon({{110, 50}, {86, 38}, {86, 62}}).shade(kSilver, 3);
        brush.polygon({{2, 50}, {-12, 38}, {6, 38}, {18, 50}, {6, 62}, {-12, 62}}).shade(kRuby, 3);
    });
}

void anvil(Brush& brush) {
    brush.polygon({{24, 98}, {30, 84}, {42, 76}, {40, 64}, {68, 64}, {66, 76}, {78, 84}, {84, 98}}).shade(kIron, 3);
    brush.curve({{2, 48}, {26, 46}, {96, 45}, {96, 60}, {72, 67}, {36, 67}, {22, 58}}).shade(kSteel, 3);
    // The hammer is drawn upright and turned about a point in its head, so the head stays near its
    // place while the handle's end swings from (60.5, 84) to about (13, 56).
    brush.turned({60, 30}, 62, [&] {
        brush.box({56, 26, 9, 58}, 4).shade(kWood, 3);
        brush.box({42, 8, 37, 23}, 4).shade(kSteel, 3);
    });
    for (const Point at : {Point{24, 36}, Point{12, 26}, Point{30, 20}}) brush.star(at, 4, 8, 2.5f).fill(kAmber.light);
}

void road(Brush& brush) {
    brush.curve({{-4, 62}, {20, 40}, {50, 34}, {80, 40}, {104, 62}, {98, 92}, {50, 99}, {2, 92}}).shade(kGrass, 3);
    // The path runs down to y 104 but the grass ends at 99; inside trims it to the grass, so the
    // grass must be the shape drawn just before.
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
    for (const float x : {4.0f, 46.0f}) {
        // The second arrowhead starts at 46, while the first reaches 54. The white stroke, 5 units
        // wider on each side than the green, keeps them apart where they overlap.
        brush.polygon({{x, 12}, {x + 50, 50}, {x, 88}}).line(0xffffff, 22).line(kEmerald.dark, 12).shade(kEmerald, 0);
    }
}

void horseshoe(Brush& brush) {
    // The arc covers 280 degrees and leaves the gap from 50 to 130, centred on straight down.
    brush.arc({50, 42}, 32, 130, 410).line(kSteel.dark, 25).line(kSteel.middle, 19);
    brush.arc({50, 42}, 37, 160, 250).line(0xffffff, 3, 0.6f);
    for (const float side : {-1.0f, 1.0f}) {
        brush.box({50 + side * 24 - 13, 68, 26, 12}, 3).shade(kSteel, 2.5f);
        // Here at.x is a distance from the middle line and at.y a height: (31, 30) gives nails at
        // 19 and 81.
        for (const Point at : {Point{31, 30}, Point{31, 50}, Point{16, 14}})
            brush.circle({50 + side * at.x, at.y}, 3.4f).fill(kSteel.dark);
    }
}

void quiver(Brush& brush) {
    brush.turned({50, 50}, 24, [&] {
        for (const float x : {36.0f, 50.0f, 64.0f}) {
            brush.path({{x, 40}, {x, 4}}).line(kWood.dark, 4);
            // Comparing x with 50 is exact, as it comes straight from the list; the middle arrow
            // alone gets red feathers.
            brush.polygon({{x - 6, -8}, {x, -2}, {x + 6, -8}, {x + 6, 16}, {x, 22}, {x - 6, 16}})
                .shade(x == 50 ? kRuby : kCloth, 2.2f);
        }
        brush.polygon({{26, 32}, {74, 32}, {66, 98}, {34, 98}}).shade(kLeather, 3);
        brush.polygon({{25, 30}, {75, 30}, {74, 41}, {26, 41}}).shade(kGold, 2.5f);
        brush.polygon({{32, 80}, {68, 80}, {67, 89}, {33, 89}}).shade(kGold, 2.5f);
    });
}

void stakes(Brush& brush) {
    brush.curve({{2, 80}, {26, 72}, {74, 72}, {98, 80}, {74, 95}, {26, 95}}).shade(kEarth, 3);
    for (const float x : {16.0f, 38.0f, 60.0f, 82.0f}) {
        // Each stake turns about its own foot, so the feet stay in line at y 86 while the tips
        // move about 17 units to the right.
        brush.turned({x, 86}, 12, [&] {
            brush.polygon({{x - 8, 86}, {x - 8, 26}, {x, 4}, {x + 8, 26}, {x + 8, 86}}).shade(kWood, 3);
            brush.polygon({{x - 7, 26}, {x, 6}, {x + 7, 26}}).fill(kThatch.light);
        });
    }
    brush.path({{8, 56}, {96, 50}}).line(kThatch.dark, 7).line(kThatch.middle, 4);
}

}  // namespace emblem
