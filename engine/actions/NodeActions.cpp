/*
 * Builds the actions that change a node itself. Apart from call(), they rest on over(): a function
 * looks at the node when the action starts and returns a change, which is then called with the
 * share of the way that is done. Start values are therefore read at the start of the action and
 * not when it is built, which is what lets steps of a sequence build on each other. The changes
 * hold the node by plain reference or pointer and may only run while it lives.
 */
#include "engine/actions/Actions.h"
#include "engine/actions/Interval.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ProgressBar.h"

namespace {

/// Moves a node along a way that counts from where it is, and lets others move it meanwhile.
Change moveAlong(Node& node, std::function<Point(float share)> way) {
    return [&node, way = std::move(way), start = node.getPosition(), last = node.getPosition()](float share) mutable {
        // Whatever moved the node since the last call is added to the start. If this way left it
        // at x = 10 and another action moved it on to 15, the start shifts by 5 and both moves
        // count.
        start += node.getPosition() - last;
        last = start + way(share);
        node.setPosition(last);
    };
}

Change scaleBetween(Node& node, float x, float y) {
    return [&node, x, y, startX = node.getScaleX(), startY = node.getScaleY()](float share) {
        node.setScale(between(startX, x, share), between(startY, y, share));
    };
}

Change rotateBetween(Node& node, float end) {
    return [&node, end, start = node.getRotation()](float share) { node.setRotation(between(start, end, share)); };
}

Change fadeBetween(Node& node, int start, int end) {
    // The end is clamped because a value out of range can't be converted to uint8_t: fading 200 by
    // 100 ends at 255, not 300. Values in between are cut off, so 127.5 becomes 127.
    return [&node, start = static_cast<float>(start), end = static_cast<float>(std::clamp(end, 0, 255))](float share) {
        node.setOpacity(static_cast<uint8_t>(between(start, end, share)));
    };
}

// A cubic Bezier curve. At 0.5 the four points weigh 1/8, 3/8, 3/8 and 1/8, and at 1 only the end
// is left.
Point onCurve(Point start, const Curve& curve, float share) {
    const float rest = 1 - share;
    return start * (rest * rest * rest) + curve.firstControl * (3 * rest * rest * share) +
           curve.secondControl * (3 * rest * share * share) + curve.end * (share * share * share);
}

// Has no length, so the change is made by the first advance, even within the first instant, and
// all the time is handed on.
Ref<Action> atOnce(void (*change)(Node& node)) {
    return over(0, [change](Node& node) { return [&node, change](float) { change(node); }; });
}

class CallMotion final : public Motion {
public:
    CallMotion(Node& node, const Callback<Node*>& function) : m_oNode(node), m_oFunction(function) {}

    int64_t advance(int64_t microseconds, const Course& course) override {
        // Goes on without calling, so the function runs in a later step and not while the action
        // is just being shown. Steps after it in a sequence wait too.
        if (course.isFirstInstant) return kGoesOn;
        m_oFunction(&m_oNode);
        return microseconds;
    }

private:
    Node& m_oNode;
    const Callback<Node*>& m_oFunction;
};

}  // namespace

Ref<Action> moveTo(float seconds, Point place) {
    // Sets places outright, so a move by something else meanwhile is overwritten, unlike in
    // moveBy().
    return over(seconds, [place](Node& node) {
        return
            [&node, place, start = node.getPosition()](float share) { node.setPosition(between(start, place, share)); };
    });
}

Ref<Action> moveBy(float seconds, Point distance) {
    return over(seconds, [distance](Node& node) {
        return moveAlong(node, [distance](float share) { return distance * share; });
    });
}

Ref<Action> curveTo(float seconds, const Curve& curve) {
    return over(seconds, [curve](Node& node) {
        return
            [&node, curve, start = node.getPosition()](float share) { node.setPosition(onCurve(start, curve, share)); };
    });
}

Ref<Action> curveBy(float seconds, const Curve& curve) {
    return over(seconds, [curve](Node& node) {
        // The curve starts at zero and gives distances, which moveAlong() adds to the node's
        // place.
        return moveAlong(node, [curve](float share) { return onCurve({0, 0}, curve, share); });
    });
}

Ref<Action> scaleTo(float seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}

