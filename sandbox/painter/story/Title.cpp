/*
 * Paints the opening picture, a castle at sunrise with three riders looking across from a near
 * height. title() calls the parts from back to front, so later ones cover earlier ones: sky, two
 * mountain ranges, valley, castle, woods, ledge, riders, framing firs, floating specks and a dark
 * rim. The parts share no changing state except the brush. What ties them together is kPlain, the
 * height of the horizon, and kSunrise, the point handed to whatever needs to know where the light
 * comes from. Moving either one shifts several parts at once.
 */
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
// Clouds, beams, ranges and framing firs get this point as their light, and woods() compares each
// tree with its x to find the bright side.
constexpr Point kSunrise{352, 528};

void sky(Brush& brush) {
    // Three bands, each starting in the colour in which the one above ends. They overlap by one
    // unit (260 against 259, 450 against 449), so no seam can show between them. The last ends at
    // 609, below kPlain, where the valley covers it.
    brush.box({0, 0, panorama::kWidth, 260}).fillDown(0x2468bc, 0x74b4e8);
    brush.box({0, 259, panorama::kWidth, 191}).fillDown(0x74b4e8, 0xe4dcc8);
    brush.box({0, 449, panorama::kWidth, 160}).fillDown(0xe4dcc8, 0xffd484);
    light::glow(brush, kSunrise, 600, 0xffdc88, 0.9f);
    const panorama::Light high{0xffffff, 0x8cb4e0};
    const panorama::Light low{0xfff0c8, 0xb0b8d8};
    // Counted up before each use and carried on into the second loop, so the six clouds get the
    // seeds 2 to 7 and no two share one.
    unsigned seed = 1;
    for (const auto& [foot, size] :
         {std::pair{Point{70, 290}, 190.0f}, {Point{730, 230}, 210.0f}, {Point{290, 200}, 100.0f}})
        panorama::cloud(brush, kSunrise, ++seed, foot, size, high);
    for (const auto& [foot, size] :
         {std::pair{Point{20, 420}, 160.0f}, {Point{770, 420}, 170.0f}, {Point{200, 372}, 90.0f}})
        panorama::cloud(brush, kSunrise, ++seed, foot, size, low);
    light::sunbeams(brush, {kSunrise, 0xfff0b8, 0xffd890, 0.34f, 400});
    light::glow(brush, kSunrise, 230, 0xfff0c0, 0.9f);
    brush.circle(kSunrise, 42).fillOut(0xffffff, 0xfff2c0);
}

/// High on a rock above the valley, in the first light.
void castle(Brush& brush) {
    const auto lit = [&](const std::function<void()>& paint) {
        brush.lit(paint, [&] {
            brush.graded({400, 380}, 0xf0d8b0, {690, 560}, 0x6878b0);
            brush.gleam({-2, 0.4f}, 0xffe0a0, 0.8f);
        });
    };
    lit([&] { panorama::rock(brush, {560, 690}, 470, 150); });
    lit([&] { panorama::citadel(brush, {560, 540}, 390, kSapphire, kGold); });
}

/// Far below.
void valley(Brush& brush) {
    panorama::meadow(brush, {{{0, kPlain}, {panorama::kWidth, kPlain}}, 0xf8e490, 0x3c7c44, 330});
    // Haze on the horizon in two halves: it thickens from 0 to 0.5 over the 70 units above kPlain
    // and thins out again over the 90 below. Both must have the same strength where they meet, or
    // a hard line appears there.
    brush.box({0, kPlain - 70, panorama::kWidth, 70})
        .fillAlong({0, kPlain - 70}, 0xffe8a8, {0, kPlain}, 0xffe8a8, 0, 0.5f);
    brush.box({0, kPlain - 0.5f, panorama::kWidth, 90})
        .fillAlong({0, kPlain}, 0xffe8a8, {0, kPlain + 90}, 0xffe8a8, 0.5f, 0);
}

