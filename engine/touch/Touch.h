#pragma once

#include "engine/core/Geometry.h"

/// One finger. Places are world points.
struct Touch {
    /// A finger that moves no further than this taps; beyond, it drags.
    static constexpr float kTapLength = 10;
    /// The same for what lies in a list, where a finger slips along with the rows.
    static constexpr float kListTapLength = 20;

    int finger = 0;
    Point start;
    Point previous;
    Point location;

    Point moved() const { return location - previous; }
    Point movedSinceStart() const { return location - start; }
};
