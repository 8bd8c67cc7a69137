#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

/// A bar that is always there counts something here: what is gained of it flies to this node.
void nameCounter(Node& counter, RsType what);

/// A chest jumps open at a place of the window, and what lay in it flies to where it is counted, within a second. Where
/// nothing in sight counts it, it rises and fades. Touches go through.
void showFlight(const Rewards& rewards, Point chest);
/// For small things: only their pictures and numbers, in a row, and sooner home.
void showSmallFlight(const Rewards& rewards, Point from);
/// Whether something flies.
bool isInFlight();
