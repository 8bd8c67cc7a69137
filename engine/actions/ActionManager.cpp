#include "engine/actions/ActionManager.h"

#include "engine/core/TakeOut.h"
#include "engine/scene/Stage.h"

ActionManager& actions() {
    static auto* manager = new ActionManager;
    return *manager;
}

void ActionManager::run(Node* node, const Ref<Action>& action) {
    if (node == nullptr || action == nullptr) return;
    auto entry = Ref<Entry>::adopt(new Entry);
    entry->m_pNode = node;
    entry->m_pCounted = node;
    entry->m_pAction = action;
    m_vecEntries.push_back(std::move(entry));
    ++m_mapCounts[node];
}

template <class Condition>
void ActionManager::stopWhere(const Node* node, const Condition& condition) {
    if (!m_mapCounts.contains(node)) return;
    for (const Ref<Entry>& entry : m_vecEntries) {
        if (entry->m_pNode == node && condition(*entry->m_pAction)) entry->m_oCourse.isStopped = true;
    }
}

void ActionManager::stop(const Node* node, const Action* action) {
    stopWhere(node, [action](const Action& running) { return &running == action; });
}

void ActionManager::stopByTag(const Node* node, int tag) {
    stopWhere(node, [tag](const Action& running) { return running.getTag() == tag; });
}

void ActionManager::stopAll(const Node* node) {
    stopWhere(node, [](const Action&) { return true; });
}

void ActionManager::stopAll() {
    for (const Ref<Entry>& entry : m_vecEntries) entry->m_oCourse.isStopped = true;
    if (!m_bStepping) tidy();
}

bool ActionManager::isRunning(const Node* node) const {
    return m_mapCounts.contains(node) &&
           std::any_of(m_vecEntries.begin(), m_vecEntries.end(), [node](const Ref<Entry>& entry) {
               return entry->m_pNode == node && !entry->m_oCourse.isStopped;
           });
}

void ActionManager::step(int64_t microseconds) {
    m_bStepping = true;
    const size_t count = m_vecEntries.size();
    for (size_t i = 0; i < count; ++i) {
        const Ref<Entry> entry = m_vecEntries[i];
        const Ref<Node> node = entry->m_pNode.lock();
        if (node == nullptr || entry->m_oStarted.isNow() || !node->hasTimersRunning()) continue;
        advance(*entry, *node, microseconds);
    }
    // What starts on the way is shown, too.
    for (size_t i = 0; i < m_vecEntries.size();) showFirstInstant(Ref<Entry>(m_vecEntries[i++]));
    m_bStepping = false;
    tidy();
}

void ActionManager::tidy() {
    const auto over = takeOut(m_vecEntries, [](const Ref<Entry>& entry) {
        return entry->m_oCourse.isStopped || entry->m_pNode.get() == nullptr;
    });
    for (const Ref<Entry>& entry : over) {
        const auto count = m_mapCounts.find(entry->m_pCounted);
        if (--count->second == 0) m_mapCounts.erase(count);
    }
}

void ActionManager::showFirstInstant(const Ref<Entry>& entry) {
    const Ref<Node> node = entry->m_pNode.lock();
    if (entry->m_pMotion != nullptr || node == nullptr || !node->isRunning() || stage().isReplacing()) return;
    entry->m_oCourse.isFirstInstant = true;
    advance(*entry, *node, 0);
    entry->m_oCourse.isFirstInstant = false;
}

void ActionManager::advance(Entry& entry, Node& node, int64_t microseconds) {
    if (entry.m_oCourse.isStopped) return;
    if (entry.m_pMotion == nullptr) entry.m_pMotion = entry.m_pAction->start(node);
    if (entry.m_pMotion->advance(microseconds, entry.m_oCourse) != Motion::kGoesOn) entry.m_oCourse.isStopped = true;
}
