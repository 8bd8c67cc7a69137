#pragma once

#include "model/shop/Reward.h"

class Node;

/// Coins, souls and experience side by side, from a place on the panel on.
void addGainRow(Node* panel, const Rewards& gains, float height, float left = 0.1f);
