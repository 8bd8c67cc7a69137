#pragma once

#include <algorithm>

#include "engine/views/ScrollView.h"

/// The list that a node stands in, however deep; null outside of one.
inline ScrollView* findListAround(const Node& node) {
    for (Node* around = node.getParent(); around != nullptr; around = around->getParent()) {
        if (auto* list = dynamic_cast<ScrollView*>(around)) return list;
    }
    return nullptr;
}

/// Whether a list that can be seen lies there, however deep inside the node.
inline bool isOnList(const Node& around, Point place) {
    return std::ranges::any_of(around.getChildren(), [place](const Ref<Node>& child) {
        if (!child->isVisible()) return false;
        const bool isList = dynamic_cast<const ScrollView*>(child.get()) != nullptr && child->containsWorldPoint(place);
        return isList || isOnList(*child, place);
    });
}
