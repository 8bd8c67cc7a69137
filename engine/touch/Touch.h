#pragma once

#include "engine/core/Geometry.h"

/// One finger. Places are world points.
struct Touch {
    /// A finger that moves no further than this taps; beyond, it drags.
    static constexpr float kTapLength = 10;

    int m_iFinger = 0;
    Point m_oStart;
    Point m_oPrevious;
    Point m_oLocation;

    Point moved() const { return m_oLocation - m_oPrevious; }
    Point movedSinceStart() const { return m_oLocation - m_oStart; }
};
