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

void fire(Brush& brush, Point foot, float width, float height) {
    if (!brush.reaches({foot.x - height * 1.4f, foot.y - height * 1.7f, height * 2.8f, height * 2.8f})) return;
    glow(brush, foot - Point{0, height * 0.3f}, height * 1.3f, 0xff7a28, 0.6f);
    brush.soft(height * 0.02f, [&] {
        for (const auto& [size, color, tip] :
             {std::tuple{1.0f, 0xe84a14u, 0xff8a2au}, {0.7f, 0xff9a2au, 0xffc04au}, {0.4f, 0xffe07au, 0xfff6c8u}}) {
            const float w = width * size;
            const float h = height * size;
            const auto at = [&](float x, float y) { return foot + Point{x * w, -y * h}; };
            brush
                .curve({at(-0.5f, 0), at(-0.52f, 0.34f), at(-0.36f, 0.74f), at(-0.36f, 0.74f), at(-0.2f, 0.5f),
                        at(0.04f, 1), at(0.04f, 1), at(0.16f, 0.56f), at(0.34f, 0.82f), at(0.34f, 0.82f),
                        at(0.52f, 0.36f), at(0.5f, 0)})
                .fillDown(tip, color);
        }
    });
}

}  // namespace light
