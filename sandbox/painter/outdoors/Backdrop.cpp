/*
 * Paints the layers of broad scenes: sky, clouds, mountains, ground and grass, and the people,
 * banners and lights that stand in them. Everything is put on the brush at once, so what is called
 * later covers what came before, and a scene has to go from far to near. Many of the painters
 * first ask the brush whether it reaches their place and return early if it does not. Whatever is
 * strewn by chance uses a given or fixed seed, so that a scene stays the same whenever it is
 * painted again.
 */
#include "sandbox/painter/outdoors/Backdrop.h"

#include <array>
#include <cmath>
#include <tuple>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using namespace ink;

namespace backdrop {

namespace {

/// Whether something between these heights would be seen.
bool reaches(const Brush& brush, float top, float foot) {
    return brush.reaches({kLeft, top, kRight - kLeft, foot - top});
}

}  // namespace

void sky(Brush& brush, uint32_t top, uint32_t horizon, Point light, uint32_t color) {
    brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(top, horizon);
    glow(brush, light, 120, color, 0.45f);
    glow(brush, light, 50, color, 0.6f);
    // The seed comes from the two colours, so a sky keeps its veil each time it is painted while
    // other colours usually get another. It lies between 0 and 96.
    outdoors::veil(brush, {kLeft, 0, kRight - kLeft, 56}, {top, mixed(top, horizon, 0.6f), light, color},
                   (top ^ horizon) % 97);
}

void clouds(Brush& brush, unsigned seed, uint32_t horizon, uint32_t above) {
    outdoors::clouds(brush, {kLeft, 2, kRight - kLeft, 38}, {above, horizon, {20, -30}, 0xffffff}, seed, 44);
}

void grass(Brush& brush, uint32_t color) {
    // The tallest blade is 2.2 + 5 = 7.2 high and stands at 101, so no tip comes above 93.8 and
    // this strip holds them all.
    if (!reaches(brush, 91, 102)) return;
    // One Dice serves both rows, so the front row does not repeat the blades behind it.
    Dice dice(3);
    // Those behind are lower, and lie in more light.
    for (const auto& [share, tone] : {std::pair{0.75f, mixed(color, 0xb8c860, 0.35f)}, {1.0f, color}}) {
        brush
            .gather([&] {
                for (float x = kLeft; x < kRight; x += dice.between(0.5f, 1.3f)) {
                    // Two waves of different length, multiplied and brought to between 0 and 1,
                    // let the grass grow in uneven tufts. At 0 a front blade is 2.2 high.
                    const float tuft = 0.5f + 0.5f * std::sin(x * 0.19f) * std::sin(x * 0.053f);
                    const float high = share * (2.2f + 5 * tuft * dice.between(0.4f, 1));
                    const float lean = dice.between(-0.35f, 0.6f) * high;
                    const float wide = 0.12f * high;
                    brush.polygon({{x - wide, 101.5f},
                                   {x + 0.3f * lean - 0.5f * wide, 101 - 0.6f * high},
                                   {x + lean, 101 - high},
                                   {x + 0.3f * lean + 0.5f * wide, 101 - 0.55f * high},
                                   {x + wide, 101.5f}});
                }
            })
            .fill(tone, 0.9f);
    }
}

void stars(Brush& brush, int count, float below) {
    // With this fixed seed and the same lower bound, a higher count keeps the stars there were and
    // adds new ones.
    Dice dice(5);
    for (int i = 0; i < count; ++i) {
        const Point at{dice.between(kLeft, kRight), dice.between(0, below)};
        brush.circle(at, dice.between(0.25f, 0.7f)).fill(0xffffff, dice.between(0.4f, 1));
    }
}

// Returns places in rising order. The first is at kLeft or beyond it and the last at kRight or
// beyond, so both edges are covered. Both distances must be above 0, or the loops would not end.
std::vector<float> scattered(unsigned seed, float least, float most) {
    constexpr float kFirst = -50;
    Dice dice(seed);
    // Starts within the scene and grows both ways. To the left the steps are the plain average, so
    // 20 and 30 give -75, -100, -125 and -150; only those to the right are thrown.
    std::vector<float> places{kFirst};
    while (places.front() > kLeft) places.insert(places.begin(), places.front() - (least + most) / 2);
    while (places.back() < kRight) places.push_back(places.back() + dice.between(least, most));
    return places;
}

void mountains(Brush& brush, unsigned seed, float foot, float rise, uint32_t light, uint32_t dark) {
    if (!reaches(brush, foot - rise * 1.2f, 110)) return;
    // Fills the land below the mountains first. It starts half a unit above their foot, so no line
    // of sky shows between the two.
    brush.box({kLeft, foot - 0.5f, kRight - kLeft, 110 - foot}).fill(dark);
    outdoors::range(brush, {kLeft, foot - rise, kRight - kLeft, rise}, {seed, light, dark});
}

void ground(Brush& brush, float top, float wave, uint32_t light, uint32_t dark) {
    if (!reaches(brush, top - wave - 2, kPageFoot)) return;
    // The height of the ground is also the phase of its wave, so that several grounds behind one
    // another do not roll in step. With top 80 and wave 3 the surface stays between 77 and 83, and
    // the area starts at 76.
    outdoors::soil(brush, {kLeft - 40, top - wave - 1, kRight - kLeft + 80, kPageFoot + wave - top},
                   {light, dark, [=](float x) { return top + wave * std::sin(x * 0.043f + top); }, 106 - top, kMiddle});
}

void stand(Brush& brush, Point foot, float size, const std::function<void()>& paint) {
    // The square stands on foot with the middle of its lower edge. A size of 20 at {72, 90} gives
    // a square from {62, 70}.
    const Rect place{foot.x - size / 2, foot.y - size, size, size};
    // Some things reach a little beyond theirs.
    const Rect around{place.x - size / 4, place.y - size / 4, size * 1.5f, size * 1.5f};
    // Out of reach, paint is not called at all, so it must not do anything that others rely on.
    if (!brush.reaches(around)) return;
    brush.box(around).inside([&] { brush.within(place, [&] { brush.modelled(paint); }); });
}

void flame(Brush& brush, Point at, float size) {
    glow(brush, at, size * 3.4f, 0xff9a3a, 0.55f);
    // Here at is the middle of the flame, while stand wants its foot, half a size lower.
    stand(brush, at + Point{0, size * 0.5f}, size, [&] { emblem::flame(brush); });
    brush.stir(Stir::Kind::Flame, {at.x - size / 4, at.y - size / 2, size / 2, size}, at + Point{0, size / 2});
}

int inOwnColours(const Brush& brush, int who) {
    // Only soldiers of the player's side who still have the digit for any house are changed. For
    // house 2, 100'126'100 becomes 100'122'100; foes, townsfolk and those who already have a house
    // stay as they are.
    const bool servesAny = who / people::kOnSide == 1 && who / 1000 % 10 == kAnyHouse;
    return servesAny && brush.getHouse() ? ofHouse(who, *brush.getHouse()) : who;
}

const Ink& ownCloth(const Brush& brush) {
    return brush.getHouse() ? *kHouseInks[*brush.getHouse()] : kSapphire;
}

void company(Brush& brush, const Hour& hour, std::span<const Figure> figures) {
    constexpr uint32_t kShadow = 0x10142c;
    for (const Figure& one : figures) {
        // From his helmet to his feet he is as high as told.
        const float size = one.high / 0.78f;
        // The feet are 46 hundredths from the left of the square, and mirrored turns the figure
        // about the same 46, so somebody who looks left still stands on his foot.
        const Rect place{one.foot.x - size * 0.46f, one.foot.y - size * 0.95f, size, size};
        if (!brush.reaches({place.x - size / 2, place.y - size / 2, size * 2, size * 1.6f})) continue;
        const auto turned = [&](const std::function<void()>& paint) {
            brush.within(place, [&] { one.looksLeft ? brush.mirrored(46, paint) : paint(); });
        };
        const auto somebody = [&] {
            one.who < 100 ? people::neighbour(brush, one.who, one.pose)
                          : people::fighter(brush, inOwnColours(brush, one.who), one.pose);
        };
        // The shadow on the ground comes first, so that the feet stand on it.
        brush.ellipse(one.foot + Point{0.06f, 0} * one.high, 0.4f * one.high, 0.1f * one.high)
            .fillOut(kShadow, kShadow, 0.4f, 0);
        brush.lit([&] { turned(somebody); },
                  [&] {
                      // Three times as wide as the figure's square and laid around it, so that
                      // weapons that reach out of the square are shaded too.
                      brush.box({place.x - size, place.y - size, 3 * size, 3 * size}).fill(hour.shade, hour.depth);
                      brush.gleam(Point{hour.from, -0.5f} * (size * 0.022f), hour.light, 0.75f);
                  });
        // The torch burns after the shade was laid, so the hour does not darken its fire. It goes
        // through turned to stay in the hand of somebody mirrored.
        if (one.pose == people::Pose::Torch) turned([&] { light::fire(brush, {70, 24}, 13, 25); });
    }
}

void shadowOf(Brush& brush, Point foot, float high, Tool tool, uint32_t rim, const Ink& cloth) {
    if (!brush.reaches({foot.x - high, foot.y - high * 2.2f, high * 2.5f, high * 2.4f})) return;
    constexpr uint32_t kShade = 0x0c090b;
    // Counts in heights of the figure, upwards from the foot: with 20 high, {0.33, 1.34} is 6.6 to
    // the right and 26.8 up.
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * high; };
    // Every tool shares this shaft. It is drawn before the body, so the arm can lie over it.
    if (tool != Tool::None) {
        brush.path({at(0.27f, 0), at(0.33f, 1.34f)}).line(kShade, high * 0.045f).line(rim, high * 0.012f, 0.6f);
    }
    if (tool == Tool::Spear) {
        brush.polygon({at(0.34f, 1.56f), at(0.38f, 1.32f), at(0.29f, 1.32f)}).fill(kShade).line(rim, 0.3f, 0.8f);
    }
    if (tool == Tool::Axe) {
        brush
            .curve({at(0.34f, 1.24f), at(0.48f, 1.36f), at(0.58f, 1.3f), at(0.6f, 1.1f), at(0.52f, 0.94f),
                    at(0.47f, 1.04f), at(0.33f, 1.06f)})
            .fill(kShade)
            .line(rim, high * 0.014f, 0.9f);
    }
    // A point given twice makes a corner in the curve; without that the cloth would be round at
    // its edges.
    if (tool == Tool::Banner) {
        brush
            .curve({at(0.33f, 1.34f), at(0.33f, 1.34f), at(0.55f, 1.39f), at(0.78f, 1.3f), at(0.98f, 1.34f),
                    at(0.98f, 1.34f), at(0.88f, 1.1f), at(0.96f, 0.84f), at(0.96f, 0.84f), at(0.76f, 0.82f),
                    at(0.54f, 0.9f), at(0.31f, 0.84f), at(0.31f, 0.84f)})
            .shade(cloth, 1);
    }
    // The cloak blows away from the light.
    brush
        .curve({at(-0.15f, 0.77f), at(0, 0.83f), at(0.16f, 0.77f), at(0.22f, 0.5f), at(0.34f, 0.2f), at(0.4f, 0.07f),
                at(0.4f, 0.07f), at(0.18f, 0.1f), at(0, 0.06f), at(-0.2f, 0.1f), at(-0.2f, 0.1f), at(-0.16f, 0.45f)})
        .fillDown(cloth.middle, cloth.dark);
    // The 0.03 moves both soles to the left, so the feet point the same way and not apart.
    for (const float side : {-1.0f, 1.0f}) {
        brush
            .polygon({at(side * 0.02f, 0.42f), at(side * 0.11f, 0.42f), at(side * 0.13f, 0.03f),
                      at(side * 0.16f - 0.03f, 0), at(side * 0.05f - 0.03f, 0)})
            .fill(kShade);
    }
    // A coat with a belt, and what lies on the shoulders.
    brush
        .curve({at(-0.07f, 0.82f), at(0.07f, 0.82f), at(0.15f, 0.72f), at(0.1f, 0.52f), at(0.15f, 0.27f),
                at(0.15f, 0.27f), at(-0.15f, 0.27f), at(-0.15f, 0.27f), at(-0.1f, 0.52f), at(-0.15f, 0.72f)})
        .fillDown(cloth.dark, kShade);
    brush.path({at(-0.1f, 0.5f), at(0.1f, 0.5f)}).line(rim, high * 0.02f, 0.45f);
    // The hand ends at {0.3, 0.62}, where the shaft passes, so it seems to hold whatever tool
    // there is.
    brush.path({at(0.14f, 0.71f), at(0.2f, 0.54f), at(0.3f, 0.62f)}).line(kShade, high * 0.07f);
    brush.path({at(-0.14f, 0.71f), at(-0.19f, 0.52f), at(-0.15f, 0.38f)}).line(kShade, high * 0.065f);
    for (const float side : {-0.14f, 0.14f}) brush.ellipse(at(side, 0.745f), high * 0.07f, high * 0.05f).fill(kShade);
    const float light = high * 0.016f;
    // Runs along the outer edge of the left arm: its middle is at -0.19 and half its width is
    // 0.0325, which comes to about -0.225.
    brush.bend({{at(-0.07f, 0.82f), at(-0.15f, 0.795f), at(-0.21f, 0.74f), at(-0.225f, 0.54f), at(-0.185f, 0.38f)}})
        .line(rim, light, 0.9f);
    brush.bend({{at(-0.13f, 0.4f), at(-0.155f, 0.27f)}}).line(rim, light, 0.8f);
    brush.path({at(-0.135f, 0.25f), at(-0.15f, 0.02f)}).line(rim, light, 0.6f);
    // The helmet comes to a point, and falls down to the neck.
    brush
        .curve({at(0, 1.04f), at(0, 1.04f), at(0.065f, 0.97f), at(0.075f, 0.88f), at(0.09f, 0.81f), at(0.09f, 0.81f),
                at(-0.09f, 0.81f), at(-0.09f, 0.81f), at(-0.075f, 0.88f), at(-0.065f, 0.97f)})
        .fill(kShade);
    brush.bend({{at(0, 1.04f), at(-0.065f, 0.97f), at(-0.075f, 0.88f), at(-0.09f, 0.82f)}}).line(rim, light, 0.9f);
    brush.path({at(-0.07f, 0.93f), at(0.03f, 0.93f)}).line(rim, light, 0.5f);
}

void drift(Brush& brush, int count, uint32_t color, float largest) {
    Dice dice(11);
    for (int i = 0; i < count; ++i) {
        const Point at{dice.between(kLeft, kRight), dice.between(0, 100)};
        brush.circle(at, dice.between(0.3f, largest)).fill(color, dice.between(0.3f, 0.9f));
    }
}

void beams(Brush& brush, Point from, uint32_t color, float opacity) {
    // Each beam widens from 8 to 34 on its way down and fades to nothing at 90. At the foot they
    // are 42 apart, which leaves gaps of 8 between them.
    for (const float to : {20.0f, 62.0f, 104.0f})
        brush.polygon({from, from + Point{8, -2}, {to + 34, 110}, {to, 110}})
            .fillAlong(from, color, {to + 17, 90}, color, opacity, 0);
}

void banner(Brush& brush, float x, float top, float size, const Ink& cloth) {
    // Here x is the middle of the flag, not its left edge.
    brush.within({x - size / 2, top, size, size}, [&] { carving::flag(brush, cloth); });
}

}  // namespace backdrop
