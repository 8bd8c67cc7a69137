#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

namespace carving {

/// A cut stone, whose girdle has this radius: light goes through it and comes back from its facets. It looks upwards
/// from its place, which is the middle of its girdle; its point is 0.9 times as far below.
void gem(sculpture::Sculpture& sculpture, const sculpture::Place& place, float radius,
         const sculpture::Vector& tint = {0.12f, 0.74f, 1});

}  // namespace carving
