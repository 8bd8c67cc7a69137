#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

/// A bar that is always there counts something here: what is gained of it flies to this node.
void nameCounter(Node& counter, RsType what);

/// Pictures, numbers and names come out of a place of the window to a band in its middle, and fly one after another to
/// where they are counted. Where nothing in sight counts them, they rise and fade. Touches go through.
void showFlight(const Rewards& rewards, Point from);
/// Whether something flies.
bool isInFlight();
