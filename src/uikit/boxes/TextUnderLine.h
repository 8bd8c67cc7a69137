#pragma once

#include <string_view>

#include "engine/scene/Node.h"
#include "engine/text/TextStyle.h"

/// A line under a text that can be tapped. It is added to that text.
class TextUnderLine final : public Node {
public:
    static Ref<TextUnderLine> touchPointWithParent(const Node* text);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
};

/// An underlined text, high enough for a finger: the look of a button.
Ref<Node> makeLink(std::string_view text, const TextStyle& style);
