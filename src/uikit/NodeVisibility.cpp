/*
 * Sets the visibility of what lies below a node, leaving the node itself as it was, and reads the
 * root layer's tag.
 */
#include "uikit/NodeVisibility.h"

#include "engine/controls/Menu.h"
#include "engine/scene/Stage.h"
#include "uikit/ScreenSlides.h"

void drawOrNot(Node* node, bool visible) {
    drawOrNot2(node, nullptr, visible);
}

void drawOrNot2(Node* node, const Node* except, bool visible) {
    if (node == nullptr || dynamic_cast<const Menu*>(node) != nullptr) return;
    // The loop runs over a copy of the list, so it doesn't depend on the children staying the same
    // meanwhile.
    for (const Ref<Node>& child : std::vector(node->getChildren())) {
        if (child == except || staysDrawn(*child)) continue;
        child->setVisible(visible);
        drawOrNot2(child.get(), except, visible);
    }
}

int getTagOfRootLayer() {
    const Node* root = stage().getRootLayer();
    return root != nullptr ? root->getTag() : Node::kNoTag;
}
