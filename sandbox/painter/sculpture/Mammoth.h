#pragma once

#include <cstdint>

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// What a mammoth does: he trumpets, strikes with his trunk, throws up his head in pain, lies there, or trumpets with
/// his other feet in front.
enum class MammothPose : uint8_t { Trumpets, Strikes, Reels, Lies, Steps };

/// Looks towards the place's front, 3 m high. Those who ride him laid a cloth over his back.
void mammoth(Sculpture& sculpture, const Place& ground, const Ink* cloth, MammothPose pose = MammothPose::Trumpets);

}  // namespace sculpture
