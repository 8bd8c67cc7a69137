#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Scenery.h"

using namespace ink;

namespace scenery {

namespace {

/// Where the plain begins.
constexpr float kPlain = 590;
constexpr Point kSunset{352, 528};

void sky(Brush& brush) {
    brush.box({0, 0, panorama::kWidth, 260}).fillDown(0x101c4c, 0x44508e);
    brush.box({0, 259, panorama::kWidth, 191}).fillDown(0x44508e, 0xd07c84);
    brush.box({0, 449, panorama::kWidth, 160}).fillDown(0xd07c84, 0xffc88a);
    Dice dice(2);
    for (int i = 0; i < 90; ++i)
        brush.circle({dice.between(0, panorama::kWidth), dice.between(0, 260)}, dice.between(0.5f, 1.6f))
            .fill(0xffffff, dice.between(0.2f, 0.8f));
    light::glow(brush, kSunset, 560, 0xffb070, 0.75f);
    const panorama::Light high{0xf0a8a4, 0x4c508e};
    const panorama::Light low{0xffdcb0, 0xa06c98};
    unsigned seed = 1;
    for (const auto& [foot, size] :
         {std::pair{Point{70, 290}, 190.0f}, {Point{730, 230}, 210.0f}, {Point{290, 200}, 100.0f}})
        panorama::cloud(brush, kSunset, ++seed, foot, size, high);
    for (const auto& [foot, size] :
         {std::pair{Point{20, 420}, 160.0f}, {Point{770, 420}, 170.0f}, {Point{200, 372}, 90.0f}})
        panorama::cloud(brush, kSunset, ++seed, foot, size, low);
    brush.soft(8, [&] { brush.star(kSunset, 15, 820, 60, 5).fillOut(0xfff0b8, 0xffd890, 0.34f, 0); });
    light::glow(brush, kSunset, 230, 0xfff0c0, 0.9f);
    brush.circle(kSunset, 42).fillOut(0xffffff, 0xfff2c0);
}

/// High on a rock above the valley, between the last light and the night.
void castle(Brush& brush) {
    const auto dusk = [&](const std::function<void()>& paint) {
        brush.lit(paint, [&] {
            brush.graded({400, 380}, 0xd8a488, {690, 560}, 0x48406c);
            brush.gleam({-2, 0.4f}, 0xffd9a0, 0.7f);
        });
    };
    dusk([&] { panorama::rock(brush, {560, 690}, 470, 150); });
    dusk([&] { panorama::citadel(brush, {560, 540}, 390, kSapphire, kGold); });
}

/// Far below, in the last light.
void valley(Brush& brush) {
    panorama::meadow(brush, {{{0, kPlain}, {panorama::kWidth, kPlain}}, 0xf0ac80, 0x3a3458, 330});
    brush.box({0, kPlain - 70, panorama::kWidth, 70})
        .fillAlong({0, kPlain - 70}, 0xffd0a0, {0, kPlain}, 0xffd0a0, 0, 0.5f);
    brush.box({0, kPlain - 0.5f, panorama::kWidth, 90})
        .fillAlong({0, kPlain}, 0xffd0a0, {0, kPlain + 90}, 0xffd0a0, 0.5f, 0);
}

/// Firs from the horizon on, and the lights of those who live between them.
void woods(Brush& brush) {
    // Air rises where the rock of the castle meets them.
    brush.soft(14, [&] { brush.ellipse({560, 712}, 280, 22).fill(0xd89088, 0.6f); });
    Dice dice(9);
    std::vector<Point> feet;
    for (int i = 0; i < 620; ++i) {
        const Point foot{dice.between(-10, panorama::kWidth + 10), kPlain + 8 + 240 * std::pow(dice.share(), 1.4f)};
        const bool isOnRock = foot.x > 320 && foot.y < 708;
        if (!isOnRock) feet.push_back(foot);
    }
    std::ranges::sort(feet, {}, &Point::y);
    for (const Point foot : feet) {
        const float near = (foot.y - kPlain) / 240;
        const float high = 10 + 34 * near;
        const uint32_t leaves = mixed(0xb87870, 0x1a2244, std::min(1.0f, 0.25f + near));
        const uint32_t sunny = mixed(leaves, 0xffb880, foot.x < kSunset.x ? 0.5f : 0.2f);
        // In three tiers, the lowest of them the widest.
        for (const float up : {0.05f, 0.3f, 0.55f}) {
            const Point tip = foot - Point{0, (up + 0.45f) * high};
            const Point middle = foot - Point{0, up * high};
            const Point aside{(0.3f - 0.3f * up) * high, -0.03f * high};
            brush.polygon({tip, middle + aside, middle, middle - Point{aside.x, -aside.y}}).fill(leaves);
            const bool isSunRight = foot.x < kSunset.x;
            brush.polygon({tip, middle, middle + Point{isSunRight ? aside.x : -aside.x, aside.y}}).fill(sunny, 0.6f);
        }
    }
    for (const Point home : {Point{150, 652}, {170, 658}, {130, 662}, {474, 742}, {496, 748}, {60, 700}, {84, 706}}) {
        light::glow(brush, home, 18, 0xffb84a, 0.8f);
        brush.circle(home, 2.4f).fill(0xfff2c0);
    }
}

/// Grass on the height from which they look across.
void ledge(Brush& brush) {
    Dice dice(6);
    const std::vector<Point> edge{{-40, 722}, {60, 734},  {170, 752}, {300, 758}, {404, 758},
                                  {470, 764}, {560, 784}, {680, 798}, {820, 792}};
    panorama::meadow(brush, {edge, 0x7a5458, 0x10122a, 200});
    for (const auto& [color, low, high] : {std::tuple{0x1c1c34u, 4.0f, 60.0f}, {0xf0a878u, 0.0f, 8.0f}}) {
        brush.gather([&] {
            for (int i = 0; i < 260; ++i) {
                const size_t piece = static_cast<size_t>(dice.between(0, static_cast<float>(edge.size() - 1)));
                const Point at = edge[piece] + (edge[piece + 1] - edge[piece]) * dice.share() +
                                 Point{0, 6 + dice.between(low, high)};
                const float lean = dice.between(-7, 1);
                brush.sweep({at, at + Point{lean * 0.3f, -7}, at + Point{lean, -dice.between(10, 17)}}, 2.2f, 1);
            }
        });
        brush.fill(color, 0.8f);
    }
}

constexpr int kLeader = 11001;
/// The sun stands low before them.
const sculpture::Light kEvening{.towardsSun = sculpture::Vector{0.62f, 0.3f, 0.72f}.unit(),
                                .sun = {3.3f, 2.6f, 1.85f},
                                .sky = {0.66f, 0.58f, 0.84f},
                                .ground = {0.42f, 0.28f, 0.3f},
                                .towardsRim = sculpture::Vector{0.8f, 0.3f, -0.5f}.unit(),
                                .rim = {2.4f, 1.5f, 0.8f}};

/// A lord and his men, who have seen the castle for the first time.
void company(Brush& brush) {
    const auto place = [&](Point foot, float size, const steed::Rider& rider) {
        brush.soft(4, [&] { brush.ellipse(foot + Point{0, 2}, size * 0.4f, size * 0.035f).fill(0x080814, 0.7f); });
        const Rect square{foot.x - size / 2, foot.y - size, size, size};
        brush.lit([&] { brush.within(square, [&] { steed::ride(brush, rider, kEvening); }); },
                  [&] {
                      brush.box({0, 0, panorama::kWidth, 900}).fill(0xffb070, 0.1f);
                      brush.gleam({2.2f, -1.2f}, 0xffd8a0, 0.95f);
                  });
    };
    place({456, 772}, 150, {kSapphire, steed::Rider::Spear});
    place({554, 790}, 174, {kSapphire, steed::Rider::Banner});
    place({322, 804}, 400, {kSapphire, steed::Rider::Spear, kLeader, steed::Rider::Pace::Rears});
}

}  // namespace

void title(Brush& brush) {
    sky(brush);
    for (const panorama::Range& far :
         {panorama::Range{{{-20, 450}, {60, 400}, {130, 500}, {220, 560}, {400, 560}, {440, 480}, {790, 380}},
                          kPlain + 20,
                          {0xffccac, 0xb07c9c},
                          0xffc090},
          panorama::Range{{{-20, 510}, {40, 480}, {150, 570}, {250, 590}, {420, 590}, {700, 470}, {790, 520}},
                          kPlain + 20,
                          {0xf8b098, 0x84608c},
                          0xffc090}})
        panorama::range(brush, kSunset, far);
    valley(brush);
    castle(brush);
    woods(brush);
    ledge(brush);
    company(brush);
    for (const auto& [foot, high] : {std::pair{Point{660, 1040}, 290.0f},
                                     {Point{744, 1050}, 420.0f},
                                     {Point{596, 1040}, 180.0f},
                                     {Point{16, 1040}, 240.0f},
                                     {Point{92, 1040}, 150.0f}})
        panorama::fir(brush, kSunset, foot, high, {0xffb488, 0x0c1026});
    Dice dice(3);
    for (int i = 0; i < 70; ++i)
        brush.circle({dice.between(0, panorama::kWidth), dice.between(480, 900)}, dice.between(0.6f, 2))
            .fill(0xffe0a0, dice.between(0.3f, 0.9f));
    brush.ellipse({384, 500}, 660, 780).fillOut(0x080a20, 0x080a20, 0, 0.5f);
}

}  // namespace scenery
