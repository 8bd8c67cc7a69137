#pragma once

#include "sandbox/painter/places/Rooms.h"

class Brush;

/// Rooms where people of an alliance meet, 100 units wide.
namespace hall {

/// A great hearth between windows, down to 100. Whoever meets there stands before it.
void hearth(Brush& brush);
/// A long table from the upper edge on, and what is shared on it.
void table(Brush& brush);
/// Columns in the morning's light, behind the best; its floor begins at 46.
void honour(Brush& brush);
/// A desk down to 42, with a letter from (16, 6) to (66, 34).
void writingDesk(Brush& brush);
/// Open chests in their niches, down to 57.
void vault(Brush& brush);

/// A smith's bench down to 58 and on in the dark: on its left the night looks in, on its right burns the hearth.
void forge(Brush& brush);
/// Coals burn below an arch in a wall, which is so broad and begins behind this place.
void hearthInWall(diorama::Diorama& art, room::Fires& fires, diorama::Place middle, float broad);

}  // namespace hall
