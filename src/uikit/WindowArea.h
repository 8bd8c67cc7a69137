#pragma once

#include "engine/scene/Node.h"

/// Where a node is in the window.
inline Rect getAreaInWindow(const Node& node) {
    return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
}

/// Whether one lies on a part of the other.
inline bool overlap(const Rect& one, const Rect& other) {
    const Rect shared = one.intersection(other);
    return shared.width > 0 && shared.height > 0;
}
