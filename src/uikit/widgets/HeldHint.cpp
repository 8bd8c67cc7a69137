/*
 * Shows a hint while a finger rests on a control, and can keep it for reading after a tap. A touch
 * starts both a count of the time held and a delayed showing; how it ends decides whether the hint
 * goes, stays until the next touch, or gives way to the control's own action. Once the finger
 * moves too far, the list around gets the rest of the touch. Hints are found by their tag in the
 * holder, which is why a new one first removes the old one.
 */
#include "uikit/widgets/HeldHint.h"

#include <algorithm>
#include <climits>

#include "engine/actions/Actions.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "uikit/WindowArea.h"
#include "uikit/widgets/ListAround.h"

namespace {

constexpr int kHintTag = 99;
constexpr int kHintZ = 100;
constexpr float kDelay = 0.1f;
/// A finger that rests no longer has tapped.
constexpr float kTap = 0.35f;
/// How long it can be read after a tap.
constexpr float kRead = 4;

/// Takes away what it lies on at the next touch, wherever that is, and keeps none.
class NextTouch final : public Node {
public:
    static Ref<NextTouch> create() { return make<NextTouch>(); }
    bool init() override {
        setTouchPriority(INT_MIN);
        setTouchEnabled(true);
        return true;
    }
    bool touchBegan(const Touch& /*touch*/) override {
        // The hint takes this node away with it, so nothing of the node may be used after this.
        getParent()->removeFromParent();
        return false;
    }
};

Weak<Node>& keptHint() {
    // Made once and never deleted, so it outlasts whatever asks for it. Being weak, it doesn't
    // keep a removed hint alive.
    static auto* kept = new Weak<Node>;
    return *kept;
}

}  // namespace

void showHint(Node& holder, const Node& above, const Ref<Node>& hint) {
    hideHint(holder);
    if (hint == nullptr) return;
    holder.add(hint, {.z = kHintZ, .tag = kHintTag, .anchor = {0.5f, 0}});
    const Size window = stage().size();
    // Measured only now that the hint is in the tree, since its area in the window depends on the
    // nodes around it.
    const Rect shown = getAreaInWindow(*hint);
    const Rect told = getAreaInWindow(above);
    const float half = shown.width / 2;
    // In a window 600 wide, the middle of a hint 200 wide stays between 100 and 500. For a hint
    // wider than the window the inner max lifts the upper bound to the lower one, as clamp needs
    // them in order.
    const float x = std::clamp(told.x + told.width / 2, half, std::max(half, window.width - half));
    const bool hasRoom = told.top() + shown.height <= window.height;
    // This is where the hint's lower edge goes. With a window 600 high, a node from 500 to 560 and
    // a hint 80 high, 640 is too much, so the hint starts at 420.
    showAt(*hint, {x, hasRoom ? told.top() : std::max(told.y - shown.height, 0.0f)});
}

void hideHint(Node& holder) {
    holder.removeByTag(kHintTag);
}

void keepHint(const Node& holder) {
    Node* hint = holder.child<Node>(kHintTag);
    if (hint == nullptr) return;
    hint->add(NextTouch::create());
    keptHint() = hint;
    hint->run(sequence(delay(kRead), removeSelf()));
}

bool isHintKept() {
    return keptHint() != nullptr && keptHint()->isRunning();
}

bool HeldHint::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location)) return false;
    // A button that a finger only just misses comes first.
    const Node* button = findTapped(touch.location);
    if (button != nullptr && !button->isTouchedAt(touch.location)) return false;
    m_fHeld = 0;
    schedule({this, &HeldHint::count});
    scheduleOnce({this, &HeldHint::addHint}, kDelay);
    return true;
}

void HeldHint::touchMoved(const Touch& touch) {
    if (!m_pDragged && touch.movedSinceStart().length() > Touch::kListTapLength) {
        // The list lets itself be dragged by what lies on it.
        m_pDragged = findListAround(*this);
        if (!m_pDragged) return;
        removeHint();
        m_pDragged->touchBegan(touch);
    }
    if (m_pDragged) m_pDragged->touchMoved(touch);
}

void HeldHint::touchEnded(const Touch& touch) {
    // The strong reference keeps the list alive while it handles the end of the touch.
    if (const Ref<ScrollView> list = m_pDragged.lock()) {
        m_pDragged = nullptr;
        return list->touchEnded(touch);
    }
    const bool isHere = containsWorldPoint(touch.location);
    // Asked before removeHint, which would make the answer false every time.
    const bool isShown = getHolder().child<Node>(kHintTag) != nullptr;
    // Lifted after 0.2 s, the finger leaves a hint that has shown since 0.1 s; after 0.05 s there
    // is none yet, so it is added at once. From 0.35 s on it was a hold, and the hint goes. Where
    // a tap has an action of its own, no hint is kept.
    if (!m_oTapped && isHere && m_fHeld < kTap) {
        unscheduleAll();
        if (!isShown) addHint();
        return keepHint(getHolder());
    }
    removeHint();
    // It may end this one.
    const Callback<> act = m_oTapped;
    if (isHere && !isShown) act();
}

void HeldHint::touchCancelled(const Touch& touch) {
    if (const Ref<ScrollView> list = m_pDragged.lock()) list->touchCancelled(touch);
    m_pDragged = nullptr;
    removeHint();
}

Node& HeldHint::getHolder() {
    if (m_pHolder != nullptr) return *m_pHolder.get();
    Node* holder = this;
    // Goes on to the root, so the outermost clipping node decides: the holder is that node's
    // parent, which none of the clipping nodes can cut off.
    for (Node* around = getParent(); around != nullptr; around = around->getParent()) {
        if (around->isClipping() && around->getParent() != nullptr) holder = around->getParent();
    }
    return *holder;
}

void HeldHint::onExit() {
    // The finger may still rest on it.
    if (!isHintKept()) hideHint(getHolder());
    Control::onExit();
}

void HeldHint::addHint() {
    // Over its neighbours.
    setZOrder(1);
    showHint(getHolder(), *this, makeHint());
}

void HeldHint::removeHint() {
    // Stops a showing that is still waiting, or the hint would come up after the finger has gone.
    unscheduleAll();
    hideHint(getHolder());
    setZOrder(0);
}
