#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

/// A bar that is always there counts something here: what is gained of it flies to this node.
void nameCounter(Node& counter, RsType what);

/// A chest jumps open at a place of the window, and what lay in it flies to where it is counted, within a second. Where
/// nothing in sight counts it, it rises and fades. Touches go through.
void showFlight(const Rewards& rewards, Point chest);
/// Whether something flies.
bool isInFlight();
