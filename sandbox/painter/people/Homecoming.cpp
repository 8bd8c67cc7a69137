#include "sandbox/painter/people/Homecoming.h"

#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;

namespace homecoming {

namespace {

struct Hour {
    uint32_t sky;
    uint32_t horizon;
    Point sun;
    float size;
    uint32_t sunlight;
    panorama::Light clouds;
    panorama::Light mountains;
    // Far and near.
    uint32_t meadow[2];
    uint32_t road[2];
    /// What lies over houses and trees.
    uint32_t shade;
    float depth;
};

enum { Noon, Dusk };
constexpr Hour kHours[] = {
    {0x2f78d0,
     0xc8e8f8,
     {200, 120},
     46,
     0xfffce8,
     {0xffffff, 0xa8c0e4},
     {0xf0f4ff, 0x8aa8cc},
     {0xc4dc7c, 0x4c8c38},
     {0xf4e0b0, 0xb48c58},
     0,
     0},
    {0x4a3a8c,
     0xffb468,
     {210, 380},
     74,
     0xffd080,
     {0xffc898, 0x945c84},
     {0xe8a090, 0x805878},
     {0xe0b464, 0x5c6c34},
     {0xffd498, 0x9c6440},
     0x8c3c48,
     0.16f},
};

void sky(Brush& brush, const Hour& now) {
    constexpr float kHorizon = 470;
    brush.box({0, 0, panorama::kWidth, kHorizon}).fillDown(now.sky, now.horizon);
    light::glow(brush, now.sun, 420, now.sunlight, 0.55f);
    brush.circle(now.sun, now.size).fillOut(0xffffff, now.sunlight);
    unsigned seed = 70;
    for (const auto& [foot, size] :
         {std::pair{Point{400, 170}, 130.0f}, {Point{700, 130}, 190.0f}, {Point{50, 300}, 130.0f}})
        panorama::cloud(brush, now.sun, ++seed, foot, size, now.clouds);
    panorama::range(brush, now.sun,
                    {.peaks = {{-20, 400}, {80, 350}, {190, 420}, {320, 330}, {460, 400}, {640, 310}, {790, 390}},
                     .foot = kHorizon,
                     .light = now.mountains,
                     .air = now.horizon});
}

void cottages(Brush& brush) {
    for (const auto& [foot, size] : {std::pair{Point{262, 474}, 110.0f},
                                     {Point{706, 482}, 150.0f},
                                     {Point{178, 492}, 150.0f},
                                     {Point{84, 516}, 180.0f}})
        brush.within({foot.x - size / 2, foot.y - 0.92f * size, size, size},
                     [&, at = foot] { building::cottageFromBelow(brush, static_cast<int>(at.x), at.x > 400); });
}

void trees(Brush& brush) {
    for (const auto& [foot, size] : {std::pair{Point{300, 470}, 60.0f},
                                     {Point{110, 480}, 100.0f},
                                     {Point{734, 500}, 150.0f},
                                     {Point{50, 506}, 140.0f},
                                     {Point{180, 500}, 80.0f}})
        backdrop::stand(brush, foot, size, [&] { plant::tree(brush); });
}

/// The sun lies on it.
void lake(Brush& brush, const Hour& now) {
    brush.ellipse({120, 494}, 230, 24).fillDown(now.horizon, now.sky);
    brush.ellipse({now.sun.x, 488}, 90, 16).fillOut(now.sunlight, now.sunlight, 0.8f, 0);
}

}  // namespace

void road(Brush& brush, int hour) {
    const int which = std::clamp<int>(hour, Noon, Dusk);
    const Hour& now = kHours[which];
    sky(brush, now);
    panorama::meadow(brush, {{{0, 452}, {200, 462}, {420, 446}, {768, 440}}, now.meadow[0], now.meadow[1], 420});
    if (which == Dusk) lake(brush, now);
    brush.lit([&] { which == Dusk ? trees(brush) : cottages(brush); },
              [&] { brush.box(brush.all()).fill(now.shade, now.depth); });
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
            panorama::meadow(brush, {{{0, 500}, {768, 500}}, now.road[0], now.road[1], 360});
        });
}

void cart(Brush& brush, int soldier, carving::Load load) {
    constexpr float kScale = 0.41f;
    constexpr Point kHorsesFeet{115, 90};
    brush.keepPlain();
    brush.soft(3, [&] { brush.ellipse({84, 91}, 74, 6).fill(0x06040e, 0.5f); });
    sculpture::Sculpture things;
    const sculpture::Place ground = sculpture::Place().at({}, {.nod = 9}).at({}, {.aside = 66});
    const people::House& house = people::houseOf(soldier);
    sculpture::horse(things, ground,
                     {.gait = sculpture::Horse::Gait::Walks, .cloth = house.cloth, .isBeforeCart = true});
    carving::putDrawnCart(things, ground, load);
    things.paint(brush, kHorsesFeet, kScale);
}

}  // namespace homecoming
