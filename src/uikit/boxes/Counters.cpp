/*
 * Keeps a table with one entry for each resource: the node that shows it, the callback that counts
 * it anew, and the amount still in flight. A bar enters itself with nameCounter();
 * changeInFlight() alters the amount and calls the bar, which can then ask getInFlight() how much
 * to hold back.
 */
#include "uikit/boxes/Counters.h"

#include <map>
#include <optional>

#include "model/shop/Treasures.h"
#include "uikit/boxes/Toast.h"

namespace {

struct Counter {
    // Weak, because the table outlives the bars: one that is gone reads as null.
    Weak<const Node> node;
    Callback<> count;
    int64_t inFlight = 0;
};

std::map<RsType, Counter>& counters() {
    // Never deleted, so it can still be used while other static objects are destroyed.
    static auto* all = new std::map<RsType, Counter>;
    return *all;
}

/// Some props are money. Nothing for the others.
std::optional<RsType> getResource(const Reward& reward) {
    // A plain number is a prop and has to be translated; a resource stands for itself.
    if (const int* prop = std::get_if<int>(&reward.what)) return getTreasureOf(*prop);
    const auto* what = std::get_if<RsType>(&reward.what);
    return what != nullptr ? std::optional(*what) : std::nullopt;
}

/// Null where nobody counts it.
Counter* find(const Reward& reward) {
    const std::optional<RsType> what = getResource(reward);
    const auto found = what ? counters().find(*what) : counters().end();
    return found != counters().end() ? &found->second : nullptr;
}

}  // namespace

void nameCounter(Node& counter, RsType what, const Callback<>& count) {
    // An entry that exists keeps its inFlight, so a bar built anew takes over what is still
    // flying.
    Counter& known = counters()[what];
    known.node = &counter;
    known.count = count;
}

const Node* findCounter(const Reward& reward) {
    const Counter* known = isBarSeen() ? find(reward) : nullptr;
    const Node* counter = known != nullptr ? known->node.get() : nullptr;
    return counter != nullptr && counter->isRunning() && counter->isVisibleWithAncestors() ? counter : nullptr;
}

int64_t getInFlight(RsType what) {
    // The amount of 0 means nothing here: the reward only carries the resource to look up.
    const Counter* known = find({what, 0});
    return known != nullptr ? known->inFlight : 0;
}

bool changeInFlight(const Reward& reward, int64_t amount) {
    const std::optional<RsType> what = getResource(reward);
    if (!what) return false;
    // Makes the entry if no bar has named itself yet, so the amount waits for one. Calls should
    // balance: 500 added at the start and -500 at the landing bring it back to 0.
    Counter& known = counters()[*what];
    known.inFlight += amount;
    known.count();
    return true;
}
