#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

/// How many of the player's men come home or stay, how many are hurt, and for how many a candle burns: each with a
/// picture of them. It sits by its middle.
Ref<Node> createCasualtyRow(const Outcome& outcome, float width);
