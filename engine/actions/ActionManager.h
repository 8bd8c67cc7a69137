#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/core/Weak.h"
#include "engine/scene/Node.h"

/// Runs the actions of all nodes. Actions rest while their node is off stage and end when it is removed.
class ActionManager {
public:
    void run(Node* node, const Ref<Action>& action);
    void stop(Action* action);
    void stopAll(const Node* node);
    void stopAll();
    void stopByTag(const Node* node, int tag);
    bool isRunning(const Node* node) const;
    void step(int64_t microseconds);
};

ActionManager& actions();
