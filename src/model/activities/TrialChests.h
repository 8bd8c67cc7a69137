#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// The chests for the best of a trial floor, as the server counts them.
enum class TrialChest : int { Gold, Silver, Iron };
inline constexpr int kTrialChests = 3;

/// What lies in a chest; nothing where the tables lack the floor.
Rewards getTrialAwards(int stair, TrialChest chest);

void claimTrialChest(int stair, TrialChest chest, const Callback<int>& answered);
