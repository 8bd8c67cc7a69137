/*
 * Brings touches to the nodes that were registered with add(). began() offers a new finger to the
 * listeners in order, and those that accept it become its claimers; moved(), ended() and
 * cancelled() then reach claimers only, through deliver(). Handlers may remove nodes, end touches
 * or replace the scene while they run, so loops that call them walk over copies and look up the
 * registration or the claim again before each call.
 */
#include "engine/touch/TouchDispatcher.h"

#include <algorithm>

#include "engine/controls/EditBox.h"
#include "engine/scene/Stage.h"

namespace {

bool canHear(const Node& node) {
    return node.hearsTouchesWhileHidden() || node.isVisibleWithAncestors();
}

}  // namespace

TouchDispatcher& touches() {
    static auto* dispatcher = new TouchDispatcher;
    return *dispatcher;
}

void TouchDispatcher::add(const Node* node) {
    // A node that is known keeps its number. One that was removed and added again gets a new one,
    // by which began() recognises it. 0 stands for a node that isn't registered.
    m_mapNumbers.try_emplace(node, ++m_lLastNumber);
}

void TouchDispatcher::remove(const Node* node) {
    if (m_mapNumbers.erase(node) == 0) return;
    // Its claims go too, without a call to touchCancelled().
    for (auto& [id, finger] : m_mapFingers) std::erase(finger.claimers, node);
}

int64_t TouchDispatcher::numberOf(const Node* node) const {
    const auto found = m_mapNumbers.find(node);
    return found != m_mapNumbers.end() ? found->second : 0;
}

std::vector<TouchDispatcher::Listener> TouchDispatcher::inOrder() const {
    std::vector<Listener> listeners;
    bool shielded = false;
    if (Scene* scene = stage().getScene()) collect(scene, shielded, listeners);
    // Lower priorities come first; equal ones keep their order from front to back, so 0, -1, 0
    // becomes -1, 0, 0 with the two zeros as they were.
    std::stable_sort(listeners.begin(), listeners.end(),
                     [](const Listener& a, const Listener& b) { return a.priority < b.priority; });
    return listeners;
}

void TouchDispatcher::collect(const Ref<Node>& node, bool& shielded, std::vector<Listener>& into) const {
    const std::vector<Ref<Node>>& children = node->getChildren();
    // The last child is in front, and children are in front of their parent. What is collected
    // after a modal node is therefore marked as shielded, but its own children are not. Shielded
    // listeners stay in the list, since deliver() still has to reach those that claimed a finger
    // earlier.
    for (size_t i = children.size(); i-- > 0;) collect(children[i], shielded, into);
    if (!node->isTouchEnabled()) return;
    const int64_t number = numberOf(node);
    if (number == 0) return;
    into.push_back({node, node->getTouchPriority(), number, shielded});
    shielded = shielded || (node->isModal() && canHear(*node));
}

void TouchDispatcher::began(int finger, Point location) {
    // A finger that comes down again was lifted where nobody saw it.
    cancelled(finger);
    if (isResting()) return;
    const Touch touch{finger, location, location, location};
    m_mapFingers[finger] = {touch, {}};
    for (const Listener& listener : inOrder()) {
        const Ref<Node>& node = listener.node;
        if (stage().isReplacing()) break;
        // A different number means that an earlier handler removed the node, even if it was added
        // again since: it doesn't hear this touch.
        if (listener.isShielded || numberOf(node) != listener.number || !canHear(*node)) continue;
        // Asked beforehand, because the handler may change the answer.
        const bool swallows = node->swallowsTouches();
        if (!node->touchBegan(touch)) continue;
        // The handler may have switched itself off, or ended the touch.
        if (numberOf(node) == listener.number) {
            const auto entry = m_mapFingers.find(finger);
            // The node has accepted a touch that is already over, so it is told at once, or it
            // would wait for an end that never comes.
            if (entry == m_mapFingers.end()) return node->touchCancelled(touch);
            entry->second.claimers.emplace_back(node);
        }
        if (swallows) break;
    }
    // A touch that the edited box didn't claim ends the editing.
    if (const EditBox* box = EditBox::getEdited(); box != nullptr && !claims(box, finger)) EditBox::endEditing();
}

