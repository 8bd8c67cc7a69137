#pragma once

#include "engine/scene/Node.h"

// What shows the player where to press. Both are placed in the middle of it.

/// A pulsing frame around something of this size.
Ref<Node> createGuideFrame(Size around);
/// Spreads from the frame with each pulse.
Ref<Node> createGuideRing(Size around);
/// For somebody who knows where to press: a frame that rests, and glows up and down.
Ref<Node> createGuideGlow(Size around);
/// The same for a place on a map: light on the ground before it.
Ref<Node> createGroundGlow(Size place);

/// An arrow that bobs in the corner of what somebody says: a tap goes on.
Ref<Node> createContinueSign();
