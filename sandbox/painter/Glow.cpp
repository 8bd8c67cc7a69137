/*
 * Paints light as shapes that lose opacity from the middle outwards, and hands the areas that are
 * to move to the brush's stir. A glow is one fading circle, and fire lays such a glow behind its
 * flames. Glow and fire first ask the brush whether it reaches their square and paint nothing if
 * not.
 */
#include "sandbox/painter/Glow.h"

#include <tuple>

#include "sandbox/painter/Brush.h"

namespace light {

void glow(Brush& brush, Point at, float radius, uint32_t color, float opacity) {
    if (!brush.reaches({at.x - radius, at.y - radius, 2 * radius, 2 * radius})) return;
    brush.circle(at, radius).fillOut(color, color, opacity, 0);
}

void rays(Brush& brush, Point from, uint32_t color, float opacity) {
    brush.soft(1.4f, [&] { brush.star(from, 13, 130, 12, 8).fillOut(color, color, opacity, opacity * 0.3f); });
}

void sunbeams(Brush& brush, const Sunbeams& beams) {
    brush.soft(8, [&] {
        brush.star(beams.from, beams.count, beams.length, 60, 5).fillOut(beams.color, beams.farColor, beams.opacity, 0);
    });
    brush.stir(Stir::Kind::Beams, {0, 0, 768, beams.skyEnd}, beams.from);
    // The band of the birds starts at a quarter of the sky's height and ends at 0.85 of it: for a
    // skyEnd of 400, from 100 to 340.
    if (beams.isDay) brush.stir(Stir::Kind::Birds, {0, 0.25f * beams.skyEnd, 768, 0.6f * beams.skyEnd}, beams.from);
}

void fire(Brush& brush, Point foot, float width, float height) {
    // This square has to hold the glow too, which ends 1.4 heights above the foot and 0.8 below;
    // 1.7 and 1.1 are checked.
    if (!brush.reaches({foot.x - height * 1.4f, foot.y - height * 1.7f, height * 2.8f, height * 2.8f})) return;
    glow(brush, foot - Point{0, height * 0.3f}, height * 1.1f, 0xff6a1c, 0.42f);
    brush.stir(Stir::Kind::Flame, {foot.x - width / 2, foot.y - height, width, height}, foot);
    // Tongues that lean in the wind, each with a bright heart near its foot.
    struct Tongue {
        // Offset and breadth are shares of the fire's width, high is a share of its height.
        float x;
        float wide;
        float high;
        float lean;
    };
    constexpr Tongue kTongues[] = {{-0.3f, 0.36f, 0.62f, -0.06f},
                                   {0.3f, 0.36f, 0.72f, 0.14f},
                                   {0.02f, 0.56f, 1, 0.1f},
                                   {-0.1f, 0.3f, 0.5f, -0.1f}};
    // From the dark red outside to the pale heart. Each pass is smaller and more opaque and covers
    // the one before, so the order matters.
    for (const auto& [size, hot, tip, seen] : {std::tuple{1.0f, 0xe23a0cu, 0xb4200au, 0.35f},
                                               {0.76f, 0xff8418u, 0xf25a12u, 0.6f},
                                               {0.5f, 0xffd45au, 0xffa62eu, 0.8f},
                                               {0.27f, 0xfffbe0u, 0xffe88au, 0.9f}}) {
        brush.soft(height * (0.012f + 0.022f * size), [&] {
            for (const Tongue& one : kTongues) {
                const float w = width * one.wide * size;
                const float h = height * one.high * size;
                // Here y runs from 0 at the foot to 1 at the tip. The lean grows with its square:
                // 0.1 moves the tip by 0.1 h, but half the height by only 0.025 h. Since one.x is
                // not scaled by size, all passes share one foot.
                const auto at = [&](float x, float y) {
                    return foot + Point{one.x * width + x * w + one.lean * y * y * h, -y * h};
                };
                brush
                    .curve({at(0, 0), at(-0.42f, 0), at(-0.66f, 0.2f), at(-0.5f, 0.4f), at(-0.34f, 0.6f),
                            at(0.06f, 0.7f), at(0, 1), at(0.36f, 0.78f), at(0.6f, 0.5f), at(0.54f, 0.26f),
                            at(0.48f, 0.08f), at(0.3f, 0), at(0, 0)})
                    .fillDown(tip, hot, seen);
            }
        });
    }
}

}  // namespace light
