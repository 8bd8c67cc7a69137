#pragma once

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"

/// The side of the window by which a screen comes and goes.
enum class ExitDirection { Up = 0, Down = 1, Right = 2, Left = 3, None = -1 };

/// Puts the screen outside the window and slides it to its place; then runs the function.
void joinAnimation(Node* screen, ExitDirection direction, const Callback<Node*>& arrived = {});
/// A slide out of the window, for the closing screen to run; then runs the function.
Ref<Action> getExitAnimation(ExitDirection direction, const Callback<Node*>& gone = {});

// What stays drawn while a screen covers all else: the novice guide, and the layer of boxes and toasts.
bool staysDrawn(const Node& node);
/// A root layer's place for boxes and toasts.
Node* addPopupLayer(Node* root);
/// That of the running root layer. Null and a log line when it has none.
Node* getPopupLayer();
/// Hides what lies beside the node, but for what stays drawn. Gives back what it hid.
std::vector<Weak<Node>> drawNotForParent(const Node* node);
