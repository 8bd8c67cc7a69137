#pragma once

class Brush;

/// Rooms behind somebody who is seen down to his hips, 100 units wide. He hides what lies between 26 and 74.
namespace chamber {

/// Coals burn on the left, tools hang on the right.
void forge(Brush& brush);
/// The same fire warms a taproom.
void tavern(Brush& brush);
/// Books between two windows, through which the evening sun falls.
void library(Brush& brush);
void burningLibrary(Brush& brush);
/// Flasks on boards, and herbs that dry above them.
void stillRoom(Brush& brush);

// Halls with high windows between columns.
void goldenCourt(Brush& brush);
void moonlitHall(Brush& brush);
void throneHall(Brush& brush);

}  // namespace chamber
