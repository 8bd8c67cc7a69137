#include "uikit/widgets/HeldHint.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "engine/touch/Touch.h"

namespace {

constexpr int kHintTag = 99;
constexpr float kDelay = 0.1f;

}  // namespace

bool HeldHint::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location)) return false;
    scheduleOnce({this, &HeldHint::addHint}, kDelay);
    return true;
}

void HeldHint::touchEnded(const Touch&) {
    removeHint();
}
void HeldHint::touchCancelled(const Touch&) {
    removeHint();
}

void HeldHint::addHint() {
    const Ref<Node> hint = makeHint();
    if (hint == nullptr) return;
    // Over its neighbours.
    setZOrder(1);
    const float half = hint->getWidth() / 2;
    const float middle = toWorld(at(0.5f, 1)).x;
    const float inWindow = std::clamp(middle, half, std::max(half, stage().size().width - half));
    add(hint, {.at = at(0.5f, 1) + Point{inWindow - middle, 0}, .z = 1, .tag = kHintTag, .anchor = {0.5f, 0}});
}

void HeldHint::removeHint() {
    unscheduleAll();
    removeByTag(kHintTag);
    setZOrder(0);
}
