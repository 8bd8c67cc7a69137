#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

/// How near the player's merit has brought him to what it buys next: the bar fills by what he has just won.
Ref<Node> createMeritBar(const MeritGoal& goal, float width);
