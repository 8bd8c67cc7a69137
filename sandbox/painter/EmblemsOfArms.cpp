/*
 * Paints shields, weapons, engines and gear as emblems on a field of about 100 by 100 units, in
 * which y grows downwards. A picture is put together from back to front: a shape is chosen on the
 * brush, then shaded, filled or outlined, and later strokes cover earlier ones. A call to inside
 * confines painting to the shape chosen last, so moving such a call changes what is cut. House
 * shields take their beast from a table, and the broken shield consists of two clipped copies of
 * the round one.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

/// A round shield of planks.
void roundShield(Brush& brush) {
    // The middle and the radii are relied on by halfShield, whose clip of 29 is the outer edge of
    // the rim here: a radius of 26 plus half of the line's 6.
    constexpr Point kMiddle{50, 60};
    brush.circle(kMiddle, 27).shade(kWood, 2);
    brush.inside([&] {
        // Two fields are painted.
        brush.box({20, 30, 30, 30}).fill(kRuby.middle, 0.85f);
        // The two boxes meet at the middle, one up to the left and one down to the right. With 30
        // units each they reach past the radius of 27, so the circle cuts them to opposite
        // quarters.
        brush.box({50, 60, 30, 30}).fill(kRuby.middle, 0.85f);
        for (const float x : {32.0f, 41.0f, 59.0f, 68.0f}) brush.path({{x, 30}, {x, 90}}).line(kWood.dark, 1.3f, 0.7f);
    });
    brush.circle(kMiddle, 26).line(kSteel.dark, 6).line(kSteel.middle, 3.6f).line(kSteel.light, 1, 0.8f);
    brush.circle(kMiddle, 7.6f).shade(kSteel, 1.8f);
    brush.circle({47.6f, 57.4f}, 2).fill(0xffffff, 0.8f);
}

}  // namespace

Beast beastOf(int house) {
    // Indexed by the house's number, so the order counts: 5 gives the boar, while 3, 4 and 6 have
    // no beast. A number below 0 or from 8 on yields nullptr as well.
    constexpr Beast kBeasts[] = {stag, eagle, lion, nullptr, nullptr, boar, nullptr, wolf};
    return house >= 0 && house < static_cast<int>(std::size(kBeasts)) ? kBeasts[house] : nullptr;
}

void houseShield(Brush& brush, const Ink& side, Beast beast, float edge) {
    brush.curve({{50, 2}, {74, 10}, {94, 12}, {92, 52}, {74, 82}, {50, 98}, {26, 82}, {8, 52}, {6, 12}, {26, 10}})
        .shade(kGold, edge);
    // Shades the inner shield and leaves it as the chosen shape; the cross further down is clipped
    // to it.
    const auto field = [&](const Ink& ink) {
        brush
            .curve({{50, 13}, {70, 19}, {84, 21}, {82, 50}, {67, 75}, {50, 88}, {33, 75}, {18, 50}, {16, 21}, {30, 19}})
            .shade(ink, edge * 0.7f);
    };
    // With a beast, the field is plain cloth and the beast wears the side's ink. Without one, the
    // side's ink fills the field and a pale cross goes on it.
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
    // Compares addresses, not colours, so a copy of kCorvane would count as unknown. An unknown
    // ink gives -1, for which beastOf returns nullptr, and the shield gets the cross.
    const int number = &house == &kAmbrel ? 0 : &house == &kCorvane ? 1 : &house == &kSidrath ? 2 : -1;
    houseShield(brush, house, beastOf(number), edge);
}

void halfShield(Brush& brush, bool isLeft) {
    std::vector<Point> outline(kCrack.begin(), kCrack.end());
    // Two corners on one side close the crack to an area. The one at 90 comes first, which keeps
    // the outline from crossing itself as long as the crack ends at its lower point.
    outline.insert(outline.end(), {{isLeft ? 10.0f : 90.0f, 90}, {isLeft ? 10.0f : 90.0f, 30}});
    brush.polygon(outline).inside([&] { roundShield(brush); });
    brush.circle({50, 60}, 29).inside([&] { brush.path(kCrack).line(kWood.dark, 3).line(kThatch.light, 1.4f); });
}

void brokenShield(Brush& brush) {
    // Enlarges by 1.52 and centres: the round shield's middle at 50, 60 lands at 50, 49.2.
    brush.within({-26, -42, 152, 152}, [&] {
        brush.turned({40, 84}, -13, [&] { halfShield(brush, true); });
        brush.turned({60, 84}, 13, [&] { halfShield(brush, false); });
    });
}

void spear(Brush& brush) {
    brush.turned({50, 50}, 40, [&] {
        brush.box({46, 16, 8, 88}, 3).shade(kWood);
        brush.polygon({{50, -12}, {62, 14}, {54, 24}, {46, 24}, {38, 14}}).shade(kSilver);
        brush.curve({{46, 30}, {20, 34}, {28, 44}, {18, 54}, {46, 50}}).shade(kRuby, 2);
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
    brush.polygon({{24, 92}, {44, 56}, {56, 56}, {76, 92}, {66, 92}, {50, 66}, {34, 92}}).shade(kWood);
    // The arc spans 68 degrees to both sides of 270, the top. Its left end lies near 7, 49, where
    // the string starts.
    brush.arc({50, 66}, 46, 202, 338).line(kWood.dark, 10).line(kWood.light, 5);
    brush.path({{8, 50}, {50, 60}, {92, 50}}).line(kCloth.middle, 2.5f);
    brush.box({45, 6, 10, 66}, 3).shade(kWood);
    brush.polygon({{50, -2}, {58, 14}, {42, 14}}).shade(kSteel, 2);
}

void catapult(Brush& brush) {
    brush.polygon({{6, 74}, {94, 74}, {94, 64}, {6, 64}}).shade(kWood);
    brush.polygon({{34, 66}, {50, 28}, {58, 28}, {72, 66}, {62, 66}, {54, 44}, {44, 66}}).shade(kWood);
    brush.turned({52, 40}, -38, [&] {
        // Beam, spoon and stone share one turn, so they keep their places towards each other.
        brush.box({12, 36, 60, 8}, 3).shade(kWood);
        brush.curve({{2, 44}, {4, 30}, {20, 34}, {18, 48}}).shade(kLeather);
        brush.circle({11, 30}, 9).shade(kStone);
    });
    for (const float x : {22.0f, 78.0f}) {
        brush.circle({x, 80}, 15).shade(kWood);
        brush.circle({x, 80}, 5).shade(kIron, 2);
    }
}

void trap(Brush& brush) {
    // A pit in heaped earth, and the stakes that wait in it.
    brush.curve({{0, 66}, {10, 48}, {30, 42}, {50, 40}, {70, 42}, {90, 48}, {100, 66}, {90, 86}, {50, 98}, {10, 86}})
        .shade(kEarth, 3);
    brush.ellipse({50, 68}, 40, 20).fillDown(0x140c06, 0x3a2413).line(kEarth.dark, 3);
    const auto stake = [&](float x, float top, float bottom) {
        brush.polygon({{x - 8, bottom}, {x - 6.5f, top + 26}, {x, top}, {x + 6.5f, top + 26}, {x + 8, bottom}})
            .shade(kWood, 3);
        brush.polygon({{x - 6.5f, top + 26}, {x, top}, {x + 6.5f, top + 26}}).shade(kSilver, 2.5f);
    };
    // The two stakes at the back come first, so the three in front overlap them.
    for (const float x : {34.0f, 66.0f}) stake(x, 6, 66);
    for (const float x : {20.0f, 50.0f, 80.0f}) stake(x, x == 50 ? 14.0f : 20.0f, x == 50 ? 82.0f : 76.0f);
}

void cloak(Brush& brush) {
    brush.curve({{34, 12}, {66, 12}, {80, 40}, {92, 92}, {72, 86}, {50, 95}, {28, 86}, {8, 92}, {20, 40}}).shade(kRuby);
    for (const float x : {32.0f, 50.0f, 68.0f}) {
        // The folds spread downwards: the one that ends at 32 starts at 41.
        brush.path({{50 + (x - 50) * 0.5f, 30}, {x, 86}}).line(kRuby.dark, 3, 0.6f);
    }
    brush.curve({{26, 14}, {50, 4}, {74, 14}, {70, 26}, {50, 20}, {30, 26}}).shade(kCloth);
    brush.circle({50, 20}, 7).shade(kGold, 2);
}

void ring(Brush& brush) {
    brush.circle({50, 62}, 31).line(kGold.dark, 15).line(kGold.middle, 10).line(kGold.light, 3, 0.8f);
    // The stone reaches down to about 43 and so covers the ring's whole width at the top, from
    // 23.5 to 38.5.
    brush.within({28, 2, 44, 44}, [&] {
        brush.polygon({{30, 12}, {70, 12}, {92, 44}, {50, 94}, {8, 44}}).shade(kRuby, 5);
        brush.polygon({{30, 12}, {70, 12}, {62, 44}, {38, 44}}).fill(0xffffff, 0.5f);
    });
}

void horse(Brush& brush) {
    brush
        .curve({{22, 96},
                {30, 62},
                {28, 40},
                {44, 18},
                {56, 4},
                {60, 18},
                {78, 36},
                {92, 60},
                {84, 70},
                {70, 62},
                {58, 60},
                {68, 96}})
        .shade(kWood);
    brush.curve({{46, 14}, {28, 22}, {14, 50}, {12, 84}, {24, 76}, {28, 50}, {40, 30}}).shade(kCoal);
    brush.circle({62, 36}, 3.5f).fill(0x120a04);
    brush.path({{70, 62}, {62, 40}, {54, 18}}).line(kGold.dark, 5).line(kGold.light, 2.5f);
    brush.path({{66, 48}, {84, 50}}).line(kGold.dark, 5).line(kGold.light, 2.5f);
}

void banner(Brush& brush, const Ink& cloth) {
    brush.box({18, 2, 8, 96}, 3).shade(kWood);
    brush.circle({22, 4}, 6).shade(kGold, 2);
    brush.curve({{26, 12}, {52, 16}, {70, 8}, {94, 14}, {86, 34}, {94, 56}, {68, 52}, {48, 60}, {26, 54}}).shade(cloth);
    brush.star({58, 34}, 5, 14, 6).shade(kGold, 2);
}

}  // namespace emblem
