#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// The world boss at home, in a frame.
void bossInSnow(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const auto at = [&](float x, float y) { return Point{w * x, h * y}; };
    brush.box(brush.all(), 8).inside([&] {
        brush.box(brush.all()).fillDown(0x33425e, 0xd7e3ee);
        brush.ellipse(at(0.62f, 0.42f), w * 0.5f, h * 0.5f).fillOut(0xfff0d8, 0xfff0d8, 0.75f, 0);
        brush
            .polygon({at(-0.1f, 0.8f), at(0.08f, 0.36f), at(0.2f, 0.56f), at(0.34f, 0.2f), at(0.56f, 0.6f),
                      at(0.8f, 0.24f), at(0.94f, 0.5f), at(1.1f, 0.34f), at(1.1f, 0.8f)})
            .fillDown(0xf4f8fc, 0x7c90a8);
        brush
            .curve(
                {at(-0.1f, 1.3f), at(-0.1f, 0.72f), at(0.3f, 0.66f), at(0.7f, 0.7f), at(1.1f, 0.64f), at(1.1f, 1.3f)})
            .fillDown(0xffffff, 0xbdcfdf);
        for (const Point& foot : {at(0.05f, 0.8f), at(0.93f, 0.76f), at(0.84f, 0.72f)})
            brush.within({foot.x - h * 0.16f, foot.y - h * 0.32f, h * 0.32f, h * 0.32f},
                         [&] { plant::snowyPine(brush); });
        brush.within({(w - h * 0.98f) / 2, h * 0.01f, h * 0.98f, h * 0.98f}, [&] { emblem::greatMammoth(brush); });
        for (int i = 0; i < 70; ++i) {
            const auto step = static_cast<float>(i);
            brush.circle(at(std::fmod(step * 0.7549f, 1.0f), std::fmod(step * 0.5698f, 1.0f)), i % 3 == 0 ? 2.0f : 1.2f)
                .fill(0xffffff, 0.85f);
        }
    });
    brush.box({2, 2, w - 4, h - 4}, 8).line(kGold.dark, 4).line(kGold.middle, 2);
}

// Below texts that tell of losses in red.
constexpr Ink kDeepWine{0x762a1e, 0x521610, 0x2a0a07};
constexpr Ink kDeepNavy{0x2c4674, 0x1a2d52, 0x0b152b};

}  // namespace

Rows battle() {
    return {
        {"battle/bossInSnow", bossInSnow, 264, 190},
        {"zhanbaodiwen", row, 740, 216, &kNight},
        {"gongjifanghongdi", camp, 374, 568},
        {"fangyufanglandi", rampart, 374, 568},
        {"battle/wilds", wilds, 374, 568},
        {"battle/camp_red", campAtNight, 374, 184, &kRuby},
        {"battle/camp_blue", campAtNight, 374, 184, &kSapphire},
        {"battle/heading_red", row, 744, 52, &kDeepWine},
        {"battle/heading_blue", row, 744, 52, &kDeepNavy},
        {"battle/banner_red", banner, 104, 200, &kRuby},
        {"battle/banner_blue", banner, 104, 200, &kSapphire},
        {"battle/banner_black", banner, 104, 200, &kCoal},
        {"battle/stages", slot, 150, 200, &kGold},
        {"gongjihefangyufang", plate, 748, 56, &kNight, emblem::swords},
        {"jindutiaozhizhen", dotInRing, 34, 44, &kAmber},
        {"jinduditu", groove, 440, 24},
        {"zhandouanniudi", plate, 250, 60, &kNight},
        {"bfbofang?", roundButton, 60, 60, &kNight, emblem::play},
        {"bfzanting?", roundButton, 60, 60, &kNight, emblem::pause},
        {"kuaijin?", roundButton, 60, 60, &kNight, emblem::forward},
        {"icon_chenggong", stamp, 150, 92, &kEmerald, emblem::trophy},
        {"icon_shibai", stamp, 150, 92, &kRuby, emblem::skull},
        {"spark_*", sparks, 300, 300, &kAmber},
        {"smog_*", smoke, 400, 200, &kStone},
        {"chuchang_*", dust, 220, 220},
        {"bao1_*", clash, 240, 240},
        {"siwang_*", fallen, 188, 188},
        {"jieshu_*", unrolling, 300, 100},
        {"shot/arrow", arrowInFlight, 74, 22},
        {"shot/fire", fireInFlight, 72, 40},
        {"shot/stone", stoneInFlight, 64, 44},
        {"shot/whiteFlag", icon, 96, 96, nullptr, emblem::whiteFlag},
        {"attack_*", moving, 120, 120, nullptr, emblem::swords},
        {"hunluan*", burst, 150, 110, &kAmethyst},
        {"chengbaoranshao*", burningTown, 150, 150},
    };
}

}  // namespace table
