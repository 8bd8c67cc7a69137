#pragma once

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

/// A blow that is felt: a node shakes for a third of a second and ends where it was. The strength is in the pixels of
/// pictures.
inline Ref<Action> shake(float strength) {
    constexpr Point kWay[] = {{0.5f, -1}, {-1.1f, 1.5f}, {1, -0.8f}, {-0.7f, 0.6f}, {0.3f, -0.3f}};
    std::vector<Ref<Action>> steps;
    for (const Point step : kWay) steps.push_back(moveBy(0.06f, step * BMLayout::toUnits(strength)));
    return sequence(steps);
}
