#pragma once

#include "engine/core/Geometry.h"

class Brush;

namespace event {

/// A temple with a golden dome on terraces of marble, so wide: stairs lead up to it between statues and fires.
void monument(Brush& brush, Point foot, float width);
/// A castle in the snow, on a mountain that rises steeply out of the clouds up to its foot.
void mountainFortress(Brush& brush, Point foot, float width);

}  // namespace event
