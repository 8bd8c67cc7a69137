#pragma once

#include <vector>

#include "engine/core/Geometry.h"

class Node;

/// Where names on the map of a root would be cut: below its bars and buttons, and beyond the sides of the screen.
std::vector<Rect> getNamelessAreas(const Node* root);
