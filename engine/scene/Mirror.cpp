#include "engine/scene/Mirror.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/controls/Composite.h"

namespace {

std::unordered_map<const Node*, bool>& sayings() {
    static auto* sayings = new std::unordered_map<const Node*, bool>;
    return *sayings;
}

/// How many of them are a yes.
size_t s_uMirrors = 0;

/// It only holds children that stand in its parent's space, as a menu does.
bool isGroup(const Node& node) {
    return node.getWidth() == 0 || (!node.isPlacedByAnchor() && node.getPosition() == Point{});
}

/// A control puts its own parts where they belong.
bool isPart(const Node& node, const Node& parent) {
    const auto* control = dynamic_cast<const Composite*>(&parent);
    return control != nullptr && std::ranges::find(control->getParts(), &node) != control->getParts().end();
}

/// Where x = 0 shows in the space of a mirrored node's children.
float findMirror(const Node& node) {
    const Node* parent = node.getParent();
    if (parent == nullptr || !isGroup(node) || !isMirrored(*parent)) return node.getWidth();
    return findMirror(*parent) - 2 * node.getPosition().x;
}

}  // namespace

void setMirrored(const Node& node, bool isMirrored) {
    const auto [saying, isNew] = sayings().try_emplace(&node, isMirrored);
    if (isNew && isMirrored) ++s_uMirrors;
    if (isMirrored || !saying->second) return;
    saying->second = false;
    --s_uMirrors;
}

bool isMirrored(const Node& node) {
    if (!hasMirrors()) return false;
    for (const Node* around = &node; around != nullptr; around = around->getParent()) {
        const auto saying = sayings().find(around);
        if (saying != sayings().end()) return saying->second;
    }
    return false;
}

bool hasMirrors() {
    return s_uMirrors > 0;
}

float getMirrorShift(const Node& node, const Rect& box) {
    const Node* parent = node.getParent();
    if (parent == nullptr || isGroup(node) || !isMirrored(*parent) || isPart(node, *parent)) return 0;
    return findMirror(*parent) - box.x - box.right();
}

Affine turnSides(const Node& node, const Affine& toWorld) {
    // What points up or down does so in any mirror.
    const bool isReversed = isMirrored(node) && std::abs(toWorld.b) < std::abs(toWorld.a);
    return isReversed ? toWorld.around({-1, 0, 0, 1, node.getWidth(), 0}) : toWorld;
}

void showAt(Node& node, Point world) {
    node.setPosition(node.getParent()->toNode(world));
    node.setPositionX(node.getPosition().x + getMirrorShift(node, node.getBoundingBox()));
}

void forgetMirror(const Node& node) {
    if (sayings().empty()) return;
    const auto saying = sayings().find(&node);
    if (saying == sayings().end()) return;
    if (saying->second) --s_uMirrors;
    sayings().erase(saying);
}
