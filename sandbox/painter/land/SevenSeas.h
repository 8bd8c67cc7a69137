#pragma once

#include "engine/core/Geometry.h"

class Brush;

namespace scenery {

/// What is seen between the seven lands: ships on their ways, clouds, and a compass.
void sevenSeas(Brush& brush);
/// Sails before the wind.
void ship(Brush& brush, Point at);

}  // namespace scenery
