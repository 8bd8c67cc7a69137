/*
 * Moves screens in and out by one window length, finds or adds the popup layer of a root, and
 * hides what a covering screen makes needless to draw. The list that drawNotForParent returns is
 * needed for closing: whoever closes the screen makes those nodes visible again.
 */
#include "uikit/ScreenSlides.h"

#include "base/BMLog.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Stage.h"

namespace {

constexpr float kSlideSeconds = 0.2f;

/// From the window to just outside it.
Point getWay(ExitDirection direction) {
    const Size window = stage().size();
    switch (direction) {
        case ExitDirection::Up:
            return {0, window.height};
        case ExitDirection::Down:
            return {0, -window.height};
        case ExitDirection::Right:
            return {window.width, 0};
        case ExitDirection::Left:
            return {-window.width, 0};
        case ExitDirection::None:
            break;
    }
    return {};
}

}  // namespace

void joinAnimation(Node* screen, ExitDirection direction, const Callback<Node*>& arrived) {
    screen->setPosition(getWay(direction));
    screen->run(sequence(moveTo(kSlideSeconds, {0, 0}), arrived ? call(arrived) : nullptr));
}

Ref<Action> getExitAnimation(ExitDirection direction, const Callback<Node*>& gone) {
    // Relative to where the screen stands: in a window 640 high, one stopped at y -320 on its way
    // in ends at -960 with Down, still outside.
    return sequence(moveBy(kSlideSeconds, getWay(direction)), gone ? call(gone) : nullptr);
}

bool staysDrawn(const Node& node) {
    return node.getTag() == iTAG_GUIDE_LAYER || node.getTag() == iTAG_POPUP_LAYER;
}

Node* addPopupLayer(Node* root) {
    return root->add(Layer::create(), {.z = iZ_POPUP_LAYER, .tag = iTAG_POPUP_LAYER});
}

Node* getPopupLayer() {
    const Node* root = stage().getRootLayer();
    Node* popup = root != nullptr ? root->getChildByTag(iTAG_POPUP_LAYER) : nullptr;
    if (popup == nullptr) LOG_ERROR("not find Toast layer grade");
    return popup;
}

std::vector<Weak<Node>> drawNotForParent(const Node* node) {
    std::vector<Weak<Node>> hidden;
    if (node == nullptr || node->getParent() == nullptr) return hidden;
    bool isInFront = false;
    for (const Ref<Node>& sibling : node->getParent()->getChildren()) {
        // Turns true at the node itself and stays so: a modal sibling before it is hidden, one
        // after it stays.
        isInFront = isInFront || sibling == node;
        // A screen in front still takes all touches, so it has to be seen.
        const bool isNeeded = sibling == node || staysDrawn(*sibling) || (isInFront && sibling->isModal());
        // What was hidden already isn't listed, so closing won't show something that another had
        // hidden.
        if (isNeeded || !sibling->isVisible()) continue;
        sibling->setVisible(false);
        hidden.emplace_back(sibling);
    }
    return hidden;
}
