#pragma once

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

struct Horse {
    /// At a gallop it leaps, and gathers its legs below itself. After one step at a walk comes the next one.
    enum class Gait : uint8_t { Stands, Walks, Leaps, Rears, Gathers, Steps };
    enum class Coat : uint8_t { Bay, Chestnut, Grey, Black, White, Golden, Slate };
    Gait gait = Gait::Stands;
    Coat coat = Coat::Bay;
    /// Laid over its back; null for one without saddle and bridle.
    const Ink* cloth = nullptr;
    /// It goes before a cart, and wears a collar of its cloth in place of the saddle.
    bool isBeforeCart = false;
    /// In gold on its cloth.
    emblem::Beast beast = nullptr;
};

/// How the back is raised and leans while it moves, below the saddle.
Place saddleOf(const Place& ground, Horse::Gait gait);

/// Where the shafts of a cart end at its collar.
inline constexpr Vector kShaftEnd{27, 92, 44};

/// Looks to the place's front, and is 2 m long. Its feet stand at height 0.
void horse(Sculpture& sculpture, const Place& ground, const Horse& horse);
/// Only its head, with a bridle, and its neck, at the same place.
void horsesHead(Sculpture& sculpture, const Place& ground, Horse::Coat coat);

}  // namespace sculpture
