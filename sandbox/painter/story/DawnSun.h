#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

class Brush;

namespace sculpture {
class Place;
class Sculpture;
}  // namespace sculpture

/// The golden sun of the Dawn Tower. When it fell, it lost two rays, and its light runs out through a crack.
namespace dawn {

enum class Sun : uint8_t { Whole, Broken };

/// Its middle lies at the place, its face looks to the place's front; its longest rays are so many centimetres long.
void addSun(sculpture::Sculpture& sculpture, const sculpture::Place& middle, float reach, Sun sun);
/// It lies there, leaning a little, and reaches so far to each side.
void paintSun(Brush& brush, Point middle, float reach, Sun sun);

/// Alone, as large as its picture.
void wholeSun(Brush& brush);
void brokenSun(Brush& brush);

}  // namespace dawn
