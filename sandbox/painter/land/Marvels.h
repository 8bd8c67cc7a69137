#pragma once

#include <cstdint>

class Brush;

/// What travellers tell of, far from any castle: pictures of 100 by 100 units, on ground that lies there already.
namespace land::marvel {

/// All that is left of a castle. Somebody has lit a lamp in its tower. Snow of this colour lies on it; 0 is none.
void lostCastle(Brush& brush, uint32_t snow);
/// It falls over a cliff into the lake below.
void waterfall(Brush& brush, uint32_t snow);
/// He lay down here before there were lords.
void giantsBones(Brush& brush, uint32_t snow);

}  // namespace land::marvel
