/*
 * Paints the brief marks of a hit around the point 50, 50. Spear and axe share a glowing star and
 * pointed streaks, and differ in how many streaks there are, how these spread, and in the arc of
 * the blow. Dust is made of soft discs instead.
 */
#include "sandbox/painter/battle/Impacts.h"

#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace impact {

namespace {

constexpr Point kMiddle{50, 50};

// As y grows downwards, angles run clockwise: 90 degrees and 10 far give 50, 60.
Point towards(float degrees, float far) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return kMiddle + Point{std::cos(angle), std::sin(angle)} * far;
}

/// Where the weapon has landed.
void flash(Brush& brush, float size) {
    brush.keepPlain();
    brush.circle(kMiddle, size).fillOut(0xfff2c4, kAmber.light, 0.85f, 0);
    brush.star(kMiddle, 7, 0.8f * size, 0.22f * size, 12).fill(0xffffff);
}

/// Thin where it comes from.
void streak(Brush& brush, float degrees, float from, float to, float thick) {
    brush.turned(kMiddle, degrees, [&] {
        const Point head = kMiddle + Point{to, 0};
        // It is widest 2 * thick behind the head: with the head at 34 and a thickness of 1.2, that
        // is at 31.6.
        brush.polygon({kMiddle + Point{from, 0}, head - Point{2 * thick, thick}, head, head - Point{2 * thick, -thick}})
            .fill(0xfff6d8, 0.9f);
    });
}

}  // namespace

void thrust(Brush& brush) {
    flash(brush, 11);
    for (const auto& [degrees, far] : {std::pair{-34.0f, 34.0f}, {-14.0f, 44.0f}, {8.0f, 46.0f}, {30.0f, 36.0f}})
        streak(brush, degrees, 10, far, 1.4f);
}

void slash(Brush& brush) {
    // Its way through the air: the later, the brighter.
    constexpr Point kStart{22, 2};
    constexpr Point kEnd{56, 78};
    // The broad pale stroke goes first, the narrow bright one over it. Only the outer side bulges
    // with thick.
    for (const auto& [thick, opacity] : {std::pair{9.0f, 0.35f}, {4.0f, 0.8f}}) {
        brush
            .curve({kStart,
                    {44 + 0.4f * thick, 12},
                    {58 + thick, 34},
                    {59 + thick, 56},
                    kEnd,
                    {57, 56},
                    {54, 36},
                    {42, 16}})
            .fillAlong(kStart, 0xffffff, kEnd, 0xffffff, 0, opacity);
    }
    // Moves the middle of the flash to 56, 58, towards the end of the stroke.
    brush.within({6, 8, 100, 100}, [&] {
        flash(brush, 15);
        for (const float degrees : {-50.0f, -22.0f, 8.0f, 30.0f, 62.0f, 100.0f}) streak(brush, degrees, 12, 34, 1.2f);
    });
}

void mortar(Brush& brush) {
    constexpr int kPuffs = 9;
    brush.keepPlain();
    for (int i = 0; i < kPuffs; ++i) {
        // Distances go 15, 19, 23, 27 in turn, so the farthest puff reaches 27 + 18 = 45 and stays
        // inside the picture.
        const Point at = towards(360 * static_cast<float>(i) / kPuffs, 15 + static_cast<float>(i * 5 % 4) * 4);
        brush.circle(at + Point{1, 3}, 20).fillOut(0xb8b0c8, 0xb8b0c8, 0.6f, 0);
        brush.circle(at, 18).fillOut(0xffffff, 0xf4ecf0, 0.9f, 0);
    }
}

}  // namespace impact
