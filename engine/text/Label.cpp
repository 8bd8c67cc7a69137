/*
 * Lays out a text and draws it, with a shadow if wanted. The setters for text, font, box and
 * alignment end in layOut(), which gets a TextLayout from the text cache, has it shrunk or broken
 * where it exceeds the maximum width, and makes its size the node's. init() has to come first,
 * since drawing and the questions about lines and carets use the layout without a check.
 */
#include "engine/text/Label.h"

#include <algorithm>

#include "engine/render/Renderer.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextCache.h"

namespace {

/// Letters that have to fit a width shrink to this part of their size at most, as long as the text can have more lines.
constexpr float kSmallest = 0.75f;

/// The lines of a broken text stand where it is held.
Align getAlignOfLines(const Label& label) {
    const float held = label.getAnchor().x;
    if (held == 0.5f) return Align::Center;
    const Node* panel = label.getParent();
    // Mirroring swaps the sides: an anchor of 1 is held right, but left in a mirrored parent.
    const bool isHeldRight = (held > 0.5f) != (panel != nullptr && isMirrored(*panel));
    return label.isReadFromRight() || !isHeldRight ? Align::Left : Align::Right;
}

}  // namespace

Label::Label() = default;
Label::~Label() = default;

Ref<Label> Label::create(std::string_view text, const TextStyle& style) {
    return make<Label>(text, style);
}

bool Label::init(std::string_view text, const TextStyle& style) {
    if (!Node::init()) return false;
    m_oStrText = text;
    m_oStyle = style;
    Node::setColor(style.color);
    // Before layOut(), because the alignment of broken lines depends on the anchor.
    setAnchor({0.5f, 0.5f});
    layOut();
    return true;
}

void Label::setText(std::string_view text) {
    if (text == m_oStrText) return;
    m_oStrText = text;
    layOut();
}

void Label::setFont(std::string_view font, float size) {
    m_oStyle.font = font;
    m_oStyle.size = size;
    layOut();
}

void Label::setFontSize(float size) {
    m_oStyle.size = size;
    layOut();
}

void Label::setBox(Size box) {
    m_oStyle.box = box;
    layOut();
}

void Label::setMaxWidth(float width) {
    m_oStyle.maxWidth = width;
    layOut();
}

void Label::setAlign(Align align, AlignY alignY) {
    m_oStyle.align = align;
    m_oStyle.alignY = alignY;
    layOut();
}

void Label::setColor(Color color) {
    // Kept twice: draw() takes the node's colour, copyAlone() the style's. The layout stays, as
    // colour is applied in drawing.
    m_oStyle.color = color;
    Node::setColor(color);
}

void Label::setShadow(Point offset, float blur, float opacity) {
    m_oShadow = {offset, blur, opacity};
}

void Label::layOut() {
    m_pLayout = textCache().layOut(m_oStrText, m_oStyle);
    // With a width of 0 the quotient is infinite or NaN, and the test for less than 1 fails as it
    // should.
    const float scale = m_oStyle.maxWidth / m_pLayout->getSize().width;
    if (m_oStyle.maxWidth > 0 && scale < 1) m_pLayout = layOutSmaller(scale);
    setContentSize(m_pLayout->getSize());
}

Ref<TextLayout> Label::layOutSmaller(float scale) const {
    const auto shrink = [this](float part) {
        TextStyle smaller = m_oStyle;
        // Shrinks the size that fontSizeInUnits() allows: a style that asks for 10 counts as 20,
        // so a part of 0.9 gives 18, not 9. The factor is multiplied in because that function
        // divides by it.
        smaller.size = part * fontSizeInUnits(m_oStyle.size) * stage().getContentScaleFactor();
        return smaller;
    };
    const auto squeeze = [&](float part) { return textCache().layOut(m_oStrText, shrink(part), kSmallestLetters); };
    const auto breakLines = [&](float part) {
        TextStyle broken = shrink(part);
        broken.box.width = m_oStyle.maxWidth;
        broken.align = getAlignOfLines(*this);
        return textCache().layOut(m_oStrText, broken);
    };
    const float smallest = std::min(1.0f, kSmallestLetters / fontSizeInUnits(m_oStyle.size));
    const float wanted = std::max(kSmallest, smallest);
    // With letters of 40 units, smallest is 17 / 40 = 0.425 and wanted is 0.75. In a width of 200,
    // a text of 250 has scale 0.8 and is squeezed; one of 400 has 0.5 and is broken into lines.
    if (scale >= wanted || m_oStyle.box.width > 0) return squeeze(scale);
    const Ref<TextLayout> broken = breakLines(wanted);
    if (!broken->hasBrokenWords()) return broken;
    // A single long word stays whole, as long as it can be read.
    return scale >= smallest ? squeeze(scale) : breakLines(smallest);
}

std::vector<std::string> Label::getLines() const {
    return m_pLayout->getLineTexts();
}

bool Label::isReadFromRight() const {
    return m_pLayout->isReadFromRight();
}

float Label::getCaretPlace(size_t index) const {
    return m_pLayout->getCaretPlace(index);
}

Ref<SpriteFrame> Label::getPicture() {
    return m_pLayout->getPicture(stage().pixelsPerUnit());
}

void Label::draw(Renderer& renderer, const Affine& seen, float opacity) {
    const Affine toWorld = keepReadable(seen, getWidth());
    if (m_oStrText.empty() || !renderer.isInSight(m_pLayout->getReach(), toWorld)) return;
    // A box width in the layout but not in the style shows that layOutSmaller() broke the text.
    // Anchor and parent may have changed since, so the alignment is compared at each drawing.
    const bool isBroken = m_oStyle.box.width == 0 && m_pLayout->getFlow().box.width > 0;
    if (isBroken && m_pLayout->getFlow().align != getAlignOfLines(*this)) layOut();
    const float resolution = m_oSharpness.choose(renderer.toPixels(toWorld), *m_pLayout);
    if (m_oShadow.opacity > 0) {
        const Affine behind = toWorld.around({.tx = m_oShadow.offset.x, .ty = m_oShadow.offset.y});
        drawText(renderer, *m_pLayout->getPicture(resolution, m_oShadow.blur), behind,
                 faded(kBlack, opacity * m_oShadow.opacity), Blend::Normal);
    }
    drawText(renderer, *m_pLayout->getPicture(resolution), toWorld, faded(getColor(), opacity), getBlend());
}

Ref<Node> Label::copyAlone() const {
    auto copy = create(m_oStrText, m_oStyle);
    // The shadow isn't part of the style, so create() doesn't bring it along.
    copy->m_oShadow = m_oShadow;
    return copy;
}