Ref<Action> scaleTo(float seconds, float x, float y) {
    return over(seconds, [x, y](Node& node) { return scaleBetween(node, x, y); });
}

Ref<Action> scaleBy(float seconds, float factor) {
    return scaleBy(seconds, factor, factor);
}

Ref<Action> scaleBy(float seconds, float x, float y) {
    // The goal is worked out from the scale at the start: 0.5 by a factor of 2 ends at 1, and a
    // second round at 2.
    return over(seconds, [x, y](Node& node) { return scaleBetween(node, node.getScaleX() * x, node.getScaleY() * y); });
}

Ref<Action> rotateTo(float seconds, float degrees) {
    // Degrees are not wrapped, so going from 350 to 10 turns back through 340 degrees.
    return over(seconds, [degrees](Node& node) { return rotateBetween(node, degrees); });
}

Ref<Action> rotateBy(float seconds, float degrees) {
    return over(seconds, [degrees](Node& node) { return rotateBetween(node, node.getRotation() + degrees); });
}

Ref<Action> fadeTo(float seconds, uint8_t opacity) {
    return over(seconds, [opacity](Node& node) { return fadeBetween(node, node.getOpacity(), opacity); });
}

Ref<Action> fadeBy(float seconds, int opacity) {
    return over(seconds,
                [opacity](Node& node) { return fadeBetween(node, node.getOpacity(), node.getOpacity() + opacity); });
}

Ref<Action> fadeIn(float seconds) {
    return over(seconds, [](Node& node) { return fadeBetween(node, 0, 255); });
}

Ref<Action> fadeOut(float seconds) {
    return over(seconds, [](Node& node) { return fadeBetween(node, 255, 0); });
}

Ref<Action> turn(float seconds, float from, float to) {
    return over(seconds, [from, to](Node& node) {
        return [&node, from, to](float share) { node.setTurn(between(from, to, share)); };
    });
}

Ref<Action> percentTo(float seconds, float percent) {
    return over(seconds, [percent](Node& node) -> Change {
        auto* bar = dynamic_cast<ProgressBar*>(&node);
        // On any other kind of node nothing changes, but the time still passes, so a sequence
        // keeps its timing.
        if (bar == nullptr) return [](float) {};
        return
            [bar, percent, start = bar->getPercent()](float share) { bar->setPercent(between(start, percent, share)); };
    });
}

Ref<Action> animate(const Ref<Animation>& original) {
    if (original == nullptr) return nullptr;
    // The copy is taken when the action is built, and both the length and the pictures come from
    // it.
    const Ref<const Animation> animation = original->copy();
    const auto showing = over(animation->getDuration(), [animation](Node& node) -> Change {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (sprite == nullptr) return [](float) {};
        return [sprite, animation, seconds = animation->getDuration()](float share) {
            const Ref<SpriteFrame>& frame = animation->frameAt(share * seconds);
            // Many calls fall within the same picture, and the sprite is only touched when it
            // changes.
            if (sprite->getFrame() != frame) sprite->setFrame(frame);
        };
    });
    // An endless animation never gets to an end at which the first picture could be shown again.
    if (animation->getTimes() == kForever) return forever(showing);
    const auto first = over(0, [animation](Node& node) {
        return [animation, sprite = dynamic_cast<Sprite*>(&node)](float) {
            if (sprite != nullptr) sprite->setFrame(animation->frameAt(0));
        };
    });
    // The null that stands for no last step is dropped by sequence().
    return sequence(repeat(animation->getTimes(), showing), animation->endsWithFirst() ? first : nullptr);
}

Ref<Action> delay(float seconds) {
    return over(seconds, [](Node&) { return [](float) {}; });
}

Ref<Action> placeAt(Point place) {
    return moveTo(0, place);
}

Ref<Action> show() {
    return atOnce([](Node& node) { node.setVisible(true); });
}

Ref<Action> hide() {
    return atOnce([](Node& node) { node.setVisible(false); });
}

Ref<Action> removeSelf() {
    // Nothing in the change touches the node after this, as it may be the removal that ends the
    // action.
    return atOnce([](Node& node) { node.removeFromParent(); });
}

Ref<Action> call(const Callback<Node*>& function) {
    // The motion refers to the function kept here, so the action has to outlive it.
    return makeAction(0, [function](Node& node) { return std::make_unique<CallMotion>(node, function); });
}
