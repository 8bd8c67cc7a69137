#pragma once

#include <vector>

#include "engine/actions/Action.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"

class Animation;

// What can happen to a node, to be put together:
//
//     panel->run(sequence(moveTo(0.3f, {10, 20}), delay(1), call({this, &Shop::done}), removeSelf()));
//
// "To" ends exactly there, "By" changes what the node has by then. Times are in seconds.
//
// A class with a function of its own by one of these names, such as show(), reaches the action as ::show(). What
// screens are derived from has none.

Ref<Action> moveTo(float seconds, Point place);
/// Moves that overlap add up.
Ref<Action> moveBy(float seconds, Point distance);
Ref<Action> scaleTo(float seconds, float scale);
Ref<Action> scaleTo(float seconds, float x, float y);
/// By a factor.
Ref<Action> scaleBy(float seconds, float factor);
Ref<Action> scaleBy(float seconds, float x, float y);
/// Degrees, clockwise.
Ref<Action> rotateTo(float seconds, float degrees);
Ref<Action> rotateBy(float seconds, float degrees);
Ref<Action> fadeTo(float seconds, uint8_t opacity);
Ref<Action> fadeBy(float seconds, int opacity);
/// From 0 to 255, whatever the node has.
Ref<Action> fadeIn(float seconds);
/// From 255 to 0.
Ref<Action> fadeOut(float seconds);

/// A way that leaves towards the first control point and arrives from the second.
struct Curve {
    Point firstControl;
    Point secondControl;
    Point end;
};
Ref<Action> curveTo(float seconds, const Curve& curve);
/// All points count from where the node is.
Ref<Action> curveBy(float seconds, const Curve& curve);

/// A turn about the vertical axis, in degrees: seen from the side at 90.
Ref<Action> turn(float seconds, float from, float to);
/// The percentage of a progress bar.
Ref<Action> percentTo(float seconds, float percent);
/// Shows a sprite the pictures of an animation as often as it says. Null gives null.
Ref<Action> animate(const Ref<Animation>& animation);

Ref<Action> delay(float seconds);
Ref<Action> placeAt(Point place);
Ref<Action> show();
Ref<Action> hide();
Ref<Action> removeSelf();
/// The function takes nothing or the node.
Ref<Action> call(const Callback<Node*>& function);

// Null among the following is left out.

/// One after the other, without a pause between them.
Ref<Action> sequence(std::vector<Ref<Action>> steps);
/// All at once, as long as the longest.
Ref<Action> together(std::vector<Ref<Action>> members);
/// All at once, as long as the first.
Ref<Action> togetherWithFirst(std::vector<Ref<Action>> members);
template <std::convertible_to<Ref<Action>>... Steps>
Ref<Action> sequence(const Steps&... steps) {
    return sequence(std::vector<Ref<Action>>{steps...});
}
template <std::convertible_to<Ref<Action>>... Members>
Ref<Action> together(const Members&... members) {
    return together(std::vector<Ref<Action>>{members...});
}
template <std::convertible_to<Ref<Action>>... Members>
Ref<Action> togetherWithFirst(const Members&... members) {
    return togetherWithFirst(std::vector<Ref<Action>>{members...});
}
Ref<Action> repeat(int times, const Ref<Action>& action);
/// One without length happens once a frame.
Ref<Action> forever(const Ref<Action>& action);
/// Happens to another node. When that one is gone its time passes all the same.
Ref<Action> on(Node* other, const Ref<Action>& action);

// Easing: slow at the start (In), at the end (Out) or at both.

Ref<Action> sineIn(const Ref<Action>& action);
Ref<Action> sineOut(const Ref<Action>& action);
Ref<Action> sineInOut(const Ref<Action>& action);
Ref<Action> powerIn(const Ref<Action>& action, float power);
Ref<Action> powerOut(const Ref<Action>& action, float power);
Ref<Action> powerInOut(const Ref<Action>& action, float power);