bool TouchDispatcher::claims(const Node* node, int finger) const {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return false;
    const std::vector<Weak<Node>>& claimers = entry->second.claimers;
    return std::find(claimers.begin(), claimers.end(), node) != claimers.end();
}

void TouchDispatcher::finish(Node& node, int finger, Handler handler) {
    Finger& entry = m_mapFingers.at(finger);
    // The claim goes before the handler is called, so a handler that cancels its own node isn't
    // told a second time. The touch is copied because the handler may erase the entry. Callers
    // check claims() first, as at() throws for an unknown finger.
    std::erase(entry.claimers, &node);
    const Touch touch = entry.touch;
    (node.*handler)(touch);
}

void TouchDispatcher::cancel(Node* node) {
    const Ref<Node> held(node);
    std::vector<int> fingers;
    for (const auto& [id, finger] : m_mapFingers) fingers.push_back(id);
    for (const int finger : fingers) {
        if (claims(node, finger)) finish(*node, finger, &Node::touchCancelled);
    }
}

void TouchDispatcher::cancelHidden() {
    std::vector<Ref<Node>> hidden;
    for (const auto& [id, finger] : m_mapFingers) {
        for (const Weak<Node>& claimer : finger.claimers) {
            if (claimer && !canHear(*claimer.get())) hidden.push_back(claimer.lock());
        }
    }
    // A node that claimed two fingers is listed twice; the first call cancels both, and the second
    // finds nothing left.
    for (const Ref<Node>& node : hidden) cancel(node);
    if (const EditBox* box = EditBox::getEdited(); box != nullptr && !canHear(*box)) EditBox::endEditing();
}

void TouchDispatcher::deliver(int finger, Handler handler, bool last) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end() || entry->second.claimers.empty()) return;
    const Touch touch = entry->second.touch;
    for (const Listener& listener : inOrder()) {
        Node& node = *listener.node;
        if (!claims(&node, finger)) continue;
        // A claimer that was hidden since, or whose scene is being replaced, gets a cancel in
        // place of the event and loses its claim.
        if (stage().isReplacing() || !canHear(node)) {
            finish(node, finger, &Node::touchCancelled);
        } else if (last) {
            finish(node, finger, handler);
        } else {
            (node.*handler)(touch);
        }
    }
}

void TouchDispatcher::moved(int finger, Point location) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return;
    Touch& touch = entry->second.touch;
    // The old location becomes the previous one: from x 10 to x 14, moved() gives 4.
    touch.previous = std::exchange(touch.location, location);
    deliver(finger, &Node::touchMoved, false);
}

void TouchDispatcher::ended(int finger, Point location) {
    const auto entry = m_mapFingers.find(finger);
    if (entry == m_mapFingers.end()) return;
    Touch& touch = entry->second.touch;
    touch.previous = std::exchange(touch.location, location);
    m_oLastPlace = location;
    m_fRest = 0;
    deliver(finger, &Node::touchEnded, true);
    // Erased by its number, since a handler may have removed the entry already and left the
    // iterator invalid.
    m_mapFingers.erase(finger);
}

void TouchDispatcher::cancelled(int finger) {
    deliver(finger, &Node::touchCancelled, true);
    m_mapFingers.erase(finger);
}

void TouchDispatcher::cancelAll() {
    std::vector<int> fingers;
    for (const auto& [id, finger] : m_mapFingers) fingers.push_back(id);
    for (const int finger : fingers) cancelled(finger);
}

// Forgets nodes and fingers without telling any of them.
void TouchDispatcher::clear() {
    m_mapNumbers.clear();
    m_mapFingers.clear();
    m_fRest = 3600;
    m_fPause = 0;
}
