#pragma once

#include <unordered_map>
#include <vector>

#include "engine/actions/Action.h"
#include "engine/core/FramePool.h"
#include "engine/core/Weak.h"
#include "engine/scene/Node.h"

/// Runs the actions of all nodes. Actions rest while their node is off stage and end when it is removed.
class ActionManager {
public:
    void run(Node* node, const Ref<Action>& action);
    void stop(const Node* node, const Action* action);
    void stopByTag(const Node* node, int tag);
    void stopAll(const Node* node);
    void stopAll();
    bool isRunning(const Node* node) const;

    /// One frame. What was started within it is only brought to its first instant, as the node is drawn next.
    void step(int64_t microseconds);

private:
    struct Entry : Object {
        Weak<Node> node;
        // Only to count by; it may be gone.
        const Node* counted = nullptr;
        Ref<Action> action;
        std::unique_ptr<Motion> motion;
        Course course;
        FrameMark started;
    };

    template <class Condition>
    void stopWhere(const Node* node, const Condition& condition);
    static void showFirstInstant(const Ref<Entry>& entry);
    void tidy();
    static void advance(Entry& entry, Node& node, int64_t microseconds);

    std::vector<Ref<Entry>> m_vecEntries;
    // How many entries a node has: most nodes that leave the stage have none.
    std::unordered_map<const Node*, int> m_mapCounts;
    bool m_bStepping = false;
};

/// The program's actions.
ActionManager& actions();
