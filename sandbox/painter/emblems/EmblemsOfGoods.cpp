/*
 * Paints goods, tokens and cards as flat layers, from the back to the front. The two cards share
 * charter, which draws the parchment, rods, ribbon and seal in the inks it is given; the cards
 * then set small emblems on top with within. That works because gem is written for the full square
 * and can be shrunk into any box. Light and thickness are painted as further shapes over or under
 * the main one.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

void facet(Brush& brush, std::initializer_list<Point> corners, uint32_t color, float opacity) {
    brush.polygon(corners).fill(color, opacity);
}

/// The crown's promise, between rods, with a seal on a ribbon.
void charter(Brush& brush, const Ink& rods, const Ink& ribbon, const Ink& wax) {
    brush.polygon({{20, 14}, {80, 14}, {78, 50}, {80, 84}, {20, 84}, {22, 50}}).shade(kParchment, 2);
    brush.polygon({{27, 22}, {73, 22}, {72, 50}, {73, 76}, {27, 76}, {28, 50}}).line(rods.middle, 1.6f, 0.8f);
    // The last line stops at x 52 and not at 67, because the seal around (72, 68) reaches 18 units
    // out, to x 54, and would cover its end.
    for (const float y : {50.0f, 58.0f, 66.0f})
        brush.path({{33, y}, {y < 60 ? 67.0f : 52.0f, y}}).line(kWood.dark, 2, 0.55f);
    // The rods are centred on y 12 and 86 and reach 7 units either way. They thus cover the
    // parchment's edges at 14 and 84, and have to follow it.
    for (const float y : {12.0f, 86.0f}) {
        brush.box({13, y - 7, 74, 14}, 6).shade(rods, 2);
        for (const float x : {10.0f, 90.0f}) brush.circle({x, y}, 6).shade(kGold, 2);
    }
    brush.polygon({{62, 70}, {72, 74}, {68, 100}, {62, 94}, {55, 98}}).shade(ribbon, 2);
    brush.polygon({{82, 70}, {72, 74}, {78, 100}, {83, 94}, {91, 97}}).shade(ribbon, 2);
    brush.star({72, 68}, 12, 18, 15.5f).shade(wax, 2);
    brush.circle({72, 68}, 11).line(wax.dark, 1.5f, 0.8f);
}

}  // namespace

void coin(Brush& brush) {
    constexpr Ink kMinted{0xfff4a8, 0xffc41e, 0x7c4304};
    // A smaller disc, moved 8 to the right and 10 down, looks out from behind the front one and
    // gives the coin its thickness.
    brush.circle({55, 57}, 38).shade(kMinted);
    brush.circle({47, 47}, 41).shade(kMinted);
    // A raised edge, and light that runs across.
    brush.circle({47, 47}, 31).fillAlong({66, 72}, 0xffe05a, {28, 24}, 0xf09a08);
    brush.inside([&] {
        brush.polygon({{30, 8}, {46, 8}, {24, 90}, {8, 90}}).fill(0xffffff, 0.3f);
        brush.polygon({{56, 8}, {62, 8}, {40, 90}, {34, 90}}).fill(0xffffff, 0.25f);
    });
    brush.line(kMinted.dark, 2, 0.8f);
    brush.star({47, 47}, 5, 24, 11).shade(kMinted, 2);
    brush.sweep({{12, 56}, {11, 36}, {24, 18}, {41, 10}}, 4).fill(0xffffff, 0.9f);
}

void grain(Brush& brush) {
    // The ears lean around their common foot at (50, 92). The upright one comes last in the list
    // so that it stands in front of the other two.
    for (const float lean : {-28.0f, 28.0f, 0.0f}) {
        brush.turned({50, 92}, lean, [&] {
            brush.path({{50, 92}, {50, 30}}).line(kGold.dark, 5).line(kGold.middle, 2.5f);
            for (const float y : steps(22, 62, 11)) {
                // The side is a sign that mirrors both the grain's distance from the stalk and its
                // tilt. With rows at 22, 33, 44 and 55 that makes eight grains, and the one at the
                // tip is painted after them.
                for (const float side : {-1.0f, 1.0f}) {
                    brush.turned({50 + side * 7, y + 6}, side * 28, [&] {
                        brush.ellipse({50 + side * 7, y + 6}, 5, 9).shade(kGold, 1.8f);
                    });
                }
            }
            brush.ellipse({50, 15}, 5, 10).shade(kGold, 1.8f);
        });
    }
    brush.box({36, 66, 28, 9}, 4).shade(kRuby, 2);
}

void ingot(Brush& brush) {
    // A point is the upper left corner of a bar's frame, 56 wide and 30 high. The lower two
    // overlap from x 40 to 60, where the second covers the first, and the third rests centred
    // between them at 22.
    for (const Point at : {Point{4, 52}, Point{40, 52}, Point{22, 20}}) {
        brush.polygon({{at.x + 10, at.y}, {at.x + 46, at.y}, {at.x + 56, at.y + 30}, {at.x, at.y + 30}}).shade(kSteel);
        brush.polygon({{at.x + 14, at.y + 4}, {at.x + 42, at.y + 4}, {at.x + 44, at.y + 11}, {at.x + 12, at.y + 11}})
            .fill(0xffffff, 0.75f);
        brush.polygon({{at.x + 47, at.y + 3}, {at.x + 54, at.y + 27}, {at.x + 42, at.y + 27}, {at.x + 44, at.y + 11}})
            .fill(kSteel.dark, 0.3f);
        brush.polygon({{at.x + 12, at.y + 13}, {at.x + 19, at.y + 13}, {at.x + 15, at.y + 26}, {at.x + 8, at.y + 26}})
            .fill(0xffffff, 0.4f);
    }
}

void gem(Brush& brush) {
    brush.polygon({{26, 14}, {74, 14}, {98, 42}, {50, 95}, {2, 42}}).shade(kTurquoise, 4);
    // The facets share the line at y 42, and the lower three meet at (50, 93). They go from pale
    // on the left to dark on the right, and being slightly transparent they let the shading
    // beneath show.
    facet(brush, {{26, 14}, {35, 42}, {3, 42}}, 0xd4ffff, 0.9f);
    facet(brush, {{26, 15}, {74, 15}, {65, 42}, {35, 42}}, 0x8af6f6, 0.9f);
    facet(brush, {{74, 15}, {96, 42}, {65, 42}}, 0x1fb0c6, 0.9f);
    facet(brush, {{4, 42}, {35, 42}, {50, 93}}, 0x5ee8ec, 0.85f);
    facet(brush, {{35, 42}, {65, 42}, {50, 93}}, 0x22c0d0, 0.85f);
    facet(brush, {{65, 42}, {96, 42}, {50, 93}}, 0x0a6f8e, 0.85f);
    // The cut's edges catch the light.
    brush.path({{4, 42}, {96, 42}}).line(0xffffff, 2, 0.85f);
    brush.path({{26, 15}, {35, 42}, {50, 93}, {65, 42}, {74, 15}}).line(0xffffff, 2, 0.85f);
    facet(brush, {{22, 2}, {25, 13}, {36, 16}, {25, 19}, {22, 30}, {19, 19}, {8, 16}, {19, 13}}, 0xffffff, 1);
}

void hourglass(Brush& brush) {
    brush
        .curve({{26, 18},
                {50, 16},
                {74, 18},
                {70, 36},
                {54, 50},
                {70, 64},
                {74, 82},
                {50, 84},
                {26, 82},
                {30, 64},
                {46, 50},
                {30, 36}})
        .fillDown(0xe8f6ff, 0xa8c8dc, 0.9f)
        .line(kSteel.dark, 3);
    brush.curve({{33, 34}, {67, 34}, {52, 48}, {48, 48}}).shade(kAmber, 0);
    brush.curve({{30, 80}, {38, 68}, {50, 62}, {62, 68}, {70, 80}}).shade(kAmber, 0);
    for (const float y : {8.0f, 80.0f}) brush.box({16, y, 68, 12}, 4).shade(kGold);
}

void potion(Brush& brush) {
    brush.curve({{42, 26}, {40, 44}, {20, 62}, {20, 84}, {40, 94}, {60, 94}, {80, 84}, {80, 62}, {60, 44}, {58, 26}})
        .fillDown(0xe8f6ff, 0xa8c8dc, 0.85f);
    brush.curve({{22, 68}, {50, 64}, {78, 68}, {78, 82}, {60, 92}, {40, 92}, {22, 82}}).shade(kEmerald, 0);
    // The same outline as the glass above, now only as a line, so that it lies over the liquid's
    // edge. Change the points in both places or the line will leave the glass.
    brush.curve({{42, 26}, {40, 44}, {20, 62}, {20, 84}, {40, 94}, {60, 94}, {80, 84}, {80, 62}, {60, 44}, {58, 26}})
        .line(kSteel.dark, 3);
    brush.box({38, 8, 24, 18}, 3).shade(kWood);
    brush.ellipse({34, 70}, 4, 9).fill(0xffffff, 0.6f);
}

void openLetter(Brush& brush) {
    brush.polygon({{8, 32}, {50, 4}, {92, 32}}).shade(kParchment);
    brush.box({18, 18, 64, 44}, 2).shade(kCloth, 2);
    for (const float y : {28.0f, 37.0f, 46.0f}) brush.path({{28, y}, {72, y}}).line(kWood.dark, 2, 0.5f);
    // The front's notch dips to (50, 64), so the sheet, which ends at y 62, is tucked in at its
    // lower corners. At x 28 the notch is at about y 47, just below the last written line at 46.
    brush.polygon({{8, 32}, {50, 64}, {92, 32}, {92, 82}, {8, 82}}).shade(kParchment);
}

void card(Brush& brush) {
    charter(brush, kAmethyst, kAmethyst, kGold);
    brush.within({39, 22, 22, 22}, [&] { gem(brush); });
    brush.star({72, 68}, 5, 8, 3.6f).shade(kAmber, 1);
}
void goldCard(Brush& brush) {
    charter(brush, kGold, kGold, kAmethyst);
    brush.within({36, 18, 28, 28}, [&] { crown(brush); });
    // The box is centred on (72, 68), the middle of charter's seal, and must move with it.
    brush.within({62, 58, 20, 20}, [&] { gem(brush); });
}

void feather(Brush& brush) {
    brush.curve({{86, 8}, {52, 14}, {26, 44}, {24, 72}, {50, 66}, {78, 40}}).shade(kCloth);
    brush.path({{84, 10}, {40, 56}, {12, 94}}).line(kWood.dark, 3.5f);
    for (const float shift : {0.0f, 14.0f, 28.0f}) {
        brush.path({{66 - shift, 30 + shift}, {54 - shift, 26 + shift * 1.2f}}).line(kCloth.dark, 2);
    }
}

}  // namespace emblem
