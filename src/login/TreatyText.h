#pragma once

#include "engine/scene/Node.h"

/// The user agreement, in a view that scrolls it from its beginning.
Ref<Node> makeTreatyText(Size size, float fontSize);
