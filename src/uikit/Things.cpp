/*
 * Keeps a list of named nodes and finds those that a tap would reach at this moment. Naming
 * appends, so later entries are newer, and searches for a single node walk the list from its back.
 * Reach is worked out afresh for each search at the middle of the tap area: the node must listen,
 * lie within the window and its clipping ancestors, and have nothing in front that takes the
 * touch. Looser searches ask only whether a node is on stage.
 */
#include "uikit/Things.h"

#include <algorithm>
#include <vector>

#include "engine/controls/Control.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Stage.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

// The node is held weakly, so a name keeps no screen alive and the entry can outlast its node. The
// function is empty for things that can't be brought into view.
struct Named {
    Weak<Node> node;
    Thing thing;
    Callback<> show;
};

std::vector<Named>& namedThings() {
    // Created at first use and never deleted, so nodes and screens can still use it while other
    // statics are destroyed at exit.
    static auto* things = new std::vector<Named>;
    return *things;
}

bool isOnStage(const Named& named) {
    return named.node && named.node->isRunning();
}

Point getMiddle(const Rect& area) {
    return {area.x + area.width / 2, area.y + area.height / 2};
}

/// Whether its own taps are heard.
bool isOn(const Node& node) {
    const auto* item = dynamic_cast<const MenuItem*>(&node);
    if (item != nullptr && !item->isEnabled()) return false;
    // A menu item depends on its parent's listening, so both must be switched on. Items and touch
    // sprites are judged by that one listener; for other nodes the loop climbs to the nearest
    // ancestor that hears touches.
    const Node* listener = item != nullptr ? node.getParent() : &node;
    const bool isAsked = item != nullptr || dynamic_cast<const TouchSprite*>(&node) != nullptr;
    // A row, for example, is heard by its list.
    while (!isAsked && listener != nullptr && !listener->isTouchEnabled()) listener = listener->getParent();
    if (listener == nullptr || !listener->isTouchEnabled()) return false;
    const auto* control = dynamic_cast<const Control*>(listener);
    return control == nullptr || control->isEnabled();
}

bool isInSight(const Node& node, Point place) {
    const Size window = stage().size();
    if (!Rect{0, 0, window.width, window.height}.contains(place) || !node.isVisibleWithAncestors()) return false;
    // An ancestor that clips cuts off what lies outside it, so a row scrolled out of its list
    // fails here though it is still within the window.
    for (const Node* around = node.getParent(); around != nullptr; around = around->getParent()) {
        if (around->isClipping() && !around->containsWorldPoint(place)) return false;
    }
    return true;
}

/// What lies in front of a node, from level to level: whether the function says yes to any of it.
template <class Function>
bool isAnyInFront(const Node& node, const Function& function) {
    // The lambda gets itself as an argument in order to recurse. Children of a hidden node count
    // as hidden, but are still visited, because a modal node may hear touches while hidden.
    const auto visit = [&function](const auto& self, const Node& one, bool isVisible) -> bool {
        isVisible = isVisible && one.isVisible();
        return function(one, isVisible) || std::ranges::any_of(one.getChildren(), [&](const Ref<Node>& child) {
                   return self(self, *child, isVisible);
               });
    };
    // Climbs to the root and looks on each level at the siblings that follow this branch, with all
    // their descendants. The node's own children and its ancestors are not asked.
    for (const Node* inner = &node; inner->getParent() != nullptr; inner = inner->getParent()) {
        const auto& siblings = inner->getParent()->getChildren();
        const auto own = std::ranges::find_if(siblings, [inner](const Ref<Node>& one) { return one.get() == inner; });
        if (std::any_of(own + 1, siblings.end(), [&](const Ref<Node>& one) { return visit(visit, *one, true); }))
            return true;
    }
    return false;
}

/// A screen or a box that keeps touches from all that lies behind it.
bool isShield(const Node& node, bool isVisible) {
    // Being hidden lifts the block unless the node hears touches even then.
    return node.isModal() && node.isTouchEnabled() && (isVisible || node.hearsTouchesWhileHidden());
}

