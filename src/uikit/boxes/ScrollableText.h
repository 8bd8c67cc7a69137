#pragma once

#include "engine/text/Label.h"

/// The text itself when it is no higher than its room, otherwise a view of that room that scrolls it, with its
/// beginning in sight.
Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority);
