#pragma once

class Brush;

/// Whom and what somebody finds where he has won, in 100 by 100 units. Each sits or stands on their lower edge.
namespace carving {

/// Black, with green eyes that look at us.
void cat(Brush& brush);
/// Rebels have put a helmet on it.
void drilledSheep(Brush& brush);
/// Of a lord who likes it soft.
void lordsBed(Brush& brush);

}  // namespace carving
