#pragma once

#include "model/ModelTypes.h"

class Node;

/// Behind the title of a page or window: how much the player has of what is paid with there. It takes the place of what
/// stood there.
void showHeldBehindTitle(const Node& titled, RsType type);
/// What that takes behind this title, as long as its number isn't very large; 0 for a title without it.
float getRoomForHeld(const Node& title);
/// Its sign there; null where this title tells nothing of it.
const Node* findHeldBehindTitle(const Node& title, RsType type);
