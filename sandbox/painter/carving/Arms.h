#pragma once

class Brush;

/// What heroes fight with, and the rings on their fingers, in 100 by 100 units: those of the wolf, the eagle, the lion
/// and the dragon.
namespace carving {

void fangBlade(Brush& brush);
void talonSpear(Brush& brush);
void clawAxe(Brush& brush);
void flameTongue(Brush& brush);
void moonRing(Brush& brush);
void windRing(Brush& brush);
void sunRing(Brush& brush);
void fireRing(Brush& brush);

}  // namespace carving
