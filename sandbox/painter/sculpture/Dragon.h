#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

inline constexpr uint32_t kGreenScales = 0x2c6a4c;

/// A dragon's head, 120 long with its horns, on a neck that comes up from below. It looks to the place's front.
void dragon(Sculpture& sculpture, const Place& place, uint32_t scales = kGreenScales);

}  // namespace sculpture
