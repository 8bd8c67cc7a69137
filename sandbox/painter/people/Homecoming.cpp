/*
 * Paints the country through which the winners come home, and apart from it the cart that they
 * bring. The road's picture is laid from the back to the front: sky and mountains, meadow, grass,
 * cottages and at last the road itself, cut out by a curve. The cart is a small sculpture in which
 * the horse and what it draws share one place on the ground.
 */
#include "sandbox/painter/people/Homecoming.h"

#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;

namespace homecoming {

namespace {

/// At noon.
void sky(Brush& brush) {
    // The sky goes down to 470, below the meadow's upper edge at 440 to 462, so that no gap opens
    // between them.
    constexpr float kHorizon = 470;
    constexpr Point kSun{200, 120};
    constexpr uint32_t kSunlight = 0xfffce8;
    constexpr uint32_t kAir = 0xc8e8f8;
    brush.box({0, 0, panorama::kWidth, kHorizon}).fillDown(0x2f78d0, kAir);
    light::glow(brush, kSun, 420, kSunlight, 0.55f);
    brush.circle(kSun, 46).fillOut(0xffffff, kSunlight);
    // Fixed seeds, 71 to 73 for the three clouds, keep their shapes the same each time.
    unsigned seed = 70;
    for (const auto& [foot, size] :
         {std::pair{Point{400, 170}, 130.0f}, {Point{700, 130}, 190.0f}, {Point{50, 300}, 130.0f}})
        panorama::cloud(brush, kSun, ++seed, foot, size, {0xffffff, 0xa8c0e4});
    panorama::range(brush, kSun,
                    {.peaks = {{-20, 400}, {80, 350}, {190, 420}, {320, 330}, {460, 400}, {640, 310}, {790, 390}},
                     .foot = kHorizon,
                     .light = {0xf0f4ff, 0x8aa8cc},
                     .air = kAir});
}

void cottages(Brush& brush) {
    // From the farthest to the nearest, as later ones cover earlier ones. The foot lies at the
    // middle of the width and 0.92 down the square: {262, 474} with 110 starts at {207, 372.8}.
    for (const auto& [foot, size] : {std::pair{Point{262, 474}, 110.0f},
                                     {Point{706, 482}, 150.0f},
                                     {Point{178, 492}, 150.0f},
                                     {Point{84, 516}, 180.0f}})
        brush.within({foot.x - size / 2, foot.y - 0.92f * size, size, size},
                     [&, at = foot] { building::cottageFromBelow(brush, static_cast<int>(at.x), at.x > 400); });
}

}  // namespace

void road(Brush& brush) {
    sky(brush);
    panorama::meadow(brush, {{{0, 452}, {200, 462}, {420, 446}, {768, 440}}, 0xc4dc7c, 0x4c8c38, 420});
    constexpr Ink kGrass{0xd8ec98, 0x78b04c, 0x3c702c};
    // Feet and wheels have left little of the snow on it.
    const Ink sand = brush.isWinter() ? Ink{0xf8f6f8, 0xc8c4cc, 0x807c90} : Ink{0xfff0c8, 0xd4b07c, 0x84603a};
    turf::lay(brush, {0, 480, panorama::kWidth, 544}, {.horizon = 430, .ink = kGrass, .groups = 44});
    cottages(brush);
    // The curve runs out of the picture at its sides and below 1024, so that only the road's two
    // edges are seen.
    brush
        .curve({{470, 520},
                {580, 520},
                {680, 600},
                {800, 700},
                {900, 1060},
                {-300, 1060},
                {-260, 720},
                {60, 620},
                {330, 570},
                {450, 540}})
        .inside([&] {
            // Starts at 500, above the curve's top at 520, and so fills the road up to its far
            // end.
            panorama::meadow(brush, {{{0, 500}, {768, 500}},
                                     mixed(sand.light, sand.middle, 0.3f),
                                     mixed(sand.middle, sand.dark, 0.3f),
                                     360});
            turf::lay(brush, {0, 550, panorama::kWidth, 474}, {.horizon = 500, .ink = sand, .kind = turf::Kind::Sand});
        });
}

void cart(Brush& brush, int soldier, carving::Load load) {
    constexpr float kScale = 0.41f;
    constexpr Point kHorsesFeet{115, 90};
    brush.keepPlain();
    brush.soft(3, [&] { brush.ellipse({84, 91}, 74, 6).fill(0x06040e, 0.5f); });
    sculpture::Sculpture things;
    // Tilted first and turned within that tilt, so the ground leans the same way wherever the
    // horse is heading.
    const sculpture::Place ground = sculpture::Place().at({}, {.nod = 9}).at({}, {.aside = 66});
    const Looks looks = people::soldierOf(soldier);
    sculpture::horse(things, ground,
                     {.gait = sculpture::Horse::Gait::Walks, .cloth = looks.cloth, .isBeforeCart = true});
    carving::putDrawnCart(things, ground, load);
    things.paint(brush, kHorsesFeet, kScale);
}

}  // namespace homecoming
