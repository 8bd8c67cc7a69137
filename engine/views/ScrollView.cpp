/*
 * Connects touches with a Scroller, which moves the container. One finger drags at a time:
 * touchBegan remembers it, and moves and ends of others are ignored. Each reported change of the
 * offset reaches offsetChanged and then the callback.
 */
#include "engine/views/ScrollView.h"

#include "engine/touch/Touch.h"

namespace {

/// Whether all views around it show a view there.
bool isShownAt(const Node& view, Point place) {
    for (const Node* around = view.getParent(); around != nullptr; around = around->getParent()) {
        const auto* outer = dynamic_cast<const ScrollView*>(around);
        // Touches aren't clipped, so a place inside this view may still lie outside an outer one
        // that hides it.
        if (outer != nullptr && !outer->containsWorldPoint(place)) return false;
    }
    return true;
}

}  // namespace

ScrollView::ScrollView()
    : m_oScroller(*this, [this] {
          offsetChanged();
          m_oScrolled(this);
      }) {}

Ref<ScrollView> ScrollView::create(const ScrollViewOptions& options) {
    return make<ScrollView>(options);
}

bool ScrollView::init(const ScrollViewOptions& options) {
    if (!Node::init()) return false;
    setClipping(true);
    setContentSize(options.size);
    setTouchPriority(options.priority);
    setTouchEnabled(true);
    m_oScroller.setDirection(options.direction);
    m_oScroller.setBouncing(options.bounces);
    setContainer(options.container != nullptr ? options.container : make<ScrollContainer>());
    m_oScrolled = options.scrolled;
    return getContainer() != nullptr;
}

void ScrollView::removeAll() {
    getContainer()->removeAll();
}

bool ScrollView::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location) || !isShownAt(*this, touch.location)) return false;
    // A second finger is claimed as well, but m_iFinger stays with the first.
    if (isDragged()) return true;
    m_iFinger = touch.finger;
    m_oScroller.hold();
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    if (touch.finger == m_iFinger) m_oScroller.follow(touch);
}

void ScrollView::touchEnded(const Touch& touch) {
    if (touch.finger == m_iFinger) m_oScroller.letGo();
}

void ScrollView::touchCancelled(const Touch& touch) {
    touchEnded(touch);
}

void ScrollView::onExit() {
    // Otherwise the view could stay held, and touchBegan would go on waiting for the old finger.
    m_oScroller.letGo();
    Node::onExit();
}
