#pragma once

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

/// Somebody leaps on the spot, so many pixels of his picture high.
inline Ref<Action> leap(float seconds, float height) {
    const Point up{0, BMLayout::toUnits(height)};
    return sequence(sineOut(moveBy(seconds / 2, up)), sineIn(moveBy(seconds / 2, up * -1)));
}

/// Somebody small runs: with each step he leaps, so many pixels of his picture high, and ends where he was. Whatever
/// moves him on goes with it.
inline Ref<Action> takeSteps(int steps, float seconds, float height) {
    const float half = seconds / static_cast<float>(2 * steps);
    const Point up{0, BMLayout::toUnits(height)};
    return repeat(steps, sequence(moveBy(half, up), moveBy(half, up * -1)));
}

/// Somebody small who stands on his feet waits: he shifts his weight and breathes, each neighbour in his own time.
inline void waitOnFeet(Node& man, int number) {
    constexpr float kLean = 2;
    constexpr float kBreath = 1.03f;
    const float shift = 1.1f + 0.23f * static_cast<float>(number % 4);
    const float lean = number % 2 == 0 ? kLean : -kLean;
    const Point size{man.getScaleX(), man.getScaleY()};
    man.setDecoration(true);
    man.run(forever(sequence(sineInOut(rotateTo(shift, lean)), sineInOut(rotateTo(shift, -lean)))));
    man.run(forever(sequence(sineInOut(scaleTo(0.8f * shift, size.x, kBreath * size.y)),
                             sineInOut(scaleTo(0.8f * shift, size.x, size.y)))));
}
