#pragma once

#include "engine/scene/Node.h"

/// Shows its children only inside its own rectangle. Touches are not clipped.
class ClipNode : public Node {
public:
    static Ref<ClipNode> create(Size size);

    void visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) override;
};
