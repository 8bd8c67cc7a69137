#include "uikit/boxes/ToastPlace.h"

#include <algorithm>
#include <vector>

#include "engine/controls/ControlButton.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "uikit/boxes/BMModalLayer.h"

namespace {

/// What would be missed below a toast, and how much.
struct Seen {
    Rect place;
    float worth;
};

constexpr float kButtonWorth = 30;
/// It may be a price.
constexpr float kNumberWorth = 12;
constexpr float kWordsWorth = 1;
constexpr float kToastWorth = 100;
/// What the player can't reach just now counts less: a box in front of it may be on its way out.
constexpr float kBehind = 0.3f;
/// What a toast loses that stands a whole window away from where it belongs.
constexpr float kWayWorth = 0.3f;
constexpr int kHeightsTried = 40;

/// Toasts, and the cover that goes with the answer, hide nothing for long.
bool isPassing(const Node& node) {
    return node.getTag() == kToastTag || dynamic_cast<const BMModalLayer*>(&node) != nullptr;
}

float getWorth(const Node& node) {
    // One that is off may be on again in a moment.
    if (dynamic_cast<const MenuItem*>(&node) != nullptr || dynamic_cast<const ControlButton*>(&node) != nullptr)
        return kButtonWorth;
    const auto* label = dynamic_cast<const Label*>(&node);
    if (label == nullptr || label->getText().empty()) return 0;
    return label->getText().find_first_of("0123456789") != std::string::npos ? kNumberWorth : kWordsWorth;
}

void collect(const Node& node, const Affine& parentToWorld, Rect clip, const Node* front, std::vector<Seen>& seen) {
    if (!node.isVisible() || isPassing(node)) return;
    const Affine toWorld = parentToWorld.around(node.getTransform());
    const Rect place = toWorld.apply(Rect{0, 0, node.getWidth(), node.getHeight()});
    if (node.isClipping()) clip = clip.intersection(place);
    if (&node == front) front = nullptr;
    if (const float worth = getWorth(node); worth > 0)
        seen.push_back({place.intersection(clip), front == nullptr ? worth : kBehind * worth});
    for (const Ref<Node>& child : node.getChildren()) collect(*child, toWorld, clip, front, seen);
}

const Node* findFrontIn(const Node& node) {
    if (!node.isVisible() || isPassing(node)) return nullptr;
    const Node* front = node.isModal() && node.isTouchEnabled() ? &node : nullptr;
    for (const Ref<Node>& child : node.getChildren()) {
        if (const Node* inner = findFrontIn(*child)) front = inner;
    }
    return front;
}

float getLoss(const Rect& toast, const std::vector<Seen>& seen) {
    float loss = 0;
    for (const Seen& one : seen) {
        const Rect hidden = one.place.intersection(toast);
        if (hidden.width > 0 && hidden.height > 0) loss += one.worth * hidden.width * hidden.height;
    }
    return loss / (toast.width * toast.height);
}

}  // namespace

const Node* findFrontScreen() {
    const Node* scene = stage().getScene();
    return scene != nullptr ? findFrontIn(*scene) : nullptr;
}

float findToastHeight(Size toast, float wanted, std::span<const Rect> others) {
    const Node* scene = stage().getScene();
    const Size window = stage().size();
    if (scene == nullptr || toast.width <= 0 || toast.height <= 0 || toast.height >= window.height) return wanted;
    wanted = std::clamp(wanted, toast.height / 2, window.height - toast.height / 2);
    std::vector<Seen> seen;
    for (const Rect& other : others) seen.push_back({{0, other.y, window.width, other.height}, kToastWorth});
    collect(*scene, {}, {0, 0, window.width, window.height}, findFrontScreen(), seen);

    const auto lossAt = [&](float middle) {
        const Rect place{(window.width - toast.width) / 2, middle - toast.height / 2, toast.width, toast.height};
        return getLoss(place, seen) + kWayWorth * std::abs(middle - wanted) / window.height;
    };
    float best = wanted;
    float least = lossAt(wanted);
    for (int i = 0; i <= kHeightsTried; ++i) {
        const float height = toast.height / 2 + (window.height - toast.height) * static_cast<float>(i) / kHeightsTried;
        const float loss = lossAt(height);
        if (loss >= least) continue;
        best = height;
        least = loss;
    }
    return best;
}
