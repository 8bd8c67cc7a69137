#pragma once

#include <optional>

#include "engine/scene/Node.h"

/// In the bar at the head of a page or window, between the buttons beside its title: whatever comes there hides nothing
/// else.
struct TitleRoom {
    Node* title;
    /// On the stage.
    Rect place;
    /// Where the bar is free before the title: on pages it begins beside the button for help.
    float start;
};
/// Of what is in front; none where a small box lies before it.
std::optional<TitleRoom> findTitleRoom();
bool isInBox(const Node& node);
