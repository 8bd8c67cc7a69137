#pragma once

class Brush;

/// What a lord does on the day that he has reached a level, and what he has to wear by then.
namespace feast {

/// Cut out, down to the picture's foot, where others stand around him. Both lists start again after their last one.
void lord(Brush& brush, bool woman, int house, int day, int dress);
/// What he lets go at night, in its glow.
void lantern(Brush& brush);

}  // namespace feast
