/*
 * Wraps a Label that init creates, so the other methods need init to have run. Until
 * setContentSize is called the widget takes its size from the label; from then on the label is
 * laid out in the widget's size.
 */
#include "engine/views/LabelWidget.h"

Ref<LabelWidget> LabelWidget::create() {
    return make<LabelWidget>();
}

bool LabelWidget::init() {
    setAnchor({0.5f, 0.5f});
    setPart(m_pLabel, Label::create(""));
    fit();
    return Widget::init();
}

void LabelWidget::setText(std::string_view text) {
    m_pLabel->setText(text);
    fit();
}

void LabelWidget::setStyle(const TextStyle& style) {
    TextStyle boxed = style;
    // The caller's box is dropped: an unsized widget must not confine its text to the size of the
    // old one.
    boxed.box = m_bSized ? getContentSize() : Size{};
    Widget::setColor(style.color);
    setPart(m_pLabel, Label::create(getText(), boxed));
    fit();
}

void LabelWidget::fit() {
    if (!m_bSized) Widget::setContentSize(m_pLabel->getContentSize());
    centerPart(m_pLabel);
}

void LabelWidget::setContentSize(Size size) {
    Widget::setContentSize(size);
    m_bSized = true;
    m_pLabel->setBox(size);
    centerPart(m_pLabel);
}

void LabelWidget::setColor(Color color) {
    Widget::setColor(color);
    m_pLabel->setColor(color);
}

void LabelWidget::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    m_pLabel->visit(renderer, toWorld, opacity);
}

void LabelWidget::copyLooks(const Widget& from) {
    Widget::copyLooks(from);
    const auto& label = static_cast<const LabelWidget&>(from);
    m_bSized = label.m_bSized;
    // Needs m_bSized set, as it chooses the box by it.
    setStyle(label.getStyle());
    setText(label.getText());
}
