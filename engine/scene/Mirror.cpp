#include "engine/scene/Mirror.h"

#include <optional>
#include <unordered_map>

#include "engine/scene/Node.h"

namespace {

/// A no counts, too: what lies on that node stays as it is, whatever the node itself lies on.
std::unordered_map<const Node*, bool>& mirrors() {
    static auto* nodes = new std::unordered_map<const Node*, bool>;
    return *nodes;
}

/// It only holds children that stand in its parent's space, as a menu does.
bool isGroup(const Node& node) {
    return node.getWidth() == 0 || (!node.isPlacedByAnchor() && node.getPosition() == Point{});
}

/// Where x = 0 shows in the space of a node's children.
std::optional<float> findMirror(const Node& node) {
    if (const auto found = mirrors().find(&node); found != mirrors().end())
        return found->second ? std::optional(node.getWidth()) : std::nullopt;
    if (node.getParent() == nullptr || !isGroup(node)) return std::nullopt;
    const std::optional<float> outer = findMirror(*node.getParent());
    return outer ? std::optional(*outer - 2 * node.getPosition().x) : std::nullopt;
}

}  // namespace

void setMirrored(const Node& node, bool isMirrored) {
    mirrors()[&node] = isMirrored;
}

bool isMirrored(const Node& node) {
    const auto found = mirrors().find(&node);
    return found != mirrors().end() && found->second;
}

bool isOnMirror(const Node& node) {
    const Node* above = hasMirrors() ? node.getParent() : nullptr;
    if (above == nullptr) return false;
    const auto found = mirrors().find(above);
    return found != mirrors().end() ? found->second : isOnMirror(*above);
}

bool hasMirrors() {
    return !mirrors().empty();
}

float getMirrorShift(const Node& node, const Rect& box) {
    if (node.getParent() == nullptr || isGroup(node)) return 0;
    const std::optional<float> mirror = findMirror(*node.getParent());
    return mirror ? *mirror - box.x - box.right() : 0;
}

void forgetMirror(const Node& node) {
    if (hasMirrors()) mirrors().erase(&node);
}
