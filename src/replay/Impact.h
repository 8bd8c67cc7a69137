#pragma once

#include "engine/render/Sprite.h"
#include "uikit/maps/BattleSides.h"

/// Where a blow lands, and where whoever is hit stands.
struct Impact {
    Point at;
    Point feet;
    /// What is seen then; null for horses, which only raise dust.
    const char* picture;

    /// So long nobody moves then.
    static constexpr float kHolds = 0.08f;
};
/// What flies off there, away from the side that strikes; null where there is nothing.
Ref<Sprite> makeImpact(const Impact& impact, BattleSide side, float wait);
