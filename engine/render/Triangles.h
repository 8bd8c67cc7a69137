#pragma once

#include <span>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"

class Outline;

/// A corner as the graphics library reads it.
struct Corner {
    /// From the upper left corner of what is painted.
    Point pixel;
    ColorAlpha color;
    /// From 0 to 1 across the texture.
    Point texel;

    friend bool operator==(const Corner&, const Corner&) = default;
};

/// The corners of one triangle where they are kept.
struct Triangle {
    const Corner& a;
    const Corner& b;
    const Corner& c;

    friend bool operator==(const Triangle& one, const Triangle& other) {
        return one.a == other.a && one.b == other.b && one.c == other.c;
    }
};

/// Triangles of one texture, three indices each.
struct Triangles {
    std::vector<Corner> corners;
    std::vector<int> indices;

    size_t count() const { return indices.size() / 3; }
    Triangle operator[](size_t number) const {
        const int* const index = &indices[number * 3];
        const auto corner = [&](size_t i) -> const Corner& { return corners[static_cast<size_t>(index[i])]; };
        return {corner(0), corner(1), corner(2)};
    }
    /// The rectangle between the last four corners, which go around it.
    void closeRectangle() {
        const int first = static_cast<int>(corners.size()) - 4;
        for (const int corner : {0, 1, 2, 2, 3, 0}) indices.push_back(first + corner);
    }
    void clear() {
        corners.clear();
        indices.clear();
    }
    friend bool operator==(const Triangles&, const Triangles&) = default;
};

/// Where a triangle shows, in whole pixels.
Rect getArea(const Triangle& triangle);
/// The indices of those triangles that show there.
std::vector<int> findInSight(const Triangles& triangles, const Rect& sight);

/// The whole pixels that rectangles without transparent colours fill with this part of their texture, which is given in
/// shares of it. Of slanted ones they are only the large upright parts.
std::vector<Rect> findCovered(const Triangles& triangles, const Rect& texels);

/// How many indices, from the first one on, belong to triangles without transparent colours that show only this part of
/// their texture, which is given in shares of it.
size_t countOpaque(std::span<const Corner> corners, std::span<const int> indices, const Rect& texels);

/// The same triangles without what upright rectangles show of their texture's transparent parts.
Triangles cutToOutline(std::span<const Corner> corners, std::span<const int> indices, const Outline& outline,
                       Size texture);

/// How large a texel is shown, in pixels; where they differ, the largest.
float getTexelSize(const Triangles& triangles, Size texture);
/// The same on average.
float getUsualTexelSize(const Triangles& triangles, Size texture);
/// Whether each texel fills a whole pixel of its own.
bool isPixelForPixel(const Triangles& triangles, Size texture);

/// Leaves of textured triangles what lies in sight, in pieces small enough for the software renderer: its numbers
/// overflow in large ones, and it takes long even for what nobody sees.
Triangles cutForSoftware(std::span<const Corner> corners, std::span<const int> indices, const Rect& sight,
                         Size texture);
