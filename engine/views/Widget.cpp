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
        if (const Ref<Node> added = child->copy()) copy->getContent()->add(added);
    }
    return copy;
}

Ref<Node> Widget::copy() const {
    const Ref<Widget> copy = clone();
    copy->setName(m_oStrName);
    return copy;
}

void Widget::copyLooks(const Widget& from) {
    takeLooks(from);
}
