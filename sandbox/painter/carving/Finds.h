#pragma once

class Brush;

namespace sculpture {
class Place;
class Sculpture;
}  // namespace sculpture

/// Whom and what somebody finds where he has won, in 100 by 100 units. Each sits or stands on their lower edge.
namespace carving {

/// Black, with green eyes that look at us.
void cat(Brush& brush);
/// Rebels have put a helmet on it.
void drilledSheep(Brush& brush);

/// Of a lord who likes it soft: 54 wide and 84 long, with its head at the back.
void putLordsBed(sculpture::Sculpture& things, const sculpture::Place& floor);

}  // namespace carving
