#pragma once

#include "base/Lifetime.h"
#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

// What is gained of money and goods flies to where a bar counts it, and isn't counted there until it has landed.

/// A bar that is always there counts something here, and is called to count it anew.
void nameCounter(Node& counter, RsType what, const Callback<>& count);
/// Null where the player doesn't see it counted.
const Node* findCounter(const Reward& reward);

/// How much of it the player has already while it still flies.
int64_t getInFlight(RsType what);
/// So much more of it flies there, or less. False for what isn't counted anywhere.
bool changeInFlight(const Reward& reward, int64_t amount);

/// Where the bottom bar's buttons for heroes and for the bag stand: equipment and props fly there.
struct BarPlaces {
    inline static Point& sm_oHeroes = ofSession(Point{});
    inline static Point& sm_oBag = ofSession(Point{});
};
