#pragma once

#include "engine/core/Geometry.h"
#include "uikit/maps/BattleSides.h"

class Node;

/// Where a blow lands, and where whoever is hit stands.
struct Impact {
    /// So long nobody moves then.
    static constexpr float kHolds = 0.08f;

    Point at;
    Point feet;
    /// What flies off there, away from the side that strikes; null for horses, which only raise dust.
    const char* picture;
};
/// Among those who fight there.
void showImpact(Node& field, const Impact& impact, BattleSide side);
