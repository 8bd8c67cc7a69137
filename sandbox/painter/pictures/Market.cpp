/*
 * Describes the pictures of a market as rows: a name, the function that paints it, a width and
 * height, and where needed an ink and a motif. Building the table paints nothing, since rows hold
 * painters to be called later with a brush and a subject. Stalls are drawn from back to front,
 * while the scales come from carvings that take a brush alone.
 */
#include <cmath>

#include "sandbox/painter/Grain.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// A merchant's stall, whose goods stand in its upper left, below an awning in the row's colour.
void stall(Brush& brush, const Subject& subject) {
    constexpr float kAwning = 24;
    constexpr float kHem = 11;
    constexpr float kCounter = 16;
    constexpr float kPost = 9;
    const float w = brush.width();
    const float h = brush.height();
    brush.box({4, 8, w - 8, h - 12}).fillDown(kPaper.light, kPaper.middle).lay(grain::parchment(), 0.06f);
    // Fixed measures, not shares of the size, keep this glow at the upper left in a stall 740 wide
    // and a booth 364 wide alike.
    brush.inside([&] { brush.circle({90, 112}, 165).fillOut(kHoney.middle, kHoney.light, 0.9f, 0); });
    surface::plank(brush, {2, h - kCounter - 2, w - 4, kCounter});
    for (const float x : {3.0f, w - kPost - 3}) brush.box({x, 10, kPost, h - 14}).shade(kWood, 1.2f);
    brush.box({4, kAwning, w - 8, 40}).fillAlong({0, kAwning}, 0, {0, kAwning + 40}, 0, 0.2f, 0);
    // Twice a whole number plus one is odd, so both outer stripes have an even index and wear the
    // row's colour. A width of 740 gives 2 * 8 + 1 = 17 stripes of about 43, and 364 gives 9 of
    // about 40.
    const int stripes = 2 * static_cast<int>(std::lround(w / 98)) + 1;
    const float wide = (w - 2) / static_cast<float>(stripes);
    for (int i = 0; i < stripes; ++i) {
        const float x = 1 + wide * static_cast<float>(i);
        const Ink& cloth = i % 2 == 0 ? inkOf(subject, kRuby) : kCloth;
        // Gathered, the straight cloth and its round hem share one fill, so no seam shows where
        // they overlap.
        brush
            .gather([&] {
                brush.box({x, 2, wide, kAwning});
                brush.ellipse({x + wide / 2, kAwning + 2}, wide / 2, kHem);
            })
            .fillDown(cloth.light, mixed(cloth.middle, cloth.dark, 0.2f));
        brush.bend({{x, kAwning + 2}, {x + wide / 2, kAwning + 2 + kHem}, {x + wide, kAwning + 2}})
            .line(cloth.dark, 1.6f, 0.8f);
    }
    brush.box({1, 1, w - 2, 5}, 2).shade(kWood, 1);
}

/// As large as the picture.
template <void (*Thing)(Brush&)>
void whole(Brush& brush, const Subject&) {
    // Drops the subject, so that a carving fits the signature of the other painters.
    Thing(brush);
}

}  // namespace

Rows market() {
    return {
        {"tishiwenzidi", row, 740, 96, &kPaper},
        {"vista/grain_stall", stall, 740, 176, &kEmerald},
        {"vista/iron_stall", stall, 740, 176, &kSapphire},
        {"vista/grain_booth", stall, 364, 380, &kEmerald},
        {"vista/iron_booth", stall, 364, 380, &kSapphire},
        {"market/grain", icon, 200, 200, nullptr, carving::sacks},
        {"market/iron", icon, 200, 200, nullptr, carving::ingots},
        {"scales/post", whole<carving::scalesPost>, 240, 390},
        {"scales/beam", whole<carving::scalesBeam>, 480, 90},
        {"scales/coins", whole<carving::panOfCoins>, 230, 238},
        {"scales/grain", whole<carving::panOfGrain>, 230, 238},
        {"scales/iron", whole<carving::panOfIron>, 230, 238},
    };
}

}  // namespace table
