/*
 * Puts a node on a screen that turns a tap outside the panel into a press of its close button. see
 * counts the time since it came, touchBegan refuses touches that come too early or mean something
 * else, and touchEnded activates the button.
 */
#include "uikit/widgets/TapBeside.h"

#include <algorithm>

#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/touch/Touch.h"
#include "uikit/widgets/HeldHint.h"
#include "uikit/widgets/ListAround.h"

namespace {

/// Whoever taps earlier means what was there before.
constexpr float kUntilSeen = 0.4f;

// Searches the whole tree below the node; empty and read-only boxes don't count.
bool isWrittenOn(const Node& node) {
    const auto* box = dynamic_cast<const EditBox*>(&node);
    if (box != nullptr && !box->isReadOnly() && !box->getText().empty()) return true;
    return std::ranges::any_of(node.getChildren(), [](const Ref<Node>& child) { return isWrittenOn(*child); });
}

}  // namespace

void TapBeside::addTo(Node& screen, const Frame& frame, MenuItem& close, int priority) {
    Node* beside = screen.add(make<TapBeside>(frame, close));
    beside->setTouchPriority(priority);
    beside->setTouchEnabled(true);
}

void TapBeside::removeFrom(Node& screen) {
    const auto& children = screen.getChildren();
    const auto beside = std::ranges::find_if(
        children, [](const auto& child) { return dynamic_cast<TapBeside*>(child.get()) != nullptr; });
    // The Ref keeps the node alive while its parent drops it from the very list the iterator
    // points into.
    if (beside != children.end()) Ref<Node>(*beside)->removeFromParent();
}

bool TapBeside::init(const Frame& frame, MenuItem& close) {
    m_pPanel = frame.panel;
    m_fTop = frame.top;
    m_pClose = &close;
    schedule({this, &TapBeside::see});
    return Node::init();
}

// A hint holds the time at exactly kUntilSeen, while touchBegan asks for more. The first call
// after the hint has gone lifts it above that.
void TapBeside::see(float seconds) {
    // The next touch only takes a hint away.
    m_fSeen = isHintKept() ? kUntilSeen : m_fSeen + seconds;
}

bool TapBeside::isBeside(Point place) const {
    // Both pointers are weak: once the panel or the button is gone, no place counts as beside.
    if (m_pPanel == nullptr || m_pClose == nullptr || !m_pClose->isEnabled()) return false;
    const Point onPanel = m_pPanel->toNode(place);
    // With a top of 0.9 and a panel 500 high, the window ends at 450, and a tap at 470 is beside
    // it.
    return !Rect{0, 0, m_pPanel->getWidth(), m_fTop * m_pPanel->getHeight()}.contains(onPanel);
}

bool TapBeside::touchBegan(const Touch& touch) {
    const Node& screen = *getParent();
    return m_fSeen > kUntilSeen && isBeside(touch.location) && !isOnList(screen, touch.location) &&
           !isWrittenOn(screen);
}

void TapBeside::touchEnded(const Touch& touch) {
    const bool isTap = touch.movedSinceStart().length() <= Touch::kListTapLength;
    // Asked again, because the finger may have slid onto the panel or the button been disabled
    // since the touch began.
    if (isTap && isBeside(touch.location)) m_pClose->activate();
}
