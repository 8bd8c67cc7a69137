#pragma once

#include "engine/core/Geometry.h"

class Node;

/// Whoever lives at this place of the window, and is no button, shows for a moment that he has been touched. False when
/// nobody is there.
bool startle(Node& map, Point world);
