/*
 * Prints the part of a fixed landscape that is in sight, and darkens it from left to right.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/LandPlot.h"
#include "sandbox/painter/Scenery.h"

namespace scenery {

namespace {

const land::Plot& getEstate(const Size& size) {
    // Built once, on the first call and from the size given then; later calls reuse it. C++ makes
    // this start safe for several threads.
    static const land::Plot estate = [&] {
        land::Climate climate = land::climateOf(2);
        climate.farmed = 0.2f;
        const land::Lie lie{
            .way = {{300, 120}, {250, 330}, {290, 610}, {240, 900}, {270, size.height + 60}},
            .streams = {{settlement::soften({{-40, 560}, {140, 590}, {330, 520}, {560, 560}, {800, 500}}), 30}},
            .ledges = {{-200, 900, 430}, {-200, 900, 700}},
            .mountains = {{330, 300, 420, 230}},
            .woods = 0.36f};
        return land::Plot(climate, lie, size);
    }();
    return estate;
}

}  // namespace

void estate(Brush& brush) {
    const Size size{brush.width(), brush.height()};
    const Rect sight = brush.sight();
    // Rounded outwards to whole rows, so no part in sight is missed: 10.4 to 20.2 becomes 10 to
    // 21.
    const Rect seen{0, std::floor(sight.y), size.width, std::ceil(sight.top()) - std::floor(sight.y)};
    brush.box(seen).print(getEstate(size).look(seen), seen);
    constexpr uint32_t kDusk = 0x10182a;
    const float from = 0.3f * size.width;
    const float to = 0.47f * size.width;
    // The dusk grows to 0.86 here, the strength at which the next box goes on, so no edge shows.
    brush.box({from, 0, to - from, size.height}).fillAlong({from, 0}, kDusk, {to, 0}, kDusk, 0, 0.86f);
    brush.box({to, 0, size.width - to, size.height}).fill(kDusk, 0.86f);
}

}  // namespace scenery
