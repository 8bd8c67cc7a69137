#include "engine/touch/TouchDispatcher.h"

#include <algorithm>

#include "engine/scene/Stage.h"

namespace {

/// Where a node is drawn: its place among its siblings, from the root down.
std::vector<size_t> pathOf(const Node* node) {
    std::vector<size_t> path;
    for (; node->getParent() != nullptr; node = node->getParent()) {
        const auto& siblings = node->getParent()->getChildren();
        path.push_back(static_cast<size_t>(std::find(siblings.begin(), siblings.end(), node) - siblings.begin()));
    }
    std::reverse(path.begin(), path.end());
    return path;
}

struct Candidate {
    Ref<Node> m_pNode;
    int m_iPriority;
    std::vector<size_t> m_vecPath;

    /// A longer path with the same beginning is a descendant's; otherwise the later sibling is drawn on top.
    bool operator<(const Candidate& other) const {
        if (m_iPriority != other.m_iPriority) return m_iPriority < other.m_iPriority;
        return other.m_vecPath < m_vecPath;
    }
};

}  // namespace

TouchDispatcher& touches() {
    static auto* dispatcher = new TouchDispatcher;
    return *dispatcher;
}

void TouchDispatcher::add(Node* node) {
    if (!listens(node)) m_vecNodes.emplace_back(node);
}

void TouchDispatcher::remove(Node* node) {
    if (m_vecNodes.empty()) return;
    std::erase_if(m_vecNodes, [node](const Weak<Node>& other) { return !other || other == node; });
    for (auto& [id, finger] : m_mapFingers) std::erase(finger.m_vecClaimers, node);
}

bool TouchDispatcher::listens(const Node* node) const {
    return std::find(m_vecNodes.begin(), m_vecNodes.end(), node) != m_vecNodes.end();
}

std::vector<Ref<Node>> TouchDispatcher::inOrder() const {
    std::vector<Candidate> candidates;
    for (const Weak<Node>& watched : m_vecNodes) {
        if (Ref<Node> node = watched.lock()) {
            candidates.push_back({node, node->getTouchPriority(), pathOf(node)});
        }
    }
    std::stable_sort(candidates.begin(), candidates.end());
    std::vector<Ref<Node>> nodes;
    for (Candidate& candidate : candidates) nodes.push_back(std::move(candidate.m_pNode));
    return nodes;
}

void TouchDispatcher::began(int finger, Point location) {
    if (stage().isReplacing() || m_mapFingers.contains(finger)) return;
    const Touch touch{finger, location, location, location};
    m_mapFingers[finger] = {touch, {}};
    for (const Ref<Node>& node : inOrder()) {
        if (!listens(node)) continue;
        if (!node->hearsTouchesWhileHidden() && !node->isVisibleWithAncestors()) continue;
        const bool swallows = node->swallowsTouches();
        if (!node->touchBegan(touch)) continue;
        // The handler may have ended the touch, or itself.
        const auto entry = m_mapFingers.find(finger);
        if (entry == m_mapFingers.end()) return;
        if (listens(node)) entry->second.m_vecClaimers.emplace_back(node);
        if (swallows) return;
    }
}

void TouchDispatcher::deliver(int finger, void (Node::*call)(const Touch&)) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return;
    const Touch touch = entry->second.m_oTouch;
    const auto claims = [this, finger](const Node* node) {
        const auto found = m_mapFingers.find(finger);
        if (found == m_mapFingers.end()) return false;
        const auto& claimers = found->second.m_vecClaimers;
        return std::find(claimers.begin(), claimers.end(), node) != claimers.end();
    };
    for (const Ref<Node>& node : inOrder()) {
        if (claims(node)) (node->*call)(touch);
    }
}

void TouchDispatcher::moved(int finger, Point location) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return;
    Touch& touch = entry->second.m_oTouch;
    touch.m_oPrevious = std::exchange(touch.m_oLocation, location);
    deliver(finger, &Node::touchMoved);
}

void TouchDispatcher::ended(int finger, Point location) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return;
    Touch& touch = entry->second.m_oTouch;
    touch.m_oPrevious = std::exchange(touch.m_oLocation, location);
    deliver(finger, &Node::touchEnded);
    m_mapFingers.erase(finger);
}

void TouchDispatcher::cancelled(int finger) {
    deliver(finger, &Node::touchCancelled);
    m_mapFingers.erase(finger);
}

void TouchDispatcher::cancelAll() {
    std::vector<int> fingers;
    for (const auto& [id, finger] : m_mapFingers) fingers.push_back(id);
    for (const int finger : fingers) cancelled(finger);
}

void TouchDispatcher::clear() {
    m_vecNodes.clear();
    m_mapFingers.clear();
}
