#pragma once

#include "engine/core/Callback.h"
#include "localdb/rows/BaseGiftSgin.h"
#include "model/activities/Gift.h"
#include "model/shop/Reward.h"

inline constexpr int kSignInDays = 7;

/// The experience that a lord gains on the day that he signs in. It grows with the age of the server in days.
int getSignInExperience(int serviceDay);
/// What a day of the cycle brings besides.
Rewards getSignInRewards(const BaseGiftSgin& day);

/// What tomorrow brings a lord who comes back.
Rewards getTomorrowsRewards(const Gift& progress);

/// Signs in for the day that the progress tells of. The function hears what that has brought.
void signIn(const Ref<Gift>& progress, const Callback<int, Rewards>& answered);
