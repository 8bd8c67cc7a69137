/*
 * Paints an army in twelve rows from back to front, so that nearer men cover those behind them.
 * Place, height and colour of a row all follow from one number that runs from 0 at the back to 1
 * in front. The men of a row are gathered into one shape, then filled and rimmed together, and
 * their torches follow before the next row. One Dice with a fixed seed serves the whole picture,
 * so one more draw changes whatever comes after it.
 */
#include "sandbox/painter/story/Host.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"

namespace siege {

namespace {

/// With a spear, and some with a helmet that has horns.
void silhouette(Brush& brush, Point foot, float high, Dice& dice) {
    // Counts in shares of the man's height, and upwards although the brush counts down: the head,
    // at 0.88 with a radius of 0.13, ends at 1.01.
    const auto at = [&](float x, float up) { return foot + Point{x, -up} * high; };
    brush.curve({at(-0.15f, 0), at(-0.2f, 0.4f), at(-0.24f, 0.66f), at(-0.13f, 0.78f), at(0.13f, 0.78f),
                 at(0.24f, 0.66f), at(0.2f, 0.4f), at(0.15f, 0)});
    brush.ellipse(at(0, 0.88f), 0.11f * high, 0.13f * high);
    if (dice.share() < 0.3f)
        brush.polygon({at(-0.18f, 1.08f), at(-0.09f, 0.9f), at(0.09f, 0.9f), at(0.18f, 1.08f), at(0.06f, 0.96f),
                       at(-0.06f, 0.96f)});
    const float tip = dice.between(1.25f, 1.6f);
    const float lean = dice.between(-0.05f, 0.05f);
    brush.polygon({at(0.25f, 0), at(0.29f, 0), at(0.29f + lean, tip - 0.16f), at(0.33f + lean, tip - 0.14f),
                   at(0.27f + lean, tip), at(0.21f + lean, tip - 0.14f), at(0.25f + lean, tip - 0.16f)});
}

}  // namespace

void host(Brush& brush, const Host& host) {
    constexpr int kRanks = 12;
    Dice dice(5);
    for (int rank = 0; rank < kRanks; ++rank) {
        const float near = static_cast<float>(rank) / (kRanks - 1);
        const float high = host.least + (host.most - host.least) * near * near;
        // Rows lie closer together far away: row 6 has near = 0.545, and 0.545 * 0.727 puts it
        // only 40 percent of the way from top to foot.
        const float y = host.top + (host.foot - host.top) * near * (0.4f + 0.6f * near);
        const uint32_t color = mixed(host.far, host.near, near);
        const auto isFree = [&](Point foot) { return host.isFree != nullptr && host.isFree(foot, high); };
        brush.lit(
            [&] {
                brush.gather([&] {
                    for (float x = dice.between(-0.5f, 0) * high; x < host.width + high;
                         x += high * dice.between(0.44f, 0.7f))
                        if (const Point foot{x, y + 0.1f * high * dice.share()}; !isFree(foot))
                            silhouette(brush, foot, high, dice);
                });
                brush.fillDown(color, mixed(color, host.near, 0.5f));
            },
            [&] {
                brush.gleam({0, -0.02f * high}, host.rim, 0.8f);
            });
        for (int i = 0; i < 4; ++i) {
            const Point torch{dice.between(0, host.width), y - 1.25f * high};
            // The torch has had its draw by now, so leaving it out doesn't move the later ones.
            if (isFree({torch.x, y})) continue;
            light::glow(brush, torch, 1.3f * high, 0xff9a3a, 0.6f);
            brush.ellipse(torch, 0.08f * high, 0.17f * high).fill(0xfff0b0);
        }
    }
}

}  // namespace siege
