#pragma once

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// Claims what a lesson of the war training brings, and tells it. Lessons count from 0.
void claimTrainingAward(int lesson, const Callback<int, Rewards>& answered);
