#pragma once

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// The ground before our feet, near enough to tell one blade from the other.
namespace turf {

enum class Kind : uint8_t { Meadow, Snow, Sand };

/// Fills an area down to its foot, on ground that begins at the horizon: what grows or lies there is larger the nearer
/// it is.
struct Field {
    float horizon;
    Ink ink;
    Kind kind = Kind::Meadow;
    bool isNight = false;
    /// Of flowers.
    int groups = 70;
};
void lay(Brush& brush, const Rect& area, const Field& field);

}  // namespace turf
