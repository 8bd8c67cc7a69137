#pragma once

#include <string_view>

#include "engine/text/Label.h"

/// The text itself when it is no higher than its room, otherwise a view of that room that scrolls it, with its
/// beginning in sight. It fades into its ground where it goes on: see MoreBelow.
Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority,
                         std::string_view veil = "vista/mist.png");
