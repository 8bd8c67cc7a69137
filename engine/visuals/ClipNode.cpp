#include "engine/visuals/ClipNode.h"

#include "engine/render/Renderer.h"

Ref<ClipNode> ClipNode::create(Size size) {
    auto node = make<ClipNode>();
    if (node != nullptr) node->setContentSize(size);
    return node;
}

void ClipNode::visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) {
    if (!isVisible()) return;
    const Affine toWorld = parentToWorld.around(getTransform());
    renderer.pushClip(toWorld.apply(Rect{0, 0, getWidth(), getHeight()}));
    Node::visit(renderer, parentToWorld, passedOpacity);
    renderer.popClip();
}