bool isCovered(const Node& node, Point place) {
    const auto takes = [place](const Node& other, bool isVisible) {
        // A shield blocks wherever the place is; a menu item blocks only where it lies, and only
        // while visible and enabled.
        if (isShield(other, isVisible)) return true;
        const auto* item = dynamic_cast<const MenuItem*>(&other);
        return item != nullptr && isVisible && item->isEnabled() && item->containsWorldPoint(place);
    };
    if (isAnyInFront(node, takes)) return true;
    // Maps reach below the bars.
    return dynamic_cast<const TouchSprite*>(&node) != nullptr &&
           std::ranges::any_of(namedThings(), [&](const Named& named) {
               return named.thing == Thing::Bar && isOnStage(named) && named.node->isVisibleWithAncestors() &&
                      named.node->containsWorldPoint(place);
           });
}

bool isReached(const Named& named) {
    if (!isOnStage(named)) return false;
    const Node& node = *named.node.get();
    // One point stands for the whole node: if its middle is covered, it counts as out of reach
    // even where an edge is free.
    const Point place = getMiddle(getTapArea(node));
    return isOn(node) && isInSight(node, place) && !isCovered(node, place);
}

}  // namespace

void nameThing(Node& node, Thing thing, const Callback<>& show) {
    auto& things = namedThings();
    // Drops the node's former name together with entries whose nodes are gone. A node thus has at
    // most one name, and naming it again makes it the newest.
    std::erase_if(things, [&node](const Named& named) { return !named.node || named.node == &node; });
    if (thing != Thing::None) things.push_back({&node, thing, show});
}

Node* findThing(Thing thing) {
    const auto& things = namedThings();
    // Walks backwards, so an older node of the same name is found when the newer one can't be
    // reached.
    const auto found = std::find_if(things.rbegin(), things.rend(),
                                    [thing](const Named& named) { return named.thing == thing && isReached(named); });
    return found != things.rend() ? found->node.get() : nullptr;
}

std::vector<Node*> findThings(Thing thing) {
    std::vector<Node*> found;
    for (const Named& named : namedThings()) {
        if (named.thing == thing && isReached(named)) found.push_back(named.node.get());
    }
    return found;
}

Node* findOnStage(Thing thing) {
    const auto& things = namedThings();
    const auto found = std::find_if(things.rbegin(), things.rend(),
                                    [thing](const Named& named) { return named.thing == thing && isOnStage(named); });
    return found != things.rend() ? found->node.get() : nullptr;
}

Node* findWayOut() {
    const auto& things = namedThings();
    // Close and Back count alike and the newer one wins. It may be covered or switched off, since
    // only its presence on stage is tested.
    const auto found = std::find_if(things.rbegin(), things.rend(), [](const Named& named) {
        return (named.thing == Thing::Close || named.thing == Thing::Back) && isOnStage(named);
    });
    return found != things.rend() ? found->node.get() : nullptr;
}

bool showThing(Thing thing) {
    const auto& things = namedThings();
    const auto found = std::find_if(things.rbegin(), things.rend(), [thing](const Named& named) {
        // The thing itself may be out of sight here, so only shields in front rule it out, not
        // menu items that happen to cover it. Entries without a function are passed over in favour
        // of older ones.
        return named.thing == thing && named.show && isOnStage(named) && !isAnyInFront(*named.node.get(), isShield);
    });
    if (found == things.rend()) return false;
    // Whoever shows it may name others.
    return Callback<>(found->show)();
}

Rect getTapArea(const Node& node) {
    const Rect touched = node.getTouchedPart();
    // A row, for example, is heard by its list.
    const Rect part = touched.width > 0 ? touched : Rect{0, 0, node.getWidth(), node.getHeight()};
    // The part is measured from the node's own corner; the transform brings it to the place and
    // scale it has in the window.
    return node.getWorldTransform().apply(part);
}
