#pragma once

#include "engine/scene/Node.h"

/// A line under a text that can be tapped. It is added to that text.
class TextUnderLine final : public Node {
public:
    static Ref<TextUnderLine> touchPointWithParent(const Node* text);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
};
