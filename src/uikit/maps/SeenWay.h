#pragma once

#include <vector>

#include "engine/core/Geometry.h"

/// A march's way as the player sees it: while it follows its path from cell to cell, its picture goes from bend to
/// bend. Rows count downwards.
class SeenWay {
public:
    SeenWay(const std::vector<Point>& path, const std::vector<Point>& bends);

    struct Spot {
        Point place;
        /// Of the bend that comes next.
        size_t next;
    };
    /// Where he is after so much of the path.
    Spot find(float passed) const;
    const std::vector<Point>& getBends() const { return m_vecBends; }

private:
    std::vector<Point> m_vecBends;
    /// How much longer than the path it is.
    float m_fDetour = 1;
};
