#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

/// How many of the player's men come home, how many are hurt, and for how many a candle burns: each with a picture of
/// them. The soldier tells how they look, as the numbers of pictures do. It sits by its middle.
Ref<Node> createCasualtyRow(const Casualties& men, int soldier, float width);
