#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// Claims the reward for what the player has done outside the game, by its kind: 1 for a registered account, 2 for
/// rating the game, 3 for joining the fan club. The next kind is due then. The callback hears what was given.
void claimAdviceReward(int kind, const Callback<int, Rewards>& answered);

/// Whether the player has been where he was last asked to go.
bool hasVisitedAdvisedPage();
void setVisitedAdvisedPage(bool hasVisited);
