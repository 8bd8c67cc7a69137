#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// The old dragon's head, 120 long with its horns, on a neck that comes up from below. It looks to the place's front.
void dragon(Sculpture& sculpture, const Place& place);

}  // namespace sculpture
