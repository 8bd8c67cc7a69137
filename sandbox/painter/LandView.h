#pragma once

#include "sandbox/painter/Grain.h"

class Brush;

namespace land {

/// Open country up to the mountains of a land, with free ground where a place may stand; the sky is left out. The brush
/// has 100 by 100 units. The number tells the green land's parts from one another.
void view(Brush& brush, int land, int number = 0);
/// A part of the green land with level grass at its foot, where people can stand.
void meadow(Brush& brush, int number);

}  // namespace land
