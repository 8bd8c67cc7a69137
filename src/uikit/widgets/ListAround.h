#pragma once

#include "engine/views/ScrollView.h"

/// The list that a node stands in, however deep; null outside of one.
inline ScrollView* findListAround(const Node& node) {
    for (Node* around = node.getParent(); around != nullptr; around = around->getParent()) {
        if (auto* list = dynamic_cast<ScrollView*>(around)) return list;
    }
    return nullptr;
}
