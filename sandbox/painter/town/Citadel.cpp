/*
 * Draws a citadel and a crag, each as a diorama of its own that is scaled by width / 100 and stood
 * at a given foot. The citadel is stacked from below: a wide ward, a smaller one on top of it,
 * then the hall and the towers. Its heights are plain numbers, so a change to one layer has to be
 * carried into those above it.
 */
#include <cmath>
#include <tuple>

#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Panorama.h"

using namespace architecture;

namespace panorama {

namespace {

/// A slender tower of its lord's colours.
struct Spire {
    Place foot;
    float thick;
    float high;
    bool hasFlag = false;
};

void raiseAll(const Plot& plot, std::initializer_list<Spire> spires, const Matter& roofs, const Ink& flags) {
    for (const auto& [foot, thick, high, hasFlag] : spires) {
        plot.spire(foot, thick, high, roofs);
        // The 4 * thick leaves room for the roof above the walls: a spire 24 high and 3.8 thick
        // has its flag at 42.2 over its foot.
        if (hasFlag) plot.flag(foot + Place{0, 0, high + 4 * thick + 3}, 9, flags);
    }
}

/// Four walls with teeth, which stand on their rock.
void ward(const Plot& plot, Place foot, Place size) {
    plot.block(foot, size, kGranite);
    const Place top = foot + Place{0, 0, size.up};
    const float x = size.x / 2 - 1.2f;
    const float near = size.near / 2 - 1.2f;
    // One pass sets two facing walls of each pair, so all four get teeth, 1.2 inside their faces.
    for (const float side : {-1.0f, 1.0f}) {
        plot.parapet(top + Place{-x, side * near, 0}, top + Place{x, side * near, 0}, 2.6f, kGranite);
        plot.parapet(top + Place{side * x, -near, 0}, top + Place{side * x, near, 0}, 2.6f, kGranite);
    }
}

/// Broken off on all sides: the blocks lean on one another, those farther out are lower.
void cliffs(diorama::Diorama& art, float radius, float high) {
    constexpr Matter kRock{{0xf0cdb0, 0xa88478, 0x43344e}, Kind::Rock};
    Dice dice(4);
    for (const auto& [out, tall, count] : {std::tuple{0.4f, 1.0f, 9},
                                           {0.68f, 1.0f, 17},
                                           {0.88f, 0.94f, 25},
                                           {1.02f, 0.7f, 29},
                                           {1.12f, 0.45f, 29},
                                           {1.22f, 0.2f, 31}}) {
        // The captures make plain copies of the structured bindings for use inside the lambda.
        diorama::ring(count, [&, share = tall, reach = out](int, float turn) {
            const float wide = radius * dice.between(0.2f, 0.36f);
            const Place foot = diorama::around(turn, radius * reach * dice.between(0.94f, 1.05f), 0, 0.8f);
            // The two inner rings keep their full height and form a level crown. The others lose
            // up to a fifth, so the outermost ends between 0.16 and 0.2 of high.
            const float top = high * share * (share < 0.99f ? dice.between(0.8f, 1) : 1);
            art.block(foot, {wide, wide, top}, kRock, dice.between(0, 90), dice.between(0.6f, 0.9f),
                      dice.between(0.6f, 0.9f));
        });
    }
}

}  // namespace

void rock(Brush& brush, Point foot, float width, float high) {
    diorama::Diorama art;
    art.lookDown(15);
    // Dividing by the scale used below makes the height come out as asked: 20 at a width of 50 is
    // 40 in the model, then halved. The width must not be zero.
    cliffs(art, 38, 100 * high / width);
    stand(brush, art, width / 100, foot);
}

/// It stands higher than we do.
constexpr float kFar = 220;
constexpr Point kHorizon{0, 14};

void citadel(Brush& brush, Point foot, float width, const Ink& roofs, const Ink& flags, uint32_t snow) {
    const Matter tiles = roofsOf(roofs);
    diorama::Diorama art(snow);
    art.standBefore(kFar, kHorizon);
    const Plot plot(art, kGranite);
    // The lower ward, its gate and its towers.
    ward(plot, {}, {62, 50, 12});
    // The gate is midway between the two slim spires at -12 and 4.
    plot.door({-4, 25, 0}, Side::Long, {8, 6.6f});
    raiseAll(plot,
             {{{-31, 25, 0}, 3.8f, 24, true},
              {{31, 25, 0}, 4.4f, 22},
              {{31, -25, 0}, 3.6f, 30, true},
              {{-31, -25, 0}, 3.4f, 32},
              {{-12, 26, 0}, 2.8f, 18},
              {{4, 26, 0}, 2.8f, 18},
              {{31, 0, 0}, 3, 18}},
             tiles, flags);
    // The upper one carries the lord's halls.
    ward(plot, {1, -4, 12}, {42, 32, 11});
    // Its foot is the upper ward's top, 12 + 11.
    const Hall hall{{7, -3, 23}, {25, 14, 14}, 13};
    plot.raise(hall, kGranite, tiles);
    plot.windows(hall, Side::Long, {-8, -2.6f, 2.8f, 8.2f}, 5, {2, 4.4f});
    plot.windows(hall, Side::Gable, {-3.6f, 0, 3.6f}, 5, {1.8f, 4.4f});
    // Towers at 20 are sunk 3 into the upper ward, so no gap shows below them. The two at 12 stand
    // on the lower ward, at the near corners of the upper one.
    raiseAll(plot,
             {{{-10, -9, 20}, 5, 54, true},
              {{-4, -14, 20}, 3, 44},
              {{-16.4f, -8, 20}, 2.6f, 34},
              {{20, -16, 20}, 3.6f, 42, true},
              {{13, -17, 20}, 2.4f, 33},
              {{-19, 11, 12}, 3.2f, 30},
              {{21, 11, 12}, 3.2f, 22}},
             tiles, flags);
    stand(brush, art, width / 100, foot);
}

}  // namespace panorama
