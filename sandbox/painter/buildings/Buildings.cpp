/*
 * Paints empty ground and open country for the maps, and lays sunlight over buildings that others
 * paint. plot() and land() work with fixed coordinates on a square of 100 units, where y grows
 * downwards, and later shapes cover earlier ones. inTheSun() measures by the brush's own width and
 * height instead.
 */
#include "sandbox/painter/buildings/Buildings.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;

namespace building {

void inTheSun(Brush& brush, float shade, const std::function<void()>& paint) {
    const float width = brush.width();
    const float height = brush.height();
    brush.lit(paint, [&] {
        brush.graded({width * 0.1f, height * 0.1f}, 0xa4937a, {width * 0.95f, height * 0.95f},
                     mixed(0x808080, 0x343470, shade));
        brush.gleam({-width * 0.008f, -height * 0.006f}, 0xfff2c0, 0.7f);
    });
}

void plot(Brush& brush) {
    // Cleared ground between its pegs.
    const std::array corners{Point{50, 96}, Point{10, 76}, Point{50, 56}, Point{90, 76}};
    brush.soft(5, [&] { brush.polygon(corners).fill(0xb4b0a4, 0.8f); });
    brush.polygon(corners).line(kWood.dark, 3.4f, 0.6f).line(0xfff0c4, 2);
    // Each peg goes 8 units up from its corner, as from (10, 76) to (10, 68).
    for (const Point at : corners) brush.path({at, at - Point{0, 8}}).line(kWood.dark, 2.6f).line(kWood.light, 1.2f);
}

void land(Brush& brush) {
    brush.curve({{-6, 78}, {16, 62}, {50, 56}, {84, 62}, {106, 78}, {84, 96}, {50, 101}, {16, 96}}).shade(kGrass, 2.5f);
    const auto mountain = [&](float x, float top, float half) {
        brush.polygon({{x - half, 74}, {x, top}, {x + half, 74}}).shade(kStone, 3);
        // Both shares are 0.36, so the outer corners of the snow lie on the slopes: a top of 18
        // and a half of 30 put them at y 38.16, 10.8 from the middle.
        const float snow = (74 - top) * 0.36f;
        const float edge = half * 0.36f;
        brush
            .polygon({{x, top},
                      {x + edge, top + snow},
                      {x + edge * 0.3f, top + snow * 0.8f},
                      {x - edge * 0.2f, top + snow * 1.2f},
                      {x - edge, top + snow}})
            .fill(0xffffff);
    };
    mountain(74, 18, 30);
    mountain(36, -2, 40);
    brush.within({-4, 62, 30, 30}, [&] { plant::pine(brush); });
    brush.within({14, 68, 30, 30}, [&] { plant::pine(brush); });
    brush.within({48, 50, 48, 48}, [&] { castle(brush, kRuby); });
}

}  // namespace building
