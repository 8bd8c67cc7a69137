#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// Rows of cut stones, each so high.
Body& stonework(Sculpture& sculpture, const Place& place, uint32_t color, float high);

}  // namespace sculpture
