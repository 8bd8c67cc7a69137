#pragma once

#include "engine/core/Geometry.h"

class Node;

// A finger covers some 9 mm, and nobody knows which point of it will count. So whatever can be tapped hears touches in
// a square of that size around its middle, however small its picture is. Between neighbours the nearest one is meant.

/// The side of that square, in units.
float getFingerSize();
/// Whether a tap there (a world point) is meant for the node. On its touched part it always is: who is asked first
/// takes it.
bool isTapped(const Node& node, Point place);
/// What a tap there is meant for; null when there is nothing near.
const Node* findTapped(Point place);
