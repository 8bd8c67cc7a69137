#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Crests.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Places.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

void crestOfName(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { crest(brush, static_cast<size_t>(subject.number)); });
}

/// Where the members meet. The seats stay free for them, and the table stands before those.
void hall(Brush& brush, const Subject&) {
    const float w = brush.width();
    constexpr float kScene = 390;
    brush.within({w / 2 - 0.72f * kScene, 0, kScene, kScene}, [&] { place::council(brush); });
    brush.box(brush.all()).fillOut(0x0a0e18, 0x0a0e18, 0, 0.5f);
}

/// Its front is dark, for texts.
void roundTable(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const auto top = [&]() -> Brush& { return brush.ellipse({w / 2, 46}, 0.53f * w, 44); };
    brush.box({0, 46, w, h - 46}).fillDown(0x3a2012, 0x1a0d06).lay(grain::wood(), 0.4f);
    top().fill(0, 0.5f);
    brush.ellipse({w / 2, 40}, 0.53f * w, 40).fillDown(0xb87844, 0x8a5028).lay(grain::wood(), 0.45f).line(0x2c1508, 3);
    brush.ellipse({w / 2, 40}, 0.5f * w, 36).line(kGold.middle, 3, 0.8f);
    const auto put = [&](float x, float y, float size, void (*thing)(Brush&)) {
        brush.ellipse({x + size * 0.55f, y + size * 0.9f}, size * 0.45f, size * 0.12f).fill(0, 0.35f);
        brush.within({x, y, size, size}, [&] { thing(brush); });
    };
    put(0.2f * w, 6, 54, emblem::scroll);
    put(0.36f * w, 12, 50, emblem::bread);
    put(0.575f * w, 10, 54, emblem::map);
    put(0.74f * w, 8, 48, emblem::coin);
    const Rect plate{10, 84, w - 20, h - 92};
    brush.box(plate, 10).shadow(4, 0.5f).fillDown(0x24324f, 0x111827).line(kGold.dark, 4).line(kGold.middle, 2);
}

}  // namespace

Rows alliance() {
    return {
        {"alliance/crest_*", crestOfName, 240, 240},
        {"alliance/hall", hall, 724, 430},
        {"alliance/table", roundTable, 724, 196},
        {"didis01", panel, 90, 70, &kVelvet},
        {"woshou", icon, 90, 90, nullptr, emblem::handshake},
        {"wangguan", icon, 110, 92, nullptr, emblem::crown},
        {"wangguan_mengzhu", icon, 110, 92, nullptr, emblem::silverCrown},
        {"zhuhou_x*", badge, 110, 110, &kSapphire, emblem::crown},
        {"zhuhou_p*", badge, 110, 110, &kEmerald, emblem::crown},
        {"zhuhou_h*", badge, 110, 110, &kAmber, emblem::crown},
    };
}

}  // namespace table
