/*
 * Decides whose turn it is to be shown. Callers register their nodes by rank with tell(), and
 * stories with holdMoments(); isTurnOf() then weighs a rank against those still on stage. Both
 * lists hold weak references, so a node drops out by itself when it is destroyed.
 */
#include "uikit/boxes/Turns.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Stage.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/PanelBox.h"

namespace {

struct Told {
    Rank rank;
    Weak<Node> node;
    Spot spot;

    // A node that lives but isn't running holds nobody up, yet stays listed and counts again once
    // it runs.
    bool isSeen() const { return node != nullptr && node->isRunning(); }
    /// Nothing else can be read then.
    bool fillsWindow() const {
        return spot == Spot::InFront && (rank == Rank::Moment || rank == Rank::Level || rank == Rank::Letter);
    }
};

std::vector<Told>& told() {
    // Never deleted, so the list can still be used while other statics are destroyed.
    static auto* all = new std::vector<Told>;
    return *all;
}

template <class Function>
bool isAnySeen(const Function& function) {
    return std::ranges::any_of(told(), [&](const Told& one) { return one.isSeen() && function(one); });
}

std::vector<Weak<const Node>>& stories() {
    static auto* nodes = new std::vector<Weak<const Node>>;
    return *nodes;
}

}  // namespace

void tell(Rank rank, Node* node, Spot spot) {
    std::erase_if(told(), [](const Told& one) { return one.node == nullptr; });
    if (node != nullptr) told().push_back({rank, node, spot});
}

bool isTold(Rank rank) {
    return isAnySeen([rank](const Told& one) { return one.rank == rank; });
}

bool isWindowFilled() {
    return isAnySeen([](const Told& one) { return one.fillsWindow(); });
}

bool isTurnOf(Rank rank) {
    if (isWindowFilled()) return false;
    if (rank == Rank::Reward) return true;
    // A reward may wait until a question is answered, and why an answer was refused has to be read.
    if (rank == Rank::Toast) return !isTold(Rank::Reward) || isPlayerAsked();
    // Every other rank waits until nothing told is seen, not even one of its own rank, and no
    // story is on view.
    return !isAnySeen([](const Told&) { return true; }) && !isStoryTold() && stage().getRootLayer() != nullptr;
}

void holdMoments(const Node* story) {
    stories().emplace_back(story);
}

bool isStoryTold() {
    // Has to come first: the check below follows each pointer without testing it for null.
    std::erase_if(stories(), [](const Weak<const Node>& story) { return story == nullptr; });
    return std::ranges::any_of(
        stories(), [](const Weak<const Node>& story) { return story->isRunning() && story->isVisibleWithAncestors(); });
}

bool isPlayerAsked() {
    const Node* root = stage().getRootLayer();
    const Node* popup = root != nullptr ? root->getChildByTag(iTAG_POPUP_LAYER) : nullptr;
    // Looks only at direct children of the popup layer; a panel nested deeper isn't found.
    return popup != nullptr && std::ranges::any_of(popup->getChildren(), [](const Ref<Node>& one) {
               return dynamic_cast<const PanelBox*>(one.get()) != nullptr;
           });
}
