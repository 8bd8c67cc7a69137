#pragma once

#include "sandbox/painter/carving/Goods.h"

class Brush;

/// Those who have won a battle come home.
namespace homecoming {

/// The road to the player's hall, 768 by 1024. It comes from the lower left, and there is room for the hall at its end.
void road(Brush& brush);

/// A horse draws it to our right, in 170 by 100 units. It wears the colours of a soldier's house, by the number of his
/// looks.
void cart(Brush& brush, int soldier, carving::Load load);

}  // namespace homecoming
