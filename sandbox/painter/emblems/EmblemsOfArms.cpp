/*
 * Paints emblems of war (weapons, shields, siege engines, armour and walls) as shapes laid over
 * one another on the caller's Brush. Later shapes cover earlier ones, so the order of the
 * statements is the order of depth and must be kept. Coordinates are meant for a square of about
 * 100 units with y growing downwards; turned, mirrored and within then move a drawing that is
 * written upright or full size. The house shields pick their animal through a table of functions,
 * the broken shield paints the round one twice, and the horse is modelled first and painted
 * afterwards.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;

namespace emblem {

namespace {

/// A round shield of planks.
void roundShield(Brush& brush) {
    constexpr Point kMiddle{50, 60};
    brush.circle(kMiddle, 27).shade(kWood, 2);
    // The two ruby boxes touch at the shield's middle, (50, 60), and colour opposite quarters.
    // They are 30 wide against a radius of 27, so inside has to hold back their corners.
    brush.inside([&] {
        // Two fields are painted.
        brush.box({20, 30, 30, 30}).fill(kRuby.middle, 0.85f);
        brush.box({50, 60, 30, 30}).fill(kRuby.middle, 0.85f);
        for (const float x : {32.0f, 41.0f, 59.0f, 68.0f}) brush.path({{x, 30}, {x, 90}}).line(kWood.dark, 1.3f, 0.7f);
    });
    // Three strokes follow one circle from wide to narrow: 6 dark, 3.6 middle, 1 light. The dark
    // one stays visible for 1.2 units on either side of the middle one; in the reverse order it
    // would hide the others.
    brush.circle(kMiddle, 26).line(kSteel.dark, 6).line(kSteel.middle, 3.6f).line(kSteel.light, 1, 0.8f);
    brush.circle(kMiddle, 7.6f).shade(kSteel, 1.8f);
    brush.circle({47.6f, 57.4f}, 2).fill(0xffffff, 0.8f);
}

/// Where it breaks, from its top to its foot.
constexpr std::array kCrack{Point{52, 30}, Point{46, 40}, Point{53, 48}, Point{45, 58},
                            Point{54, 67}, Point{47, 78}, Point{51, 90}};

/// What lies on one side of the crack, as large as the whole shield.
void halfShield(Brush& brush, bool isLeft) {
    std::vector<Point> outline(kCrack.begin(), kCrack.end());
    // The crack runs from top to foot, so the outer corners are added foot first, (10, 90) and
    // then (10, 30) for the left half. The other way round the outline would cross itself.
    outline.insert(outline.end(), {{isLeft ? 10.0f : 90.0f, 90}, {isLeft ? 10.0f : 90.0f, 30}});
    brush.polygon(outline).inside([&] { roundShield(brush); });
    brush.circle({50, 60}, 29).inside([&] { brush.path(kCrack).line(kWood.dark, 3).line(kThatch.light, 1.4f); });
}

}  // namespace

void sword(Brush& brush) {
    brush.turned({50, 50}, 35, [&] {
        brush.polygon({{50, -6}, {58, 8}, {57, 66}, {43, 66}, {42, 8}}).shade(kSilver);
        brush.polygon({{50, 2}, {50, 66}, {43, 66}, {42, 8}}).fill(0xffffff, 0.45f);
        brush.box({44, 70, 12, 24}, 3).shade(kLeather);
        brush.box({26, 64, 48, 9}, 4).shade(kGold);
        brush.circle({50, 98}, 7).shade(kGold);
    });
}

void swords(Brush& brush) {
    brush.mirrored(50, [&] { sword(brush); });
    sword(brush);
}

void shield(Brush& brush) {
    brush.curve({{50, 6}, {70, 13}, {90, 14}, {88, 52}, {70, 80}, {50, 95}, {30, 80}, {12, 52}, {10, 14}, {30, 13}})
        .shade(kGold);
    brush.curve({{50, 16}, {67, 21}, {81, 23}, {79, 50}, {64, 73}, {50, 84}, {36, 73}, {21, 50}, {19, 23}, {33, 21}})
        .shade(kSapphire, 2);
    brush.inside([&] {
        brush.box({50, 0, 50, 100}).fill(0x061430, 0.3f);
        brush.box({44, 0, 12, 100}).shade(kSilver, 1.5f);
        brush.box({0, 40, 100, 12}).shade(kSilver, 1.5f);
    });
}

// The house is an index into the table: 0, 1, 2 and 7 have an animal, 3 to 6 hold nullptr. A
// negative number or one from 8 up also gives nullptr, without reading the table, so callers must
// expect it.
Beast beastOf(int house) {
    constexpr Beast kBeasts[] = {stag, eagle, lion, nullptr, nullptr, nullptr, nullptr, wolf};
    return house >= 0 && house < static_cast<int>(std::size(kBeasts)) ? kBeasts[house] : nullptr;
}

// With a beast, side colours the animal and the field stays cloth. With nullptr, side colours the
// field and a pale cross goes over it. The rim is shaded with edge and the field with 0.7 of it,
// so 3 becomes 2.1.
void houseShield(Brush& brush, const Ink& side, Beast beast, float edge) {
    brush.curve({{50, 2}, {74, 10}, {94, 12}, {92, 52}, {74, 82}, {50, 98}, {26, 82}, {8, 52}, {6, 12}, {26, 10}})
        .shade(kGold, edge);
    const auto field = [&](const Ink& ink) {
        brush
            .curve({{50, 13}, {70, 19}, {84, 21}, {82, 50}, {67, 75}, {50, 88}, {33, 75}, {18, 50}, {16, 21}, {30, 19}})
            .shade(ink, edge * 0.7f);
    };
    if (beast != nullptr) {
        field(kCloth);
        return brush.within({20, 17, 60, 60}, [&] { beast(brush, side); });
    }
    field(side);
    brush.inside([&] {
        brush.box({43, 0, 14, 100}).fill(kCloth.light);
        brush.box({0, 38, 100, 14}).fill(kCloth.light);
    });
}

void houseShield(Brush& brush, const Ink& house, float edge) {
    // The inks are told apart by address and not by colour, so a copy of kAmbrel gives -1, beastOf
    // returns nullptr and the shield gets the cross. The wolf at 7 can't be reached from here; it
    // needs the overload that takes a Beast.
    const int number = &house == &kAmbrel ? 0 : &house == &kCorvane ? 1 : &house == &kSidrath ? 2 : -1;
    houseShield(brush, house, beastOf(number), edge);
}

void brokenShield(Brush& brush) {
    // Enlarges the drawing 1.52 times and centres it on the shield: its middle (50, 60) lands at
    // -26 + 76 = 50 and -42 + 91.2 = 49.2.
    brush.within({-26, -42, 152, 152}, [&] {
        // The pivots lie near the foot, so the top of the crack moves furthest. It starts 54 units
        // above the pivot and shifts sideways by 54 * sin 13°, about 12.
        brush.turned({40, 84}, -13, [&] { halfShield(brush, true); });
        brush.turned({60, 84}, 13, [&] { halfShield(brush, false); });
    });
}

void bow(Brush& brush) {
    brush.turned({50, 50}, 45, [&] {
        brush.path({{28, 4}, {18, 50}, {28, 96}}).line(kCloth.dark, 4.5f).line(kCloth.light, 2.5f);
        // The arc ends at x 10 + 51 * cos 63°, about 33, and near y 5 and 95, close to the
        // string's ends at x 28. If the radius or the angle changes, the string has to follow.
        brush.arc({10, 50}, 51, -63, 63).line(kWood.dark, 17).line(kThatch.middle, 11).line(kThatch.light, 3.5f);
        brush.path({{16, 50}, {92, 50}}).line(kWood.dark, 9).line(kParchment.light, 4.5f);
        brush.polygon({{106, 50}, {84, 38}, {84, 62}}).shade(kSilver, 2.5f);
        brush.polygon({{12, 50}, {0, 39}, {17, 39}, {28, 50}, {17, 61}, {0, 61}}).shade(kRuby, 2.5f);
    });
}

void spear(Brush& brush) {
    brush.turned({50, 50}, 40, [&] {
        brush.box({46, 16, 8, 88}, 3).shade(kWood);
        brush.polygon({{50, -12}, {62, 14}, {54, 24}, {46, 24}, {38, 14}}).shade(kSilver);
        brush.curve({{46, 30}, {20, 34}, {28, 44}, {18, 54}, {46, 50}}).shade(kRuby, 2);
    });
}

void axe(Brush& brush) {
    brush.turned({50, 50}, 30, [&] {
        // One blade serves both sides, painted once as written and once mirrored at x 50. Its
        // inner edge at x 52 falls under the haft, which spans 45 to 55 and so must come after
        // both.
        const auto blade = [&] {
            brush.curve({{52, 14}, {72, -2}, {88, 8}, {92, 28}, {88, 48}, {72, 56}, {52, 40}}).shade(kSilver);
            brush.bend({{{85, 12}, {88, 28}, {85, 44}}}).line(0xffffff, 2.5f, 0.8f);
        };
        blade();
        brush.mirrored(50, blade);
        brush.box({45, -4, 10, 106}, 4).shade(kWood);
        brush.box({43, 18, 14, 18}, 3).shade(kGold, 2);
    });
}

void staff(Brush& brush) {
    brush.turned({50, 50}, 25, [&] {
        brush.box({46, 30, 8, 72}, 4).shade(kWood);
        brush.circle({50, 18}, 30).fillOut(kTurquoise.light, kTurquoise.middle, 0.8f, 0);
        brush.curve({{36, 34}, {30, 12}, {44, 2}, {40, 18}, {50, 30}, {60, 18}, {56, 2}, {70, 12}, {64, 34}})
            .shade(kGold);
        brush.circle({50, 16}, 10).shade(kTurquoise, 2);
    });
}

void ballista(Brush& brush) {
    brush.turned({50, 50}, 40, [&] {
        brush.polygon({{42, 20}, {58, 20}, {58, 74}, {64, 108}, {46, 108}, {42, 74}}).shade(kWood, 3);
        brush.path({{-2, 44}, {50, 72}, {102, 44}}).line(kWood.dark, 7).line(0xffffff, 4);
        brush.bend({{-4, 46}, {10, 28}, {50, 14}, {90, 28}, {104, 46}})
            .line(kIron.dark, 17)
            .line(kSilver.middle, 11)
            .line(kSilver.light, 4);
        brush.box({46, 0, 8, 70}, 2).shade(kThatch, 2);
        brush.polygon({{50, -16}, {64, 10}, {36, 10}}).shade(kRuby, 3);
    });
}

void catapult(Brush& brush) {
    brush.path({{76, 66}, {24, 24}}).line(kWood.dark, 17).line(kThatch.middle, 11);
    brush.circle({20, 19}, 18).shade(kStone, 3);
    brush.polygon({{42, 68}, {58, 28}, {70, 28}, {88, 68}, {74, 68}, {64, 46}, {56, 68}}).shade(kThatch, 3);
    brush.box({4, 60, 92, 15}, 3).shade(kThatch, 3);
    for (const float x : {23.0f, 77.0f}) {
        brush.circle({x, 80}, 18).shade(kWood, 3);
        brush.circle({x, 80}, 7).shade(kSilver, 2);
    }
}

void trap(Brush& brush) {
    // A pit in heaped earth, and the stakes that wait in it.
    brush.curve({{0, 66}, {10, 48}, {30, 42}, {50, 40}, {70, 42}, {90, 48}, {100, 66}, {90, 86}, {50, 98}, {10, 86}})
        .shade(kEarth, 3);
    brush.ellipse({50, 68}, 40, 20).fillDown(0x140c06, 0x3a2413).line(kEarth.dark, 3);
    const auto stake = [&](float x, float top, float bottom) {
        brush.polygon({{x - 8, bottom}, {x - 6.5f, top + 26}, {x, top}, {x + 6.5f, top + 26}, {x + 8, bottom}})
            .shade(kThatch, 3);
        brush.polygon({{x - 6.5f, top + 26}, {x, top}, {x + 6.5f, top + 26}}).shade(kSilver, 2.5f);
    };
    // The two rear stakes end at y 66 and go first; the front three reach down to 76 or 82 and
    // overlap them. The middle one is the tallest, from 14 to 82. Comparing x with 50 exactly
    // works because x comes straight from the list.
    for (const float x : {34.0f, 66.0f}) stake(x, 6, 66);
    for (const float x : {20.0f, 50.0f, 80.0f}) stake(x, x == 50 ? 14.0f : 20.0f, x == 50 ? 82.0f : 76.0f);
}

void helmet(Brush& brush) {
    brush.curve({{50, 12}, {64, -2}, {90, 8}, {92, 40}, {78, 22}}).shade(kRuby);
    brush
        .curve({{20, 90},
                {16, 48},
                {28, 18},
                {52, 8},
                {74, 18},
                {84, 48},
                {80, 90},
                {62, 94},
                {58, 62},
                {42, 62},
                {38, 94}})
        .shade(kSteel);
    brush.polygon({{24, 46}, {46, 50}, {46, 58}, {26, 56}}).fill(0x0c0e14);
    brush.polygon({{76, 46}, {54, 50}, {54, 58}, {74, 56}}).fill(0x0c0e14);
    brush.box({46, 8, 8, 54}, 3).shade(kGold, 2);
}

void armour(Brush& brush) {
    brush
        .curve({{30, 14},
                {50, 26},
                {70, 14},
                {92, 26},
                {86, 50},
                {76, 46},
                {76, 88},
                {50, 94},
                {24, 88},
                {24, 46},
                {14, 50},
                {8, 26}})
        .shade(kSteel);
    brush.curve({{50, 34}, {70, 30}, {72, 54}, {52, 60}}).line(kSteel.dark, 2.5f, 0.7f);
    brush.curve({{50, 34}, {30, 30}, {28, 54}, {48, 60}}).line(kSteel.dark, 2.5f, 0.7f);
    brush.box({24, 72, 52, 8}, 2).shade(kGold, 2);
    brush.circle({50, 40}, 7).shade(kRuby, 2);
}

void cloak(Brush& brush) {
    brush.curve({{34, 12}, {66, 12}, {80, 40}, {92, 92}, {72, 86}, {50, 95}, {28, 86}, {8, 92}, {20, 40}}).shade(kRuby);
    for (const float x : {32.0f, 50.0f, 68.0f}) {
        brush.path({{50 + (x - 50) * 0.5f, 30}, {x, 86}}).line(kRuby.dark, 3, 0.6f);
    }
    brush.curve({{26, 14}, {50, 4}, {74, 14}, {70, 26}, {50, 20}, {30, 26}}).shade(kCloth);
    brush.circle({50, 20}, 7).shade(kGold, 2);
}

void ring(Brush& brush) {
    brush.circle({50, 62}, 31).line(kGold.dark, 15).line(kGold.middle, 10).line(kGold.light, 3, 0.8f);
    brush.within({28, 2, 44, 44}, [&] {
        brush.polygon({{30, 12}, {70, 12}, {92, 44}, {50, 94}, {8, 44}}).shade(kRuby, 5);
        brush.polygon({{30, 12}, {70, 12}, {62, 44}, {38, 44}}).fill(0xffffff, 0.5f);
    });
}

void horse(Brush& brush) {
    sculpture::Sculpture sculpture;
    sculpture::horsesHead(sculpture, sculpture::Place().at({}, {.aside = 62}), sculpture::Horse::Coat::Chestnut);
    sculpture.paint(brush, {6, 165.5f}, 0.79f);
}

void wall(Brush& brush) {
    for (const float x : steps(4, 90, 24)) brush.box({x, 14, 16, 22}, 1).shade(kStone);
    brush.box({4, 30, 92, 60}, 2).shade(kStone);
    for (int row = 0; row < 4; ++row) {
        const float y = 30 + static_cast<float>(row) * 15;
        brush.path({{5, y}, {95, y}}).line(kStone.dark, 2, 0.55f);
        // Even rows have joints at 20, 44, 68 and 92, odd ones at 32, 56 and 80. The shift of 12
        // is half a stone, so joints in neighbouring rows don't line up.
        for (const float x : steps(row % 2 == 0 ? 20.0f : 32.0f, 94, 24))
            brush.path({{x, y}, {x, y + 15}}).line(kStone.dark, 2, 0.55f);
    }
}

void tower(Brush& brush) {
    brush.polygon({{30, 96}, {34, 34}, {66, 34}, {70, 96}}).shade(kStone);
    brush.box({24, 26, 52, 14}, 2).shade(kStone);
    for (const float x : {24.0f, 43.0f, 62.0f}) brush.box({x, 16, 14, 12}, 1).shade(kStone, 2);
    brush.curve({{46, 66}, {46, 52}, {50, 48}, {54, 52}, {54, 66}}).fill(0x1a140d);
    brush.path({{50, 18}, {50, -2}}).line(kWood.dark, 3);
    brush.polygon({{50, -2}, {74, 4}, {50, 11}}).shade(kRuby, 2);
}

void hammer(Brush& brush) {
    brush.turned({50, 50}, 40, [&] {
        brush.box({44, 30, 12, 70}, 4).shade(kWood);
        brush.box({18, 6, 64, 30}, 5).shade(kSteel);
        brush.box({18, 6, 12, 30}, 4).shade(kIron, 2);
    });
}

}  // namespace emblem
