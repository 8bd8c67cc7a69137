#pragma once

#include "localdb/TextConfig.h"

class Node;

/// The buttons that each place has that the player holds: one to give it up, which first asks with the text of this
/// number, and one that shows it on the map. They go to the foot of a row; the page outlives that.
void addPlaceButtons(Node* page, Node* foot, int nodeId, Text question);
