#pragma once

#include "engine/core/Geometry.h"
#include "replay/Arms.h"
#include "uikit/maps/BattleSides.h"

class Node;
struct Ground;

/// Where a blow lands, and where whoever is hit stands.
struct Impact {
    /// So long nobody moves then.
    static constexpr float kHolds = 0.08f;

    Point at;
    Point feet;
    Hit hit;
};
/// Reads its pictures.
void prepareImpact(Hit hit);
/// Among those who fight there.
void showImpact(Node& field, const Ground& ground, const Impact& impact, BattleSide side);
