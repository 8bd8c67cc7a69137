#pragma once

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

struct Horse {
    enum class Gait : uint8_t { Stands, Walks, Leaps, Rears };
    Gait gait = Gait::Stands;
    const Ink* coat = nullptr;
    /// Laid over its back; null for one without a rider.
    const Ink* cloth = nullptr;
};

/// How the back is raised and leans while it moves, below the saddle.
Place saddleOf(const Place& ground, Horse::Gait gait);

/// Looks to the place's front, and is 2 m long. Its feet stand at height 0.
void horse(Sculpture& sculpture, const Place& ground, const Horse& horse);

}  // namespace sculpture
