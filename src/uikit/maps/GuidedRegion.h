#pragma once

#include "engine/core/Geometry.h"

/// The region map, as the novice guide leads the player over it. The running root layer may be one.
class GuidedRegion {
public:
    virtual ~GuidedRegion() = default;

    /// Off: drags do nothing.
    virtual void setIsMovable(bool movable) = 0;
    /// Where the player's castle stands in the window; (0, 0) when it can't be seen.
    virtual Point getMyCityPoint() const = 0;
    /// Whether somebody has led the player to a place of his choice.
    virtual bool getIsLocate() const = 0;
};
