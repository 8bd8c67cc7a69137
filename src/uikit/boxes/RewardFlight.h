#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

/// A bar that is always there counts something here: what is gained of it flies to this node.
void nameCounter(Node& counter, RsType what);

/// Pictures and numbers come out of a place of the window, side by side, and fly to where they are counted, within a
/// second. Where nothing in sight counts them, they rise and fade. Touches go through.
void showFlight(const Rewards& rewards, Point from);
/// Whether something flies.
bool isInFlight();
