#pragma once

#include <vector>

#include "engine/core/Geometry.h"

/// A march's way from cell to cell as the player sees it: from the gate of one place to the door of the other, and
/// around both and whatever lies between. Rows count downwards.
class SeenWay {
public:
    /// Of that way, from the middle of the place to which he rides: there is its door.
    static constexpr float kDoor = 0.5f;

    /// So far from the middle of a place lies its gate, and nobody rides nearer before he stands at the other one's
    /// door. 0 where he rides over its roofs.
    SeenWay(const std::vector<Point>& path, float around, const std::vector<Point>& between = {});

    struct Spot {
        Point place;
        /// Of the bend that comes next.
        size_t next;
    };
    /// Where he is after so much of the path.
    Spot find(float passed) const;
    /// The first one lies at the gate.
    const std::vector<Point>& getBends() const { return m_vecBends; }

private:
    std::vector<Point> m_vecBends;
    /// How much longer than the path it is.
    float m_fDetour = 1;
};
