#pragma once

#include <vector>

#include "engine/core/Geometry.h"

/// What lies around an open eye in a picture, and where it goes when the eye shuts: the skin above it is drawn down
/// with the lashes.
struct Eyelid {
    /// What is open between its corners is as high as told.
    Eyelid(Point corner, Point otherCorner, const Rect& open);

    std::vector<Point> open;
    std::vector<Point> shut;
    std::vector<int> indices;
};

/// How far somebody's eyes are shut, from 0 to 1.
float shutAt(float seconds);
