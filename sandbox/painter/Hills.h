/*
 * Gives a smooth field of heights that repeats without a seam. The constructor lays a random slope
 * on each corner of a grid, and at() blends what the four corners around a place say about it.
 * Nothing changes after construction.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Numbers.h"

/// Soft hills from -1 to 1, so many across and down; they go on in all directions.
class Hills {
public:
    // Both counts must be at least 1, as at() divides by them. Slopes are stored row by row.
    Hills(int across, int down, int seed) : m_iAcross(across), m_iDown(down) {
        for (int i = 0; i < across * down; ++i)
            m_vecSlopes.push_back({chance(i, 0, seed) - 0.5f, chance(i, 1, seed) - 0.5f});
    }

    /// The place is a share of the whole.
    float at(float x, float y) const {
        // Keeps the part after the whole number, also below zero: -0.25 becomes 0.75.
        x -= std::floor(x);
        y -= std::floor(y);
        x *= static_cast<float>(m_iAcross);
        y *= static_cast<float>(m_iDown);
        const int left = static_cast<int>(x) % m_iAcross;
        const int top = static_cast<int>(y) % m_iDown;
        x -= static_cast<float>(left);
        y -= static_cast<float>(top);
        // The last column borrows the first one as its neighbour, which closes the seam.
        const int right = left + 1 < m_iAcross ? left + 1 : 0;
        const int below = top + 1 < m_iDown ? top + 1 : 0;
        // The corner's slope times the way from it, so each corner itself has height 0.
        const auto slope = [&](int column, int row, float fromX, float fromY) {
            const Point& slope = m_vecSlopes[static_cast<size_t>(row * m_iAcross + column)];
            return slope.x * fromX + slope.y * fromY;
        };
        const float across = ease(x);
        const float upper = mix(slope(left, top, x, y), slope(right, top, x - 1, y), across);
        const float lower = mix(slope(left, below, x, y - 1), slope(right, below, x - 1, y - 1), across);
        return 3.2f * mix(upper, lower, ease(y));
    }

private:
    // Flat at 0 and 1, so cells join without a crease; 0.25 gives about 0.16.
    static float ease(float share) { return share * share * (3 - 2 * share); }
    static float mix(float from, float to, float share) { return from + (to - from) * share; }

    int m_iAcross;
    int m_iDown;
    std::vector<Point> m_vecSlopes = {};
};
