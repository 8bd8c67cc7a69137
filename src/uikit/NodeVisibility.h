#pragma once

#include "engine/scene/Node.h"

/// Shows or hides all that lies below a node, but for the novice guide and the layer of boxes and toasts. Menus are
/// shown and hidden as a whole.
void drawOrNot(Node* node, bool visible);
/// The same, leaving one subtree as it is. Showing also shows what was hidden on purpose: whoever hid it does so again
/// when its touch is switched on.
void drawOrNot2(Node* node, const Node* except, bool visible);

/// -1 without a root layer.
int getTagOfRootLayer();
