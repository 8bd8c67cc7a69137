#pragma once

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// Charges towards the place's front, 3 m high. Those who ride him laid a cloth over his back.
void mammoth(Sculpture& sculpture, const Place& ground, const Ink* cloth);

}  // namespace sculpture
