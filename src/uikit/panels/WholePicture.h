#pragma once

#include <string_view>

#include "engine/core/Geometry.h"

class Node;
class Sprite;

// Screens that are a picture from edge to edge.

/// It covers the screen, whatever its shape; what goes beyond it lies away from the anchor. Null where the picture is
/// missing.
Sprite* uiAddWholePicture(Node& screen, std::string_view picture, Point anchor = {0.5f, 0.5f});
/// How high the cloth is on which a page's title stands, on all screens alike.
inline constexpr float kPageHead = 84;
/// What lies below the title of a page without a board, for such a picture.
Node* uiAddRoomBelowTitle(Node& page);
/// Up to this share of its height the screen sinks into the dark, for what is written there.
void uiAddNightBelow(Node& screen, float share);
/// The same on parchment.
void uiAddPaperBelow(Node& screen, float share);
/// Up to this share of its height a bright plate lies before the picture, for what is written there.
void uiAddPlateBelow(Node& screen, float share);
