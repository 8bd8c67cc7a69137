#include "engine/views/Widget.h"

Ref<Widget> Widget::create() {
    return make<Widget>();
}

Widget* Widget::findBelow(Node& root, std::string_view name) {
    auto* widget = dynamic_cast<Widget*>(&root);
    if (widget != nullptr && widget->m_oStrName == name) return widget;
    for (const Ref<Node>& child : root.getChildren()) {
        if (Widget* found = findBelow(*child, name)) return found;
    }
    return nullptr;
}

void Widget::tell(TouchPhase phase) {
    m_bPressed = phase == TouchPhase::Began || (phase == TouchPhase::Moved && m_bPressed);
    m_oListener(this, phase);
}

Ref<Widget> Widget::clone() const {
    Ref<Widget> copy = makeSame();
    copy->copyLooks(*this);
    for (const Ref<Node>& child : const_cast<Widget*>(this)->getContent()->getChildren()) {
        const auto* widget = dynamic_cast<const Widget*>(child.get());
        if (widget == nullptr) continue;
        Widget* added = copy->getContent()->add(widget->clone());
        added->setName(widget->getName());
    }
    return copy;
}

void Widget::copyLooks(const Widget& from) {
    setContentSize(from.getContentSize());
    setAnchor(from.getAnchor());
    setPosition(from.getPosition());
    setScale(from.getScaleX(), from.getScaleY());
    setRotation(from.getRotation());
    setTag(from.getTag());
    setZOrder(from.getZOrder());
    setColor(from.getColor());
    setOpacity(from.getOpacity());
    setVisible(from.isVisible());
    setTouchEnabled(from.isTouchEnabled());
}
