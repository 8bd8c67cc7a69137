#include "sandbox/painter/people/Homecoming.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/people/Victors.h"

using namespace ink;

namespace homecoming {

namespace {

/// The horse goes before the shafts.
void drawn(Brush& brush, int soldier, const std::function<void()>& cart) {
    brush.within({0, 0, 100, 100}, cart);
    brush.within({66, 3, 96, 96}, [&] { people::horse(brush, people::houseOf(soldier)); });
}

}  // namespace

void road(Brush& brush, int house) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 452}, {200, 470}, {420, 440}, {768, 420}}, 0xd8dc84, 0x4c8438, 420});
    panorama::citadel(brush, {590, 480}, 300, *kHouseInks[house], kGold);
    brush
        .curve({{582, 470},
                {610, 470},
                {690, 560},
                {690, 700},
                {560, 860},
                {380, 1060},
                {-300, 1060},
                {-260, 720},
                {60, 600},
                {380, 560},
                {540, 510}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 462}, {768, 462}}, 0xf8e4b0, 0xb08450, 360});
        });
}

void cartOfCoins(Brush& brush, int soldier) {
    drawn(brush, soldier, [&] { carving::cartOfCoins(brush); });
}
void cartOfGrain(Brush& brush, int soldier) {
    drawn(brush, soldier, [&] { carving::cartOfGrain(brush); });
}
void cartOfIron(Brush& brush, int soldier) {
    drawn(brush, soldier, [&] { carving::cartOfBars(brush); });
}

void cartOfWounded(Brush& brush, int soldier) {
    drawn(brush, soldier, [&] {
        for (const float x : {6.0f, 34.0f})
            brush.within({x, 4, 62, 62},
                         [&] { victors::waver(brush, soldier + static_cast<int>(x) * people::kNeighbour); });
        carving::cartOfStraw(brush);
    });
}

}  // namespace homecoming
