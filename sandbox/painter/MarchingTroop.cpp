#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"

using namespace ink;

namespace people {

namespace {

/// From head to foot, in the picture's 100 by 100 units.
constexpr float kTall = 33;
/// The one in the middle of the last row bears the banner.
constexpr std::array kFeet{Point{50, 70}, Point{30, 76}, Point{71, 76}, Point{41, 88}, Point{60, 89}};
constexpr Point kPole{57, 70};
constexpr float kPoleTop = 8;

/// From -1 to 1: which of his feet is in front.
float stepOf(size_t man, int number) {
    return std::sin(static_cast<float>(number) * 1.5708f + static_cast<float>(man) * 2.4f);
}

/// Units of a man: his feet stand at 0, and his head ends at -1.
Point of(Point foot, float x, float y) {
    return foot + Point{x, y} * kTall;
}

void spear(Brush& brush, Point foot) {
    brush.path({of(foot, 0.2f, -0.12f), of(foot, 0.25f, -1.26f)}).line(kWood.dark, 2).line(kWood.middle, 1);
    brush.polygon({of(foot, 0.21f, -1.24f), of(foot, 0.25f, -1.42f), of(foot, 0.3f, -1.24f)})
        .fill(kSilver.light)
        .rim(kSteel.dark, 0.7f);
}

void man(Brush& brush, Point foot, float step) {
    for (const float side : {-1.0f, 1.0f}) {
        const float lift = 0.07f * std::max(0.0f, side * step);
        brush.path({of(foot, 0.06f * side, -0.46f), of(foot, 0.08f * side, -0.2f), of(foot, 0.09f * side, -lift)})
            .line(kLeather.dark, 4)
            .line(kLeather.middle, 2.2f);
    }
    // His mail shines through below the tunic, and at his arms.
    brush.bend({of(foot, -0.13f, -0.76f), of(foot, -0.2f, -0.58f), of(foot, -0.17f, -0.44f - 0.05f * step)})
        .line(kSteel.dark, 4)
        .line(kSteel.middle, 2.4f);
    brush.bend({of(foot, 0.13f, -0.76f), of(foot, 0.21f, -0.62f), of(foot, 0.22f, -0.52f)})
        .line(kSteel.dark, 4)
        .line(kSteel.middle, 2.4f);
    brush.polygon({of(foot, -0.16f, -0.8f), of(foot, 0.16f, -0.8f), of(foot, 0.17f, -0.32f), of(foot, -0.17f, -0.32f)})
        .fill(kSteel.dark);
    const Point head = of(foot, 0, -0.89f);
    brush.circle(head, 0.085f * kTall).fillDown(0xf2c69a, 0xb07a50).rim(0x4a2a1c, 0.8f);
    brush
        .curve({head + Point{-3.6f, 0.4f}, head + Point{-3, -3.4f}, head + Point{0, -5}, head + Point{3, -3.4f},
                head + Point{3.6f, 0.4f}, head + Point{0, -0.8f}})
        .fillAlong(head - Point{3, 4}, kSilver.light, head + Point{3, 1}, kSteel.middle)
        .rim(kSteel.dark, 0.9f);
}

/// What has the colour of whoever sent him.
void tunic(Brush& brush, Point foot, bool hasShield) {
    brush
        .curve({of(foot, -0.14f, -0.8f), of(foot, 0.14f, -0.8f), of(foot, 0.12f, -0.56f), of(foot, 0.18f, -0.3f),
                of(foot, 0, -0.27f), of(foot, -0.18f, -0.3f), of(foot, -0.12f, -0.56f)})
        .fillAlong(of(foot, -0.15f, -0.8f), 0xffffff, of(foot, 0.2f, -0.3f), 0x8c8c8c)
        .rim(0x3c3c3c, 0.9f);
    brush.path({of(foot, -0.12f, -0.54f), of(foot, 0.12f, -0.54f)}).line(0x3c3c3c, 1.4f);
    if (!hasShield) return;
    const Point shield = of(foot, -0.2f, -0.48f);
    brush.circle(shield, 0.15f * kTall)
        .fillAlong(shield - Point{4, 4}, 0xffffff, shield + Point{4, 4}, 0x9a9a9a)
        .rim(0x3c3c3c, 1);
    brush.circle(shield, 1.3f).fill(0x5a5a5a);
}

}  // namespace

void troop(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        // Dust hangs behind them, and their shadow falls to the lower right.
        const float drift = std::sin(static_cast<float>(number) * 1.5708f);
        for (const auto& [at, size] : {std::pair{Point{22, 84}, 13.0f}, {Point{80, 86}, 12.0f}, {Point{50, 93}, 15.0f}})
            brush.ellipse(at + Point{2 * drift, -drift}, size, 0.55f * size).fillOut(0xf0dcb4, 0xe0c898, 0.5f, 0);
        for (const Point foot : kFeet) brush.ellipse(foot + Point{5, 0}, 10, 3.4f).fillOut(0x101a14, 0x101a14, 0.7f, 0);
        brush.path({kPole, {kPole.x, kPoleTop}}).line(kWood.dark, 2.6f).line(kWood.light, 1.2f);
        brush.circle({kPole.x, kPoleTop - 1}, 2).fill(kGold.light).rim(kGold.dark, 0.8f);
        for (size_t i = 0; i < kFeet.size(); ++i) {
            man(brush, kFeet[i], stepOf(i, number));
            if (i > 0) spear(brush, kFeet[i]);
        }
    });
}

void troopColours(Brush& brush, int number) {
    brush.within(brush.all(), [&] {
        const float wave = 1.6f * std::sin(static_cast<float>(number) * 1.5708f);
        const float x = kPole.x + 1;
        brush
            .curve({{x, kPoleTop + 2},
                    {x, kPoleTop + 2},
                    {x + 12, kPoleTop + 3 - wave},
                    {x + 27, kPoleTop + 4 + wave},
                    {x + 27, kPoleTop + 4 + wave},
                    {x + 21, kPoleTop + 12},
                    {x + 27, kPoleTop + 21 + wave},
                    {x + 27, kPoleTop + 21 + wave},
                    {x + 12, kPoleTop + 19 - wave},
                    {x, kPoleTop + 20},
                    {x, kPoleTop + 20}})
            .fillAlong({x, kPoleTop}, 0xffffff, {x + 27, kPoleTop + 20}, 0xa0a0a0)
            .rim(0x3c3c3c, 1.2f);
        for (size_t i = 0; i < kFeet.size(); ++i) tunic(brush, kFeet[i], i > 0);
    });
}

}  // namespace people
