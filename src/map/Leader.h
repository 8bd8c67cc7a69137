#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Color.h"

class Node;
class Troop;

/// Whoever leads a troop, by the scene's width from his own edge.
inline constexpr float kLeaderX = 0.19f;

/// The troop's hero stands at the left of a scene, large, in its light, and his name before his feet. Whoever taps the
/// name chooses another troop, where there is one.
void addLeader(Node& scene, const Troop& troop, Color light, const Callback<>& choose);
