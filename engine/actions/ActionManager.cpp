/*
 * Carries the running actions of all nodes forward with each frame. Running an action only adds an
 * entry to a list; the next step gives the older entries their time and then shows the first
 * instant of those not begun yet. Stopping merely marks an entry, since actions may stop or start
 * others while the list is being walked, and marked entries are taken out once the walk is over. A
 * count of entries per node answers quickly for nodes that have none. A node's time can also be
 * stretched or shortened by a pace.
 */
#include "engine/actions/ActionManager.h"

#include <cmath>

#include "engine/actions/Pace.h"
#include "engine/core/TakeOut.h"
#include "engine/scene/Stage.h"

namespace {

/// Whose time doesn't pass as on the clock: hardly ever anybody's.
struct Paced {
    Weak<Node> node;
    float pace;
};
std::vector<Paced>& getPaced() {
    // Never deleted, so it can still be used while static objects are destroyed at exit.
    static auto* paced = new std::vector<Paced>;
    return *paced;
}

// The paces of all paced nodes it is inside of are multiplied: two of 0.5 turn 16667 into 4166.75,
// rounded to 4167. At a pace of 1 the time passes through untouched.
int64_t pass(int64_t microseconds, const Node& node) {
    double pace = 1;
    for (const Paced& one : getPaced()) {
        if (one.node != nullptr && node.isInside(one.node.get())) pace *= double{one.pace};
    }
    return pace == 1 ? microseconds : std::llround(pace * static_cast<double>(microseconds));
}

}  // namespace

void setPace(Node& node, float pace) {
    // The node's former pace goes first, so there is at most one record for each node, and those
    // of dead nodes are cleared on the way. A pace of 1 needs no record.
    std::erase_if(getPaced(), [&](const Paced& one) { return one.node == nullptr || one.node == &node; });
    if (pace != 1) getPaced().push_back({Weak<Node>(&node), pace});
}

ActionManager& actions() {
    static auto* manager = new ActionManager;
    return *manager;
}

void ActionManager::run(Node* node, const Ref<Action>& action) {
    if (node == nullptr || action == nullptr) return;
    auto entry = Ref<Entry>::adopt(new Entry);
    entry->node = node;
    // The plain pointer is kept beside the weak one as the key of the count: tidy() needs it when
    // the node is already gone. It is not to be followed.
    entry->counted = node;
    entry->action = action;
    m_vecEntries.push_back(std::move(entry));
    ++m_mapCounts[node];
}

template <class Condition>
void ActionManager::stopWhere(const Node* node, const Condition& condition) {
    if (!m_mapCounts.contains(node)) return;
    for (const Ref<Entry>& entry : m_vecEntries) {
        if (entry->node == node && condition(*entry->action)) entry->course.isStopped = true;
    }
}

void ActionManager::stop(const Node* node, const Action* action) {
    // Compared by address, so if the action was run twice on this node, both runs stop.
    stopWhere(node, [action](const Action& running) { return &running == action; });
}

void ActionManager::stopByTag(const Node* node, int tag) {
    stopWhere(node, [tag](const Action& running) { return running.getTag() == tag; });
}

void ActionManager::stopAll(const Node* node) {
    stopWhere(node, [](const Action&) { return true; });
}

void ActionManager::stopAll() {
    for (const Ref<Entry>& entry : m_vecEntries) entry->course.isStopped = true;
    // During a step the list is being walked, so removal is left to the end of step().
    if (!m_bStepping) tidy();
}

bool ActionManager::isRunning(const Node* node) const {
    return m_mapCounts.contains(node) &&
           std::any_of(m_vecEntries.begin(), m_vecEntries.end(),
                       [node](const Ref<Entry>& entry) { return entry->node == node && !entry->course.isStopped; });
}

void ActionManager::step(int64_t microseconds) {
    m_bStepping = true;
    // The count is taken beforehand: what is added on the way gets none of this frame's time, only
    // its first instant.
    const size_t count = m_vecEntries.size();
    for (size_t i = 0; i < count; ++i) {
        // A reference of its own, as an action that runs another may make the vector move its
        // elements. The node is held in the same way until its turn is over.
        const Ref<Entry> entry = m_vecEntries[i];
        const Ref<Node> node = entry->node.lock();
        if (node == nullptr || entry->started.isNow() || !node->hasTimersRunning()) continue;
        advance(*entry, *node, pass(microseconds, *node));
    }
    // What starts on the way is shown, too.
    for (size_t i = 0; i < m_vecEntries.size();) showFirstInstant(Ref<Entry>(m_vecEntries[i++]));
    m_bStepping = false;
    tidy();
}

void ActionManager::tidy() {
    // The entries live on in this local list until the counts are right, and are released only
    // then.
    const auto over = takeOut(
        m_vecEntries, [](const Ref<Entry>& entry) { return entry->course.isStopped || entry->node.get() == nullptr; });
    for (const Ref<Entry>& entry : over) {
        const auto count = m_mapCounts.find(entry->counted);
        if (--count->second == 0) m_mapCounts.erase(count);
    }
}

void ActionManager::showFirstInstant(const Ref<Entry>& entry) {
    const Ref<Node> node = entry->node.lock();
    // Entries that have a motion have had their first instant. The others are tried again at each
    // step until their node is running.
    if (entry->motion != nullptr || node == nullptr || !node->isRunning() || stage().isReplacing()) return;
    entry->course.isFirstInstant = true;
    advance(*entry, *node, 0);
    entry->course.isFirstInstant = false;
}

void ActionManager::advance(Entry& entry, Node& node, int64_t microseconds) {
    if (entry.course.isStopped) return;
    // The motion is made only now and not in run(), so it starts from the node as it is at this
    // moment.
    if (entry.motion == nullptr) entry.motion = entry.action->start(node);
    // Whatever isn't kGoesOn means the end, also 0 for no time left. The time left over is not
    // passed on here.
    if (entry.motion->advance(microseconds, entry.course) != Motion::kGoesOn) entry.course.isStopped = true;
}
