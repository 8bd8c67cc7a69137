#pragma once

#include <optional>
#include <vector>

#include "engine/core/Geometry.h"

class Node;

/// The room for names and signs on a map. None of them lies on another, below a button or beyond the window's sides:
/// whoever comes first has the place, and whoever finds none is out of sight until there is one again.
class SignRoom {
public:
    /// What the bars and buttons of a map leave free, and what is told below them.
    explicit SignRoom(const Node* root);

    void take(Rect area) { m_vecTaken.push_back(area); }
    bool isFree(Rect area) const;
    /// The parts of a sign are seen together or not at all.
    bool seat(const std::vector<Node*>& parts);
    bool seat(Node& sign) { return seat(std::vector{&sign}); }
    /// The shortest way to a free place, not farther than this to both sides and upwards.
    std::optional<Point> findWay(Rect sign, Size reach) const;

private:
    std::vector<Rect> m_vecTaken;
};
