#include "uikit/widgets/AnimCircleLayer.h"

#include "uikit/widgets/GuideSigns.h"

namespace {

constexpr int kFrame = 1;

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
    removeByTag(kFrame);
    add(createGuideFrame(size, 0.45f), {.tag = kFrame});
}
