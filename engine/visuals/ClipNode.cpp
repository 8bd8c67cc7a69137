/*
 * Turns on clipping during init and leaves the rest to Node.
 */
#include "engine/visuals/ClipNode.h"

Ref<ClipNode> ClipNode::create(Size size) {
    auto node = make<ClipNode>();
    if (node != nullptr) node->setContentSize(size);
    return node;
}

bool ClipNode::init() {
    setClipping(true);
    return Node::init();
}
