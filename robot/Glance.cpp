/*
 * Tells whether a node can be seen by drawing what might lie over it. glanceAt first rules out
 * nodes that are off stage, transparent, outside the window, hidden or clipped away, then tries
 * points of the area that is left. For each point coverOf climbs the tree and asks covers about
 * later siblings, which paints one of them into a single pixel and reads its alpha.
 */
#include "robot/Glance.h"

#include <algorithm>

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"
#include "robot/NodeText.h"

namespace {

// What lets less than half of the light through hides what lies behind it.
constexpr uint8_t kCovers = 128;

/// A part of a control is as good as the control: captions on it don't hide it.
const Node& wholeOf(const Node& node) {
    const Node* outer = node.getParent();
    if (outer == nullptr) return node;
    const auto& children = outer->getChildren();
    // A part that is missing from its parent's list would never match a sibling in coverOf, so
    // nothing at its level would count as later. The parent takes its place.
    return std::find(children.begin(), children.end(), &node) != children.end() ? node : *outer;
}

/// What is drawn later than the node and hides it at this place.
const Node* coverOf(const Node& node, Point place) {
    for (const Node* inner = &wholeOf(node); inner->getParent() != nullptr; inner = inner->getParent()) {
        const Node* parent = inner->getParent();
        bool later = false;
        for (const Ref<Node>& sibling : parent->getChildren()) {
            // Tested before the flag changes, so the branch that holds the node never counts as
            // its own cover.
            if (later && covers(*sibling, place)) return sibling;
            later = later || sibling == inner;
        }
    }
    return nullptr;
}

Rect worldRect(const Node& node) {
    return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
}

}  // namespace

bool covers(Node& node, Point place) {
    Renderer& renderer = stage().renderer();
    const Affine toWorld = node.getParent()->getWorldTransform();
    // Puts the place on the centre of the only pixel, with y turned downwards: for (100, 40) the
    // offsets are -99.5 and 40.5, which gives (0.5, 0.5).
    const Canvas pixel{1, 1, {1, 0, 0, -1, 0.5f - place.x, 0.5f + place.y}};
    const Bitmap seen = renderer.paint(pixel, [&] { node.visit(renderer, toWorld, 1); });
    return !seen.isEmpty() && seen.at(0, 0)[3] >= kCovers;
}

Glance glanceAt(const Node& node) {
    if (!node.isRunning()) return {{}, "is not on stage"};
    if (node.getOpacity() == 0) return {{}, "is fully transparent"};
    const Size window = stage().size();
    Rect area = worldRect(node).intersection({0, 0, window.width, window.height});
    if (area.width <= 0 || area.height <= 0) return {{}, "lies outside the window"};
    for (const Node* outer = &node; outer != nullptr; outer = outer->getParent()) {
        if (!outer->isVisible()) return {{}, outer == &node ? "is hidden" : "is hidden with " + describe(*outer)};
        if (!outer->isClipping()) continue;
        // The area only shrinks on the way up, so the points below are shares of what all clipping
        // leaves.
        area = area.intersection(worldRect(*outer));
        if (area.width <= 0 || area.height <= 0) return {{}, "is cut off by " + describe(*outer)};
    }
    const Node* cover = nullptr;
    for (const Point share : {Point{0.5f, 0.5f}, Point{0.25f, 0.5f}, Point{0.75f, 0.5f}, Point{0.5f, 0.25f},
                              Point{0.5f, 0.75f}, Point{0.1f, 0.1f}, Point{0.9f, 0.9f}}) {
        const Point place{area.x + area.width * share.x, area.y + area.height * share.y};
        const Node* found = coverOf(node, place);
        if (found == nullptr) return {place, {}};
        // Keeps the cover at the first point, the middle, for the reason.
        if (cover == nullptr) cover = found;
    }
    return {{}, "is covered by " + describe(*cover)};
}
