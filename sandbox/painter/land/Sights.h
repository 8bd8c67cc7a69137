#pragma once

#include "sandbox/painter/land/LandPieces.h"

/// What one remembers a land by. Each is as large as some villages, and lies in the area of its piece.
namespace land::sight {

/// It was in a hurry, and winter was faster.
void frozenShip(Brush& brush, const Climate& climate, const Rect& area);
/// Children have built him, and then their fathers.
void snowKing(Brush& brush, const Climate& climate, const Rect& area);
/// Somebody always sits in them.
void hotSprings(Brush& brush, const Climate& climate, const Rect& area);

void oasis(Brush& brush, const Climate& climate, const Rect& area);
/// It has seen everybody come, and nobody stay.
void sphinx(Brush& brush, const Climate& climate, const Rect& area);
/// With a bridge of ropes across it.
void canyon(Brush& brush, const Climate& climate, const Rect& area);

}  // namespace land::sight
