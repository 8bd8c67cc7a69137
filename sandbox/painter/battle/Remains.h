#pragma once

class Brush;

/// What a long fight for a tower has left in the snow before it, on a field of 768 by 1024 pixels.
namespace remains {

void paint(Brush& brush, float horizon);

}  // namespace remains
