#pragma once

#include "sandbox/painter/Ink.h"

class Brush;

/// What an army brings or a wall has besides its soldiers, in 100 by 130 units, in the cloth of a house. All of them
/// stand above the lowest fifth.
namespace engine {

void catapult(Brush& brush, const Ink& cloth);
/// Its stone is on its way.
void thrownCatapult(Brush& brush, const Ink& cloth);
void ballista(Brush& brush, const Ink& cloth);
void tower(Brush& brush, const Ink& cloth);
void trap(Brush& brush, const Ink& cloth);
void wall(Brush& brush, const Ink& cloth);
/// It carries goods below a round roof of cloth, and its pole points to the left, where the horse is.
void wagon(Brush& brush, const Ink& cloth);

}  // namespace engine
