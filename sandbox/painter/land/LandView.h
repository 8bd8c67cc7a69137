#pragma once

class Brush;

namespace land {

/// Open country up to the mountains of a land, with free ground where a place may stand; the sky is left out. The brush
/// has 100 by 100 units. The number tells the green land's parts from one another.
void view(Brush& brush, int land, int number = 0);

}  // namespace land
