/*
 * The frame is replaced under its own tag with each new size, while the finger, added once in
 * front of it, stays.
 */
#include "uikit/widgets/AnimCircleLayer.h"

#include "uikit/widgets/GuideSigns.h"

namespace {

constexpr int kFirstTurnFrame = 1;

}  // namespace

bool AnimCircleLayer::init(bool withFinger, Size around) {
    if (!Node::init()) return false;
    setTag(kTag);
    setZOrder(kZOrder);
    surround(around);
    if (withFinger) add(createGuideFinger(), {.z = 1});
    return true;
}

void AnimCircleLayer::surround(Size size) {
    removeByTag(kFirstTurnFrame);
    add(createGuideFrame(size, 0.45f), {.tag = kFirstTurnFrame});
}
