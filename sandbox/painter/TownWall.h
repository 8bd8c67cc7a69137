#pragma once

#include "sandbox/painter/Settlement.h"

/// The wall around the player's town.
namespace scenery {

/// The half of the wall behind the town, or the one in front of it, from the gate clockwise.
void fortify(Brush& brush, const settlement::Line& wall, bool isFar);
/// A way in, as long as there is no gate.
void breach(Brush& brush);
/// The river leaves the town below the wall.
void sluice(Brush& brush, Point at);

}  // namespace scenery
