#pragma once

class Brush;

/// What protects heroes, in 100 by 100 units: armour of the wolf, the eagle, the lion and the dragon.
namespace carving {

void huntersMail(Brush& brush);
void skyMail(Brush& brush);
void pridePlate(Brush& brush);
void scalePlate(Brush& brush);

}  // namespace carving
