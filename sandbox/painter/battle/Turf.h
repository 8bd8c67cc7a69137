#pragma once

#include "engine/core/Geometry.h"

class Brush;

namespace battlefield {
struct Ground;
}

/// The ground before our feet, near enough to tell one blade from the other.
namespace turf {

enum class Kind : uint8_t { Meadow, Snow, Sand };

/// Fills an area down to its foot, on ground that begins at the horizon: what grows or lies there is larger the nearer
/// it is.
struct Field {
    const battlefield::Ground& ground;
    Kind kind;
    float horizon;
};
void lay(Brush& brush, const Rect& area, const Field& field);

}  // namespace turf
