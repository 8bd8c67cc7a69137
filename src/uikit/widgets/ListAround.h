#pragma once

#include "engine/views/ScrollView.h"

/// The list that a node stands in, however deep; null outside of one.
inline const ScrollView* findListAround(const Node& node) {
    for (const Node* around = node.getParent(); around != nullptr; around = around->getParent()) {
        if (const auto* list = dynamic_cast<const ScrollView*>(around)) return list;
    }
    return nullptr;
}
