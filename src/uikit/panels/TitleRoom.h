#pragma once

#include <optional>

#include "engine/scene/Node.h"

/// In the bar at the head of a page or window, between the buttons beside its title: whatever comes there hides nothing
/// else.
struct TitleRoom {
    Node* title;
    /// On the stage.
    Rect place;
};
/// Of what is in front; none where a small box lies before it.
std::optional<TitleRoom> findTitleRoom();
bool isInBox(const Node& node);
