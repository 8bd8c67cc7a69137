/*
 * Fills the air of a picture with small lights and drops, without any chance: places follow from a
 * counter, so each painting is the same. scatter picks place and size, dots gathers its circles
 * under one fill, and lights gives each circle a gradient of its own. sparks and rain place their
 * shapes themselves.
 */
#include "sandbox/painter/figures/Air.h"

#include "sandbox/painter/Brush.h"

namespace air {

namespace {

/// Places all over the picture, spread evenly but not in rows, with a size for each.
void scatter(int count, float below, const std::function<void(Point, float)>& put) {
    // The steps, wrapped by fmod, keep successive places apart: the first is (7, -12), the second
    // (82.49, 44.98). The count is an upper limit, since places within 27 of (50, 40) are skipped.
    for (int i = 0; i < count; ++i) {
        const auto step = static_cast<float>(i);
        const Point at{std::fmod(step * 75.49f + 7, 100.0f), std::fmod(step * 56.98f, below + 12) - 12};
        // Faces stay free.
        if (std::hypot(at.x - 50, at.y - 40) > 27)
            put(at, i % 7 == 0 ? 1.25f : 0.4f + 0.25f * static_cast<float>(i % 3));
    }
}

void dots(Brush& brush, int count, float size, uint32_t color, float opacity = 1, float below = 114) {
    brush.gather([&] { scatter(count, below, [&](Point at, float large) { brush.circle(at, size * large); }); })
        .fill(color, opacity);
}

/// Each shines on the air around it.
void lights(Brush& brush, int count, float size, uint32_t color) {
    scatter(count, 114, [&](Point at, float large) { brush.circle(at, size * large).fillOut(color, color, 0.8f, 0); });
}

}  // namespace

void stars(Brush& brush) {
    dots(brush, 26, 0.4f, 0xffffff, 0.8f, 46);
}

void sparks(Brush& brush) {
    brush
        .gather([&] {
            for (const Point at : {Point{55, 62}, Point{60, 55}, Point{52, 51}, Point{57, 44}, Point{61, 36},
                                   Point{54, 33}, Point{50, 67}, Point{63, 68}})
                brush.circle(at, 0.34f);
        })
        .fill(0xffd07a);
}

void embers(Brush& brush) {
    // Both calls use the same count and lower edge, so each bright dot sits in the middle of its
    // glow.
    lights(brush, 44, 2, 0xff7a1a);
    dots(brush, 44, 0.5f, 0xffe9a0);
}

void snow(Brush& brush) {
    dots(brush, 44, 0.45f, 0xffffff, 0.85f);
}

void motes(Brush& brush) {
    lights(brush, 22, 1.4f, 0xfffbd0);
}

void rain(Brush& brush) {
    brush
        .gather([&] {
            for (int i = 0; i < 40; ++i) {
                const auto step = static_cast<float>(i);
                const Point at{std::fmod(step * 75.49f, 108.0f), std::fmod(step * 56.98f, 130.0f) - 14};
                brush.path({at, at + Point{-2, 7}});
            }
        })
        .line(0xd8e8ff, 0.24f, 0.4f);
}

}  // namespace air
