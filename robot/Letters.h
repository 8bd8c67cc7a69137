#pragma once

#include <optional>

#include "engine/render/Bitmap.h"
#include "engine/scene/Node.h"

/// Where a node lies in the window.
Rect placeOf(const Node& node);

/// A text by itself, cut out at whole units of the window.
struct Letters {
    /// Without the room above and below them: lines are higher than they are.
    Rect place;
    Point corner;
    Bitmap picture;
};
Letters lettersOf(Node& text);

/// The whole window, a pixel for each unit.
Bitmap takeWindow(Node& scene);
/// How much the letters stand out from what lies around them: from 1 to 21. None where nothing of them can be seen.
std::optional<float> contrastOf(const Letters& letters, const Bitmap& window);
