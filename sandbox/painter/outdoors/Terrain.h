#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Grain.h"

/// A piece of land as a model of heights and colours. A low sun shines on it from the upper left, and it is seen from a
/// hill. Lengths are pixels, unless it is finer or coarser.
class Terrain {
public:
    struct Spot {
        float height = 0;
        uint32_t color = 0;
        /// Where the model ends, only its shadow falls on what lies below.
        float opacity = 1;
        /// Water, in which the far bank is mirrored.
        bool isWater = false;
        /// So much higher than the ground stands what has grown there.
        float growth = 0;
    };
    /// What grows: a ball of leaves, or a cone.
    struct Crown {
        Point foot;
        float radius;
        float height;
        bool isPointed;
        /// On its sides, and what lies on it.
        uint32_t color;
        uint32_t top;
    };
    /// What the sun and the sky leave of a colour: 0x808080 keeps it as it is.
    struct Light {
        uint32_t sun;
        uint32_t shade;
    };

    /// Nothing is higher than told. Its picture has so many pixels for each that it is told with: a whole number, or
    /// less than 1.
    Terrain(const Rect& area, int highest, const std::function<Spot(Point at)>& spotAt, float fineness = 1);
    /// What is enough where each of its pixels becomes so many, across and down.
    static float finenessFor(float pixels) { return std::min(2 * pixels, 1.0f); }

    void grow(const Crown& crown);
    /// The area's picture.
    Grain look(const Light& light) const;

private:
    // Around the area lies what throws its shadow on it or hides it.
    int sunward() const { return static_cast<int>(70 * m_fFineness); }

    /// Models it more coarsely than it is drawn.
    void refine(const std::function<Spot(Point at)>& spotAt);
    size_t index(int x, int y) const { return static_cast<size_t>(y * m_iWidth + x); }
    float getHeight(int x, int y) const { return m_vecSpots[index(x, y)].height; }
    /// How high the shadow reaches at each spot.
    std::vector<float> throwShadows() const;

    float m_fFineness;
    int m_iHighest;
    Point m_oOrigin;
    int m_iWidth;
    int m_iDepth;
    std::vector<Spot> m_vecSpots;
};
