#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Scenery.h"

using namespace ink;

namespace scenery {

namespace {

struct Hill {
    /// Of the height.
    float top;
    uint32_t light;
    uint32_t dark;
    /// Where it is highest, of the width.
    float middle;
};
constexpr std::array kHills{Hill{0.42f, 0x9dbfa6, 0x7fa98a, 0.3f}, Hill{0.56f, 0x8fb763, 0x5f8a3e, 0.75f},
                            Hill{0.72f, 0xa9c96c, 0x6d9142, 0.2f}};

void country(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all()).fillDown(0x6fa7d6, 0xffedc4);
    brush.circle({w * 0.1f, h * 0.16f}, h / 2).fillOut(0xffffff, 0xffffff, 0.95f, 0);
    for (const Point cloud : {Point{0.33f, 0.14f}, Point{0.42f, 0.24f}}) {
        for (const float x : {-0.04f, 0.0f, 0.035f})
            brush.ellipse({w * (cloud.x + x), h * cloud.y}, w * 0.05f, h * 0.045f).fillOut(0xffffff, 0xffffff, 0.8f, 0);
    }
    for (const Hill& hill : kHills) {
        if (&hill == &kHills.back()) {
            for (const Point tree : {Point{0.035f, 0.78f}, Point{0.41f, 0.8f}, Point{0.475f, 0.82f}}) {
                const float size = h * 0.32f;
                brush.within({w * tree.x - size / 2, h * tree.y - size, size, size}, [&] { plant::tree(brush); });
            }
        }
        const float top = h * hill.top;
        brush
            .curve({{-w * 0.2f, h * 1.4f},
                    {-w * 0.1f, top + h * 0.07f},
                    {w * hill.middle, top},
                    {w * (hill.middle + 0.35f), top + h * 0.06f},
                    {w * 1.1f, top + h * 0.03f},
                    {w * 1.2f, h * 1.4f}})
            .fillDown(hill.light, hill.dark);
    }
}

}  // namespace

void vista(Brush& brush, void (*subject)(Brush&)) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{3, 3, w - 6, h - 6};
    constexpr float kCorner = 10;
    brush.box(frame, kCorner);
    brush.inside([&] {
        country(brush);
        brush.ellipse({w * 0.78f, h / 2}, w * 0.42f, h * 0.9f).fillOut(kBoard.dark, kBoard.dark, 0.75f, 0);
        if (subject == nullptr) return;
        const float size = h * 0.84f;
        brush.ellipse({w * 0.23f, h * 0.9f}, size * 0.6f, size * 0.12f).fillOut(0x1c2a10, 0x1c2a10, 0.55f, 0);
        brush.within({w * 0.22f - size / 2, h * 0.95f - size, size, size}, [&] { subject(brush); });
    });
    brush.box({w * 0.46f, h * 0.08f, w * 0.51f, h * 0.84f}, 8).fill(kBoard.dark, 0.72f).line(kGold.middle, 1.2f, 0.7f);
    brush.box(frame, kCorner).line(kGold.dark, 6).line(kGold.middle, 3).line(kGold.light, 1);
}

}  // namespace scenery
