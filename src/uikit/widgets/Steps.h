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
