#include "engine/text/Label.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"
#include "engine/text/TextCache.h"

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
    m_oStyle.color = color;
    Node::setColor(color);
}

void Label::setShadow(Point offset, float blur, float opacity) {
    m_oShadow = {offset, blur, opacity};
}

void Label::layOut() {
    m_pLayout = textCache().layOut(m_oStrText, m_oStyle);
    const float width = m_pLayout->getSize().width;
    if (m_oStyle.maxWidth > 0 && width > m_oStyle.maxWidth) {
        TextStyle smaller = m_oStyle;
        smaller.size *= m_oStyle.maxWidth / width;
        m_pLayout = textCache().layOut(m_oStrText, smaller);
    }
    setContentSize(m_pLayout->getSize());
}

std::vector<std::string> Label::getLines() const {
    return m_pLayout->getLineTexts();
}

bool Label::isReadFromRight() const {
    return m_pLayout->isReadFromRight();
}

Ref<SpriteFrame> Label::getPicture() {
    return m_pLayout->getPicture(stage().pixelsPerUnit());
}

void Label::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    if (m_oStrText.empty() || !renderer.isInSight(m_pLayout->getReach(), toWorld)) return;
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
    copy->m_oShadow = m_oShadow;
    return copy;
}
