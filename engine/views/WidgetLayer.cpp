#include "engine/views/WidgetLayer.h"

#include "engine/controls/EditBox.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollWidget.h"

Ref<WidgetLayer> WidgetLayer::create() {
    return make<WidgetLayer>();
}

bool WidgetLayer::init() {
    setSwallowsTouches(true);
    return Layer::init();
}

void WidgetLayer::onEnter() {
    Layer::onEnter();
    setTouchEnabled(true);
}

void WidgetLayer::onExit() {
    for (const auto& [finger, press] : std::exchange(m_mapPresses, {})) {
        letGo(press);
        if (press.widget) press.widget->forgetPress();
    }
    Layer::onExit();
}

Widget* WidgetLayer::findAt(Node& node, const Touch& touch) {
    if (!node.isVisible()) return nullptr;
    // What a list has scrolled out of sight must not cover what lies around the list.
    if (dynamic_cast<ScrollWidget*>(&node) != nullptr && !node.containsWorldPoint(touch.location)) return nullptr;
    const std::vector<Ref<Node>>& children = node.getChildren();
    for (size_t i = children.size(); i-- > 0;) {
        if (Widget* found = findAt(*children[i], touch)) return found;
    }
    auto* widget = dynamic_cast<Widget*>(&node);
    return widget != nullptr && isTapped(*widget, touch.location) ? widget : nullptr;
}

bool WidgetLayer::isReachable(const Widget& widget) const {
    return widget.isTouchEnabled() && widget.isInside(this) && widget.isVisibleWithAncestors();
}

void WidgetLayer::tell(const Press& press, TouchPhase phase) const {
    const Ref<Widget> widget = press.widget.lock();
    if (widget == nullptr) return;
    if (isReachable(*widget)) {
        widget->tell(phase);
    } else {
        widget->forgetPress();
    }
}

void WidgetLayer::letGo(const Press& press) const {
    for (const Weak<ScrollWidget>& scroll : press.scrolls) {
        if (scroll) scroll->getScroller().letGo();
    }
}

bool WidgetLayer::touchBegan(const Touch& touch) {
    Widget* widget = findAt(*this, touch);
    if (widget == nullptr || widget->isPressed()) return widget != nullptr;
    Press press{widget, {}};
    for (Node* node = widget; node != nullptr && node != this; node = node->getParent()) {
        auto* scroll = dynamic_cast<ScrollWidget*>(node);
        if (scroll == nullptr || !scroll->isTouchEnabled() || scroll->getScroller().isHeld()) continue;
        scroll->getScroller().hold();
        press.scrolls.emplace_back(scroll);
    }
    m_mapPresses[touch.finger] = press;
    EditBox::endEditing();
    tell(press, TouchPhase::Began);
    return true;
}

void WidgetLayer::touchMoved(const Touch& touch) {
    const auto found = m_mapPresses.find(touch.finger);
    if (found == m_mapPresses.end()) return;
    const Press press = found->second;
    bool scrolls = false;
    for (const Weak<ScrollWidget>& scroll : press.scrolls) {
        if (!scroll) continue;
        scrolls = scrolls || scroll->getScroller().isDragged(touch);
        scroll->getScroller().follow(touch);
    }
    // Whoever heard of the scrolling may have ended the touch.
    const auto entry = m_mapPresses.find(touch.finger);
    if (entry == m_mapPresses.end()) return;
    if (scrolls) entry->second.widget = nullptr;
    tell(press, scrolls ? TouchPhase::Cancelled : TouchPhase::Moved);
}

void WidgetLayer::touchEnded(const Touch& touch) {
    const auto found = m_mapPresses.find(touch.finger);
    if (found == m_mapPresses.end()) return;
    const Press press = found->second;
    m_mapPresses.erase(found);
    letGo(press);
    const bool inside = press.widget && isTapped(*press.widget.get(), touch.location);
    tell(press, inside ? TouchPhase::Ended : TouchPhase::Cancelled);
}

void WidgetLayer::touchCancelled(const Touch& touch) {
    const auto found = m_mapPresses.find(touch.finger);
    if (found == m_mapPresses.end()) return;
    const Press press = found->second;
    m_mapPresses.erase(found);
    letGo(press);
    tell(press, TouchPhase::Cancelled);
}
