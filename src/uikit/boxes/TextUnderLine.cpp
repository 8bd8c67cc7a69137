/*
 * Draws a line along a text's lower edge, and builds links from a label that carries such a line.
 */
#include "uikit/boxes/TextUnderLine.h"

#include "engine/render/Renderer.h"
#include "engine/text/Label.h"

Ref<TextUnderLine> TextUnderLine::touchPointWithParent(const Node* text) {
    auto line = make<TextUnderLine>();
    line->setContentSize(text->getContentSize());
    return line;
}

void TextUnderLine::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    // Reaches one unit below the edge and one above it.
    renderer.fill({0, -1, getWidth(), 2}, toWorld, faded(getColor(), opacity), Blend::Normal);
}

Ref<Node> makeLink(std::string_view text, const TextStyle& style) {
    const Ref<Label> label = Label::create(text, style);
    label->add(TextUnderLine::touchPointWithParent(label.get()))->setColor(style.color);
    const auto link = Node::create();
    // A label 20 high gives a link 40 high, with the words in its middle.
    link->setContentSize({label->getWidth(), 2 * label->getHeight()});
    link->add(label, {.at = link->at(0.5f, 0.5f)});
    return link;
}
