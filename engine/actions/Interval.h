#pragma once

#include "engine/actions/Action.h"
#include "engine/core/Geometry.h"

/// Sets a node to a share of its way, from 0 to 1. The last call of an action is always with exactly 1.
using Change = std::function<void(float share)>;

/// An action that looks at the node when it starts, and then changes it evenly over time.
Ref<Action> over(float seconds, std::function<Change(Node&)> begin);

/// Exactly the end when the whole way is done.
inline float between(float start, float end, float share) {
    return share < 1 ? start + (end - start) * share : end;
}
inline Point between(Point start, Point end, float share) {
    return {between(start.x, end.x, share), between(start.y, end.y, share)};
}
