#pragma once

#include "engine/scene/Node.h"
#include "uikit/TextLook.h"

/// The user agreement, in a view that scrolls it from its beginning.
Ref<Node> makeTreatyText(Size size, float fontSize, const ValueLook& look, std::string_view veil);
