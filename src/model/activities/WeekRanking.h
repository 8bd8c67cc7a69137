#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// Claims what the player's rank of last week has earned. The function hears what that is, too.
void claimWeekRanking(const Callback<int, Rewards>& answered);
