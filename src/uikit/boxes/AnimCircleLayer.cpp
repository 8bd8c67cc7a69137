/*
 * Shows a pulsing frame and, if asked, a finger that moves to and fro. Each picture repeats its
 * own actions endlessly, and one that can't be created is left out without failing.
 */
#include "uikit/boxes/AnimCircleLayer.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

bool AnimCircleLayer::init(bool withFinger) {
    if (!Node::init()) return false;
    setTag(kTag);
    setZOrder(kZOrder);
    if (Sprite* frame = add(Sprite::create("AdrMain/yindaokuang.png"))) {
        const auto appear = together(fadeIn(0.4f), sequence(scaleTo(0.1f, 0.9f), scaleTo(0.3f, 1)));
        const auto vanish = together(fadeOut(0.5f), scaleTo(0.5f, 1.15f));
        // The frame grows to 1.15 while fading out; the instant step back to 1 happens unseen,
        // before the next round.
        frame->run(sequence(delay(0.45f), forever(sequence(appear, vanish, scaleTo(0, 1)))));
    }
    if (!withFinger) return true;
    if (Sprite* finger = add(Sprite::create("SecondUIIcon/finger_point.png"), {.anchor = {0, 0}})) {
        const Point away{finger->getWidth() / 2, finger->getHeight() / 2};
        finger->setPosition(away);
        finger->run(forever(sequence(sineInOut(moveTo(0.4f, {0, 0})), sineInOut(moveTo(0.4f, away)))));
    }
    return true;
}
