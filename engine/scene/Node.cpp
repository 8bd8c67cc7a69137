/*
 * Keeps the tree of nodes: who holds whom and in which order, who is on stage, where each lies in
 * the world, and how a subtree is drawn. A parent holds its children by reference and a child
 * points back plainly, so both sides must change together. Adding links the child and then enters
 * it if the parent is on stage; removing unlinks it, lets it leave, ends its calls and clears its
 * parent last. Entering, leaving and ending calls walk copies of the child list, because handlers
 * may change it.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <numbers>

#include "engine/actions/ActionManager.h"
#include "engine/core/FramePool.h"
#include "engine/core/Log.h"
#include "engine/core/Notifications.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/TouchDispatcher.h"

namespace {

/// Without any mirror.
Affine transformOf(const Node& node) {
    const Point pivot{node.getAnchor().x * node.getContentSize().width,
                      node.getAnchor().y * node.getContentSize().height};
    // Where the anchor point lands in the parent. For a size of 100 x 40, anchor 0.5, 0.5 and
    // position 10, 10, the pivot 50, 20 lands at 10, 10, or at 60, 30 when the node sits by its
    // corner.
    const Point place = node.isPlacedByAnchor() ? node.getPosition() : node.getPosition() + pivot;
    float width = node.getScaleX();
    // A turn of 60 degrees halves the width; beyond 90 the width is negative and the node shows
    // its back.
    if (node.getTurn() != 0) width *= std::cos(node.getTurn() * std::numbers::pi_v<float> / 180);
    if (node.getRotation() == 0)
        return {width, 0, 0, node.getScaleY(), place.x - width * pivot.x, place.y - node.getScaleY() * pivot.y};

    // Rotation is given clockwise and the matrix turns the other way, hence the minus.
    const float angle = -node.getRotation() * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle);
    const float sine = std::sin(angle);
    Affine result{cosine * width, sine * width, -sine * node.getScaleY(), cosine * node.getScaleY(), 0, 0};
    // The matrix has no shift yet, so this is where the pivot falls by itself; the difference to
    // its place becomes the shift.
    const Point shift = result.apply(pivot);
    result.tx = place.x - shift.x;
    result.ty = place.y - shift.y;
    return result;
}

}  // namespace

Ref<Node> Node::create() {
    return make<Node>();
}

Node::~Node() {
    forgetMirror(*this);
    // Others may still hold a child, and its plain pointer back would outlive this node.
    for (const Ref<Node>& child : m_vecChildren) child->m_pParent = nullptr;
}

bool Node::addChild(Node* child, const Place& place) {
    if (child == nullptr) {
        engineWarning("No child to add");
        return false;
    }
    // The walk up from this node starts with itself, so adding a node to itself is refused too. A
    // ring of parents would keep every climb to the root from ending.
    if (child->m_pParent != nullptr || isInside(child)) {
        engineWarning("A node with a parent can't be added again, nor to what it holds (tag {})", child->m_iTag);
        return false;
    }
    // NaN stands for what was not given, and x answers for both coordinates.
    if (!std::isnan(place.at.x)) child->setPosition(place.at);
    if (!std::isnan(place.anchor.x)) child->setAnchor(place.anchor);
    if (!std::isnan(place.scale)) child->setScale(place.scale);
    // Of two numbers the smaller counts, and what was left out doesn't.
    const float fit = std::fmin(place.width / child->getWidth(), place.height / child->getHeight());
    // A child of 200 x 100 within 100 x 100 gets the smaller of 0.5 and 1. It is reckoned from the
    // unscaled size and wins over a given scale. With neither limit given, or a child without
    // size, the result isn't finite and the scale stays.
    if (std::isfinite(fit)) child->setScale(fit);
    if (place.tag != INT_MIN) child->m_iTag = place.tag;
    if (place.z != INT_MIN) child->m_iZOrder = place.z;
    // Keeps the child alive while childrenChanged and enter run overrides that may remove it
    // again.
    const Ref<Node> held(child);
    child->m_pParent = this;
    insert(held);
    childrenChanged();
    // Asked anew, since childrenChanged may have taken the child out or this node off the stage.
    if (child->m_pParent == this && isStaying()) child->enter();
    return true;
}

void Node::insert(const Ref<Node>& child) {
    // Needs a sorted list and finds the place behind all equals: a new 0 among 0, 0, 1 goes third.
    const auto place = std::upper_bound(m_vecChildren.begin(), m_vecChildren.end(), child->m_iZOrder,
                                        [](int z, const Ref<Node>& other) { return z < other->m_iZOrder; });
    m_vecChildren.insert(place, child);
}

void Node::setZOrder(int z) {
    m_iZOrder = z;
    if (m_pParent == nullptr) return;
    // The list may hold the only reference, and erasing would then destroy the node before it is
    // put back. It goes back even if the number is the same, which moves it behind its equals.
    const Ref<Node> held(this);
    // Parts of controls, and what is just being removed, are no children.
    if (std::erase(m_pParent->m_vecChildren, held) > 0) m_pParent->insert(held);
}

void Node::remove(Node* child) {
    const auto found = std::find(m_vecChildren.begin(), m_vecChildren.end(), child);
    if (child == nullptr || found == m_vecChildren.end()) return;
    const Ref<Node> held(child);
    // Unlinked before it leaves, so a handler that removes it again finds nothing to do.
    m_vecChildren.erase(found);
    // While it leaves, the child still finds its parent, but its parent no longer finds it.
    child->depart();
    childrenChanged();
}

void Node::removeByTag(int tag) {
    remove(getChildByTag(tag));
}

void Node::removeAll() {
    // Each removal shortens the real list. A child that a handler has already taken out is no
    // longer found and is passed over.
    for (const Ref<Node>& child : std::vector(m_vecChildren)) remove(child);
}

void Node::removeFromParent() {
    if (m_pParent != nullptr) m_pParent->remove(this);
}

// Calls end after onExit, so those that a handler starts while leaving end as well. The parent is
// cleared last because handlers may still ask for it.
void Node::depart() {
    keep(this);
    leave();
    endAllCalls();
    m_pParent = nullptr;
}

// Goes through the whole subtree, on stage or not: children stay linked to a removed node, and
// their calls would otherwise go on being registered.
void Node::endAllCalls() {
    timers().unscheduleAll(this);
    timers().endHeldBy(this);
    actions().stopAll(this);
    touches().remove(this);
    notifications().unobserveAll(this);
    // What an observer carried goes with it, and its destructor may change the list.
    for (const Ref<Node>& child : std::vector(m_vecChildren)) child->endAllCalls();
}

Node* Node::getChildByTag(int tag) const {
    // Nodes start with this tag, so a search for it would find some child that was never given
    // one.
    if (tag == kNoTag) return nullptr;
    const auto found = std::find_if(m_vecChildren.begin(), m_vecChildren.end(),
                                    [tag](const Ref<Node>& child) { return child->m_iTag == tag; });
    return found != m_vecChildren.end() ? found->get() : nullptr;
}

bool Node::isInside(const Node* ancestor) const {
    for (const Node* node = this; node != nullptr; node = node->m_pParent) {
        if (node == ancestor) return true;
    }
    return false;
}

Ref<Node> Node::copy() const {
    const Ref<Node> copy = copyAlone();
    if (copy == nullptr) {
        engineWarning("A node of this kind can't be copied: {}", typeid(*this).name());
        return nullptr;
    }
    copy->takeLooks(*this);
    for (const Ref<Node>& child : m_vecChildren) {
        // A child that can't be copied is left out with its subtree, and the rest is still copied.
        if (const Ref<Node> added = child->copy()) copy->add(added);
    }
    return copy;
}

Ref<Node> Node::copyAlone() const {
    // Compares the exact kind. A derived kind that does not override this gives null rather than a
    // plain node that has lost what it draws.
    return typeid(*this) == typeid(Node) ? create() : nullptr;
}

// Uses the setters, so that kinds which override them can follow. The copy has no parent yet, so
// the z-order is merely stored.
void Node::takeLooks(const Node& from) {
    setContentSize(from.m_oContentSize);
    setAnchor(from.m_oAnchor);
    setPosition(from.m_oPosition);
    setScale(from.m_fScaleX, from.m_fScaleY);
    setRotation(from.m_fRotation);
    setTag(from.m_iTag);
    setZOrder(from.m_iZOrder);
    setColor(from.m_oColor);
    setOpacity(from.m_iOpacity);
    setBlend(from.m_oBlend);
    setPassesOpacity(from.m_bPassesOpacity);
    setClipping(from.m_bClipping);
    setDecoration(from.m_bDecoration);
    setVisible(from.m_bVisible);
    setTouchEnabled(from.m_bTouchEnabled);
}

Affine Node::getTransform() const {
    Affine result = transformOf(*this);
    if (!hasMirrors()) return result;
    // The shift is measured on the box in the parent's space, and moves the node sideways only.
    result.tx += getMirrorShift(*this, result.apply(Rect{0, 0, m_oContentSize.width, m_oContentSize.height}));
    return result;
}

Affine Node::getWorldTransform() const {
    Affine transform = getTransform();
    for (const Node* node = m_pParent; node != nullptr; node = node->m_pParent) {
        // The child's transform applies first and the parent's after it. Nothing is stored, so
        // each call climbs to the root.
        transform = node->getTransform().around(transform);
    }
    return transform;
}

Rect Node::getBoundingBox() const {
    return transformOf(*this).apply(Rect{0, 0, m_oContentSize.width, m_oContentSize.height});
}

bool Node::isOn(const Rect& part, Point world) const {
    // Turns away the empty part that most nodes give, before the climb to the root.
    if (part.width <= 0 && part.height <= 0) return false;
    const Affine transform = getWorldTransform();
    // What is squeezed to nothing, as a window about to open, can't be hit.
    if (transform.a * transform.d == transform.b * transform.c) return false;
    return part.contains(transform.inverse().apply(world));
}

// An opacity of 0 counts only where it is passed on. A node that keeps its opacity to itself still
// counts as visible at 0.
bool Node::isVisibleWithAncestors() const {
    for (const Node* node = this; node != nullptr; node = node->m_pParent) {
        // What has faded out as a whole hides all that lies in it.
        if (!node->m_bVisible || node->opacityForChildren(1) == 0) return false;
    }
    return true;
}

bool Node::hasTimersRunning() const {
    return m_bRunning && !m_oEntered.isNow() && !stage().isReplacing();
}

bool Node::isLeavingWithScene() const {
    return m_bRunning && stage().isReplacing();
}

Action* Node::run(const Ref<Action>& action) {
    actions().run(this, action);
    return action.get();
}
void Node::stopAction(Action* action) {
    actions().stop(this, action);
}
void Node::stopActionByTag(int tag) {
    actions().stopByTag(this, tag);
}
void Node::stopAllActions() {
    actions().stopAll(this);
}
bool Node::hasActions() const {
    return actions().isRunning(this);
}

void Node::setVisible(bool visible) {
    m_bVisible = visible;
    // Names no node, because whatever lies in this one goes out of sight with it.
    if (!visible) touches().cancelHidden();
}

void Node::setTouchEnabled(bool enabled) {
    if (m_bTouchEnabled == enabled) return;
    // Comes before the node is taken off the dispatcher's list, while its touch can still be told
    // of the end.
    if (!enabled && !hearsTouchesWhileHidden()) touches().cancel(this);
    m_bTouchEnabled = enabled;
    // Off stage only the flag changes; onEnter reads it and signs the node up.
    if (!m_bRunning) return;
    if (enabled) {
        touches().add(this);
    } else {
        touches().remove(this);
    }
}

void Node::enter() {
    if (m_bRunning) return;
    // Set before onEnter, so children added by an override enter at once.
    m_bRunning = true;
    m_oEntered = {};
    onEnter();
}

void Node::leave() {
    if (!isStaying()) return;
    // During onExit the node still counts as running but no longer as staying: children added now
    // don't enter, and a second leave returns at once.
    m_bLeaving = true;
    onExit();
    m_bRunning = false;
    m_bLeaving = false;
}

void Node::onEnter() {
    if (m_bTouchEnabled) touches().add(this);
    // The list may change meanwhile, and this node may leave again.
    for (const Ref<Node>& child : std::vector(m_vecChildren)) {
        if (child->m_pParent == this && isStaying()) child->enter();
    }
}

void Node::onExit() {
    for (const Ref<Node>& child : std::vector(m_vecChildren)) {
        // A child removed meanwhile has already left through depart.
        if (child->m_pParent == this) child->leave();
    }
    touches().remove(this);
}

void Node::visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) {
    if (!m_bVisible) return;
    const Affine toWorld = parentToWorld.around(getTransform());
    // With opacity 51 and 1 passed in, the node draws itself at 0.2. Its children get 0.2 only if
    // it passes opacity on, and 1 otherwise.
    const float passed = opacityForChildren(passedOpacity);
    if (m_bDecoration) renderer.decorate(true);
    if (m_bClipping) renderer.pushClip(toWorld.apply(Rect{0, 0, getWidth(), getHeight()}));
    // Children with a negative z-order lie behind what the node draws itself, the others in front.
    visitChildren(renderer, toWorld, passed, true);
    draw(renderer, toWorld, passedOpacity * static_cast<float>(m_iOpacity) / 255);
    visitChildren(renderer, toWorld, passed, false);
    if (m_bClipping) renderer.popClip();
    if (m_bDecoration) renderer.decorate(false);
}

float Node::opacityForChildren(float passedOpacity) const {
    return m_bPassesOpacity ? passedOpacity * static_cast<float>(m_iOpacity) / 255 : passedOpacity;
}

void Node::visitChildren(Renderer& renderer, const Affine& toWorld, float passedOpacity, bool behind) {
    // Walks the list itself and not a copy, so drawing must not add, remove or reorder children.
    for (const Ref<Node>& child : m_vecChildren) {
        if ((child->m_iZOrder < 0) == behind) child->visit(renderer, toWorld, passedOpacity);
    }
}
