#include "uikit/widgets/GuideSigns.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"

namespace {

constexpr const char* kPointedFrame = "AdrMain/yindaokuang.png";
constexpr float kAppears = 0.4f;
constexpr float kVanishes = 0.5f;

/// From small to nearly its size as it appears, and on as it fades.
struct Swell {
    float small;
    float full;
    float large;
};

Ref<NineSlice> createFrame(Size around) {
    auto frame = NineSlice::create(kPointedFrame);
    if (frame == nullptr || around == Size{}) return frame;
    frame->setContentSize(around);
    return frame;
}

Ref<Action> pulse(const Swell& swell) {
    const auto appear =
        together(fadeIn(kAppears), sequence(scaleTo(0.1f, swell.small), scaleTo(kAppears - 0.1f, swell.full)));
    const auto vanish = together(fadeOut(kVanishes), scaleTo(kVanishes, swell.large));
    return forever(sequence(appear, vanish, scaleTo(0, 1)));
}

}  // namespace

Ref<Node> createGuideFrame(Size around, float delaySeconds) {
    const Ref<NineSlice> frame = createFrame(around);
    if (frame != nullptr) frame->run(sequence(delay(delaySeconds), pulse({0.9f, 1, 1.15f})));
    return frame;
}

Ref<Node> createGuideRing(Size around) {
    const Ref<NineSlice> ring = createFrame(around);
    if (ring == nullptr) return nullptr;
    ring->setOpacity(0);
    ring->run(sequence(delay(kAppears), pulse({0.7f, 0.918f, 1.239f})));
    return ring;
}

Ref<Node> createGuideFinger(FingerSide side) {
    const auto finger = Sprite::create("SecondUIIcon/finger_point.png");
    if (finger == nullptr) return nullptr;
    finger->setAnchor({0, 0});
    const bool fromLeft = side == FingerSide::LowerLeft || side == FingerSide::UpperLeft;
    const bool fromBelow = side == FingerSide::LowerLeft;
    finger->setFlipX(fromLeft);
    finger->setFlipY(fromBelow);
    // Its tip is the lower left corner of the picture.
    const Point touching = finger->at(fromLeft ? -1 : 0, fromBelow ? -1 : 0);
    const Point away = touching + finger->at(fromLeft ? -0.5f : 0.5f, fromBelow ? -0.5f : 0.5f);
    auto holder = Node::create();
    holder->add(finger, {.at = touching});
    if (side != FingerSide::Still) {
        finger->run(forever(sequence(sineInOut(moveTo(0.4f, away)), sineInOut(moveTo(0.4f, touching)))));
    }
    return holder;
}