/// Firs from the horizon on.
void woods(Brush& brush) {
    // Air rises where the rock of the castle meets them.
    brush.soft(14, [&] { brush.ellipse({560, 712}, 280, 22).fill(0xe8f4f0, 0.7f); });
    Dice dice(9);
    std::vector<Point> feet;
    for (int i = 0; i < 620; ++i) {
        // The power of 1.4 crowds the firs towards the horizon: a share of 0.5 becomes about 0.38,
        // which puts the foot near 689 rather than at 718, the middle of the range.
        const Point foot{dice.between(-10, panorama::kWidth + 10), kPlain + 8 + 240 * std::pow(dice.share(), 1.4f)};
        const bool isOnRock = foot.x > 320 && foot.y < 708;
        if (!isOnRock) feet.push_back(foot);
    }
    // Far trees have the smaller y and must be painted first, so that nearer ones overlap them.
    std::ranges::sort(feet, {}, &Point::y);
    for (const Point foot : feet) {
        // Runs from about 0.03 at the horizon to 1.03 in front, so the height grows from about 11
        // to 45. Because it can pass 1, the share of the dark colour below is capped.
        const float near = (foot.y - kPlain) / 240;
        const float high = 10 + 34 * near;
        const uint32_t leaves = mixed(0x9cc490, 0x1c4c38, std::min(1.0f, 0.25f + near));
        const uint32_t sunny = mixed(leaves, 0xf0f4a0, foot.x < kSunrise.x ? 0.5f : 0.2f);
        // In three tiers, the lowest of them the widest.
        for (const float up : {0.05f, 0.3f, 0.55f}) {
            const Point tip = foot - Point{0, (up + 0.45f) * high};
            const Point middle = foot - Point{0, up * high};
            const Point aside{(0.3f - 0.3f * up) * high, -0.03f * high};
            // aside.y is negative, which lifts the right corner a little above the middle. Its
            // sign is turned for the left corner, since the whole offset is subtracted there;
            // without that the left side would droop.
            brush.polygon({tip, middle + aside, middle, middle - Point{aside.x, -aside.y}}).fill(leaves);
            const bool isSunRight = foot.x < kSunrise.x;
            brush.polygon({tip, middle, middle + Point{isSunRight ? aside.x : -aside.x, aside.y}}).fill(sunny, 0.6f);
        }
    }
}

/// Grass on the height from which they look across.
void ledge(Brush& brush) {
    Dice dice(6);
    const std::vector<Point> edge{{-40, 722}, {60, 734},  {170, 752}, {300, 758}, {404, 758},
                                  {470, 764}, {560, 784}, {680, 798}, {820, 792}};
    panorama::meadow(brush, {edge, 0xc0cc58, 0x103420, 240});
    for (const auto& [color, low, high] : {std::tuple{0x2c6430u, 4.0f, 60.0f}, {0xe8f49cu, 0.0f, 8.0f}}) {
        // The blades are swept without a colour; the one fill after the gathering colours them
        // together. The dark round spreads 10 to 66 units below the edge, the bright one then
        // keeps to the upper 6 to 14.
        brush.gather([&] {
            for (int i = 0; i < 260; ++i) {
                // Picks a stretch between two neighbouring points of the edge; there is one
                // stretch fewer than there are points, hence the 1 taken off.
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
/// The sun has just risen before them.
const sculpture::Light kSunlight{.towardsSun = sculpture::Vector{0.62f, 0.3f, 0.72f}.unit(),
                                 .sun = {3, 2.7f, 2.25f},
                                 .sky = {0.66f, 0.78f, 1},
                                 .ground = {0.36f, 0.42f, 0.28f},
                                 .towardsRim = sculpture::Vector{0.8f, 0.3f, -0.5f}.unit(),
                                 .rim = {2.2f, 1.9f, 1.3f}};

/// A lord and his men, who have seen the castle for the first time.
void company(Brush& brush) {
    const auto place = [&](Point foot, float size, const steed::Rider& rider) {
        brush.soft(4, [&] { brush.ellipse(foot + Point{0, 2}, size * 0.4f, size * 0.035f).fill(0x080814, 0.7f); });
        // The foot is the middle of the square's lower side, so riders of different sizes stand on
        // the ground at the point given. For the largest it spans 122 to 522 across and 404 to 804
        // down.
        const Rect square{foot.x - size / 2, foot.y - size, size, size};
        brush.lit([&] { brush.within(square, [&] { steed::ride(brush, rider, kSunlight); }); },
                  [&] {
                      brush.box({0, 0, panorama::kWidth, 900}).fill(0xfff0c8, 0.06f);
                      brush.gleam({2.2f, -1.2f}, 0xfff0c8, 0.9f);
                  });
    };
    // From the farthest to the nearest: the feet move down from 772 to 804 while the size grows.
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
                          {0xfff0d8, 0xa0b4dc},
                          0xffdc98},
          panorama::Range{{{-20, 510}, {40, 480}, {150, 570}, {250, 590}, {420, 590}, {700, 470}, {790, 520}},
                          kPlain + 20,
                          {0xdceaf0, 0x789cc4},
                          0xffdc98}})
        panorama::range(brush, kSunrise, far);
    // Its meadow begins at kPlain, 20 units above the foot of both ranges, and so hides where they
    // end.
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
        panorama::fir(brush, kSunrise, foot, high, {0xb4d474, 0x0c2c1c});
    Dice dice(3);
    for (int i = 0; i < 70; ++i)
        brush.circle({dice.between(0, panorama::kWidth), dice.between(480, 900)}, dice.between(0.6f, 2))
            .fill(0xfff8d0, dice.between(0.3f, 0.9f));
    // Clear in the middle and up to 0.3 dark at the rim; it comes last so that it dims everything
    // alike.
    brush.ellipse({384, 500}, 660, 780).fillOut(0x08203c, 0x08203c, 0, 0.3f);
}

}  // namespace scenery
