/*
 * Builds signs that draw the eye with actions repeated forever: frames stretched to a given size,
 * a light on the ground and a bobbing arrow. The frame and the ring share one pulse and differ in
 * how far they swell, while the two glows share a slower cycle that changes opacity alone. Each
 * sign comes back already animated.
 */
#include "uikit/widgets/GuideSigns.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

constexpr const char* kPointedFrame = "AdrMain/yindaokuang.png";
constexpr float kAppears = 0.4f;
constexpr float kVanishes = 0.5f;
constexpr float kGlows = 0.8f;
constexpr uint8_t kDimmed = 90;
/// What is larger swells no more than this.
constexpr float kWidestSwelling = 120;

/// Of its size: where it begins to appear, where it stands, and where it has faded.
struct Swell {
    float small;
    float full;
    float large;
};

/// Around large things it keeps to their edge, away from their texts.
Ref<Action> pulse(const Size& around, Swell swell) {
    // Where the longer side is twice toUnits(120), the share is 0.5: a swelling to 1.15 becomes
    // 1.075, and a shrinking to 0.9 becomes 0.95.
    const float share = std::min(1.0f, BMLayout::toUnits(kWidestSwelling) / std::max(around.width, around.height));
    for (float* size : {&swell.small, &swell.full, &swell.large}) *size = 1 + (*size - 1) * share;
    // Shrinking takes 0.1 s and growing the other 0.3 s, so the scale reaches its full size just
    // as the fading in ends.
    const auto appear =
        together(fadeIn(kAppears), sequence(scaleTo(0.1f, swell.small), scaleTo(kAppears - 0.1f, swell.full)));
    const auto vanish = together(fadeOut(kVanishes), scaleTo(kVanishes, swell.large));
    // The scale goes back to 1 while the node is faded out, so the jump from the large size isn't
    // seen.
    return forever(sequence(appear, vanish, scaleTo(0, 1)));
}

void breathe(Node& glow) {
    glow.setOpacity(kDimmed);
    glow.run(forever(sequence(sineInOut(fadeTo(kGlows, 255)), sineInOut(fadeTo(kGlows, kDimmed)))));
}

}  // namespace

Ref<Node> createGuideFrame(Size around) {
    const Ref<NineSlice> frame = NineSlice::create(kPointedFrame, around);
    frame->run(pulse(around, {0.9f, 1, 1.15f}));
    return frame;
}

Ref<Node> createGuideRing(Size around) {
    const Ref<NineSlice> ring = NineSlice::create(kPointedFrame, around);
    ring->setOpacity(0);
    // The ring waits for 0.4 s, as long as the frame takes to appear, and so starts as the frame
    // begins to fade. Both cycles last 0.9 s, which keeps them apart by that much.
    ring->run(sequence(delay(kAppears), pulse(around, {1, 1.05f, 1.239f})));
    return ring;
}

Ref<Node> createGuideGlow(Size around) {
    const Ref<NineSlice> glow = NineSlice::create(kPointedFrame, around);
    breathe(*glow);
    return glow;
}

Ref<Node> createGroundGlow(Size place) {
    const Ref<Sprite> glow = Sprite::create("guide/ground.png");
    if (glow == nullptr) return nullptr;
    glow->setScale(place.width / glow->getWidth());
    // Brings the lower edges together, counted from the middle of the place: a glow 60 high on a
    // place 100 high moves to -20, and both end at -50.
    glow->setPosition({0, (glow->getHeight() * glow->getScaleY() - place.height) / 2});
    breathe(*glow);
    return glow;
}

Ref<Node> createContinueSign() {
    const Ref<Sprite> arrow = Sprite::create("SecondUIIcon/dialog_triangle.png");
    if (arrow == nullptr) return nullptr;
    const Ref<Node> sign = Node::create();
    sign->setContentSize(arrow->getContentSize());
    sign->setAnchor({0.5f, 0.5f});
    const Point way{0, 0.4f * arrow->getHeight()};
    // The arrow moves inside a node of its own, so the bobbing doesn't touch the position that the
    // caller gives the sign. The way down undoes the way up, and nothing drifts.
    sign->add(arrow, {.at = {0, 0}, .anchor = {0, 0}})
        ->run(forever(sequence(sineInOut(moveBy(0.4f, way)), sineInOut(moveBy(0.4f, way * -1)))));
    return sign;
}
