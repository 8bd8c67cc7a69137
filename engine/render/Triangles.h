#pragma once

#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"

/// A corner as the graphics library reads it.
struct Corner {
    /// From the upper left corner of what is painted.
    Point pixel;
    ColorAlpha color;
    /// From 0 to 1 across the texture.
    Point texel;

    friend bool operator==(const Corner&, const Corner&) = default;
};

/// Triangles of one texture, three indices each.
struct Triangles {
    std::vector<Corner> corners;
    std::vector<int> indices;

    void clear() {
        corners.clear();
        indices.clear();
    }
    friend bool operator==(const Triangles&, const Triangles&) = default;
};

/// How large a texel is shown, in pixels; where they differ, the largest.
float getTexelSize(const Triangles& triangles, Size texture);

/// Leaves of textured triangles what lies in sight, in pieces small enough for the software renderer: its numbers
/// overflow in large ones, and it takes long even for what nobody sees.
Triangles cutForSoftware(const Triangles& triangles, const Rect& sight, Size texture);
