/*
 * Draws what goes over a finished map: dotted seaways, ships, clouds with their shadows, and a
 * compass. SevenSeas lays them down in that order, so clouds may cover ships, while the compass
 * stays on top. Places are units of the map of seven lands; ship takes any place and serves other
 * pictures too.
 */
#include "sandbox/painter/land/SevenSeas.h"

#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// Where ships sail from one land to the next.
void seaways(Brush& brush) {
    // Several ends are also ends of roads in the table of lands, such as (880, 520) and (1580,
    // 600), so they have to move together.
    const Line ways[] = {{{880, 520}, {930, 600}, {890, 700}},    {{1580, 600}, {1640, 560}, {1650, 420}, {1620, 330}},
                         {{930, 170}, {990, 110}, {1060, 95}},    {{1310, 95}, {1380, 90}, {1400, 125}},
                         {{1760, 195}, {1750, 140}, {1800, 125}}, {{300, 760}, {330, 720}, {300, 695}},
                         {{680, 850}, {640, 820}, {600, 800}},    {{1420, 800}, {1490, 850}, {1570, 850}}};
    for (const Line& way : ways) {
        const Line points = soften(way);
        // Far from all ways, so the first point of each passes the test below and gets a dot.
        Point last{-100, -100};
        for (const Point at : points) {
            if ((at - last).length() < 13) continue;
            last = at;
            brush.circle(at, 2.6f).fill(0xfff4d0, 0.85f);
        }
    }
}

/// Clouds drift between the viewer and the sea, which they darken.
void clouds(Brush& brush) {
    struct Cloud {
        Point at;
        float size;
    };
    constexpr Cloud kClouds[] = {{{40, 80}, 1.3f},    {{960, 20}, 1},     {{30, 560}, 0.9f},    {{930, 960}, 1.2f},
                                 {{470, 1000}, 1.1f}, {{1600, 40}, 1.2f}, {{1480, 1000}, 1.3f}, {{2290, 560}, 1.2f},
                                 {{2270, 960}, 1.4f}, {{2130, 30}, 1}};
    constexpr std::tuple<float, float, float> kPuffs[] = {{-88, 8, 30}, {-50, -8, 42}, {-4, -22, 52}, {46, -8, 44},
                                                          {88, 8, 30},  {10, 10, 44},  {-40, 14, 34}, {52, 16, 32}};
    for (const auto& [at, size] : kClouds) {
        // The box reaches further right and down than left and up, because the shadow lies 50 to
        // the right and 70 below.
        if (!brush.reaches({at.x - 240, at.y - 140, 560, 380})) continue;
        // Share shrinks the puffs but leaves their places, so a small one breaks the cloud into
        // separate lumps of light.
        const auto puffs = [&, at = at, size = size](Point shift, float share) {
            brush.gather([&] {
                for (const auto& [x, y, radius] : kPuffs)
                    brush.ellipse(at + Point{x, y} * size + shift, radius * size * share,
                                  radius * size * share * 0.72f);
            });
        };
        brush.soft(20, [&] {
            puffs({50, 70}, 1);
            brush.fill(0x04143c, 0.3f);
        });
        // From dark to light, each layer smaller and further up to the left than the one before.
        brush.soft(6, [&] {
            puffs({4, 8}, 1);
            brush.fill(0x8cb4dc, 0.7f);
            puffs({-3, -6}, 0.86f);
            brush.fill(0xe8f4ff, 0.85f);
            puffs({-8, -14}, 0.5f);
            brush.fill(0xffffff, 0.8f);
        });
    }
}

void compass(Brush& brush, Point middle) {
    brush.circle(middle, 46).line(0xfff0c4, 2, 0.7f);
    brush.star(middle, 4, 40, 8, 45).fill(0xfff0c4, 0.5f);
    brush.star(middle, 4, 58, 10).shade(kGold, 1.5f);
    brush.text("N", {middle.x, middle.y - 72}, 22, 30, kParchment);
}

}  // namespace

void ship(Brush& brush, Point at) {
    // The offsets of 24 and 40 out of 48 put the given point at about (50, 83) of the picture, low
    // in the hull.
    brush.within({at.x - 24, at.y - 40, 48, 48}, [&] {
        brush.ellipse({52, 88}, 46, 7).fill(0xffffff, 0.45f);
        brush.path({{50, 74}, {50, 8}}).line(kWood.dark, 4);
        brush.curve({{46, 14}, {46, 14}, {18, 38}, {16, 62}, {16, 62}, {46, 60}, {46, 60}}).shade(kCloth, 2.5f);
        brush.curve({{54, 18}, {54, 18}, {78, 40}, {84, 62}, {84, 62}, {54, 60}, {54, 60}}).shade(kParchment, 2.5f);
        brush.polygon({{50, 8}, {50, 0}, {66, 4}}).fill(kRuby.middle);
        brush.curve({{8, 68}, {8, 68}, {50, 74}, {94, 66}, {94, 66}, {80, 88}, {24, 88}}).shade(kWood, 3);
    });
}

void sevenSeas(Brush& brush) {
    seaways(brush);
    for (const Point at : {Point{995, 140}, Point{70, 690}, Point{905, 590}, Point{1500, 880}, Point{1625, 120}})
        ship(brush, at);
    clouds(brush);
    compass(brush, {2215, 120});
}

}  // namespace scenery
