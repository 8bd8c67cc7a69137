#pragma once

#include <map>
#include <vector>

#include "engine/core/Weak.h"
#include "engine/scene/Node.h"
#include "engine/touch/Touch.h"

/// Brings touches to the nodes that listen.
///
/// Nodes are asked in ascending priority; among equals a descendant before its ancestors, otherwise what is drawn on
/// top first. Moved, ended and cancelled go to all nodes that claimed the touch, in that same order.
class TouchDispatcher {
public:
    void add(Node* node);
    void remove(Node* node);

    /// Input, in world points. While a scene is on its way out no new touch begins.
    void began(int finger, Point location);
    void moved(int finger, Point location);
    void ended(int finger, Point location);
    void cancelled(int finger);
    void cancelAll();
    void clear();

private:
    struct Finger {
        Touch m_oTouch;
        std::vector<Weak<Node>> m_vecClaimers;
    };

    bool listens(const Node* node) const;
    /// The listening nodes in the order in which they are asked.
    std::vector<Ref<Node>> inOrder() const;
    void deliver(int finger, void (Node::*call)(const Touch&));

    std::vector<Weak<Node>> m_vecNodes;
    std::map<int, Finger> m_mapFingers;
};

TouchDispatcher& touches();
