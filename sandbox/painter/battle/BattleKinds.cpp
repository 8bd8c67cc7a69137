/*
 * Paints the moving effects and the signs of a battle: dust, clashing blades, an unrolling cloth,
 * fires, banners, boards and missiles. Each painter gets a brush and a subject and keeps nothing
 * from one picture to the next. The series work out their shapes from the subject's number alone,
 * through a share that runs from 0 to 1 or, for the fires, goes round. What looks random comes
 * from a fixed hash, so a grain or spark is the same one in every picture of its series. Within a
 * painter, later shapes cover earlier ones, so the order of the calls matters.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/battle/Sides.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

// The series of a battle. Each is painted in 100 by 100 units, its first picture has the number 1.

namespace kind {

namespace {

/// How far a series has come with this picture: 0 to 1, or from one number to another.
float progress(const Subject& subject, int last, int first = 1) {
    // Picture 4 of 7 gives (4 - 1) / (7 - 1) = 0.5. Numbers outside the series stay at 0 or 1, so
    // a series holds its last state. The two ends must differ, or this divides by zero.
    return std::clamp(static_cast<float>(subject.number - first) / static_cast<float>(last - first), 0.0f, 1.0f);
}
/// Quick at first.
float easeOut(float share) {
    // Half of the way in gives 1 - 0.5 * 0.5 = 0.75.
    return 1 - (1 - share) * (1 - share);
}
/// From 0 to 1: spreads things without a pattern.
float scatter(int i, int what = 0) {
    // An integer hash: unsigned numbers may overflow here without harm. The same pair of arguments
    // gives the same result, and another value of what gives a thing a second, unrelated number.
    uint32_t bits = static_cast<uint32_t>(i + 1) * 2'654'435'761U + static_cast<uint32_t>(what) * 40'503U;
    bits = (bits ^ bits >> 15) * 2'246'822'519U;
    // Steps of a thousandth, from 0 to 0.999: 1 itself is not reached.
    return static_cast<float>((bits ^ bits >> 13) % 1000) / 1000;
}
// As y grows downwards, degrees run clockwise: 0 lies to the right of the middle and 90 below it.
Point onCircle(Point middle, float radius, float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return middle + Point{std::cos(angle), std::sin(angle)} * radius;
}

/// A cloud without an edge, lit from above.
void puff(Brush& brush, Point at, float radius, const Ink& dust, float opacity) {
    // The shade lies down and to the right, and is a little larger than the cloud, so that it
    // shows on that side only. It has to be painted first, the highlight at the upper left last.
    const Point low{at.x + radius * 0.15f, at.y + radius * 0.2f};
    brush.circle(low, radius * 1.12f).fillOut(dust.middle, dust.middle, 0.85f * opacity, 0);
    brush.circle(at, radius).fillOut(dust.light, dust.light, opacity, 0);
    brush.circle({at.x - radius * 0.2f, at.y - radius * 0.25f}, radius * 0.6f)
        .fillOut(dust.light, dust.light, opacity, 0);
}

// A blade of light through the middle of the 100 by 100 picture: a lens with pointed ends, which
// lies level and is then turned.
void cutAcross(Brush& brush, float degrees, float reach, float thick) {
    brush.turned({50, 50}, degrees, [&] {
        const auto lens = [&](float half) -> Brush& {
            return brush.curve({{50 - reach, 50},
                                {50 - reach * 0.4f, 50 - half * 0.75f},
                                {50, 50 - half},
                                {50 + reach * 0.4f, 50 - half * 0.75f},
                                {50 + reach, 50},
                                {50 + reach * 0.4f, 50 + half * 0.75f},
                                {50, 50 + half},
                                {50 - reach * 0.4f, 50 + half * 0.75f}});
        };
        // The amber lens is 1.6 thicker on either side and lies below the white one, which leaves
        // a coloured rim.
        lens(thick + 1.6f).fill(kAmber.middle, 0.75f);
        lens(thick).fill(0xffffff);
    });
}

}  // namespace

void dust(Brush& brush, const Subject& subject) {
    constexpr float kGround = 84;
    constexpr int kEachSide = 7;
    constexpr Ink kDryEarth{0xf0dfc0, 0xa98f6d, kEarth.dark};
    const Ink& ink = inkOf(subject, kDryEarth);
    const float t = progress(subject, 7);
    const float out = easeOut(t);
    // The square keeps the dust thick at first and thins it quickly later: picture 1 has 0.97,
    // picture 4 about 0.73, and picture 7 only the last 0.02.
    const float opacity = 0.95f * (1 - t * t) + 0.02f;
    brush.within(brush.all(), [&] {
        brush.ellipse({50, kGround + 2}, 30 + 16 * out, 4.5f).fillOut(ink.dark, ink.dark, 0.45f * opacity, 0);
        for (const float side : {-1.0f, 1.0f}) {
            for (int i = 0; i < kEachSide; ++i) {
                // A low bank: highest a third from the middle, flat towards its end.
                const float place = (static_cast<float>(i) + 0.5f) / kEachSide;
                // The limit of 1 ends the sine at zero. Without it the outermost places, from 0.75
                // on, would get a negative hill and shrink.
                const float hill = std::sin(std::numbers::pi_v<float> * std::min(place + 0.25f, 1.0f));
                const float full = 8 + 5 * hill + (i % 2 == 0 ? 2.0f : 0.0f);
                // A puff starts with 35 percent of its full size and grows with the eased share.
                const float radius = full * (0.35f + 0.65f * out);
                // Outer puffs travel further than inner ones, up to 14 units against 2, so the
                // bank stretches as it spreads instead of just moving.
                const float away = 4 + 26 * place + (2 + 12 * place) * out;
                // The right side takes its numbers three places further on, so that the two banks
                // don't mirror each other. The rise follows t and not the eased share: dust still
                // climbs when it has almost stopped spreading.
                const float rise = radius * 0.4f + (3 + 9 * scatter(i + (side > 0 ? 3 : 0))) * t;
                puff(brush, {50 + side * away, kGround - rise}, radius, ink, opacity * (1 - 0.75f * place));
            }
        }
        // Grains hop up, and fall back before the dust is gone.
        for (int i = 0; i < 10; ++i) {
            // Starts at 0.15, so the grains are already in the air in picture 1. The sine is back
            // at zero when t is about 0.65, which means that they are gone from picture 5 on.
            const float leap = std::sin(std::numbers::pi_v<float> * std::min(0.15f + 1.3f * t, 1.0f));
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            // Even grains go to the right, odd ones to the left. A grain fades only in the lowest
            // quarter of the leap, where four times the leap is less than 1.
            const Point grain{50 + side * (15 + 27 * scatter(i, 3) + 6 * t), kGround - (16 + 18 * scatter(i)) * leap};
            brush.circle(grain, 0.8f + 0.8f * scatter(i)).fill(ink.middle, std::min(4 * leap, 1.0f));
        }
    });
}

void clash(Brush& brush, const Subject& subject) {
    const float t = progress(subject, 4);
    // The cube holds the light back from fading: the four pictures have about 1, 0.97, 0.78 and
    // 0.25.
    const float faded = 1 - 0.75f * t * t * t;
    const Point middle{50, 50};
    brush.within(brush.all(), [&] {
        brush.faint(faded, [&] {
            brush.circle(middle, 24 + 12 * t).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
            // The two cuts grow longer and thinner at once. Their reach ends at 34 + 13 = 47, so
            // the tips stay inside the 50 units around the middle.
            for (const float turn : {-38.0f, 38.0f}) cutAcross(brush, turn, 34 + 13 * t, 3.4f - 2.6f * t);
            brush.star(middle, 4, 27 - 12 * t, 3.6f - 2 * t).fill(0xffffff);
            brush.circle(middle, 11 - 6 * t).fillOut(0xffffff, 0xffffff, 1, 0);
            constexpr int kSparks = 22;
            for (int i = 0; i < kSparks; ++i) {
                // Sparks stand about 16.4 degrees apart, and the scatter adds less than 9, so they
                // look uneven but can't change their order.
                const float angle = 360.0f * static_cast<float>(i) / kSparks + 9 * scatter(i);
                const float far = 24 + (6 + 17 * scatter(i, 1)) * easeOut(t);
                // The limit of 46 holds before the fall is added. The fall grows with the square
                // of t, as a weight drops, and reaches 9 units.
                const Point at = onCircle(middle, std::min(far, 46.0f), angle) + Point{0, 9 * t * t};
                // Six of the 22 are splinters, by turns steel and wood, and the rest are streaks
                // of light.
                if (i % 4 == 0) {
                    const float size = 2.2f + 1.4f * scatter(i);
                    const Ink& splinter = i % 8 == 0 ? kSteel : kWood;
                    // A splinter tumbles by 100 degrees from one picture to the next, on top of
                    // the direction in which it flies.
                    brush.turned(at, angle + 300 * t, [&] {
                        brush
                            .polygon({{at.x - size, at.y},
                                      {at.x + size * 0.6f, at.y - size * 0.8f},
                                      {at.x + size, at.y + size * 0.7f}})
                            .shade(splinter, 0.6f);
                    });
                } else {
                    // Thin at its tail.
                    const float length = 7 - 4 * t;
                    // Drawn pointing to the right and then turned by its own angle, so that the
                    // tail points back to the middle.
                    brush.turned(at, angle, [&] {
                        brush.polygon({{at.x - length, at.y}, {at.x, at.y - 1}, {at.x + 1.6f, at.y}, {at.x, at.y + 1}})
                            .line(kAmber.middle, 1)
                            .fill(kGold.light);
                    });
                }
            }
        });
    });
}

void unrolling(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kWine);
    const float t = progress(subject, 6);
    // The cloth opens from 14 to 94 percent of the width, fast at first because of the cube. From
    // picture 6 on it stays open, which the gleam below relies on.
    const float half = brush.width() * (0.07f + 0.4f * (1 - (1 - t) * (1 - t) * (1 - t)));
    const float middle = brush.width() / 2;
    const float h = brush.height();
    const Rect cloth{middle - half, h * 0.16f, 2 * half, h * 0.68f};
    brush.box({cloth.x, cloth.y + 3, cloth.width, cloth.height}, 2).shadow(4, 0.5f);
    brush.box(cloth).fillDown(ink.middle, ink.dark);
    // A calm ground for the words, lighter where the cloth bulges.
    brush.ellipse({middle, cloth.y + cloth.height * 0.4f}, half, cloth.height * 0.5f)
        .fillOut(ink.light, ink.middle, 0.4f, 0);
    // Here y is the upper edge of the cloth and top() the one opposite, so both trims lie 4 inside
    // the cloth.
    for (const float y : {cloth.y + 4, cloth.top() - 4}) {
        brush.path({{cloth.x, y}, {cloth.right(), y}}).line(kGold.dark, 2.4f).line(kGold.middle, 1.2f);
    }
    // Pictures 7 to 10 let a gleam run over the open cloth. Counted from 6 to 11, its middle
    // stands at 0.22, 0.44, 0.66 and 0.88 of the width.
    if (subject.number >= 7 && subject.number <= 10) {
        const float x = cloth.x + cloth.width * progress(subject, 11, 6) * 1.1f;
        brush.box(cloth).inside([&] {
            // Four slanted bands of falling width lie on each other. Each adds a little white, so
            // the gleam is brightest in its middle and has soft sides.
            for (const float half : {15.0f, 11.0f, 7.0f, 3.0f}) {
                brush
                    .polygon({{x + 10 - half, cloth.y},
                              {x + 10 + half, cloth.y},
                              {x - 10 + half, cloth.top()},
                              {x - 10 - half, cloth.top()}})
                    .fill(0xffffff, 0.05f);
            }
        });
    }
    // The rods come last, since they have to cover the ends of the cloth, and they move apart with
    // it.
    for (const float x : {cloth.x, cloth.right()}) {
        brush.box({x - 3.4f, h * 0.08f, 6.8f, h * 0.84f}, 3).shadow(1.5f, 0.5f).shade(kGold, 1);
        for (const float y : {h * 0.08f, h * 0.92f}) brush.circle({x, y}, 5).shade(kGold, 1);
    }
}

namespace {

/// It leaps out of step with the others.
struct Flame {
    Point foot;
    float width;
    float height;
    // In rounds, not degrees: 0.5 makes a flame low when one with 0 is high.
    float phase;
};

/// Twenty pictures that go round, with one column of smoke, which the wind bends and takes apart.
void blaze(Brush& brush, const Subject& subject, std::span<const Flame> flames, Point smoke) {
    constexpr float kPictures = 20;
    constexpr int kPuffs = 12;
    // Picture 20 is the same as picture 0, so the series can repeat without a jump.
    const float t = static_cast<float>(subject.number % static_cast<int>(kPictures)) / kPictures;
    brush.within(brush.all(), [&] {
        for (int i = 0; i < kPuffs; ++i) {
            // The puffs are spread evenly over one life, and each begins again when it ends: with
            // t = 0.5, puff 9 has 0.5 + 0.75 = 1.25 and so the age 0.25.
            const float age = std::fmod(t + static_cast<float>(i) / kPuffs, 1.0f);
            // Appears during the first fifth of its life, is strongest there with 0.64, and has
            // faded to nothing at the end. This hides the jump back to the foot of the column.
            const float seen = 0.8f * std::min(age * 5, 1.0f) * (1 - age);
            // The square bends the column: halfway up a puff has drifted 9.5 units, at the end 32.
            const Point at = smoke + Point{6 * age + 26 * age * age + 3 * scatter(i), -30 * age};
            brush.circle(at, 7 + 9 * age).fillOut(mixed(0x2e2624, 0x6a6260, age), 0x4a4240, seen, 0);
        }
        for (const Flame& flame : flames) {
            // Two leaps in one round. The factor of t has to be a whole number, or the flames
            // would jump where the series starts again.
            const float leap = std::sin(2 * std::numbers::pi_v<float> * (2 * t + flame.phase));
            // A flame gets narrower as it gets taller. Its height swings between 0.72 and 1 of the
            // given one, so that is the most it reaches.
            light::fire(brush, flame.foot, flame.width * (1 - 0.08f * leap), flame.height * (0.86f + 0.14f * leap));
        }
    });
}

}  // namespace

void burningTown(Brush& brush, const Subject& subject) {
    // Sorted by the height of the foot: flames further down in the picture are painted later and
    // stand in front.
    constexpr Flame kFlames[] = {{{40, 47}, 13, 28, 0.6f},
                                 {{51, 48}, 14, 36, 0.15f},
                                 {{31, 54}, 12, 21, 0},
                                 {{61, 55}, 13, 26, 0.8f},
                                 {{46, 56}, 15, 24, 0.4f}};
    blaze(brush, subject, kFlames, {46, 36});
}

void burningRoof(Brush& brush, const Subject& subject) {
    constexpr Flame kFlames[] = {
        {{51, 60}, 25, 50, 0.15f}, {{42, 75}, 20, 42, 0.6f}, {{60, 75}, 20, 45, 0.35f}, {{50, 83}, 27, 34, 0}};
    blaze(brush, subject, kFlames, {50, 44});
}

void sideBoard(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kNight);
    const Rect all{2, 2, brush.width() - 4, brush.height() - 4};
    brush.box(all, 12).fillDown(mixed(ink.middle, ink.dark, 0.5f), mixed(ink.dark, 0x24202a, 0.5f));
    brush.inside([&] { brush.ellipse({0, 0}, all.width * 0.7f, all.height).fillOut(ink.light, ink.middle, 0.4f, 0); });
    // The box is laid out again, because the glow has put an ellipse in its place, and the line
    // has to lie on top of that glow.
    brush.box(all, 12).line(ink.light, 2, 0.5f);
}

void banner(Brush& brush, const Subject& subject) {
    prop::standard(brush, {brush.width() * 0.1f, brush.height()}, brush.height() * 0.95f, sideOf(subject, kRuby),
                   beastOf(subject));
}

void houseCount(Brush& brush, const Subject& subject) {
    surface::plate(brush, sideOf(subject, kNight));
}

void onslaught(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kRuby);
    const float w = brush.width();
    const float h = brush.height();
    // All bands share this slant: a point moves right by the whole lean at the top of the picture
    // and by nothing at its foot. With a height of 100, y = 4 moves by 38.4 and y = 96 by 1.6. So
    // the gold bars fit the edges of the field.
    const float lean = h * 0.4f;
    const auto band = [&](float top, float foot) -> Brush& {
        const auto x = [&](float y) { return lean * (1 - y / h); };
        return brush.polygon({{x(top), top}, {w - lean + x(top), top}, {w - lean + x(foot), foot}, {x(foot), foot}});
    };
    band(4, h - 4).fillAlong({0, 0}, mixed(ink.dark, 0x0a0a18, 0.3f), {w, 0}, ink.middle);
    brush.inside([&] {
        // Light breaks out where he stands.
        brush.ellipse({w * 0.29f, h * 0.55f}, w * 0.34f, h * 0.95f)
            .fillOut(mixed(ink.light, 0xffffff, 0.5f), ink.light, 0.95f, 0);
        // Each streak keeps to its own of 46 strips, which spreads them over the height without
        // gaps. They may start left of the picture, and are thickest at 0.8 of their length, so
        // they seem to rush to the right.
        for (int i = 0; i < 46; ++i) {
            const float y = h * (static_cast<float>(i) + scatter(i)) / 46;
            const float from = w * (scatter(i, 1) * 1.2f - 0.3f);
            const float length = w * (0.16f + 0.4f * scatter(i, 2));
            const float thick = 1 + 4 * scatter(i, 3);
            brush
                .polygon({{from, y},
                          {from + length * 0.8f, y - thick},
                          {from + length, y},
                          {from + length * 0.8f, y + thick}})
                .fill(i % 3 == 0   ? ink.dark
                      : i % 3 == 1 ? 0xffffff
                                   : ink.light,
                      i % 3 == 1 ? 0.28f : 0.4f);
        }
        // Calm behind the words.
        brush.ellipse({w * 0.66f, h * 0.5f}, w * 0.3f, h * 0.42f).fillOut(ink.dark, ink.dark, 0.75f, 0);
    });
    // These bars come last and cover the upper and lower edge of the field, which lie at 4 and h -
    // 4.
    for (const auto& [top, foot] : {std::pair{2.0f, 13.0f}, {h - 13, h - 2}})
        band(top, foot).fillAlong({0, 0}, kGold.middle, {w, 0}, kGold.light).line(kGold.dark, 1.6f);
}

void stuckArrow(Brush& brush, const Subject&) {
    // Shaft and feathers only, without a head. The feathers have fixed sizes and need 8 units
    // above and below the middle.
    const float y = brush.height() / 2;
    brush.box({12, y - 1.8f, brush.width() - 12, 3.6f}, 1.5f).shade(kParchment, 1);
    for (const float side : {-1.0f, 1.0f}) {
        brush.polygon({{6, y + side * 8}, {20, y + side * 8}, {28, y}, {14, y}}).shade(kCloth, 1);
    }
}

void arrowInFlight(Brush& brush, const Subject& subject) {
    const float y = brush.height() / 2;
    const float w = brush.width();
    // The trail has to be painted before the arrow that flies in front of it.
    brush.polygon({{0, y - 1.2f}, {w * 0.6f, y - 4}, {w * 0.6f, y + 4}}).fill(0xffffff, 0.3f);
    stuckArrow(brush, subject);
    brush.polygon({{w - 1, y}, {w - 18, y - 7}, {w - 14, y}, {w - 18, y + 7}}).shade(kSilver, 1.2f);
}

void stoneInFlight(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // The stone reaches 40 units to the side, which at the scale used below is 0.42 of the height.
    // That fits the 0.46 left between its middle and the right edge.
    const Point middle{w - h * 0.46f, h / 2};
    // Dust follows it.
    brush.soft(0.06f * h, [&] {
        brush.curve({{0, 0.5f * h}, {0, 0.5f * h}, {middle.x, 0.14f * h}, {middle.x, 0.86f * h}})
            .fillAlong({0, 0}, 0xe8dccc, {middle.x, 0}, 0xb8a898, 0, 0.7f);
    });
    sculpture::Sculpture sculpture({.towardsSun = sculpture::Vector{-0.4f, 0.8f, 0.5f}.unit()});
    sculpture::Body& boulder = sculpture.add(sculpture::Place(), sculpture::clothOf(kStone));
    sculpture::Chisel(boulder)
        .add(6)
        .ball({}, {40, 35, 36})
        .ball({14, 12, 10}, {26, 24, 24})
        .carve(5)
        .ball({-34, 30, 30}, 22);
    // Low bumps of at most 1.8 units. Two waves that run in different directions are multiplied,
    // so no stripes appear. This has to be set before the stone is painted.
    boulder.relief = [](const sculpture::Vector& at) {
        return 1.8f * std::sin(0.12f * at.x + 0.07f * at.y) * std::sin(0.15f * at.y - 0.1f * at.x + 0.1f * at.z);
    };
    sculpture.paint(brush, middle, 0.0105f * h);
}

}  // namespace kind
