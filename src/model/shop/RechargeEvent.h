#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

// The event that rewards who recharges enough on one day. DailyRecharge holds it.

/// Asks how much was recharged today. The program knows only what it has seen itself.
void reqDailyRechargedSum();
/// What it promises.
Rewards getPromisedRewards();
/// Claims the reward, which is the player's then, and ends the event. The function hears what he has got.
void claimRechargeEvent(const Callback<int, Rewards>& answered);
/// There is no event any more.
void endRechargeEvent();
/// The event that ends at this time is over. Another one, which has begun meanwhile, goes on.
void endRechargeEvent(int64_t end);
