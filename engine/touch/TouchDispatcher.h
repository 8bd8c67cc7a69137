#pragma once

#include <map>
#include <unordered_map>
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
    void add(const Node* node);
    void remove(const Node* node);
    /// Ends the touches that a node claimed: it hears that they were cancelled, and nothing more of them.
    void cancel(Node* node);
    /// The same for every node that has gone out of sight, with whatever it lies in, and hears no touches there.
    void cancelHidden();

    /// Input, in world points. While a scene is on its way out no new touch begins.
    void began(int finger, Point location);
    void moved(int finger, Point location);
    void ended(int finger, Point location);
    void cancelled(int finger);
    void cancelAll();
    void clear();
    /// No new touch begins for so many seconds: what it was meant for has just gone.
    void rest(float seconds) { m_fPause = seconds; }
    bool isResting() const { return m_fPause > 0; }

    /// Where a finger was lifted last.
    Point getLastPlace() const { return m_oLastPlace; }
    /// Seconds since then.
    float getRest() const { return m_fRest; }
    /// A frame has begun.
    void pass(float seconds) {
        m_fRest += seconds;
        m_fPause -= seconds;
    }

private:
    struct Finger {
        Touch touch;
        std::vector<Weak<Node>> claimers;
    };
    struct Listener {
        Ref<Node> node;
        int priority;
        int64_t number;
        /// A modal node lies in front of it.
        bool isShielded;
    };
    using Handler = void (Node::*)(const Touch&);

    /// The number under which a node listens now; 0 when it doesn't.
    int64_t numberOf(const Node* node) const;
    /// The listening nodes in the order in which they are asked.
    std::vector<Listener> inOrder() const;
    void collect(const Ref<Node>& node, bool& shielded, std::vector<Listener>& into) const;
    bool claims(const Node* node, int finger) const;
    void deliver(int finger, Handler handler, bool last);
    /// The node's last word on a touch.
    void finish(Node& node, int finger, Handler handler);

    // A node that is switched off and on again is a new listener, which waits for the next event.
    std::unordered_map<const Node*, int64_t> m_mapNumbers;
    int64_t m_lLastNumber = 0;
    std::map<int, Finger> m_mapFingers;
    Point m_oLastPlace;
    /// Before the first touch: long enough for everybody.
    float m_fRest = 3600;
    /// Until touches begin again.
    float m_fPause = 0;
};

TouchDispatcher& touches();
