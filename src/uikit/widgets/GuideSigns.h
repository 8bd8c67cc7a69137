#pragma once

#include "engine/scene/Node.h"

// What shows the player where to press next. Both are placed in the middle of it.

/// Where the finger comes from, so that it stays on the screen.
enum class FingerSide { UpperRight = 1, LowerLeft = 2, UpperLeft = 3, Still = 4 };

/// A frame around something of this size; as large as its picture when no size is given. It begins to pulse after a
/// while.
Ref<Node> createGuideFrame(Size around, float delaySeconds = 0);
/// Spreads from the frame with each pulse.
Ref<Node> createGuideRing(Size around);
Ref<Node> createGuideFinger(FingerSide side = FingerSide::UpperRight);
