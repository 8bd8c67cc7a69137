#pragma once

#include "localdb/TextConfig.h"

class Node;

/// Where the button of what the place is held for stands, in the width of the foot.
inline constexpr float kMainButtonX = 0.84f;

/// The buttons that each place has that the player holds: one to give it up, which first asks with the text of this
/// number, and one that shows it on the map. They go to the foot of a row; the page outlives that.
void addPlaceButtons(Node* page, Node* foot, int nodeId, Text question);
