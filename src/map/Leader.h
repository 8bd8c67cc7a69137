#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Color.h"

class Node;
class Troop;
struct MarchPlan;

/// Whoever leads a troop, by the scene's width from his own edge.
inline constexpr float kLeaderX = 0.19f;

/// The troop's hero stands at the left of a scene, large, in its light, and his name before his feet.
void addLeader(Node& scene, const Troop& troop, Color light);
/// In the sky above him are the portraits of all who could go there, and his has a light around it. Whoever is tapped
/// goes. Nothing where he is the only one. Gives back how much of the scene's width they take.
float addGoers(Node& scene, const Troop& goer, const MarchPlan& plan, const Callback<>& chosen);
