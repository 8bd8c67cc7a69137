#include "uikit/widgets/HeldHint.h"

#include <algorithm>

#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"

namespace {

constexpr int kHintTag = 99;
constexpr int kHintZ = 100;
constexpr float kDelay = 0.1f;

}  // namespace

void showHint(Node& holder, const Node& above, const Ref<Node>& hint) {
    hideHint(holder);
    if (hint == nullptr) return;
    const float half = hint->getWidth() / 2;
    const Point middle = above.toWorld(above.at(0.5f, 1));
    const float inWindow = std::clamp(middle.x, half, std::max(half, stage().size().width - half));
    holder.add(hint, {.z = kHintZ, .tag = kHintTag, .anchor = {0.5f, 0}});
    showAt(*hint, {inWindow, middle.y});
}

void hideHint(Node& holder) {
    holder.removeByTag(kHintTag);
}

bool HeldHint::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location)) return false;
    // A button that a finger only just misses comes first.
    const Node* button = findTapped(touch.location);
    if (button != nullptr && !button->isTouchedAt(touch.location)) return false;
    scheduleOnce({this, &HeldHint::addHint}, kDelay);
    return true;
}

void HeldHint::touchEnded(const Touch& touch) {
    const bool isTap = child<Node>(kHintTag) == nullptr && containsWorldPoint(touch.location);
    removeHint();
    // It may end this one.
    const Callback<> act = m_oTapped;
    if (isTap) act();
}
void HeldHint::touchCancelled(const Touch&) {
    removeHint();
}

void HeldHint::addHint() {
    // Over its neighbours.
    setZOrder(1);
    showHint(*this, *this, makeHint());
}

void HeldHint::removeHint() {
    unscheduleAll();
    hideHint(*this);
    setZOrder(0);
}
