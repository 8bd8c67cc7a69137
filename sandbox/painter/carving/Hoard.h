#pragma once

class Brush;

/// Treasure that lies so high that things stand in it: a hill 260 units wide, whose top is at 50, 0.
namespace carving {

void hillOfCoins(Brush& brush);
void hillOfDiamonds(Brush& brush);
/// Alone, and steeper: 100 units wide and half as high.
void heapOfCoins(Brush& brush);

}  // namespace carving
