#pragma once

#include "model/shop/Reward.h"

class Node;

/// Coins, souls and experience side by side, at a fraction of the panel's height.
void addGainRow(Node* panel, const Rewards& gains, float height);
