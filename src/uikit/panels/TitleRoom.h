#pragma once

#include <optional>

#include "engine/scene/Node.h"

/// In the bar at a page's head, between the buttons beside its title: whatever comes there hides nothing else.
struct TitleRoom {
    Node* title;
    /// On the stage.
    Rect place;
};
/// Of the page in front; none where a window lies before it.
std::optional<TitleRoom> findTitleRoom();
