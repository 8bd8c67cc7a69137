#include "engine/actions/ActionManager.h"

#include "engine/actions/Action.h"

ActionManager& actions() {
    static auto* manager = new ActionManager;
    return *manager;
}

void ActionManager::run(Node*, const Ref<Action>&) {}
void ActionManager::stop(Action*) {}
void ActionManager::stopAll(const Node*) {}
void ActionManager::stopAll() {}
void ActionManager::stopByTag(const Node*, int) {}
bool ActionManager::isRunning(const Node*) const {
    return false;
}
void ActionManager::step(int64_t) {}
