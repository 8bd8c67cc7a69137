#pragma once

#include <vector>

#include "engine/scene/Node.h"

/// Where a screen has texts, buttons, bars and the edges of its cards, in the window.
std::vector<Rect> findWritten(const Node& screen);

/// How far below the window's upper edge something of this size covers none of that, in the middle: not above the given
/// depth, and as near to it as there is room. Where there is none it covers as little as possible.
float findFreeDepth(const std::vector<Rect>& written, Size size, float from);

/// How much of the place, in square units, lies on them.
float getCovered(const std::vector<Rect>& written, const Rect& place);
