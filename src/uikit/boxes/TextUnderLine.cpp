#include "uikit/boxes/TextUnderLine.h"

#include "engine/render/Renderer.h"

Ref<TextUnderLine> TextUnderLine::touchPointWithParent(const Node* text) {
    auto line = make<TextUnderLine>();
    line->setContentSize(text->getContentSize());
    return line;
}

void TextUnderLine::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    renderer.fill({0, -1, getWidth(), 2}, toWorld, faded(getColor(), opacity), Blend::Normal);
}
