#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

// Lessons of the war training count from 0.

/// The player has been through a lesson. Where no answer comes, the server hears of it after the next login.
void reportTraining(int lesson, const Callback<int>& answered);
/// All that it hasn't heard of.
void reportTrainings();
/// Claims what a lesson brings, and tells it.
void claimTrainingAward(int lesson, const Callback<int, Rewards>& answered);
