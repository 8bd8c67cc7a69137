#pragma once

#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// Bare, or in the glove or gauntlet that belongs to his armour.
void hand(Sculpture& sculpture, const Bones& bones, const Looks& looks, Side side);

}  // namespace sculpture
