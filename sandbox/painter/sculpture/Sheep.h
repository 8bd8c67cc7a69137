#pragma once

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// It trots to the place's front, in the helmet and the scarf of who it was a moment ago. It is 1 m long.
void bewitchedSoldier(Sculpture& sculpture, const Place& ground, const Ink& scarf, bool hasHorns);

}  // namespace sculpture
