/*
 * Paints animals from layered shapes in a square of 100 units. Later shapes cover earlier ones, so
 * the order of calls is the order of depth: what lies behind comes first, and the ends of limbs
 * vanish under the body or head painted after them. Parts that come in pairs are either a lambda,
 * painted once plainly and once mirrored at 50, the middle, or a loop over both positions. Moving
 * a shape means checking what it was hiding.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace emblem {

void eagle(Brush& brush) {
    const auto wing = [&] {
        brush
            .curve({{46, 40},
                    {30, 20},
                    {10, 8},
                    {4, 26},
                    {10, 46},
                    {8, 54},
                    {16, 62},
                    {18, 72},
                    {28, 72},
                    {34, 80},
                    {46, 66}})
            .shade(kGold, 2.5f);
        for (const Point tip : {Point{12, 48}, Point{18, 62}, Point{29, 70}}) {
            // The three lines meet at 42, 44, where the body painted later covers their ends.
            brush.path({tip, {42, 44}}).line(kGold.dark, 2, 0.6f);
        }
    };
    wing();
    brush.mirrored(50, wing);
    brush.polygon({{42, 70}, {58, 70}, {64, 96}, {50, 90}, {36, 96}}).shade(kGold, 2.5f);
    brush.curve({{50, 26}, {62, 42}, {60, 72}, {50, 82}, {40, 72}, {38, 42}}).shade(kGold, 2.5f);
    // The head looks to the right, so it is painted once and stays outside the mirrored part.
    brush.curve({{44, 32}, {42, 14}, {54, 8}, {62, 16}, {74, 20}, {62, 26}, {58, 34}}).shade(kGold, 2.5f);
    brush.circle({56, 17}, 2.5f).fill(0x1c0d04);
}

void lion(Brush& brush) {
    // The mane comes first, so that just its rim shows around the face.
    brush.star({50, 50}, 16, 48, 37).shade(kBronze, 3);
    brush.curve({{50, 20}, {72, 28}, {74, 52}, {62, 78}, {50, 84}, {38, 78}, {26, 52}, {28, 28}}).shade(kGold, 2.5f);
    for (const float x : {38.0f, 62.0f}) {
        brush.ellipse({x, 46}, 5, 4).fill(0x1c0d04);
        // Both brows fall towards the nose: the left from 38 to 41 at its inner end, the right
        // from 36 at its outer end to 38.
        brush.path({{x - 7, 38}, {x + 7, x < 50 ? 41.0f : 36.0f}}).line(kGold.dark, 3);
    }
    brush.polygon({{42, 58}, {58, 58}, {50, 67}}).fill(0x3a1a0a);
    brush.path({{50, 66}, {50, 73}, {42, 77}}).line(0x3a1a0a, 2.5f);
    brush.path({{50, 73}, {58, 77}}).line(0x3a1a0a, 2.5f);
}

void stag(Brush& brush) {
    const auto antler = [&] {
        // The wide dark line below leaves a rim around the narrow light one: 8 and 4 make 2 on
        // each side.
        brush.path({{44, 44}, {32, 30}, {26, 4}}).line(kGold.dark, 8).line(kGold.light, 4);
        brush.path({{32, 30}, {12, 24}, {8, 8}}).line(kGold.dark, 7).line(kGold.light, 3.5f);
        brush.path({{29, 18}, {40, 6}}).line(kGold.dark, 6).line(kGold.light, 3);
    };
    antler();
    brush.mirrored(50, antler);
    for (const float side : {-1.0f, 1.0f}) {
        // For side -1 the ear runs from 38 out to 18, for 1 from 62 to 82. The head covers the
        // inner ends.
        brush.curve({{50 + side * 12, 46}, {50 + side * 32, 40}, {50 + side * 24, 54}}).shade(kGold, 2.5f);
    }
    brush.curve({{50, 38}, {64, 44}, {64, 62}, {57, 88}, {50, 94}, {43, 88}, {36, 62}, {36, 44}}).shade(kGold, 2.5f);
    for (const float x : {42.0f, 58.0f}) brush.ellipse({x, 57}, 3, 4).fill(0x1c0d04);
    brush.ellipse({50, 86}, 6, 4.5f).fill(0x3a1a0a);
}

void mammoth(Brush& brush) {
    brush.ellipse({50, 92}, 44, 7).fill(0, 0.3f);
    // The legs precede the body, whose lower edge hides their tops.
    for (const float x : {30.0f, 44.0f, 70.0f, 82.0f}) brush.box({x, 62, 11, 30}, 4).shade(kLeather);
    brush.curve({{24, 40}, {36, 22}, {60, 18}, {84, 28}, {94, 52}, {92, 76}, {74, 74}, {50, 80}, {30, 72}})
        .shade(kWood, 3);
    for (const float x : steps(34, 90, 9)) brush.path({{x, 70}, {x - 3, 82}}).line(kWood.dark, 4);
    brush.curve({{16, 34}, {26, 16}, {42, 20}, {48, 44}, {36, 62}, {20, 56}}).shade(kWood, 3);
    brush.path({{20, 50}, {12, 70}, {18, 86}}).line(kWood.dark, 12).line(kWood.middle, 8);
    // Painted after the trunk, so the tusk crosses in front of it.
    brush.path({{28, 56}, {20, 76}, {4, 72}, {0, 58}}).line(kCloth.dark, 8).line(kCloth.light, 5);
    brush.curve({{38, 30}, {52, 34}, {48, 50}, {38, 46}}).shade(kLeather, 2);
    brush.circle({27, 37}, 2.8f).fill(0xffd23a).line(0x1c0d04, 1.5f);
}

void dragon(Brush& brush) {
    constexpr Ink kScales{0x9ed39a, 0x3f7f56, 0x12301f};
    // The neck runs down to 108, past the square, so no lower outline shows within it.
    brush.curve({{30, 108}, {22, 78}, {30, 52}, {46, 30}, {66, 36}, {62, 62}, {72, 84}, {84, 108}})
        .shade(kScales, 2.5f);
    // Shares three points with the neck's right edge, so that both edges meet.
    brush.curve({{62, 62}, {56, 70}, {60, 88}, {68, 108}, {84, 108}, {72, 84}}).shade(kThatch, 2);
    for (const Point at : {Point{22, 84}, Point{23, 66}, Point{32, 47}}) {
        brush.polygon({{at.x + 4, at.y - 9}, {at.x - 13, at.y - 4}, {at.x + 1, at.y + 9}}).shade(kRuby, 2);
    }
    brush.curve({{44, 30}, {30, 18}, {14, 18}, {4, 4}, {22, 6}, {42, 12}, {54, 22}}).shade(kThatch, 2);
    brush.curve({{66, 52}, {82, 56}, {94, 62}, {84, 70}, {62, 66}, {48, 56}}).shade(kScales, 2.4f);
    // These teeth stand on the lower jaw, and the head painted next covers their tips. The upper
    // ones follow after the head and hang down in front.
    for (const float x : {70.0f, 78.0f, 86.0f}) brush.polygon({{x, 60}, {x + 3.4f, 50}, {x + 6, 61}}).fill(0xffffff);
    brush.curve({{36, 34}, {46, 20}, {62, 20}, {76, 32}, {94, 38}, {100, 48}, {92, 55}, {72, 54}, {56, 58}, {40, 54}})
        .shade(kScales, 2.5f);
    for (const float x : {68.0f, 77.0f, 86.0f}) brush.polygon({{x, 53}, {x + 3, 62}, {x + 6, 53}}).fill(0xffffff);
    brush.polygon({{56, 33}, {70, 38}, {60, 43}}).fill(0xffd23a).line(kScales.dark, 2);
    brush.path({{63, 35}, {63, 42}}).line(0x140a04, 2);
    brush.path({{52, 30}, {72, 37}}).line(kScales.dark, 3.4f);
    brush.circle({93, 44}, 2).fill(kScales.dark);
    // The scar that gave him his name.
    brush.path({{34, 68}, {52, 82}}).line(0x8f2a22, 3);
    // Both short strokes have their middle on the long one.
    brush.path({{38, 77}, {44, 70}}).line(0x8f2a22, 2);
    brush.path({{43, 81}, {49, 74}}).line(0x8f2a22, 2);
}

}  // namespace emblem
