#pragma once

#include <string_view>

class Node;
class Sprite;

// Screens that are a picture from edge to edge.

/// It covers the screen, whatever its shape. Null where the picture is missing.
Sprite* uiAddWholePicture(Node& screen, std::string_view picture);
/// What lies below the title of a page without a board, for such a picture.
Node* uiAddRoomBelowTitle(Node& page);
/// Up to this share of its height the screen sinks into the dark, for what is written there.
void uiAddNightBelow(Node& screen, float share);
/// Up to this share of its height a bright plate lies before the picture, for what is written there.
void uiAddPlateBelow(Node& screen, float share);
