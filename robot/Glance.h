#pragma once

#include <optional>
#include <string>

#include "engine/core/Geometry.h"

class Node;

/// Whether a player sees a node, and where.
struct Glance {
    /// A place of the node (world point) that nothing covers.
    std::optional<Point> place;
    /// Why there is none.
    std::string reason;
};

Glance glanceAt(const Node& node);

/// Whether a node, with all that it holds, hides what lies behind this place (world point).
bool covers(Node& node, Point place);
