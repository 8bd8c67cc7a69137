#pragma once

#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

/// A lock of animals, whose hairs are so many times as coarse as those of people.
void coarseLock(Sculpture& sculpture, const Place& place, const Ink& ink, Lock hairs, float coarse);

}  // namespace sculpture
